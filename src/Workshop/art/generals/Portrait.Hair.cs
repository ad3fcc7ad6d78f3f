using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Hair behind and in front of the head.</summary>
public partial class Portrait
{
    Cover Cover => HatTables.CoverOf(g.Headgear);

    bool FallsLong => g.Hair is Hair.Long or Hair.Grey || (g.Female && g.Hair is Hair.SkyLoops or Hair.Wild);

    void BackHair()
    {
        if (HatTables.All.TryGetValue(g.Headgear, out var hat) && hat.Behind != null)
        {
            Paste(hat.Behind);
        }

        if (HairTables.Styles.TryGetValue(g.Hair, out var style) && style.Back != null)
        {
            Paste(style.Back);
        }

        if (FallsLong)
        {
            using var back = Smooth(true, Symmetric(0, -62, 34, -56, 52, -26, 56, 20, 62, 70, 56, 124, 0, 130));
            PaperShape(c, back, Pal.Darken(_hair, .12f), 5, .35f, .2f, 1.7f);
            Strands(back, -54, 54, -10, 126, 58, 13, _hair);
        }
        if (g.Hair == Hair.Pony)
        {
            PonyTail(FarSide);
        }

        if (g.Hair == Hair.Wild)
        {
            Mane();
        }
    }

    void PonyTail(int s)
    {
        using var tail = Smooth(true,
            Side(s, 10, -66, 34, -84, 66, -72, 86, -30, 84, 24, 94, 66, 70, 48, 60, 4, 54, -34, 34, -52));
        PaperShape(c, tail, _hair, 5, .35f, .25f, 1.7f);
        using var shine = Line(Pal.Lighten(_hair, .35f).Fade(.7f), 1.5f);
        c.DrawPath(Smooth(false, Side(s, 26, -70, 58, -60, 74, -20, 74, 26)), shine);
        c.DrawPath(Smooth(false, Side(s, 30, -62, 54, -48, 66, -10, 68, 30)), shine);
    }

    /// <summary>loose strands that hang rather than radiate</summary>
    void Mane()
    {
        const int strands = 17;
        var points = new List<float>();
        for (int i = 0; i < strands * 2; i++)
        {
            float t = i / (strands * 2 - 1f),
                angle = -MathF.PI * 1.24f + t * MathF.PI * 1.48f;
            float hang = MathF.Abs(t - .5f) * 2,
                r = i % 2 == 0 ? 64 + 26 * hang + _rnd.NextSingle() * 12 : 54 + 10 * hang;
            points.Add(r * .9f * MathF.Cos(angle));
            points.Add(-10 + r * MathF.Sin(angle) + (i % 2 == 0 ? 22 * hang : 0));
        }
        using var mane = Polygon(points.ToArray());
        PaperShape(c, mane, _hair, 5, .35f, .25f, 1.8f);
    }

    void FrontHair()
    {
        HairTables.Styles.TryGetValue(g.Hair, out var style);
        if (Cover == Cover.All)
        {
            if (g.Hair == Hair.Braids)
            {
                Braids(BothSides);
            }
            else if (style?.BraidSides != null)
            {
                Braids(style.BraidSides);
            }
            else if (g.Female && FallsLong)
            {
                SideLocks();
            }

            return;
        }
        if (style != null)
        {
            StyledHair(style);
            return;
        }
        switch (g.Hair)
        {
            case Hair.None:
                return;
            case Hair.Balding:
                BaldCrown();
                return;
            case Hair.Cropped:
                CroppedHair();
                return;
        }
        if (g.Female)
        {
            PartedHair();
        }
        else
        {
            CombedHair();
        }

        if (g.Hair == Hair.Braids)
        {
            Braids(BothSides);
        }
        else if (g.Female && FallsLong)
        {
            SideLocks();
        }

        if (Cover == Cover.Open)
        {
            TopOfHair();
        }

        if (!g.Female && FallsLong)
        {
            foreach (int s in BothSides)
            {
                using var lockOfHair = Smooth(true, Side(s, 42, -30, 49, -8, 50, 30, 56, 72, 46, 88, 42, 50, 40, 10, 38, -14));
                PaperShape(c, lockOfHair, _hair, 3, .35f, .25f, 1.4f);
            }
        }
    }

