namespace Shared;

/// <summary>The measures of the challenges: two lines of five ladders, each for one kind of token.</summary>
public static class ChallengeLadder
{
    public const int OfALine = 5;
    public const int Count = 2 * OfALine;
    public const int Rungs = 15;
    public const int FightsADay = 15;
    public const int RungsToABoss = 5;

    public static bool IsRung(int level) => level is >= 1 and <= Rungs;

    public static bool HasBoss(int level) => level % RungsToABoss == 0;
}
