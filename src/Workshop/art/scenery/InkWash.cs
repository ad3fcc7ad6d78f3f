using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Ink-wash landscapes: the quiet ground behind full figures, maps and title screens.</summary>
public static class InkWash
{
    static readonly SKColor Ink = Pal.Hex(0x2E3A40);

    /// <summary>warm paper with a soft light in the middle</summary>
    public static void Paper(SKCanvas c, SKRect r, uint top = 0xDDE3DA, uint bottom = 0xF3E4C4)
    {
        using (var wash = Shaded(Vertical(r, Pal.Hex(top), Pal.Hex(bottom))))
        {
            c.DrawRect(r, wash);
        }

        using (var glow = Shaded(Radial(r.MidX, r.Top + r.Height * .42f, r.Width * .6f, Pal.Hex(0xFFF6DE, .85f),
            Pal.Hex(0xFFF6DE, 0))))
        {
            c.DrawRect(r, glow);
        }

        using var clip = new SKPath();
        clip.AddRect(r);
        Grain(c, clip, .45f, .03f, 7, .5f);
        Grain(c, clip, .3f, .8f, 5);
    }

    public static void Sun(SKCanvas c, float x, float y, float r, uint color = 0xC8402C)
    {
        using (var halo = Shaded(Radial(x, y, r * 2.4f, Pal.Hex(color, .25f), Pal.Hex(color, 0))))
        {
            c.DrawCircle(x, y, r * 2.4f, halo);
        }

        using var disc = Shaded(Vertical(new SKRect(x - r, y - r, x + r, y + r), Pal.Hex(color, .92f), Pal.Hex(color, .55f)));
        c.DrawCircle(x, y, r, disc);
    }

    /// <summary>one range of steep peaks fading into mist at its foot; an island sinks to nothing at both ends</summary>
    public static void Ridge(
        SKCanvas c, SKRect r, int seed, float foot, float height, float strength, SKColor? tint = null, bool island = false)
    {
        var random = new Random(seed);
        var color = tint ?? Ink;
        int peaks = (int)(r.Width / (height * .9f)) + 3;
        var tops = Enumerable
            .Range(0, peaks)
            .Select(i => (X: r.Left + (i + random.NextSingle() * .8f - .4f) * r.Width / (peaks - 1),
                H: height * (.35f + .65f * random.NextSingle()), W: height * (.22f + .25f * random.NextSingle())))
            .ToArray();
        float Shore(float x) => island ? MathF.Pow(MathF.Sin(MathF.PI * Math.Clamp((x - r.Left) / r.Width, 0, 1)), .55f) : 1;
        float Y(float x) => foot - Shore(x) * tops.Max(p => p.H / (1 + MathF.Pow(MathF.Abs(x - p.X) / p.W, 2.1f)))
            - height * .02f * MathF.Sin(x * .21f + seed) - height * .012f * MathF.Sin(x * .57f);

        using var ridge = new SKPath();
        ridge.MoveTo(r.Left, foot);
        for (float x = r.Left; x <= r.Right; x += 3)
        {
            ridge.LineTo(x, Y(x));
        }

        ridge.LineTo(r.Right, foot);
        ridge.Close();
        using (var wash = Shaded(Linear(new(0, foot - height), new(0, foot), color.Fade(strength), color.Fade(strength * .55f),
            color.Fade(0))))
        {
            c.DrawPath(ridge, wash);
        }

        c.Save();
        c.ClipPath(ridge, SKClipOperation.Intersect, true);
        foreach (var peak in tops)
        {
            for (int i = 0; i < 9; i++)
            {
                float side = i % 2 == 0 ? 1 : -1,
                    start = random.NextSingle() * peak.W * 1.1f,
                    length = peak.H * (.14f + .22f * random.NextSingle()),
                    x = peak.X + side * start,
                    y = Y(x);
                using var brush = Line(SKColors.White, height * (.008f + .016f * random.NextSingle()));
                brush.Shader = Linear(new(0, y), new(0, y + length), color.Fade(strength * (.35f + .35f * random.NextSingle())),
                    color.Fade(0));
                c.DrawPath(Smooth(false, x, y, x + side * length * .16f, y + length * .5f, x + side * length * .42f, y + length),
                    brush);
            }
        }

        c.Restore();
    }

    public static void Mist(SKCanvas c, SKRect r, int seed, int count = 6, float alpha = .6f)
    {
        var random = new Random(seed);
        for (int i = 0; i < count; i++)
        {
            float x = r.Left + random.NextSingle() * r.Width,
                y = r.Top + random.NextSingle() * r.Height,
                w = r.Width * (.2f + .25f * random.NextSingle());
            using var puff = Blur(Pal.Hex(0xFFFAEC, alpha), r.Height * .14f);
            c.DrawOval(x, y, w, r.Height * .1f, puff);
        }
    }

