using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Frames, buttons, tabs, bars and marks. What casts a shadow keeps room for it inside its box.</summary>
public static class KitLayers
{
    static readonly string[] Faces = ["gold", "red", "blue", "green"];

    public static readonly Dictionary<string, Action<Layer>> All = new()
    {
        ["nothing"] = _ => { },
        ["button"] = Button,
        ["close"] = layer => Ui.Close(layer.Canvas, layer.Box.MidX, layer.Box.MidY - 1, layer.Size / 2 - 4),
        ["panel"] = layer =>
            Ui.Panel(
                layer.Canvas,
                Body(layer),
                !layer.Is("plain"),
                layer.Number("strength", 1),
                layer.Colour("tint", Pal.Lacquer),
                layer.Number("rim", 2.4f),
                layer.Number("cut", 8),
                !layer.Is("flat")
            ),
        ["quiet"] = layer => Chrome.QuietPanel(layer.Canvas, Body(layer)),
        ["window"] = layer => Ui.Window(layer.Canvas, new(layer.Box.Left + 8, layer.Box.Top + 6, layer.Box.Right - 8, layer.Box.Bottom - 12), null, 4),
        ["paper"] = layer => Ui.Paper(layer.Canvas, Inset(layer.Box, 1), layer.Number("cut", 6)),
        ["plaque"] = layer => Ui.TitleBar(layer.Canvas, layer.Box.MidX, layer.Box.Top + 3, layer.Box.Width - 76, layer.Text()),
        ["strip"] = TitleStrip,
        ["flag"] = TitleFlag,
        ["tab"] = layer => Ui.Tab(layer.Canvas, Inset(layer.Box, 2), layer.Word(0) == "on", ""),
        ["edgetab"] = EdgeTab,
        ["row"] = Row,
        ["plate"] = layer =>
            Chrome.Plate(layer.Canvas, Inset(layer.Box, 2), layer.Number("strength", .74f), layer.Number("rim", 1.4f)),
        ["field"] = layer => Chrome.Field(layer.Canvas, Inset(layer.Box, 2)),
        ["check"] = Check,
        ["lamp"] = Lamp,
        ["track"] = Track,
        ["fill"] = BarFill,
        ["badge"] = layer => Ui.Badge(layer.Canvas, layer.Box.MidX, layer.Box.MidY - 1, layer.Text(), layer.Size * .42f),
        ["knot"] = layer => Ui.Knot(layer.Canvas, layer.Box.MidX, layer.Box.MidY, layer.Size * .44f),
        ["gem"] = layer =>
            Ui.Gem(layer.Canvas, layer.Box.MidX, layer.Box.MidY, layer.Size * .4f, layer.Colour("tint", Pal.Cinnabar)),
        ["star"] = layer =>
            Ui.Star(layer.Canvas, layer.Box.MidX, layer.Box.MidY + layer.Size * .04f, layer.Size * .4f, layer.Word(0) != "off"),
        ["arrow"] = layer =>
            Chrome.Arrow(layer.Canvas, layer.Box.MidX, layer.Box.MidY, layer.Word(0) == "left" ? -1 : 1, layer.Size * .42f),
        ["tile"] = layer => Ui.Tile(layer.Canvas, Inset(layer.Box, layer.Size * .085f), layer.Integer(0, 1)),
        ["frame"] = Frame,
        ["waves"] = Waves,
        ["veil"] = Veil,
        ["box"] = Box,
        ["ribbon"] = Ribbon,
    };

    /// <summary>Room for the shadow: little above, more below.</summary>
    static SKRect Body(Layer layer) => layer.Is("flat")
        ? Inset(layer.Box, 2)
        : new(layer.Box.Left + 5, layer.Box.Top + 3, layer.Box.Right - 5, layer.Box.Bottom - 8);

    static void Button(Layer layer)
    {
        var state = layer.Word(1);
        var box = new SKRect(layer.Box.Left + 3, layer.Box.Top + 2, layer.Box.Right - 3, layer.Box.Bottom - 6);
        Ui.Button(layer.Canvas, box, Math.Max(0, Array.IndexOf(Faces, layer.Word(0))),
            state == "off" ? 2 : state == "pressed" ? 1 : 0, "");
    }

