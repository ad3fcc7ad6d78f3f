namespace Shared;

/// <summary>What both ends know about friendship.</summary>
public static class FriendRules
{
    /// <summary>Gifts that a player can send in a day, and those that he can get.</summary>
    public const int GiftsSent = 6, GiftsReceived = 3;

    /// <summary>Battles of a day into which somebody's general may be taken.</summary>
    public const int LoansADay = 10;
}