    void StyledHair(HairStyle style)
    {
        switch (style.Fringe)
        {
            case Fringe.Parted:
                PartedHair();
                break;
            case Fringe.Combed:
                CombedHair();
                break;
            case Fringe.Cropped:
                CroppedHair();
                break;
            case Fringe.Scalp:
                Scalp();
                break;
        }
        Paste(style.Front);
        if (style.BraidSides != null)
        {
            Braids(style.BraidSides);
        }
    }

    void PartedHair()
    {
        float[] outline =
        {
            0, -66, 26, -63, 44, -44, 48, -14, 44, 14, 40, 10, 40, -12, 32, -28, 18, -38,
            -4, -46, -24, -34, -37, -16, -40, 8, -44, 14, -48, -14, -44, -44, -26, -63,
        };
        using (var front = Turned(.7f, outline))
        {
            PaperShape(c, front, _hair, 4, .3f, .3f, 1.6f);
        }

        using (var shine = Line(Pal.Lighten(_hair, .45f).Fade(.7f), 1.5f))
        {
            c.DrawPath(TurnedLine(.7f, -4, -58, 18, -52, 36, -34), shine);
            c.DrawPath(TurnedLine(.7f, -6, -58, -24, -50, -38, -32), shine);
            c.DrawPath(TurnedLine(.7f, -2, -50, 18, -44, 36, -24), shine);
        }
    }

    void CombedHair()
    {
        float[] outline =
        {
            0, -67, 26, -64, 45, -44, 47, -14, 43, 6, 39, -8, 37, -24, 24, -38, 0,
            -42, -24, -38, -37, -24, -39, -8, -43, 6, -47, -14, -45, -44, -26, -64,
        };
        using var front = Turned(.7f, outline);
        PaperShape(c, front, _hair, 4, .32f, .25f, 1.6f);
        Strands(front, -40, 40, -36, -66, 10, 13, _hair);
    }

    void TopOfHair()
    {
        float x = TurnX(0);
        switch (g.Hair)
        {
            case Hair.SkyLoops:
                SkyLoops();
                return;
            case Hair.Braids:
            case Hair.Pony:
            case Hair.Wild:
                return;
        }
        using (var knot = Smooth(true, x - 14, -64, x - 17, -82, x, -94, x + 17, -82, x + 14, -64))
        {
            PaperShape(c, knot, _hair, 3, .35f, .3f, 1.5f);
        }

        if (g.Headgear != Headgear.None)
        {
            return;
        }

        if (!g.Female)
        {
            using (var crown = Polygon(x - 15, -64, x - 17, -80, x - 7, -74, x, -86, x + 7, -74, x + 17, -80, x + 15, -64))
            {
                PaperShape(c, crown, _trim, 2.5f, .35f, .5f, 1.4f);
            }
        }

        HairPin(x - 30, -76, x + 30, -70, Pal.Hex(0x7FE0C0));
    }

    void HairPin(float x0, float y0, float x1, float y1, SKColor color)
    {
        using (var edge = Line(Pal.Ink, 4.6f))
        {
            c.DrawLine(x0, y0, x1, y1, edge);
        }

        using (var pin = Line(color, 2.6f))
        {
            c.DrawLine(x0, y0, x1, y1, pin);
        }

        Disc(x1, y1, 4, Pal.Lighten(color, .3f), 1.4f);
    }

