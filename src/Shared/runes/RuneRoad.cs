namespace Shared;

/// <summary>The levels of the rune dungeon and their settings, as both ends count them.</summary>
public static class RuneRoad
{
    public const int Modes = 3;
    public const int IdsOfAMode = 1000;

    // The two later modes have a row of settings of their own.
    private const int LaterModes = 100;

    public static RuneType ModeOf(CSVRuneLevel.Item row) => row.nType is 0 or 1 ? (RuneType)row.nType : RuneType.Kyushu;

    public static CSVRuneLevel.Item? Level(RuneType mode, int index) =>
        index is >= 0 and < IdsOfAMode ? CSVRuneLevel.Instance().GetItem(((int)mode * IdsOfAMode) + index) : null;

    public static int Count(RuneType mode) => CSVRuneLevel.Instance().m_kItems.Values.Count(row => ModeOf(row) == mode);

    public static CSVRuneLevelConfig.Item? Settings(int region, RuneType mode) =>
        CSVRuneLevelConfig.Instance().GetItem(mode == RuneType.Hundred ? region : region + LaterModes);

    public static EBattleType BattleOf(RuneType mode) => mode switch
    {
        RuneType.Hundred => EBattleType.EBT_RuneLevel,
        RuneType.FierceBattle => EBattleType.EBT_FierceBattle_Level,
        _ => EBattleType.EBT_Kyushue_Level,
    };

    /// <summary>The system that has to be open for a mode.</summary>
    public static ELimitIndex SystemOf(RuneType mode) => mode switch
    {
        RuneType.Hundred => ELimitIndex.LI_RuneLevel,
        RuneType.FierceBattle => ELimitIndex.LI_FierceBattle,
        _ => ELimitIndex.LI_Kyushu,
    };

    /// <summary>
    /// Where a sweep ends: a fixed distance below the best level. It may begin while the player stands before that.
    /// </summary>
    public static int SweepEnd(int best, CSVRuneLevelConfig.Item settings) => best + 1 - settings.nOffset;

    /// <summary>After the tenth reset the price stays.</summary>
    public static int ResetPrice(int resets, CSVRuneLevelConfig.Item settings) =>
        settings.arrResetPrice.At(Math.Min(resets, settings.arrResetPrice.Length - 1));

    /// <summary>The bags that the first victory over a level opens.</summary>
    public static IEnumerable<int> FirstBags(CSVRuneLevel.Item row) =>
        row.nReward[0] == 0 ? [] : ModeOf(row) == RuneType.Hundred || row.nReward[1] == 0 ? [row.nReward[0]] : row.nReward;

    /// <summary>The scores of the medal boxes.</summary>
    public static float[] Medals(CSVRuneLevelConfig.Item settings) =>
        [.. settings.sMedalLevel.Split('|', StringSplitOptions.RemoveEmptyEntries)
            .Select(static text => float.Parse(text, System.Globalization.CultureInfo.InvariantCulture))];

    /// <summary>By box: the rows of CSVResourceItem in it.</summary>
    public static int[][] MedalRewards(CSVRuneLevelConfig.Item settings) =>
        [.. settings.sMedalReward.Split('|').Select(static box =>
            box.Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(static id => int.Parse(id, System.Globalization.CultureInfo.InvariantCulture)).ToArray())];
}
