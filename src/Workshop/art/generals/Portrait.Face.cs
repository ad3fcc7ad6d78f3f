using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Head and features, mixed from FaceTables.</summary>
public partial class Portrait
{
    const float EyeInner = 8.5f;
    static readonly int[] BothSides = { -1, 1 };

    SKColor SkinLine => Pal.Darken(Pal.Mix(skin, Pal.Ink, .5f), .1f);

    SKPath FacePath() => Turned(.35f, Symmetric(FaceTables.Outlines[g.Face]));

    void Head()
    {
        Ears();
        using var face = FacePath();
        PaperShape(c, face, skin, 5, .2f, .3f, 1.7f, .1f, null, 9, 3);
        c.Save();
        c.ClipPath(face, SKClipOperation.Intersect, true);
        Blush();
        Shading();
        if (g.Age == Age.Old)
        {
            Wrinkles();
        }

        PaintMark();
        c.Restore();
        PaintNose(FaceTables.Noses[g.Nose]);
        foreach (int side in BothSides)
        {
            PaintEye(FaceTables.Eyes[g.Eyes], side);
            PaintBrow(FaceTables.Brows[g.Brows], side);
        }
        if (g.Anger > .8f && !g.Female)
        {
            Frown();
        }

        PaintMouth(FaceTables.Mouths[g.Mouth]);
        switch (g.Mark)
        {
            case Mark.EyePatch:
                EyePatch();
                break;
            case Mark.Bandage:
                Bandage();
                break;
            case Mark.Glasses:
                Glasses();
                break;
            case Mark.Mask:
                Mask();
                break;
            case Mark.HalfMask:
                HalfMask();
                break;
        }
    }

    void Ears()
    {
        foreach (int s in BothSides)
        {
            using var ear = Smooth(true, Side(s, 38, -10, 47, -13, 50, -3, 46, 10, 39, 13));
            PaperShape(c, ear, Pal.Darken(skin, .08f), 2, .35f, .2f, 1.4f);
            if (!g.Female)
            {
                continue;
            }

            using var ring = new SKPath();
            ring.AddCircle(s * 45, 19, 3.4f);
            PaperShape(c, ring, _trim, 1.2f, .3f, .5f, .8f);
            using var drop = Smooth(true, s * 45, 22, s * 45 + 3, 32, s * 45, 37, s * 45 - 3, 32);
            PaperShape(c, drop, Pal.Quality[g.Quality], 1.2f, .3f, .5f, .8f);
        }
    }

    void Blush()
    {
        float strength = g.Female || g.Age == Age.Young ? .4f : .23f;
        var red = Pal.Hex(g.Female || g.Age == Age.Young ? 0xF0705Au : 0xC65038u);
        foreach (float x in new[] { -20f, 23f })
        {
            using var cheek = Shaded(Radial(TurnX(x), 18, 15, red.Fade(strength), red.Fade(0)));
            c.DrawCircle(TurnX(x), 18, 16, cheek);
        }
    }

    void Shading()
    {
        if (!g.Female && g.Age != Age.Young)
        {
            using var cheek = Fill(Pal.Darken(skin, .3f).Fade(.6f));
            c.DrawPath(Turned(1, 44, 2, 34, 10, 27, 28, 20, 44, 30, 58, 50, 40), cheek);
            using var far = Fill(Pal.Darken(skin, .22f).Fade(.35f));
            c.DrawPath(Turned(1, -44, 8, -35, 14, -30, 28, -25, 42, -44, 44), far);
        }
        using var socket = Fill(Pal.Darken(skin, .26f).Fade(g.Age == Age.Young ? .25f : .55f));
        foreach (int s in BothSides)
        {
            c.DrawPath(Turned(1, Side(s, 5, -12, 12, -10, 26, -12, 31, -6, 26, -1, 10, 0, 6, 4)), socket);
        }
    }

