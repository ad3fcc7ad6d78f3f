using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>Makes a picture half as wide and high, each pixel the mean of four.</summary>
internal static class Halving
{
    private const uint EveryOtherByte = 0x00FF00FF;
    private const uint Rounding = 0x00020002;

    /// <summary>The smaller picture takes the place of the larger one's first rows. Answers its size.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static (int Width, int Height) InPlace(Span<uint> pixels, int width, int height)
    {
        var (wide, high) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
        int toRight = Math.Min(width - 1, 1), toNextRow = height > 1 ? width : 0;
        for (int y = 0; y < high; y++)
        {
            int row = First(y, high, height) * width;
            for (int x = 0; x < wide; x++)
            {
                int at = row + First(x, wide, width);
                uint a = pixels[at], b = pixels[at + toRight], c = pixels[at + toNextRow], d = pixels[at + toNextRow + toRight];
                pixels[(y * wide) + x] = Mean(a, b, c, d) | (Mean(a >> 8, b >> 8, c >> 8, d >> 8) << 8);
            }
        }

        return (wide, high);
    }

    // An odd line is left out in the middle, so that both edges stay where they are.
    private static int First(int index, int halved, int whole) => (2 * index) + (2 * index > halved ? whole & 1 : 0);

    // Of two channels at once.
    private static uint Mean(uint a, uint b, uint c, uint d) =>
        (((a & EveryOtherByte) + (b & EveryOtherByte) + (c & EveryOtherByte) + (d & EveryOtherByte) + Rounding) >> 2)
        & EveryOtherByte;
}