    /// <summary>the broad dry-brush stroke a figure stands on</summary>
    public static void Ground(SKCanvas c, float x, float y, float half, SKColor? tint = null, int seed = 1)
    {
        var random = new Random(seed);
        var color = tint ?? Pal.Hex(0x1E2428);
        float depth = half * .17f;
        using (var pool = Blur(color.Fade(.55f), depth * .4f))
        {
            c.DrawOval(x, y, half * .72f, depth * .62f, pool);
        }

        for (int i = 0; i < 46; i++)
        {
            float v = random.NextSingle() * 2 - 1,
                reach = half * MathF.Sqrt(1 - v * v * .9f),
                x0 = x - reach * (.6f + .5f * random.NextSingle()),
                x1 = x + reach * (.6f + .55f * random.NextSingle());
            using var hair = Line(color.Fade(.14f + .4f * random.NextSingle()), depth * (.03f + .1f * random.NextSingle()));
            c.DrawPath(Smooth(false, x0, y + v * depth + 2, x, y + v * depth * 1.15f, x1, y + v * depth - 3), hair);
        }
        using var drop = Fill(color.Fade(.6f));
        for (int i = 0; i < 14; i++)
        {
            c.DrawCircle(x + (random.NextSingle() * 2 - 1) * half * 1.25f, y + (random.NextSingle() * 1.6f - .5f) * depth,
                half * (.004f + .012f * random.NextSingle()), drop);
        }
    }

    /// <summary>a map as travellers draw it: a river between ranges, with room for towns</summary>
    public static void Chart(SKCanvas c, SKRect r)
    {
        Paper(c, r, 0xE8DDBE, 0xEAD8AE);
        foreach (var (i, x, y) in new[] { (0, .2f, .2f), (1, .8f, .16f), (2, .2f, .86f), (3, .8f, .8f) })
        {
            using var province = Shaded(Radial(r.Left + x * r.Width, r.Top + y * r.Height, r.Width * .34f,
                Pal.Faction[i].Fade(.24f), Pal.Faction[i].Fade(0)));
            c.DrawRect(r, province);
        }

        float[] river = [-.05f, .62f, .16f, .5f, .34f, .6f, .52f, .48f, .68f, .54f, .84f, .36f, 1.05f, .4f];
        using var course = Smooth(false,
            [.. river.Select((part, i) => i % 2 == 0 ? r.Left + part * r.Width : r.Top + part * r.Height)]);
        foreach (var (tint, width) in new[] { (0x5E8E96u, .056f), (0x9CC4C0u, .046f), (0xBCD8CEu, .02f) })
        {
            using var water = Line(Pal.Hex(tint), r.Height * width);
            c.DrawPath(course, water);
        }

        var random = new Random(5);
        for (int i = 0; i < 14; i++)
        {
            float x = r.Left + r.Width * (i % 7 / 6f + .08f * random.NextSingle() - .04f),
                foot = r.Top + r.Height * ((i < 7 ? .2f : .9f) + .14f * random.NextSingle());
            Ridge(c, new SKRect(x - r.Width * .13f, r.Top, x + r.Width * .13f, r.Bottom), i, foot, r.Height * .2f, .62f,
                Pal.Hex(i % 3 == 0 ? 0x3E6A5Au : 0x4A5A5Eu), true);
        }

        foreach (var (x, y) in new[]
        {
            (.08f, .42f), (.33f, .44f), (.62f, .38f), (.17f, .66f), (.5f, .66f), (.78f, .62f), (.93f, .54f),
        })
        {
            Grove(c, r.Left + x * r.Width, r.Top + y * r.Height, r.Height * .034f, random);
        }

        Birds(c, r.MidX, r.Top + r.Height * .34f, r.Height * .014f);
    }

    static void Grove(SKCanvas c, float middle, float foot, float tall, Random random)
    {
        const int Trees = 16;
        for (int i = 0; i < Trees; i++)
        {
            float x = middle + (random.NextSingle() + random.NextSingle() - 1) * tall * 3.4f,
                y = foot + (i * 2f / Trees - 1) * tall * .8f,
                half = tall * .32f;
            using var pine = Polygon(
                x, y - tall, x + half * .7f, y - tall * .5f, x + half * .35f, y - tall * .5f,
                x + half, y, x - half, y,
                x - half * .35f, y - tall * .5f, x - half * .7f, y - tall * .5f);
            PaperShape(c, pine, Pal.Mix(Pal.Hex(0x5E8A68), Pal.Hex(0x9AAA72), random.NextSingle()), 2, .2f, .2f, .5f);
        }
    }

    public static void Birds(SKCanvas c, float x, float y, float size, int count = 5)
    {
        using var wing = Line(Ink.Fade(.75f), size * .14f);
        for (int i = 0; i < count; i++)
        {
            float px = x + i * size * 2.1f,
                py = y + MathF.Abs(i - 1.5f) * size * .8f,
                s = size * (1 - i * .09f);
            c.DrawPath(Smooth(false, px - s, py - s * .35f, px - s * .4f, py - s * .42f, px, py, px + s * .4f, py - s * .42f,
                px + s, py - s * .35f), wing);
        }
    }
}
