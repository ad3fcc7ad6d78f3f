using SkiaSharp;

namespace Workshop;

/// <summary>What icons are made of: light, middle and dark colour.</summary>
public static class Materials
{
    public static readonly Dictionary<string, SKColor[]> All = new()
    {
        ["steel"] = Ramp(0xFFFFFF, 0xB9C6D2, 0x5F7182),
        ["gold"] = Ramp(0xFFF6C8, 0xF6BE3B, 0xA8601A),
        ["wood"] = Ramp(0xD9975A, 0x95552B, 0x50280F),
        ["red"] = Ramp(0xFF8A66, 0xD2321F, 0x74100E),
        ["jade"] = Ramp(0xB5FFDC, 0x35B586, 0x0E5B48),
        ["azure"] = Ramp(0xCBF0FF, 0x3E9BE6, 0x174A86),
        ["bone"] = Ramp(0xFFFDF0, 0xE6D3AE, 0x9B7D52),
        ["paper"] = Ramp(0xFFF9E6, 0xF0DBAB, 0xB48E57),
        ["leather"] = Ramp(0xC98C58, 0x8A5230, 0x47240F),
        ["fire"] = Ramp(0xFFF7B0, 0xFF9A1E, 0xD52E0C),
        ["ice"] = Ramp(0xFFFFFF, 0x93DDFF, 0x2E76C8),
        ["violet"] = Ramp(0xF3D9FF, 0xB061EE, 0x5A219A),
        ["iron"] = Ramp(0xA9B0BA, 0x626A78, 0x2D323E),
        ["grain"] = Ramp(0xFFEFA0, 0xE7B23C, 0x8F5A16),
        ["green"] = Ramp(0xE2FFB0, 0x6CBF3A, 0x24661E),
        ["ink"] = Ramp(0x5A4A58, 0x2E2230, 0x120A14),
    };

    static SKColor[] Ramp(uint light, uint middle, uint dark) => [Pal.Hex(light), Pal.Hex(middle), Pal.Hex(dark)];
}
