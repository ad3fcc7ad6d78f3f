using System.Text.RegularExpressions;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Colour marks in what players say: typed ones are there to be read, and colour nothing.</summary>
internal static partial class ChatMarks
{
    private const string LooksLikeBracket = "［";

    /// <summary>Only the name of a rune that is shown keeps its colour, with which the game puts it in front.</summary>
    public static string Harmless(string text, List<ChatItem>? things)
    {
        var name = things is [{ iType: (int)EChatItemType.ECIT_Rune }, ..] ? RuneName().Match(text).Value : "";
        return name + Mark().Replace(text[name.Length..], LooksLikeBracket);
    }

    [GeneratedRegex(@"\[(?=(-|/?c|[0-9a-f]{6}([0-9a-f]{2})?)\])", RegexOptions.IgnoreCase)]
    private static partial Regex Mark();

    [GeneratedRegex(@"^\[0000FF\]\[(?!(-|/?c|[0-9a-fA-F]{6}([0-9a-fA-F]{2})?)\])[^\[\]]+\]\[-\]")]
    private static partial Regex RuneName();
}
