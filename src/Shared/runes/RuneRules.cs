namespace Shared;

/// <summary>What work on a rune can do.</summary>
public static class RuneRules
{
    public const int SecondAttributes = 4;

    /// <summary>Plans of six runes that a player keeps.</summary>
    public const int MostPlans = 20;
    public const int LongestPlanName = 5;

    private const int SettingsRow = 1;

    public static CSVRuneConf.Item Settings => CSVRuneConf.Instance().GetItem(SettingsRow)!;

    /// <summary>How far an attribute can be refined on a rune of a quality.</summary>
    public static int Cap(int attribute, int quality) =>
        RunePrices.OfQuality(CSVRuneAttr.Instance().GetItem(attribute)?.strMax, quality) ?? 0;

    /// <summary>What a main attribute grows by with each level.</summary>
    public static int Growth(int attribute, int quality) =>
        RunePrices.OfQuality(CSVRuneAttr.Instance().GetItem(attribute)?.strAdd, quality) ?? 0;

    /// <summary>A transfer would leave the attribute better than it is, or another one in its place.</summary>
    public static bool IsGain(int attribute, int value, int replaced, int valueBefore) =>
        !AreAlike(attribute, replaced) || Math.Abs(value) > Math.Abs(valueBefore);

    /// <summary>Both attributes say the same of the same skill.</summary>
    public static bool AreAlike(int attribute, int other) =>
        CSVRuneAttr.Instance().GetItem(attribute) is { } row && CSVRuneAttr.Instance().GetItem(other)?.nPassive == row.nPassive;
}
