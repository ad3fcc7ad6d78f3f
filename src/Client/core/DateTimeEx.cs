using System.Globalization;

namespace Client;

/// <summary>Dates as texts and as seconds since 1970.</summary>
public static class DateTimeEx
{
    public const string Pattern = "yyyy|M|d|H|m|s";

    public static readonly DateTime Base = DateTime.UnixEpoch.ToLocalTime();

    public static DateTime ToDateTime(string datetime) =>
        DateTime.ParseExact(datetime, Pattern, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal);

    // Through UTC: between two local times the clock may have been changed for summer.
    public static ulong ToTimestamp(DateTime dt) =>
        (ulong)(long)((dt.Kind == DateTimeKind.Utc ? dt : dt.ToUniversalTime()) - DateTime.UnixEpoch).TotalSeconds;

    public static ulong ToTimestamp(string datetime) => ToTimestamp(ToDateTime(datetime));
}