    void Wrinkles()
    {
        using var line = Line(SkinLine.Fade(.6f), 1.2f);
        c.DrawPath(TurnedLine(1, -20, -28, -6, -30, 8, -29, 20, -27), line);
        c.DrawPath(TurnedLine(1, -14, -35, 0, -36.5f, 14, -34.5f), line);
        foreach (int s in BothSides)
        {
            c.DrawPath(TurnedLine(1.1f, Side(s, 12, 16, 17, 23, 18, 31)), line);
            c.DrawPath(TurnedLine(1f, Side(s, 31, -1, 36, -4)), line);
            c.DrawPath(TurnedLine(1f, Side(s, 31, 2, 36, 3)), line);
            c.DrawPath(TurnedLine(1f, Side(s, 12, 8.5f, 19, 10.5f, 26, 8)), line);
        }
    }

    void PaintMark()
    {
        switch (g.Mark)
        {
            case Mark.Scar:
                using (var cut = Line(Pal.Hex(0x8E2A20, .9f), 2.6f))
                {
                    c.DrawPath(TurnedLine(1, -24, -28, -20, -6, -15, 20), cut);
                }

                using (var edge = Line(Pal.Lighten(skin, .5f), 1))
                {
                    c.DrawPath(TurnedLine(1, -25, -28, -21, -6, -16, 20), edge);
                }

                break;
            case Mark.WarPaint:
                using (var paint = Fill(Pal.Hex(0xB5241A, .85f)))
                {
                    foreach (int s in BothSides)
                    {
                        c.DrawPath(Turned(1, Side(s, 12, 9, 36, 5, 40, 10, 14, 14)), paint);
                        c.DrawPath(Turned(1, Side(s, 15, 18, 33, 15, 35, 19, 17, 22)), paint);
                    }
                }

                break;
            case Mark.ForeheadFlower:
                using (var red = Fill(Pal.Hex(0xD8281C)))
                {
                    for (int i = -1; i <= 1; i++)
                    {
                        c.DrawPath(Turned(1, i * 3.4f, -38, i * 3.4f + 2.4f, -32, i * 1.2f, -25, i * 3.4f - 2.4f, -32), red);
                    }
                }

                break;
            case Mark.Freckles:
                using (var dot = Fill(Pal.Darken(skin, .35f).Fade(.7f)))
                {
                    foreach (var (x, y) in new[] { (14f, 14f), (19f, 11f), (24f, 14f), (19f, 17f), (28f, 11f) })
                    {
                        foreach (int s in BothSides)
                        {
                            c.DrawCircle(TurnX(s * x), y, 1.1f, dot);
                        }
                    }
                }

                break;
            case Mark.BrowDrop:
                using (var blue = Fill(Pal.Hex(0x2F78C8)))
                {
                    c.DrawPath(Turned(1, 0, -42, 3.6f, -33, 0, -26, -3.6f, -33), blue);
                }

                break;
            case Mark.CheekDots:
                using (var dot = Fill(Pal.Hex(0xC8341F, .9f)))
                {
                    foreach (int s in BothSides)
                    {
                        for (int i = 0; i < 3; i++)
                        {
                            c.DrawCircle(TurnX(s * (16 + i * 7)), 15 - i * 2.4f, 2.3f, dot);
                        }
                    }
                }

                break;
            case Mark.Soot:
                using (var soot = Blur(Pal.Hex(0x1C1416, .55f), 2.4f))
                {
                    c.DrawPath(Turned(1, 12, 10, 26, 6, 34, 16, 20, 24), soot);
                    c.DrawPath(Turned(1, -34, -2, -22, 6, -30, 14, -38, 10), soot);
                    c.DrawPath(Turned(1, -6, -40, 12, -42, 6, -34), soot);
                }
                break;
            case Mark.Burn:
                using (var burn = Fill(Pal.Hex(0xA8402E, .6f)))
                {
                    c.DrawPath(Turned(1, -44, -8, -30, 4, -24, 0, -18, 14, -26, 20, -22, 32, -44, 40), burn);
                }

                break;
            case Mark.Mole:
                using (var dot = Fill(Pal.Hex(0x3A1A14)))
                {
                    c.DrawCircle(TurnX(15, 1.1f), 27, 1.5f, dot);
                }

                break;
        }
    }

