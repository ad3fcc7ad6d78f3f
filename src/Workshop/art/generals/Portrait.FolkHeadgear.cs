using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Second set of hats: travellers, officials, hunters and ladies.</summary>
public partial class Portrait
{
    void StrawHat()
    {
        var straw = Pal.Hex(0xD9B266);
        float x = TurnX(0, .7f);
        using (var under = Smooth(true, x - 94, -36, x - 50, -30, x, -28, x + 50, -30, x + 94, -36, x + 50, -18, x,
            -12, x - 50, -18))
        {
            PaperShape(c, under, Pal.Hex(0x6E4A24), 3, .3f, .1f, 1.5f);
        }

        using (var cone = Polygon(x - 98, -38, x - 60, -62, x - 8, -106, x + 8, -106, x + 60, -62, x + 98, -38, x + 52, -26, x,
            -22, x - 52, -26))
        {
            PaperShape(c, cone, straw, 6, .32f, .4f, 1.8f);
        }

        using (var rib = Line(Pal.Darken(straw, .3f).Fade(.8f), 1.4f))
        {
            for (int i = -5; i <= 5; i++)
            {
                c.DrawLine(x, -104, x + i * 17.5f, -24 - MathF.Abs(i) * 2.4f, rib);
            }
        }

        using (var ring = Line(Pal.Darken(straw, .35f), 2))
        {
            c.DrawPath(Smooth(false, x - 64, -56, x, -42, x + 64, -56), ring);
            c.DrawPath(Smooth(false, x - 34, -80, x, -70, x + 34, -80), ring);
        }
        using var cord = Line(Pal.Faction[g.Faction], 2.6f);
        foreach (int s in BothSides)
        {
            c.DrawPath(Smooth(false, s * 46, -22, s * 45, 20, s * 14, 60), cord);
        }
    }

    void Turban()
    {
        int s = FarSide;
        using (var tail = Smooth(true, Side(s, 40, -50, 60, -38, 68, 0, 62, 50, 76, 74, 54, 70, 46, 30, 42, -10)))
        {
            PaperShape(c, tail, Pal.Darken(_cape, .08f), 3.5f, .35f, .3f, 1.6f);
        }

        float[] outline =
        {
            0, -94, 26, -92, 50, -74, 58, -46, 50, -22, 26, -30, 0, -33, -26, -30, -50, -22, -58, -46, -50, -74, -26, -92,
        };
        using (var wrap = Turned(.6f, outline))
        {
            PaperShape(c, wrap, Pal.Lighten(_cape, .12f), 7, .32f, .38f, 1.8f);
            c.Save();
            c.ClipPath(wrap, SKClipOperation.Intersect, true);
            using var fold = Line(Pal.Darken(_cape, .35f), 2);
            for (int i = 0; i < 5; i++)
            {
                c.DrawPath(TurnedLine(.6f, -60, -26 - i * 15, -14, -44 - i * 13, 12, -66 - i * 10), fold);
                c.DrawPath(TurnedLine(.6f, 60, -26 - i * 15, 26, -38 - i * 13, 4, -50 - i * 12), fold);
            }
            c.Restore();
        }
        using (var feather = Smooth(true, TurnX(2), -62, TurnX(-6), -92, TurnX(6), -128, TurnX(20), -108, TurnX(12), -80))
        {
            PaperShape(c, feather, Pal.Hex(0xF2E8D0), 3, .3f, .35f, 1.4f);
        }

        Gem(TurnX(2, .85f), -56, 8);
    }

