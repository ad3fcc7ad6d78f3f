using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>First set of helmets and hats.</summary>
public partial class Portrait
{
    void Gem(float x, float y, float r)
    {
        using var p = Smooth(true, x, y - r, x + r, y, x, y + r, x - r, y);
        PaperShape(c, p, _trim, 2);
        using var q = Smooth(true, x, y - r * .6f, x + r * .6f, y, x, y + r * .6f, x - r * .6f, y);
        PaperShape(c, q, Pal.Quality[g.Quality], 1.4f, .3f, .6f, .8f);
    }

    void DomeBase(SKColor m)
    {
        foreach (int s in BothSides)
        {
            using var fl = Smooth(true, Side(s, 40, -30, 50, -26, 58, 14, 62, 46, 48, 52, 42, 26, 41, -4));
            PaperShape(c, fl, Pal.Darken(m, .12f), 3.5f, .35f, .3f, 1.6f);
            using var l = Line(_trim, 1.6f);
            for (int i = 0; i < 4; i++)
            {
                c.DrawLine(s * (43 + i * .8f), -8 + i * 14, s * (53 + i * 2.6f), -10 + i * 14, l);
            }
        }
        using (var p = Turned(.6f, 0, -88, 22, -82, 42, -60, 49, -32, 46, -20, 24, -30, 0, -34, -24, -30, -46, -20, -49, -32, -42,
            -60, -22, -82))
        {
            PaperShape(c, p, m, 7, .32f, .45f, 1.8f);
            using var l = Line(Pal.Darken(m, .45f), 1.6f);
            c.DrawPath(TurnedLine(.6f, 1, -87, 2, -34), l);
            c.DrawPath(TurnedLine(.6f, 14, -84, 26, -58, 28, -30), l);
            c.DrawPath(TurnedLine(.6f, -14, -84, -26, -58, -28, -30), l);
        }
        using (var br = Turned(.75f, 0, -42, 26, -38, 47, -30, 52, -18, 46, -16, 25, -25, 0, -29, -25, -25, -46, -16, -52, -18,
            -47, -30, -26, -38))
        {
            PaperShape(c, br, _trim, 3, .35f, .5f, 1.6f);
        }
    }

    void PaintHeadgear() => PaintHeadgear(g.Headgear);

    void PaintHeadgear(Headgear headgear)
    {
        if (HatTables.All.TryGetValue(headgear, out var hat))
        {
            PaintHeadgear(hat.Under);
            Paste(hat.Pieces);
            return;
        }

        switch (headgear)
        {
            case Headgear.Helmet:
                DomeBase(Metal);
                break;
            case Headgear.Dome:
                PlumedDome();
                break;
            case Headgear.Horns:
                HornedHelmet();
                break;
            case Headgear.Wings:
                WingedHelmet();
                break;
            case Headgear.Scholar:
                ScholarsHat();
                break;
            case Headgear.Crown:
                BeadedCrown();
                break;
            case Headgear.Fur:
                FurHat();
                break;
            case Headgear.Band:
                HeadBand();
                break;
            case Headgear.Tiger:
                TigerHat();
                break;
            case Headgear.StrawHat:
                StrawHat();
                break;
            case Headgear.Turban:
                Turban();
                break;
            case Headgear.WolfHood:
                WolfHood();
                break;
            case Headgear.WingedCap:
                WingedCap();
                break;
            case Headgear.SpireHelm:
                SpireHelm();
                break;
            case Headgear.PhoenixCrown:
                PhoenixCrown();
                break;
            case Headgear.Hood:
                Hood();
                break;
            case Headgear.Flowers:
                Flowers();
                break;
            case Headgear.Circlet:
                Circlet();
                break;
            case Headgear.RingBand:
                RingBand();
                break;
            case Headgear.Pins:
                HairPins();
                break;
        }
    }

    void PlumedDome()
    {
        float x0 = TurnX(0, .9f);
        int s = FarSide;
        using (var pl = Smooth(true,
            Side(s, -2, -90, 6, -118, 28, -132, 58, -118, 74, -88, 66, -92, 50, -100, 56, -82, 36, -96, 20, -100, 8, -88)))
        {
            PaperShape(c, pl, Pal.Lighten(Pal.Faction[g.Faction], .12f), 4, .38f, .35f, 1.7f);
        }

        DomeBase(Metal);
        using (var k = Cut(Draw.Box(x0 * .6f - 5, -98, 10, 14), 2))
        {
            PaperShape(c, k, _trim, 2);
        }

        using var or = Turned(.8f, Symmetric(0, -66, 8, -54, 20, -56, 16, -42, 0, -32));
        PaperShape(c, or, _trim, 2.5f, .35f, .5f, 1.4f);
        Gem(TurnX(0, .85f), -47, 6);
    }

