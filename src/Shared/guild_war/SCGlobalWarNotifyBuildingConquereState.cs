using Shared;

namespace velmorprotocol;

/// <summary>Conquest progress of one building.</summary>
[Message(364)]
public sealed class SCGlobalWarNotifyBuildingConquereState
{
    [Field(1)] public GlobalWarBuildingConquereState? conquere_info; // the progress
}
