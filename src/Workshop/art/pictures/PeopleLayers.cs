using SkiaSharp;

namespace Workshop;

/// <summary>People of the roster by their number, or made from a seed ("seed:17").</summary>
public static class PeopleLayers
{
    public static readonly Dictionary<string, Action<Layer>> All = new()
    {
        ["card"] = layer => GeneralCard.Paint(layer.Canvas, Draw.Inset(layer.Box, layer.Size * .03f), Who(layer), !layer.Is("bare")),
        ["bust"] = layer => Portrait.Bust(layer.Canvas, layer.Box, Who(layer)),
        ["head"] = Head,
        ["avatar"] = layer => Chrome.Avatar(layer.Canvas, layer.Box.Left + layer.Size * .04f, layer.Box.Top + layer.Size * .03f, layer.Size * .92f, Who(layer)),
        ["figure"] = layer => Portrait.Standing(layer.Canvas, layer.Box.MidX, layer.Box.Bottom - layer.Box.Height * .04f, layer.Box.Height * layer.Number("zoom", .9f), Who(layer)),
    };

    static General Who(Layer layer)
    {
        var word = layer.Word(0);
        var who = word.StartsWith("seed:", StringComparison.Ordinal) ? GeneralMaker.Make(int.Parse(word[5..], System.Globalization.CultureInfo.InvariantCulture)) : GeneralCast.WithId(layer.Integer(0));
        who = layer.Chinese && who.Chinese != "" ? who with { Name = who.Chinese } : who;
        return layer.Is("slung") ? who with { Slung = true } : who;
    }

    /// <summary>Head and shoulders filling the whole box, without a frame.</summary>
    static void Head(Layer layer)
    {
        float size = layer.Size * 1.25f;
        layer.Canvas.Save();
        layer.Canvas.ClipRect(layer.Box);
        Portrait.Bust(layer.Canvas, SKRect.Create(layer.Box.MidX - size / 2, layer.Box.Top - layer.Size * .18f, size, size * 1.5f), Who(layer));
        layer.Canvas.Restore();
    }
}
