using Shared;

namespace velmorprotocol;

/// <summary>The ranking.</summary>
[Message(494)]
public sealed class SCSYSGlobalBossRanking
{
    [Field(1)] public List<GameEvent>? rank; // ranking entries in rank order (the first is rank 1)
}
