using Shared;

namespace velmorprotocol;

/// <summary>Save the drill troops.</summary>
[Message(447)]
public sealed class CSSetSimpleTroop
{
    [Field(1)] public List<SimpleTroop>? kSimpleTroops; // the troops in order
}
