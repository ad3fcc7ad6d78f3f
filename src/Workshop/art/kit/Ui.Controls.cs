using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Buttons, tabs, bars, badges, close button.</summary>
public static partial class Ui
{
    public static void Close(SKCanvas c, float x, float y, float r = 19)
    {
        using var p = new SKPath();
        for (int i = 0; i < 8; i++)
        {
            var a = (i + .5f) * MathF.PI / 4;
            var q = new SKPoint(x + r * MathF.Cos(a), y + r * MathF.Sin(a));
            if (i == 0)
            {
                p.MoveTo(q);
            }
            else
            {
                p.LineTo(q);
            }
        }
        p.Close();
        Shadow(c, p, 3, 3);
        using (var f = Shaded(Vertical(p.Bounds, Pal.CinnabarHi, Pal.CinnabarLo)))
        {
            c.DrawPath(p, f);
        }

        Rim(c, p, 2.6f);
        using var k = Line(Pal.Hex(0x3A0A08), 6.5f);
        using var w = Line(Pal.GoldHi, 3.6f);
        float d = r * .36f;
        foreach (var pa in new[] { k, w })
        {
            c.DrawLine(x - d, y - d, x + d, y + d, pa);
            c.DrawLine(x + d, y - d, x - d, y + d, pa);
        }
    }

    public static readonly (SKColor hi, SKColor mid, SKColor lo, SKColor txt)[] Btn =
    {
        (Pal.Hex(0xFFE59A), Pal.Hex(0xEDB246), Pal.Hex(0xA9651C), Pal.Hex(0x4A2408)),
        (Pal.Hex(0xF27A55), Pal.Hex(0xC5321F), Pal.Hex(0x75150F), Pal.Hex(0xFFF1D0)),
        (Pal.Hex(0x7CC7E8), Pal.Hex(0x2F78B5), Pal.Hex(0x163F6C), Pal.Hex(0xF1FAFF)),
        (Pal.Hex(0x86D9A6), Pal.Hex(0x2F9069), Pal.Hex(0x10493A), Pal.Hex(0xF2FFF2)),
    };

    /// <summary>state 0 normal, 1 pressed, 2 disabled</summary>
    public static void Button(SKCanvas c, SKRect r, int col, int state, string t, float size = 20)
    {
        var (hi, mid, lo, txt) = Btn[col];
        if (state == 2)
        {
            // Matt and dark: many can't tell an open green button from a grey one. Gold stays lighter under its dark letters.
            (hi, mid, lo) = col == 0
                ? (Pal.Hex(0x8C857A), Pal.Hex(0x7E776C), Pal.Hex(0x6B645A))
                : (Pal.Hex(0x6E675E), Pal.Hex(0x575149), Pal.Hex(0x423D36));
            txt = Pal.Hex(0xDAD3C6);
        }
        float k = r.Height * .24f;
        using var b = Cut(r, k);
        Shadow(c, b, state == 1 ? 1 : 4, state == 1 ? 2 : 4, .6f);
        using (var f = Shaded(Vertical(r, Pal.Hex(0x6A3C18), Pal.Hex(0x2B160B))))
        {
            c.DrawPath(b, f);
        }

        Rim(c, b, 2.2f, state == 2 ? Pal.Hex(0x9A9284) : null);
        var i = Inset(r, 4);
        if (state == 1)
        {
            i.Offset(0, 1.5f);
        }

        using var p = Cut(i, k - 2);
        using (var f =
            Shaded(state == 1 ? Vertical(i, lo, Pal.Mix(mid, lo, .45f), mid) : Vertical(i, hi, mid, Pal.Mix(mid, lo, .55f), lo)))
        {
            c.DrawPath(p, f);
        }

        c.Save();
        c.ClipPath(p, SKClipOperation.Intersect, true);
        if (state == 0)
        {
            using var g = Shaded(Vertical(new SKRect(i.Left, i.Top, i.Right, i.MidY), SKColors.White.Fade(.38f),
                SKColors.White.Fade(.08f)));
            c.DrawPath(Smooth(true, i.Left - 10, i.Top - 4, i.MidX, i.Top - 8, i.Right + 10, i.Top - 4, i.Right + 4, i.MidY - 3,
                i.MidX, i.MidY + 2, i.Left - 4, i.MidY - 3), g);
        }
        else
        {
            using var g = Line(SKColors.Black.Fade(.5f), 8);
            g.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3);
            c.DrawPath(p, g);
        }
        c.Restore();
        Grain(c, p, .3f);
        using var l = Line(Pal.Lighten(hi, .3f).Fade(state == 1 ? .15f : .75f), 1);
        using var p2 = Cut(Inset(i, 1), k - 2.5f);
        c.DrawPath(p2, l);
        var lightTxt = txt.Red > 200;
        Text(c, t, r.MidX, r.MidY + size * .36f + (state == 1 ? 1.5f : 0), size, Fonts.Bold, txt, 1,
            lightTxt ? lo : Pal.GoldHi.Fade(.55f), lightTxt ? 1.8f : 1f);
    }

    public static void Tab(SKCanvas c, SKRect r, bool on, string t, float size = 18)
    {
        using var p = Polygon(r.Left, r.Bottom, r.Left + 8, r.Top + 5, r.Left + 13, r.Top, r.Right - 13, r.Top, r.Right - 8,
            r.Top + 5, r.Right, r.Bottom);
        using (var f = Shaded(on
            ? Vertical(r, Pal.Hex(0xF2C76C), Pal.Hex(0xD6993A), Pal.Hex(0x9C601E))
            : Vertical(r, Pal.Hex(0x5B3123), Pal.Hex(0x2D1712))))
        {
            c.DrawPath(p, f);
        }

        Grain(c, p, .3f);
        Rim(c, p, on ? 2.2f : 1.5f, on ? null : Pal.Hex(0x9C6B35));
        Text(c, t, r.MidX, r.MidY + size * .38f, size, on ? Fonts.Bold : Fonts.Body, on ? Pal.Hex(0x4A2008) : Pal.Hex(0xD7B98A),
            1, on ? Pal.GoldHi.Fade(.6f) : Pal.Ink, on ? 1 : 1.4f);
    }

    public static void Badge(SKCanvas c, float x, float y, string t, float r = 11)
    {
        float w = Math.Max(r * 2, t.Length * r * .75f + r);
        using var p = RoundBox(Draw.Box(x - w / 2, y - r, w, r * 2), r);
        Shadow(c, p, 2, 2);
        using (var f = Shaded(Vertical(p.Bounds, Pal.Hex(0xFF7B55), Pal.Hex(0xD42A1C), Pal.Hex(0x8E120D))))
        {
            c.DrawPath(p, f);
        }

        using var l = Line(Pal.Hex(0xFFE7B8), 1.6f);
        c.DrawPath(p, l);
        Text(c, t, x, y + r * .48f, r * 1.3f, Fonts.Bold, SKColors.White, 1, Pal.Hex(0x5C0F0F), 1);
    }
}
