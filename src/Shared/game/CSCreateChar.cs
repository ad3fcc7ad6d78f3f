using Shared;

namespace velmorprotocol;

/// <summary>The character creation request.</summary>
[Message(64)]
public sealed class CSCreateChar
{
    [Always(1)] public int prototype;
    [Always(2)] public int avatar; // index of the chosen avatar
    [Field(3)] public string? name; // the character name, trimmed
}
