using System.Globalization;
using Engine;

namespace Client;

/// <summary>The clock of the server's country.</summary>
public partial class SYSInfoSystem
{
    private const int DefaultZone = 8;
    private const int SecondsPerHour = 3600;

    private double? _zone;
    private int m_nTimeSpanOffset;

    /// <summary>Hours from universal time. Some zones have half hours.</summary>
    public double GetServerTimeZone() => _zone ??=
        double.TryParse(UT_IniConfigSystem.Instance().GetText("TimeZone", "zone"), CultureInfo.InvariantCulture, out var zone)
            ? zone
            : DefaultZone;

    public void InitTimeZone() => m_nTimeSpanOffset =
        (int)((GetServerTimeZone() - TimeZoneInfo.Local.GetUtcOffset(Device.Clock.GetUtcNow()).TotalHours) * SecondsPerHour);

    /// <summary>Seconds by which the server's clock is ahead of the device's.</summary>
    public int GetTimeSpanOffset() => m_nTimeSpanOffset;

    /// <summary>When the server's clock shows what this date shows here.</summary>
    public ulong GetDateTimeAtServerTimeZone(DateTime date)
    {
        // Counted on the face of the clock: with summer time, going through universal time would be an hour off.
        var shown = date.Kind == DateTimeKind.Utc ? date.ToLocalTime() : date;
        return unchecked((ulong)((long)(shown - UT_TimeSystem.m_kTimeBase).TotalSeconds - (long)(GetServerTimeZone() * SecondsPerHour)));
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
