using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>
/// Paper-cut generals. Coordinates: face centre (0,0), half width about 41, chin at y 56;
/// the full figure stands on y 505. The files Portrait.*.cs hold one body part each.
/// </summary>
public partial class Portrait
{
    const float FullTurn = 9;
    readonly General g;
    readonly float _turn;
    readonly SKColor skin,
        _hair,
        _arm,
        _cape,
        _trim;
    readonly Random _rnd;
    SKCanvas c;

    Portrait(SKCanvas canvas, General general)
    {
        c = canvas;
        g = general;
        _turn = g.Turn * FullTurn;
        skin = Pal.Hex(g.Skin);
        _hair = Pal.Hex(g.HairColor);
        _arm = Pal.Hex(g.ArmorColor);
        _cape = Pal.Hex(g.Cape);
        _trim = Pal.Hex(
            g.Risen || g.Quality >= 5 ? 0xF2C353u
            : g.Quality >= 3 ? 0xD9B36Bu
            : 0xB5ADA0u
        );
        _rnd = new Random(g.Name.Aggregate(7, (a, b) => a * 31 + b));
    }

    /// <summary>-1 when the far shoulder is on the left, 1 when it is on the right</summary>
    int FarSide => g.Turn > 0 ? -1 : 1;

    // Shapes follow the turn of the head: the nearer to the middle and to the viewer, the more a point moves.
    float TurnX(float x, float depth = 1) => x + _turn * depth * MathF.Sqrt(Math.Max(0, 1 - x * x / (60f * 60f)));

    float[] TurnAll(float depth, float[] points)
    {
        var turned = (float[])points.Clone();
        for (int i = 0; i < turned.Length; i += 2)
        {
            turned[i] = TurnX(turned[i], depth);
        }

        return turned;
    }

    SKPath Turned(float depth, params float[] points) => Smooth(true, TurnAll(depth, points));

    SKPath TurnedLine(float depth, params float[] points) => Smooth(false, TurnAll(depth, points));

    /// <summary>closed symmetric shape from its right half, top to bottom</summary>
    static float[] Symmetric(params float[] half)
    {
        var points = new List<float>(half);
        for (int i = half.Length / 2 - 1; i >= 0; i--)
        {
            if (Math.Abs(half[i * 2]) <= .01f)
            {
                continue;
            }

            points.Add(-half[i * 2]);
            points.Add(half[i * 2 + 1]);
        }
        return points.ToArray();
    }

    /// <summary>the points as given for side 1, mirrored for side -1</summary>
    static float[] Side(int side, params float[] points)
    {
        var mirrored = (float[])points.Clone();
        if (side < 0)
        {
            for (int i = 0; i < mirrored.Length; i += 2)
            {
                mirrored[i] = -mirrored[i];
            }
        }

        return mirrored;
    }

