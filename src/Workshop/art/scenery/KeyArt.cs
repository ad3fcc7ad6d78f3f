using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Title and loading pictures: people before an army at dusk, and the game's name.</summary>
public static class KeyArt
{
    static readonly SKColor Night = Pal.Hex(0x1C0D10);

    /// <summary>
    /// Everybody stands cut off at the hips; the first is in front.
    /// With a mood they stand in that land, not before the setting sun.
    /// </summary>
    public static void Paint(SKCanvas c, SKRect r, General[] people, float sun, string mood)
    {
        if (mood.Length > 0)
        {
            Homeland(c, r, people[0], mood);
        }
        else
        {
            Backdrop(c, r, sun);
        }

        float u = r.Height / 640,
            width = r.Width * (people.Length > 2 ? .66f : .5f),
            left = sun < .5f ? r.Left : r.Right - width;
        for (int i = people.Length - 1; i >= 0; i--)
        {
            // The middle of the group stands nearest.
            int place = people.Length < 3 ? i : (i + 1) % people.Length;
            float x = left + width * (place + .5f) / people.Length,
                near = i < 2 ? 1 : .84f;
            bool looksLeft = x > r.MidX;
            Portrait.Standing(c, x, r.Bottom + (i < 2 ? 170 : 96) * u, 640 * near * u,
                people[i] with { Turn = looksLeft ? -.42f : .42f, Pose = Pose.Belt });
        }

        Fade(c, r, .78f, .9f);
        Embers(c, r, 12, 60);
    }

    static void Backdrop(SKCanvas c, SKRect r, float sun)
    {
        Dusk(c, r, sun);
        InkWash.Ridge(c, r, 21, r.Top + r.Height * .75f, r.Height * .47f, .42f, Pal.Hex(0x5D5560));
        InkWash.Mist(c, new SKRect(r.Left, r.Top + r.Height * .56f, r.Right, r.Top + r.Height * .7f), 5, 7, .34f);
        InkWash.Ridge(c, r, 8, r.Top + r.Height * .92f, r.Height * .4f, .72f, Pal.Hex(0x3D3440));
        March(c, r, .75f, .027f, Pal.Hex(0x4A3338, .62f), 4, Pal.Faction[..4]);
        InkWash.Mist(c, new SKRect(r.Left, r.Top + r.Height * .73f, r.Right, r.Top + r.Height * .84f), 9, 6, .22f);
        March(c, r, .875f, .04f, Pal.Hex(0x2A1A20, .92f), 7, Pal.Faction[..4]);
        Fade(c, r, .73f, .92f);
        InkWash.Birds(c, r.Left + r.Width * .38f, r.Top + r.Height * .15f, r.Height * .02f);
        using var all = new SKPath();
        all.AddRect(r);
        Grain(c, all, .25f);
    }

    static void Homeland(SKCanvas c, SKRect r, General leader, string mood)
    {
        var colour = Pal.Faction[leader.Faction];
        new PaperLand(c, r, leader.Id, mood).Paint();
        March(c, r, .87f, .04f, Pal.Darken(colour, .82f), 7, [Pal.Lighten(colour, .2f)]);
    }

    static void Fade(SKCanvas c, SKRect r, float from, float strength)
    {
        float top = r.Top + r.Height * from;
        using var foot = Shaded(Linear(new(0, top), new(0, r.Bottom), Night.Fade(0), Night.Fade(strength)));
        c.DrawRect(new SKRect(r.Left, top, r.Right, r.Bottom), foot);
    }

    /// <summary>Evening sky with a low sun.</summary>
    public static void Dusk(SKCanvas c, SKRect r, float sun)
    {
        float x = r.Left + r.Width * sun,
            y = r.Top + r.Height * .39f,
            reach = r.Height * .81f;
        using (var sky = Shaded(Vertical(r, Pal.Hex(0x274350), Pal.Hex(0xA66A4C), Pal.Hex(0xF0B565), Pal.Hex(0xF9DFA2))))
        {
            c.DrawRect(r, sky);
        }

        using (var glow = Shaded(Radial(x, y, reach, Pal.Hex(0xFFF0B8, .95f), Pal.Hex(0xFFC060, .4f), Pal.Hex(0xFFC060, 0))))
        {
            c.DrawRect(r, glow);
        }

        using (var light = Fill(Pal.Hex(0xFFF3C4, .13f)))
        {
            for (int i = 0; i < 22; i++)
            {
                float angle = i * MathF.Tau / 22;
                using var ray = Polygon(
                    x, y, x + r.Width * MathF.Cos(angle - .05f), y + r.Width * MathF.Sin(angle - .05f),
                    x + r.Width * MathF.Cos(angle + .05f), y + r.Width * MathF.Sin(angle + .05f));
                c.DrawPath(ray, light);
            }
        }

        float radius = r.Height * .26f;
        using var disc = Shaded(Vertical(SKRect.Create(x - radius, y - radius, radius * 2, radius * 2), Pal.Hex(0xF8593A),
            Pal.Hex(0xD2351F), Pal.Hex(0xE8853E)));
        c.DrawCircle(x, y, radius, disc);
    }

