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

    /// <summary>All that the picture is made from.</summary>
    public string Recipe => $"{Width}x{Height} {Layers} {Recipes.DigestOf(Layers)}";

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

    /// <summary>Large pictures are packed with a loss that nobody sees; small ones stay exact.</summary>
    bool IsLarge => Width * Height > 160 * 160;

    public string Extension => IsLarge ? ".webp" : ".png";

    public byte[] ToFile(bool chinese) =>
        Encode(chinese, IsLarge ? SKEncodedImageFormat.Webp : SKEncodedImageFormat.Png, IsLarge ? 90 : 100);

    public byte[] ToPng() => Encode(false, SKEncodedImageFormat.Png, 100);

    byte[] Encode(bool chinese, SKEncodedImageFormat format, int quality)
    {
        using var image = Paint(1, chinese);
        using var data = image.Encode(format, quality);
        return data.ToArray();
    }
}
