using SkiaSharp;

namespace Workshop;

/// <summary>People of the roster by their number, or made from a seed ("seed:17").</summary>
public static class PeopleLayers
{
    public static readonly Dictionary<string, Action<Layer>> All = new()
    {
        ["card"] = layer =>
            GeneralCard.Paint(layer.Canvas, Draw.Inset(layer.Box, layer.Size * .03f), Who(layer), !layer.Is("bare")),
        ["bust"] = Bust,
        ["cutout"] = layer => Portrait.Bust(layer.Canvas, layer.Box, Who(layer), false),
        ["head"] = Head,
        ["avatar"] = layer => Chrome.Avatar(layer.Canvas, layer.Box.Left + layer.Size * .04f, layer.Box.Top + layer.Size * .03f,
            layer.Size * .92f, Who(layer)),
        ["figure"] = layer => Portrait.Standing(layer.Canvas, layer.Box.MidX, layer.Box.Bottom - layer.Box.Height * .04f,
            layer.Box.Height * layer.Number("zoom", .87f), Who(layer)),
        ["recruit"] = Recruit,
        ["cardrim"] = layer => GeneralCard.Outline(layer.Canvas, Draw.Inset(layer.Box, 8), layer.Integer(0, 1)),
    };

    static General Who(Layer layer)
    {
        var word = layer.Word(0);
        var who = word.StartsWith("seed:", StringComparison.Ordinal)
            ? GeneralMaker.Make(int.Parse(word[5..], System.Globalization.CultureInfo.InvariantCulture))
            : GeneralCast.WithId(layer.Integer(0));
        who = layer.Chinese && who.Chinese != "" ? who with { Name = who.Chinese } : who;
        return layer.Is("slung") ? who with { Slung = true } : who;
    }

    /// <summary>In tall boxes the belt would end above the lower edge: there the figure is a little larger.</summary>
    static void Bust(Layer layer)
    {
        var (c, r) = (layer.Canvas, layer.Box);
        float width = MathF.Max(r.Width, r.Height / 1.54f);
        c.Save();
        c.ClipRect(r);
        Portrait.Bust(c, SKRect.Create(r.MidX - width / 2, r.Top, width, r.Height), Who(layer));
        c.Restore();
    }

    /// <summary>Head and shoulders filling the whole box, without a frame.</summary>
    static void Head(Layer layer)
    {
        float size = layer.Size * 1.25f;
        layer.Canvas.Save();
        layer.Canvas.ClipRect(layer.Box);
        Portrait.Bust(layer.Canvas,
            SKRect.Create(layer.Box.MidX - size / 2, layer.Box.Top - layer.Size * .24f, size, size * 1.5f), Who(layer));
        layer.Canvas.Restore();
    }

    /// <summary>Poster of a recruiter: his best general before the rays of the kingdom.</summary>
    static void Recruit(Layer layer)
    {
        var (c, r) = (layer.Canvas, Draw.Inset(layer.Box, 6));
        var who = Who(layer);
        using var frame = Draw.Cut(r, 12);
        c.Save();
        c.ClipPath(frame, SKClipOperation.Intersect, true);
        var tint = Pal.Faction[who.Faction];
        using (var ground = Draw.Shaded(Draw.Vertical(r, Pal.Lighten(tint, .3f), tint, Pal.Darken(tint, .6f))))
        {
            c.DrawRect(r, ground);
        }

        Recipes.Paint(c, r, "rays strength=.4 count=18", false, IconLayers.Lights);
        Portrait.Standing(c, r.MidX, r.Bottom + r.Height * .26f, r.Height * 1.14f, who);
        using (var foot = Draw.Shaded(Draw.Linear(new(0, r.Bottom - r.Height * .4f), new(0, r.Bottom),
            Pal.Darken(tint, .75f).Fade(0), Pal.Darken(tint, .8f))))
        {
            c.DrawRect(r, foot);
        }

        c.Restore();
        Draw.Rim(c, frame, 3.4f);
        for (int i = 0; i < 4; i++)
        {
            Ui.Corner(c, i % 2 == 0 ? r.Left + 7 : r.Right - 7, i < 2 ? r.Top + 7 : r.Bottom - 7, .7f, i);
        }
    }
}
