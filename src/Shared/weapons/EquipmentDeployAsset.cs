using Shared;

namespace velmorprotocol;

/// <summary>The placed pieces.</summary>
[Message(129)]
public sealed class EquipmentDeployAsset
{
    [Field(1)] public List<EquipmentDeployData>? DeployData; // one element per placed piece
}
