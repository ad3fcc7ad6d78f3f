using Shared;

namespace velmorprotocol;

/// <summary>The whole book bag.</summary>
[Message(421)]
public sealed class TrainingBookInfo
{
    [Field(1)] public List<TrainingBookData>? kTrainingBookInfo; // one entry per book id held, in the server's order
}
