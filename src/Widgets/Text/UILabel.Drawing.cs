using System.Numerics;
using Engine;

namespace Widgets;

public partial class UILabel
{
    /// <summary>Height of capitals, in ems: the gradient runs over it.</summary>
    private const float CapHeight = 0.74f;

    private const float HalfACapital = CapHeight / 2;

    private float _slid;

    /// <summary>A glyph of one line with its place from the pen's start of the label, in design pixels.</summary>
    private readonly record struct Letter(PlacedGlyph Glyph, Vector2 Pen, Color Colour);

    /// <summary>The room of each line from its baseline to about the top of its capitals, in the space of the widget.</summary>
    public IEnumerable<Rect> PrintedLines =>
        Block.Lines.Select((line, index) => new Rect(LineStart(index).X, LineStart(index).Y, line.Width, ShownFontSize * 0.7f));

    /// <summary>The middle of each letter, in the space of the widget.</summary>
    internal IEnumerable<Vector2> PrintedLetters =>
        Letters(Block).Where(letter => !char.IsWhiteSpace(Block.Markup.Plain[letter.Glyph.Character]))
            .Select(letter => letter.Pen + new Vector2(letter.Glyph.Advance / 2, ShownFontSize * HalfACapital));

    protected internal override Texture? DrawnTexture => _pictureFont.OrNull()?.Sheet?.Texture;

    /// <summary>The start of a line and its baseline, in the space of the widget.</summary>
    internal Vector2 LineStart(int line)
    {
        var block = Block;
        var r = LocalRect;
        var point = PivotPoint(pivot);
        ref readonly var style = ref block.Style;
        var text = block.Lines[line];
        var side = _alignment switch
        {
            Align.Auto => point.X,
            Align.Start => text.RightToLeft ? 0.5f : -0.5f,
            Align.Center => 0,
            _ => 0.5f,
        };
        var x = r.X + (r.Width - text.Width) * (side + 0.5f);
        if (_slides && text.Width > r.Width)
        {
            x = r.X - Math.Clamp(_slid, 0, text.Width - r.Width);
        }

        var top = r.Top - (r.Height - style.HeightOf(block.Lines.Count)) * (0.5f - point.Y);
        return new Vector2(x, top - line * style.LineHeight - style.Ascent);
    }

    /// <summary>Slides a line that is too long as little as it takes to show the place before a character.</summary>
    internal void SlideTo(int character)
    {
        var x = Block.PlaceOf(character).X;
        SetLook(ref _slid, Math.Clamp(_slid, x - width, x));
    }

    protected override void Fill(QuadBuffer quads)
    {
        var block = Block;
        if (block.Markup.Plain.Length == 0)
        {
            return;
        }

        var letters = Letters(block);
        if (_pictureFont.OrNull() is { } font)
        {
            FillSprites(quads, letters, font, block.Style.Size);
            return;
        }

        new GlyphWriter(quads, block.Style.Size).Write(letters.ConvertAll(l => (l.Glyph, l.Pen, l.Colour)), Copies,
            Shade(block.Style.Size));
    }

    private List<Letter> Letters(TextBlock block)
    {
        var letters = new List<Letter>(block.Markup.Plain.Length);
        var r = LocalRect;
        for (var i = 0; i < block.Lines.Count; i++)
        {
            var start = LineStart(i);
            foreach (var glyph in block.Lines[i].Glyphs)
            {
                var pen = start + new Vector2(glyph.X, glyph.Y);
                if (!_slides || (pen.X >= r.X - 1 && pen.X + glyph.Advance <= r.Right + 1))
                {
                    letters.Add(new Letter(glyph, pen, ColourOf(block.Markup, glyph.Character)));
                }
            }
        }

        return letters;
    }

    private Color ColourOf(Markup marks, int character)
    {
        for (var i = marks.Spans.Count - 1; i >= 0; i--)
        {
            var span = marks.Spans[i];
            if (span.Start <= character)
            {
                return span.Colour is not { } own ? color
                    : span.Untinted ? own with { A = own.A * color.A }
                    : own * color;
            }
        }

        return color;
    }

    private GlyphShade? Shade(float size) => !_hasGradient ? null
        : new GlyphShade(_topColor, _bottomColor, mGradientType == GradientType.Three ? mGradientMiddle : null,
            mGradientMiddlePos / 100f, size * CapHeight);

    private void FillSprites(QuadBuffer quads, List<Letter> letters, BitmapFont font, float size)
    {
        var scale = size / font.size;
        var shade = Shade(size);
        foreach (var copy in Copies)
        {
            foreach (var letter in letters)
            {
                if (font.Find((char)letter.Glyph.Id) is { } sprite)
                {
                    // Sprites stand on the line's lower edge, as digits have nothing below their feet.
                    var at = letter.Pen + copy.Offset;
                    var place = new Rect(at.X, at.Y, sprite.Size.X * scale, sprite.Size.Y * scale);
                    if (copy.Colour is { } c)
                    {
                        quads.Add(place, sprite.Uv, c with { A = c.A * letter.Colour.A });
                    }
                    else
                    {
                        AddShaded(quads, place, sprite.Uv, letter.Colour, shade);
                    }
                }
            }
        }
    }

    /// <summary>A sprite has its gradient over its own height.</summary>
    private static void AddShaded(QuadBuffer quads, Rect r, Rect uv, Color colour, GlyphShade? shade)
    {
        if (shade?.Middle is not { } middle)
        {
            quads.Add(r, uv, colour * (shade?.Top ?? Color.White), colour * (shade?.Bottom ?? Color.White));
            return;
        }

        var place = shade.MiddlePlace;
        quads.Add(r with { Height = r.Height * place }, uv with { Height = uv.Height * place }, colour * middle,
            colour * shade.Bottom);
        quads.Add(new Rect(r.X, r.Y + r.Height * place, r.Width, r.Height * (1 - place)),
            new Rect(uv.X, uv.Y + uv.Height * place, uv.Width, uv.Height * (1 - place)), colour * shade.Top, colour * middle);
    }
}
