using Shared;

namespace velmorprotocol;

[Message(145)]
public sealed class AccumulationActivityAsset
{
    [Field(1)] public List<AccumulationActivityPlayerData>? kAccumulationActivityAsset; // the player's progress in each accumulation activity
}
