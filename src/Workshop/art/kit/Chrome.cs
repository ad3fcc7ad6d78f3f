using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Parts that many screens share: title strip, left tabs, bottom strip, slots, avatars, paragraphs.</summary>
public static class Chrome
{
    static readonly SKColor[] GoldText = { Pal.GoldHi, Pal.Hex(0xFFE08A), Pal.Hex(0xE6A93E) };

    public static void Dim(Stage s, float alpha)
    {
        using var shade = Shaded(Radial(s.Middle, Metrics.Height * .45f, s.Width * .7f, Pal.Hex(0x1A0D10, alpha * .75f), Pal.Hex(0x0D0508, MathF.Min(1, alpha * 1.15f))));
        s.Canvas.DrawRect(s.All, shade);
    }

    /// <summary>dark lacquer wall behind full-screen windows</summary>
    public static void Wall(Stage s)
    {
        var c = s.Canvas;
        using (var ground = Shaded(Radial(s.Middle, 300, s.Width * .62f, Pal.Hex(0x5B3126), Pal.Hex(0x371B16), Pal.Hex(0x1A0C0B))))
        {
            c.DrawRect(s.All, ground);
        }

        using var all = new SKPath();
        all.AddRect(s.All);
        Ui.Waves(c, all, Pal.Gold.Fade(.055f), 26);
        Grain(c, all, .3f);
    }

    /// <summary>top strip of full-screen windows: title left, power in the middle, up to three counters and the close button right</summary>
    public static void TitleStrip(Stage s, string title, string power, (Money Money, string Amount, bool Add)[] counters)
    {
        var c = s.Canvas;
        var strip = Box(-4, -6, s.Width + 8, Metrics.TitleStrip + 2);
        using (var path = new SKPath())
        {
            path.AddRect(strip);
            Shadow(c, path, 4, 6, .6f);
            using var lacquer = Shaded(Vertical(strip, Pal.Hex(0x6A3022), Pal.Hex(0x3B1A14), Pal.Hex(0x28110E)));
            c.DrawPath(path, lacquer);
            Ui.Waves(c, path, Pal.Gold.Fade(.07f), 15);
            Rim(c, path, 2.4f);
        }
        using (var plate = Polygon(-6, -6, 196, -6, 220, Metrics.TitleStrip - 4, 204, Metrics.TitleStrip + 12, -6, Metrics.TitleStrip + 12))
        {
            Shadow(c, plate, 3, 5);
            using var red = Shaded(Vertical(plate.Bounds, Pal.Hex(0xD2402B), Pal.Cinnabar, Pal.Hex(0x7A1814)));
            c.DrawPath(plate, red);
            Ui.Waves(c, plate, Pal.GoldHi.Fade(.09f), 13);
            Rim(c, plate, 2.6f);
        }
        Text(c, title, 24, 42, Metrics.Title, Fonts.Title, SKColors.White, 0, Pal.Hex(0x3A0A08), 2.2f, GoldText, 2, .5f);
        PowerBadge(c, 244, 10, power, .64f);

        float x = s.Width - 66;
        foreach (var counter in counters.Reverse())
        {
            x -= 152;
            Ui.Res(c, x, 13, 130, counter.Money, counter.Amount, counter.Add);
        }
        Ui.Close(c, s.Width - 34, 27, 19);
    }

    /// <summary>lacquer panel for dense content: small corner ornaments that leave the corners usable</summary>
    public static void QuietPanel(SKCanvas c, SKRect r)
    {
        Ui.Panel(c, r, false);
        for (int i = 0; i < 4; i++)
        {
            Ui.Corner(c, i % 2 == 0 ? r.Left + 5 : r.Right - 5, i < 2 ? r.Top + 5 : r.Bottom - 5, .42f, i);
        }
    }

    public static void PowerBadge(SKCanvas c, float x, float y, string power, float toNext)
    {
        Icons.Object(c, Box(x, y - 2, 34, 34), "crossed-swords", "steel,gold,leather,gold,red", "ink", .02f);
        Text(c, power, x + 40, y + 20, 20, Fonts.Title, SKColors.White, 0, Pal.Hex(0x4A1A08), 2, new[] { Pal.GoldHi, Pal.Hex(0xFFB42E) });
        Ui.Bar(c, Box(x + 40, y + 26, 118, 7), toNext, Pal.Hex(0xF5A623));
    }

