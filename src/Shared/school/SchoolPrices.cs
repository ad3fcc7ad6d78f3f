using velmorprotocol;

namespace Shared;

/// <summary>Whom the school takes, and what it asks for its services.</summary>
public static class SchoolPrices
{
    public const int SettingsRow = 1;

    /// <summary>The qualities of generals who can learn, the lower one first.</summary>
    public static IReadOnlyList<int> Pupils { get; } = [5, 6];

    private const int SecondsOfAMinute = 60;
    private const int Percent = 100;

    /// <summary>Finishing at once is paid by the minute, and one that has begun counts whole.</summary>
    public static int MinutesToPay(long secondsLeft) =>
        (int)((Math.Max(0, secondsLeft) + SecondsOfAMinute - 1) / SecondsOfAMinute);

    public static bool CanLearn(OneCard card) => card.Row() is { nUncommon: 0 } row && Pupils.Contains(row.nQuality);

    /// <summary>Seconds.</summary>
    public static long LongestLesson =>
        CSVSchoolConf.Instance().GetItem(SettingsRow) is { } settings ? Math.Max(settings.nTrainTime4, settings.nTrainTime5) : 0;

    /// <summary>Seconds of a lesson: longer for the better generals, shorter in a better school.</summary>
    public static long Lesson(OneCard card, long schoolLevel)
    {
        var settings = CSVSchoolConf.Instance().GetItem(SettingsRow)!;
        var saved = CSVSchoolUpgrade.Instance().m_kItems.Values.FirstOrDefault(row => row.nLevel == schoolLevel)?.nReduceTrainTime
            ?? 0;
        return (long)(card.Row()?.nQuality == Pupils[0] ? settings.nTrainTime4 : settings.nTrainTime5) * (Percent - saved)
            / Percent;
    }
}
