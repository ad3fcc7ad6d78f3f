namespace Shared;

/// <summary>What comes of a request to a platform of friends. Its texts are UI_KAKAOERROR_ and UI_LineError_ with the number.</summary>
public enum EPlatformResult
{
    Done = 0,
    AccountClosed = 1,
    Refused = -1,

    /// <summary>The friend has been invited already, or has a phone that can't run the game.</summary>
    CannotBeInvited = -14,
}

/// <summary>What a player does with a friend's gift.</summary>
public enum EPlatformGift
{
    Sends = 1,
    AsksFor = 2,
}

/// <summary>What the game thanks for by letter, once each.</summary>
public enum ESocialFavour
{
    Shared = 0,
    Invited = 1,
}
