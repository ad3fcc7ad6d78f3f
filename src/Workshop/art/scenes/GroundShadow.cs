using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Workshop;

/// <summary>The shadows of what stands still, baked as the sun throws them.</summary>
public static class GroundShadow
{
    /// <summary>Places looked at in each pixel.</summary>
    const int Samples = 4;

    /// <summary>
    /// The sun's shadows on flat ground as a picture from above, x to the right and z up,
    /// over a square of twice the reach.
    /// </summary>
    public static byte[] ToPng(Solid standing, Vector3 towardsSun, float reach, int size = 1024)
    {
        var map = new DepthMap(standing.T, towardsSun, Vector3.Zero, reach * 1.2f, 3072);
        using var shades = new SKBitmap(new SKImageInfo(Samples + 1, 1, SKColorType.Rgba8888, SKAlphaType.Premul));
        for (int hidden = 0; hidden <= Samples; hidden++)
        {
            shades.SetPixel(hidden, 0, Pal.Hex(0x1C1030).WithAlpha((byte)(hidden * 255 / Samples)));
        }

        var shadeOf = MemoryMarshal.Cast<byte, uint>(shades.GetPixelSpan()).ToArray();
        var pixels = new uint[size * size];
        Parallel.For(
            0,
            size,
            y =>
            {
                for (int x = 0; x < size; x++)
                {
                    int hidden = 0;
                    for (int i = 0; i < Samples; i++)
                    {
                        float px = (x + .25f + .5f * (i % 2)) / size * 2 - 1,
                            pz = 1 - (y + .25f + .5f * (i / 2)) / size * 2;
                        // The solid's x runs the other way.
                        hidden += map.Reaches(new Vector3(-px * reach, .06f, pz * reach), .12f) ? 0 : 1;
                    }

                    pixels[y * size + x] = shadeOf[hidden];
                }
            }
        );
        using var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        pixels.CopyTo(MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan()));

        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(1.1f, 1.1f), Color = SKColors.White.Fade(.5f) };
        surface.Canvas.DrawBitmap(bitmap, 0, 0, soft);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
