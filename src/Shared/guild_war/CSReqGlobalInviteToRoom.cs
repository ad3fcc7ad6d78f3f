using Shared;

namespace velmorprotocol;

[Message(340)]
public sealed class CSReqGlobalInviteToRoom
{
    [Field(1)] public uint invitee_id; // player id of the invited player
}
