namespace Shared;

/// <summary>What a player asks of the top arena. Every answer is the whole state.</summary>
public enum ETopArenaOp
{
    ETA_INFO = 0,
    ETA_FIND_TARGET = 1,
    ETA_DO_BATTLE = 2,
    ETA_GET_REWARD = 3,
    ETA_CANCEL_BATTLE = 4,
    ETA_READ_RECORD = 5,
    ETA_BUY_CHANCE = 6,
    ETA_OPEN_UI = 7,
}

/// <summary>The kinds of top arena rewards.</summary>
public enum ETopArenaReward
{
    /// <summary>The chests of the day's fights.</summary>
    Active = 2,
    Title = 3,
    Place = 4,
    Advance = 5,
}
