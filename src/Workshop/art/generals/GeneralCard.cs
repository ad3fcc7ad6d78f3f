using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>The card around a bust: quality frame, stars, name, troop kind and level.</summary>
public static class GeneralCard
{
    public static void Paint(SKCanvas c, SKRect r, General g, bool detail = true)
    {
        float u = r.Width / 200f;
        using var p = Cut(r, 9 * u);
        Shadow(c, p, 5 * u, 7 * u, .65f);
        if (g.Risen)
        {
            using (var glow = Blur(Pal.Hex(0xFFC84A, .85f), 7 * u))
            {
                c.DrawPath(p, glow);
            }
        }

        using (var f = Fill(Pal.QualityDark[g.Quality]))
        {
            c.DrawPath(p, f);
        }

        c.Save();
        c.ClipPath(p, SKClipOperation.Intersect, true);
        Portrait.Bust(c, r, g);
        Grain(c, null, .28f, .8f);
        using (var v = Shaded(Linear(new(0, r.Bottom - 80 * u), new(0, r.Bottom - 18 * u), Pal.QualityDark[g.Quality].Fade(0),
            Pal.Darken(Pal.QualityDark[g.Quality], .45f).Fade(.96f))))
        {
            c.DrawRect(new SKRect(r.Left, r.Bottom - 95 * u, r.Right, r.Bottom), v);
        }

        c.Restore();
        Outline(c, r, g.Quality);
        if (!detail)
        {
            return;
        }

        float lift = g.Epithet == "" ? 0 : 13 * u;
        for (int i = 0; i < g.Stars; i++)
        {
            Ui.Star(c, r.MidX + (i - (g.Stars - 1) / 2f) * 21 * u, r.Bottom - 43 * u - lift, 9f * u);
        }

        var bright = Pal.Lighten(Pal.Quality[g.Quality], .62f);
        Text(c, g.Name, r.MidX, r.Bottom - 14 * u - lift, Fit(g.Name, 170 * u, 18 * u, Fonts.TitleB), Fonts.TitleB, bright, 1,
            Pal.Ink, 2 * u);
        if (lift > 0)
        {
            Text(c, g.Epithet, r.MidX, r.Bottom - 12 * u, Fit(g.Epithet, 160 * u, 13 * u, Fonts.Bold), Fonts.Bold, Pal.GoldHi, 1,
                Pal.Ink, 1.6f * u);
        }

        float bx = r.Left + 27 * u,
            by = r.Top + 30 * u;
        using (var b = new SKPath())
        {
            b.AddCircle(bx, by, 17 * u);
            Shadow(c, b, 2 * u, 3 * u);
            using var f = Shaded(Vertical(b.Bounds, Pal.Lighten(Pal.Faction[g.Faction], .2f),
                Pal.Darken(Pal.Faction[g.Faction], .4f)));
            c.DrawPath(b, f);
            Rim(c, b, 2.2f * u);
            Icons.Glyph(c, Draw.Box(bx - 13 * u, by - 13 * u, 26 * u, 26 * u), g.Glyph, 3, .04f);
        }
        Text(c, $"{g.Level}", r.Right - 16 * u, r.Top + 35 * u, 19 * u, Fonts.Bold, SKColors.White, 2, Pal.Ink, 2.4f * u);
    }

    /// <summary>Rim and ornaments of a quality around a card.</summary>
    public static void Outline(SKCanvas c, SKRect r, int quality)
    {
        float u = r.Width / 200f;
        using var p = Cut(r, 9 * u);
        Rim(c, p, 6 * u, Pal.Quality[quality], 1.4f * u);
        using (var q = Cut(Inset(r, 5.2f * u), 7 * u))
        using (var l = Line(Pal.Lighten(Pal.Quality[quality], .5f).Fade(.55f), 1.1f * u))
        {
            c.DrawPath(q, l);
        }

        if (quality >= 3)
        {
            for (int i = 0; i < 4; i++)
            {
                Ui.Corner(
                    c,
                    i % 2 == 0 ? r.Left + 4 * u : r.Right - 4 * u,
                    i < 2 ? r.Top + 4 * u : r.Bottom - 4 * u,
                    (quality >= 5 ? (i < 2 ? .9f : .7f) : (i < 2 ? .7f : .6f)) * u,
                    i,
                    quality >= 5 ? null : Pal.Quality[quality]
                );
            }
        }

        if (quality >= 5)
        {
            Ui.Gem(c, r.MidX, r.Top, 9 * u, Pal.Quality[quality]);
        }
    }
}
