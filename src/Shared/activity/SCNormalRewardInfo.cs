using Shared;

namespace velmorprotocol;

[Message(60)]
public sealed class SCNormalRewardInfo
{
    [Field(1)] public List<stGoods>? goods; // the goods granted
    [Field(2)] public int nRewardSource; // where the reward comes from (a row of the reward-source table)
    [Field(3)] public int nExtraParam; // extra parameter of the source
}
