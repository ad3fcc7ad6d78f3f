using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>
/// The land of one chapter in ink and wash. Places are those of a screen of 1136 x 640, which the picture overlaps on both sides.
/// Buildings and ranges go to the cells of the map that no level has, and small things keep off its trail.
/// </summary>
/// <param name="route">The cells of the levels, in their order.</param>
public sealed class Chart(SKCanvas c, List<Words> lines, int[] route)
{
    public const int Width = 1560,
        Height = 640;

    const int Margin = (Width - 1136) / 2,
        Horizon = 180,
        Columns = 7,
        Cells = 21;

    static readonly SKRect All = new(-Margin, 0, Width - Margin, Height);

    readonly Random _random = new(lines[0][0].Sum(letter => letter));
    readonly List<(SKPoint At, float Reach)> _taken = [.. route.Select(cell => (Place(cell) + new SKPoint(0, 10), 46f))];
    readonly List<float[]> _lakes = [];
    readonly Queue<int> _free = new(Enumerable.Range(0, Cells).Except(route).OrderBy(cell => cell * 8 % Cells));

    public void Paint()
    {
        c.Translate(Margin, 0);
        InkWash.Paper(c, All, 0xE9DDBD, 0xEBD6A8);
        foreach (var words in lines.Skip(1))
        {
            Action<Words> paint = words.Name switch
            {
                "ground" => Ground,
                "lake" => Lake,
                "river" => River,
                "skyline" => Skyline,
                "ranges" => Ranges,
                "landmarks" => Landmarks,
                "cover" => Cover,
                "mist" => Mist,
                "light" => Light,
                _ => throw new InvalidDataException($"A chart has no '{words.Name}'."),
            };
            paint(words);
        }

        Trail();
        Grain(c, null, .25f);
        if (route.Length > 0)
        {
            Shade();
        }
    }

    static SKPoint Place(int cell) => new(292 + (cell % Columns * 121), 202 + (cell / Columns * 121));

    /// <summary>"tint=" in the west, turning into "east=".</summary>
    static SKColor Tint(Words words, float x) => Pal.Mix(
        Pal.Hex(words.Hex("tint", 0x47694C)), Pal.Hex(words.Hex("east", words.Hex("tint", 0x47694C))),
        Math.Clamp((x - 340) / 480, 0, 1));

    float Between(float least, float most) => least + (_random.NextSingle() * (most - least));

    void Ground(Words words)
    {
        for (float x = All.Left; x < All.Right; x += 130)
        {
            for (float y = 270; y < Height; y += 115)
            {
                using var wash = Blur(Tint(words, x).Fade(Between(.5f, .9f)), 44);
                c.DrawOval(x + Between(-40, 40), y + Between(-30, 30), 150, 66, wash);
            }
        }
    }

    void Lake(Words words)
    {
        var (x, y, wide, deep) = (words.Value(0), words.Value(1), words.Value(2), words.Value(3));
        float[] rim =
        [
            .. Enumerable.Range(0, 12).Select(i => (Angle: i * MathF.Tau / 12, Reach: Between(.8f, 1.1f)))
                .SelectMany(to =>
                    new[] { x + (wide * to.Reach * MathF.Cos(to.Angle)), y + (deep * to.Reach * MathF.Sin(to.Angle)) }),
        ];
        var tint = Pal.Hex(words.Hex("tint", 0x8FBDBB));
        _lakes.Add(rim);
        using var shore = Smooth(true, rim);
        using var edge = Line(Pal.Darken(tint, .25f).Fade(.5f), 7);
        using var water = Fill(tint);
        using var ripple = Line(Pal.Lighten(tint, .6f), 2);
        c.DrawPath(shore, edge);
        c.DrawPath(shore, water);
        for (int i = 0; i < wide / 9; i++)
        {
            var (across, down) = (x + (wide * Between(-.6f, .5f)), y + (deep * Between(-.55f, .55f)));
            c.DrawLine(across, down, across + Between(8, 22), down, ripple);
            _taken.Add((new(across, down), deep * .55f));
        }
    }

