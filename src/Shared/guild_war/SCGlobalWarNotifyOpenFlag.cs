using Shared;

namespace velmorprotocol;

/// <summary>Whether the global war is open.</summary>
[Message(388)]
public sealed class SCGlobalWarNotifyOpenFlag
{
    [Always(1)] public uint open_flag; // open flag of the global war
}
