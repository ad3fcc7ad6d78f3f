using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>
/// Objects made of a glyph and materials, alone, on a medallion or on a quality tile; money;
/// light behind things.
/// </summary>
public static class IconLayers
{
    public static readonly Dictionary<string, Action<Layer>> All = new()
    {
        // object GLYPH MATERIAL,MATERIAL,... [under=MATERIAL] [glow=COLOUR] [shine=yes]
        ["object"] = Thing,

        // medal GLYPH MATERIALS [tint=ground] [quality=1..6]
        ["medal"] = layer =>
            Icons.Skill(
                layer.Canvas,
                layer.Box.MidX,
                layer.Box.MidY - 1,
                layer.Size / 2 - 5,
                layer.Word(0),
                layer.Word(1, "gold"),
                (uint)layer.Colour("tint", Pal.Hex(0x8A5A1E)) & 0xFFFFFF,
                (int)layer.Number("quality", 3)
            ),
        ["money"] = layer =>
            Ui.Currency(layer.Canvas, layer.Box.MidX, layer.Box.MidY, layer.Size, Enum.Parse<Money>(layer.Word(0))),
        ["smiley"] = layer => Smiley.Paint(layer.Canvas, Square(layer), layer.Word(0)),
        ["dial"] = Dial,
        ["seal"] = layer => Ui.Seal(layer.Canvas, layer.Box.MidX - layer.Size * .42f, layer.Box.MidY - layer.Size * .42f,
            layer.Size * .84f, layer.Word(0, "大衡")),
    };

    public static readonly Dictionary<string, Action<Layer>> Lights = new() { ["glow"] = Glow, ["rays"] = Rays };

    static SKRect Square(Layer layer) =>
        SKRect.Create(layer.Box.MidX - layer.Size / 2, layer.Box.MidY - layer.Size / 2, layer.Size, layer.Size);

    static void Thing(Layer layer)
    {
        if (layer.Is("shine"))
        {
            // Only on what is painted already: the rays end at the picture's frame.
            using var onPicture = new SKPaint { BlendMode = SKBlendMode.SrcATop };
            layer.Canvas.SaveLayer(onPicture);
            Recipes.Paint(layer.Canvas, Inset(Square(layer), -layer.Size * .45f),
                "glow tint=FFE9A0 strength=.6 + rays strength=.8 reach=1", false, Lights);
            layer.Canvas.Restore();
        }

        Icons.Object(
            layer.Canvas, Square(layer), layer.Word(0), layer.Word(1, "gold"), layer.Option("under", "ink"), .06f,
            layer.Option("glow") == "" ? null : layer.Colour("glow", Pal.Gold).Fade(.8f));
    }

    /// <summary>A wheel of fortune with the given number of fields.</summary>
    static void Dial(Layer layer)
    {
        var (c, r) = (layer.Canvas, Inset(Square(layer), layer.Size * .04f));
        int fields = layer.Integer(0, 8);
        using var spoke = Line(Pal.Gold, r.Width * .008f);
        for (int i = 0; i < fields; i++)
        {
            var tint = i % 2 == 0 ? Pal.Cinnabar : Pal.Hex(0x5A2F22);
            using var field = Shaded(Radial(r.MidX, r.MidY, r.Width / 2, Pal.Darken(tint, .5f), tint, Pal.Lighten(tint, .12f)));
            c.DrawArc(r, (i - .5f) * 360 / fields, 360f / fields, true, field);
            c.DrawArc(r, (i - .5f) * 360 / fields, 360f / fields, true, spoke);
        }

        using var hub = Fill(Pal.Lacquer);
        c.DrawCircle(r.MidX, r.MidY, r.Width * .18f, hub);
        foreach (float reach in new[] { .5f, .18f })
        {
            using var ring = new SKPath();
            ring.AddCircle(r.MidX, r.MidY, r.Width * reach);
            Rim(c, ring, r.Width * reach * .07f);
        }

        for (int i = 0; i < fields; i++)
        {
            Ui.Gem(c, r.MidX + r.Width / 2 * MathF.Cos((i + .5f) * MathF.Tau / fields),
                r.MidY + r.Width / 2 * MathF.Sin((i + .5f) * MathF.Tau / fields), r.Width * .026f, Pal.Jade);
        }
    }

    static void Glow(Layer layer)
    {
        var tint = layer.Colour("tint", Pal.Hex(0x20100A));
        float strength = layer.Number("strength", .75f);
        using var light = Shaded(Radial(0, 0, .5f, tint.Fade(strength), tint.Fade(strength * .6f), tint.Fade(0)));
        layer.Canvas.Save();
        layer.Canvas.Translate(layer.Box.MidX, layer.Box.MidY);
        layer.Canvas.Scale(layer.Box.Width, layer.Box.Height);
        layer.Canvas.DrawCircle(0, 0, .5f, light);
        layer.Canvas.Restore();
    }

    static void Rays(Layer layer)
    {
        var (c, r) = (layer.Canvas, layer.Box);
        var tint = layer.Colour("tint", Pal.GoldHi);
        float reach = layer.Option("reach") == "" ? MathF.Max(r.Width, r.Height) : layer.Number("reach", 1) * layer.Size / 2,
            strength = layer.Number("strength", .3f);
        int count = (int)layer.Number("count", 16);
        c.Save();
        c.ClipRect(r);
        using var light = Shaded(Radial(r.MidX, r.MidY, reach, tint.Fade(strength), tint.Fade(strength * .5f), tint.Fade(0)));
        for (int i = 0; i < count; i++)
        {
            float angle = i * MathF.Tau / count + .13f,
                half = MathF.PI / count * .5f;
            using var ray = Polygon(
                r.MidX,
                r.MidY,
                r.MidX + 2 * reach * MathF.Cos(angle - half),
                r.MidY + 2 * reach * MathF.Sin(angle - half),
                r.MidX + 2 * reach * MathF.Cos(angle + half),
                r.MidY + 2 * reach * MathF.Sin(angle + half)
            );
            c.DrawPath(ray, light);
        }

        c.Restore();
    }
}
