using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Paints glyphs as lit, many-coloured objects.</summary>
public static class Icons
{
    /// <summary>fills a glyph with a material ramp, bevel, ink edge and glow</summary>
    public static void Glyph(
        SKCanvas c, SKRect r, string name, int q, float pad = .14f, SKColor[]? mat = null, SKColor? glow = null)
    {
        var src = Glyphs.Get(name);
        float s = r.Width * (1 - 2 * pad) / 512f;
        using var p = new SKPath();
        src.Transform(SKMatrix.CreateScaleTranslation(s, s, r.Left + r.Width * pad, r.Top + r.Height * pad), p);
        float u = r.Width / 84f;
        var b = p.Bounds;
        if (glow != null)
        {
            using var g = Blur(glow.Value.Fade(.9f), 5 * u);
            c.DrawPath(p, g);
        }
        c.Save();
        c.Translate(.8f * u, 1.6f * u);
        using (var k = Line(Pal.Ink.Fade(.92f), 3.4f * u))
        {
            c.DrawPath(p, k);
        }

        c.Restore();
        var m = mat ?? (q >= 5
            ? new[] { Pal.Hex(0xFFF8D8), Pal.Hex(0xFFD25A), Pal.Hex(0xC8741C) }
            : new[] { SKColors.White, Pal.Hex(0xF1DDB4), Pal.Hex(0xA88458) });
        using (var f = Shaded(Linear(new(b.Left + b.Width * .3f, b.Top), new(b.Right - b.Width * .3f, b.Bottom), m)))
        {
            c.DrawPath(p, f);
        }

        c.Save();
        c.ClipPath(p, SKClipOperation.Intersect, true);
        using var inv = new SKPath(p);
        inv.FillType = p.FillType == SKPathFillType.EvenOdd ? SKPathFillType.InverseEvenOdd : SKPathFillType.InverseWinding;
        c.Save();
        c.Translate(-1.1f * u, -1.3f * u);
        using (var q1 = Fill(Pal.Darken(m[^1], .55f).Fade(.75f)))
        {
            c.DrawPath(inv, q1);
        }

        c.Restore();
        c.Save();
        c.Translate(.9f * u, 1f * u);
        using (var q1 = Fill(SKColors.White.Fade(.8f)))
        {
            c.DrawPath(inv, q1);
        }

        c.Restore();
        c.Restore();
    }

    /// <summary>polychrome object: materials go to the pieces by size, `under` fills the engraved lines</summary>
    public static void Object(
        SKCanvas c, SKRect r, string name, string mats, string under = "ink", float pad = .1f, SKColor? glow = null)
    {
        if (Crafts.Find(name) is { } craft)
        {
            craft.Paint(c, Inset(r, r.Width * pad), mats.Split(','), glow);
            return;
        }

        float u = r.Width / 84f,
            s = r.Width * (1 - 2 * pad) / 512f;
        var ms = mats.Split(',');
        var ps = Glyphs.Parts(name);
        var mtx = SKMatrix.CreateScaleTranslation(s, s, r.Left + r.Width * pad, r.Top + r.Height * pad);
        var tp = ps.Select(p =>
            {
                var q = new SKPath();
                p.Transform(mtx, q);
                return q;
            })
            .ToList();
        if (glow != null)
        {
            using (var g = Blur(glow.Value, 6 * u))
            {
                foreach (var p in tp)
                {
                    c.DrawPath(p, g);
                }
            }
        }

        c.Save();
        c.Translate(.8f * u, 1.8f * u);
        using (var k = Line(Pal.Ink.Fade(.95f), 4f * u))
        {
            foreach (var p in tp)
            {
                c.DrawPath(p, k);
            }
        }

        c.Restore();
        var um = Materials.All[under];
        foreach (var p in tp)
        {
            using var sil = Glyphs.Silhouette(p);
            using var f = Shaded(Diagonal(p.Bounds, um[0], um[1], um[2]));
            c.DrawPath(sil, f);
        }
        for (int i = 0; i < tp.Count; i++)
        {
            Bevelled(c, tp[i], Materials.All[ms[Math.Min(i, ms.Length - 1)]], u);
        }
    }

