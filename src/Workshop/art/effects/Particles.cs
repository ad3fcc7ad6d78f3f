using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>
/// Pictures of one particle each, cut from paper.
/// Most are white, and the effect gives the colour; "flame_FF8A24" has its own.
/// </summary>
public static class Particles
{
    /// <summary>All are drawn on a square of this size.</summary>
    const int Size = 64;

    static readonly SKColor White = SKColors.White,
        Shade = Pal.Hex(0xCFC4CC);

    /// <summary>Pixels of the picture, and how it is drawn in a colour.</summary>
    static readonly Dictionary<string, (int Pixels, Action<SKCanvas, SKColor> Paint)> All = new()
    {
        ["plain"] = (4, (c, _) => c.Clear(White)),
        ["glow"] = (64, (c, _) => Spot(c, 32, 32, 32, 1)),
        ["drop"] = (32, (c, _) => Cut(c, Smooth(true, 32, 1, 52, 16, 44, 44, 32, 63, 20, 44, 12, 16), White)),
        ["shard"] = (32, (c, _) => Cut(c, Polygon(32, 1, 56, 26, 32, 63, 8, 26), White)),
        ["star"] = (64, (c, _) => Star(c)),
        ["puff"] = (128, (c, _) => Puffs(c, [(32, 21, 14), (18, 32, 12), (46, 31, 13), (25, 44, 12), (40, 44, 12), (32, 33, 13)])),
        ["cloud"] = (256, (c, _) => Puffs(c, [(30, 27, 10), (41, 31, 8), (19, 32, 7.5f), (50, 35, 5.5f), (11, 36, 4.5f), (57, 38, 3), (34, 36, 6), (24, 37, 5)])),
        ["mist"] = (64, (c, _) => Mist(c)),
        ["bubble"] = (64, (c, _) => Bubble(c)),
        ["ring"] = (256, (c, _) => Ring(c, White, 28, 1.8f)),
        ["seal"] = (256, (c, _) => Seal(c, White)),
        ["circle"] = (256, Seal),
        ["rays"] = (256, (c, _) => Rays(c)),
        ["flake"] = (32, (c, _) => Flake(c)),
        ["petal"] = (64, (c, _) => Cut(c, Smooth(true, 32, 6, 52, 22, 48, 46, 32, 58, 16, 46, 12, 22), White)),
        ["flame"] = (128, (c, tint) => Layered(c, tint, new(32, 56), Flame)),
        ["gleam"] = (128, (c, tint) =>
            Layered(c, tint, new(32, 32), () => SKPath.ParseSvgPathData("M32 1Q38 26 63 32Q38 38 32 63Q26 38 1 32Q26 26 32 1Z"))),
        ["crystal"] = (128, (c, tint) => Layered(c, tint, new(32, 58), () => Polygon(33, 1, 41, 38, 54, 22, 49, 56, 32, 63, 15, 56, 9, 28, 24, 41))),
        ["cross"] = Shape(64, new(32, 32), "M23 3H41V23H61V41H41V61H23V41H3V23H23Z"),
        ["up"] = Shape(64, new(32, 30), "M32 2L58 32H43V60H21V32H6Z"),
        ["down"] = Shape(64, new(32, 34), "M32 62L58 32H43V4H21V32H6Z"),
        ["blade"] = Shape(128, new(32, 30), "M32 1L39 10L37 43H46V48H35V62H29V48H18V43H27L25 10Z"),
        ["shaft"] = Shape(64, new(32, 14), "M32 0L62 17L40 14L38 52L52 64H12L26 52L24 14L2 17Z"),
        ["flag"] = Shape(128, new(22, 18), "M12 2H18V6L60 10L46 21L60 32L18 36V63H12Z"),
        ["skull"] = (128, Skull),
        ["rock"] = (128, Rock),
        ["slash"] = Shape(256, new(33, 13), "M1 40C6 -6 58 -6 63 40C50 14 14 14 1 40Z"),
        ["bolt"] = (256, Bolt),
        ["dome"] = (256, Dome),
        ["stamp"] = (128, Stamp),
        ["blast"] = (256, (c, tint) => Layered(c, tint, new(32, 32), Blast)),
    };