    void PaintNose(NoseShape nose)
    {
        using (var shadow = Fill(Pal.Darken(skin, .34f).Fade(.75f)))
        {
            c.DrawPath(Turned(1.45f, nose.Shadow), shadow);
        }

        using (var bridge = Line(Pal.Lighten(skin, .7f).Fade(.8f), 2.2f))
        {
            c.DrawPath(TurnedLine(1.45f, nose.Bridge), bridge);
        }

        using var line = Line(SkinLine, g.Female ? 1.2f : 1.7f);
        c.DrawPath(TurnedLine(1.4f, nose.Nostrils), line);
    }

    void PaintEye(EyeShape eye, int side)
    {
        float CornerLine(float t) => eye.InnerY + (eye.OuterY - eye.InnerY) * t + g.Anger * (1.2f - 2.6f * t);
        float Top(float t) =>
            CornerLine(t) - eye.Open * MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * MathF.Pow(t, eye.Peak))), .8f);
        float Bottom(float t) => CornerLine(t) + eye.Bottom * MathF.Sin(MathF.PI * t);
        float X(float t) => EyeInner + eye.Width * t;

        var lid = new List<float>();
        for (int i = 0; i <= 6; i++)
        {
            lid.AddRange(new[] { X(i / 6f), Top(i / 6f) + (eye.Closed ? 1.4f : .7f) });
        }

        lid.AddRange(new[] { X(1) + eye.Lash, CornerLine(1) - eye.Lash * .75f });
        for (int i = 6; i >= 0; i--)
        {
            lid.AddRange(new[] { X(i / 6f) - (i == 0 ? 1 : 0), Top(i / 6f) - eye.Lid * (.45f + .7f * i / 6f) });
        }

        if (!eye.Closed)
        {
            var outline = new List<float>();
            for (int i = 0; i <= 6; i++)
            {
                outline.AddRange(new[] { X(i / 6f), Top(i / 6f) });
            }

            for (int i = 5; i > 0; i--)
            {
                outline.AddRange(new[] { X(i / 6f), Bottom(i / 6f) });
            }

            using var white = Turned(1.05f, Side(side, outline.ToArray()));
            using (var fill = Fill(Pal.Hex(0xFBF4E6)))
            {
                c.DrawPath(white, fill);
            }

            c.Save();
            c.ClipPath(white, SKClipOperation.Intersect, true);
            PaintIris(TurnX(side * X(.49f) + _turn * .12f, 1.05f), CornerLine(.5f) - .3f, eye.Iris);
            c.Translate(0, 2.4f);
            using (var shade = Fill(Pal.Hex(0x2A0F10, .42f)))
            {
                c.DrawPath(Turned(1.05f, Side(side, lid.ToArray())), shade);
            }

            c.Restore();
            using var under = Line(SkinLine, .9f);
            c.DrawPath(TurnedLine(1.05f,
                Side(side, X(.2f), Bottom(.2f) + .9f, X(.5f), Bottom(.5f) + 1, X(.85f), Bottom(.85f) + .9f)), under);
        }
        using (var fill = Fill(Pal.Hex(0x1C0E0C)))
        {
            c.DrawPath(Turned(1.05f, Side(side, lid.ToArray())), fill);
        }

        using var crease = Line(SkinLine.Fade(.8f), .9f);
        c.DrawPath(TurnedLine(1.05f, Side(side, X(.12f), Top(.2f) - 3.2f, X(.5f), Top(.5f) - 3.8f, X(.98f), Top(.8f) - 3.4f)),
            crease);
    }

    void PaintIris(float x, float y, float r)
    {
        var color = Pal.Hex(g.EyeColor);
        using (var iris = Fill(color))
        {
            c.DrawCircle(x, y, r, iris);
        }

        using (var glow = Fill(Pal.Lighten(color, .4f)))
        {
            c.DrawOval(x, y + r * .5f, r * .6f, r * .4f, glow);
        }

        using (var pupil = Fill(Pal.Ink))
        {
            c.DrawCircle(x, y, r * .5f, pupil);
        }

        using var light = Fill(SKColors.White);
        c.DrawCircle(x - r * .35f, y - r * .4f, r * .3f, light);
    }

    void PaintBrow(BrowShape brow, int side)
    {
        int n = brow.Line.Length / 3;
        float weight =
            g.Female ? .75f
            : g.Age == Age.Young ? .85f
            : 1;
        var points = new float[n * 4];
        for (int i = 0; i < n; i++)
        {
            float t = i / (n - 1f),
                x = brow.Line[i * 3],
                y = brow.Line[i * 3 + 1] + g.Anger * (3 - 5.2f * t),
                half = brow.Line[i * 3 + 2] * weight;
            (points[i * 2], points[i * 2 + 1]) = (x, y - half);
            int back = 2 * n - 1 - i;
            (points[back * 2], points[back * 2 + 1]) = (x, y + half);
        }
        var color = g.GreyHaired ? Pal.Hex(0xCFC8BD) : Pal.Darken(_hair, .25f);
        using (var fill = Fill(color))
        {
            c.DrawPath(Turned(1.1f, Side(side, points)), fill);
        }

        if (!brow.Tufted)
        {
            return;
        }

        using var tuft = Line(color, 2.2f);
        for (int i = 0; i < 5; i++)
        {
            c.DrawPath(TurnedLine(1.1f, Side(side, 10 + i * 6, -13 - i * 1.2f - g.Anger * i * .4f, 13 + i * 6.6f,
                -20.5f - i * .8f - g.Anger * i * .4f)), tuft);
        }
    }

    void Frown()
    {
        using var line = Line(SkinLine, 1.3f);
        c.DrawPath(TurnedLine(1.2f, -3, -17, -2, -9), line);
        c.DrawPath(TurnedLine(1.2f, 4, -16, 3, -9), line);
    }

    void PaintMouth(MouthShape mouth)
    {
        using var lips = Turned(1.25f, mouth.Lips);
        var lipColor = mouth.Painted
            ? Pal.Hex(g.Age == Age.Old ? 0xA84A44u : 0xC22F38u)
            : Pal.Mix(skin, Pal.Hex(g.Female ? 0xB8303Au : 0x9C3A30u), g.Female ? .62f : .45f);
        using (var fill = Fill(mouth.Teeth != null && !mouth.Painted ? Pal.Hex(0x5A1212) : lipColor))
        {
            c.DrawPath(lips, fill);
        }

        if (mouth.Teeth != null)
        {
            using var teeth = Fill(Pal.Hex(0xFFF8EA));
            c.DrawPath(Turned(1.25f, mouth.Teeth), teeth);
            using var edge = Line(mouth.Painted ? Pal.Hex(0x7A1420) : Pal.Ink, mouth.Painted ? .9f : 1.3f);
            c.DrawPath(lips, edge);
        }
        if (mouth.Line != null)
        {
            using var line = Line(Pal.Hex(mouth.Painted ? 0x5A1018u : 0x40130Fu), mouth.Painted ? 1.2f : 2);
            c.DrawPath(TurnedLine(1.25f, mouth.Line), line);
        }
        using var shadow = Fill(Pal.Darken(skin, .3f).Fade(.5f));
        if (!mouth.Painted)
        {
            c.DrawPath(Turned(1.2f, -7, 42.5f, 0, 43.6f, 7, 42.5f, 0, 46), shadow);
        }
    }

    void EyePatch()
    {
        int s = FarSide;
        using (var strap = Line(Pal.Hex(0x1E1412), 3.4f))
        {
            c.DrawPath(TurnedLine(.9f, Side(s, 44, -16, 20, -14, -10, -28, -42, -40)), strap);
        }

        using var patch = Turned(1.05f, Side(s, 7, -10, 20, -13, 32, -9, 31, 5, 19, 11, 9, 5));
        PaperShape(c, patch, Pal.Hex(0x3A2A28), 2.4f, .3f, .35f, 1.3f);
    }

    /// <summary>two strips of cloth crossed on the cheek</summary>
    void Bandage()
    {
        foreach (int slant in BothSides)
        {
            using var strip = Turned(1.1f, 14, 15 - slant * 7, 18, 10 - slant * 7, 35, 14 + slant * 6, 31, 19 + slant * 6);
            PaperShape(c, strip, Pal.Hex(0xE9D6AE), 1.2f, .25f, .2f, 1.1f);
        }
    }

    /// <summary>round crystal lenses on a cord</summary>
    void Glasses()
    {
        using var glass = Fill(Pal.Hex(0xDDF2F6, .28f));
        using var edge = Line(Pal.Ink, 4);
        using var rim = Line(_trim, 2.2f);
        using var shine = Line(SKColors.White.Fade(.85f), 2);
        foreach (int s in BothSides)
        {
            float x = TurnX(s * 19.5f, 1.15f);
            c.DrawCircle(x, -1, 15, glass);
            foreach (var pen in new[] { edge, rim })
            {
                c.DrawCircle(x, -1, 15, pen);
            }

            c.DrawArc(new SKRect(x - 10, -11, x + 10, 9), 200, 50, false, shine);
        }
        foreach (var pen in new[] { edge, rim })
        {
            c.DrawPath(TurnedLine(1.3f, -4.6f, -3, 0, -5, 4.6f, -3), pen);
        }
    }

    /// <summary>red lacquer over brow and one cheek, the eyes cut out</summary>
    void HalfMask()
    {
        using var outline = Turned(1, 0, -40, 26, -37, 41, -22, 42, 2, 36, 16, 20, 14, 10, 8, 5, 18, -4, 20, -8, 9, -22, 12, -36,
            16, -42, 2, -41, -22, -26, -37);
        using var left = Turned(1.05f, -31, -2, -20, -8, -8, 1, -19, 6);
        using var right = Turned(1.05f, 31, -2, 20, -8, 8, 1, 19, 6);
        using var eyes = left.Op(right, SKPathOp.Union);
        using var mask = outline.Op(eyes, SKPathOp.Difference);
        PaperShape(c, mask, Pal.Hex(0xB4241C), 3, .35f, .5f, 1.6f);
        using var gold = Line(Pal.Gold, 1.8f);
        c.DrawPath(TurnedLine(1, -34, -24, -18, -20, -6, -12), gold);
        c.DrawPath(TurnedLine(1, 34, -24, 18, -20, 6, -12), gold);
        c.DrawPath(TurnedLine(1.1f, 0, -34, 0, -16), gold);
    }

    /// <summary>cloth over nose and mouth</summary>
    void Mask()
    {
        var cloth = Pal.Darken(_cape, .25f);
        using (var mask = Turned(.9f, 0, 6, 16, 9, 38, 2, 41, 14, 34, 36, 18, 54, 0, 66, -18, 54, -34, 36, -41, 14,
            -38, 2, -16, 9))
        {
            PaperShape(c, mask, cloth, 4, .3f, .3f, 1.6f);
        }

        using var fold = Line(Pal.Darken(cloth, .4f), 1.6f);
        c.DrawPath(TurnedLine(1.1f, -32, 14, -8, 24, 12, 22, 33, 13), fold);
        c.DrawPath(TurnedLine(1.1f, -24, 34, 0, 40, 24, 33), fold);
    }
}
