namespace Client;

/// <summary>When an arena's season runs, in words.</summary>
internal static class SeasonTexts
{
    /// <param name="end">The first second after it.</param>
    public static string Running(long end, long length) =>
        ConstString.LanFormat("UI_CardOperation_Notice7", DayOf(end - length), DayOf(end - 1));

    /// <param name="opens">As the tables have it: year, month, day, one that doesn't matter, hour, minute.</param>
    public static string Opening(string? opens) => opens?.Trim().Split('|') is [_, var month, var day, _, var hour, _]
        ? ConstString.LanFormat("UI_Arena_Open_Tip", month, day, hour)
        : "";

    private static string DayOf(long time) => time == 0 ? "" : UT_TimeSystem.FormatTime((ulong)Math.Max(0, time), UT_TimeSystem.Day);
}
