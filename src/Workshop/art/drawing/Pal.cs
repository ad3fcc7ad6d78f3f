using SkiaSharp;

namespace Workshop;

/// <summary>Palette "Gilded Lacquer": every colour of the game comes from here.</summary>
public static class Pal
{
    public static readonly SKColor Ink = Hex(0x17100E),
        InkSoft = Hex(0x2A1B17),
        Lacquer = Hex(0x3B2019),
        LacquerHi = Hex(0x5A2F22),
        Cinnabar = Hex(0xB92B20),
        CinnabarHi = Hex(0xE25A3C),
        CinnabarLo = Hex(0x6B1512),
        GoldHi = Hex(0xFFF0BF),
        Gold = Hex(0xE9B84F),
        GoldLo = Hex(0x9C6224),
        GoldInk = Hex(0x4A2A10),
        Paper = Hex(0xF4E7CB),
        PaperMid = Hex(0xE3CDA0),
        PaperLo = Hex(0xB9986A),
        Jade = Hex(0x3FA486),
        JadeLo = Hex(0x16493F),
        Azure = Hex(0x3B7FC0),
        AzureLo = Hex(0x16324F),
        Violet = Hex(0x8B55B8),
        VioletLo = Hex(0x35204D),
        Steel = Hex(0xA9B1B8),
        SteelLo = Hex(0x4B525B),
        Leather = Hex(0x7A4A2B),
        Bone = Hex(0xEFE3CC),
        Night = Hex(0x131F33);

    // quality 1..6 as the game names them: white, black, silver, gold, diamond, shining star
    public static readonly SKColor[] Quality =
    {
        Hex(0x8C8578), Hex(0xDDD5C2), Hex(0x5C5868), Hex(0x9DB4C8), Hex(0xF2AA2A), Hex(0x45BCEC), Hex(0xEC4430),
    };
    public static readonly SKColor[] QualityDark =
    {
        Hex(0x35322D), Hex(0x4E483E), Hex(0x1C1A22), Hex(0x293A4C), Hex(0x643A0A), Hex(0x0D4260), Hex(0x5C0F0F),
    };

    // kingdoms: Ye, Cang, Lan, Mo, the Unbannered
    public static readonly SKColor[] Faction = { Hex(0xB92B20), Hex(0x2D66A3), Hex(0x2F8467), Hex(0x74528E), Hex(0x9A7C44) };

    public static SKColor Hex(uint v, float a = 1) => new((byte)(v >> 16), (byte)(v >> 8), (byte)v, (byte)(a * 255));

    public static SKColor Fade(this SKColor c, float a) => c.WithAlpha((byte)(Math.Clamp(a, 0, 1) * 255));

    public static SKColor Mix(SKColor a, SKColor b, float t) =>
        new((byte)(a.Red + (b.Red - a.Red) * t), (byte)(a.Green + (b.Green - a.Green) * t),
            (byte)(a.Blue + (b.Blue - a.Blue) * t), (byte)(a.Alpha + (b.Alpha - a.Alpha) * t));

    public static SKColor Lighten(SKColor c, float t) => Mix(c, Hex(0xFFF3D8).WithAlpha(c.Alpha), t); // lights go warm

    public static SKColor Darken(SKColor c, float t) => Mix(c, Hex(0x1C1030).WithAlpha(c.Alpha), t); // shadows go plum
}
