namespace Shared;

/// <summary>What work on a rune costs. The tables list a number for each quality.</summary>
public static class RunePrices
{
    public const int Qualities = 5;

    public static int LastLevel => CSVRuneUpgrade.Instance().m_kItems.Count - 1;

    public static CSVRuneUpgrade.Item? Level(int level) =>
        level >= 0 && level <= LastLevel
            ? CSVRuneUpgrade.Instance().m_kItems.Values.FirstOrDefault(row => row.nLevel == level)
            : null;

    /// <summary>For all levels up to this one together; nothing where a list isn't whole.</summary>
    public static (int Souls, int Stones) UpTo(int level, int quality) =>
        Level(level) is { } row && CellNumbers.All(row.strCardSoul) is { Length: Qualities } souls
            && CellNumbers.All(row.strStone) is { Length: Qualities } stones
            ? (souls.At(quality - 1), stones.At(quality - 1))
            : default;

    public static int? OfQuality(string? cell, int quality) =>
        CellNumbers.All(cell ?? "") is var numbers && quality >= 1 && quality <= numbers.Length ? numbers[quality - 1] : null;
}
