using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Reads pictures back from the graphics card.</summary>
internal static unsafe class PixelReader
{
    /// <summary>
    /// Part of the frame bound for reading, first row on top; x and y count from the lower left.
    /// A solid picture has no alpha.
    /// </summary>
    public static void Read(GL gl, int x, int y, int width, int height, Span<Color32> into, bool solid)
    {
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        fixed (Color32* target = into)
        {
            gl.ReadPixels(x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, target);
        }

        var row = new Color32[width];
        for (int low = 0, high = height - 1; low < high; low++, high--)
        {
            into.Slice(low * width, width).CopyTo(row);
            into.Slice(high * width, width).CopyTo(into[(low * width)..]);
            row.CopyTo(into[(high * width)..]);
        }

        foreach (ref var pixel in into)
        {
            pixel = solid ? pixel with { A = 255 } : Apart(pixel);
        }
    }

    /// <summary>Takes the alpha out of the colour again.</summary>
    private static Color32 Apart(Color32 c) => c.A is 0 or 255 ? c : new(Part(c.R, c.A), Part(c.G, c.A), Part(c.B, c.A), c.A);

    private static byte Part(byte part, byte alpha) => (byte)Math.Min(255, ((part * 255) + (alpha / 2)) / alpha);
}
