namespace Shared;

/// <summary>The measures of the world cup's finals.</summary>
public static class CupRules
{
    public const int Teams = 16;
    public const int TeamSize = 3;
    public const int Rounds = 4;

    /// <summary>How long bets are taken in each round.</summary>
    public const int MinutesOfBets = 2;

    /// <summary>How many flags each member defends in a round, and how often he may challenge.</summary>
    public const int Flags = 3;

    /// <summary>The letter for the best of the qualifier. The next places have those behind it, each up to one of these.</summary>
    public const int FirstQualifierLetter = 141;
    public const int SecondPrizeTo = 3;
    public const int ThirdPrizeTo = 10;
    public const int FourthPrizeTo = 50;

    /// <summary>What a team says of itself.</summary>
    public const int LongestNote = 20;

    /// <summary>What a team still has of its flags. The team with more of them wins the round.</summary>
    /// <param name="lost">The flags that each of its members has lost.</param>
    public static int FlagsLeft(IEnumerable<int> lost) => lost.Sum(static flags => Flags - flags);
}
