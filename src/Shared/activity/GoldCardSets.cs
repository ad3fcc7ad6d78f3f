using System.Reflection;

namespace Shared;

/// <summary>The generals who are won by fighting for them, and how far a victory brings one nearer.</summary>
public static class GoldCardSets
{
    public const int Cards = 4;
    public const int Whole = 100;
    public const int OrdersOfAFight = 15;

    private const int Sections = 3;

    private static readonly string[] _modes = ["Easy", "Normal", "Hard"];

    public static int Modes => _modes.Length;

    public static int[] CardsOf(CSVActivity.Item activity, CSVActivityGoldCardNew.Item? set) => set is null
        ? [activity.nParam1, activity.nParam2, activity.nParam3, activity.nParam4]
        : [set.nCardID1, set.nCardID2, set.nCardID3, set.nCardID4];

    /// <summary>The level to fight for a card, which grows harder with each third of the way.</summary>
    public static int Level(CSVActivityGoldCardNew.Item set, int card, int mode, int percent) =>
        Cell(set, $"nCard{card + 1}_{_modes[mode]}{Section(percent)}");

    public static int Gain(CSVActivityGoldCardNew.Item set, int mode, int percent) =>
        Cell(set, $"nSection{Section(percent)}_{_modes[mode]}Percent");

    private static int Section(int percent) => 1 + Math.Clamp(percent * Sections / Whole, 0, Sections - 1);

    // The row has a column for every card, mode and section.
    private static int Cell(CSVActivityGoldCardNew.Item set, string column) =>
        (int)typeof(CSVActivityGoldCardNew.Item).GetField(column, BindingFlags.Instance | BindingFlags.Public)!.GetValue(set)!;
}
