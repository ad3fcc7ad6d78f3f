using SkiaSharp;

namespace Workshop;

/// <summary>One picture as the data describes it: layers from back to front, separated by " + ".</summary>
/// <param name="Path">What the game asks for; for a sprite its name.</param>
/// <param name="Layers">For example <c>button gold + word "Fight|出战"</c>.</param>
/// <param name="Where">File and line, for errors.</param>
public sealed record PictureLine(string Path, int Width, int Height, string Layers, string Where)
{
    /// <summary>Words differ by language, and so does the name at the foot of a general's card.</summary>
    public bool HasWords => Layers.Contains('|', StringComparison.Ordinal)
        || Array.Exists(Layers.Split(" + "), static layer =>
            layer.StartsWith("card ", StringComparison.Ordinal) && !layer.Contains("bare=yes", StringComparison.Ordinal));

    /// <summary>Pixels for one unit of the screen.</summary>
    public float Density { get; init; } = 1;

    /// <summary>All that the picture is made from.</summary>
    public string Recipe => $"{Width}x{Height}@{Density} {Layers} {Recipes.DigestOf(Layers)}";

    public SKImage Paint(float scale = 1, bool chinese = false)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)(Width * scale), (int)(Height * scale), SKColorType.Rgba8888,
            SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.Scale(scale);
        try
        {
            Recipes.Paint(surface.Canvas, new SKRect(0, 0, Width, Height), Layers, chinese);
        }
        catch (Exception failure)
        {
            throw new InvalidDataException($"{Where}: {Path}: {failure.Message}", failure);
        }

        return surface.Snapshot();
    }

    bool IsLarge => Width * Height > 160 * 160;

    /// <summary>Large and fine pictures are packed with a loss that nobody sees; the others stay exact.</summary>
    bool IsPacked => IsLarge || Density > 1;

    public string Extension => IsPacked ? ".webp" : ".png";

    public byte[] ToFile(bool chinese) =>
        Encode(chinese, IsPacked ? SKEncodedImageFormat.Webp : SKEncodedImageFormat.Png, !IsPacked ? 100 : IsLarge && Density > 1 ? 80 : 90);

    public byte[] ToPng() => Encode(false, SKEncodedImageFormat.Png, 100);

    byte[] Encode(bool chinese, SKEncodedImageFormat format, int quality)
    {
        using var image = Paint(Density, chinese);
        using var data = image.Encode(format, quality);
        return data.ToArray();
    }
}