    /// <summary>Lacquer beam along the top of full-screen windows; only its lower edge shows.</summary>
    static void TitleStrip(Layer layer)
    {
        var (c, box) = (layer.Canvas, layer.Box);
        var strip = new SKRect(box.Left - 6, box.Top - 6, box.Right + 6, box.Bottom - 8);
        using var path = new SKPath();
        path.AddRect(strip);
        Shadow(c, path, 3, 4, .6f);
        using (var lacquer = Shaded(Vertical(strip, Pal.Hex(0x6A3022), Pal.Hex(0x3B1A14), Pal.Hex(0x28110E))))
        {
            c.DrawPath(path, lacquer);
        }

        Ui.Waves(c, path, Pal.Gold.Fade(.07f), 15);
        Rim(c, path, 2.4f);
    }

    /// <summary>Red plate in the top left corner that carries a window's title.</summary>
    static void TitleFlag(Layer layer)
    {
        var (c, box) = (layer.Canvas, layer.Box);
        float right = box.Right - 6,
            bottom = box.Bottom - 8;
        using var plate = Polygon(box.Left - 6, box.Top - 6, right - 24, box.Top - 6, right, bottom - 16, right - 16, bottom,
            box.Left - 6, bottom);
        Shadow(c, plate, 3, 4);
        using (var red = Shaded(Vertical(plate.Bounds, Pal.Hex(0xD2402B), Pal.Cinnabar, Pal.Hex(0x7A1814))))
        {
            c.DrawPath(plate, red);
        }

        Ui.Waves(c, plate, Pal.GoldHi.Fade(.09f), 13);
        Rim(c, plate, 2.6f);
    }

    /// <summary>Tab at the left screen edge; the edge itself lies outside.</summary>
    static void EdgeTab(Layer layer)
    {
        var (c, box) = (layer.Canvas, layer.Box);
        var r = new SKRect(box.Left - 8, box.Top + 2, box.Right - 4, box.Bottom - 6);
        using var tab = Polygon(r.Left, r.Top, r.Right - 14, r.Top, r.Right, r.MidY, r.Right - 14, r.Bottom, r.Left, r.Bottom);
        Shadow(c, tab, 3, 3, .55f);
        using (var face = Shaded(layer.Word(0) == "on"
            ? Vertical(r, Pal.Hex(0xFFE59A), Pal.Hex(0xEDB246), Pal.Hex(0xB5701F))
            : Vertical(r, Pal.Hex(0x5F3124), Pal.Hex(0x3A1B15), Pal.Hex(0x2A120F))))
        {
            c.DrawPath(tab, face);
        }

        Grain(c, tab, .25f);
        Rim(c, tab, layer.Word(0).Length > 0 ? 2.4f : 1.6f);
    }

    /// <summary>Ground of a list row: "on" is warmer with a stronger rim, never colour alone.</summary>
    static void Row(Layer layer)
    {
        var (c, r) = (layer.Canvas, Inset(layer.Box, 3));
        bool on = layer.Word(0) == "on";
        var tint = layer.Colour("tint", on ? Pal.Hex(0x8A4A20) : Pal.Hex(0x42241C));
        using var path = Cut(r, layer.Number("cut", 8));
        using (var ground = Shaded(Vertical(r, Pal.Lighten(tint, .1f), tint, Pal.Darken(tint, .35f))))
        {
            c.DrawPath(path, ground);
        }

        Grain(c, path, .25f);
        Rim(c, path, on ? 2.8f : 1.5f, on ? null : Pal.Hex(0xB98A4A), .9f);
    }

    static void Check(Layer layer)
    {
        var (c, r) = (layer.Canvas, Inset(layer.Box, 2));
        using (var well = Cut(r, r.Width * .2f))
        {
            using var dark = Fill(Pal.Hex(0x1D110D));
            c.DrawPath(well, dark);
            Rim(c, well, 1.8f, null, .8f);
        }

        if (layer.Word(0) != "on")
        {
            return;
        }

        float u = r.Width / 26;
        using var tick = Smooth(false, r.Left + 6 * u, r.Top + 13 * u, r.Left + 12 * u, r.Top + 20 * u, r.Left + 24 * u,
            r.Top + 2 * u);
        using (var edge = Line(Pal.Ink, 7 * u))
        {
            c.DrawPath(tick, edge);
        }

        using var green = Line(Pal.Hex(0x8BE08F), 4.2f * u);
        c.DrawPath(tick, green);
    }

    /// <summary>Lit for what is on, and for the chosen one of several.</summary>
    static void Lamp(Layer layer)
    {
        var (c, r) = (layer.Canvas, Inset(layer.Box, 3));
        using var well = new SKPath();
        well.AddOval(r);
        using (var dark = Fill(Pal.Hex(0x1D110D)))
        {
            c.DrawPath(well, dark);
        }

        Rim(c, well, 1.8f, null, .8f);
        if (layer.Word(0) == "on")
        {
            Ui.Gem(c, r.MidX, r.MidY, r.Width * .3f, Pal.Hex(0x6FD077));
        }
    }

