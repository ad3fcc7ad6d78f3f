namespace Shared;

/// <summary>Who can accept an invitation to a duel.</summary>
public static class DuelRules
{
    private const int LevelsApart = 2;

    public static bool AreMatched(int power, int other) =>
        Math.Abs(CSVZhanliLevel.Instance().LevelOf(power) - CSVZhanliLevel.Instance().LevelOf(other)) <= LevelsApart;
}
