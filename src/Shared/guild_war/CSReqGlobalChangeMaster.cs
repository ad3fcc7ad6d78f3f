using Shared;

namespace velmorprotocol;

[Message(342)]
public sealed class CSReqGlobalChangeMaster
{
    [Field(1)] public uint new_master_id; // player id of the member who becomes master
}
