using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>
/// A landscape cut from coloured paper, sheet behind sheet:
/// sky, two ranges, water or a plain, and the near bank with its trees.
/// </summary>
public sealed class PaperLand(SKCanvas c, SKRect r, int seed, string moodName)
{
    /// <summary>"Specks" are what is in the air: stars, petals, snow, sparks.</summary>
    sealed record Mood(string Name, uint SkyTop, uint SkyLow, uint Disc, uint Range, uint Plain, uint Bank, uint Crowns,
        uint Specks = 0, float Steep = 1);

    static readonly Mood[] Moods =
    [
        new("day", 0x6FB0C8, 0xEFEBD0, 0xFFF0BF, 0x4E8A80, 0x6CB8C0, 0x7CA452, 0x3E7355),
        new("dusk", 0x5A4468, 0xF6B868, 0xE8502E, 0x6A4058, 0xD8885A, 0x4A2C3C, 0x35202E, 0xFFD25E),
        new("spring", 0x9CCCC8, 0xFCE8DC, 0xF8A890, 0x6A9A94, 0xA8D4CC, 0x8CB45C, 0xF2A7B4, 0xFCD8DE),
        new("night", 0x14203E, 0x44608E, 0xF8F0D0, 0x22365A, 0x3A5A88, 0x182844, 0x101C34, 0xFFF0BF),
        new("autumn", 0xD8A868, 0xFBEAC0, 0xD8452A, 0x96664A, 0xE0B860, 0xA8823C, 0xD8682A, 0xE0782E),
        new("mist", 0x8FB8B0, 0xF0F0DC, 0xFFF8E0, 0x3F7F68, 0xB8D8C8, 0x4E8458, 0x2A5C48, 0, 1.25f),
        new("desert", 0x8A78A8, 0xFADCA0, 0xFFF0BF, 0xB87A58, 0xE8C080, 0xCE9C5E, 0x6E8A48, 0, .5f),
        new("snow", 0x7890B4, 0xE4EAF0, 0xF8E8D8, 0x687CA0, 0xB8CCE0, 0xECF0F4, 0x3A5C5C, 0xFFFFFF),
    ];

    readonly Random _random = new(seed * 31 + 5);
    readonly Mood _mood = moodName == "" ? Moods[seed % Moods.Length] : Moods.First(mood => mood.Name == moodName);

    float High => r.Height;

    public void Paint()
    {
        var (haze, range) = (Pal.Hex(_mood.SkyLow), Pal.Hex(_mood.Range));
        Sky();
        Range(.72f, .5f, Pal.Mix(range, haze, .55f), haze);
        Clouds();
        var (x, y) = Range(.76f, .36f, Pal.Mix(range, haze, .12f), Pal.Mix(range, haze, .6f));
        Tower(x, y, Pal.Darken(range, .35f));
        Plain();
        Bank();
        Specks();
        using var all = new SKPath();
        all.AddRect(r);
        Grain(c, all, .25f);
    }

    float Between(float least, float most) => least + (most - least) * _random.NextSingle();

    void Sheet(SKPath path, SKColor top, SKColor low)
    {
        using var shadow = Blur(Pal.Hex(0x1C1030, .22f), High * .012f);
        c.DrawPath(path, shadow);
        using var paper = Shaded(Vertical(path.TightBounds, top, low));
        c.DrawPath(path, paper);
        using var edge = Line(Pal.Lighten(top, .45f).Fade(.55f), High * .004f);
        c.DrawPath(path, edge);
    }

    void Sky()
    {
        using var sky = Shaded(Linear(new(0, r.Top), new(0, r.Top + High * .66f), Pal.Hex(_mood.SkyTop), Pal.Hex(_mood.SkyLow)));
        c.DrawRect(r, sky);
        float x = r.MidX + r.Width * Between(.2f, .36f) * (seed % 3 == 0 ? -1 : 1),
            y = r.Top + High * Between(.2f, .3f);
        foreach (var (reach, strength) in new[] { (.26f, .1f), (.19f, .16f), (.125f, 1) })
        {
            using var disc = Fill(Pal.Hex(_mood.Disc, strength));
            c.DrawCircle(x, y, High * reach, disc);
        }
    }

    /// <summary>Answers the top of a peak near one side.</summary>
    (float X, float Y) Range(float foot, float height, SKColor top, SKColor low)
    {
        float ground = r.Top + High * foot;
        var peaks = new List<(float X, float Y)>();
        for (float x = r.Left - High * Between(0, .2f); x < r.Right + High * .2f; x += High * Between(.16f, .34f) / _mood.Steep)
        {
            // The middle stays low: there stands what the picture is about.
            float tall = High * height * _mood.Steep * Between(.5f, 1) * (.55f + MathF.Abs(x - r.MidX) / r.Width),
                half = tall * Between(.55f, .8f) / (_mood.Steep * _mood.Steep);
            using var peak = Smooth(
                false, x - half * 1.3f, ground, x - half * .55f, ground - tall * .5f, x - half * .2f, ground - tall * .93f,
                x + half * .12f, ground - tall * .97f, x + half * .45f, ground - tall * .6f, x + half * 1.3f, ground);
            peak.Close();
            Sheet(peak, Pal.Darken(top, Between(0, .12f)), low);
            peaks.Add((x, ground - tall * .94f));
        }

        return peaks.MinBy(peak => MathF.Abs(peak.X - (r.MidX + r.Width * (seed % 3 == 0 ? .32f : -.32f))));
    }

