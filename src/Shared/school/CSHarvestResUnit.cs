using Shared;

namespace velmorprotocol;

/// <summary>Harvest one unit.</summary>
[Message(81)]
public sealed class CSHarvestResUnit
{
    [Always(1)] public int prototype;
    [Always(2)] public int unitindex; // unit index, 0-based
}
