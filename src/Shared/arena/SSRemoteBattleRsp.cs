using Shared;

namespace velmorprotocol;

[Message(105)]
public sealed class SSRemoteBattleRsp
{
    [Field(1)] public int iRspServerId;
    [Field(2)] public string? strBattleId;
    [Field(3)] public int iAttackId;
    [Field(4)] public int iDefenceId;
    [Field(5)] public int iWinner;
    [Field(6)] public uint uiEndTime;
    [Field(7)] public int iBattleType;
    [Field(8)] public int iRound;
}
