using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Small pictures of one particle each, in white: the effect gives the colour.</summary>
public static class Particles
{
    const int Size = 64;

    static readonly Dictionary<string, Action<SKCanvas>> All = new()
    {
        ["glow"] = c => Spot(c, 32, 32, 32, 1),
        ["spark"] = c =>
        {
            Spot(c, 32, 32, 30, .5f);
            Spot(c, 32, 32, 14, 1);
        },
        ["star"] = c =>
        {
            Spot(c, 32, 32, 22, .6f);
            using var white = Fill(SKColors.White);
            using var star = Polygon(32, 1, 36, 28, 63, 32, 36, 36, 32, 63, 28, 36, 1, 32, 28, 28);
            c.DrawPath(star, white);
        },
        ["smoke"] = Smoke,
        ["flame"] = Flame,
        ["ring"] = c =>
        {
            using (var soft = Line(SKColors.White.Fade(.35f), 9))
            {
                soft.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.4f);
                c.DrawCircle(32, 32, 24, soft);
            }

            using var edge = Line(SKColors.White, 2.4f);
            c.DrawCircle(32, 32, 24, edge);
        },
        ["rays"] = c =>
        {
            using var light = Shaded(Radial(32, 32, 32, SKColors.White.Fade(.9f), SKColors.White.Fade(.3f), SKColors.White.Fade(0)));
            for (int i = 0; i < 12; i++)
            {
                float angle = i * MathF.Tau / 12,
                    half = i % 2 == 0 ? .13f : .07f;
                using var ray = Polygon(32, 32, 32 + 32 * MathF.Cos(angle - half), 32 + 32 * MathF.Sin(angle - half), 32 + 32 * MathF.Cos(angle + half), 32 + 32 * MathF.Sin(angle + half));
                c.DrawPath(ray, light);
            }
        },
        ["blast"] = Blast,
        ["firearrow"] = c =>
        {
            using var shaft = Shaded(Linear(new(0, 0), new(64, 0), Pal.Hex(0xFFB03A, 0), Pal.Hex(0xFFC84A), Pal.Hex(0xFFF3C0)));
            using var streak = Polygon(0, 32, 48, 20, 48, 4, 64, 32, 48, 60, 48, 44);
            c.DrawPath(streak, shaft);
        },
        ["drop"] = c => Spot(c, 32, 32, 30, .8f),
        ["flake"] = c =>
        {
            using var arm = Line(SKColors.White.Fade(.95f), 5);
            for (int i = 0; i < 3; i++)
            {
                float x = 26 * MathF.Cos(i * MathF.PI / 3),
                    y = 26 * MathF.Sin(i * MathF.PI / 3);
                c.DrawLine(32 - x, 32 - y, 32 + x, 32 + y, arm);
            }
        },
        ["petal"] = c =>
        {
            using var petal = Smooth(true, 32, 6, 52, 22, 48, 46, 32, 58, 16, 46, 12, 22);
            PaperShape(c, petal, SKColors.White, 3, .12f, .1f, 0);
        },
    };

    public static byte[] ToPng(string name)
    {
        bool isCircle = name.StartsWith("circle", StringComparison.Ordinal);
        int size = Size * (isCircle ? 4 : 2);
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        if (isCircle)
        {
            Circle(surface.Canvas, Colours.Named(name["circle".Length..]));
        }
        else
        {
            surface.Canvas.Scale(2);
            All[name](surface.Canvas);
        }

        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Sign on the ground: a double rim with notches and a soft inside.</summary>
    static void Circle(SKCanvas c, SKColor tint)
    {
        using (var inside = Shaded(Radial(128, 128, 118, tint.Fade(.05f), tint.Fade(.18f), tint.Fade(.4f))))
        {
            c.DrawCircle(128, 128, 118, inside);
        }

        using (var soft = Line(tint.Fade(.5f), 14))
        {
            soft.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
            c.DrawCircle(128, 128, 112, soft);
        }

        using var rim = Line(Pal.Lighten(tint, .35f), 6);
        c.DrawCircle(128, 128, 112, rim);
        using var thin = Line(Pal.Lighten(tint, .35f).Fade(.8f), 2.4f);
        c.DrawCircle(128, 128, 98, thin);
        for (int i = 0; i < 16; i++)
        {
            float x = MathF.Cos(i * MathF.Tau / 16),
                y = MathF.Sin(i * MathF.Tau / 16);
            c.DrawLine(128 + 98 * x, 128 + 98 * y, 128 + 106 * x, 128 + 106 * y, rim);
        }
    }

    /// <summary>The jagged star of a blow, one sheet of paper on the other.</summary>
    static void Blast(SKCanvas c)
    {
        foreach (var (reach, tint) in new[] { (31f, 0xE8502Eu), (22f, 0xFFA83Au), (13f, 0xFFF3C0u) })
        {
            float Reach(int i) => reach * (i % 2 == 1 ? .52f : 1 - i * 7 % 5 * .06f);
            using var star = Polygon([.. Enumerable.Range(0, 22).SelectMany(i => new[] { 32 + Reach(i) * MathF.Cos(i * MathF.Tau / 22 + reach), 32 + Reach(i) * MathF.Sin(i * MathF.Tau / 22 + reach) })]);
            using var paper = Fill(Pal.Hex(tint));
            c.DrawPath(star, paper);
        }
    }

    static void Spot(SKCanvas c, float x, float y, float r, float strength)
    {
        using var light = Shaded(Radial(x, y, r, SKColors.White.Fade(strength), SKColors.White.Fade(strength * .45f), SKColors.White.Fade(0)));
        c.DrawCircle(x, y, r, light);
    }

    /// <summary>Paper-cut cloud: overlapping soft discs with a darker foot.</summary>
    static void Smoke(SKCanvas c)
    {
        foreach (var (x, y, r) in new[] { (24f, 38f, 17f), (41f, 37f, 16f), (32f, 25f, 17f), (31f, 37f, 19f) })
        {
            using var puff = Shaded(Radial(x - 3, y - 5, r * 1.25f, SKColors.White.Fade(.75f), Pal.Hex(0xE4DCD4, .5f), Pal.Hex(0xCFC6BE, 0)));
            c.DrawCircle(x, y, r * 1.25f, puff);
        }
    }

    static void Flame(SKCanvas c)
    {
        using (var glow = Blur(SKColors.White.Fade(.45f), 4))
        {
            c.DrawOval(32, 38, 15, 18, glow);
        }

        using (var outer = Smooth(true, 32, 3, 38, 18, 49, 28, 50, 44, 41, 57, 32, 60, 22, 57, 14, 44, 17, 30, 25, 24))
        using (var body = Shaded(Vertical(new SKRect(0, 3, 1, 60), SKColors.White.Fade(.55f), SKColors.White.Fade(.9f))))
        {
            c.DrawPath(outer, body);
        }

        using var inner = Smooth(true, 33, 24, 40, 38, 39, 51, 32, 57, 25, 51, 26, 38);
        using var heart = Fill(SKColors.White);
        c.DrawPath(inner, heart);
    }
}
