using Shared;

namespace velmorprotocol;

/// <summary>Battles fought in one equipment activity.</summary>
[Message(130)]
public sealed class EquipmentActivityData
{
    [Field(1)] public int ActivityID;
    [Field(2)] public int Count; // battles already fought
}
