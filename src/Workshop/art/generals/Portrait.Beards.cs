using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Beards and moustaches.</summary>
public partial class Portrait
{
    SKColor BeardC => g.GreyHaired ? _hair : Pal.Lighten(_hair, .05f);

    void Strands(SKPath clip, float x0, float x1, float y0, float y1, float end, int n, SKColor col)
    {
        c.Save();
        c.ClipPath(clip, SKClipOperation.Intersect, true);
        for (int i = 0; i < n; i++)
        {
            float t = i / (n - 1f) * 2 - 1;
            using var l = Line((i % 2 == 0 ? Pal.Lighten(col, .38f) : Pal.Darken(col, .5f)).Fade(.75f), i % 2 == 0 ? 1.2f : 1.8f);
            c.DrawPath(Smooth(false, TurnX(x0 + (x1 - x0) * (t + 1) / 2, 1), y0,
                TurnX((x0 + (x1 - x0) * (t + 1) / 2) * .95f, .9f), (y0 + y1) / 2, TurnX(t * end, .7f), y1), l);
        }
        c.Restore();
    }

    void Stache(float w, float droop, float th = 1)
    {
        foreach (int s in BothSides)
        {
            using var m = Turned(1.25f,
                Side(s, .5f, 24.5f, 7, 23.5f, 15, 27, w, 31 + droop, w - 3, 33 + droop, 13, 31 + 2 * th, 5, 30.5f + th, .5f, 29));
            PaperShape(c, m, BeardC, 1.8f, .35f, .35f, 1);
        }
    }

    void PaintBeard()
    {
        if (HairTables.Beards.TryGetValue(g.Beard, out var shape))
        {
            Paste(shape.Pieces);
            if (shape.MoustacheWidth > 0)
            {
                Stache(shape.MoustacheWidth, shape.Droop, shape.Thick);
            }

            return;
        }
        var b = BeardC;
        switch (g.Beard)
        {
            case Beard.Bushy:
                {
                    var h = new List<float>();
                    float[] baseP = { 0, 40, 13, 38, 22, 30, 33, 10, 39, -10 };
                    h.AddRange(baseP);
                    for (int i = 0; i <= 12; i++)
                    {
                        float a = MathF.PI * (-.06f + .56f * i / 12f),
                            rr = (i % 2 == 0 ? 1.22f : .98f);
                        h.Add(47 * MathF.Cos(a) * rr);
                        h.Add(6 + 58 * MathF.Sin(a) * rr);
                    }
                    h[^2] = 0;
                    var v = Symmetric(h.ToArray());
                    for (int i = 0; i < v.Length; i += 2)
                    {
                        v[i] = TurnX(v[i], .9f);
                    }

                    using var p = Polygon(v);
                    PaperShape(c, p, b, 4, .35f, .25f, 1.7f);
                    Strands(p, -40, 40, 20, 84, 60, 17, b);
                    Stache(27, -3, 2.6f);
                }
                break;
            case Beard.Goatee:
                using (var p = Turned(1.15f, Symmetric(0, 43, 7, 43, 10, 50, 7, 66, 0, 80)))
                {
                    PaperShape(c, p, b, 2.5f, .35f, .3f, 1.2f);
                    Strands(p, -6, 6, 44, 78, 2, 5, b);
                }
                Stache(20, 9, .4f);
                break;
            case Beard.Whisker:
                Stache(27, -5, 1.2f);
                using (var p = Turned(1.15f, Symmetric(0, 43.5f, 5, 44, 6, 50, 0, 57)))
                {
                    PaperShape(c, p, b, 1.6f, .3f, .3f, 1);
                }

                break;
            case Beard.Short:
                using (var p = Turned(.8f,
                    Symmetric(0, 41, 13, 39.5f, 21, 31, 32, 14, 40, -10, 42, 8, 39, 32, 27, 54, 11, 66, 0, 68)))
                {
                    PaperShape(c, p, b, 3, .3f, .25f, 1.5f);
                    Strands(p, -34, 34, 20, 68, 20, 13, b);
                }
                Stache(18, 5, 1);
                break;
            case Beard.Sage:
                using (var p = Turned(1f, Symmetric(0, 42, 12, 41, 20, 46, 24, 70, 18, 104, 9, 136, 0, 150)))
                {
                    PaperShape(c, p, b, 4, .25f, .3f, 1.5f);
                    Strands(p, -18, 18, 44, 148, 5, 11, b);
                }
                Stache(25, 26, .8f);
                break;
        }
    }
}
