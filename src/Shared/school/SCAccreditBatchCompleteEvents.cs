using Shared;

namespace velmorprotocol;

/// <summary>Result of completing all quick events at once.</summary>
[Message(262)]
public sealed class SCAccreditBatchCompleteEvents
{
    [Field(1)] public uint batch_event_count; // number of events completed by the batch
    [Field(2)] public List<AccreditBatchRewardUnit>? event_rewards; // the rewards paid, in display order
}
