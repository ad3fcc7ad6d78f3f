namespace Shared;

/// <summary>
/// What a secret battle pays: a price for every enemy by his quality,
/// then the bonuses of the player's rank, arena and luck.
/// </summary>
public static class RichCardPay
{
    public const int Slots = 4;

    private const int Thousandths = 1000;

    private static readonly int[] _usualPrices = [60000, 30000, 8500, 1500];

    /// <summary>The best quality comes first; -1 for one that isn't paid.</summary>
    public static int SlotOf(int quality) => quality is >= 1 and <= Slots ? Slots - quality : -1;

    public static int[] Prices(CSVActivity.Item? activity) =>
        activity is null ? [.. _usualPrices] : [activity.nParam2, activity.nParam3, activity.nParam4, activity.nParam5];

    /// <summary>The enemies of a level in each slot.</summary>
    public static int[] Counts(CSVLevel.Item? level)
    {
        var counts = new int[Slots];
        int[] warriors = level is null
            ? []
            : [level.nWarrior0, level.nWarrior1, level.nWarrior2, level.nWarrior3, level.nWarrior4];
        foreach (var warrior in warriors)
        {
            if (CSVLevelWarriors.Instance().GetItem(warrior) is { } enemy && SlotOf(enemy.nQuality) is >= 0 and var slot)
            {
                counts[slot]++;
            }
        }

        return counts;
    }

    public static int OfBattle(CSVActivity.Item? activity, CSVLevel.Item? level) =>
        Prices(activity).Zip(Counts(level), static (price, count) => price * count).Sum();

    /// <summary>In thousandths; without a row for the rank, null.</summary>
    public static int? LevelRatio(int powerLevel) =>
        CSVActivityRichCard.Instance().GetItem(powerLevel) is { } row ? (int)((row.fExtra + 1f) * Thousandths) : null;

    /// <param name="arenaRatio">0 for a player without a title there.</param>
    public static int WithBonuses(long souls, int levelRatio, int arenaRatio)
    {
        var raised = souls * levelRatio * Math.Max(arenaRatio, 1) / (arenaRatio < 1 ? Thousandths : Thousandths * Thousandths);
        return (int)Math.Clamp(raised, 0, int.MaxValue);
    }
}
