using Engine;

namespace Widgets;

/// <summary>A paragraph as glyphs, independent of size and width. The last few thousand are kept.</summary>
internal sealed class ShapedText
{
    private const int Kept = 4000;
    private static readonly Dictionary<(string, Font?, BitmapFont?), ShapedText> _all = [];

    private ShapedText(string text, Font? font, BitmapFont? bitmap)
    {
        Text = text;
        Advances = new float[text.Length];
        Starts = new bool[text.Length + 1];
        Starts[text.Length] = true;
        var glyphs = new List<ShapedGlyph>(text.Length);
        if (bitmap is null)
        {
            Shape(font, glyphs);
        }
        else
        {
            for (var i = 0; i < text.Length; i++)
            {
                glyphs.Add(new ShapedGlyph(null, text[i], i, bitmap.AdvanceOf(text[i]), 0, 0));
            }

            Runs.Add(new Run(0, text.Length, 0, text.Length, 0));
        }

        Glyphs = [.. glyphs];
        foreach (var glyph in Glyphs)
        {
            Advances[glyph.Character] += glyph.Advance;
            Starts[glyph.Character] = true;
        }
    }

    /// <summary>Characters of one font and one direction. Its glyphs stand from left to right.</summary>
    public readonly record struct Run(int Start, int End, int FirstGlyph, int GlyphCount, int Level);

    public string Text { get; }

    public List<Run> Runs { get; } = [];

    public ShapedGlyph[] Glyphs { get; }

    /// <summary>For each character, the width in ems of what begins with it.</summary>
    public float[] Advances { get; }

    /// <summary>Whether a glyph begins with the character, so that a line may end before it.</summary>
    public bool[] Starts { get; }

    public bool RightToLeft { get; private set; }

    public static ShapedText Of(string text, Font? font, BitmapFont? bitmap = null)
    {
        if (!_all.TryGetValue((text, font, bitmap), out var shaped))
        {
            if (_all.Count >= Kept)
            {
                _all.Clear();
            }

            _all[(text, font, bitmap)] = shaped = new ShapedText(text, font, bitmap);
        }

        return shaped;
    }

    public static void Forget() => _all.Clear();

    private void Shape(Font? font, List<ShapedGlyph> glyphs)
    {
        var levels = Directions.Levels(Text, out var rightToLeft);
        RightToLeft = rightToLeft;
        for (var start = 0; start < Text.Length;)
        {
            var level = levels?[start] ?? 0;
            var face = FaceAt(font, start);
            var end = start + 1;
            while (end < Text.Length && (levels?[end] ?? 0) == level && Goes(font, face, end))
            {
                end++;
            }

            var first = glyphs.Count;
            face?.Shape(Text, start, end - start, (level & 1) == 1, glyphs);
            Runs.Add(new Run(start, end, first, glyphs.Count - first, level));
            start = end;
        }
    }

    private FontFace? FaceAt(Font? font, int i)
    {
        var character = char.IsHighSurrogate(Text[i]) && i + 1 < Text.Length && char.IsLowSurrogate(Text[i + 1])
            ? char.ConvertToUtf32(Text[i], Text[i + 1])
            : Text[i];
        return FontFace.For(font, character);
    }

    /// <summary>Marks and joiners stay with what is before them, and blanks go with any font that has them.</summary>
    private bool Goes(Font? font, FontFace? face, int i)
    {
        var c = Text[i];
        if (char.IsLowSurrogate(c) || c is '\u200C' or '\u200D' or >= '\uFE00' and <= '\uFE0F')
        {
            return true;
        }

        if (char.GetUnicodeCategory(c) is System.Globalization.UnicodeCategory.NonSpacingMark
            or System.Globalization.UnicodeCategory.SpaceSeparator && face?.Has(c) == true)
        {
            return true;
        }

        return ReferenceEquals(FaceAt(font, i), face);
    }
}