    /// <summary>Silhouettes on the march: spears, helmets and banners along one line.</summary>
    static void March(SKCanvas c, SKRect r, float foot, float height, SKColor colour, int seed, SKColor[] banners)
    {
        var random = new Random(seed);
        float y = r.Top + r.Height * foot,
            size = r.Height * height;
        using var fill = Fill(colour);
        using var pole = Line(colour, size * .09f);
        for (float x = r.Left - 10; x < r.Right + 20; x += size * .62f)
        {
            float h = y + size * .25f * MathF.Sin((x - r.Left) * .011f + seed) + random.NextSingle() * size * .14f;
            c.DrawRoundRect(x - size * .3f, h, size * .6f, r.Bottom - h + size, size * .2f, size * .2f, fill);
            using (var helmet = Polygon(x - size * .24f, h + size * .04f, x - size * .17f, h - size * .28f, x, h - size * .5f,
                x + size * .17f, h - size * .28f, x + size * .24f, h + size * .04f))
            {
                c.DrawPath(helmet, fill);
            }

            float top = h - size * (1.3f + random.NextSingle() * .5f),
                tip = x + size * .42f;
            c.DrawLine(x + size * .3f, h + size, tip, top, pole);
            using var blade = Polygon(tip, top - size * .3f, tip + size * .08f, top, tip - size * .08f, top);
            c.DrawPath(blade, fill);
        }

        for (int i = 0; i < 6; i++)
        {
            Banner(c, r.Left + r.Width * (.05f + i * .17f) + random.NextSingle() * size * 2, y, size * 4.4f, colour,
                banners[i % banners.Length]);
        }
    }

    /// <summary>A lost field in the evening: leaning banners and spears on both sides, the middle is left to words.</summary>
    public static void LostField(SKCanvas c, SKRect r)
    {
        using (var sky = Shaded(Vertical(r, Pal.Hex(0x1A2030), Pal.Hex(0x36405A), Pal.Hex(0x7A5A62), Pal.Hex(0x5A3A40))))
        {
            c.DrawRect(r, sky);
        }

        InkWash.Sun(c, r.Left + r.Width * .84f, r.Top + r.Height * .42f, r.Height * .12f, 0xD8583A);
        InkWash.Ridge(c, r, 21, r.Top + r.Height * .74f, r.Height * .42f, .6f, Pal.Hex(0x3A3A52));
        InkWash.Mist(c, new SKRect(r.Left, r.Top + r.Height * .56f, r.Right, r.Top + r.Height * .72f), 5, 7, .12f);
        InkWash.Ridge(c, r, 8, r.Top + r.Height * .86f, r.Height * .3f, .9f, Pal.Hex(0x282436));
        var earth = Pal.Hex(0x17111A);
        using (var ground = Smooth(false, r.Left - 9, r.Top + r.Height * .76f, r.Left + r.Width * .25f, r.Top + r.Height * .83f,
            r.MidX, r.Top + r.Height * .87f, r.Right - r.Width * .25f, r.Top + r.Height * .83f, r.Right + 9, r.Top + r.Height * .77f))
        {
            ground.LineTo(r.Right + 9, r.Bottom + 9);
            ground.LineTo(r.Left - 9, r.Bottom + 9);
            ground.Close();
            using var fill = Fill(earth);
            c.DrawPath(ground, fill);
        }

        var random = new Random(4);
        using var pole = Line(earth, r.Height * .006f);
        using var steel = Fill(earth);
        for (int i = 0; i < 26; i++)
        {
            float side = r.Width * .27f * MathF.Pow(random.NextSingle(), 1.3f),
                x = i % 2 == 0 ? r.Left + side : r.Right - side,
                tall = r.Height * (.08f + .1f * random.NextSingle());
            c.Save();
            c.RotateDegrees(random.Next(-38, 39), x, r.Top + r.Height * .84f);
            c.DrawLine(x, r.Top + r.Height * .86f, x, r.Top + r.Height * .84f - tall, pole);
            using var blade = Polygon(x, r.Top + r.Height * .8f - tall, x + 4, r.Top + r.Height * .84f - tall,
                x - 4, r.Top + r.Height * .84f - tall);
            c.DrawPath(blade, steel);
            c.Restore();
        }

        foreach (var (part, lean, tall) in new[] { (.07f, -13, .5f), (.17f, 19, .34f), (.91f, -9, .46f), (.8f, -24, .3f) })
        {
            float x = r.Left + r.Width * part,
                y = r.Top + r.Height * .85f;
            c.Save();
            c.RotateDegrees(lean, x, y);
            TornBanner(c, x, y, r.Height * tall, earth);
            c.Restore();
        }

        InkWash.Birds(c, r.Left + r.Width * .1f, r.Top + r.Height * .16f, r.Height * .018f);
        using var all = new SKPath();
        all.AddRect(r);
        Grain(c, all, .25f);
    }

