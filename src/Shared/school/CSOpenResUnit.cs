using Shared;

namespace velmorprotocol;

/// <summary>Open or upgrade a production unit.</summary>
[Message(80)]
public sealed class CSOpenResUnit
{
    [Always(1)] public int prototype;
    [Always(2)] public int unitindex; // unit index, 0-based position in SCResourceProduceAsset.arrUnit
    [Always(3)] public int ipaytype;
}
