using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>How a text is set.</summary>
/// <param name="Font">Null takes the spare fonts.</param>
/// <param name="Size">Height of an em in design pixels.</param>
/// <param name="Width">Lines are no longer; 0 for no limit.</param>
/// <param name="MaxLines">0 for no limit.</param>
/// <param name="Spacing">Added between characters and between lines.</param>
/// <param name="Marks">Whether colour marks are read.</param>
internal readonly record struct TextStyle(Font? Font, float Size, float Width, int MaxLines, Vector2 Spacing, bool Marks)
{
    /// <summary>From one baseline to the next, in ems.</summary>
    private const float Leading = 1.25f;

    /// <summary>From the top of a line to its baseline, in ems: capitals and Chinese characters stand in the middle.</summary>
    private const float Rise = 0.985f;

    /// <summary>Goes before <see cref="Font"/>.</summary>
    public BitmapFont? Bitmap { get; init; }

    public float Ascent => Size * Rise;

    public float LineHeight => Size * Leading + Spacing.Y;

    public float HeightOf(int lines) => lines * LineHeight - Spacing.Y;
}

/// <summary>A glyph in its line: x from the line's start, y up from the baseline, both in design pixels.</summary>
internal readonly record struct PlacedGlyph(FontFace? Face, ushort Id, int Character, float X, float Y, float Advance);

/// <summary>A text in lines. Measuring, wrapping and drawing all read this, so they agree.</summary>
internal sealed class TextBlock
{
    private readonly TextStyle _style;
    private readonly List<Line> _lines = [];

    private TextBlock(string text, Markup markup, in TextStyle style)
    {
        Text = text;
        Markup = markup;
        _style = style;
    }

    /// <summary>Characters of the plain text; the blanks at which it was broken are left out.</summary>
    public readonly record struct Line(int Start, int End, float Width, bool RightToLeft, PlacedGlyph[] Glyphs);

    public string Text { get; }

    public Markup Markup { get; }

    public IReadOnlyList<Line> Lines => _lines;

    public Vector2 Size { get; private set; }

    /// <summary>Everything is shown, and no word had to be cut.</summary>
    public bool Fits { get; private set; } = true;

    public ref readonly TextStyle Style => ref _style;

    public static TextBlock Set(string text, in TextStyle style)
    {
        var markup = Markup.Read(text, style.Marks);
        var block = new TextBlock(text, markup, style);
        var plain = markup.Plain;
        for (var start = 0; start <= plain.Length && (block.Fits || !block.IsFull);)
        {
            var end = plain.IndexOf('\n', start);
            end = end < 0 ? plain.Length : end;
            block.AddParagraph(plain[start..end], start);
            start = end + 1;
        }

        var width = 0f;
        foreach (var line in block._lines)
        {
            width = MathF.Max(width, line.Width);
        }

        block.Size = plain.Length == 0 ? default : new Vector2(width, style.HeightOf(block._lines.Count));
        return block;
    }

    /// <summary>The text as written, with a line feed at each place where it was broken.</summary>
    public string WithLineFeeds()
    {
        var result = new System.Text.StringBuilder(Text.Length + _lines.Count);
        var from = 0;
        for (var i = 0; i + 1 < _lines.Count; i++)
        {
            var end = Markup.Origin(_lines[i].End);
            var next = Markup.Origin(_lines[i + 1].Start);
            result.Append(Text, from, end - from).Append('\n');
            // Marks between the lines stay, the blanks or the line feed that stood there go.
            for (var k = end; k < next;)
            {
                var mark = _style.Marks && Text[k] == '[' ? Markup.LengthAt(Text, k) : 0;
                result.Append(Text, k, mark);
                k += Math.Max(mark, 1);
            }

            from = next;
        }

        var last = _lines.Count == 0 || IsComplete ? Text.Length : Markup.Origin(_lines[^1].End);
        return result.Append(Text, from, last - from).ToString();
    }

    /// <summary>Distance from the start of its line to the left edge of a character, and the line.</summary>
    public (float X, int Line) PlaceOf(int character)
    {
        for (var i = 0; i < _lines.Count; i++)
        {
            var line = _lines[i];
            if (character > line.End && i + 1 < _lines.Count && character >= _lines[i + 1].Start)
            {
                continue;
            }

            foreach (var glyph in line.Glyphs)
            {
                if (glyph.Character == character)
                {
                    return (line.RightToLeft ? glyph.X + glyph.Advance : glyph.X, i);
                }
            }

            return (line.RightToLeft ? 0 : line.Width, i);
        }

        return default;
    }

    /// <summary>The character before which a caret at this distance from the line's start would stand.</summary>
    public int CharacterAt(int line, float x)
    {
        if (_lines.Count == 0)
        {
            return 0;
        }

        var at = _lines[Math.Clamp(line, 0, _lines.Count - 1)];
        foreach (var glyph in at.Glyphs)
        {
            if (glyph.Advance > 0 && x < glyph.X + glyph.Advance)
            {
                var inFirstHalf = x < glyph.X + glyph.Advance / 2;
                return inFirstHalf != at.RightToLeft ? glyph.Character : NextCharacter(at, glyph.Character);
            }
        }

        return at.RightToLeft ? at.Start : at.End;
    }

