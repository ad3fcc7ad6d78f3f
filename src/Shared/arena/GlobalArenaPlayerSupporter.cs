using Shared;

namespace velmorprotocol;

/// <summary>A supporter of one side of a match.</summary>
[Message(489)]
public sealed class GlobalArenaPlayerSupporter
{
    [Field(1)] public GlobalPlayer? kPlayer;
    [Always(2)] public int nCheerAmount;
}
