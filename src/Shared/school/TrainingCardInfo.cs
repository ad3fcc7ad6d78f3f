using Shared;

namespace velmorprotocol;

/// <summary>The training state of all cards.</summary>
[Message(423)]
public sealed class TrainingCardInfo
{
    // one entry per card that has training data, in the server's order
    [Field(1)] public List<TrainingCardData>? kTrainingCardData;
}
