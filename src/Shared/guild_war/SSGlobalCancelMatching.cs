using Shared;

namespace velmorprotocol;

[Message(345)]
public sealed class SSGlobalCancelMatching
{
    [Field(1)] public uint master_id; // player id of the master whose matching was cancelled
}
