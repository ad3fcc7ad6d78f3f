using Shared;

namespace velmorprotocol;

[Message(312)]
public sealed class SCNotifyBuildingConquereState
{
    [Field(1)] public BuildingConquereState? conquere_info; // conquest progress of one building
}
