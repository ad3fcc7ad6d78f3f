namespace Shared;

/// <summary>
/// The types of passive skills that raise abilities. Each has a twin 10000 higher, whose value is a share in
/// ten-thousandths.
/// </summary>
public static class PassiveTypes
{
    /// <summary>Intelligence and troops follow.</summary>
    public const int Force = 1015;
    public const int AllThree = 1023;
    public const int Whole = 10000;

    public static bool IsShare(int type) => type > Whole;

    /// <summary>The type or its twin raises this one ability.</summary>
    public static bool Raises(int type, int index) => index is >= 0 and < Abilities.Count && Plain(type) == Force + index;

    public static int Plain(int type) => IsShare(type) ? type - Whole : type;
}