    /// <summary>tab column docked to the left edge; a dot marks something to collect</summary>
    public static void LeftTabs(Stage s, string[] names, int selected, params int[] dots)
    {
        var c = s.Canvas;
        for (int i = 0; i < names.Length; i++)
        {
            float y = Metrics.FirstTabY + i * Metrics.TabPitch;
            bool on = i == selected;
            var r = Box(on ? -4 : -8, y, Metrics.TabWidth + (on ? 8 : -6), Metrics.TabHeight);
            using (var tab = Polygon(r.Left, r.Top, r.Right - 14, r.Top, r.Right, r.MidY, r.Right - 14, r.Bottom, r.Left, r.Bottom))
            {
                Shadow(c, tab, 3, 4, .55f);
                using (var face = Shaded(on ? Vertical(r, Pal.Hex(0xFFE59A), Pal.Hex(0xEDB246), Pal.Hex(0xB5701F)) : Vertical(r, Pal.Hex(0x5F3124), Pal.Hex(0x3A1B15), Pal.Hex(0x2A120F))))
                {
                    c.DrawPath(tab, face);
                }

                Grain(c, tab, .25f);
                Rim(c, tab, on ? 2.4f : 1.6f);
            }
            Text(c, names[i], 92, y + 31, Metrics.Label, Fonts.Bold, on ? Pal.Hex(0x4A2408) : Pal.Hex(0xE6CFA4), 1, on ? Pal.GoldHi.Fade(.6f) : Pal.Ink, on ? .6f : 1.3f);
            if (dots.Contains(i))
            {
                Ui.Badge(c, r.Right - 18, y + 7, "!", 8.5f);
            }
        }
    }

    /// <summary>bottom strip: help button and one sentence about the tab</summary>
    public static void BottomStrip(Stage s, string text, float left = Metrics.ContentLeft)
    {
        var c = s.Canvas;
        float y = Metrics.Height - Metrics.BottomStrip;
        using (var strip = Shaded(Linear(new(left - 40, 0), new(s.Width, 0), Pal.Hex(0x140907, 0), Pal.Hex(0x140907, .82f), Pal.Hex(0x140907, .82f))))
        {
            c.DrawRect(new SKRect(left - 40, y, s.Width, Metrics.Height), strip);
        }

        HelpButton(c, left + 14, y + 19);
        Text(c, text, left + 36, y + 24.5f, Metrics.Small, Fonts.Body, Metrics.QuietOnDark);
    }

    public static void HelpButton(SKCanvas c, float x, float y)
    {
        using var round = new SKPath();
        round.AddCircle(x, y, 12);
        using (var blue = Shaded(Vertical(round.Bounds, Pal.Hex(0x6FB2EE), Pal.Hex(0x1F4F86))))
        {
            c.DrawPath(round, blue);
        }

        Rim(c, round, 1.8f, null, .8f);
        Text(c, "?", x, y + 6, 16, Fonts.Bold, SKColors.White, 1, Pal.Ink, 1);
    }

    public enum Slot
    {
        Plain,
        Claimable,
        Claimed,
        Locked,
    }

    /// <summary>reward or item slot with its count</summary>
    public static void Reward(SKCanvas c, float x, float y, float size, string glyph, string materials, int quality, string count = "", Slot state = Slot.Plain, string under = "ink")
    {
        var r = Box(x, y, size, size);
        if (state == Slot.Claimable)
        {
            using (var glow = Blur(Pal.Hex(0xFFD04A, .85f), size * .13f))
            {
                c.DrawRect(r, glow);
            }
        }

        Ui.Tile(c, r, quality, (canvas, tile) => Icons.Object(canvas, tile, glyph, materials, under, .14f, 0, Pal.Lighten(Pal.Quality[quality], .5f).Fade(.45f)));
        if (count != "")
        {
            Text(c, count, x + size * .92f, y + size * .91f, MathF.Max(12, size * .19f), Fonts.Bold, SKColors.White, 2, Pal.Ink, 2);
        }

        if (state is not (Slot.Claimed or Slot.Locked))
        {
            return;
        }

        using (var shade = Fill(Pal.Hex(0x120A0C, .62f)))
        {
            c.DrawPath(Cut(r, size * .1f), shade);
        }

        Icons.Object(c, Box(x + size * .25f, y + size * .25f, size * .5f, size * .5f), state == Slot.Claimed ? "check-mark" : "padlock", state == Slot.Claimed ? "green" : "steel,iron", "ink", 0);
    }

