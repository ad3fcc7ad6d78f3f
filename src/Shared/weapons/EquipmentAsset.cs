using Shared;

namespace velmorprotocol;

/// <summary>The owned pieces.</summary>
[Message(127)]
public sealed class EquipmentAsset
{
    [Field(1)] public List<EquipmentAssetData>? AssetData; // one element per owned piece, in server order
}
