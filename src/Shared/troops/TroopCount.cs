namespace Shared;

/// <summary>How many troops a player leads: one from the start, and one more with each of some levels of the campaign.</summary>
public static class TroopCount
{
    public const int First = 1;

    /// <summary>The levels of the first chapter whose victories bring the further troops.</summary>
    public const int Second = 1, Third = 2, Fourth = 4, Fifth = 7;

    /// <summary>Each brings a troop as it opens, in this order.</summary>
    public static readonly int[] Levels = [Second, Third, Fourth, Fifth];
}
