using Shared;

namespace Server;

/// <summary>The village fairs can be fought only during a holiday, and only so often in a day.</summary>
internal static class HolidayLevels
{
    /// <summary>The name of the day's count of attempts that were bought.</summary>
    public const string Bought = "holiday attempts bought";

    private const string Fought = "holiday attempts";
    private const int HolidayActivity = 23;
    private const int Settings = 1;

    public static int Left(Turn turn) => OfToday(turn) - Daily.Count(turn, Fought);

    public static void Use(Turn turn, int attempts)
    {
        var isHoliday = CSVActivity.Instance().m_kItems.Values.Any(row => row.nType == HolidayActivity
            && ServerClock.Read(turn.World, row.strOpenTime) <= turn.Now && turn.Now < ServerClock.Read(turn.World, row.strCloseTime));
        Refusal.Unless(isHoliday, Refusal.NotOpen);
        Daily.Use(turn, Fought, OfToday(turn), attempts, "UI_Kungfu_EnterCountOut_Tip");
    }

    private static int OfToday(Turn turn) => (CSVHoliday.Instance().GetItem(Settings)?.nChallengeCount ?? 0) + Daily.Count(turn, Bought);
}
