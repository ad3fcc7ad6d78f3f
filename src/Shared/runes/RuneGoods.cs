namespace Shared;

/// <summary>What work on runes takes, as sub-types of <see cref="ERewardType.RG_NORMAL"/>.</summary>
public static class RuneGoods
{
    /// <summary>For levels; taking runes apart gives it back.</summary>
    public const int Dust = 60;

    /// <summary>For refining.</summary>
    public const int Wax = 61;

    /// <summary>For enchanting.</summary>
    public const int Ink = 62;

    /// <summary>For passing attributes on to another rune.</summary>
    public const int TransferStone = 68;
}
