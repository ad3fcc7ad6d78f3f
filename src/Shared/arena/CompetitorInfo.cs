using Shared;

namespace velmorprotocol;

/// <summary>The battle records sent to the player.</summary>
[Message(246)]
public sealed class CompetitorInfo
{
    [Field(1)] public List<CompetitorData>? kCompetitorInfo; // records, in ascending id order
}
