using System.Numerics;
using SkiaSharp;

namespace Workshop;

/// <summary>Bakes what never changes of the light: corners under eaves and between things are darker, and the sun's shadows lie on the ground.</summary>
public static class Shade
{
    const int Directions = 20;

    /// <summary>Darkens the corners of faces by the part of the sky that other faces hide from them.</summary>
    public static void Corners(Solid solid, Solid? around = null, int size = 512)
    {
        var all = around is null ? solid.T : [.. solid.T, .. around.T];
        var (centre, reach) = Extent(all);
        var maps = Enumerable.Range(0, Directions).AsParallel().AsOrdered().Select(i => (Way: Sky(i), Map: new DepthMap(all, Sky(i), centre, reach, size))).ToArray();
        float margin = 2.2f * reach / size + .06f;
        Parallel.For(
            0,
            solid.T.Count,
            i =>
            {
                var face = solid.T[i];
                var normal = Vector3.Normalize(Vector3.Cross(face.B - face.A, face.C - face.A));
                if (face.Em > 0 || face.Mat == 1 || float.IsNaN(normal.X))
                {
                    return;
                }

                // Half way to the middle, so that the neighbour in the same corner doesn't hide everything.
                var middle = (face.A + face.B + face.C) / 3;
                float Light(Vector3 corner)
                {
                    var point = Vector3.Lerp(corner, middle, .25f) + normal * .05f;
                    float seen = 0,
                        whole = .001f;
                    foreach (var (way, map) in maps)
                    {
                        float weight = MathF.Max(0, Vector3.Dot(way, normal)) + .06f;
                        whole += weight;
                        seen += map.Reaches(point, margin) ? weight : 0;
                    }

                    return .42f + .58f * seen / whole;
                }

                face.CA *= Light(face.A);
                face.CB *= Light(face.B);
                face.CC *= Light(face.C);
                solid.T[i] = face;
            }
        );
    }

    /// <summary>Evenly spread over the upper half of the sky, and some way below the horizon for undersides.</summary>
    static Vector3 Sky(int index)
    {
        float y = 1 - 1.1f * (index + .5f) / Directions,
            angle = index * 2.39996f,
            wide = MathF.Sqrt(1 - y * y);
        return new(wide * MathF.Cos(angle), y, wide * MathF.Sin(angle));
    }

    static (Vector3 Centre, float Reach) Extent(List<Tri> faces)
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach (var face in faces)
        {
            low = Vector3.Min(low, Vector3.Min(face.A, Vector3.Min(face.B, face.C)));
            high = Vector3.Max(high, Vector3.Max(face.A, Vector3.Max(face.B, face.C)));
        }

        return ((low + high) / 2, (high - low).Length() / 2 + .1f);
    }

    /// <summary>The sun's shadows on flat ground as a picture from above, x to the right and z up, over a square of twice the reach.</summary>
    public static byte[] Ground(Solid standing, Vector3 towardsSun, float reach, int size = 1024)
    {
        var map = new DepthMap(standing.T, towardsSun, Vector3.Zero, reach * 1.2f, 3072);
        using var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        var pixels = new byte[size * size];
        Parallel.For(
            0,
            size,
            y =>
            {
                for (int x = 0; x < size; x++)
                {
                    int hidden = 0;
                    for (int i = 0; i < 4; i++)
                    {
                        float px = (x + .25f + .5f * (i % 2)) / size * 2 - 1,
                            pz = 1 - (y + .25f + .5f * (i / 2)) / size * 2;
                        // The solid's x runs the other way.
                        hidden += map.Reaches(new Vector3(-px * reach, .06f, pz * reach), .12f) ? 0 : 1;
                    }

                    pixels[y * size + x] = (byte)(hidden * 255 / 4);
                }
            }
        );
        for (int i = 0; i < pixels.Length; i++)
        {
            bitmap.SetPixel(i % size, i / size, Pal.Hex(0x1C1030).WithAlpha(pixels[i]));
        }

        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(1.1f, 1.1f), Color = SKColors.White.Fade(.5f) };
        surface.Canvas.DrawBitmap(bitmap, 0, 0, soft);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