    void HornedHelmet()
    {
        DomeBase(Metal);
        foreach (int s in BothSides)
        {
            using var h = Smooth(true, Side(s, 40, -50, 62, -58, 78, -84, 76, -118, 92, -84, 84, -50, 62, -34, 44, -34));
            PaperShape(c, h, Pal.Bone, 4.5f, .4f, .3f, 1.8f);
            using var l = Line(Pal.Hex(0x8A7152), 1.6f);
            for (int i = 0; i < 3; i++)
            {
                c.DrawLine(s * (62 + i * 8), -58 - i * 13, s * (70 + i * 8), -40 - i * 14, l);
            }
        }
        using (var fc = Turned(.85f, Symmetric(0, -70, 14, -62, 20, -46, 8, -34, 0, -24)))
        {
            PaperShape(c, fc, _trim, 3, .38f, .5f, 1.5f);
        }

        using (var e = Fill(Pal.Hex(0xC4201A)))
        {
            c.DrawOval(TurnX(-7, .85f), -50, 3.4f, 2, e);
            c.DrawOval(TurnX(7, .85f), -50, 3.4f, 2, e);
        }
    }

    void WingedHelmet()
    {
        float x0 = TurnX(0, .9f);
        using (var pl = Smooth(true, x0 - 5, -86, x0 - 13, -118, x0 - 3, -146, x0 + 10, -122, x0 + 5, -86))
        {
            PaperShape(c, pl, Pal.Cinnabar, 4, .38f, .35f, 1.6f);
        }

        DomeBase(Metal);
        foreach (int s in BothSides)
        {
            for (int i = 2; i >= 0; i--)
            {
                using var w = Smooth(true, Side(s, 40, -38 + i * 5, 56, -56 + i * 4, 74 - i * 4, -92 + i * 24, 78 - i * 3,
                    -64 + i * 20, 62, -34 + i * 8, 44, -24 + i * 4));
                PaperShape(c, w, i == 0 ? Pal.Lighten(_trim, .2f) : _trim, 3, .35f, .5f, 1.5f);
            }
        }

        using var ph = Turned(.85f, Symmetric(0, -80, 6, -64, 17, -60, 11, -48, 0, -30));
        PaperShape(c, ph, Pal.Lighten(_trim, .15f), 2.5f, .35f, .5f, 1.4f);
        Gem(TurnX(0, .85f), -52, 5.5f);
    }

    void ScholarsHat()
    {
        using (var h = Turned(.6f, 0, -108, 20, -107, 29, -96, 34, -60, 47, -40, 46, -26, 24, -38, 0, -42, -24, -38, -46, -26,
            -47, -40, -34, -60, -29, -96, -20, -107))
        {
            PaperShape(c, h, Pal.Lighten(_cape, .1f), 6, .3f, .35f, 1.7f);
            using var l = Line(Pal.Darken(_cape, .4f), 2);
            c.DrawPath(TurnedLine(.6f, -12, -106, -14, -44), l);
            c.DrawPath(TurnedLine(.6f, 12, -106, 14, -44), l);
        }
        using (var b = Turned(.7f, 0, -52, 26, -48, 47, -38, 47, -26, 25, -36, 0, -40, -25, -36, -47, -26, -47, -38, -26, -48))
        {
            PaperShape(c, b, Pal.Darken(_cape, .4f), 2.5f, .3f, .35f, 1.5f);
        }

        Gem(TurnX(0, .85f), -47, 6.5f);
        int s = FarSide;
        using var rb = Smooth(true, Side(s, 46, -34, 62, -20, 60, 20, 74, 60, 58, 44, 50, 8));
        PaperShape(c, rb, Pal.Lighten(_cape, .15f), 3, .35f, .3f, 1.5f);
    }

