using Silk.NET.OpenGL;
using SkiaSharp;

namespace Desktop;

/// <summary>Reads pictures back from the graphics card.</summary>
public static unsafe class Screenshot
{
    /// <summary>Part of the bound frame, first row on top; x and y count from the lower left.</summary>
    public static SKBitmap Read(GL gl, int x, int y, int width, int height, SKAlphaType alpha = SKAlphaType.Opaque)
    {
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, alpha));
        int row = width * 4;
        var upward = new byte[height * row];
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        fixed (byte* target = upward)
        {
            gl.ReadPixels(x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, target);
        }

        var pixels = new Span<byte>((void*)picture.GetPixels(), upward.Length);
        for (int i = 0; i < height; i++)
        {
            upward.AsSpan((height - 1 - i) * row, row).CopyTo(pixels[(i * row)..]);
        }

        return picture;
    }

    public static void Save(SKBitmap picture, string file)
    {
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder)
        {
            Directory.CreateDirectory(folder);
        }

        using var stream = File.Create(file);
        picture.Encode(stream, SKEncodedImageFormat.Png, 100);
    }
}