    static void TornBanner(SKCanvas c, float x, float y, float h, SKColor pole)
    {
        using (var line = Line(pole, h * .022f))
        {
            c.DrawLine(x, y + h * .1f, x, y - h * 1.06f, line);
        }

        using var flag = Polygon(
            x, y - h, x + h * .17f, y - h * .985f, x + h * .33f, y - h, x + h * .28f, y - h * .9f, x + h * .34f, y - h * .83f,
            x + h * .22f, y - h * .78f, x + h * .3f, y - h * .64f, x + h * .2f, y - h * .66f, x + h * .18f, y - h * .5f,
            x + h * .11f, y - h * .6f, x + h * .06f, y - h * .53f, x, y - h * .57f);
        using var cloth = Shaded(Linear(new(x, y - h), new(x + h * .3f, y - h * .5f), Pal.Darken(Pal.Cinnabar, .15f),
            Pal.Darken(Pal.Cinnabar, .6f)));
        c.DrawPath(flag, cloth);
    }

    static void Banner(SKCanvas c, float x, float y, float h, SKColor pole, SKColor cloth)
    {
        using (var line = Line(pole, h * .022f))
        {
            c.DrawLine(x, y + h * .2f, x, y - h, line);
        }

        using var flag = Smooth(
            true,
            [x, y - h, x + h * .16f, y - h * .98f, x + h * .3f, y - h, x + h * .27f, y - h * .78f, x + h * .33f, y - h * .52f,
                x + h * .14f, y - h * .56f, x, y - h * .54f]
        );
        using var fill = Fill(Pal.Darken(cloth, .28f).Fade(pole.Alpha / 255f));
        c.DrawPath(flag, fill);
    }

    static void Embers(SKCanvas c, SKRect r, int seed, int count)
    {
        var random = new Random(seed);
        for (int i = 0; i < count; i++)
        {
            float x = r.Left + random.NextSingle() * r.Width,
                y = r.Top + r.Height * (.2f + .8f * random.NextSingle()),
                size = r.Height * (.00125f + .00375f * random.NextSingle());
            using (var glow = Blur(Pal.Hex(0xFF9A2E, .7f), size * 1.6f))
            {
                c.DrawCircle(x, y, size * 1.7f, glow);
            }

            using var spark = Fill(Pal.Hex(0xFFE9A0, .9f));
            using var shape = Polygon(x, y - size * 1.6f, x + size, y, x, y + size * 1.6f, x - size, y);
            c.DrawPath(shape, spark);
        }
    }

    /// <summary>The name in both scripts with the lost jade beam between.</summary>
    public static void Logo(SKCanvas c, SKRect r)
    {
        float u = MathF.Min(r.Width / 420, r.Height / 240);
        c.Save();
        c.Translate(r.MidX, r.MidY - 120 * u);
        c.Scale(u);
        Chrome.Splash(c, "大衡旗", -6, 112, 128, 1, Fonts.Brush);
        Beam(c, 0, 146);
        Chrome.Splash(c, "BANNERS OF HENG", 0, 228, 38);
        c.Restore();
    }

    static void Beam(SKCanvas c, float x, float y)
    {
        const float half = 176;
        for (int i = 0; i < 4; i++)
        {
            float wx = x + (i - 1.5f) * 100,
                wy = y + 27;
            using (var edge = Line(Pal.Hex(0x3A1206), 4))
            {
                c.DrawLine(wx, y, wx, wy, edge);
            }

            using (var cord = Line(Pal.Gold, 2))
            {
                c.DrawLine(wx, y, wx, wy, cord);
            }

            using var stone = Smooth(true, wx - 8, wy - 8, wx + 8, wy - 8, wx + 14, wy + 8, wx, wy + 12, wx - 14, wy + 8);
            PaperShape(c, stone, Pal.Lighten(Pal.Faction[i], .14f), 3, .35f, .5f, 2.2f);
        }

        using (var beam = Smooth(
            true, x - half, y - 3, x - half * .5f, y - 6, x, y - 10, x + half * .5f, y - 6, x + half, y - 3,
            x + half, y + 4, x + half * .5f, y + 5, x, y + 7, x - half * .5f, y + 5, x - half, y + 4))
        {
            PaperShape(c, beam, Pal.Hex(0x45B08C), 4, .35f, .55f, 2.4f);
        }

        foreach (float end in new[] { -half, 0, half })
        {
            using var fitting = Cut(Box(x + end - 7, y - (end == 0 ? 13 : 8), 14, end == 0 ? 23 : 16), 4);
            PaperShape(c, fitting, Pal.Gold, 2.4f, .35f, .5f, 1.8f);
        }
    }
}