    void BeadedCrown()
    {
        float x0 = TurnX(0, .9f);
        using (var b = Turned(.7f, Symmetric(0, -84, 26, -82, 38, -70, 42, -44, 0, -50)))
        {
            PaperShape(c, b, Pal.Hex(0x231A20), 4, .3f, .3f, 1.6f);
        }

        using (var r = Turned(.75f, 0, -56, 26, -52, 45, -42, 45, -32, 25, -41, 0, -45, -25, -41, -45, -32, -45, -42, -26, -52))
        {
            PaperShape(c, r, _trim, 3, .35f, .5f, 1.5f);
        }

        using (var bd = Polygon(x0 - 52, -92, x0 + 52, -92, x0 + 62, -80, x0 - 62, -80))
        {
            PaperShape(c, bd, Pal.Hex(0x2C1E26), 3, .3f, .3f, 1.6f);
        }

        using (var l = Line(_trim, 2.4f))
        {
            c.DrawLine(x0 - 60, -80, x0 + 60, -80, l);
        }

        for (int i = -5; i <= 5; i++)
        {
            if (i == 0)
            {
                continue;
            }

            for (int j = 0; j < 5; j++)
            {
                using var bead = new SKPath();
                bead.AddCircle(x0 + i * 11.2f, -74 + j * 7.2f, 2.6f);
                PaperShape(c, bead, j % 2 == 0 ? Pal.Hex(0xF3F0E4) : Pal.Hex(0xD9402F), 1, .3f, .5f, .7f);
            }
        }
        Gem(TurnX(0, .85f), -50, 7);
    }

    void FurHat()
    {
        using (var d = Turned(.6f, Symmetric(0, -100, 13, -90, 34, -70, 44, -44, 0, -46)))
        {
            PaperShape(c, d, _arm, 6, .35f, .35f, 1.7f);
            using var l = Line(_trim, 2.2f);
            c.DrawPath(TurnedLine(.6f, -34, -62, 0, -72, 34, -62), l);
        }
        var v = new List<float>();
        for (int i = 0; i <= 22; i++)
        {
            float t = i / 22f,
                x = -56 + 112 * t;
            v.Add(TurnX(x, .6f));
            v.Add(-44 - 16 * MathF.Sin(t * MathF.PI) - (i % 2) * 7);
        }
        for (int i = 22; i >= 0; i--)
        {
            float t = i / 22f,
                x = -56 + 112 * t;
            v.Add(TurnX(x, .6f));
            v.Add(-18 - 13 * MathF.Sin(t * MathF.PI) + (i % 2) * 6);
        }
        using (var f = Polygon(v.ToArray()))
        {
            PaperShape(c, f, Pal.Hex(0x8A6242), 4, .35f, .35f, 1.7f);
        }

        foreach (int s in BothSides)
        {
            using (var fl = Polygon(Side(s, 42, -24, 56, -22, 60, 0, 56, 8, 60, 22, 52, 44, 46, 26, 41, 30, 41, 6)))
            {
                PaperShape(c, fl, Pal.Hex(0x7A5438), 3, .35f, .35f, 1.6f);
            }
        }

        Gem(TurnX(0, .85f), -44, 6);
    }

    void HeadBand()
    {
        using (var b = Turned(.75f, 0, -46, 25, -42, 45, -30, 46, -17, 25, -29, 0, -33, -25, -29, -46, -17, -45, -30, -25, -42))
        {
            PaperShape(c, b, Pal.Faction[g.Faction], 3, .35f, .3f, 1.5f);
        }

        int s = FarSide;
        foreach (var k in new[] { 0, 10 })
        {
            using (var t = Smooth(true, Side(s, 44, -26, 66, -34 + k, 92, -20 + k * 2, 84, -14 + k * 2, 64, -20 + k, 45, -17)))
            {
                PaperShape(c, t, Pal.Faction[g.Faction], 3, .35f, .3f, 1.4f);
            }
        }

        using var pl = Turned(.85f, -11, -44, 11, -44, 12, -30, 0, -25, -12, -30);
        PaperShape(c, pl, _trim, 2.5f, .35f, .5f, 1.3f);
    }

