using Shared;

namespace velmorprotocol;

[Message(145)]
public sealed class AccumulationActivityAsset
{
    // the player's progress in each accumulation activity
    [Field(1)] public List<AccumulationActivityPlayerData>? kAccumulationActivityAsset;
}
