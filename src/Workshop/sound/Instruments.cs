namespace Workshop;

/// <summary>The instruments by the names that sound sheets call them.</summary>
public static class Instruments
{
    public const int DrumBank = 128;

    private static readonly Dictionary<string, int> Programs = new()
    {
        ["celesta"] = 8,
        ["glockenspiel"] = 9,
        ["bells"] = 14,
        ["dulcimer"] = 15,
        ["guitar"] = 24,
        ["bass"] = 32,
        ["cello"] = 42,
        ["contrabass"] = 43,
        ["tremolo"] = 44,
        ["pizzicato"] = 45,
        ["harp"] = 46,
        ["timpani"] = 47,
        ["strings"] = 48,
        ["slowstrings"] = 49,
        ["choir"] = 52,
        ["voice"] = 53,
        ["trumpet"] = 56,
        ["trombone"] = 57,
        ["tuba"] = 58,
        ["horn"] = 60,
        ["brass"] = 61,
        ["oboe"] = 68,
        ["flute"] = 73,
        ["recorder"] = 74,
        ["panflute"] = 75,
        ["shakuhachi"] = 77,
        ["whistle"] = 78,
        ["ocarina"] = 79,
        ["sitar"] = 104,
        ["banjo"] = 105,
        ["shamisen"] = 106,
        ["koto"] = 107,
        ["kalimba"] = 108,
        ["fiddle"] = 110,
        ["shanai"] = 111,
        ["tinklebell"] = 112,
        ["woodblock"] = 115,
        ["taiko"] = 116,
        ["tom"] = 117,
        ["drums"] = 0,
    };

    public static IEnumerable<string> Names => Programs.Keys;

    public static (int Program, int Bank) Find(SoundLine line) => Programs.TryGetValue(line.Words[0], out var program)
        ? (program, line.Words[0] == "drums" ? DrumBank : 0)
        : throw new InvalidDataException($"{line.Place}: there is no instrument {line.Words[0]}");
}
