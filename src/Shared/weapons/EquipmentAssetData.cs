using Shared;

namespace velmorprotocol;

/// <summary>One owned war equipment.</summary>
[Message(126)]
public sealed class EquipmentAssetData
{
    [Field(1)] public int EquipmentTypeID; // war equipment id of the piece (its slot and star)
    [Field(2)] public int StateFlag;
    [Field(3)] public List<int>? AttributeLevel; // attribute levels by position (0 to 3)
}