    static void Track(Layer layer)
    {
        var (c, r) = (layer.Canvas, Inset(layer.Box, 2));
        using var path = Cut(r, r.Height * .35f);
        using (var well = Shaded(Vertical(r, Pal.Hex(0x0F0907), Pal.Hex(0x3A2620))))
        {
            c.DrawPath(path, well);
        }

        Rim(c, path, 1.6f, null, .9f);
    }

    static void BarFill(Layer layer)
    {
        var (c, r) = (layer.Canvas, layer.Box);
        var tint = layer.Colour("tint", Pal.Hex(0x53B85A));
        using var path = Cut(r, r.Height * layer.Number("cut", .3f));
        using (var colour = Shaded(Vertical(r, Pal.Lighten(tint, .45f), tint, Pal.Darken(tint, .4f))))
        {
            c.DrawPath(path, colour);
        }

        c.Save();
        c.ClipPath(path, SKClipOperation.Intersect, true);
        using (var shine = Fill(SKColors.White.Fade(.3f)))
        {
            c.DrawRect(new SKRect(r.Left, r.Top + r.Height * .06f, r.Right, r.Top + r.Height * .36f), shine);
        }

        using (var end = Fill(Pal.GoldHi.Fade(.9f)))
        {
            c.DrawRect(new SKRect(r.Right - 1.6f, r.Top, r.Right, r.Bottom), end);
        }

        c.Restore();
    }

    /// <summary>A quality's rim and ornaments around an empty middle.</summary>
    static void Frame(Layer layer)
    {
        var (c, r) = (layer.Canvas, Inset(layer.Box, layer.Size * .085f));
        int quality = layer.Integer(0, 1);
        using var hole = Cut(Inset(r, r.Width * .06f), r.Width * .08f);
        c.Save();
        c.ClipPath(hole, SKClipOperation.Difference, true);
        Ui.Tile(c, r, Math.Min(6, quality));
        c.Restore();
    }

    /// <summary>The pattern of lacquer; boxes of 32 by 16 and their multiples can be laid side by side.</summary>
    static void Waves(Layer layer)
    {
        using var all = new SKPath();
        all.AddRect(layer.Box);
        Ui.Waves(layer.Canvas, all, layer.Colour("tint", Pal.Gold).Fade(layer.Number("strength", .07f)), 16);
    }

    static void Veil(Layer layer)
    {
        using var dark = Fill(layer.Colour("tint", Pal.Hex(0x1A0D12)).Fade(layer.Number("strength", .6f)));
        layer.Canvas.DrawRect(layer.Box, dark);
    }

    /// <summary>A plain filled shape with soft shading, for marks and cells.</summary>
    static void Box(Layer layer)
    {
        var r = Inset(layer.Box, 2);
        using var path = layer.Word(0) switch
        {
            "round" => RoundBox(r, r.Height / 2),
            "soft" => RoundBox(r, r.Height * .2f),
            _ => Cut(r, r.Height * layer.Number("cut", .2f)),
        };
        PaperShape(layer.Canvas, path, layer.Colour("tint", Pal.Gold), layer.Size * .06f, .3f, .35f, 1.2f);
    }

    /// <summary>Small pennant with a word, for the corner of a card.</summary>
    static void Ribbon(Layer layer)
    {
        var (c, r) = (layer.Canvas, Inset(layer.Box, 3));
        var tint = layer.Colour("tint", Pal.Cinnabar);
        using var path = Polygon(r.Left, r.Top, r.Right, r.Top, r.Right - r.Height * .36f, r.MidY, r.Right, r.Bottom,
            r.Left, r.Bottom);
        Shadow(c, path, 1, 2);
        using (var fill = Shaded(Vertical(r, Pal.Lighten(tint, .15f), Pal.Darken(tint, .2f))))
        {
            c.DrawPath(path, fill);
        }

        using var edge = Line(Pal.GoldHi.Fade(.7f), 1);
        c.DrawPath(path, edge);
        if (layer.Count > 0)
        {
            var text = layer.Text();
            float size = Fit(text, r.Width - r.Height * .7f, r.Height * .62f, Fonts.Bold);
            Text(c, text, r.MidX - r.Height * .16f, r.MidY + size * .36f, size, Fonts.Bold, SKColors.White, 1, Pal.Ink, 1);
        }
    }
}
