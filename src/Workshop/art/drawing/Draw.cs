using SkiaSharp;

namespace Workshop;

public static class Draw
{
    public static SKPaint Fill(SKColor c) => new() { Color = c, IsAntialias = true };

    public static SKPaint Line(SKColor c, float w) =>
        new()
        {
            Color = c,
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = w,
            StrokeJoin = SKStrokeJoin.Round,
            StrokeCap = SKStrokeCap.Round,
        };

    public static SKShader Linear(SKPoint a, SKPoint b, params SKColor[] c) =>
        SKShader.CreateLinearGradient(a, b, c, SKShaderTileMode.Clamp);

    public static SKShader Vertical(SKRect r, params SKColor[] c) => Linear(new(0, r.Top), new(0, r.Bottom), c);

    public static SKShader Diagonal(SKRect r, params SKColor[] c) => Linear(new(r.Left, r.Top), new(r.Right, r.Bottom), c);

    public static SKShader Radial(float x, float y, float r, params SKColor[] c) =>
        SKShader.CreateRadialGradient(new(x, y), r, c, SKShaderTileMode.Clamp);

    public static SKPaint Shaded(SKShader s) => new() { Shader = s, IsAntialias = true };

    public static SKPaint Blur(SKColor c, float s) =>
        new()
        {
            Color = c,
            IsAntialias = true,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, s),
        };

    public static SKRect Box(float x, float y, float w, float h) => new(x, y, x + w, y + h);

    public static SKRect Inset(SKRect r, float d) => new(r.Left + d, r.Top + d, r.Right - d, r.Bottom - d);

    public static SKPath RoundBox(SKRect r, float rad)
    {
        var p = new SKPath();
        p.AddRoundRect(r, rad, rad);
        return p;
    }

    /// <summary>chamfered ("cut paper") rectangle: the signature silhouette of all frames</summary>
    public static SKPath Cut(SKRect r, float k)
    {
        var p = new SKPath();
        p.MoveTo(r.Left + k, r.Top);
        p.LineTo(r.Right - k, r.Top);
        p.LineTo(r.Right, r.Top + k);
        p.LineTo(r.Right, r.Bottom - k);
        p.LineTo(r.Right - k, r.Bottom);
        p.LineTo(r.Left + k, r.Bottom);
        p.LineTo(r.Left, r.Bottom - k);
        p.LineTo(r.Left, r.Top + k);
        p.Close();
        return p;
    }

    public static SKPath Polygon(params float[] v)
    {
        var p = new SKPath();
        p.MoveTo(v[0], v[1]);
        for (int i = 2; i < v.Length; i += 2)
        {
            p.LineTo(v[i], v[i + 1]);
        }

        p.Close();
        return p;
    }

    /// <summary>Catmull-Rom smooth path</summary>
    public static SKPath Smooth(bool closed, params float[] v)
    {
        int n = v.Length / 2;
        var p = new SKPath();
        SKPoint P(int i)
        {
            if (closed)
            {
                i = (i % n + n) % n;
            }
            else
            {
                i = Math.Clamp(i, 0, n - 1);
            }

            return new(v[i * 2], v[i * 2 + 1]);
        }
        p.MoveTo(P(0));
        int m = closed ? n : n - 1;
        for (int i = 0; i < m; i++)
        {
            var a = P(i - 1);
            var b = P(i);
            var c = P(i + 1);
            var d = P(i + 2);
            const float t = 1 / 6f;
            p.CubicTo(b.X + (c.X - a.X) * t, b.Y + (c.Y - a.Y) * t, c.X - (d.X - b.X) * t, c.Y - (d.Y - b.Y) * t, c.X, c.Y);
        }
        if (closed)
        {
            p.Close();
        }

        return p;
    }

    /// <summary>a soft band along a centre line, given as x, y, half width triples: limbs, straps, brush strokes</summary>
    public static SKPath Ribbon(params float[] line)
    {
        int n = line.Length / 3;
        var points = new float[n * 4];
        for (int i = 0; i < n; i++)
        {
            int a = Math.Max(0, i - 1) * 3,
                b = Math.Min(n - 1, i + 1) * 3;
            float dx = line[b] - line[a],
                dy = line[b + 1] - line[a + 1],
                half = line[i * 3 + 2] / MathF.Max(.001f, MathF.Sqrt(dx * dx + dy * dy));
            int back = 2 * n - 1 - i;
            (points[i * 2], points[i * 2 + 1]) = (line[i * 3] - dy * half, line[i * 3 + 1] + dx * half);
            (points[back * 2], points[back * 2 + 1]) = (line[i * 3] + dy * half, line[i * 3 + 1] - dx * half);
        }
        return Smooth(true, points);
    }

    static SKColorFilter GrayF(float a) => SKColorFilter.CreateColorMatrix(
        new float[] { .6f, .6f, .6f, 0, -.35f, .6f, .6f, .6f, 0, -.35f, .6f, .6f, .6f, 0, -.35f, 0, 0, 0, 0, a });

    /// <summary>paper grain, always applied last inside a clip</summary>
    public static void Grain(SKCanvas c, SKPath? clip, float a = .22f, float f = .7f, int seed = 3, float fy = 0)
    {
        if (Ui.Plain)
        {
            return;
        }

        c.Save();
        if (clip != null)
        {
            c.ClipPath(clip, SKClipOperation.Intersect, true);
        }

        using var p = new SKPaint
        {
            Shader = SKShader.CreatePerlinNoiseFractalNoise(f, fy == 0 ? f : fy, 3, seed),
            ColorFilter = GrayF(a),
            BlendMode = SKBlendMode.SoftLight,
        };
        c.DrawPaint(p);
        c.Restore();
    }

    /// <summary>
    /// the one shading rule for 2D shapes: ink edge heavier bottom-right, gradient, plum crescent bottom-right,
    /// warm crescent top-left
    /// </summary>
    public static void PaperShape(
        SKCanvas c,
        SKPath p,
        SKColor col,
        float s = 3,
        float shade = .32f,
        float hi = .22f,
        float ink = 1.3f,
        float grad = .12f,
        SKColor? inkCol = null,
        float sx = float.NaN,
        float sy = float.NaN
    )
    {
        if (float.IsNaN(sx))
        {
            sx = s;
            sy = s;
        }
        var b = p.Bounds;
        if (ink > 0)
        {
            c.Save();
            c.Translate(ink * .3f, ink * .45f);
            using var k = Line(inkCol ?? Pal.Darken(Pal.Mix(col, Pal.Ink, .78f), .1f), ink * 2);
            c.DrawPath(p, k);
            c.Restore();
        }
        using (var f = Shaded(Diagonal(b, Pal.Lighten(col, grad), col, Pal.Darken(col, grad))))
        {
            c.DrawPath(p, f);
        }

        c.Save();
        c.ClipPath(p, SKClipOperation.Intersect, true);
        using var inv = new SKPath(p);
        inv.FillType = SKPathFillType.InverseWinding;
        if (shade > 0)
        {
            c.Save();
            c.Translate(-sx, -sy);
            using var q = Fill(Pal.Darken(col, shade + .12f));
            q.BlendMode = SKBlendMode.SrcOver;
            c.DrawPath(inv, q);
            c.Restore();
        }
        if (hi > 0)
        {
            c.Save();
            c.Translate(Math.Max(.8f, sx * .35f), Math.Max(.8f, sy * .35f));
            using var q = Fill(Pal.Lighten(col, .55f).Fade(hi * 2.2f));
            c.DrawPath(inv, q);
            c.Restore();
        }
        c.Restore();
    }

    public static readonly SKColor[] GoldRamp = { Pal.GoldHi, Pal.Gold, Pal.GoldLo, Pal.Hex(0xF3CE78), Pal.Hex(0x8A5420) };

    public static SKColor[] Ramp(SKColor m) =>
        m == Pal.Quality[6]
            ? new[] { Pal.Hex(0xFFC890), Pal.Hex(0xE8382A), Pal.Hex(0x8E1410), Pal.Hex(0xF05A38), Pal.Hex(0x6B0E0C) }
            : new[] { Pal.Lighten(m, .7f), Pal.Lighten(m, .15f), Pal.Darken(m, .35f), Pal.Lighten(m, .35f), Pal.Darken(m, .5f) };

    public static void Rim(SKCanvas c, SKPath p, float w, SKColor? metal = null, float ink = 1.2f)
    {
        var b = p.Bounds;
        var ramp = metal == null ? GoldRamp : Ramp(metal.Value);
        using var k = Line(Pal.Ink.Fade(.9f), w + ink * 2);
        k.StrokeJoin = SKStrokeJoin.Miter;
        c.DrawPath(p, k);
        using var g = Line(SKColors.White, w);
        g.StrokeJoin = SKStrokeJoin.Miter;
        g.Shader = Linear(new(b.Left, b.Top), new(b.Left + b.Width * .25f, b.Bottom), ramp);
        c.DrawPath(p, g);
        if (w > 1.6f)
        {
            c.Save();
            c.Translate(-w * .12f, -w * .2f);
            using var h = Line((metal == null ? Pal.GoldHi : Pal.Lighten(metal.Value, .75f)).Fade(.75f), w * .22f);
            h.StrokeJoin = SKStrokeJoin.Miter;
            c.DrawPath(p, h);
            c.Restore();
        }
    }

    public static void Shadow(SKCanvas c, SKPath p, float dy = 4, float s = 6, float a = .55f)
    {
        c.Save();
        c.Translate(0, dy);
        using var q = Blur(SKColors.Black.Fade(a), s);
        c.DrawPath(p, q);
        c.Restore();
    }

    public static float Measure(string text, float size, SKTypeface face)
    {
        using var font = new SKFont(face, size);
        return font.MeasureText(text);
    }

    /// <summary>the size at which a text fits a width: never below four fifths</summary>
    public static float Fit(string text, float width, float size, SKTypeface face) =>
        size * Math.Clamp(width / Measure(text, size, face), .8f, 1);

    public static float Text(
        SKCanvas c, string t, float x, float y, float size, SKTypeface f, SKColor col,
        int align = 0, SKColor? outline = null, float ow = 0, SKColor[]? grad = null, float shadow = 0, float track = 0)
    {
        if (t == "")
        {
            return 0;
        }

        using var font = new SKFont(f, size)
        {
            Subpixel = true,
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
        };
        float w = font.MeasureText(t) + track * Math.Max(0, t.Length - 1);
        float x0 =
            align == 0 ? x
            : align == 1 ? x - w / 2
            : x - w;
        using var path = new SKPath();
        if (track == 0)
        {
            using var tp = font.GetTextPath(t, new SKPoint(x0, y));
            path.AddPath(tp);
        }
        else
        {
            float cx = x0;
            foreach (var ch in t)
            {
                using var tp = font.GetTextPath(ch.ToString(), new SKPoint(cx, y));
                path.AddPath(tp);
                cx += font.MeasureText(ch.ToString()) + track;
            }
        }
        if (shadow > 0)
        {
            c.Save();
            c.Translate(0, shadow);
            using var s = Blur(SKColors.Black.Fade(.6f), shadow * .7f);
            c.DrawPath(path, s);
            c.Restore();
        }
        if (ow > 0)
        {
            using var o = Line(outline ?? Pal.Ink, ow * 2);
            c.DrawPath(path, o);
        }
        using var p = Fill(col);
        if (grad != null)
        {
            p.Shader = Vertical(new SKRect(0, y - size * .82f, 1, y + size * .1f), grad);
        }

        c.DrawPath(path, p);
        return w;
    }
}
