using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>The small things that cover a chart, each drawn around its foot.</summary>
public static class ChartCovers
{
    public static readonly Dictionary<string, Action<SKCanvas, float, float, float, SKColor>> All = new()
    {
        ["pines"] = Placed((c, tint) => Shape(c, Polygon(0, -20, 5, -10, 2.5f, -10, 7, 0, -7, 0, -2.5f, -10, -5, -10), tint)),
        ["willows"] = Placed(Willow),
        ["reeds"] = Placed((c, tint) => Strokes(c, tint, 1.3f, [0, 0, -2, -8, -6, -14], [0, 0, 0, -9, 1, -17], [0, 0, 3, -7, 7, -12])),
        ["dunes"] = Placed((c, tint) => Strokes(c, tint.Fade(.6f), 1.8f, [-24, 0, -6, -9, 4, -7, 22, 1], [-3, -9, 0, -4, -5, 1])),
        ["terraces"] = Placed((c, tint) => Strokes(c, tint.Fade(.6f), 2.6f, [-24, 0, 0, 5, 24, 0], [-18, -6, 0, -1, 18, -6], [-11, -11, 0, -7, 11, -11])),
        ["stones"] = Placed((c, tint) => Shape(c, Polygon(-7, 0, -5, -6, 1, -8, 7, -3, 6, 0), tint)),
        ["roofs"] = Placed(House),
        ["lamps"] = Placed(Lamp),
    };

    static Action<SKCanvas, float, float, float, SKColor> Placed(Action<SKCanvas, SKColor> paint) => (c, x, y, size, tint) =>
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(size);
        paint(c, tint);
        c.Restore();
    };

    static void Shape(SKCanvas c, SKPath path, SKColor tint)
    {
        using (path)
        {
            PaperShape(c, path, tint, 2, .2f, .2f, .5f);
        }
    }

    static void Strokes(SKCanvas c, SKColor tint, float width, params float[][] strokes)
    {
        using var brush = Line(tint, width);
        foreach (var stroke in strokes)
        {
            using var path = Smooth(false, stroke);
            c.DrawPath(path, brush);
        }
    }

    static void Willow(SKCanvas c, SKColor tint)
    {
        Strokes(c, Pal.Hex(0x5A3A20), 1.8f, [0, 0, 1, -5, 0, -9]);
        Shape(c, Smooth(true, 0, -21, 8, -16, 9, -6, 3, -8, -3, -7, -9, -6, -8, -16), tint);
    }

    static void House(SKCanvas c, SKColor tint)
    {
        Shape(c, Polygon(-7, 0, -7, -7, 7, -7, 7, 0), Pal.Hex(0xEAD8B0));
        Shape(c, Polygon(-11, -6, -6, -13, 6, -13, 11, -6), tint);
    }

    static void Lamp(SKCanvas c, SKColor tint)
    {
        using var glow = Blur(tint.Fade(.7f), 5);
        using var flame = Fill(Pal.Lighten(tint, .7f));
        c.DrawCircle(0, -3, 7, glow);
        c.DrawOval(0, -3, 2.4f, 3.2f, flame);
    }
}
