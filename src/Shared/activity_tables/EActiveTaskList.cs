namespace Shared;

/// <summary>The lists of the task board, by which a reward is claimed.</summary>
public enum EActiveTaskList
{
    MainTask = 1,

    /// <summary>The gift of a station of the main line.</summary>
    Station = 2,
    DailyTask = 3,
    DailyChest = 4,
}
