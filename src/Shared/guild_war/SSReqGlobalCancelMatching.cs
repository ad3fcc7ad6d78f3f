using Shared;

namespace velmorprotocol;

[Message(344)]
public sealed class SSReqGlobalCancelMatching
{
    [Field(1)] public uint master_id; // player id of the master who cancels
}
