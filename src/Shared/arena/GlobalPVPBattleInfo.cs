using Shared;

namespace velmorprotocol;

/// <summary>A battle across servers with both troops.</summary>
[Message(139)]
public sealed class GlobalPVPBattleInfo
{
    [Field(1)] public GlobalPVPBattleBase? baseInfo;
    [Field(2)] public PVPRegister? attacker;
    [Field(3)] public PVPRegister? defence;
    [Field(5)] public PVPBattlePlunderInfo? plunderInfo;
}
