namespace Client;

/// <summary>Whom a list of players shows.</summary>
public enum EFriendListType
{
    EFLT_AllFriend = 1,
    EFLT_OnLineFriend = 2,

    /// <summary>Players met in the city.</summary>
    EFLT_RemotePlayer = 3,

    /// <summary>Players who ask for friendship.</summary>
    EFLT_ReqFriend = 4,

    /// <summary>Players who lend a general.</summary>
    EFLT_AllyPlayer = 5,
}
