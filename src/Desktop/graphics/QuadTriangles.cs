using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Two triangles for every four corners: the same for all that is drawn as quads.</summary>
internal sealed unsafe class QuadTriangles : IDisposable
{
    /// <summary>As many as 16-bit corner numbers reach.</summary>
    private const int MostAtOnce = ushort.MaxValue / 4;

    private readonly GL _gl;
    private readonly uint _buffer;

    public QuadTriangles(GL gl)
    {
        _gl = gl;
        _buffer = gl.GenBuffer();
        ReadOnlySpan<ushort> pattern = [0, 1, 2, 0, 2, 3];
        var triangles = new ushort[MostAtOnce * 6];
        for (int i = 0; i < triangles.Length; i++)
        {
            triangles[i] = (ushort)((i / 6 * 4) + pattern[i % 6]);
        }

        gl.Fill(BufferTargetARB.ArrayBuffer, _buffer, triangles.AsSpan(), BufferUsageARB.StaticDraw);
    }

    /// <summary>Draws quads of the bound vertex layout and answers the number of calls.</summary>
    public static int Draw(GL gl, int first, int quads)
    {
        int calls = 0;
        for (int done = 0; done < quads; done += MostAtOnce, calls++)
        {
            uint count = (uint)Math.Min(MostAtOnce, quads - done);
            gl.DrawElementsBaseVertex(PrimitiveType.Triangles, count * 6, DrawElementsType.UnsignedShort, null,
                (first + done) * 4);
        }

        return calls;
    }

    /// <summary>Makes them the triangles of the bound vertex layout.</summary>
    public void Bind() => _gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _buffer);

    public void Dispose() => _gl.DeleteBuffer(_buffer);
}
