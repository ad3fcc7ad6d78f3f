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

    // Characters that count as letters or marks but show nothing: Korean fillers, the Braille blank, variation selectors.
    private const string Blank = "\u034F\u115F\u1160\u17B4\u17B5\u2800\u3164\uFE00\uFE01\uFE02\uFE03\uFE04\uFE05\uFE06\uFE07\uFE08\uFE09\uFE0A\uFE0B\uFE0C\uFE0D\uFE0E\uFE0F\uFFA0";

    // Whoever is called so seems to speak for the server.
    private static readonly HashSet<string> _ofTheHouse = new(StringComparer.OrdinalIgnoreCase)
    {
        "System", "Server", "GM", "GameMaster", "Admin", "Administrator", "Moderator",
        "系统", "服务器", "管理员", "客服", "官方",
    };

    // Letters of other alphabets that look like Latin ones; a whole word can be written with them.
    private const string Twins = "АВЕЅІЈКМНОРСТУХҮԌаеѕіјорсухүԁһԛԝ" + "ΑΒΕΖΗΙΚΜΝΟΡΤΥΧονϲ";
    private const string Latin = "ABESIJKMHOPCTYXYGaesijopcyxydhqw" + "ABEZHIKMNOPTYXovc";

    private static readonly SearchValues<char> _forbidden = SearchValues.Create("\"'?|*/[]");

    public static bool IsAllowed(string name) =>
        name.Length >= Shortest
        && name.Length <= (name.Any(letter => letter >= '\u2E80') ? LongestOfCharacters : Longest)
        && !name.Any(char.IsWhiteSpace)
        && IsDecent(name)
        && !HasDisguise(name)
        && !_ofTheHouse.Contains(string.Concat(Read(name).Where(char.IsLetter)));

    /// <summary>
    /// Latin letters mixed with letters of other alphabets that look the same, so that two names couldn't be told apart. A mix of
    /// letters and Chinese characters is normal.
    /// </summary>
    public static bool HasDisguise(string name) => Folded(name).Split(' ').Any(static word =>
        word.Any(static letter => char.IsLetter(letter) && letter < '\u0250')
        && word.Any(static letter => letter is (>= '\u0250' and < '\u02B0') or (>= '\u1D00' and < '\u1DC0') // phonetic signs
            or (>= '\u0370' and < '\u0590') // Greek, Cyrillic, Armenian
            or (>= '\u13A0' and < '\u1400') // Cherokee
            or (>= '\u1F00' and < '\u2000')));

    /// <summary>Signs that no keyboard writes and nobody can read, so that two names or lines would look the same.</summary>
    public static bool IsUnseen(char letter) => char.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format
        or UnicodeCategory.PrivateUse or UnicodeCategory.LineSeparator or UnicodeCategory.OtherNotAssigned
        || Blank.Contains(letter);

    /// <summary>With ordinary letters in place of full-width ones and other variants.</summary>
    public static string Folded(string name) =>
        name.Any(char.IsSurrogate) ? name : name.Normalize(System.Text.NormalizationForm.FormKC);

    /// <summary>As people read it: two names that come to the same can't be told apart.</summary>
    public static string Read(string name) => string.Concat(Folded(name).Select(static letter =>
        Twins.IndexOf(letter, StringComparison.Ordinal) is >= 0 and var place ? Latin[place] : letter));

    /// <summary>Nothing that a label would misread, and no forbidden word.</summary>
    public static bool IsDecent(string name) =>
        !name.Any(static letter => IsUnseen(letter) || char.IsSurrogate(letter))
        && !name.AsSpan().ContainsAny(_forbidden)
        && !CSVSensitiveWord.Instance().m_kItems.Values.Any(word =>
            word.strTitle.Length > 0 && name.Contains(word.strTitle, StringComparison.OrdinalIgnoreCase));
}
