using Shared;

namespace velmorprotocol;

[Message(104)]
public sealed class SSRemoteBattleReq
{
    [Field(1)] public int iReqServerId;
    [Field(2)] public int iAttackId;
    [Field(3)] public int iDefenceId;
    [Field(4)] public float fAttackCoef;
    [Field(5)] public float fDefenceCoef;
    [Field(6)] public int iBattleType;
    [Field(7)] public List<string>? strTroop;
    [Field(8)] public List<int>? intparam;
}
