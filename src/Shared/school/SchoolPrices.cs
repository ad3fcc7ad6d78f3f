namespace Shared;

/// <summary>What the school asks for its services.</summary>
public static class SchoolPrices
{
    public const int SettingsRow = 1;

    private const int SecondsOfAMinute = 60;

    /// <summary>Finishing at once is paid by the minute, and one that has begun counts whole.</summary>
    public static int MinutesToPay(long secondsLeft) => (int)((Math.Max(0, secondsLeft) + SecondsOfAMinute - 1) / SecondsOfAMinute);
}
