using System.Numerics;
using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>
/// The ground of a land as seen from above, cut from paper: <c>patch x z wide deep tint=</c> is other ground, <c>fields x z wide
/// deep</c> are tilled, <c>slabs</c> paved, and over <c>ripples</c> the wind went; rivers and roads lie over them, and over
/// everything the shadows of what stands.
/// </summary>
public sealed class LandPicture(Stage stage)
{
    static readonly uint[] Crops = [0xD9B95A, 0xB7BE5C, 0x8DB052, 0xC9A458, 0x74A058];

    static readonly SKColor Earth = Pal.Hex(0xCDB07C),
        Shore = Pal.Hex(0xD8C896),
        Water = Pal.Hex(0x3C8E9C);

    readonly Landscape _land = stage.Land;
    readonly Words _settings = stage.Line("land");
    readonly Random _random = new(7);

    Vector2 Extent => _land.High - _land.Low;

    float Cell => _land.Cell;

    public byte[] ToFile()
    {
        var pixels = Extent * _settings.Number("pixels", 2048) / MathF.Max(Extent.X, Extent.Y);
        var size = new SKImageInfo((int)pixels.X, (int)pixels.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(size);
        var c = surface.Canvas;
        c.Clear(Pal.Hex(_settings.Hex("tint", 0x86A458)));
        c.Save();
        c.Scale(size.Width / Extent.X, -size.Height / Extent.Y);
        c.Translate(-_land.Low.X, -_land.High.Y);
        Paint(c);
        c.Restore();
        Shadows(c, size);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Webp, 90);
        return data.ToArray();
    }

    void Paint(SKCanvas c)
    {
        foreach (var patch in stage.Lines("patch"))
        {
            Patch(c, Landscape.PointOf(patch, 0), Landscape.PointOf(patch, 2), Pal.Hex(patch.Hex("tint", 0xCDB07C)));
        }

        Mottle(c);
        foreach (var fields in stage.Lines("fields"))
        {
            Fields(c, Landscape.PointOf(fields, 0), Landscape.PointOf(fields, 2), fields.Number("size", 14));
        }

        foreach (var paved in stage.Lines("slabs"))
        {
            Slabs(c, Landscape.PointOf(paved, 0), Landscape.PointOf(paved, 2), paved.Number("size", 5),
                Pal.Hex(paved.Hex("tint", 0xB8AC94)));
        }

        foreach (var blown in stage.Lines("ripples"))
        {
            Ripples(c, Landscape.PointOf(blown, 0), Landscape.PointOf(blown, 2), Pal.Hex(blown.Hex("tint", 0xD8B474)));
        }

        foreach (var (middle, reach) in stage.Yards)
        {
            Patch(c, middle, new(reach), Earth);
        }

        Along(c, _land.Roads, Pal.Darken(Earth, .2f).Fade(.55f), width => width * 1.3f);
        Along(c, _land.Roads, Pal.Lighten(Earth, .2f), width => width);
        Specks(c);
        Along(c, _land.Rivers, Shore, width => width + Cell * .9f);
        Along(c, _land.Rivers, Pal.Lighten(Water, .62f), width => width);
        Along(c, _land.Rivers, Pal.Lighten(Water, .2f), width => width - Cell * .22f);
        Along(c, _land.Rivers, Water, width => MathF.Max(width * .6f, width - Cell * 3));
        _land.Rivers.ForEach(river => Waves(c, river));
    }

    float Either() => _random.NextSingle() * 2 - 1;

    SKPath Blot(Vector2 middle, Vector2 reach, int corners, float ragged)
    {
        var rim = Enumerable.Range(0, corners).Select(i => middle + reach
            * new Vector2(MathF.Cos(i * MathF.Tau / corners), MathF.Sin(i * MathF.Tau / corners)) * (1 + ragged * Either()));
        return Smooth(true, [.. rim.SelectMany(point => new[] { point.X, point.Y })]);
    }