    /// <summary>A piece of one material, lit from the top left.</summary>
    public static void Bevelled(SKCanvas c, SKPath piece, SKColor[] material, float u)
    {
        var b = piece.Bounds;
        using (var ramp = Shaded(Linear(new(b.Left + b.Width * .2f, b.Top), new(b.Right - b.Width * .2f, b.Bottom), material)))
        {
            c.DrawPath(piece, ramp);
        }

        using var outside = new SKPath(piece)
        {
            FillType = piece.FillType == SKPathFillType.EvenOdd ? SKPathFillType.InverseEvenOdd : SKPathFillType.InverseWinding,
        };
        foreach (var (dx, dy, colour) in new[]
        {
            (-1.2f, -1.4f, Pal.Darken(material[2], .35f).Fade(.8f)), (1, 1.1f, material[0].Fade(.9f)),
        })
        {
            using var edge = Fill(colour);
            c.Save();
            c.ClipPath(piece, SKClipOperation.Intersect, true);
            c.Translate(dx * u, dy * u);
            c.DrawPath(outside, edge);
            c.Restore();
        }
    }

    /// <summary>round skill medallion</summary>
    public static void Skill(SKCanvas c, float x, float y, float rad, string name, string mat, uint bg, int q)
    {
        float u = rad / 42f;
        using var o = new SKPath();
        o.AddCircle(x, y, rad);
        Shadow(c, o, 3 * u, 5 * u, .6f);
        var col = Pal.Hex(bg);
        using (var f = Shaded(Radial(x - rad * .15f, y - rad * .2f, rad * 1.15f, Pal.Lighten(col, .45f), col,
            Pal.Darken(col, .75f))))
        {
            c.DrawPath(o, f);
        }

        c.Save();
        c.ClipPath(o, SKClipOperation.Intersect, true);
        var rnd = new Random(name.Length * 7 + name[0]);
        for (int i = 0; i < 14; i++)
        {
            using var st = Fill(Pal.Lighten(col, .6f).Fade(.16f));
            float a = i * MathF.PI * 2 / 14 + (float)rnd.NextDouble() * .3f,
                w = .03f + .07f * (float)rnd.NextDouble();
            c.DrawPath(Polygon(x, y, x + 2 * rad * MathF.Cos(a - w), y + 2 * rad * MathF.Sin(a - w),
                x + 2 * rad * MathF.Cos(a + w), y + 2 * rad * MathF.Sin(a + w)), st);
        }
        for (int i = 0; i < 2; i++)
        {
            using var sw = Line(Pal.Lighten(col, .7f).Fade(.22f - i * .08f), (6 - i * 2) * u);
            c.DrawArc(new SKRect(x - rad * (.72f + i * .16f), y - rad * (.72f + i * .16f), x + rad * (.72f + i * .16f),
                y + rad * (.72f + i * .16f)), 200 + i * 60, 120, false, sw);
        }
        c.Restore();
        Grain(c, o, .35f);
        Object(c, Draw.Box(x - rad, y - rad, rad * 2, rad * 2), name, mat, "ink", .16f, Pal.Lighten(col, .7f).Fade(.75f));
        Rim(c, o, 4.6f * u, q >= 5 ? null : Pal.Quality[q], 1.3f * u);
        using var l = Line(Pal.Hex(0xFFF0C0, .5f), 1 * u);
        c.DrawCircle(x, y, rad - 4 * u, l);
        foreach (var a in new[] { 45, 135, 225, 315 })
        {
            if (q >= 4)
            {
                Ui.Gem(c, x + rad * MathF.Cos(a * MathF.PI / 180), y + rad * MathF.Sin(a * MathF.PI / 180), 4.6f * u,
                    Pal.Quality[q]);
            }
        }
    }
}
