namespace Shared;

/// <summary>How many troops a player leads: one from the start, and one more with each of some levels of the campaign.</summary>
public static class TroopCount
{
    public const int First = 1;

    /// <summary>Each brings a troop as it opens, in this order.</summary>
    public static readonly int[] Levels = [1, 2, 4, 7];
}
