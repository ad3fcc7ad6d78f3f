using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Draws free quads. Those of one camera go to the card in one piece.</summary>
internal sealed class QuadDrawer : IDisposable
{
    private readonly GL _gl;
    private readonly uint _array;
    private readonly uint _corners;
    private QuadVertex[] _all = new QuadVertex[4096];
    private int _sent;
    private int _drawn;

    public QuadDrawer(GL gl, QuadTriangles triangles)
    {
        _gl = gl;
        _array = gl.GenVertexArray();
        _corners = gl.GenBuffer();
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _corners);
        gl.Attribute<QuadVertex>(0, 3, VertexAttribPointerType.Float, 0);
        gl.Attribute<QuadVertex>(1, 2, VertexAttribPointerType.Float, 12);
        gl.Attribute<QuadVertex>(2, 4, VertexAttribPointerType.UnsignedByte, 20);
        gl.Attribute<QuadVertex>(3, 4, VertexAttribPointerType.UnsignedByte, 24);
        gl.Attribute<QuadVertex>(4, 1, VertexAttribPointerType.Float, 28);
        triangles.Bind();
    }

    /// <summary>Whether an item is a whole picture, as most of what fills the screen: no words in it, nothing cut off.</summary>
    public static bool IsImage(in DrawItem item) =>
        item is { Kind: DrawKind.Quads, Count: 1, Clip: { Z: 0, W: 0 } }
        && item.Quads!.Vertices[item.First * 4].Mode == (float)QuadMode.Picture;

    /// <summary>Sends the quads of all items, in their order.</summary>
    public void Send(DrawList items)
    {
        _sent = _drawn = 0;
        for (int i = 0; i < items.Count; i++)
        {
            ref readonly var item = ref items[i];
            if (item.Kind != DrawKind.Quads || item.Count == 0)
            {
                continue;
            }

            var quads = item.Quads!.Vertices.Slice(item.First * 4, item.Count * 4);
            if (_sent + quads.Length > _all.Length)
            {
                Array.Resize(ref _all, Math.Max(_sent + quads.Length, _all.Length * 2));
            }

            quads.CopyTo(_all.AsSpan(_sent));
            _sent += quads.Length;
        }

        if (_sent > 0)
        {
            _gl.Fill(BufferTargetARB.ArrayBuffer, _corners, _all.AsSpan(0, _sent), BufferUsageARB.StreamDraw);
        }
    }

    /// <summary>Draws the next item that was sent and answers the number of calls.</summary>
    public int Draw(int quads)
    {
        _gl.BindVertexArray(_array);
        int calls = QuadTriangles.Draw(_gl, _drawn, quads);
        _drawn += quads;
        return calls;
    }

    /// <summary>Leaves out the next item that was sent.</summary>
    public void Skip(int quads) => _drawn += quads;

    public void Dispose()
    {
        _gl.DeleteVertexArray(_array);
        _gl.DeleteBuffer(_corners);
    }
}
