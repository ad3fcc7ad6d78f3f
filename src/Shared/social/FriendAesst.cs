using Shared;

namespace velmorprotocol;

/// <summary>The friend asset.</summary>
[Message(156)]
public sealed class FriendAesst
{
    [Field(1)] public List<FriendData>? kFriendAesst; // the player's friends, in the server's order
    [Always(2)] public int iFriendValue;
    [Always(3)] public int iFriendLimit; // the most friends the player may have
    [Always(4)] public int iReciveGiftCount; // gifts the player has received, shown against 3
    [Field(5)] public int iFriendValue_KK;
    [Always(6)] public int iSendGiftCount; // gifts the player has sent, checked against 6
}
