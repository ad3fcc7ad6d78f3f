using Shared;

namespace velmorprotocol;

[Message(159)]
public sealed class InviteAesst
{
    [Always(1)] public int iInvitePlayerID;
    [Field(2)] public List<int>? iInviteState; // one progress value per friend-invite reward
}
