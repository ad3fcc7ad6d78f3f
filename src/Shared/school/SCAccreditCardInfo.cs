using Shared;

namespace velmorprotocol;

/// <summary>The whole dispatch state of the player.</summary>
[Message(256)]
public sealed class SCAccreditCardInfo
{
    [Field(1)] public List<AccreditCardNode>? AccreditCards;
    [Always(2)] public uint event_count;
    [Field(3)] public List<uint>? reward_counts;
    [Field(4)] public List<AccreditMapNode>? AccreditMaps; // per-map counters
}
