using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>Draws windows on the processor, without a display or a graphics card. Anything but quads is left out.</summary>
internal sealed class PaintGraphics : IGraphics
{
    private const int Bands = 16;

    /// <summary>Colours with their alpha multiplied in, rows from the top.</summary>
    private Vector4[] _picture = [];
    private int _width, _height;

    private readonly record struct Corner(Vector2 At, Vector2 Uv, Vector4 Colour, Vector4 Outline, Vector2 Own);

    public string Name => "paint";

    public int MaxTextureSize => 8192;

    public Color Background { get; set; } = new(0.15f, 0.17f, 0.2f);

    /// <summary>Frames that nobody looks at aren't painted.</summary>
    public bool IsWatched { get; set; } = true;

    public bool Supports(Shader shader) => true;

    public void BeginFrame(int width, int height)
    {
        if (_picture.Length != width * height)
        {
            _picture = new Vector4[width * height];
        }

        (_width, _height) = (width, height);
        Array.Fill(_picture, Background);
    }

    public void EndFrame() { }

    public void ReadPixels(RenderTarget? source, PixelRect part, Span<Color32> into)
    {
        for (var i = 0; i < into.Length; i++)
        {
            var p = _picture[(part.Y + i / part.Width) * _width + part.X + i % part.Width];
            into[i] = new Color(p.X, p.Y, p.Z);
        }
    }

    public void Draw(CameraView view)
    {
        if (view.Target is not null || !IsWatched)
        {
            return;
        }

        for (var i = 0; i < view.Items.Count; i++)
        {
            ref readonly var item = ref view.Items[i];
            if (item.Kind == DrawKind.Quads)
            {
                Draw(item, item.Matrix * view.ViewProjection);
            }
        }
    }

    private void Draw(DrawItem item, Matrix4x4 toPicture)
    {
        var corners = new Corner[item.Count * 4];
        var modes = new QuadMode[item.Count];
        var vertices = item.Quads!.Vertices.Slice(item.First * 4, item.Count * 4);
        for (var i = 0; i < corners.Length; i++)
        {
            ref readonly var v = ref vertices[i];
            var p = Vector4.Transform(v.Position, toPicture);
            var at = new Vector2((p.X / p.W + 1) * _width / 2, (1 - p.Y / p.W) * _height / 2);
            corners[i] = new Corner(at, v.Uv, (Color)v.Colour, (Color)v.Outline, new Vector2(v.Position.X, v.Position.Y));
            modes[i / 4] = (QuadMode)(int)v.Mode;
        }

        // Read before the bands share them.
        var glyphs = item.Quads.GlyphAtlas;
        var (picture, atlas) = (item.Texture?.Pixels, glyphs?.Pixels);
        Parallel.For(0, Bands, band =>
        {
            var (top, bottom) = (_height * band / Bands, _height * (band + 1) / Bands);
            for (var q = 0; q < modes.Length; q++)
            {
                var sampler = modes[q] == QuadMode.Glyph ? new Sampler(glyphs, atlas) : new Sampler(item.Texture, picture);
                var (a, b, c, d) = (corners[q * 4], corners[q * 4 + 1], corners[q * 4 + 2], corners[q * 4 + 3]);
                if (Vector2.DistanceSquared(a.At + c.At, b.At + d.At) < 0.01f)
                {
                    FillWhole(a, b, c, d, modes[q], sampler, item, top, bottom);
                }
                else
                {
                    // Pieces of a turning bar are triangles.
                    Fill(a, b, c, modes[q], sampler, item, top, bottom);
                    Fill(a, c, d, modes[q], sampler, item, top, bottom);
                }
            }
        });
    }

    /// <summary>A rectangle, turned or not: lower left, upper left, upper right, lower right.</summary>
    private void FillWhole(in Corner a, in Corner b, in Corner c, in Corner d, QuadMode mode, in Sampler sampler,
        in DrawItem item, int top, int bottom)
    {
        var (right, up) = (d.At - a.At, b.At - a.At);
        var area = Cross(right, up);
        if (MathF.Abs(area) < 1e-6f)
        {
            return;
        }

        var min = Vector2.Min(Vector2.Min(a.At, b.At), Vector2.Min(c.At, d.At));
        var max = Vector2.Max(Vector2.Max(a.At, b.At), Vector2.Max(c.At, d.At));
        var (first, last) = (Math.Max(0, (int)MathF.Floor(min.X)), Math.Min(_width - 1, (int)MathF.Ceiling(max.X)));
        for (var y = Math.Max(top, (int)MathF.Floor(min.Y)); y <= Math.Min(bottom - 1, (int)MathF.Ceiling(max.Y)); y++)
        {
            for (var x = first; x <= last; x++)
            {
                var p = new Vector2(x + 0.5f, y + 0.5f) - a.At;
                var (s, t) = (Cross(p, up) / area, Cross(right, p) / area);
                if (s is >= 0 and < 1 && t is >= 0 and < 1)
                {
                    Blend(x, y, mode, sampler, item, Mix(a.Own, b.Own, c.Own, d.Own, s, t), Mix(a.Uv, b.Uv, c.Uv, d.Uv, s, t),
                        Vector4.Lerp(Vector4.Lerp(a.Colour, d.Colour, s), Vector4.Lerp(b.Colour, c.Colour, s), t), a.Outline);
                }
            }
        }
    }

