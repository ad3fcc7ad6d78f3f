using Shared;

namespace velmorprotocol;

/// <summary>One placed piece.</summary>
[Message(128)]
public sealed class EquipmentDeployData
{
    [Field(1)] public int EquipmentTypeID; // war equipment id
    [Field(2)] public float fPosx;
    [Field(3)] public float fPosy; // second coordinate
}