    public static byte[] ToPng(string name)
    {
        var words = name.Split('_');
        var (pixels, paint) = All[words[0]];
        using var surface = SKSurface.Create(new SKImageInfo(pixels, pixels, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.Scale((float)pixels / Size);
        paint(surface.Canvas, words.Length > 1 ? Colours.Named(words[1]) : White);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    static void Cut(SKCanvas c, SKPath shape, SKColor colour)
    {
        using var paper = Fill(colour);
        c.DrawPath(shape, paper);
        shape.Dispose();
    }

    static void Spot(SKCanvas c, float x, float y, float r, float strength)
    {
        using var light = Shaded(Radial(x, y, r, White.Fade(strength), White.Fade(strength * .6f), White.Fade(strength * .2f),
            White.Fade(0)));
        c.DrawCircle(x, y, r, light);
    }

    /// <summary>Three sheets of one shape on each other: a deep one, the colour itself, and a pale heart.</summary>
    static void Layered(SKCanvas c, SKColor tint, SKPoint heart, Func<SKPath> shape, float pale = .75f)
    {
        tint.ToHsv(out float hue, out float saturation, out float value);
        var deep = SKColor.FromHsv((hue + (hue is > 15 and < 180 ? -16 : 10)) % 360,
            MathF.Min(100, saturation + 12), value * .9f);
        foreach (var (size, colour) in new[] { (1, deep), (.74f, tint), (.46f, Pal.Lighten(tint, pale)) })
        {
            c.Save();
            c.Scale(size, size, heart.X, heart.Y);
            Cut(c, shape(), colour);
            c.Restore();
        }
    }

    static (int, Action<SKCanvas, SKColor>) Shape(int pixels, SKPoint heart, string outline) =>
        (pixels, (c, tint) => Layered(c, tint, heart, () => SKPath.ParseSvgPathData(outline)));

    /// <summary>Only a stone of a bright colour glows in its middle.</summary>
    static void Rock(SKCanvas c, SKColor tint)
    {
        tint.ToHsv(out _, out _, out float value);
        Layered(c, tint, new(26, 22), () => SKPath.ParseSvgPathData("M22 4L46 7L61 27L54 52L30 61L8 48L3 22Z"),
            value > 90 ? .75f : .15f);
    }

    static void Skull(SKCanvas c, SKColor tint)
    {
        Layered(c, tint, new(32, 22), () => SKPath.ParseSvgPathData("M32 3C62 3 64 38 48 46V60H16V46C0 38 2 3 32 3Z"));
        using var hollow = Fill(Pal.Darken(tint, .75f));
        c.DrawCircle(21, 30, 7.5f, hollow);
        c.DrawCircle(43, 30, 7.5f, hollow);
        using var nose = Polygon(32, 38, 37, 47, 27, 47);
        c.DrawPath(nose, hollow);
    }

    static void Bolt(SKCanvas c, SKColor tint)
    {
        using var way = SKPath.ParseSvgPathData("M37 2L29 17L37 21L26 38L34 41L30 62M29 17L20 24L22 31M34 41L42 47L41 54");
        foreach (var (width, colour) in new[] { (5, tint.Fade(.35f)), (2.8f, tint), (1.2f, White) })
        {
            using var light = Line(colour, width);
            c.DrawPath(way, light);
        }
    }

    static void Dome(SKCanvas c, SKColor tint)
    {
        using var shape = SKPath.ParseSvgPathData("M2 36C2 0 62 0 62 36C62 56 2 56 2 36Z");
        using var glass = Shaded(Radial(32, 34, 30, tint.Fade(.08f), tint.Fade(.16f), tint.Fade(.3f), tint.Fade(.75f)));
        using var rim = Line(Pal.Lighten(tint, .55f), 1.1f);
        using var shine = Line(White.Fade(.85f), 1.6f);
        c.DrawPath(shape, glass);
        c.DrawPath(shape, rim);
        c.DrawArc(Box(9, 14, 46, 42), 205, 48, false, shine);
    }

    /// <summary>A seal's print: a frame around a key pattern.</summary>
    static void Stamp(SKCanvas c, SKColor tint)
    {
        c.RotateDegrees(-8, 32, 32);
        using var ink = Fill(tint);
        using var cut = Line(Pal.Hex(0xFFF0D8), 3);
        using var pattern = SKPath.ParseSvgPathData("M12 12H52V52H12ZM20 44V20H44V44H28V28H36V37");
        c.DrawRoundRect(Box(6, 6, 52, 52), 5, 5, ink);
        c.DrawPath(pattern, cut);
    }

    static SKPath Flame() => SKPath.ParseSvgPathData(
        "M35 1C34 12 44 17 44 29C47 27 48 23 48 20C58 34 55 62 32 62C10 62 8 42 15 29C16 34 18 36 21 37C17 22 24 9 35 1Z");

    static SKPath Blast()
    {
        float[] reach = [31, 23, 29, 21, 31, 25, 28, 22, 30, 24, 27];
        return Polygon([.. Enumerable.Range(0, reach.Length * 2).SelectMany(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / reach.Length);
            float r = i % 2 == 0 ? reach[i / 2] : 14;
            return new[] { 32 + r * cos, 32 + r * sin };
        })]);
    }

    static void Star(SKCanvas c)
    {
        Spot(c, 32, 32, 24, .55f);
        Cut(c, SKPath.ParseSvgPathData("M32 1Q35 29 63 32Q35 35 32 63Q29 35 1 32Q29 29 32 1Z"), White);
    }

    /// <summary>Discs of paper, each with a crescent of shade and a curl.</summary>
    static void Puffs(SKCanvas c, (float X, float Y, float R)[] discs)
    {
        using var shade = Fill(Shade);
        using var paper = Fill(White);
        foreach (var (x, y, r) in discs)
        {
            c.DrawCircle(x, y, r, shade);
        }

        foreach (var (x, y, r) in discs)
        {
            c.DrawCircle(x - r * .06f, y - r * .1f, r * .87f, paper);
        }

        foreach (var (x, y, r) in discs[..3])
        {
            using var curl = Line(Shade, r * .1f);
            c.DrawArc(Box(x - r * .55f, y - r * .55f, r * 1.1f, r * 1.1f), 160, 230, false, curl);
            c.DrawArc(Box(x - r * .1f, y - r * .15f, r * .6f, r * .6f), 30, 200, false, curl);
        }
    }

    static void Mist(SKCanvas c)
    {
        c.Scale(1, .5f, 32, 32);
        Spot(c, 32, 32, 31, .7f);
        Spot(c, 20, 44, 19, .5f);
        Spot(c, 44, 22, 19, .5f);
    }

    static void Bubble(SKCanvas c)
    {
        using var inside = Fill(White.Fade(.45f));
        using var rim = Line(White, 5);
        c.DrawCircle(32, 32, 27, inside);
        c.DrawCircle(32, 32, 27, rim);
        c.DrawArc(Box(16, 16, 32, 32), 195, 60, false, rim);
    }

    static void Ring(SKCanvas c, SKColor tint, float radius, float width)
    {
        using var inside = Shaded(Radial(32, 32, radius, tint.Fade(0), tint.Fade(.03f), tint.Fade(.12f), tint.Fade(.45f)));
        using var rim = Line(Pal.Lighten(tint, .2f), width);
        c.DrawCircle(32, 32, radius, inside);
        c.DrawCircle(32, 32, radius, rim);
    }

    /// <summary>A double rim with square fretwork between.</summary>
    static void Seal(SKCanvas c, SKColor tint)
    {
        Ring(c, tint, 30, 1.5f);
        using var thin = Line(Pal.Lighten(tint, .35f), .6f);
        using var fret = SKPath.ParseSvgPathData("M29 7.4V4H35V7.4H31.2V5.7H33.2");
        c.DrawCircle(32, 32, 23.4f, thin);
        for (int i = 0; i < 20; i++)
        {
            c.RotateDegrees(18, 32, 32);
            c.DrawPath(fret, thin);
        }
    }

    static void Rays(SKCanvas c)
    {
        using var light = Shaded(Radial(32, 32, 32, White.Fade(.9f), White.Fade(.35f), White.Fade(0)));
        for (int i = 0; i < 12; i++)
        {
            float half = i % 2 == 0 ? 4.2f : 2.2f;
            using var ray = Polygon(32, 32, 32 - half, 0, 32 + half, 0);
            c.DrawPath(ray, light);
            c.RotateDegrees(30, 32, 32);
        }
    }

    static void Flake(SKCanvas c)
    {
        Spot(c, 32, 32, 26, 1);
        using var arm = Line(White, 9);
        for (int i = 0; i < 3; i++)
        {
            c.DrawLine(6, 32, 58, 32, arm);
            c.RotateDegrees(60, 32, 32);
        }
    }
}
