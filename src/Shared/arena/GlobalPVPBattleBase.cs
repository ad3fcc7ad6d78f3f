using Shared;

namespace velmorprotocol;

/// <summary>The parties of a battle across servers.</summary>
[Message(137)]
public sealed class GlobalPVPBattleBase
{
    [Field(1)] public int attackServer;
    [Field(2)] public int attackPID;
    [Field(3)] public int defenceServer;
    [Field(4)] public int defencePID;
    [Field(5)] public int masterServer;
    [Field(6)] public int type;
    [Field(7)] public int param1;
    [Field(8)] public int param2;
    [Field(9)] public int param3;
}
