using Shared;

namespace velmorprotocol;

/// <summary>All equipment activities.</summary>
[Message(131)]
public sealed class EquipmentActivityAsset
{
    [Field(1)] public List<EquipmentActivityData>? Data; // one element per activity
}
