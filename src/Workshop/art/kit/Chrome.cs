using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Parts that many pictures share: panels, plates, avatars, words that shine.</summary>
public static class Chrome
{
    /// <summary>lacquer panel for dense content: small corner ornaments that leave the corners usable</summary>
    public static void QuietPanel(SKCanvas c, SKRect r)
    {
        Ui.Panel(c, r, false);
        for (int i = 0; i < 4; i++)
        {
            Ui.Corner(c, i % 2 == 0 ? r.Left + 5 : r.Right - 5, i < 2 ? r.Top + 5 : r.Bottom - 5, .42f, i);
        }
    }

    /// <summary>square head shot in a quality frame</summary>
    public static void Avatar(SKCanvas c, float x, float y, float size, General g, bool mirrored = false)
    {
        var r = Box(x, y, size, size);
        using var frame = Cut(r, size * .13f);
        Shadow(c, frame, 3, 4);
        c.Save();
        c.ClipPath(frame, SKClipOperation.Intersect, true);
        if (mirrored)
        {
            c.Scale(-1, 1, r.MidX, r.MidY);
        }

        float zoom = size * 1.25f;
        Portrait.Bust(c, Box(x - (zoom - size) / 2, y - size * .18f, zoom, zoom * 1.5f), g);
        c.Restore();
        Rim(c, frame, MathF.Max(2, size * .045f), Pal.Quality[g.Quality]);
    }

    /// <summary>gold on cinnabar, for words that should shine</summary>
    public static void Splash(SKCanvas c, string text, float x, float y, float size, int align = 1, SKTypeface? face = null) =>
        Text(c, text, x, y, size, face ?? Fonts.Title, SKColors.White, align, Pal.Hex(0x4A0F08), size * .085f,
            new[] { Pal.Hex(0xFFF8DC), Pal.Hex(0xFFD25E), Pal.Hex(0xD8711E) }, size * .09f, 1);

    /// <summary>soft dark plate for text over a picture</summary>
    public static void Plate(SKCanvas c, SKRect r, float alpha = .74f, float rim = 1.4f)
    {
        using var plate = Cut(r, 8);
        using (var dark = Fill(Pal.Hex(0x170B0A, alpha)))
        {
            c.DrawPath(plate, dark);
        }

        Rim(c, plate, rim, null, .7f);
    }

    public static void Arrow(SKCanvas c, float x, float y, int direction, float size = 22)
    {
        using var arrow = Polygon(x - direction * size * .5f, y - size, x + direction * size * .7f, y, x - direction * size * .5f,
            y + size, x - direction * size * .1f, y);
        Shadow(c, arrow, 2, 4);
        using (var gold = Shaded(Vertical(arrow.Bounds, Pal.Hex(0xFFEFB4), Pal.Hex(0xE9B84F), Pal.Hex(0x9C6224))))
        {
            c.DrawPath(arrow, gold);
        }

        using var edge = Line(Pal.Hex(0x3A1A08), 1.6f);
        c.DrawPath(arrow, edge);
    }

    public static void Field(SKCanvas c, SKRect r)
    {
        using var field = Cut(r, 8);
        using (var well = Shaded(Vertical(r, Pal.Hex(0x0F0907, .94f), Pal.Hex(0x2F1D17, .94f))))
        {
            c.DrawPath(field, well);
        }

        Rim(c, field, 1.8f, null, .8f);
    }
}
