using Shared;

namespace velmorprotocol;

/// <summary>The guild war's basic scores of the two guilds.</summary>
[Message(348)]
public sealed class SCGuildWarBasicScore
{
    [Field(1)] public uint guildscore_a; // basic score of the red guild
    [Field(2)] public uint guildscore_b; // basic score of the blue guild
    [Field(3)] public uint pointtime; // server time (seconds) of the scores
}
