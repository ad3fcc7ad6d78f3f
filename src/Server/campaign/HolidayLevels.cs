using Shared;

namespace Server;

/// <summary>The village fairs can be fought only during a holiday, and only so often in a day.</summary>
internal static class HolidayLevels
{
    /// <summary>The name of the day's count of attempts that were bought.</summary>
    public const string Bought = "holiday attempts bought";

    private const string Fought = "holiday attempts";
    private const int Settings = 1;

    public static int Left(Turn turn) => OfToday(turn) - Daily.Count(turn, Fought);

    public static void Use(Turn turn, int attempts)
    {
        Refusal.Unless(Holiday.IsOpen(turn.World), "UI_Holiday12");
        Daily.Use(turn, Fought, OfToday(turn), attempts, "UI_Kungfu_EnterCountOut_Tip");
        Holiday.Fought(turn, attempts);
    }

    private static int OfToday(Turn turn) =>
        (CSVHoliday.Instance().GetItem(Settings)?.nChallengeCount ?? 0) + Daily.Count(turn, Bought);
}
