using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>Landscapes, walls and small models of buildings.</summary>
public static class PlaceLayers
{
    public static readonly Dictionary<string, Action<Layer>> All = new()
    {
        ["wall"] = Wall,
        ["gilding"] = Gilding,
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
        ["stroke"] = Stroke,
        ["model"] = layer =>
            Miniature.Paint(layer.Canvas, layer.Word(0), layer.Box.MidX, layer.Box.Top + layer.Size * .82f, layer.Size),
        ["dusk"] = layer => KeyArt.Dusk(layer.Canvas, layer.Box, layer.Number("sun", .66f)),
        ["scene"] = Scene,
        ["framed"] = Framed,
        ["chart"] = layer => InkWash.Chart(layer.Canvas, layer.Box),
        ["bossland"] = BossLand.Paint,
        ["bosscity"] = BossLand.City,
        ["bossroad"] = BossLand.Road,
        ["soldier"] = Soldier,
    };

    /// <summary>One broad stroke of the brush through the box, on which a word can be read over anything.</summary>
    static void Stroke(Layer layer)
    {
        var r = layer.Box;
        layer.Canvas.Save();
        layer.Canvas.Scale(1, r.Height / r.Width * 5.4f, r.MidX, r.MidY);
        foreach (int seed in new[] { 2, 3, 5 })
        {
            InkWash.Ground(layer.Canvas, r.MidX, r.MidY, r.Width * .42f, layer.Colour("tint", Pal.CinnabarLo), seed);
        }

        layer.Canvas.Restore();
    }

    /// <summary>Dark lacquer behind full-screen windows.</summary>
    static void Wall(Layer layer)
    {
        var (c, r) = (layer.Canvas, layer.Box);
        var tint = layer.Colour("tint", Pal.Hex(0x5B3126));
        using (var ground = Shaded(Radial(r.MidX, r.Top + r.Height * .47f, r.Width * .62f, tint, Pal.Darken(tint, .45f),
            Pal.Darken(tint, .78f))))
        {
            c.DrawRect(r, ground);
        }

        using var all = new SKPath();
        all.AddRect(r);
        Ui.Waves(c, all, Pal.Gold.Fade(.055f), 26);
        Grain(c, all, .3f);
    }

    /// <summary>Hills and a low moon in gold dust on lacquer, faint enough to be read over.</summary>
    static void Gilding(Layer layer)
    {
        var (c, r) = (layer.Canvas, layer.Box);
        float x = r.Left + r.Width * .8f,
            y = r.Top + r.Height * .36f,
            radius = r.Height * .13f;
        using (var dust = Shaded(Linear(new(0, y - radius), new(0, y + radius), Pal.Gold.Fade(.24f), Pal.Gold.Fade(.03f))))
        {
            c.DrawCircle(x, y, radius, dust);
        }

        foreach (var (seed, foot, height, strength) in new[] { (21, .84f, .42f, .12f), (8, .95f, .36f, .15f), (5, 1.04f, .26f, .15f) })
        {
            InkWash.Ridge(c, r, seed, r.Top + r.Height * foot, r.Height * height, strength, Pal.Gold);
        }
    }

    /// <summary>A landscape in a frame, another one for every number: <c>scene 7 mood=night bare=yes</c>.</summary>
    static void Scene(Layer layer)
    {
        var (c, r) = (layer.Canvas, Inset(layer.Box, layer.Is("bare") ? 0 : 4));
        using var frame = Cut(r, layer.Is("bare") ? 0 : 12);
        c.Save();
        c.ClipPath(frame, SKClipOperation.Intersect, true);
        new PaperLand(c, r, layer.Integer(0, 1), layer.Option("mood")).Paint();
        c.Restore();
        if (!layer.Is("bare"))
        {
            Rim(c, frame, 3);
        }
    }

    /// <summary>Puts the frame of a landscape around all that was painted so far, and cuts off what stands out of it.</summary>
    static void Framed(Layer layer)
    {
        var canvas = layer.Canvas;
        using var frame = Cut(Inset(layer.Box, 4), 12);
        using var rubber = new SKPaint { BlendMode = SKBlendMode.Clear };
        canvas.Save();
        canvas.ClipPath(frame, SKClipOperation.Difference, true);
        canvas.DrawRect(layer.Box, rubber);
        canvas.Restore();
        Rim(canvas, frame, 3);
    }

    /// <summary>One soldier of an arm as the battlefield shows him.</summary>
    static void Soldier(Layer layer) =>
        Miniature.Paint(layer.Canvas, layer.Word(0), layer.Box.MidX, layer.Box.Top + layer.Size * .9f, layer.Size);
}
