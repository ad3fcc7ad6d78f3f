using velmorprotocol;

namespace Shared;

/// <summary>The four guardian stones of a general: what they add, what went into them, and the light that this makes.</summary>
public static class CardStones
{
    public const int Types = 4;
    public const int FirstLevel = 1;
    public const int LastLevel = 9;
    public const int LastStar = 3;

    /// <summary>Below diamond quality a general takes stones from this level on.</summary>
    public const int CardLevelNeeded = 10;

    private static readonly int[] _lightLevels = [120, 300, 560, 824];

    public static int StoneLevel(this OneCard card, int type) =>
        card.arrStoneLevel?.Count > type ? card.arrStoneLevel.At(type) : FirstLevel;

    public static int StoneStar(this OneCard card, int type) => card.arrStoneStar.At(type);

    public static ERewardType Kind(int type) => ERewardType.RT_DragonStone + type;

    public static bool AreOpen(OneCard card) => card.caredLevel >= CardLevelNeeded || card.Quality() >= ECardQuality.CQ_Diamond;

    /// <summary>Where one more step leads; none from the top.</summary>
    public static (int Level, int Star)? Next(int level, int star) =>
        star < LastStar ? (level, star + 1) : level < LastLevel ? (level + 1, 0) : null;

    public static Abilities Bonus(OneCard card)
    {
        Abilities sum = default;
        for (var type = 0; type < Types; type++)
        {
            sum += Bonus(type, card.StoneLevel(type), card.StoneStar(type));
        }

        return sum;
    }

    /// <summary>A level that is left behind counts four stars.</summary>
    public static Abilities Bonus(int type, int level, int star)
    {
        var stones = CSVStone.Instance();
        Abilities sum = default;
        for (var passed = FirstLevel; passed <= Math.Min(level, LastLevel); passed++)
        {
            if (stones.Find(type, passed) is { } row)
            {
                var stars = passed < level ? LastStar + 1 : star;
                sum += new Abilities(row.nWuli * stars, row.nZhili * stars, row.nBingli * stars);
            }
        }

        return sum;
    }

    public static int Spent(int type, int level, int star) => Sum(type, level, star, static row => row.nUseStone);

    public static int Spent(OneCard card, int type) => Spent(type, card.StoneLevel(type), card.StoneStar(type));

    public static int SoulsSpent(OneCard card) =>
        Enumerable.Range(0, Types)
            .Sum(type => Sum(type, card.StoneLevel(type), card.StoneStar(type), static row => row.nNeedCardSoul));

    /// <summary>All stones that the general has taken.</summary>
    public static int Light(OneCard card) => Enumerable.Range(0, Types).Sum(type => Spent(card, type));

    public static int LightLevel(int light) => _lightLevels.Count(needed => light >= needed);

    /// <summary>The light of the next level; 0 from the last.</summary>
    public static int NextLight(int light) => light < 0 ? 0 : _lightLevels.At(LightLevel(light));

    /// <summary>Gems for taking all stones back.</summary>
    public static int ResetPrice(int light) =>
        CSVStoneReset.Instance().m_kItems.Values.FirstOrDefault(row => row.nBlaze >= light)?.nNeedDiamond ?? 0;

    private static int Sum(int type, int level, int star, Func<CSVStone.Item, int> ofAStep) =>
        Enumerable.Range(FirstLevel, Math.Clamp(level, 0, LastLevel))
            .Sum(passed => CSVStone.Instance().Find(type, passed) is { } row
                ? ofAStep(row) * (passed < level ? row.nUpgradeTimes : star)
                : 0);
}

public sealed partial class CSVStone
{
    private Item?[,]? _grid;

    /// <summary>Of two rows with the same type and level the later one counts.</summary>
    public Item? Find(int type, int level) => IsInGrid(type, level) ? (_grid ??= Grid())[type, level] : null;

    private static bool IsInGrid(int type, int level) =>
        type is >= 0 and < CardStones.Types && level is >= CardStones.FirstLevel and <= CardStones.LastLevel;

    private Item?[,] Grid()
    {
        var grid = new Item?[CardStones.Types, CardStones.LastLevel + 1];
        foreach (var row in m_kItems.Values.Where(static row => IsInGrid(row.nType, row.nLevel)))
        {
            grid[row.nType, row.nLevel] = row;
        }

        return grid;
    }
}
