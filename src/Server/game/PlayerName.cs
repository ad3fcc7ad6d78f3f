using System.Buffers;
using Shared;

namespace Server;

/// <summary>Which names players may give themselves.</summary>
internal static class PlayerName
{
    private const int Shortest = 2;

    // Languages with letters need more of them than those with characters.
    private const int Longest = 12;
    private const int LongestOfCharacters = 8;

    private static readonly SearchValues<char> _forbidden = SearchValues.Create("\"'?|*/[]");

    public static bool IsAllowed(string name) =>
        name.Length >= Shortest
        && name.Length <= (name.Any(letter => letter >= '\u2E80') ? LongestOfCharacters : Longest)
        && !name.Any(char.IsWhiteSpace)
        && IsDecent(name);

    /// <summary>Nothing that a label would misread, and no forbidden word.</summary>
    public static bool IsDecent(string name) =>
        !name.Any(letter => char.IsControl(letter) || char.IsSurrogate(letter))
        && !name.AsSpan().ContainsAny(_forbidden)
        && !CSVSensitiveWord.Instance().m_kItems.Values.Any(word =>
            word.strTitle.Length > 0 && name.Contains(word.strTitle, StringComparison.OrdinalIgnoreCase));
}
