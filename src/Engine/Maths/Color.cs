/*
 * Holds colours in two forms that convert into each other implicitly: floats for arithmetic and
 * bytes for storage. The operators don't clamp, so parts may leave the range 0 to 1 until the
 * conversion to Color32 cuts them off. Both structs keep their fields in the declared order in
 * memory.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A colour of four parts from 0 to 1; alpha is not multiplied in.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);
    public static readonly Color Gray = new(0.5f, 0.5f, 0.5f);
    public static readonly Color Red = new(1, 0, 0);
    public static readonly Color Green = new(0, 1, 0);
    public static readonly Color Blue = new(0, 0, 1);
    public static readonly Color Yellow = new(1, 0.92f, 0.016f);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// Alpha is scaled as well: White * 0.5f is half transparent, not just grey.
    /// </summary>
    public static Color operator *(Color a, float by) => new(a.R * by, a.G * by, a.B * by, a.A * by);

    public static Color operator +(Color a, Color b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);

    public static implicit operator Color(Color32 c) => new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);

    public static implicit operator Color32(Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    public static implicit operator Vector4(Color c) => new(c.R, c.G, c.B, c.A);

    public static Color Lerp(Color from, Color to, float t)
    {
        // A share outside 0 to 1 gives the nearer end, so Lerp doesn't overshoot.
        t = Math.Clamp(t, 0, 1);
        return from * (1 - t) + to * t;
    }

    /// <summary>Reads "rrggbb" or "rrggbbaa", with or without "#".</summary>
    public static bool TryParse(ReadOnlySpan<char> hex, out Color color)
    {
        hex = hex.TrimStart('#');
        // On failure the caller gets four zero parts, alpha included, since default bypasses the
        // constructor's alpha of 1.
        color = default;
        if (hex.Length is not (6 or 8)
            || !uint.TryParse(hex, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
        {
            return false;
        }
        // Six digits move up a byte to make room for full alpha, so "ff8000" is read like
        // "ff8000ff" and red is in the top byte either way.
        bits = hex.Length == 6 ? (bits << 8) | 255 : bits;
        color = new Color32((byte)(bits >> 24), (byte)(bits >> 16), (byte)(bits >> 8), (byte)bits);
        return true;
    }

    /// <summary>
    /// Adding 0.5 makes the cast round to nearest: 0.5 becomes 127.5, then 128. Clamping first
    /// keeps the sum at 255.5 or less, which still fits a byte once cut to 255.
    /// </summary>
    private static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}

/// <summary>A colour in four bytes, as pictures and vertices store it.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Color32(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color32 White = new(255, 255, 255);
    public static readonly Color32 Clear = new(0, 0, 0, 0);
}