    void WolfHood()
    {
        var fur = Pal.Hex(0x77808C);
        foreach (int s in BothSides)
        {
            using (var flap = Polygon(Side(s, 38, -38, 56, -30, 62, -6, 58, 2, 66, 22, 60, 30, 66, 52, 54, 76, 48, 56,
                43, 60, 42, 20)))
            {
                PaperShape(c, flap, fur, 4, .35f, .3f, 1.7f);
            }

            using (var ear = Polygon(Side(s, 18, -82, 30, -126, 52, -70)))
            {
                PaperShape(c, ear, fur, 4, .35f, .35f, 1.7f);
            }

            using (var inner = Fill(Pal.Hex(0x3E3138)))
            {
                c.DrawPath(Polygon(Side(s, 28, -84, 33, -108, 44, -76)), inner);
            }
        }
        float[] outline =
        {
            0, -94, 20, -90, 30, -82, 44, -72, 48, -60, 58, -46, 50, -38, 54, -22, 42, -26, 24, -32, 0,
            -34, -24, -32, -42, -26, -54, -22, -50, -38, -58, -46, -48, -60, -44, -72, -30, -82, -20, -90,
        };
        using (var skull = Polygon(TurnAll(.6f, outline)))
        {
            PaperShape(c, skull, fur, 7, .3f, .35f, 1.8f);
        }

        using (var snout = Turned(.95f, Symmetric(0, -74, 10, -64, 17, -44, 13, -30, 0, -24)))
        {
            PaperShape(c, snout, Pal.Hex(0xC9CDD2), 3, .3f, .4f, 1.5f);
        }

        using (var nose = Fill(Pal.Ink))
        {
            c.DrawPath(Turned(.95f, -6, -38, 6, -38, 4, -30, 0, -27, -4, -30), nose);
        }

        using var eye = Fill(Pal.Hex(0xFFD23A));
        using var fang = Fill(Pal.Hex(0xFFF8EA));
        foreach (int s in BothSides)
        {
            c.DrawPath(Turned(.85f, Side(s, 17, -58, 32, -66, 28, -56, 20, -53)), eye);
            c.DrawPath(Polygon(TurnAll(.8f, Side(s, 18, -33, 25, -32, 21, -19))), fang);
            c.DrawPath(Polygon(TurnAll(.8f, Side(s, 30, -30, 36, -28, 33, -18))), fang);
        }
    }

    /// <summary>black gauze cap of a court official with two long flat wings</summary>
    void WingedCap()
    {
        var gauze = Pal.Hex(0x2B2430);
        float x = TurnX(0, .7f);
        foreach (int s in BothSides)
        {
            using var wing = Polygon(x + s * 30, -50, x + s * 112, -60, x + s * 122, -53, x + s * 112, -45, x + s * 30, -40);
            PaperShape(c, wing, gauze, 2.4f, .3f, .45f, 1.6f);
        }
        using (var crown = Turned(.6f, Symmetric(0, -104, 22, -102, 31, -90, 32, -60, 0, -56)))
        {
            PaperShape(c, crown, gauze, 5, .3f, .4f, 1.7f);
        }

        using (var cap = Turned(.7f, 0, -70, 28, -68, 44, -54, 48, -28, 25, -38, 0, -42, -25, -38, -48, -28, -44, -54, -28, -68))
        {
            PaperShape(c, cap, Pal.Lighten(gauze, .06f), 5, .3f, .35f, 1.7f);
        }

        using (var edge = Line(_trim, 2.2f))
        {
            c.DrawPath(TurnedLine(.7f, -47, -31, -25, -41, 0, -45, 25, -41, 47, -31), edge);
        }

        Gem(TurnX(0, .85f), -52, 7);
    }

