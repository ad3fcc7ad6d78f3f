using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Lettering. A text that doesn't fit its box shrinks to it.</summary>
public static class WordLayers
{
    sealed record Style(SKTypeface Face, float Size, float Outline, SKColor Ink, SKColor[] Fill);

    static readonly Dictionary<string, Style> Styles = new()
    {
        // moments: victory, titles over a scene
        ["splash"] = new(Fonts.Title, .8f, .085f, Pal.Hex(0x4A0F08), [Pal.Hex(0xFFF8DC), Pal.Hex(0xFFD25E), Pal.Hex(0xD8711E)]),
        // one or two characters painted in one go
        ["brush"] = new(Fonts.Brush, .92f, .06f, Pal.Hex(0x4A0F08), [Pal.Hex(0xFFF3C9), Pal.Hex(0xFFC84A), Pal.Hex(0xD65A1C)]),
        ["title"] = new(Fonts.Title, .72f, .07f, Pal.Hex(0x3A0A08), [Pal.GoldHi, Pal.Hex(0xFFE08A), Pal.Hex(0xE6A93E)]),
        // on gold buttons
        ["engraved"] = new(Fonts.Bold, .74f, .04f, Pal.GoldHi.Fade(.5f), [Pal.Hex(0x4A2A0C), Pal.Hex(0x3A1C06)]),
        ["label"] = new(Fonts.Bold, .7f, .1f, Pal.Ink, [SKColors.White, Pal.Hex(0xF4E7CB)]),
        // what a blow costs, over the field
        ["blow"] = new(Fonts.Title, .7f, .12f, Pal.Hex(0x3A1208), [Pal.Hex(0xFFFCF0), Pal.Hex(0xF6E3B8)]),
        ["jade"] = new(Fonts.Title, .78f, .085f, Pal.Hex(0x0C3A30), [Pal.Hex(0xF0FFE8), Pal.Hex(0x9FE8B4), Pal.Hex(0x2F9069)]),
        ["azure"] = new(Fonts.Title, .78f, .085f, Pal.Hex(0x10284A), [SKColors.White, Pal.Hex(0xA9DDFF), Pal.Hex(0x3B7FC0)]),
        ["violet"] = new(Fonts.Title, .78f, .085f, Pal.Hex(0x2A1440), [SKColors.White, Pal.Hex(0xD9B0FF), Pal.Hex(0x8B55B8)]),
        ["ember"] = new(Fonts.Title, .78f, .085f, Pal.Hex(0x3A0808), [Pal.Hex(0xFFF0B0), Pal.Hex(0xFF8A3A), Pal.Hex(0xC8281A)]),
        ["ashen"] = new(Fonts.Title, .78f, .085f, Pal.Hex(0x1C1A22), [Pal.Hex(0xF0ECE4), Pal.Hex(0xB7AFA3), Pal.Hex(0x6E675E)]),
        ["ink"] = new(Fonts.TitleB, .74f, 0, SKColors.Transparent, [Pal.Hex(0x4B3423), Pal.Hex(0x2E1C12)]),
    };

    public static readonly Dictionary<string, Action<Layer>> All = Styles
        .Keys.ToDictionary(style => style, style => (Action<Layer>)(layer => Write(layer, style, layer.Text())))
        .Concat(new Dictionary<string, Action<Layer>> { ["stamp"] = Stamp })
        .ToDictionary();

    static void Write(Layer layer, string name, string text)
    {
        var style = Styles[name];
        // The brush face has no letters to speak of: English goes into the title face.
        var face = style.Face == Fonts.Brush && text.All(char.IsAscii) ? Fonts.Title : style.Face;
        float size = layer.Number("size", layer.Box.Height * style.Size),
            room = layer.Box.Width - size * (2 * style.Outline + .06f);
        size *= MathF.Min(1, room / Measure(text, size, face));
        float x = layer.Option("align") switch
        {
            "left" => layer.Box.Left + size * .1f,
            "right" => layer.Box.Right - size * .1f,
            _ => layer.Box.MidX,
        };
        int align = layer.Option("align") switch
        {
            "left" => 0,
            "right" => 2,
            _ => 1,
        };
        Text(layer.Canvas, text, x, layer.Box.MidY + size * .36f, size, face, SKColors.White, align, style.Ink,
            size * style.Outline, style.Fill, style.Outline > 0 ? size * .05f : 0);
    }

    /// <summary>Red ink on the tilt, as a clerk leaves it.</summary>
    static void Stamp(Layer layer)
    {
        var (c, r) = (layer.Canvas, Inset(layer.Box, layer.Size * .12f));
        var tint = layer.Colour("tint", Pal.Hex(0xE8452E));
        c.Save();
        // A long stamp leans less, or its corners would leave the picture.
        c.RotateDegrees(layer.Number("tilt", -9 * r.Height / r.Width), r.MidX, r.MidY);
        using var frame = Cut(r, r.Height * .14f);
        using var edge = Line(tint, r.Height * .07f);
        string text = layer.Text();

        // An empty one is the frame for a window's label, whose red letters have to be read on any picture.
        if (text == " ")
        {
            using var shade = Fill(Pal.Hex(0x1A0A0C).Fade(.86f));
            c.DrawPath(frame, shade);
        }

        c.DrawPath(frame, edge);
        if (text != " ")
        {
            using var ground = Shaded(Vertical(r, tint, Pal.Darken(tint, .35f)));
            using var inner = Cut(Inset(r, r.Height * .06f), r.Height * .11f);
            using var thin = Line(Pal.Paper.Fade(.85f), r.Height * .025f);
            c.DrawPath(frame, ground);
            c.DrawPath(inner, thin);
            float size = r.Height * .62f;
            size *= MathF.Min(1, (r.Width - r.Height * .24f) / Measure(text, size, Fonts.Title));
            Text(c, text, r.MidX, r.MidY + size * .36f, size, Fonts.Title, Pal.Paper, 1, Pal.Darken(tint, .65f), size * .06f);
            Grain(c, frame, .7f, .25f, 12);
        }

        c.Restore();
    }
}
