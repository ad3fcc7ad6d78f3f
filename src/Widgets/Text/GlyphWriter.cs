using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Colours over the height of a letter; the middle one is optional.</summary>
/// <param name="Top">At the upper edge.</param>
/// <param name="Bottom">On the baseline.</param>
/// <param name="Middle">At <paramref name="MiddlePlace"/>.</param>
/// <param name="MiddlePlace">From 0 on the baseline to 1.</param>
/// <param name="Height">Of a letter, in design pixels.</param>
internal sealed record GlyphShade(Color Top, Color Bottom, Color? Middle, float MiddlePlace, float Height)
{
    public Color At(float y)
    {
        var t = Math.Clamp(y / Height, 0, 1);
        if (Middle is not { } middle)
        {
            return Color.Lerp(Bottom, Top, t);
        }

        var place = Math.Clamp(MiddlePlace, 0.001f, 0.999f);
        return t < place ? Color.Lerp(Bottom, middle, t / place) : Color.Lerp(middle, Top, (t - place) / (1 - place));
    }
}

/// <summary>Turns placed glyphs into quads. Upright texts sit on whole pixels of the screen.</summary>
internal readonly struct GlyphWriter
{
    private readonly QuadBuffer _quads;
    private readonly GlyphAtlas _atlas = GlyphAtlas.Shared;
    private readonly int _quarterPixels;
    private readonly bool _sharp;

    /// <summary>Pixels of the drawn glyph for each design pixel of the widget and of the panel.</summary>
    private readonly float _perUnit;
    private readonly float _perPanelUnit;

    public GlyphWriter(QuadBuffer quads, float size)
    {
        _quads = quads;
        var scale = quads.Scale;
        // While a text grows or shrinks it keeps to a few sizes; otherwise all its glyphs would be drawn again in each frame.
        var isWhole = MathF.Abs(scale - 1) < 0.005f;
        var drawn = isWhole ? 1 : MathF.Pow(2, MathF.Round(MathF.Log2(MathF.Max(scale, 0.05f)) * 4) / 4);
        _quarterPixels = Math.Max(16, (int)MathF.Round(size * drawn * UIScreenRoot.PixelsPerUnit * 4));
        _perUnit = _quarterPixels / 4f / size;
        _perPanelUnit = UIScreenRoot.PixelsPerUnit;
        _sharp = quads.OnPixels = isWhole && quads.IsUpright;
    }

    public void Write(List<(PlacedGlyph Glyph, Vector2 Pen, Color Colour)> letters, List<TextCopy> copies, GlyphShade? shade)
    {
        // Neighbouring copies of one colour are drawn as one shape.
        var groups = new List<(Color Colour, int Stamp, float Reach)>();
        for (var i = 0; i < copies.Count - 1;)
        {
            var colour = copies[i].Colour!.Value;
            var offsets = new List<Vector2>();
            var reach = 0f;
            for (; i < copies.Count - 1 && copies[i].Colour == colour; i++)
            {
                offsets.Add(copies[i].Offset * _perUnit);
                reach = MathF.Max(reach, MathF.Abs(offsets[^1].X));
            }

            groups.Add((colour, _atlas.StampOf(offsets), reach));
        }

        if (groups.Count == 1 && !Overlaps(letters, groups[0].Stamp, groups[0].Reach))
        {
            Write(letters, groups[0].Stamp, groups[0].Colour, true, shade);
            return;
        }

        foreach (var (colour, stamp, _) in groups)
        {
            Write(letters, stamp, colour, false, shade);
        }

        Write(letters, groups.Count > 0 ? groups[0].Stamp : 0, null, true, shade);
    }

    private void Write(
        List<(PlacedGlyph Glyph, Vector2 Pen, Color Colour)> letters, int stamp, Color? outline, bool filled, GlyphShade? shade)
    {
        foreach (var (glyph, pen, colour) in letters)
        {
            var edge = outline is { } o ? o with { A = o.A * colour.A } : Color.Clear;
            if (_sharp)
            {
                WriteSharp(glyph, pen, stamp, filled ? colour : Color.Clear, edge, shade);
            }
            else if (_atlas.Get(glyph.Face!, glyph.Id, _quarterPixels, 0, stamp) is { IsEmpty: false } slot)
            {
                var r = new Rect(pen.X + slot.Pixels.X / _perUnit, pen.Y + slot.Pixels.Y / _perUnit, slot.Pixels.Width / _perUnit,
                    slot.Pixels.Height / _perUnit);
                Cut(r, slot.Uv, r.Y - pen.Y, r.Height, filled ? colour : Color.Clear, edge, shade, false);
            }
        }
    }

    private void WriteSharp(PlacedGlyph glyph, Vector2 pen, int stamp, Color colour, Color edge, GlyphShade? shade)
    {
        var at = _quads.ToPanel(pen) * _perPanelUnit;
        var quarters = (int)MathF.Round(at.X * 4);
        var (x, phase) = (quarters >> 2, quarters & 3);
        var y = MathF.Round(at.Y);
        if (_atlas.Get(glyph.Face!, glyph.Id, _quarterPixels, phase, stamp) is { IsEmpty: false } slot)
        {
            var p = slot.Pixels;
            var r = new Rect((x + p.X) / _perPanelUnit, (y + p.Y) / _perPanelUnit, p.Width / _perPanelUnit,
                p.Height / _perPanelUnit);
            Cut(r, slot.Uv, p.Y / _perUnit, p.Height / _perUnit, colour, edge, shade, true);
        }
    }

    /// <summary>Adds the quad, in two where a gradient changes its course.</summary>
    /// <param name="r">Its place.</param>
    /// <param name="uv">Its part of the atlas.</param>
    /// <param name="low">Height of its lower edge above the baseline, in design pixels of the widget.</param>
    /// <param name="height">Its height in the same.</param>
    /// <param name="colour">Of the filling.</param>
    /// <param name="edge">Of the moved copies.</param>
    /// <param name="shade">The gradient, if any.</param>
    /// <param name="inPanel">The place is in the space of the panel.</param>
    private void Cut(Rect r, Rect uv, float low, float height, Color colour, Color edge, GlyphShade? shade, bool inPanel)
    {
        if (shade is null || colour.A <= 0)
        {
            Add(r, uv, colour, colour, edge, inPanel);
            return;
        }

        var middle = (shade.MiddlePlace * shade.Height - low) / height;
        if (shade.Middle is null || middle is <= 0 or >= 1)
        {
            Add(r, uv, colour * shade.At(low + height), colour * shade.At(low), edge, inPanel);
            return;
        }

        var between = colour * shade.At(low + height * middle);
        Add(r with { Height = r.Height * middle }, uv with { Height = uv.Height * middle }, between, colour * shade.At(low),
            edge, inPanel);
        Add(new Rect(r.X, r.Y + r.Height * middle, r.Width, r.Height * (1 - middle)),
            new Rect(uv.X, uv.Y + uv.Height * middle, uv.Width, uv.Height * (1 - middle)), colour * shade.At(low + height),
            between, edge, inPanel);
    }

    private void Add(Rect r, Rect uv, Color top, Color bottom, Color edge, bool inPanel)
    {
        if (inPanel)
        {
            _quads.AddGlyph(r, uv, top, bottom, edge);
        }
        else
        {
            _quads.AddGlyphTurned(r, uv, top, bottom, edge);
        }
    }

    /// <summary>Whether the outline of a letter would cover a part of the one before it.</summary>
    private bool Overlaps(List<(PlacedGlyph Glyph, Vector2 Pen, Color Colour)> letters, int stamp, float reach)
    {
        for (var i = 1; i < letters.Count; i++)
        {
            var (a, b) = (letters[i - 1], letters[i]);
            if (MathF.Abs(a.Pen.Y - b.Pen.Y) > 0.01f)
            {
                continue;
            }

            var before = _atlas.Get(a.Glyph.Face!, a.Glyph.Id, _quarterPixels, 0, stamp);
            var next = _atlas.Get(b.Glyph.Face!, b.Glyph.Id, _quarterPixels, 0, stamp);
            // Slots are a pixel wider than what is in them, on both sides.
            var inkEnd = a.Pen.X * _perUnit + before.Pixels.Right - 1 - reach;
            var edgeStart = b.Pen.X * _perUnit + next.Pixels.X + 1;
            if (!before.IsEmpty && !next.IsEmpty && edgeStart < inkEnd - 0.5f)
            {
                return true;
            }
        }

        return false;
    }
}
