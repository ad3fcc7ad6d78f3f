using Shared;

namespace velmorprotocol;

[Message(389)]
public sealed class SSGlobalWarNotifyOpenFlag
{
    [Always(1)] public uint open_flag; // open flag of the global war
}
