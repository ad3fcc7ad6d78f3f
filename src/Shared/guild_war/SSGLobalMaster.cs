using Shared;

namespace velmorprotocol;

[Message(385)]
public sealed class SSGLobalMaster
{
    [Field(1)] public uint master_id; // player id of the new room master
}
