namespace Shared;

/// <summary>What both ends know of the blessings in the cities.</summary>
public static class BlessingRules
{
    public const int LongestText = 50;

    /// <summary>In which one free look at other blessings comes back.</summary>
    public const int SecondsToRecover = 600;
}
