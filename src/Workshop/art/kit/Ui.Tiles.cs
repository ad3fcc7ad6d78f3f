using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Quality tiles, gems, stars, currencies and their counters.</summary>
public static partial class Ui
{
    /// <summary>item/skill tile; quality 1..6 adds ornaments as it rises</summary>
    public static void Tile(SKCanvas c, SKRect r, int q, Action<SKCanvas, SKRect>? content = null)
    {
        float u = r.Width / 84f,
            k = 9 * u;
        using var p = Cut(r, k);
        Shadow(c, p, 3 * u, 4 * u, .6f);
        var col = Pal.Quality[q];
        var lo = Pal.QualityDark[q];
        using (var f = Shaded(Radial(r.MidX, r.MidY - 6 * u, r.Width * .72f, Pal.Mix(col, lo, .12f), Pal.Mix(col, lo, .62f),
            Pal.Darken(lo, .35f))))
        {
            c.DrawPath(p, f);
        }

        c.Save();
        c.ClipPath(p, SKClipOperation.Intersect, true);
        if (q >= 3)
        {
            using var ray = Fill(Pal.Lighten(col, .4f).Fade(.16f));
            int n = 12;
            for (int i = 0; i < n; i++)
            {
                float a = i * MathF.PI * 2 / n + .13f,
                    w = .12f;
                c.DrawPath(
                    Polygon(
                        r.MidX, r.MidY, r.MidX + 90 * u * MathF.Cos(a - w), r.MidY + 90 * u * MathF.Sin(a - w),
                        r.MidX + 90 * u * MathF.Cos(a + w), r.MidY + 90 * u * MathF.Sin(a + w)),
                    ray);
            }
        }
        else
        {
            using var d = Line(Pal.Lighten(col, .4f).Fade(.12f), 1);
            for (float i = 0; i < 200; i += 8 * u)
            {
                c.DrawLine(r.Left + i, r.Top, r.Left, r.Top + i, d);
            }
        }
        c.Restore();
        Grain(c, p, .35f);
        content?.Invoke(c, r);
        Rim(c, p, 4.4f * u, col, 1.2f * u);
        using (var l = Line(Pal.Lighten(col, .5f).Fade(.5f), .9f * u))
        {
            using var q2 = Cut(Inset(r, 4.6f * u), k - 2 * u);
            c.DrawPath(q2, l);
        }
        if (q >= 2)
        {
            foreach (var (x, y) in new[] { (r.Left, r.MidY), (r.Right, r.MidY) }.Take(q >= 4 ? 2 : 0))
            {
                Gem(c, x, y, 5f * u, col);
            }
        }

        if (q >= 3)
        {
            for (int i = 0; i < 4; i++)
            {
                Corner(c, i % 2 == 0 ? r.Left + 1.5f * u : r.Right - 1.5f * u, i < 2 ? r.Top + 1.5f * u : r.Bottom - 1.5f * u,
                    (q >= 5 ? .62f : .46f) * u, i, q >= 5 ? null : col);
            }
        }

        if (q >= 5)
        {
            Gem(c, r.MidX, r.Top, 7 * u, q == 6 ? Pal.Hex(0xFF4B3A) : Pal.Hex(0xFFC23A));
        }

        if (q == 6)
        {
            Gem(c, r.MidX, r.Bottom, 6 * u, Pal.Hex(0xFF4B3A));
        }
    }

    public static void Gem(SKCanvas c, float x, float y, float r, SKColor col)
    {
        using var p = Polygon(x, y - r, x + r, y, x, y + r, x - r, y);
        using (var k = Line(Pal.Ink, r * .5f))
        {
            c.DrawPath(p, k);
        }

        using (var g = Line(Pal.Gold, r * .28f))
        {
            c.DrawPath(p, g);
        }

        using (var f = Fill(col))
        {
            c.DrawPath(p, f);
        }

        using var h = Fill(Pal.Lighten(col, .7f));
        c.DrawPath(Polygon(x, y - r * .8f, x - r * .8f, y, x - r * .1f, y - r * .1f), h);
        using var d = Fill(Pal.Darken(col, .45f));
        c.DrawPath(Polygon(x, y + r * .8f, x + r * .8f, y, x + r * .1f, y + r * .1f), d);
    }

    public static void Star(SKCanvas c, float x, float y, float r, bool on = true)
    {
        using var p = new SKPath();
        for (int i = 0; i < 10; i++)
        {
            float a = -MathF.PI / 2 + i * MathF.PI / 5,
                q = i % 2 == 0 ? r : r * .46f;
            var v = new SKPoint(x + q * MathF.Cos(a), y + q * MathF.Sin(a));
            if (i == 0)
            {
                p.MoveTo(v);
            }
            else
            {
                p.LineTo(v);
            }
        }
        p.Close();
        using (var k = Line(Pal.Hex(0x3A1A06), r * .42f))
        {
            c.DrawPath(p, k);
        }

        using var f = on
            ? Shaded(Vertical(p.Bounds, Pal.Hex(0xFFF6C4), Pal.Hex(0xFFC62E), Pal.Hex(0xD9780F)))
            : Fill(Pal.Hex(0x5A4A3E));
        c.DrawPath(p, f);
    }
}
