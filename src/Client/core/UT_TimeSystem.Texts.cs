using System.Globalization;

namespace Client;

/// <summary>Times as texts for the player.</summary>
public partial class UT_TimeSystem
{
    /// <summary>How a day is written, one with its time, and a moment of these weeks.</summary>
    public const string Day = "yyyy/MM/dd", DayAndTime = "yyyy/MM/dd HH:mm", Moment = "MM/dd HH:mm";

    private const string NumberColor = "[34d328]";

    public static DateTime CTimeToDate(ulong CTime) =>
        DateTime.SpecifyKind(m_kTimeBase, DateTimeKind.Utc).AddSeconds(CTime).ToLocalTime();

    /// <summary>The wall clock of the server's time zone, in which tables give their dates and hours.</summary>
    public static DateTime ServerTimeToDate() => ServerTimeToDate(Instance().GetServerTime());

    /// <summary>What that clock shows at a time of the server.</summary>
    public static DateTime ServerTimeToDate(ulong time) =>
        CTimeToDate(unchecked(time + (ulong)SYSInfoSystem.Instance().GetTimeSpanOffset()));

    /// <summary>A moment on the player's own clock.</summary>
    public static string FormatTime(ulong t, string format) => Written(CTimeToDate(t), format);

    public static string Written(DateTime date, string format) => date.ToString(format, CultureInfo.InvariantCulture);

    /// <summary>A day as tables have it, "2026|1|31|0|0|0".</summary>
    public static string WrittenDay(string time) => Written(Instance().GetTimeFromString(time), Day);

    public string FormatTimeFormTimestamp(ulong time)
    {
        DateTime date = CTimeToDate(time);
        return $"{date.Year}-{date.Month}-{date.Day}";
    }

    public static double GetTimeSpanFromNon(DateTime kTime) =>
        (Engine.Device.Clock.GetUtcNow().LocalDateTime - kTime).TotalSeconds;

    public DateTime GetTimeFromString(string strTime) =>
        DateTime.ParseExact(strTime, DateTimeEx.Pattern, CultureInfo.CurrentCulture);

    public static ulong GetTimeDay(ulong uiSpan) => uiSpan / SecondsPerDay;

    public static string GetFormatTime(ulong uiSpan) =>
        uiSpan == 0 ? "" : $"{uiSpan / 3600:D2}:{uiSpan / 60 % 60:D2}:{uiSpan % 60:D2}";

    public static string GetFormatTimeByMin(ulong uiSpan) => $"{uiSpan / 60 % 60:D2}:{uiSpan % 60:D2}";

    public static string GetFormatTimeByMinPlus(ulong uiSpan) =>
        uiSpan < 3600 ? GetFormatTimeByMin(uiSpan) : GetFormatTime(uiSpan);

    public string DateDiff(DateTime DateTime1, DateTime DateTime2, bool showHour) =>
        DateTime1 > DateTime2 ? "00:00" : GetTimeBySecond(DateTime2 - DateTime1, showHour);

    public string GetTimeBySecond(TimeSpan ts, bool showHour) => showHour
        ? $"{(ts.Days * 24) + ts.Hours:D2}:{ts.Minutes:D2}:{ts.Seconds:D2}"
        : $"{(ts.Days * 1440) + (ts.Hours * 60) + ts.Minutes:D2}:{ts.Seconds:D2}";

    public void SetSecondToDate(ref int secondsLeft, out int day, out int hour, out int min, out int second)
    {
        secondsLeft = Math.Max(secondsLeft, 0);
        day = secondsLeft / SecondsPerDay;
        hour = secondsLeft % SecondsPerDay / 3600;
        min = secondsLeft % 3600 / 60;
        second = secondsLeft % 60;
    }

    /// <summary>What is left, in the largest unit alone.</summary>
    public string FormatCountdown(int secondsLeft, bool showSeconds)
    {
        SetSecondToDate(ref secondsLeft, out int day, out int hour, out int min, out int second);
        if (secondsLeft == 0)
        {
            return ConstString.Lan("UT_TIME_END", true);
        }

        return day > 0 ? Left("DAY", day)
            : hour > 0 ? Left("HOUR", hour)
            : min > 0 ? Left("MINUTE", min)
            : showSeconds ? Left("SECOND", second)
            : Left("MINUTE", 1);
    }

    /// <summary>A length of time in every unit that is not 0; the seconds always, when they are wanted.</summary>
    public string FormatCountdownMutil(int secondsLeft, bool showSeconds)
    {
        SetSecondToDate(ref secondsLeft, out int day, out int hour, out int min, out int second);
        return (day > 0 ? Left("DAY", day) : "")
            + (hour > 0 ? Left("HOUR", hour) : "")
            + (min > 0 ? Left("MINUTE", min) : "")
            + (showSeconds ? Left("SECOND", second) : "");
    }

    /// <summary>A length of time in every unit, the numbers coloured if wanted.</summary>
    public string FormatCountdownPlus(int secondsLeft, bool showSeconds, bool showColor)
    {
        SetSecondToDate(ref secondsLeft, out int day, out int hour, out int min, out int second);
        return Left("DAY", Number(day)) + Left("HOUR", Number(hour)) + Left("MINUTE", Number(min))
            + (showSeconds ? Left("SECOND", Number(second)) : "");

        string Number(int value) => showColor ? $"{NumberColor}{value}[-]" : $"{value}";
    }

    private static string Left(string unit, object value) => ConstString.LanFormat("UT_TIME_LEFT_" + unit, value);
}
