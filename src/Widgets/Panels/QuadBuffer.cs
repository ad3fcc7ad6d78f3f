using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>The quads of one widget. What is added in the widget's space is stored in that of its panel.</summary>
public sealed class QuadBuffer
{
    private QuadVertex[] _vertices = new QuadVertex[4];
    private Matrix4x4 _toPanel;
    private float _alpha;
    private QuadMode _pictures;

    public int Count { get; private set; }

    /// <summary>Its letters sit on whole pixels, and blur when they are moved by a part of one.</summary>
    internal bool OnPixels { get; set; }

    internal ReadOnlySpan<QuadVertex> Vertices => _vertices.AsSpan(0, Count * 4);

    /// <summary>Length in the panel of one unit of the widget.</summary>
    internal float Scale => MathF.Sqrt(_toPanel.M21 * _toPanel.M21 + _toPanel.M22 * _toPanel.M22);

    /// <summary>Neither turned nor mirrored, so that texts can sit on whole pixels.</summary>
    internal bool IsUpright => MathF.Abs(_toPanel.M12) < 1e-4f && MathF.Abs(_toPanel.M21) < 1e-4f && _toPanel.M11 > 0
        && _toPanel.M22 > 0;

    internal Vector2 ToPanel(Vector2 point) => Vector2.Transform(point, Flat);

    private Matrix3x2 Flat => new(_toPanel.M11, _toPanel.M12, _toPanel.M21, _toPanel.M22, _toPanel.M41, _toPanel.M42);

    /// <param name="pictures">How its pictures are drawn.</param>
    internal void Begin(in Matrix4x4 toPanel, float alpha, QuadMode pictures)
    {
        Count = 0;
        _toPanel = toPanel;
        _alpha = alpha;
        _pictures = pictures;
        OnPixels = false;
    }

    /// <summary>Moves all quads along; false when they have to be filled again.</summary>
    internal bool Move(Vector3 step)
    {
        var pixels = step * UIScreenRoot.PixelsPerUnit;
        if (OnPixels && (!IsWhole(pixels.X) || !IsWhole(pixels.Y)))
        {
            return false;
        }

        foreach (ref var corner in _vertices.AsSpan(0, Count * 4))
        {
            corner.Position += step;
        }

        return true;
    }

    private static bool IsWhole(float pixels) => MathF.Abs(pixels - MathF.Round(pixels)) < 0.02f;

    /// <summary>A rectangle; <paramref name="uv"/> counts v from the bottom.</summary>
    public void Add(Rect r, Rect uv, Color colour, QuadMode mode = QuadMode.Picture) => Add(r, uv, colour, colour, mode);

    public void Add(Rect r, Rect uv, Color top, Color bottom, QuadMode mode = QuadMode.Picture)
    {
        var v = Next();
        Set(ref v[0], new Vector2(r.X, r.Y), new Vector2(uv.X, uv.Y), bottom, default, mode);
        Set(ref v[1], new Vector2(r.X, r.Top), new Vector2(uv.X, uv.Top), top, default, mode);
        Set(ref v[2], new Vector2(r.Right, r.Top), new Vector2(uv.Right, uv.Top), top, default, mode);
        Set(ref v[3], new Vector2(r.Right, r.Y), new Vector2(uv.Right, uv.Y), bottom, default, mode);
    }

    /// <summary>Any four corners: bottom left, top left, top right, bottom right.</summary>
    public void Add(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> uv, Color colour, QuadMode mode = QuadMode.Picture)
    {
        var v = Next();
        for (var i = 0; i < 4; i++)
        {
            Set(ref v[i], corners[i], uv[i], colour, default, mode);
        }
    }

    /// <summary>A glyph whose rectangle is in the space of the panel already.</summary>
    internal void AddGlyph(Rect inPanel, Rect uv, Color top, Color bottom, Color outline)
    {
        var v = Next();
        var (high, low, edge) = (Tint(top), Tint(bottom), Tint(outline));
        v[0] = new QuadVertex
        {
            Position = new Vector3(inPanel.X, inPanel.Y, 0),
            Uv = new Vector2(uv.X, uv.Y),
            Colour = low,
            Outline = edge,
            Mode = (float)QuadMode.Glyph,
        };
        v[1] = new QuadVertex
        {
            Position = new Vector3(inPanel.X, inPanel.Top, 0),
            Uv = new Vector2(uv.X, uv.Top),
            Colour = high,
            Outline = edge,
            Mode = (float)QuadMode.Glyph,
        };
        v[2] = new QuadVertex
        {
            Position = new Vector3(inPanel.Right, inPanel.Top, 0),
            Uv = new Vector2(uv.Right, uv.Top),
            Colour = high,
            Outline = edge,
            Mode = (float)QuadMode.Glyph,
        };
        v[3] = new QuadVertex
        {
            Position = new Vector3(inPanel.Right, inPanel.Y, 0),
            Uv = new Vector2(uv.Right, uv.Y),
            Colour = low,
            Outline = edge,
            Mode = (float)QuadMode.Glyph,
        };
    }

    /// <summary>A glyph of a widget that is turned.</summary>
    internal void AddGlyphTurned(Rect r, Rect uv, Color top, Color bottom, Color outline)
    {
        var v = Next();
        Set(ref v[0], new Vector2(r.X, r.Y), new Vector2(uv.X, uv.Y), bottom, outline, QuadMode.Glyph);
        Set(ref v[1], new Vector2(r.X, r.Top), new Vector2(uv.X, uv.Top), top, outline, QuadMode.Glyph);
        Set(ref v[2], new Vector2(r.Right, r.Top), new Vector2(uv.Right, uv.Top), top, outline, QuadMode.Glyph);
        Set(ref v[3], new Vector2(r.Right, r.Y), new Vector2(uv.Right, uv.Y), bottom, outline, QuadMode.Glyph);
    }

    private Span<QuadVertex> Next()
    {
        if (_vertices.Length < (Count + 1) * 4)
        {
            Array.Resize(ref _vertices, _vertices.Length * 2);
        }

        return _vertices.AsSpan(Count++ * 4, 4);
    }

    private void Set(ref QuadVertex v, Vector2 point, Vector2 uv, Color colour, Color outline, QuadMode mode)
    {
        v.Position = Vector3.Transform(new Vector3(point, 0), _toPanel);
        v.Uv = uv;
        v.Colour = Tint(colour);
        v.Outline = Tint(outline);
        v.Mode = (float)(mode == QuadMode.Picture ? _pictures : mode);
    }

    /// <summary>Colours come with the widget's own alpha; that of all above is added here.</summary>
    private Color32 Tint(Color c)
    {
        if (_pictures == QuadMode.Grey)
        {
            var light = c.R * 0.299f + c.G * 0.587f + c.B * 0.114f;
            c = new Color(light, light, light, c.A);
        }

        return c with { A = c.A * _alpha };
    }
}
