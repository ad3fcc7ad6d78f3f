namespace Shared;

/// <summary>The activity that gives something more for draws.</summary>
public static class ExtraReward
{
    private const int FirstDraw = 2, LastDraw = 8;

    /// <summary>The rows of CSVLotteryType that it counts.</summary>
    public static IEnumerable<int> Draws(CSVActivity.Item row) =>
        Enumerable.Range(FirstDraw, LastDraw - FirstDraw + 1).Select(row.Number).Where(static draw => draw != 0);
}
