using Shared;

namespace velmorprotocol;

/// <summary>The plunder in a battle between players.</summary>
[Message(138)]
public sealed class PVPBattlePlunderInfo
{
    [Field(1)] public int plunderCardsoul;
    [Field(2)] public int taskId;
    [Field(3)] public int csvTaskId;
    [Field(4)] public int maxLevel;
    [Field(5)] public int rewardLevel;
}
