using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>What the player earns and spends.</summary>
public enum Money
{
    Souls,
    Orders,
    Diamonds,
    SilverTally,
    GoldTally,
    Jade,
    BloodJade,
    TechPoints,
}

public static partial class Ui
{
    /// <summary>drawn in a box of 48, centred</summary>
    public static void Currency(SKCanvas c, float x, float y, float size, Money money)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(size / 48f);
        using (var shadow = Blur(SKColors.Black.Fade(.45f), 3))
        {
            c.DrawOval(0, 19, 19, 4, shadow);
        }

        switch (money)
        {
            case Money.Souls:
                SoulFlame(c);
                break;
            case Money.Orders:
                OrderSlip(c);
                break;
            case Money.Diamonds:
                Diamond(c);
                break;
            case Money.SilverTally:
                Tally(c, Pal.Hex(0xC6D0DA), Pal.Hex(0x56626E));
                break;
            case Money.GoldTally:
                Tally(c, Pal.Hex(0xF2BC42), Pal.Hex(0x8A5218));
                break;
            case Money.Jade:
                RiverStone(c, Pal.Hex(0x3CC08E), Pal.Hex(0xC9FFE6));
                break;
            case Money.BloodJade:
                RiverStone(c, Pal.Hex(0xC8342E), Pal.Hex(0xFFD0B8));
                break;
            case Money.TechPoints:
                Beans(c);
                break;
        }
        c.Restore();
    }

    /// <summary>what remains of a soldier's courage: a pale flame in a bronze bowl</summary>
    static void SoulFlame(SKCanvas c)
    {
        using (var glow = Blur(Pal.Hex(0x6FE6FF, .75f), 5))
        {
            c.DrawOval(0, -5, 13, 16, glow);
        }

        using (var flame = Smooth(true, 0, 13, -13, 8, -14, -4, -6, -12, -5, -22, 5, -15, 6, -9, 10, -12, 14, 0, 11, 9))
        {
            PaperShape(c, flame, Pal.Hex(0x46B8DE), 2.6f, .3f, .5f, 1.8f);
        }

        using (var heart = Smooth(true, 0, 11, -6, 6, -5, -2, 1, -9, 3, -2, 7, 2, 5, 9))
        using (var light = Fill(Pal.Hex(0xEFFFFF)))
        {
            c.DrawPath(heart, light);
        }

        using (var bowl = Smooth(true, -18, 7, 0, 11, 18, 7, 14, 16, 7, 20, -7, 20, -14, 16))
        {
            PaperShape(c, bowl, Pal.Hex(0xC98A3A), 2.6f, .38f, .5f, 1.8f);
        }
    }

    static void OrderSlip(SKCanvas c)
    {
        using (var slip = Polygon(-12, -14, -6, -20, 6, -20, 12, -14, 12, 12, 0, 20, -12, 12))
        {
            PaperShape(c, slip, Pal.Cinnabar, 3, .35f, .4f, 1.8f);
        }

        using (var inner = Polygon(-8, -11, 8, -11, 8, 9, 0, 14, -8, 9))
        {
            Rim(c, inner, 1.6f, null, .4f);
        }

        Text(c, "令", 0, 6, 15, Fonts.Title, Pal.GoldHi, 1);
    }

    /// <summary>clear stone from the wells of Mo</summary>
    static void Diamond(SKCanvas c)
    {
        using (var stone = Polygon(-14, -14, 14, -14, 21, -4, 0, 19, -21, -4))
        {
            PaperShape(c, stone, Pal.Hex(0x8CC8F2), 3, .3f, .3f, 1.8f);
        }

        foreach (
            var (color, alpha, facet) in new[]
            {
                (0xFFFFFFu, .95f, new float[] { -14, -14, -5, -4, -21, -4 }),
                (0xDDF3FFu, .95f, new float[] { -14, -14, 14, -14, 5, -4, -5, -4 }),
                (0x3C78B8u, .55f, new float[] { 5, -4, 21, -4, 0, 19 }),
                (0xB9E4FFu, .7f, new float[] { -5, -4, 5, -4, 0, 19 }),
            }
        )
        {
            using (var face = Fill(Pal.Hex(color, alpha)))
            {
                c.DrawPath(Polygon(facet), face);
            }
        }
    }

    /// <summary>recruiter's plaque with a cord</summary>
    static void Tally(SKCanvas c, SKColor metal, SKColor dark)
    {
        using (var cord = Line(Pal.Cinnabar, 3))
        {
            c.DrawPath(Smooth(false, 0, -14, 5, -22, 13, -20, 16, -8, 13, 2), cord);
        }

        using (var plaque = Smooth(true, -8, -18, 8, -18, 13, -10, 13, 15, 7, 20, -7, 20, -13, 15, -13, -10))
        {
            PaperShape(c, plaque, metal, 3, .35f, .5f, 1.8f);
        }

        using (var hole = Fill(Pal.Ink))
        {
            c.DrawCircle(0, -13, 2.6f, hole);
        }

        Text(c, "募", 0, 10, 17, Fonts.Title, dark, 1);
    }

    /// <summary>rough river stone, cut open to show its colour</summary>
    static void RiverStone(SKCanvas c, SKColor heart, SKColor shine)
    {
        using (var stone = Smooth(true, -18, 4, -14, -11, -2, -17, 12, -13, 20, 0, 16, 14, 2, 19, -13, 15))
        {
            PaperShape(c, stone, Pal.Hex(0x8E7A62), 3, .35f, .35f, 1.8f);
        }

        using (var cut = Smooth(true, -9, 4, -6, -7, 3, -11, 12, -6, 14, 4, 8, 12, -3, 12))
        {
            PaperShape(c, cut, heart, 2.4f, .3f, .5f, 1.3f);
        }

        using var light = Line(shine.Fade(.9f), 2.4f);
        c.DrawPath(Smooth(false, -3, 0, 0, -5, 6, -6), light);
    }

    /// <summary>drill-yard hours, counted in beans</summary>
    static void Beans(SKCanvas c)
    {
        foreach (var (x, y, turn, color) in new[]
        {
            (-9f, 7f, -20f, 0xB8402Cu), (9f, 8f, 30f, 0x3E8A5Au), (0f, -7f, 5f, 0xE0A03Au),
        })
        {
            c.Save();
            c.Translate(x, y);
            c.RotateDegrees(turn);
            using var bean = Smooth(true, -11, 0, -6, -8, 4, -8, 11, -1, 8, 7, 2, 3, -4, 3, -8, 6);
            PaperShape(c, bean, Pal.Hex(color), 2.4f, .32f, .45f, 1.6f);
            c.Restore();
        }
    }
}
