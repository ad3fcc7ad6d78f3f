using Shared;

namespace velmorprotocol;

/// <summary>The outcome of a battle across servers.</summary>
[Message(140)]
public sealed class GlobalPVPBattleResult
{
    [Field(1)] public GlobalPVPBattleBase? baseInfo;
    [Always(2)] public int redwin;
}
