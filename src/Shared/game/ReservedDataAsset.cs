using Shared;

namespace velmorprotocol;

/// <summary>Reserved values by index.</summary>
[Message(94)]
public sealed class ReservedDataAsset
{
    [Field(1)] public List<int>? Int32Data; // 32-bit values indexed by EReservedData32Type
    [Field(2)] public List<long>? Int64Data;
}
