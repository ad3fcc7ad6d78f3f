using System.Numerics;
using SkiaSharp;

namespace Workshop;

/// <summary>Draws solids by itself, for pictures; the game draws the same meshes on the graphics card.</summary>
public class Raster(int width, int height)
{
    const int ShadowSize = 3072;
    const int ShadowBands = 8;
    const int PictureBands = 16;
    const float Nearest = .2f;

    // For each pixel one over the distance, the triangle that it shows or -1, and that one's colour.
    readonly float[] _nearness = new float[width * height];
    readonly int[] _shown = new int[width * height];
    readonly Vector3[] _colours = new Vector3[width * height];

    Tri[] _faces = [];
    Vector3 _eye,
        _forward,
        _right,
        _up;
    float _slope,
        _aspect;

    // As the sun sees it: how near to it the nearest face is.
    float[] _lit = [];
    Vector3 _sunRight,
        _sunUp,
        _sun,
        _litCentre;
    float _litReach;

    public int W => width;

    public int H => height;

    public void Cam(Vector3 eye, Vector3 at, float fieldOfView)
    {
        _eye = eye;
        _forward = Vector3.Normalize(at - eye);
        _right = Vector3.Normalize(Vector3.Cross(_forward, Vector3.UnitY));
        _up = Vector3.Cross(_right, _forward);
        _slope = MathF.Tan(fieldOfView * MathF.PI / 360);
        _aspect = (float)width / height;
    }

    /// <summary>The pixel that a point falls on, and how far away it is.</summary>
    public Vector3 Proj(Vector3 point)
    {
        var way = point - _eye;
        float far = Vector3.Dot(way, _forward);
        return new(
            (Vector3.Dot(way, _right) / (far * _slope * _aspect) * .5f + .5f) * width,
            (.5f - Vector3.Dot(way, _up) / (far * _slope) * .5f) * height,
            far
        );
    }

    /// <summary>Finds what each pixel shows, and what the sun reaches around a point.</summary>
    public void Draw(Solid solid, Look look, Vector3 litCentre, float litReach)
    {
        _faces = [.. solid.T];
        Array.Fill(_shown, -1);
        Array.Clear(_nearness);
        _sun = look.SunDir;
        _sunRight = Vector3.Normalize(Vector3.Cross(_sun, Vector3.UnitY));
        _sunUp = Vector3.Cross(_sunRight, _sun);
        (_litCentre, _litReach) = (litCentre, litReach);
        _lit = new float[ShadowSize * ShadowSize];
        Array.Fill(_lit, -1e9f);
        Parallel.For(0, ShadowBands, band =>
        {
            foreach (ref var face in _faces.AsSpan())
            {
                if (face.Mat != FaceMesh.Grass)
                {
                    Light(face, ShadowSize * band / ShadowBands, ShadowSize * (band + 1) / ShadowBands);
                }
            }
        });
        Parallel.For(0, PictureBands, band =>
        {
            for (int i = 0; i < _faces.Length; i++)
            {
                Show(i, height * band / PictureBands, height * (band + 1) / PictureBands);
            }
        });
    }

