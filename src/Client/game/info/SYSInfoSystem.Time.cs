namespace Client;

/// <summary>The clock of the server's country.</summary>
public partial class SYSInfoSystem
{
    private const int DefaultZone = 8;
    private const int SecondsPerHour = 3600;

    private string? strZone;
    private int nZone;
    private int m_nTimeSpanOffset;

    /// <summary>Hours from universal time.</summary>
    public int GetServerTimeZone()
    {
        if (string.IsNullOrEmpty(strZone))
        {
            strZone = UT_IniConfigSystem.Instance().GetText("TimeZone", "zone");
            nZone = UT_IniConfigSystem.Instance().GetIntValue("TimeZone", "zone", DefaultZone);
        }

        return nZone;
    }

    public void InitTimeZone() =>
        m_nTimeSpanOffset = (GetServerTimeZone() - TimeZoneInfo.Local.GetUtcOffset(DateTime.Now).Hours) * SecondsPerHour;

    /// <summary>Seconds by which the server's clock is ahead of the device's.</summary>
    public int GetTimeSpanOffset() => m_nTimeSpanOffset;

    /// <summary>When the server's clock shows what this date shows here.</summary>
    public ulong GetDateTimeAtServerTimeZone(DateTime date)
    {
        // Counted on the face of the clock: with summer time, going through universal time would be an hour off.
        var shown = date.Kind == DateTimeKind.Utc ? date.ToLocalTime() : date;
        return unchecked((ulong)((long)(shown - UT_TimeSystem.m_kTimeBase).TotalSeconds - GetServerTimeZone() * SecondsPerHour));
    }

    /// <summary>Midnights of the server between two times.</summary>
    public int GetSubtracDay(long time1, long time2)
    {
        return Day(time2) - Day(time1);

        int Day(long time) =>
            (int)Math.Floor((time + GetServerTimeZone() * SecondsPerHour) / (double)UT_TimeSystem.SecondsPerDay);
    }

    public string GetTimeZoneName(ETimeZone eType) => "default";
}