    private static Vector2 Mix(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float s, float t) =>
        Vector2.Lerp(Vector2.Lerp(a, d, s), Vector2.Lerp(b, c, s), t);

    private void Blend(int x, int y, QuadMode mode, in Sampler sampler, in DrawItem item, Vector2 own, Vector2 uv, Vector4 colour,
        Vector4 outline)
    {
        var seen = Seen(own, item);
        if (seen > 0)
        {
            var drawn = Shade(mode, sampler, uv, colour, outline) * seen;
            ref var pixel = ref _picture[y * _width + x];
            pixel = drawn + pixel * (1 - drawn.W);
        }
    }

    private void Fill(
        in Corner a, in Corner b, in Corner c, QuadMode mode, in Sampler sampler, in DrawItem item, int top, int bottom)
    {
        var area = Cross(b.At - a.At, c.At - a.At);
        if (MathF.Abs(area) < 1e-6f)
        {
            return;
        }

        var min = Vector2.Min(a.At, Vector2.Min(b.At, c.At));
        var max = Vector2.Max(a.At, Vector2.Max(b.At, c.At));
        var (left, right) = (Math.Max(0, (int)MathF.Floor(min.X)), Math.Min(_width - 1, (int)MathF.Ceiling(max.X)));
        for (var y = Math.Max(top, (int)MathF.Floor(min.Y)); y <= Math.Min(bottom - 1, (int)MathF.Ceiling(max.Y)); y++)
        {
            for (var x = left; x <= right; x++)
            {
                var p = new Vector2(x + 0.5f, y + 0.5f);
                var u = Cross(b.At - p, c.At - p) / area;
                var v = Cross(c.At - p, a.At - p) / area;
                var w = 1 - u - v;
                if (u >= 0 && v >= 0 && w >= 0)
                {
                    Blend(x, y, mode, sampler, item, a.Own * u + b.Own * v + c.Own * w, a.Uv * u + b.Uv * v + c.Uv * w,
                        a.Colour * u + b.Colour * v + c.Colour * w, a.Outline);
                }
            }
        }
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>How much of a point the clip region leaves, with its soft edges.</summary>
    private static float Seen(Vector2 at, in DrawItem item)
    {
        if (item.Clip == default)
        {
            return 1;
        }

        var (c, soft) = (item.Clip, item.ClipSoft);
        static float Edge(float inside, float width) => inside <= 0 ? 0 : width <= 0 ? 1 : MathF.Min(1, inside / width);
        return Edge(at.X - (c.X - c.Z), soft.X) * Edge(at.Y - (c.Y - c.W), soft.Y) * Edge(c.X + c.Z - at.X, soft.Z)
            * Edge(c.Y + c.W - at.Y, soft.W);
    }

    private static Vector4 Shade(QuadMode mode, in Sampler sampler, Vector2 uv, Vector4 colour, Vector4 outline)
    {
        if (mode == QuadMode.Plain)
        {
            return Multiplied(colour);
        }

        var texel = sampler.At(uv);
        if (mode == QuadMode.Glyph)
        {
            var letter = Multiplied(colour) * texel.X;
            return letter + Multiplied(outline) * texel.Y * (1 - letter.W);
        }

        if (mode == QuadMode.Grey)
        {
            var light = texel.X * 0.299f + texel.Y * 0.587f + texel.Z * 0.114f;
            texel = new Vector4(light, light, light, texel.W);
        }

        return new Vector4(texel.X * colour.X, texel.Y * colour.Y, texel.Z * colour.Z, texel.W) * colour.W;
    }

    private static Vector4 Multiplied(Vector4 c) => new(c.X * c.W, c.Y * c.W, c.Z * c.W, c.W);

    /// <summary>Reads a texture between its pixels, with their alpha multiplied in.</summary>
    private readonly struct Sampler(Texture? texture, Color32[]? pixels)
    {
        private readonly int _width = texture?.Width ?? 0, _height = texture?.Height ?? 0;

        public Vector4 At(Vector2 uv)
        {
            if (pixels is null)
            {
                return Vector4.One;
            }

            var (x, y) = (uv.X * _width - 0.5f, (1 - uv.Y) * _height - 0.5f);
            var (left, top) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
            var (tx, ty) = (x - left, y - top);
            return Vector4.Lerp(Vector4.Lerp(Texel(left, top), Texel(left + 1, top), tx),
                Vector4.Lerp(Texel(left, top + 1), Texel(left + 1, top + 1), tx), ty);
        }

        private Vector4 Texel(int x, int y)
        {
            var p = pixels![Math.Clamp(y, 0, _height - 1) * _width + Math.Clamp(x, 0, _width - 1)];
            return new Vector4(p.R * p.A / 65025f, p.G * p.A / 65025f, p.B * p.A / 65025f, p.A / 255f);
        }
    }
}
