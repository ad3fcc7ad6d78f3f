namespace Shared;

/// <summary>What may stand in a guild's name and texts. Both ends ask the same.</summary>
public static class GuildWords
{
    public const int ShortestName = 2;
    public const int LongestName = 8;

    /// <summary>In languages that are written with letters.</summary>
    public const int LongestNameOfLetters = 15;

    public const int LongestNotice = 50;
    public const int LongestDescription = 30;
    public const int LongestKoreanDescription = 50;
    public const int LongestMessage = 100;

    private const string Marks = "\"|*/";
    private const string MarksOfSentences = "'?";

    /// <summary>Brackets would colour whatever is shown behind them.</summary>
    public static bool HasForbidden(string text, bool allowsSpaces, bool allowsBrackets) => text.Trim().Any(letter =>
        Marks.Contains(letter, StringComparison.Ordinal)
        || (!allowsBrackets && letter is ('[' or ']'))
        || MarksOfSentences.Contains(letter, StringComparison.Ordinal)
        || (!allowsSpaces && char.IsWhiteSpace(letter)));

    /// <summary>
    /// The same for texts whose words are separated by spaces: they need apostrophes and question marks as well.
    /// </summary>
    public static bool HasForbiddenSign(string text) =>
        text.Any(static letter => letter is '[' or ']' || Marks.Contains(letter, StringComparison.Ordinal));
}
