using Shared;

namespace velmorprotocol;

[Message(37)]
public sealed class SCTopListReward
{
    [Field(1)] public int toptype; // ranking kind (ERankType) the rewards belong to
    [Field(2)] public List<SCTopRewardItem>? topRewardItems; // reward tiers
    [Field(3)] public bool changed; // the reward state changed
    [Field(4)] public int endtime; // server time in seconds at which the reward period ends
}