    void River(Words words)
    {
        var (width, tint) = (words.Number("width", 26), Pal.Hex(words.Hex("tint", 0x8FBDBB)));
        using var course = Smooth(false, [.. Enumerable.Range(0, words.Count).Select(words.Value)]);
        foreach (var (colour, wide, onLakes) in new[]
        {
            (Pal.Darken(tint, .25f).Fade(.5f), width + 7, false), (tint, width, true), (Pal.Lighten(tint, .6f).Fade(.8f), 3, false),
        })
        {
            // Where it meets a lake its banks end and only the water goes on.
            c.Save();
            foreach (float[] rim in onLakes ? [] : _lakes)
            {
                using var shore = Smooth(true, rim);
                c.ClipPath(shore, SKClipOperation.Difference, true);
            }

            // It rises out of the haze at the foot of the skyline.
            using var water = Line(SKColors.White, wide);
            water.Shader = Linear(new(0, Horizon), new(0, Horizon + 50), colour.Fade(0), colour);
            c.DrawPath(course, water);
            c.Restore();
        }

        using var measure = new SKPathMeasure(course);
        for (float along = 0; along < measure.Length; along += 14)
        {
            var at = measure.GetPosition(along);
            _taken.Add((at, (width / 2) + 6));
            if (words.Option("lamps") == "yes" && _random.Next(2) == 0)
            {
                ChartCovers.All["lamps"](c, at.X + (width * Between(-.35f, .35f)), at.Y + (width * Between(-.35f, .35f)), 1,
                    Pal.Hex(0xFFB040));
            }
        }
    }

    void Skyline(Words words)
    {
        for (float x = All.Left + 60; x < All.Right; x += Between(130, 220))
        {
            Range(words, new(x, Between(175, 205)), Between(200, 300), words.Number("height", 90) * Between(.7f, 1.15f));
        }
    }

    void Ranges(Words words)
    {
        for (int i = 0; i < words.Value(0) && _free.TryDequeue(out int cell); i++)
        {
            Range(words, Place(cell) + new SKPoint(0, 46), 170, words.Number("height", 80));
            _taken.Add((Place(cell), 44));
        }
    }

    void Range(Words words, SKPoint foot, float wide, float high) =>
        InkWash.Ridge(c, new SKRect(foot.X - (wide / 2), 0, foot.X + (wide / 2), 0), _random.Next(99), foot.Y, high, .95f,
            Tint(words, foot.X), true);

    void Landmarks(Words words)
    {
        for (int i = 0; i < words.Count && _free.TryDequeue(out int cell); i++)
        {
            Miniature.Paint(c, words[i], Place(cell).X + Between(-10, 10), Place(cell).Y + 30, words.Number("size", 92));
            _taken.Add((Place(cell) + new SKPoint(0, 14), 52));
        }
    }

    /// <summary>Things come in clumps, the nearer ones over the farther.</summary>
    void Cover(Words words)
    {
        const int InAClump = 5;
        var places = Enumerable.Range(0, (int)words.Value(1) / InAClump)
            .Select(_ => new SKPoint(Between(All.Left, All.Right), Between(200, Height))).SelectMany(middle =>
                Enumerable.Range(0, InAClump).Select(_ => middle + new SKPoint(Between(-46, 46), Between(-20, 20))))
            .Where(at => _taken.TrueForAll(other => SKPoint.Distance(other.At, at) > other.Reach)).OrderBy(at => at.Y);
        foreach (var at in places)
        {
            ChartCovers.All[words[0]](c, at.X, at.Y, Between(.8f, 1.4f), Pal.Lighten(Tint(words, at.X), Between(0, .2f)));
        }
    }

    void Mist(Words words)
    {
        for (float y = 120; y < Height; y += 130)
        {
            InkWash.Mist(c, new SKRect(All.Left, y, All.Right, y + 170), _random.Next(99), 3, words.Value(0));
        }
    }

    /// <summary>Dyes all that was painted so far: evening, night, or the glow of fires.</summary>
    void Light(Words words)
    {
        using var dye = Shaded(Linear(new(200, 0), new(1000, 0), Tint(words, 0), Tint(words, 1000)));
        dye.BlendMode = SKBlendMode.Multiply;
        c.DrawRect(All, dye);
    }

    /// <summary>Levels that aren't open yet are hidden; this shows where the way will lead.</summary>
    void Trail()
    {
        using var dash = Line(Pal.Hex(0x5A3A20, .4f), 3);
        using var dots = SKPathEffect.CreateDash([5, 9], 0);
        dash.PathEffect = dots;
        using var camp = Fill(Pal.Hex(0x5A3A20, .3f));
        foreach (var (from, to) in route.Zip(route.Skip(1)))
        {
            c.DrawLine(Place(from), Place(to), dash);
            c.DrawOval(Place(to), new SKSize(13, 7), camp);
        }
    }

    /// <summary>Dark where the tabs and the chests stand.</summary>
    void Shade()
    {
        var dark = Pal.Hex(0x24120E);
        using var left = Shaded(Linear(new(0, 0), new(240, 0), dark.Fade(.8f), dark.Fade(0)));
        using var foot = Shaded(Vertical(Box(0, 500, 1, 140), dark.Fade(0), dark.Fade(.9f)));
        using var edge = Shaded(Radial(568, 320, 800, dark.Fade(0), dark.Fade(0), dark.Fade(.55f)));
        foreach (var shade in new[] { left, foot, edge })
        {
            c.DrawRect(All, shade);
        }
    }
}