    /// <summary>Thin sheets over each other let one ground pass into the next.</summary>
    void Patch(SKCanvas c, Vector2 middle, Vector2 reach, SKColor tint)
    {
        using var paint = Fill(tint.Fade(.42f));
        foreach (float part in new[] { 1.12f, 1.02f, .93f, .84f, .72f })
        {
            using var blot = Blot(middle, reach * part, 22, .09f);
            c.DrawPath(blot, paint);
        }
    }

    void Mottle(SKCanvas c)
    {
        for (int i = 0; i < Extent.X * Extent.Y / (Cell * Cell * 9); i++)
        {
            using var paint = Fill(i % 2 == 0 ? Pal.Hex(0xFFF0A8, .075f) : Pal.Hex(0x2A4A30, .075f));
            using var blot = Blot(_land.Low + Extent * new Vector2(_random.NextSingle(), _random.NextSingle()),
                new Vector2(1.3f, 1) * Cell * (.5f + 2.4f * _random.NextSingle()), 8, .3f);
            c.DrawPath(blot, paint);
        }
    }

    /// <summary>Pebbles and clods: they give the eye a measure on bare ground.</summary>
    void Specks(SKCanvas c)
    {
        using var dark = Fill(Pal.Hex(0x4A4428, .16f));
        using var light = Fill(Pal.Hex(0xFFF3D8, .2f));
        for (int i = 0; i < Extent.X * Extent.Y / (Cell * Cell) * 4; i++)
        {
            var at = _land.Low + Extent * new Vector2(_random.NextSingle(), _random.NextSingle());
            float size = Cell * (.025f + .05f * _random.NextSingle());
            c.DrawOval(at.X, at.Y, size * 1.4f, size, i % 3 == 0 ? light : dark);
        }
    }

    void Fields(SKCanvas c, Vector2 middle, Vector2 reach, float size)
    {
        c.Save();
        c.Translate(middle.X, middle.Y);
        c.RotateDegrees(Either() * 30);
        using var furrow = Line(Pal.Hex(0x4A3A20, .16f), size / 14);
        using var hedge = Line(Pal.Hex(0x4E6E38, .7f), size / 12);
        for (float x = -reach.X; x < reach.X; x += size * 1.4f)
        {
            for (float z = -reach.Y; z < reach.Y; z += size)
            {
                if (_random.NextSingle() < .22f)
                {
                    continue;
                }

                var plot = Box(x, z, size * 1.4f, size);
                using var crop = Fill(Pal.Hex(Crops[_random.Next(Crops.Length)]));
                c.DrawRect(plot, crop);
                for (float row = size / 8; row < size; row += size / 4)
                {
                    c.DrawLine(plot.Left, z + row, plot.Right, z + row, furrow);
                }

                c.DrawRect(plot, hedge);
            }
        }

        c.Restore();
    }

    /// <summary>Stones of many shades in rows. Towards the rim more and more of them lie under the ground.</summary>
    void Slabs(SKCanvas c, Vector2 middle, Vector2 reach, float size, SKColor tint)
    {
        using var joint = Line(Pal.Darken(tint, .4f).Fade(.34f), size / 18);
        for (int row = 0; row * size < reach.Y * 2; row++)
        {
            for (float x = row % 2 * size * -.7f; x < reach.X * 2; x += size * 1.4f)
            {
                var place = new Vector2(x, row * size) - reach;
                float shade = Either(),
                    rim = (place / reach).Length();
                if (rim + .3f * _random.NextSingle() > 1.05f)
                {
                    continue;
                }

                using var stone = Fill((shade > 0 ? Pal.Lighten(tint, .3f * shade) : Pal.Darken(tint, -.22f * shade)).Fade(.5f));
                var slab = Box(middle.X + place.X, middle.Y + place.Y, size * 1.4f, size);
                c.DrawRect(slab, stone);
                c.DrawRect(slab, joint);
            }
        }
    }

