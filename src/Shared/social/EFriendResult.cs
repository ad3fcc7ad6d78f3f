namespace Shared;

/// <summary>What came of asking somebody for friendship.</summary>
public enum EFriendRequest
{
    Sent = 0,
    OwnListFull = 1,
    OtherListFull = 2,
    AlreadyFriends = 3,
}

/// <summary>What came of a gift to a friend.</summary>
public enum EFriendGift
{
    Failed = 0,
    Given = 1,
    NotOnline = 2,
    NotAFriend = 3,
    AllSent = 4,
    AllReceived = 5,
}