    /// <summary>one sheet of paper: everything drawn inside casts one small shadow on what lies below</summary>
    void Layer(Action paint, float drop = 3, float soft = 3, float alpha = .5f)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = c;
        c = recorder.BeginRecording(canvas.LocalClipBounds);
        paint();
        c = canvas;
        using var sheet = recorder.EndRecording();
        if (sheet.ApproximateOperationCount > 0)
        {
            Shadow(sheet, drop, soft, Pal.Hex(0x12060E, alpha));
            c.DrawPicture(sheet);
        }
    }

    /// <summary>
    /// Blurred in a size at which it is still smooth, and no larger than it has to be:
    /// the canvas' own filter takes ten times as long as all else.
    /// </summary>
    void Shadow(SKPicture sheet, float drop, float soft, SKColor tint)
    {
        const float blur = 1.8f;
        const int reach = 6;
        float fine = blur / soft;
        var box = c.LocalClipBounds;
        var size = new SKImageInfo((int)MathF.Ceiling(box.Width * fine) + 2 * reach, (int)MathF.Ceiling(box.Height * fine) + 2 * reach,
            SKColorType.Alpha8);
        using var shape = SKSurface.Create(size);
        shape.Canvas.Translate(reach, reach);
        shape.Canvas.Scale(fine);
        shape.Canvas.Translate(-box.Left, -box.Top);
        shape.Canvas.DrawPicture(sheet);
        using var hard = shape.Snapshot();
        var ink = Painted(hard);
        if (ink.IsEmpty)
        {
            return;
        }

        ink.Inflate(reach, reach);
        using var softened = SKSurface.Create(new SKImageInfo(ink.Width, ink.Height, SKColorType.Alpha8));
        using (var brush = Blur(SKColors.Black, blur))
        {
            softened.Canvas.DrawImage(hard, -ink.Left, -ink.Top, brush);
        }

        using var shadow = softened.Snapshot();
        using var paint = Fill(tint);
        c.DrawImage(shadow, SKRect.Create(box.Left + (ink.Left - reach) / fine + 1.5f, box.Top + (ink.Top - reach) / fine + drop,
            ink.Width / fine, ink.Height / fine), new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    /// <summary>The part of a picture of one byte a pixel in which there is anything.</summary>
    static SKRectI Painted(SKImage shape)
    {
        using var pixels = shape.PeekPixels();
        var all = pixels.GetPixelSpan();
        int left = pixels.Width, right = 0, top = pixels.Height, bottom = 0;
        for (int y = 0; y < pixels.Height; y++)
        {
            var row = all.Slice(y * pixels.RowBytes, pixels.Width);
            int first = row.IndexOfAnyExcept((byte)0);
            if (first >= 0)
            {
                (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept((byte)0) + 1));
                (top, bottom) = (Math.Min(top, y), y + 1);
            }
        }

        return new SKRectI(left, top, Math.Max(left, right), Math.Max(top, bottom));
    }

    /// <summary>Head to belt; without a ground it is cut out.</summary>
    public static void Bust(SKCanvas c, SKRect r, General g, bool ground = true)
    {
        var p = new Portrait(c, g);
        c.Save();
        c.ClipRect(r, SKClipOperation.Intersect, true);
        if (ground)
        {
            p.Back(r);
        }

        float s = r.Width / 214f,
            tall = Math.Max(0, HatTables.Height(g.Headgear) - 128);
        c.Translate(r.MidX - g.Turn * 3 * s, r.Top + r.Width * .665f + MathF.Min(18, tall * .6f) * s);
        c.Scale(s * Math.Max(.88f, 1 - tall * .003f));
        p.PaintBust();
        c.Restore();
    }

    void Back(SKRect r)
    {
        var f = Pal.Faction[g.Faction];
        var q = Pal.Quality[g.Quality];
        float cx = r.MidX,
            cy = r.Top + r.Height * .4f,
            R = r.Width;
        using (var b = Shaded(Radial(cx, cy, R * 1.05f, Pal.Lighten(Pal.Mix(f, q, .45f), .42f), Pal.Mix(f, q, .25f),
            Pal.Darken(f, .62f))))
        {
            c.DrawRect(r, b);
        }

        if (g.Quality >= 4)
        {
            using var ray = Fill(Pal.Hex(0xFFF0C0, g.Quality >= 5 ? .2f : .1f));
            for (int i = 0; i < 18; i++)
            {
                float a = i * MathF.PI / 9 + .1f;
                c.DrawPath(Polygon(cx, cy, cx + 2 * R * MathF.Cos(a - .07f), cy + 2 * R * MathF.Sin(a - .07f),
                    cx + 2 * R * MathF.Cos(a + .07f), cy + 2 * R * MathF.Sin(a + .07f)), ray);
            }
        }
        if (g.Risen)
        {
            Halo(cx, cy, R * .4f);
        }
        else if (g.Quality >= 5)
        {
            using var h = Line(Pal.Hex(0xFFE9A8, .7f), R * .012f);
            c.DrawCircle(cx, cy, R * .43f, h);
            using var h2 = Line(Pal.Hex(0xFFE9A8, .3f), R * .035f);
            c.DrawCircle(cx, cy, R * .47f, h2);
        }
        if (g.Quality >= 5)
        {
            for (int i = 0; i < 26; i++)
            {
                float x = r.Left + (float)_rnd.NextDouble() * R,
                    y = r.Top + (float)_rnd.NextDouble() * r.Height * .8f,
                    z = R * (.004f + .009f * (float)_rnd.NextDouble());
                using var em = Fill(Pal.Hex(0xFFE9A0, .35f + .5f * (float)_rnd.NextDouble()));
                c.DrawPath(Polygon(x, y - z * 1.6f, x + z, y, x, y + z * 1.6f, x - z, y), em);
            }
        }

        for (int l = 0; l < 2; l++) // paper-cut clouds
        {
            using var cl = Fill(Pal.Darken(f, .3f + .22f * l).Fade(.75f));
            float y = r.Top + r.Height * (.62f + .14f * l);
            for (int i = -1; i < 6; i++)
            {
                float x = r.Left + (i * .24f + l * .1f + (float)_rnd.NextDouble() * .05f) * R,
                    rr = R * (.1f + (float)_rnd.NextDouble() * .05f);
                c.DrawCircle(x, y, rr, cl);
                using var sp = Line(Pal.Lighten(f, .35f).Fade(.35f), R * .008f);
                c.DrawArc(new SKRect(x - rr * .6f, y - rr * .6f, x + rr * .6f, y + rr * .6f), 150, 250, false, sp);
                c.DrawArc(new SKRect(x - rr * .3f, y - rr * .3f, x + rr * .3f, y + rr * .3f), 330, 250, false, sp);
            }
            c.DrawRect(new SKRect(r.Left, y, r.Right, r.Bottom), cl);
        }
    }

    /// <summary>one petal of the halo, pointing up from 0, 0: flame, wave, leaf, star, ring</summary>
    static readonly float[][] Petals =
    {
        new[] { -6, 0, -9, -12, -2, -20, -4, -34, 8, -22, 6, -10, 7f, 0 },
        new[] { -8, 0, -6, -16, 4, -24, 14, -16, 8, -16, 4, -10, 8f, 0 },
        new[] { -2, 0, -9, -14, 0, -34, 9, -14, 2f, 0 },
        new[] { -7, 0, -3, -12, 0, -38, 3, -12, 7f, 0 },
        new[] { -5, 0, -5, -12, 0, -18, 5, -12, 5f, 0 },
    };

    /// <summary>ring of the kingdom's sign behind a star-up form</summary>
    void Halo(float x, float y, float r)
    {
        using (var glow = Blur(Pal.Hex(0xFFE08A, .55f), r * .12f))
        {
            glow.Style = SKPaintStyle.Stroke;
            glow.StrokeWidth = r * .3f;
            c.DrawCircle(x, y, r * 1.1f, glow);
        }
        const int petals = 20;
        float size = r / 62;
        for (int i = 0; i < petals; i++)
        {
            c.Save();
            c.Translate(x, y);
            c.RotateDegrees(i * 360f / petals);
            c.Translate(0, -r * 1.06f);
            c.Scale(i % 2 == 0 ? size : size * .66f);
            using var petal = Smooth(true, Petals[g.Faction]);
            PaperShape(c, petal, i % 2 == 0 ? Pal.Hex(0xF6C858) : Pal.Lighten(Pal.Faction[g.Faction], .25f), 1.6f,
                .3f, .4f, 1.2f);
            c.Restore();
        }
        using (var edge = Line(Pal.Hex(0x5A2E10), r * .075f))
        {
            c.DrawCircle(x, y, r * 1.05f, edge);
        }

        using var ring = Line(Pal.Hex(0xF9D878), r * .05f);
        c.DrawCircle(x, y, r * 1.05f, ring);
    }

    void PaintBust()
    {
        Layer(() => Carry(On.Back));
        Layer(WeaponBehindShoulder);
        Layer(BackHair);
        Layer(Body, 4, 4);
        Layer(() => Carry(On.Chest));
        PaintHead();
        Layer(FanInFront, 3, 3);
        Layer(() => HoldUp(g.Extras.Contains(Extra.Shield) ? new(-FarSide * 78, 120) : new(-FarSide * 62, 122)), 3, 3);
    }

    void Carry(On where)
    {
        foreach (var extra in g.Extras)
        {
            if (ExtraTables.All[extra] is var burden && burden.Where == where)
            {
                Paste(burden.Pieces, where == On.Hair ? null : 0);
            }
        }
    }

    /// <summary>what the free hand shows</summary>
    void HoldUp(SKPoint hand)
    {
        if (!HandFull)
        {
            return;
        }

        c.Save();
        c.Translate(hand.X, hand.Y);
        Carry(On.Hand);
        c.Restore();
        if (!g.Extras.Contains(Extra.Shield))
        {
            Fist(hand.X, hand.Y);
        }
    }

    bool HandFull => g.Extras.Any(extra => ExtraTables.All[extra].Where == On.Hand);

    void PaintHead()
    {
        c.Save();
        c.RotateDegrees(g.Turn * 2.5f, 0, 60);
        Layer(Head);
        if (g.Beard is not Beard.None)
        {
            Layer(PaintBeard, 3, 2.5f);
        }

        Layer(FrontHair, 2.5f, 2);
        Layer(PaintHeadgear, 3, 2.5f);
        Layer(() => Carry(On.Hair), 2, 2);
        c.Restore();
    }
}