    /// <summary>Crests that the wind has left in sand, each with its shadow.</summary>
    void Ripples(SKCanvas c, Vector2 middle, Vector2 reach, SKColor tint)
    {
        const float Apart = 2.2f,
            Long = 9;
        using var crest = Line(Pal.Lighten(tint, .45f).Fade(.36f), .34f);
        using var shade = Line(Pal.Darken(tint, .32f).Fade(.24f), .5f);
        for (float z = -reach.Y; z < reach.Y; z += Apart)
        {
            for (float x = -reach.X; x < reach.X; x += Long)
            {
                var at = new Vector2(x + 4 * Either(), z + .5f * Either() + .25f * x);
                float half = Long * (.2f + .35f * _random.NextSingle()),
                    bow = .5f + .5f * _random.NextSingle();
                if ((at / reach).Length() > 1 || _random.NextSingle() < .35f)
                {
                    continue;
                }

                at += middle;
                foreach (var (paint, lower) in new[] { (shade, .42f), (crest, 0f) })
                {
                    using var line = Smooth(false, at.X - half, at.Y - half * .25f - lower, at.X, at.Y + bow - lower, at.X + half,
                        at.Y + half * .25f - lower);
                    c.DrawPath(line, paint);
                }
            }
        }
    }

    static void Along(SKCanvas c, List<Course> courses, SKColor tint, Func<float, float> width)
    {
        foreach (var course in courses)
        {
            using var line = Smooth(false, [.. course.Points.SelectMany(point => new[] { point.X, point.Y })]);
            using var paint = Line(tint, width(course.Width));
            c.DrawPath(line, paint);
        }
    }

    void Waves(SKCanvas c, Course river)
    {
        using var crest = Line(Pal.Lighten(Water, .7f).Fade(.7f), Cell / 14);
        foreach (var (from, to) in river.Points.Zip(river.Points.Skip(1)))
        {
            for (int i = 0; i < Vector2.Distance(from, to) * river.Width / (Cell * Cell * 3); i++)
            {
                var at = Vector2.Lerp(from, to, _random.NextSingle()) + new Vector2(Either(), Either()) * river.Width * .28f;
                float half = Cell * .3f;
                using var wave = Smooth(false, at.X - half, at.Y, at.X, at.Y + half * .4f, at.X + half, at.Y);
                c.DrawPath(wave, crest);
            }
        }
    }

    void Shadows(SKCanvas c, SKImageInfo size)
    {
        var middle = (_land.Low + _land.High) / 2;
        // The space of solids is the mirror image of the scene's.
        var sun = new DepthMap(stage.Standing().T, FaceMesh.Place(stage.TowardsSun), new(-middle.X, 0, middle.Y),
            Extent.Length() / 2, size.Width * 3 / 2);
        var hidden = new byte[size.Width * size.Height];
        const int Run = 8;
        Parallel.For(0, size.Height, y =>
        {
            Vector2 At(int x) =>
                new(_land.Low.X + (x + .5f) / size.Width * Extent.X, _land.High.Y - (y + .5f) / size.Height * Extent.Y);
            float before = 0,
                ahead = _land.HeightAt(At(0));
            for (int x = 0; x < size.Width; x++)
            {
                (before, ahead) = x % Run == 0 ? (ahead, _land.HeightAt(At(x + Run))) : (before, ahead);
                var point = new Vector3(-At(x).X, float.Lerp(before, ahead, x % Run / (float)Run), At(x).Y);
                hidden[y * size.Width + x] = sun.Reaches(point, Cell / 10) ? byte.MinValue : byte.MaxValue;
            }
        });
        using var mask = SKImage.FromPixelCopy(new SKImageInfo(size.Width, size.Height, SKColorType.Alpha8), hidden);
        using var plum = new SKPaint { Color = Pal.Hex(0x1C1C3C, .4f), ImageFilter = SKImageFilter.CreateBlur(.9f, .9f) };
        c.DrawImage(mask, 0, 0, plum);
    }
}