    void Tower(float x, float y, SKColor tint)
    {
        using var paint = Fill(tint);
        float floor = High * .034f;
        for (int i = 0; i < 3; i++)
        {
            float half = floor * (1 - i * .18f),
                eaves = y - floor * (i + .5f);
            c.DrawRect(x - half * .5f, eaves, half, floor * .7f, paint);
            using var roof = Polygon(
                x - half * 1.2f, eaves - floor * .2f, x - half * .5f, eaves - floor * .2f,
                x, eaves - floor * .8f, x + half * .5f, eaves - floor * .2f, x + half * 1.2f, eaves - floor * .2f,
                x + half * .8f, eaves + floor * .06f, x - half * .8f, eaves + floor * .06f);
            c.DrawPath(roof, paint);
        }
    }

    void Clouds()
    {
        using var paint = Fill(Pal.Lighten(Pal.Hex(_mood.SkyLow), .5f).Fade(.7f));
        for (int i = 0; i < r.Width / High * 1.5f; i++)
        {
            float x = Between(r.Left, r.Right),
                y = r.Top + High * Between(.1f, .4f),
                thick = High * .03f;
            using var cloud = new SKPath();
            foreach (var (dx, dy, length) in new[] { (0, 0, 9), (3, -.9f, 4), (-2.5f, .9f, 7) })
            {
                cloud.AddRoundRect(Box(x + dx * thick, y + dy * thick, length * thick, thick), thick / 2, thick / 2);
            }

            c.DrawPath(cloud, paint);
        }
    }

    void Plain()
    {
        var tint = Pal.Hex(_mood.Plain);
        var plain = new SKRect(r.Left, r.Top + High * .7f, r.Right, r.Bottom);
        using var paint = Shaded(Vertical(plain, Pal.Mix(tint, Pal.Hex(_mood.SkyLow), .55f), tint, Pal.Darken(tint, .2f)));
        c.DrawRect(plain, paint);
        using var glint = Line(Pal.Lighten(tint, .6f).Fade(.6f), High * .006f);
        for (int i = 0; i < r.Width / High * 7; i++)
        {
            float x = Between(r.Left, r.Right),
                y = plain.Top + High * Between(.02f, .16f);
            c.DrawLine(x, y, x + High * Between(.04f, .14f), y, glint);
        }
    }

    void Bank()
    {
        var tint = Pal.Hex(_mood.Bank);
        float Y(float part) => r.Top + High * part;
        using var bank = Smooth(
            false, r.Left - 9, Y(Between(.74f, .8f)), r.Left + r.Width * .2f, Y(.85f),
            r.MidX, Y(Between(.83f, .87f)), r.Right - r.Width * .2f, Y(.86f), r.Right + 9, Y(Between(.74f, .8f)));
        bank.LineTo(r.Right + 9, r.Bottom + 9);
        bank.LineTo(r.Left - 9, r.Bottom + 9);
        bank.Close();
        Sheet(bank, tint, Pal.Darken(tint, .35f));
        for (int i = 0; i < 6; i++)
        {
            float inwards = High * (.04f + i / 2 * Between(.09f, .13f));
            Tree(i % 2 == 0 ? r.Left + inwards : r.Right - inwards, Y(.86f + i / 2 * .035f),
                High * Between(.24f, .34f) * (1 - i / 2 * .18f));
        }
    }

    /// <summary>A bent trunk with flat crowns.</summary>
    void Tree(float x, float y, float tall)
    {
        float lean = tall * Between(-.16f, .16f);
        using var trunk = Smooth(false, x, y, x - lean * .4f, y - tall * .4f, x + lean, y - tall * .85f);
        using var bark = Line(Pal.Darken(Pal.Hex(_mood.Bank), .65f), tall * .07f);
        c.DrawPath(trunk, bark);
        var tint = Pal.Hex(_mood.Crowns);
        foreach (var (dx, dy, wide) in new[] { (-.2f, .52f, .26f), (.22f, .64f, .28f), (0, .84f, .32f) })
        {
            var (mx, my, half) = (x + lean * dy + dx * tall, y - dy * tall, wide * tall);
            using var crown = Smooth(
                true, mx - half, my + half * .25f, mx - half * .55f, my - half * .35f, mx + half * .1f, my - half * .58f,
                mx + half * .7f, my - half * .25f, mx + half, my + half * .25f, mx, my + half * .32f);
            Sheet(crown, Pal.Lighten(tint, .15f), Pal.Darken(tint, .2f));
        }
    }

    void Specks()
    {
        for (int i = 0; _mood.Specks != 0 && i < r.Width / High * 16; i++)
        {
            using var speck = Fill(Pal.Hex(_mood.Specks, Between(.4f, .9f)));
            c.DrawCircle(Between(r.Left, r.Right), r.Top + High * Between(0, .8f), High * Between(.003f, .008f), speck);
        }
    }
}