    void TigerHat()
    {
        var or = Pal.Hex(0xE08A2C);
        foreach (int s in BothSides)
        {
            using var fl = Smooth(true, Side(s, 40, -36, 54, -30, 62, 10, 64, 62, 48, 70, 42, 30, 41, 0));
            PaperShape(c, fl, or, 4, .35f, .3f, 1.7f);
            using var ear = Smooth(true, Side(s, 24, -86, 36, -108, 52, -98, 50, -72));
            PaperShape(c, ear, or, 3, .35f, .3f, 1.7f);
            using var e2 = Smooth(true, Side(s, 33, -88, 39, -99, 46, -94, 45, -80));
            using var f = Fill(Pal.Hex(0x5A2A14));
            c.DrawPath(e2, f);
        }
        using (var d = Turned(.6f, 0, -96, 28, -90, 48, -64, 52, -32, 46, -20, 24, -30, 0, -34, -24, -30, -46, -20, -52, -32, -48,
            -64, -28, -90))
        {
            PaperShape(c, d, or, 7, .3f, .35f, 1.8f);
        }

        using (var st = Fill(Pal.Hex(0x2A1610)))
        {
            foreach (int s in BothSides)
            {
                c.DrawPath(Turned(.8f, Side(s, 8, -90, 14, -92, 10, -78)), st);
                c.DrawPath(Turned(.7f, Side(s, 50, -58, 34, -58, 50, -50)), st);
                c.DrawPath(Turned(.7f, Side(s, 52, -42, 36, -44, 52, -35)), st);
                c.DrawPath(Turned(.6f, Side(s, 62, 6, 48, 8, 62, 14)), st);
                c.DrawPath(Turned(.6f, Side(s, 64, 26, 50, 28, 64, 34)), st);
            }
            c.DrawPath(Turned(.8f, 0, -92, 4, -78, 0, -70, -4, -78), st);
        }
        foreach (int s in BothSides)
        {
            using (var e = Fill(Pal.Hex(0xFFE88A)))
            {
                c.DrawPath(Turned(.85f, Side(s, 12, -60, 20, -68, 29, -66, 22, -57)), e);
            }

            using (var e = Fill(Pal.Ink))
            {
                c.DrawOval(TurnX(s * 20, .85f), -62, 2.2f, 3.6f, e);
            }
        }
        using (var mz = Turned(.95f, Symmetric(0, -58, 10, -54, 16, -44, 12, -36, 0, -34)))
        {
            PaperShape(c, mz, Pal.Bone, 2.5f, .3f, .4f, 1.4f);
        }

        using (var n = Fill(Pal.Hex(0x4A1A14)))
        {
            c.DrawPath(Turned(.95f, -6, -54, 6, -54, 0, -47), n);
        }

        using (var t = Fill(SKColors.White))
        {
            for (int i = -2; i <= 2; i++)
            {
                if (i != 0)
                {
                    c.DrawPath(Polygon(TurnX(i * 14 - 4, .8f), -33 + Math.Abs(i) * 2, TurnX(i * 14 + 4, .8f),
                        -33 + Math.Abs(i) * 2, TurnX(i * 14, .8f), -20 + Math.Abs(i) * 2), t);
                }
            }
        }
    }

    void HairPins()
    {
        foreach (int s in BothSides)
        {
            using var b = Smooth(true, Side(s, 6, -62, 8, -88, 30, -98, 46, -82, 40, -60));
            PaperShape(c, b, _hair, 4, .32f, .32f, 1.6f);
            using var l = Line(Pal.Ink, 4.4f);
            c.DrawLine(s * 34, -76, s * 72, -92, l);
            using var l2 = Line(_trim, 2.6f);
            c.DrawLine(s * 34, -76, s * 72, -92, l2);
            for (int i = 0; i < 4; i++)
            {
                using var bd = new SKPath();
                bd.AddCircle(s * 68, -82 + i * 8, 2.8f);
                PaperShape(c, bd, i == 3 ? Pal.Quality[g.Quality] : _trim, 1, .3f, .5f, .8f);
            }
        }
        using (var cr = Turned(.8f, 0, -92, 6, -76, 16, -80, 16, -66, 28, -66, 22, -54, 0, -58, -22, -54, -28, -66, -16, -66, -16,
            -80, -6, -76))
        {
            PaperShape(c, cr, _trim, 2.5f, .35f, .5f, 1.5f);
        }

        Gem(TurnX(0, .85f), -68, 5.5f);
        using (var d = Fill(_trim))
        {
            c.DrawCircle(TurnX(0, 1), -46, 2, d);
            c.DrawPath(Turned(1, 0, -44, 3, -38, 0, -33, -3, -38), Fill(Pal.Quality[g.Quality]));
        }
    }
}
