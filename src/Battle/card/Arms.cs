namespace Battle;

/// <summary>What a military type fights as.</summary>
internal static class Arms
{
    public const int Spear = 0;
    public const int Archer = 1;
    public const int Cavalry = 2;
    public const int Tower = 3;
    public const int Turret = 4;

    private static readonly int[] _ofMiliType =
        [Spear, Archer, Cavalry, Tower, Turret, 5, 6, Spear, Spear, Archer, Archer, Cavalry, Cavalry];

    public static int Of(int miliType) => _ofMiliType[miliType];

    public static bool IsKnown(int miliType) => (uint)miliType < (uint)_ofMiliType.Length;

    /// <summary>Share by which the guarding and attacking forms of the three arms take less and deal more.</summary>
    public static long GuardOf(int miliType) => miliType is 7 or 9 or 11 ? 1000 : 0;

    public static long PowerOf(int miliType) => miliType is 8 or 10 or 12 ? 1000 : 0;
}
