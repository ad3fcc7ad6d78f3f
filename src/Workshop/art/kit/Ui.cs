using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

public static partial class Ui
{
    /// <summary>fretwork corner bracket, pointing to top-left</summary>
    public static void Corner(SKCanvas c, float x, float y, float s, int quad, SKColor? metal = null)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale((quad & 1) == 0 ? s : -s, (quad & 2) == 0 ? s : -s);
        var ramp = metal == null ? GoldRamp : Ramp(metal.Value);
        using var p = new SKPath();
        p.MoveTo(1, 38);
        p.LineTo(1, 1);
        p.LineTo(38, 1);
        p.MoveTo(26, 1);
        p.LineTo(26, 10);
        p.LineTo(10, 10);
        p.LineTo(10, 26);
        p.LineTo(1, 26);
        p.MoveTo(18, 10);
        p.LineTo(18, 18);
        p.LineTo(10, 18);
        using var k = Line(Pal.Ink.Fade(.95f), 6.6f);
        k.StrokeCap = SKStrokeCap.Square;
        k.StrokeJoin = SKStrokeJoin.Miter;
        c.DrawPath(p, k);
        using var g = Line(SKColors.White, 3.8f);
        g.StrokeCap = SKStrokeCap.Square;
        g.StrokeJoin = SKStrokeJoin.Miter;
        g.Shader = Linear(new(0, 0), new(36, 36), ramp[0], ramp[1], ramp[3], ramp[2]);
        c.DrawPath(p, g);
        c.Translate(-.8f, -.8f);
        using var h = Line(ramp[0].Fade(.85f), .9f);
        h.StrokeJoin = SKStrokeJoin.Miter;
        c.DrawPath(p, h);
        c.Restore();
    }

    /// <summary>scale ("seigaiha") pattern: background texture of lacquer</summary>
    public static void Waves(SKCanvas c, SKPath clip, SKColor col, float r = 15, float w = 1)
    {
        if (Plain)
        {
            return;
        }

        c.Save();
        c.ClipPath(clip, SKClipOperation.Intersect, true);
        var b = clip.Bounds;
        using var l = Line(col, w);
        int row = 0;
        for (float y = b.Top; y < b.Bottom + r * 2; y += r * .5f, row++)
        {
            for (float x = b.Left - r + (row % 2) * r; x < b.Right + r; x += 2 * r)
            {
                for (int k = 0; k < 3; k++)
                {
                    float q = r * (1 - k * .3f);
                    c.DrawArc(new SKRect(x - q, y - q, x + q, y + q), 205, 130, false, l);
                }
            }
        }

        c.Restore();
    }

    /// <summary>lacquer panel (dark), 9-slice safe: plain edges, ornaments in corners</summary>
    public static void Panel(SKCanvas c, SKRect r, bool corners = true, float alpha = 1, SKColor? tint = null, float rim = 2.4f,
        float k = 8, bool shadow = true)
    {
        using var p = Cut(r, k);
        if (shadow)
        {
            Shadow(c, p, 4, 7, .5f * alpha);
        }

        var t = tint ?? Pal.Lacquer;
        using (var f = Shaded(Vertical(r, Pal.Lighten(t, .06f).Fade(alpha), Pal.Darken(t, .25f).Fade(alpha),
            Pal.Darken(t, .5f).Fade(alpha))))
        {
            c.DrawPath(p, f);
        }

        Waves(c, p, Pal.Gold.Fade(.045f), 16);
        Grain(c, p, .25f);
        c.Save();
        c.ClipPath(p, SKClipOperation.Intersect, true);
        using (var g = Line(SKColors.Black.Fade(.5f), 14))
        {
            g.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6);
            c.DrawPath(p, g);
        }
        c.Restore();
        Rim(c, p, rim);
        using var q = Cut(Inset(r, rim + 3), k - 1);
        using var l = Line(Pal.Gold.Fade(.35f), 1);
        c.DrawPath(q, l);
        if (corners && r.Width > 90 && r.Height > 60)
        {
            float s = Math.Min(1, Math.Min(r.Width, r.Height) / 300f + .1f);
            float o = 5;
            Corner(c, r.Left + o, r.Top + o, s, 0);
            Corner(c, r.Right - o, r.Top + o, s, 1);
            Corner(c, r.Left + o, r.Bottom - o, s, 2);
            Corner(c, r.Right - o, r.Bottom - o, s, 3);
        }
    }

    /// <summary>paper inset: where text is read</summary>
    public static void Paper(SKCanvas c, SKRect r, float k = 6, float a = 1)
    {
        using var p = Cut(r, k);
        using (var f = Shaded(Vertical(r, Pal.Paper.Fade(a), Pal.Hex(0xEBD9B3).Fade(a), Pal.PaperMid.Fade(a))))
        {
            c.DrawPath(p, f);
        }

        Grain(c, p, .5f, .03f, 7, .5f);
        Grain(c, p, .35f, .8f, 5);
        c.Save();
        c.ClipPath(p, SKClipOperation.Intersect, true);
        using (var g = Line(Pal.Hex(0x6B431C, .55f), 9))
        {
            g.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
            c.DrawPath(p, g);
        }
        c.Restore();
        using var l = Line(Pal.GoldInk, 1.6f);
        c.DrawPath(p, l);
        using var q = Cut(Inset(r, 4), k - 2);
        using var l2 = Line(Pal.GoldLo.Fade(.55f), 1);
        c.DrawPath(q, l2);
    }

    public static void TitleBar(SKCanvas c, float cx, float y, float w, string t, float size = 25)
    {
        float h = 46; // hanging plaque
        using var tail = Polygon(cx - w / 2 - 34, y + 9, cx + w / 2 + 34, y + 9, cx + w / 2 + 22, y + h / 2, cx + w / 2 + 34,
            y + h - 9, cx - w / 2 - 34, y + h - 9, cx - w / 2 - 22, y + h / 2);
        Shadow(c, tail, 4, 5);
        using (var f = Shaded(Vertical(tail.Bounds, Pal.Cinnabar, Pal.CinnabarLo)))
        {
            c.DrawPath(tail, f);
        }

        Rim(c, tail, 1.6f);
        using var p = Cut(Draw.Box(cx - w / 2, y, w, h), 11);
        Shadow(c, p, 3, 4);
        using (var f = Shaded(Vertical(p.Bounds, Pal.Hex(0xD2402B), Pal.Cinnabar, Pal.Hex(0x7A1814))))
        {
            c.DrawPath(p, f);
        }

        Waves(c, p, Pal.GoldHi.Fade(.09f), 13);
        Grain(c, p, .3f);
        Rim(c, p, 2.8f);
        using var q = Cut(Draw.Box(cx - w / 2 + 6, y + 6, w - 12, h - 12), 7);
        using var l = Line(Pal.Gold.Fade(.55f), 1);
        c.DrawPath(q, l);
        Text(c, t, cx, y + h / 2 + size * .35f, size, Fonts.Title, SKColors.White, 1, Pal.Hex(0x3A0A08), 2,
            new[] { Pal.GoldHi, Pal.Hex(0xFFE08A), Pal.Hex(0xE6A93E) }, 2, 1);
        foreach (int s in new[] { -1, 1 })
        {
            Knot(c, cx + s * (w / 2), y + h / 2, 9);
        }
    }

    public static void Knot(SKCanvas c, float x, float y, float r)
    {
        using var p = Polygon(x, y - r, x + r, y, x, y + r, x - r, y);
        using (var f = Shaded(Diagonal(p.Bounds, Pal.GoldHi, Pal.Gold, Pal.GoldLo)))
        {
            c.DrawPath(p, f);
        }

        using var l = Line(Pal.Ink, 1.4f);
        c.DrawPath(p, l);
        using var q = Polygon(x, y - r * .45f, x + r * .45f, y, x, y + r * .45f, x - r * .45f, y);
        using var f2 = Fill(Pal.Cinnabar);
        c.DrawPath(q, f2);
    }

    public static void Window(SKCanvas c, SKRect r, string? title, float shadow = 14)
    {
        using var o = Cut(r, 12);
        Shadow(c, o, shadow * .57f, shadow, .7f);
        using (var f = Shaded(Vertical(r, Pal.Hex(0x54291D), Pal.Hex(0x351A14), Pal.Hex(0x24110E))))
        {
            c.DrawPath(o, f);
        }

        Waves(c, o, Pal.Gold.Fade(.06f), 18);
        Grain(c, o, .3f);
        Rim(c, o, 4f);
        using var q = Cut(Inset(r, 7), 9);
        using var l = Line(Pal.Gold.Fade(.5f), 1.2f);
        c.DrawPath(q, l);
        for (int i = 0; i < 4; i++)
        {
            Corner(c, i % 2 == 0 ? r.Left + 9 : r.Right - 9, i < 2 ? r.Top + 9 : r.Bottom - 9, 1.05f, i);
        }

        if (title != null)
        {
            TitleBar(c, r.MidX, r.Top - 22, Math.Max(190, title.Length * 17 + 60), title);
        }
    }

    [ThreadStatic]
    public static bool Plain;

    public static void Seal(SKCanvas c, float x, float y, float s, string t)
    {
        using var p = Smooth(true, x + 2, y, x + s * .5f, y - 2, x + s, y + 1, x + s + 1, y + s * .5f, x + s - 1, y + s,
            x + s * .5f, y + s + 1, x, y + s - 1, x - 1, y + s * .5f);
        c.SaveLayer();
        using (var f = Fill(Pal.Cinnabar))
        {
            c.DrawPath(p, f);
        }

        using var l = Line(Pal.Paper, s * .03f);
        c.DrawPath(Cut(Draw.Box(x + s * .07f, y + s * .07f, s * .86f, s * .86f), 3), l);
        Text(c, t[..1], x + s * .5f, y + s * .47f, s * .42f, Fonts.Brush, Pal.Paper, 1);
        Text(c, t[1..], x + s * .5f, y + s * .88f, s * .42f, Fonts.Brush, Pal.Paper, 1);
        Grain(c, p, .9f, .25f, 12);
        c.Restore();
    }
}
