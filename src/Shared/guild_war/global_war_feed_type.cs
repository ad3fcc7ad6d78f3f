namespace Shared;

/// <summary>What a line about a war tells, in both wars.</summary>
public enum global_war_feed_type
{
    GLOBAL_FEED_CONTINUOUS_WIN = 0,

    /// <summary>A row of wins has ended.</summary>
    GLOBAL_FEED_KILL_CONTINUOUS_WIN = 1,

    GLOBAL_FEED_START_ATTACK = 2,
    GLOBAL_FEED_START_CONQUERE = 3,
    GLOBAL_FEED_BACK_TO_PEACE = 4,
    GLOBAL_FEED_OWNER_CHANGE = 5,
    GLOBAL_FEED_BASE_WIN = 6,
}
