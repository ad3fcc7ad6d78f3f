using System.Globalization;
using SkiaSharp;

namespace Workshop;

/// <summary>Colours as picture data names them: a word of the palette or six hexadecimal digits.</summary>
public static class Colours
{
    static readonly Dictionary<string, SKColor> Words = new()
    {
        ["white"] = Pal.Bone,
        ["ink"] = Pal.Ink,
        ["lacquer"] = Pal.Lacquer,
        ["red"] = Pal.Cinnabar,
        ["gold"] = Pal.Gold,
        ["paper"] = Pal.Paper,
        ["green"] = Pal.Jade,
        ["blue"] = Pal.Azure,
        ["violet"] = Pal.Violet,
        ["steel"] = Pal.Steel,
        ["ye"] = Pal.Faction[0],
        ["cang"] = Pal.Faction[1],
        ["lan"] = Pal.Faction[2],
        ["mo"] = Pal.Faction[3],
    };

    public static SKColor Named(string word) =>
        Words.TryGetValue(word, out var colour) ? colour
        : uint.TryParse(word, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var hex) ? Pal.Hex(hex)
        : throw new ArgumentException($"There is no colour '{word}'.");
}
