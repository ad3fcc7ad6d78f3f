using System.Numerics;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Draws free quads. Those of one camera go to the card in one piece.</summary>
internal sealed class QuadDrawer : IDisposable
{
    /// <summary>In square units of the screen's 640 lines. For a smaller quad, a call of its own doesn't pay.</summary>
    private const float Large = 64 * 64;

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

    /// <summary>
    /// How many of an item's quads, from one on, go into one call, and as what. Where the processor draws, the large ones among
    /// others have calls of their own, since most of a window's picture is theirs.
    /// </summary>
    public static (int Count, Form Form) RunOf(in DrawItem item, int first)
    {
        if (item.Clip is not { Z: 0, W: 0 } || (item.Count > 1 && !Quality.InSoftware))
        {
            return (item.Count, Form.Quads);
        }

        var corners = item.Quads!.Vertices.Slice((item.First + first) * 4, (item.Count - first) * 4);
        var form = FormOf(corners, item.Count);
        int count = 1;
        while (count * 4 < corners.Length && FormOf(corners[(count * 4)..], item.Count) == form)
        {
            count++;
        }

        return (count, form);
    }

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

    private static Form FormOf(ReadOnlySpan<QuadVertex> corners, int among) => (QuadMode)corners[0].Mode switch
    {
        QuadMode.Picture or QuadMode.Plain when among > 1 && !IsLarge(corners) => Form.Quads,
        QuadMode.Picture => Form.Image,
        QuadMode.Plain => Form.Fill,
        _ => Form.Quads,
    };

    private static bool IsLarge(ReadOnlySpan<QuadVertex> corners) =>
        Vector3.Cross(corners[1].Position - corners[0].Position, corners[3].Position - corners[0].Position).LengthSquared()
            > Large * Large;

    public void Dispose()
    {
        _gl.DeleteVertexArray(_array);
        _gl.DeleteBuffer(_corners);
    }
}
