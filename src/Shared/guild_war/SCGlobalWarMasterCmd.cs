using Shared;

namespace velmorprotocol;

/// <summary>A command reaches the room.</summary>
[Message(370)]
public sealed class SCGlobalWarMasterCmd
{
    [Field(1)] public GlobalWarMasterCmdNode? cmd; // the command
}
