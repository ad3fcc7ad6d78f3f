namespace Workshop;

/// <summary>Title and loading pictures.</summary>
public static class KeyArtLayers
{
    public static readonly Dictionary<string, Action<Layer>> All = new()
    {
        ["keyart"] = layer =>
            KeyArt.Paint(layer.Canvas, layer.Box, People(layer), layer.Number("sun", .66f), layer.Option("mood")),
        ["lostfield"] = layer => KeyArt.LostField(layer.Canvas, layer.Box),
        ["logo"] = layer => KeyArt.Logo(layer.Canvas, layer.Box),
        ["heroes"] = layer => FirstScreens.Heroes(layer.Canvas, layer.Box, People(layer)),
        ["warden"] = layer => FirstScreens.Warden(layer.Canvas, layer.Box, GeneralCast.WithId(layer.Integer(0)), layer.Word(1),
            layer.Colour("tint", Pal.Gold)),
        ["motto"] = layer => FirstScreens.Motto(layer.Canvas, layer.Box, layer.Word(0)),
        ["valley"] = layer => FirstScreens.Valley(layer.Canvas, layer.Box),
    };

    static General[] People(Layer layer) =>
        [.. Enumerable.Range(0, layer.Count).Select(i => GeneralCast.WithId(layer.Integer(i)))];
}
