using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Reads and writes picture files. The only user of the native picture library in here,
/// which is loaded at the first call.
/// </summary>
internal static class Pictures
{
    public static (int Width, int Height) ReadSize(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("This is no picture.");
        return (codec.Info.Width, codec.Info.Height);
    }

    public static bool IsWhole(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        return codec?.GetPixels(out _) == SKCodecResult.Success;
    }

    public static Color32[] Decode(byte[] file, int width, int height)
    {
        var pixels = new Color32[width * height];
        Decode(file, width, height, pixels);
        return pixels;
    }

    public static void Decode(byte[] file, int width, int height, Span<Color32> pixels) =>
        Decode(file, width, height, pixels, false);

    /// <summary>In any smaller size, which only WebP files can give.</summary>
    public static void DecodeSmaller(byte[] file, int width, int height, Span<Color32> pixels) =>
        Decode(file, width, height, pixels, true);

    private static unsafe void Decode(byte[] file, int width, int height, Span<Color32> pixels, bool smaller)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("This is no picture.");
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        if (!smaller && (codec.Info.Width != width || codec.Info.Height != height))
        {
            throw new InvalidDataException(
                $"The picture has {codec.Info.Width} x {codec.Info.Height} pixels, not {width} x {height}.");
        }
        fixed (Color32* start = pixels[..(width * height)])
        {
            var result = codec.GetPixels(info, (nint)start);
            if (result is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
            {
                throw new InvalidDataException($"The picture can't be decoded: {result}.");
            }
        }
    }

    public static byte[] ToPng(Color32[] pixels, int width, int height, bool quickly = false)
    {
        var handle = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
            using var map = new SKPixmap(info, handle.AddrOfPinnedObject());
            var effort = quickly ? new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 1) : SKPngEncoderOptions.Default;
            using var data = map.Encode(effort) ?? throw new InvalidDataException("The picture can't be written.");
            return data.ToArray();
        }
        finally
        {
            handle.Free();
        }
    }
}