    /// <summary>The picture of what was drawn.</summary>
    public SKBitmap Shade(Look look)
    {
        var pixels = new uint[width * height];
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                if (_shown[y * width + x] >= 0)
                {
                    var colour = ColourAt(x, y, look);
                    pixels[y * width + x] = (uint)(Tone(colour.X) * 255) | (uint)(Tone(colour.Y) * 255) << 8
                        | (uint)(Tone(colour.Z) * 255) << 16 | 0xFF000000u;
                }
            }
        });
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        pixels.CopyTo(System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan()));
        return picture;
    }

    void Light(in Tri face, int top, int bottom)
    {
        var (a, b, c) = (InSunlight(face.A), InSunlight(face.B), InSunlight(face.C));
        if (!Covers(a, b, c, ShadowSize, top, bottom, out var part, out float share))
        {
            return;
        }

        for (int y = part.Top; y <= part.Bottom; y++)
        {
            for (int x = part.Left; x <= part.Right; x++)
            {
                float u = ((b.X - x) * (c.Y - y) - (b.Y - y) * (c.X - x)) * share,
                    v = ((c.X - x) * (a.Y - y) - (c.Y - y) * (a.X - x)) * share,
                    w = 1 - u - v;
                if (u < 0 || v < 0 || w < 0)
                {
                    continue;
                }

                float near = u * a.Z + v * b.Z + w * c.Z;
                ref float nearest = ref _lit[y * ShadowSize + x];
                nearest = near > nearest ? near : nearest;
            }
        }
    }

    void Show(int index, int top, int bottom)
    {
        ref var face = ref _faces[index];
        var (a, b, c) = (Proj(face.A), Proj(face.B), Proj(face.C));
        if (a.Z < Nearest || b.Z < Nearest || c.Z < Nearest
            || !Covers(a, b, c, width, top, bottom, out var part, out float share))
        {
            return;
        }

        float nearA = 1 / a.Z,
            nearB = 1 / b.Z,
            nearC = 1 / c.Z;
        for (int y = part.Top; y <= part.Bottom; y++)
        {
            for (int x = part.Left; x <= part.Right; x++)
            {
                float px = x + .5f,
                    py = y + .5f,
                    u = ((b.X - px) * (c.Y - py) - (b.Y - py) * (c.X - px)) * share,
                    v = ((c.X - px) * (a.Y - py) - (c.Y - py) * (a.X - px)) * share,
                    w = 1 - u - v;
                if (u < 0 || v < 0 || w < 0)
                {
                    continue;
                }

                float near = u * nearA + v * nearB + w * nearC;
                int pixel = y * width + x;
                if (near > _nearness[pixel])
                {
                    float far = 1 / near;
                    _nearness[pixel] = near;
                    _shown[pixel] = index;
                    _colours[pixel] = face.CA * (u * nearA * far) + face.CB * (v * nearB * far) + face.CC * (w * nearC * far);
                }
            }
        }
    }

    /// <summary>
    /// The pixels around a triangle within a band of rows, and one over twice its area;
    /// false when there is nothing to fill.
    /// </summary>
    static bool Covers(Vector3 a, Vector3 b, Vector3 c, int width, int top, int bottom,
        out (int Left, int Right, int Top, int Bottom) part, out float share)
    {
        part = (
            Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))),
            Math.Min(width - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1),
            Math.Max(top, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))),
            Math.Min(bottom - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) + 1)
        );
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        share = 1 / area;

        // Not >=: an area that isn't a number is filled, and pictures would change without it.
        return part.Left <= part.Right && part.Top <= part.Bottom && !(MathF.Abs(area) < 1e-6f);
    }

    Vector3 InSunlight(Vector3 point)
    {
        point -= _litCentre;
        return new(
            (Vector3.Dot(point, _sunRight) / _litReach * .5f + .5f) * ShadowSize,
            (Vector3.Dot(point, _sunUp) / _litReach * .5f + .5f) * ShadowSize,
            Vector3.Dot(point, _sun)
        );
    }

    /// <summary>The point that a pixel shows at some distance.</summary>
    Vector3 PointAt(int x, int y, float far) =>
        _eye + far * (_forward + _right * (((x + .5f) / width * 2 - 1) * _slope * _aspect)
            + _up * ((1 - (y + .5f) / height * 2) * _slope));

    static float Tone(float x)
    {
        x = MathF.Max(0, x);
        x = x * (x * 2.1f + .12f) / (x * (x * 1.95f + .82f) + .16f);
        return MathF.Pow(Math.Clamp(x, 0, 1), 1 / 2.2f);
    }

    Vector3 ColourAt(int x, int y, Look look)
    {
        int pixel = y * width + x;
        ref var face = ref _faces[_shown[pixel]];
        float far = 1 / _nearness[pixel];
        var point = PointAt(x, y, far);
        var normal = Vector3.Normalize(Vector3.Cross(face.B - face.A, face.C - face.A));
        normal = Vector3.Dot(normal, _eye - point) < 0 ? -normal : normal;
        var toEye = Vector3.Normalize(_eye - point);
        var own = _colours[pixel];
        float facing = MathF.Max(0, Vector3.Dot(normal, look.SunDir)),
            sunny = facing > 0 ? SunAt(point + normal * .05f) : 0;
        var light = Vector3.Lerp(look.Ground, look.Sky, normal.Y * .5f + .5f) * OpenAt(x, y, point, normal, far)
            + look.Sun * facing * sunny;
        foreach (var lamp in look.L)
        {
            var way = lamp.P - point;
            float length = way.Length();
            if (length <= lamp.R)
            {
                float fade = 1 - length / lamp.R;
                light += lamp.C * fade * fade * (.35f + .65f * MathF.Max(0, Vector3.Dot(normal, way / length)));
            }
        }

        float rim = MathF.Pow(1 - MathF.Max(0, Vector3.Dot(normal, toEye)), 4) * MathF.Max(0, normal.Y * .5f + .5f);
        var colour = own * light + look.Sky * rim * .22f;
        if (face.Mat == FaceMesh.Water)
        {
            colour = WaterAt(point, toEye, own * light, look);
        }
        else if (face.Mat == FaceMesh.Metal)
        {
            var half = Vector3.Normalize(toEye + look.SunDir);
            colour += look.Sun * (sunny * .5f * MathF.Pow(MathF.Max(0, Vector3.Dot(normal, half)), 24) * .7f);
        }

        return InAir(face.Em > 0 ? own * (1 + face.Em * (look.Night ? .75f : .35f)) : colour, far, look);
    }

    /// <summary>How open a point lies: corners are darker. Looks at what stands around the pixel.</summary>
    float OpenAt(int x, int y, Vector3 point, Vector3 normal, float far)
    {
        const int Looks = 14;
        const float Reach = 1.6f;
        float closed = 0,
            radius = Math.Clamp(.55f / (far * _slope) * height * .5f, 3, 60),
            turn = (uint)(x * 73856093 ^ y * 19349663) % 628 / 100f;
        for (int i = 0; i < Looks; i++)
        {
            float angle = turn + i * 2.4f,
                away = radius * (i + 1) / Looks;
            int otherX = x + (int)(MathF.Cos(angle) * away),
                otherY = y + (int)(MathF.Sin(angle) * away);
            if ((uint)otherX >= width || (uint)otherY >= height || _shown[otherY * width + otherX] < 0)
            {
                continue;
            }

            var way = PointAt(otherX, otherY, 1 / _nearness[otherY * width + otherX]) - point;
            float length = way.Length();
            if (length is >= 1e-3f and <= Reach)
            {
                closed += MathF.Max(0, Vector3.Dot(normal, way) / length - .12f) * (1 - length / Reach);
            }
        }

        return Math.Clamp(1 - closed * .2f, .25f, 1);
    }

    /// <summary>How much of the sun reaches a point; the edges of shadows are soft.</summary>
    float SunAt(Vector3 point)
    {
        var place = InSunlight(point);
        float reached = 0;
        for (int i = -1; i <= 1; i++)
        {
            for (int j = -1; j <= 1; j++)
            {
                int x = (int)(place.X + i * 1.2f),
                    y = (int)(place.Y + j * 1.2f);
                reached += (uint)x >= ShadowSize || (uint)y >= ShadowSize || _lit[y * ShadowSize + x] < place.Z + .06f ? 1 : 0;
            }
        }

        return reached / 9;
    }

    static Vector3 WaterAt(Vector3 point, Vector3 toEye, Vector3 own, Look look)
    {
        float wave = MathF.Sin(point.X * 2.1f + MathF.Sin(point.Z * 1.3f) * 1.6f) * MathF.Sin(point.Z * 3.1f + point.X * .7f),
            mirrored = .25f + .5f * MathF.Pow(1 - MathF.Max(0, toEye.Y), 2);
        var colour = Vector3.Lerp(own, look.Sky * 1.5f + look.Sun * .08f, mirrored)
            + (wave > .78f ? new Vector3(.22f) * (look.Night ? .3f : 1) : default);
        foreach (var lamp in look.L)
        {
            var way = lamp.P - point;
            float length = MathF.Sqrt(way.X * way.X + way.Z * way.Z * .15f);
            colour += length < 1.2f ? lamp.C * .35f * (1 - length / 1.2f) : default;
        }

        return colour;
    }

    static Vector3 InAir(Vector3 colour, float far, Look look)
    {
        float fog = Math.Clamp((far - look.FogA) / (look.FogB - look.FogA), 0, 1);
        colour = Vector3.Lerp(colour, look.Fog, fog * (2 - fog) * .93f) * look.Expo;
        float grey = colour.X * .3f + colour.Y * .59f + colour.Z * .11f;
        return Vector3.Max(default, new Vector3(grey) + (colour - new Vector3(grey)) * look.Sat);
    }
}