    private static int NextCharacter(Line line, int character)
    {
        var next = line.End;
        foreach (var glyph in line.Glyphs)
        {
            if (glyph.Character > character && glyph.Character < next)
            {
                next = glyph.Character;
            }
        }

        return next;
    }

    private bool IsFull => _style.MaxLines > 0 && _lines.Count >= _style.MaxLines;

    private bool IsComplete => _lines.Count == 0 || _lines[^1].End >= Markup.Plain.Length || !IsFull;

    private void AddParagraph(string paragraph, int offset)
    {
        var shaped = ShapedText.Of(WithBlanks(paragraph), _style.Font, _style.Bitmap);
        var start = 0;
        do
        {
            if (IsFull)
            {
                Fits = false;
                return;
            }

            var (end, next) = FindEnd(shaped, start);
            AddLine(shaped, start, end, offset);
            start = next;
        }
        while (start < paragraph.Length);
    }

    /// <summary>Fonts show a box for tabs and the like. Each character keeps its place, which marks and carets count.</summary>
    private static string WithBlanks(string paragraph) => paragraph.AsSpan().ContainsAnyInRange('\0', '\u001F')
        ? string.Concat(paragraph.Select(static c => c == '\t' ? ' ' : c < ' ' ? '\u200B' : c))
        : paragraph;

    /// <summary>Where the line that begins here ends, and where the next one begins.</summary>
    private (int End, int Next) FindEnd(ShapedText shaped, int start)
    {
        var text = shaped.Text;
        if (_style.Width <= 0)
        {
            return (text.Length, text.Length);
        }

        // A hair more than the width, so that a text set to its own measured width stays in one line.
        var room = _style.Width + 0.01f;
        var width = 0f;
        var lastBreak = -1;
        for (var i = start; i < text.Length; i++)
        {
            width += shaped.Advances[i] * _style.Size + (shaped.Starts[i] ? _style.Spacing.X : 0);
            if (width - _style.Spacing.X > room && i > start && text[i] != ' ')
            {
                if (lastBreak >= 0)
                {
                    return (TrimEnd(text, start, lastBreak), lastBreak);
                }

                // A word longer than the line is cut between two glyphs.
                var cut = i;
                while (cut > start + 1 && !shaped.Starts[cut])
                {
                    cut--;
                }

                Fits = false;
                return (cut, cut);
            }

            if (i + 1 < text.Length && shaped.Starts[i + 1] && LineBreaks.After(text, i))
            {
                lastBreak = i + 1;
            }
        }

        return (text.Length, text.Length);
    }

    private static int TrimEnd(string text, int start, int end)
    {
        while (end > start && text[end - 1] is ' ' or '\u3000')
        {
            end--;
        }

        return end;
    }

    private void AddLine(ShapedText shaped, int start, int end, int offset)
    {
        var glyphs = new List<PlacedGlyph>(end - start);
        var x = 0f;
        foreach (var (from, to, run) in InSight(shaped, start, end))
        {
            for (var i = run.FirstGlyph; i < run.FirstGlyph + run.GlyphCount; i++)
            {
                var glyph = shaped.Glyphs[i];
                if (glyph.Character >= from && glyph.Character < to)
                {
                    // Marks above or below a letter share its place; only the letter itself takes the spacing.
                    var advance = glyph.Advance * _style.Size + (glyph.Advance > 0 ? _style.Spacing.X : 0);
                    glyphs.Add(new PlacedGlyph(glyph.Face, glyph.Id, glyph.Character + offset, x + glyph.X * _style.Size,
                        glyph.Y * _style.Size, advance));
                    x += advance;
                }
            }
        }

        _lines.Add(new Line(start + offset, end + offset, MathF.Max(0, x - (glyphs.Count > 0 ? _style.Spacing.X : 0)),
            shaped.RightToLeft, [.. glyphs]));
    }

    /// <summary>The pieces of a line from left to right.</summary>
    private static List<(int From, int To, ShapedText.Run Run)> InSight(ShapedText shaped, int start, int end)
    {
        var pieces = new List<(int From, int To, ShapedText.Run Run)>();
        var highest = 0;
        foreach (var run in shaped.Runs)
        {
            var (from, to) = (Math.Max(run.Start, start), Math.Min(run.End, end));
            if (from < to)
            {
                pieces.Add((from, to, run));
                highest = Math.Max(highest, run.Level);
            }
        }

        for (var level = highest; level > 0; level--)
        {
            for (var i = 0; i < pieces.Count; i++)
            {
                var last = i;
                while (last < pieces.Count && pieces[last].Run.Level >= level)
                {
                    last++;
                }

                if (last > i)
                {
                    pieces.Reverse(i, last - i);
                    i = last;
                }
            }
        }

        return pieces;
    }
}
