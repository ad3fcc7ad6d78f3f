using System.Buffers;
using System.Globalization;
using Shared;

namespace Server;

/// <summary>Which names players may give themselves.</summary>
internal static class PlayerName
{
    private const int Shortest = 2;

    // Languages with letters need more of them than those with characters.
    private const int Longest = 12;
    private const int LongestOfCharacters = 8;

    // Letters and marks by their kind, with nothing to see: fillers of Korean, a blank of Braille, selectors of variants.
    private const string Blank = "\u034F\u115F\u1160\u17B4\u17B5\u2800\u3164\uFE00\uFE01\uFE02\uFE03\uFE04\uFE05\uFE06\uFE07\uFE08\uFE09\uFE0A\uFE0B\uFE0C\uFE0D\uFE0E\uFE0F\uFFA0";

    private static readonly SearchValues<char> _forbidden = SearchValues.Create("\"'?|*/[]");

    public static bool IsAllowed(string name) =>
        name.Length >= Shortest
        && name.Length <= (name.Any(letter => letter >= '\u2E80') ? LongestOfCharacters : Longest)
        && !name.Any(char.IsWhiteSpace)
        && IsDecent(name);

    /// <summary>Signs that no keyboard writes and nobody can read, so that two names or lines would look the same.</summary>
    public static bool IsUnseen(char letter) => char.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format
        or UnicodeCategory.PrivateUse or UnicodeCategory.LineSeparator or UnicodeCategory.OtherNotAssigned
        || Blank.Contains(letter);

    /// <summary>Nothing that a label would misread, and no forbidden word.</summary>
    public static bool IsDecent(string name) =>
        !name.Any(static letter => IsUnseen(letter) || char.IsSurrogate(letter))
        && !name.AsSpan().ContainsAny(_forbidden)
        && !CSVSensitiveWord.Instance().m_kItems.Values.Any(word =>
            word.strTitle.Length > 0 && name.Contains(word.strTitle, StringComparison.OrdinalIgnoreCase));
}