    /// <summary>tall steel cone with a horse-hair fall and a curtain of mail</summary>
    void SpireHelm()
    {
        var steel = Pal.Mix(_arm, Pal.Hex(0xB9C4CC), .5f);
        float x = TurnX(0, .6f);
        using (var mail = Smooth(true, Symmetric(0, -40, 44, -36, 56, -8, 62, 44, 44, 66, 40, 20, 0, -20)))
        {
            PaperShape(c, mail, Pal.Darken(steel, .35f), 3, .3f, .2f, 1.6f);
        }

        using (var ring = Line(Pal.Lighten(steel, .2f).Fade(.7f), 1.1f))
        {
            foreach (int s in BothSides)
            {
                for (int row = 0; row < 9; row++)
                {
                    for (int i = 0; i < 3; i++)
                    {
                        c.DrawArc(new SKRect(s * (45 + i * 5.4f + row * .5f) - 3, -16 + row * 8,
                            s * (45 + i * 5.4f + row * .5f) + 3, -10 + row * 8), 0, 180, false, ring);
                    }
                }
            }
        }

        foreach (int s in BothSides)
        {
            using var fall = Smooth(true, x, -136, x + s * 14, -134, x + s * 30, -112, x + s * 38, -78, x + s * 28, -88,
                x + s * 22, -70, x + s * 14, -96, x + s * 4, -118);
            PaperShape(c, fall, Pal.Lighten(Pal.Faction[g.Faction], .08f), 3, .38f, .35f, 1.5f);
        }
        using (var cone = Turned(.6f, 0, -134, 5, -112, 20, -84, 42, -58, 50, -30, 25, -36, 0, -38, -25, -36, -50, -30, -42, -58,
            -20, -84, -5, -112))
        {
            PaperShape(c, cone, steel, 7, .34f, .5f, 1.8f);
        }

        using (var ridge = Line(Pal.Darken(steel, .4f), 1.6f))
        {
            foreach (int i in new[] { -24, -9, 9, 24 })
            {
                c.DrawPath(TurnedLine(.6f, i * .1f, -112, i * .6f, -78, i, -38), ridge);
            }
        }

        using (var brow = Turned(.75f, 0, -46, 26, -42, 50, -36, 53, -22, 25, -27, 0, -31, -25, -27, -53, -22, -50,
            -36, -26, -42))
        {
            PaperShape(c, brow, _trim, 3, .35f, .5f, 1.6f);
        }

        Gem(TurnX(0, .85f), -40, 6);
    }

    /// <summary>bridal gold, blue enamel and strings of pearls</summary>
    void PhoenixCrown()
    {
        var enamel = Pal.Hex(0x2F86B8);
        float x = TurnX(0, .8f);
        foreach (int s in BothSides)
        {
            for (int i = 0; i < 3; i++)
            {
                using var plume = Smooth(true,
                    Side(s, 8, -64, 22 + i * 10, -112 + i * 14, 40 + i * 11, -112 + i * 20, 36 + i * 7, -84 + i * 14, 24, -58));
                PaperShape(c, plume, i % 2 == 0 ? _trim : enamel, 3, .35f, .45f, 1.5f);
            }
            for (int strand = 0; strand < 2; strand++)
            {
                for (int i = 0; i < 11 - strand * 3; i++)
                {
                    Disc(s * (50 + strand * 8), -30 + i * 8.6f, i == 10 - strand * 3 ? 4.2f : 2.7f,
                        i == 10 - strand * 3 ? Pal.Cinnabar : Pal.Hex(0xF6F1E4), 1);
                }
            }
        }
        using (var body = Turned(.75f, Symmetric(0, -90, 20, -86, 42, -66, 50, -40, 24, -48, 0, -52)))
        {
            PaperShape(c, body, _trim, 4, .35f, .5f, 1.7f);
        }

        for (int i = -2; i <= 2; i++)
        {
            float fx = TurnX(i * 18, .8f),
                fy = -60 + i * i * 3.2f;
            for (int petal = 0; petal < 5; petal++)
            {
                Disc(fx + 5 * MathF.Cos(petal * 1.257f), fy + 5 * MathF.Sin(petal * 1.257f), 3.6f, enamel, 1.2f);
            }

            Disc(fx, fy, 2.8f, Pal.Hex(0xF6F1E4), 1);
        }
        using (var bird = Smooth(true, x, -82, x + 8, -96, x + 3, -116, x + 13, -121, x - 2, -128, x - 9, -112, x - 8, -94))
        {
            PaperShape(c, bird, Pal.Lighten(_trim, .2f), 2.5f, .35f, .5f, 1.4f);
        }
    }

