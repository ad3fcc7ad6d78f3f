using Shared;

namespace velmorprotocol;

[Message(144)]
public sealed class AccumulationActivityPlayerData
{
    [Always(1)] public int iActivityId;
    [Always(2)] public int iAccumulationAmount; // amount accumulated so far in the activity's measure
    [Always(3)] public int iRewardedTimes; // how many times the reward has been taken (repeating kinds)
    [Always(4)] public int byteStepRewardedFlag; // bit i (0 = least significant) set when step i has been rewarded
}
