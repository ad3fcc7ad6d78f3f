namespace Workshop;

/// <summary>Title and loading pictures.</summary>
public static class KeyArtLayers
{
    public static readonly Dictionary<string, Action<Layer>> All = new()
    {
        ["keyart"] = layer => KeyArt.Paint(layer.Canvas, layer.Box, [.. Enumerable.Range(0, layer.Count).Select(i => GeneralCast.WithId(layer.Integer(i)))], layer.Number("sun", .66f)),
        ["logo"] = layer => KeyArt.Logo(layer.Canvas, layer.Box),
    };
}
