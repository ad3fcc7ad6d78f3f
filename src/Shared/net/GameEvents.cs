using Shared;

namespace velmorprotocol;

/// <summary>A batch of events.</summary>
[Message(478)]
public sealed class GameEvents
{
    [Field(1)] public List<long>? int64param;
    [Field(2)] public List<GameEvent>? items;
}
