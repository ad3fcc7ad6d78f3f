using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Landscapes, walls and small models of buildings.</summary>
public static class PlaceLayers
{
    public static readonly Dictionary<string, Action<Layer>> All = new()
    {
        ["wall"] = Wall,
        ["inkpaper"] = layer => InkWash.Paper(layer.Canvas, layer.Box),
        ["sun"] = layer => InkWash.Sun(layer.Canvas, layer.Box.MidX, layer.Box.MidY, layer.Size / 2),
        ["ridge"] = layer =>
            InkWash.Ridge(
                layer.Canvas,
                layer.Box,
                layer.Integer(0, 1),
                layer.Box.Top + layer.Box.Height * layer.Number("foot", .8f),
                layer.Box.Height * layer.Number("height", .5f),
                layer.Number("strength", .6f),
                layer.Colour("tint", Pal.Hex(0x2E3A40)),
                layer.Is("island")
            ),
        ["mist"] = layer => InkWash.Mist(layer.Canvas, layer.Box, layer.Integer(0, 1), 6, layer.Number("strength", .5f)),
        ["ground"] = layer => InkWash.Ground(layer.Canvas, layer.Box.MidX, layer.Box.MidY, layer.Box.Width * .4f),
        ["model"] = layer => Miniature.Paint(layer.Canvas, layer.Word(0), layer.Box.MidX, layer.Box.Top + layer.Size * .82f, layer.Size),
        ["dusk"] = Dusk,
    };

    /// <summary>Dark lacquer behind full-screen windows.</summary>
    static void Wall(Layer layer)
    {
        var (c, r) = (layer.Canvas, layer.Box);
        var tint = layer.Colour("tint", Pal.Hex(0x5B3126));
        using (var ground = Shaded(Radial(r.MidX, r.Top + r.Height * .47f, r.Width * .62f, tint, Pal.Darken(tint, .45f), Pal.Darken(tint, .78f))))
        {
            c.DrawRect(r, ground);
        }

        using var all = new SKPath();
        all.AddRect(r);
        Ui.Waves(c, all, Pal.Gold.Fade(.055f), 26);
        Grain(c, all, .3f);
    }

    /// <summary>Evening sky with a low sun, the ground of key art.</summary>
    static void Dusk(Layer layer)
    {
        var (c, r) = (layer.Canvas, layer.Box);
        float x = r.Left + r.Width * layer.Number("sun", .66f),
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

        using (var ray = Fill(Pal.Hex(0xFFF3C4, .13f)))
        {
            for (int i = 0; i < 22; i++)
            {
                float angle = i * MathF.Tau / 22;
                using var beam = Polygon(x, y, x + r.Width * MathF.Cos(angle - .05f), y + r.Width * MathF.Sin(angle - .05f), x + r.Width * MathF.Cos(angle + .05f), y + r.Width * MathF.Sin(angle + .05f));
                c.DrawPath(beam, ray);
            }
        }

        float radius = r.Height * .26f;
        using var disc = Shaded(Vertical(SKRect.Create(x - radius, y - radius, radius * 2, radius * 2), Pal.Hex(0xF8593A), Pal.Hex(0xD2351F), Pal.Hex(0xE8853E)));
        c.DrawCircle(x, y, radius, disc);
    }
}
