using SkiaSharp;
using static Workshop.Draw;

namespace Workshop;

/// <summary>What stands over a battle and announces its end.</summary>
public static class BattleLayers
{
    public static readonly Dictionary<string, Action<Layer>> All = new()
    {
        ["streamer"] = Streamer,
        ["shade"] = Shade,
        ["rim"] = GoldRim,
        ["disc"] = Disc,
        ["ring"] = Ring,
    };

    /// <summary>A long cloth with forked ends that fades out towards them.</summary>
    static void Streamer(Layer layer)
    {
        var (c, r) = (layer.Canvas, Inset(layer.Box, 14));
        var (tint, fork) = (layer.Colour("tint", Pal.Cinnabar), r.Height * .3f);
        var (left, right, faded) = (new SKPoint(r.Left, 0), new SKPoint(r.Right, 0), Pal.Darken(tint, .25f).Fade(.2f));
        using var cloth = Polygon(r.Left, r.Top, r.Right, r.Top, r.Right - fork, r.MidY, r.Right, r.Bottom, r.Left, r.Bottom,
            r.Left + fork, r.MidY);
        Shadow(c, cloth, 4, 6, .6f);
        using var dye = Shaded(Linear(left, right, faded, tint, Pal.Lighten(tint, .12f), tint, faded));
        c.DrawPath(cloth, dye);
        Ui.Waves(c, cloth, Pal.GoldHi.Fade(.1f), 14);
        using var edge = Line(SKColors.White, 3);
        edge.Shader = Linear(left, right, Pal.Gold.Fade(0), Pal.GoldHi, Pal.Gold.Fade(0));
        c.DrawLine(r.Left, r.Top + 4, r.Right, r.Top + 4, edge);
        c.DrawLine(r.Left, r.Bottom - 4, r.Right, r.Bottom - 4, edge);
    }

    /// <summary>Dark at the top and gone at the bottom, for texts over a scene.</summary>
    static void Shade(Layer layer)
    {
        using var dusk = Shaded(Vertical(layer.Box, Pal.Ink.Fade(layer.Number("strength", .6f)), Pal.Ink.Fade(0)));
        layer.Canvas.DrawRect(layer.Box, dusk);
    }

    static void GoldRim(Layer layer)
    {
        using var path = Cut(Inset(layer.Box, 7), 8);
        Rim(layer.Canvas, path, 8, null, 1);
    }

    static void Disc(Layer layer)
    {
        var (r, tint) = (layer.Box, layer.Colour("tint", Pal.Gold));
        using var paint = Shaded(Vertical(r, Pal.Lighten(tint, .25f), tint, Pal.Darken(tint, .3f)));
        layer.Canvas.DrawCircle(r.MidX, r.MidY, layer.Size / 2 - 1, paint);
    }

    /// <summary>Three quarters of one, clockwise from the top.</summary>
    static void Ring(Layer layer)
    {
        float wide = layer.Number("wide", 8);
        var r = Inset(layer.Box, 8);
        using var paint = Line(layer.Colour("tint", Pal.Gold), wide);
        paint.StrokeCap = SKStrokeCap.Round;
        using var arc = new SKPath();
        arc.AddArc(r, -90 + 6, 270 - 12);
        layer.Canvas.DrawPath(arc, paint);
    }
}