    void Hood()
    {
        var cloth = Pal.Darken(_cape, .1f);
        float[] outline =
        {
            -40, 62, -64, 66, -62, 10, -58, -40, -36, -78, 0, -94, 36, -78, 58, -40, 62, 10,
            64, 66, 40, 62, 45, 20, 42, -20, 28, -42, 0, -52, -28, -42, -42, -20, -45, 20,
        };
        using (var hood = Smooth(true, TurnAll(.4f, outline)))
        {
            PaperShape(c, hood, cloth, 6, .35f, .3f, 1.8f);
        }

        using (var shade = Line(Pal.Hex(0x120810, .45f), 7))
        {
            c.DrawPath(TurnedLine(.4f, -43, 20, -40, -18, -26, -38, 0, -47, 26, -38, 40, -18, 43, 20), shade);
        }

        using (var edge = Line(_trim, 2.2f))
        {
            c.DrawPath(TurnedLine(.4f, -43, 60, -47, 20, -44, -21, -30, -44, 0, -54, 30, -44, 44, -21, 47, 20, 43, 60), edge);
        }

        using var fold = Line(Pal.Darken(cloth, .4f), 1.8f);
        foreach (int s in BothSides)
        {
            c.DrawPath(Smooth(false, Side(s, 30, -74, 50, -36, 55, 10, 54, 56)), fold);
        }
    }

    void Flowers()
    {
        int s = FarSide;
        float x = TurnX(0);
        using (var bun = Smooth(true, x - 24, -60, x - 30, -86, x, -104, x + 30, -86, x + 24, -60))
        {
            PaperShape(c, bun, _hair, 4, .32f, .32f, 1.6f);
        }

        HairPin(x - s * 36, -94, x + s * 44, -70, _trim);
        foreach (var (px, py, r, color) in new[]
        {
            (26f, -66f, 17f, 0xE8607Au), (44f, -46f, 12f, 0xF6C9CEu), (6f, -72f, 11f, 0xFFF0E0u),
        })
        {
            Peony(s * px, py, r, Pal.Hex(color));
        }

        for (int i = 0; i < 6; i++)
        {
            Disc(s * 52, -34 + i * 8, i == 5 ? 4 : 2.6f, i == 5 ? Pal.Quality[g.Quality] : _trim, 1);
        }
    }

    void Peony(float x, float y, float r, SKColor color)
    {
        for (int ring = 0; ring < 2; ring++)
        {
            for (int i = 0; i < 7 - ring * 2; i++)
            {
                float angle = i * MathF.Tau / (7 - ring * 2) + ring * .4f,
                    d = r * (.62f - ring * .3f);
                Disc(x + d * MathF.Cos(angle), y + d * MathF.Sin(angle), r * (.44f - ring * .08f),
                    Pal.Lighten(color, ring * .25f), 1.6f);
            }
        }

        Disc(x, y, r * .2f, Pal.Hex(0xFFD24A), 1);
    }

    void Circlet()
    {
        using (var band = Turned(.78f, 0, -45, 25, -41, 46, -29, 46, -22, 25, -33, 10, -37, 0, -29, -10, -37, -25, -33, -46, -22,
            -46, -29, -25, -41))
        {
            PaperShape(c, band, _trim, 2, .35f, .5f, 1.4f);
        }

        foreach (int s in BothSides)
        {
            for (int i = 1; i >= 0; i--)
            {
                using var wing = Smooth(true, Side(s, 42, -30 + i * 5, 56, -46 + i * 4, 74 - i * 8, -66 + i * 18, 68 - i * 4,
                    -40 + i * 10, 48, -20 + i * 4));
                PaperShape(c, wing, Pal.Lighten(_trim, .25f - i * .2f), 2.5f, .35f, .5f, 1.4f);
            }
        }

        Gem(TurnX(0, .9f), -39, 6.5f);
    }

    void RingBand()
    {
        using (var ring = Turned(.78f, 0, -44, 25, -40, 46, -28, 46, -18, 25, -30, 0, -34, -25, -30, -46, -18, -46,
            -28, -25, -40))
        {
            PaperShape(c, ring, Pal.Hex(0xC9923A), 2.6f, .35f, .6f, 1.5f);
        }

        using var moon = Turned(.88f, -14, -58, -7, -48, 0, -45, 7, -48, 14, -58, 12, -42, 0, -34, -12, -42);
        PaperShape(c, moon, Pal.Hex(0xE9B84F), 2.4f, .35f, .6f, 1.4f);
    }
}
