using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>What the battle lays on meshes of its own: flights of arrows, and the way that a troop will march.</summary>
public static class FieldPictures
{
    public const string BurningArrows = "Misc/Arrow_Fire";

    const int Long = 256, Wide = 64;

    public static readonly Dictionary<string, Func<byte[]>> All = new()
    {
        ["Battlefield/default_arrow"] = () => Png(Long * 2, Wide * 2, Quiver),
        ["Battlefield/t_arrow_01"] = () => Png(Long, Wide, static c => Flight(c, default, new(1, 1), Pal.Hex(0xFFC030), 0)),
        [BurningArrows] = () => Png(Long * 2, Wide * 8, Flipbook),
        ["UI/Common/jiantou"] = () => Png(512, 128, Way),
    };

    static byte[] Png(int width, int height, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        paint(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Red over blue on the left, and on the right the arrows of a general who has his own weapon.</summary>
    static void Quiver(SKCanvas c)
    {
        Flight(c, new(0, 0), new(1, 1), Pal.Hex(0xFFC030), 0);
        Flight(c, new(0, Wide), new(1, 1), Pal.Hex(0x9CD8FF), 0);
        Flight(c, new(Long, 0), new(1, 2), Pal.Hex(0xFFF470), 0);
    }

    static void Flipbook(SKCanvas c)
    {
        for (int page = 0; page < 16; page++)
        {
            Flight(c, new((page % 2 + 1) * Long, page / 2 * Wide), new(-1, 1), Pal.Hex(0xFF5A14),
                3 + 2 * MathF.Sin(page * MathF.Tau / 8));
        }
    }

    /// <summary>One soldier shoots for his squad, so his arrow is three, each with a streak of light behind it.</summary>
    static void Flight(SKCanvas c, SKPoint corner, SKPoint scale, SKColor light, float flame)
    {
        c.Save();
        c.Translate(corner.X, corner.Y);
        c.Scale(scale.X, scale.Y);
        foreach (var (tip, y) in new[] { (206f, 12f), (252, 32), (178, 52) })
        {
            float half = 8 + flame, tail = tip - 174;
            using var streak = Polygon(tail, y, tip - 24, y - half, tip, y, tip - 24, y + half);
            using var glow = Shaded(Linear(new(tail, 0), new(tip, 0), light.Fade(0), light.Fade(.9f), light, light));
            using var head = Polygon(tip - 36, y - 11, tip, y, tip - 36, y + 11, tip - 30, y + 4.5f, tip - 140, y,
                tip - 30, y - 4.5f);
            using var white = Fill(Pal.Lighten(light, .85f));
            c.DrawPath(streak, glow);
            c.DrawPath(head, white);
        }

        c.Restore();
    }

    /// <summary>The shaft fades in up to the middle, which is drawn out along the way; the head takes the rest.</summary>
    static void Way(SKCanvas c)
    {
        var gold = Pal.Hex(0xFFD25E);
        using var arrow = Polygon(0, 38, 330, 38, 300, 5, 506, 64, 300, 123, 330, 90, 0, 90);
        using var paint = Shaded(Linear(new(0, 0), new(256, 0), gold.Fade(0), gold.Fade(.55f)));
        using var edge = Line(gold, 5);
        edge.Shader = Linear(new(0, 0), new(256, 0), Pal.GoldHi.Fade(0), Pal.GoldHi.Fade(.9f));
        c.DrawPath(arrow, paint);
        c.DrawPath(arrow, edge);
    }
}
