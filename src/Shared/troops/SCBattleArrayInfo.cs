using Shared;

namespace velmorprotocol;

[Message(460)]
public sealed class SCBattleArrayInfo
{
    [Field(1)] public int battleArrayRank;
    [Field(2)] public int enhanceMultiPower;
    [Field(3)] public bool levelChanged; // the battle-array level changed with the last enhancement
}
