using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>
/// The land over which the world boss's cities lie: a province in each corner, rivers between them, and in the middle the burnt
/// hills from which it comes. And the cities themselves, whole or as the boss holds them.
/// </summary>
public sealed class BossLand
{
    const float Wide = 2048,
        High = 1536;

    static readonly SKColor Burnt = Pal.Hex(0x4A2C24);

    // By corner: the ground, what grows there and how much, its hills.
    static readonly (SKPoint Middle, uint Ground, uint Hills, string[] Cover)[] Provinces =
    [
        (new(430, 360), 0xE6BE94, 0x8A5444, ["pines", "stones", "pines", "stones", "roofs"]),
        (new(1620, 360), 0xA9CCC0, 0x4A7480, ["willows", "reeds", "willows", "reeds", "roofs"]),
        (new(430, 1180), 0xA8C890, 0x2F6A5A, ["terraces", "pines", "willows"]),
        (new(1620, 1180), 0xECCB92, 0xA06A48, ["dunes", "stones", "dunes"]),
    ];

    readonly SKCanvas _canvas;
    readonly Random _random = new(7);

    BossLand(SKCanvas canvas, SKRect box)
    {
        _canvas = canvas;
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width / Wide, box.Height / High);
    }

    public static void Paint(Layer layer) => new BossLand(layer.Canvas, layer.Box).Paint();

    /// <summary>
    /// A model on its mound: <c>bosscity town 2D66A3</c>, with lost=yes in the ember light of those who hold it.
    /// </summary>
    public static void City(Layer layer)
    {
        var (c, r) = (layer.Canvas, layer.Box);
        using var ember = SKColorFilter.CreateColorMatrix([.7f, .5f, .15f, 0, .05f, .12f, .55f, .06f, 0, -.03f, .1f, .15f, .28f,
            0, -.02f, 0, 0, 0, 1, 0]);
        using var light = new SKPaint { ColorFilter = layer.Is("lost") ? ember : null };
        c.SaveLayer(light);
        using var mound = new SKPath();
        mound.AddOval(Box(r.MidX - (r.Width * .43f), r.Top + (r.Height * .58f), r.Width * .86f, r.Height * .33f));
        Shadow(c, mound, 4, 5);
        PaperShape(c, mound, Colours.Named(layer.Word(1)), 5, .3f, .4f, 1.6f);
        Rim(c, mound, r.Width * .02f);
        Miniature.Paint(c, layer.Word(0), r.MidX, r.Top + (r.Height * .78f), r.Width * layer.Number("size", .9f));
        c.Restore();
    }

    /// <summary>Footsteps, pale with a dark rim, so that they are seen on every ground and one piece joins the next.</summary>
    public static void Road(Layer layer)
    {
        const int Step = 18;
        const float Rim = 6.4f, Foot = 4.6f;
        using var rim = Fill(Burnt.Fade(.75f));
        using var foot = Fill(Pal.Hex(0xFFF0CC));
        for (var x = layer.Box.Left + (Step / 2); x < layer.Box.Right; x += Step)
        {
            layer.Canvas.DrawCircle(x, layer.Box.MidY, Rim, rim);
            layer.Canvas.DrawCircle(x, layer.Box.MidY, Foot, foot);
        }
    }

    void Paint()
    {
        InkWash.Paper(_canvas, Box(0, 0, Wide, High), 0xE9DDBD, 0xEBD6A8);
        foreach (var (middle, ground, _, _) in Provinces)
        {
            for (int i = 0; i < 46; i++)
            {
                using var wash = Blur(Pal.Hex(ground).Fade(Between(.35f, .75f)), 60);
                _canvas.DrawOval(middle.X + Between(-500, 500), middle.Y + Between(-380, 380), 190, 100, wash);
            }
        }

        River(1024, -40, 990, 120, 1060, 260, 1000, 400, 1040, 600);
        River(1020, 930, 1070, 1120, 990, 1260, 1050, 1400, 1010, 1580);
        River(-40, 790, 140, 760, 300, 810, 470, 760, 740, 780);
        River(1310, 780, 1560, 820, 1740, 760, 1900, 800, 2090, 770);
        Hills();
        foreach (var (middle, ground, hills, cover) in Provinces)
        {
            Cover(middle, Pal.Darken(Pal.Hex(ground), .35f), cover, 420);
            Range(middle, hills);
        }

        for (int i = 0; i < 5; i++)
        {
            InkWash.Mist(_canvas, Box(Between(-200, 1200), Between(0, 1200), 1000, 260), i, 3, .22f);
        }

        Grain(_canvas, null, .22f);
        using var edge = Shaded(Radial(Wide / 2, High / 2, 1240, SKColors.Transparent, Pal.Hex(0x24120E, .1f),
            Pal.Hex(0x24120E, .72f)));
        _canvas.DrawRect(Box(0, 0, Wide, High), edge);
    }

    float Between(float least, float most) => least + (_random.NextSingle() * (most - least));

    void River(params float[] course)
    {
        using var way = Smooth(false, course);
        foreach (var (tint, width) in new[] { (0x5E8E96u, 46f), (0x9CC4C0u, 36f), (0xD2E8DEu, 5f) })
        {
            // They rise out of the hills.
            using var water = Line(SKColors.White, width);
            water.Shader = Radial(Wide / 2, High / 2, 560, Pal.Hex(tint).Fade(0), Pal.Hex(tint).Fade(0), Pal.Hex(tint),
                Pal.Hex(tint));
            _canvas.DrawPath(way, water);
        }
    }

    /// <summary>A ring of bare rock around the boss's own city, with fires in it.</summary>
    void Hills()
    {
        for (int i = 0; i < 60; i++)
        {
            using var soot = Blur(Burnt.Fade(Between(.12f, .34f)), 46);
            _canvas.DrawOval(1024 + Between(-300, 300), 768 + Between(-200, 200), 170, 90, soot);
        }

        foreach (var (x, foot, wide, high) in new[]
        {
            (760f, 660f, 330f, 150f), (1290, 665, 340, 160), (1024, 585, 420, 150), (690, 860, 280, 120), (1370, 870, 290, 120),
        })
        {
            InkWash.Ridge(_canvas, new SKRect(x - (wide / 2), 0, x + (wide / 2), 0), _random.Next(99), foot, high,
                .95f, Burnt, true);
        }

        for (int i = 0; i < 26; i++)
        {
            ChartCovers.All["lamps"](_canvas, 1024 + Between(-380, 380), 790 + Between(-170, 190), Between(1, 2),
                Pal.Hex(0xFF7A2A));
        }
    }

    void Range(SKPoint middle, uint tint)
    {
        // Out of the way of the cities and their roads.
        var (outX, outY) = (middle.X < Wide / 2 ? -1 : 1, middle.Y < High / 2 ? -1 : 1);
        foreach (var (x, y, wide) in new[]
        {
            (980f, 700f, 340f), (230, 640, 260), (700, 400, 300), (980, 360, 260), (690, 690, 240), (330, 420, 170),
        })
        {
            var (across, foot) = ((Wide / 2) + (outX * x), (High / 2) + (outY * y) + 50);
            InkWash.Ridge(_canvas, new SKRect(across - (wide / 2), 0, across + (wide / 2), 0), _random.Next(99), foot,
                Between(110, 170), .95f, Pal.Hex(tint), true);
        }
    }

    void Cover(SKPoint middle, SKColor tint, string[] kinds, int count)
    {
        const int InAClump = 5;
        var places = Enumerable.Range(0, count / InAClump)
            .Select(_ => new SKPoint(middle.X + Between(-430, 430), middle.Y + Between(-330, 330)))
            .SelectMany(clump => Enumerable.Range(0, InAClump).Select(_ =>
                (At: clump + new SKPoint(Between(-52, 52), Between(-24, 24)), Kind: kinds[(int)(clump.X / 90) % kinds.Length])))
            .Where(place => MathF.Pow((place.At.X - (Wide / 2)) / 430, 2) + MathF.Pow((place.At.Y - (High / 2)) / 270, 2) > 1)
            .OrderBy(place => place.At.Y);
        foreach (var (at, kind) in places)
        {
            ChartCovers.All[kind](_canvas, at.X, at.Y, Between(.9f, 1.6f), Pal.Lighten(tint, Between(0, .25f)));
        }
    }
}
