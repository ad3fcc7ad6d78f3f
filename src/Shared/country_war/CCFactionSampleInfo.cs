using Shared;

namespace velmorprotocol;

/// <summary>One faction in the list offered to a player who joins the robbers.</summary>
[Message(409)]
public sealed class CCFactionSampleInfo
{
    [Field(1)] public int faction;
    [Field(2)] public string? kingName; // its king's name
    [Field(3)] public int cityCount; // cities the faction holds
}
