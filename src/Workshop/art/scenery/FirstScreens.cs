using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>The pictures of the first screens: the generals of the title and the wardens to choose from.</summary>
public static class FirstScreens
{
    static readonly SKColor Night = Pal.Hex(0x1C0D10);

    /// <summary>Four generals cut off at the hips, from left to right; the two in the middle stand nearer.</summary>
    public static void Heroes(SKCanvas c, SKRect r, General[] four)
    {
        float u = r.Height / 640;
        void Stand(General who, float fromRight, float feet, float height) =>
            Portrait.Standing(c, r.Right - fromRight * u, r.Top + feet * u, height * u, who);
        void Shade(float from, float strength)
        {
            using var shade = Shaded(Linear(new(0, r.Top + from * u), new(0, r.Bottom), Night.Fade(0), Night.Fade(strength)));
            shade.BlendMode = SKBlendMode.SrcATop;
            c.DrawRect(r, shade);
        }

        Stand(four[0] with { Turn = -.45f, Pose = Pose.Belt }, 688, 722, 516);
        Stand(four[3] with { Turn = -.45f }, 180, 726, 520);
        Shade(420, .6f);
        Stand(four[2] with { Turn = -.4f, Pose = Pose.Belt }, 320, 800, 610);
        Stand(four[1], 506, 806, 634);
        Shade(530, .85f);
    }

    /// <summary>A slanted panel with a warden before the character that stands for his trade.</summary>
    public static void Warden(SKCanvas c, SKRect box, General who, string motto, SKColor tint)
    {
        float u = box.Height / 508,
            slant = 34 * u;
        var r = Inset(box, 12 * u);
        using var frame = Polygon(r.Left + slant, r.Top, r.Right, r.Top, r.Right - slant, r.Bottom, r.Left, r.Bottom);
        Shadow(c, frame, 4 * u, 4 * u, .7f);

        c.Save();
        c.ClipPath(frame, SKClipOperation.Intersect, true);
        using (var ground = Shaded(Radial(r.MidX, r.Top + 150 * u, r.Height * .7f, Pal.Lighten(tint, .62f),
            Pal.Lighten(tint, .05f), Pal.Darken(tint, .65f))))
        {
            c.DrawRect(r, ground);
        }

        Text(c, motto, r.MidX + 12 * u, r.Top + 176 * u, 190 * u, Fonts.Brush, Pal.Lighten(tint, .75f).Fade(.3f), 1);
        InkWash.Ridge(c, r, who.Id % 50, r.Top + r.Height * .8f, 190 * u, .5f, Pal.Darken(tint, .5f));
        Portrait.Standing(c, r.MidX - 4 * u, r.Bottom + 62 * u, 440 * u, who with { Slung = true });
        using (var foot = Shaded(Linear(new(0, r.Bottom - 130 * u), new(0, r.Bottom - 20 * u), Pal.Darken(tint, .7f).Fade(0),
            Pal.Darken(tint, .75f).Fade(.95f))))
        {
            c.DrawRect(r, foot);
        }

        c.Restore();
        Rim(c, frame, 3.4f * u);
    }

    /// <summary>A character in thin ink, for behind a figure.</summary>
    public static void Motto(SKCanvas c, SKRect r, string motto) =>
        Text(c, motto, r.MidX, r.Top + r.Height * .8f, r.Height * .86f, Fonts.Brush, Pal.Hex(0x2E3A40, .22f), 1);

    /// <summary>A pale morning in the hills that darkens towards the buttons at its foot.</summary>
    public static void Valley(SKCanvas c, SKRect r)
    {
        float u = r.Height / 640;
        InkWash.Paper(c, r, 0xC9D8D4, 0xF1E1BE);
        InkWash.Sun(c, r.MidX + 140 * u, 140 * u, 74 * u);
        InkWash.Ridge(c, r, 33, 420 * u, 250 * u, .24f);
        InkWash.Mist(c, new SKRect(r.Left, 330 * u, r.Right, 420 * u), 3, 6);
        InkWash.Ridge(c, r, 12, 540 * u, 230 * u, .42f);
        InkWash.Mist(c, new SKRect(r.Left, 440 * u, r.Right, 520 * u), 8, 6);
        InkWash.Birds(c, r.MidX - 190 * u, 90 * u, 12 * u);
        using var foot = Shaded(Linear(new(0, 520 * u), new(0, r.Bottom), Pal.Hex(0x24140F, 0), Pal.Hex(0x24140F, .9f)));
        c.DrawRect(r, foot);
    }
}
