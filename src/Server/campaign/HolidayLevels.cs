using Shared;

namespace Server;

/// <summary>The village fairs can be fought only during a holiday, and only a limited number of times a day.</summary>
internal static class HolidayLevels
{
    private const int Settings = 1;

    public static Attempts Attempts { get; } = new("holiday attempts", "holiday attempts bought",
        static () => CSVHoliday.Instance().GetItem(Settings)?.nChallengeCount ?? 0);

    public static void Register(Routes routes) => routes.Sells(Attempts);

    public static void Use(Turn turn, int attempts)
    {
        Refusal.Unless(Holiday.IsOpen(turn.World), "UI_Holiday12");
        Attempts.Use(turn, attempts, "UI_Kungfu_EnterCountOut_Tip");
        Holiday.Fought(turn, attempts);
    }
}