    /// <summary>two tall rings of hair, bound with gold</summary>
    void SkyLoops()
    {
        foreach (int s in BothSides)
        {
            using var ring = Smooth(true, Side(s, 8, -62, 12, -100, 32, -118, 50, -104, 44, -74, 24, -58));
            using (var edge = Line(Pal.Ink, 17))
            {
                c.DrawPath(ring, edge);
            }

            using (var coil = Line(_hair, 13.5f))
            {
                c.DrawPath(ring, coil);
            }

            using (var shine = Line(Pal.Lighten(_hair, .4f).Fade(.8f), 2))
            {
                c.DrawPath(ring, shine);
            }

            using var band = Smooth(true, Side(s, 6, -68, 24, -64, 24, -54, 6, -58));
            PaperShape(c, band, _trim, 2, .35f, .5f, 1.2f);
        }
        Gem(TurnX(0, .85f), -62, 6);
    }

    /// <summary>sides: 1 near, -1 far</summary>
    void Braids(int[] sides)
    {
        foreach (int s in sides.Select(side => side * -FarSide))
        {
            for (int i = 0; i < 7; i++)
            {
                float y = 6 + i * 15,
                    x = s * (44 + 8 * MathF.Sin(i * .45f));
                using var knot = Smooth(true, x - 9, y - 3, x, y - 9, x + 9, y - 3, x + 7, y + 9, x, y + 13, x - 7, y + 9);
                PaperShape(c, knot, i % 2 == 0 ? _hair : Pal.Lighten(_hair, .08f), 2.4f, .35f, .35f, 1.3f);
            }
            using var tie = Smooth(true, Side(s, 42, 106, 56, 106, 55, 114, 43, 114));
            PaperShape(c, tie, Pal.Cinnabar, 2, .3f, .4f, 1.2f);
            using var end = Smooth(true, Side(s, 44, 113, 55, 113, 58, 130, 50, 144, 42, 130));
            PaperShape(c, end, _hair, 2, .35f, .3f, 1.2f);
        }
    }

    void CroppedHair()
    {
        float[] outline =
        {
            0,
            -68,
            22,
            -70,
            40,
            -54,
            50,
            -40,
            46,
            -20,
            44,
            2,
            39,
            -14,
            34,
            -24,
            27,
            -20,
            24,
            -34,
            14,
            -24,
            7,
            -38,
            -6,
            -25,
            -12,
            -38,
            -22,
            -24,
            -29,
            -32,
            -37,
            -18,
            -42,
            2,
            -47,
            -22,
            -48,
            -42,
            -38,
            -58,
            -20,
            -70,
        };
        using var front = Polygon(TurnAll(.75f, outline));
        PaperShape(c, front, _hair, 4, .32f, .3f, 1.6f);
        Strands(front, -36, 36, -22, -68, 12, 11, _hair);
    }

    void BaldCrown()
    {
        Scalp();
        foreach (int s in BothSides)
        {
            using var tuft = Smooth(true, Side(s, 37, -34, 47, -40, 56, -22, 54, 4, 48, 20, 42, 8, 41, -14));
            PaperShape(c, tuft, _hair, 3, .32f, .3f, 1.4f);
        }
    }

    void Scalp()
    {
        using (var skull = Turned(.6f, 0, -70, 24, -67, 40, -50, 41, -28, 22, -34, 0, -36, -22, -34, -41, -28, -40,
            -50, -24, -67))
        {
            PaperShape(c, skull, skin, 5, .18f, .3f, 1.5f);
        }

        using (var cover = Fill(skin))
        {
            c.DrawPath(Turned(.6f, 0, -46, 30, -42, 37, -26, 20, -24, 0, -22, -20, -24, -37, -26, -30, -42), cover);
        }

        using (var shine = Line(Pal.Lighten(skin, .75f).Fade(.8f), 4))
        {
            c.DrawPath(TurnedLine(.7f, -16, -59, -4, -62, 6, -61), shine);
        }
    }

    void SideLocks()
    {
        foreach (int s in BothSides)
        {
            using var strand = Smooth(true, Side(s, 38, -34, 46, -12, 45, 26, 52, 70, 44, 96, 39, 60, 37, 22, 36, -8));
            PaperShape(c, strand, _hair, 3, .35f, .3f, 1.4f);
        }
    }
}
