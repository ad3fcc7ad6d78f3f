using Shared;

namespace velmorprotocol;

/// <summary>One line of the total ranking.</summary>
[Message(163)]
public sealed class ArenaTotalRankData
{
    [Always(1)] public int iZhanli; // combat power
    [Always(2)] public int iTotalValue; // arena level × 10,000,000 + arena points
    [Field(3)] public string? strName;
    [Field(4)] public string? guildName;
    [Field(5)] public int playerID;
    [Field(6)] public int avatarID;
    [Field(7)] public SelfAvatar? avatarInfo; // avatar details
}