    /// <summary>currency reward: drawn coins in the same frame</summary>
    public static void CurrencySlot(SKCanvas c, float x, float y, float size, Money money, int quality, string count)
    {
        Ui.Tile(c, Box(x, y, size, size), quality, (canvas, tile) => Ui.Currency(canvas, tile.MidX, tile.MidY, size * .66f, money));
        Text(c, count, x + size * .92f, y + size * .91f, MathF.Max(12, size * .19f), Fonts.Bold, SKColors.White, 2, Pal.Ink, 2);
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

    /// <summary>wraps text to a width; returns the baseline after the last line</summary>
    public static float Paragraph(SKCanvas c, string text, float x, float y, float width, float size, SKColor color, float leading = 1.42f, SKTypeface? face = null)
    {
        face ??= Fonts.Body;
        using var font = new SKFont(face, size);
        var line = "";
        foreach (var word in text.Split(' '))
        {
            var longer = line == "" ? word : line + " " + word;
            if (font.MeasureText(longer) > width)
            {
                Text(c, line, x, y, size, face, color);
                y += size * leading;
                longer = word;
            }
            line = longer;
        }
        Text(c, line, x, y, size, face, color);
        return y + size * leading;
    }

    /// <summary>gold on cinnabar, for words that should shine</summary>
    public static void Splash(SKCanvas c, string text, float x, float y, float size, int align = 1, SKTypeface? face = null) =>
        Text(c, text, x, y, size, face ?? Fonts.Title, SKColors.White, align, Pal.Hex(0x4A0F08), size * .085f, new[] { Pal.Hex(0xFFF8DC), Pal.Hex(0xFFD25E), Pal.Hex(0xD8711E) }, size * .09f, 1);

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
        using var arrow = Polygon(x - direction * size * .5f, y - size, x + direction * size * .7f, y, x - direction * size * .5f, y + size, x - direction * size * .1f, y);
        Shadow(c, arrow, 2, 4);
        using (var gold = Shaded(Vertical(arrow.Bounds, Pal.Hex(0xFFEFB4), Pal.Hex(0xE9B84F), Pal.Hex(0x9C6224))))
        {
            c.DrawPath(arrow, gold);
        }

        using var edge = Line(Pal.Hex(0x3A1A08), 1.6f);
        c.DrawPath(arrow, edge);
    }

    /// <summary>text field; hint is shown dimmer than a value</summary>
    public static void Field(SKCanvas c, SKRect r, string text, bool hint = false)
    {
        using var field = Cut(r, 8);
        using (var well = Shaded(Vertical(r, Pal.Hex(0x0F0907, .94f), Pal.Hex(0x2F1D17, .94f))))
        {
            c.DrawPath(field, well);
        }

        Rim(c, field, 1.8f, null, .8f);
        Text(c, text, r.Left + 16, r.MidY + 6.5f, Metrics.Label, Fonts.Body, hint ? Pal.Hex(0x9C835E) : Metrics.TextOnDark);
    }

    public static void Embers(Stage s, int seed, int count, SKRect area)
    {
        var random = new Random(seed);
        for (int i = 0; i < count; i++)
        {
            float x = area.Left + random.NextSingle() * area.Width,
                y = area.Top + random.NextSingle() * area.Height,
                size = .8f + random.NextSingle() * 2.4f;
            using (var glow = Blur(Pal.Hex(0xFF9A2E, .7f), size * 1.6f))
            {
                s.Canvas.DrawCircle(x, y, size * 1.7f, glow);
            }

            using var spark = Fill(Pal.Hex(0xFFE9A0, .9f));
            s.Canvas.DrawPath(Polygon(x, y - size * 1.6f, x + size, y, x, y + size * 1.6f, x - size, y), spark);
        }
    }
}
