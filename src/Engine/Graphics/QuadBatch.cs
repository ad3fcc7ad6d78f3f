using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What the colour of a vertex is applied to.</summary>
public enum QuadMode
{
    /// <summary>The texture times <see cref="QuadVertex.Colour"/>.</summary>
    Picture,

    /// <summary>The glyph atlas: its red is the filling, its green the outline.</summary>
    Glyph,

    /// <summary>The colour alone.</summary>
    Plain,

    /// <summary>The texture in grey.</summary>
    Grey,

    /// <summary>The texture a little lighter.</summary>
    Light,
}

[StructLayout(LayoutKind.Sequential)]
public struct QuadVertex
{
    public Vector3 Position;
    public Vector2 Uv;
    public Color32 Colour;

    /// <summary>Of a glyph.</summary>
    public Color32 Outline;

    /// <summary>A <see cref="QuadMode"/> as a number.</summary>
    public float Mode;
}

/// <summary>
/// Quads of four vertices each, in the order lower left, upper left, upper right, lower right.
/// It keeps its memory when cleared.
/// </summary>
public sealed class QuadBatch
{
    private QuadVertex[] _vertices = new QuadVertex[64];

    /// <summary>Number of quads.</summary>
    public int Count { get; private set; }

    /// <summary>Read by <see cref="QuadMode.Glyph"/>, so that text never ends a batch.</summary>
    public Texture? GlyphAtlas { get; set; }

    /// <summary>
    /// Grows when the quads change, for users that keep them from frame to frame;
    /// 0 if they are made again each time.
    /// </summary>
    public int Version { get; private set; }

    public void MarkChanged() => Version++;

    public ReadOnlySpan<QuadVertex> Vertices => _vertices.AsSpan(0, Count * 4);

    public void Clear() => Count = 0;

    /// <summary>The four vertices of new quads, to be filled in.</summary>
    public Span<QuadVertex> Add(int quads = 1)
    {
        var first = Count * 4;
        Count += quads;
        if (Count * 4 > _vertices.Length)
        {
            Array.Resize(ref _vertices, Math.Max(Count * 4, _vertices.Length * 2));
        }
        return _vertices.AsSpan(first, quads * 4);
    }
}
