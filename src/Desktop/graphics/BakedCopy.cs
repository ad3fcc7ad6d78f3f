using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>A baked model on the graphics card: its poses as a picture, and room for the figures of a frame.</summary>
internal sealed unsafe class BakedCopy : CardCopy
{
    private readonly GL _gl;
    private readonly Textures _textures;
    private readonly uint _array;
    private readonly uint _corners;
    private readonly uint _triangles;
    private readonly uint _figures;
    private readonly uint _poses;

    [StructLayout(LayoutKind.Sequential)]
    private struct Vertex
    {
        public Vector2 Uv;
        public Color32 Colour;
    }

    private BakedCopy(GL gl, Textures textures, BakedModel model)
        : base(textures)
    {
        _gl = gl;
        _textures = textures;
        var mesh = model.Mesh;
        int count = mesh.Points.Length;
        _poses = gl.GenTexture();
        textures.Edit(_poses, ShaderProgram.PoseUnit);
        fixed (Vector4* poses = model.Poses)
        {
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba32f, (uint)count, (uint)model.PoseCount, 0,
                PixelFormat.Rgba, PixelType.Float, poses);
        }

        textures.Filter(TextureMinFilter.Nearest, TextureWrapMode.ClampToEdge);

        var corners = new Vertex[count];
        for (int i = 0; i < count; i++)
        {
            corners[i].Uv = i < mesh.Uv.Length ? mesh.Uv[i] : default;
            corners[i].Colour = i < mesh.Colours.Length ? mesh.Colours[i] : Color32.White;
        }

        _array = gl.GenVertexArray();
        gl.BindVertexArray(_array);
        _corners = gl.GenBuffer();
        gl.Fill(BufferTargetARB.ArrayBuffer, _corners, corners.AsSpan(), BufferUsageARB.StaticDraw);
        gl.Attribute<Vertex>(2, 2, VertexAttribPointerType.Float, 0);
        gl.Attribute<Vertex>(3, 4, VertexAttribPointerType.UnsignedByte, 8);
        _triangles = gl.GenBuffer();
        gl.Fill(BufferTargetARB.ElementArrayBuffer, _triangles, mesh.Triangles.AsSpan(), BufferUsageARB.StaticDraw);
        _figures = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _figures);
        gl.Attribute<CrowdInstance>(4, 4, VertexAttribPointerType.Float, 0, true);
        gl.Attribute<CrowdInstance>(5, 4, VertexAttribPointerType.Float, 16, true);
        gl.Attribute<CrowdInstance>(6, 4, VertexAttribPointerType.UnsignedByte, 32, true);
        gl.Attribute<CrowdInstance>(7, 3, VertexAttribPointerType.Float, 36, true);
    }

    public static BakedCopy Of(GL gl, Textures textures, BakedModel model)
    {
        if (model.DeviceCopy is not BakedCopy copy || !copy.IsOf(textures))
        {
            model.DeviceCopy = copy = new BakedCopy(gl, textures, model);
        }

        return copy;
    }

    public void Draw(BakedModel model, ReadOnlySpan<CrowdInstance> figures)
    {
        _textures.Bind(ShaderProgram.PoseUnit, _poses);
        _gl.BindVertexArray(_array);
        _gl.Fill(BufferTargetARB.ArrayBuffer, _figures, figures, BufferUsageARB.StreamDraw);
        _gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)model.Mesh.Triangles.Length, DrawElementsType.UnsignedInt, null,
            (uint)figures.Length);
    }

    protected override void Free()
    {
        _gl.DeleteVertexArray(_array);
        _gl.DeleteBuffer(_corners);
        _gl.DeleteBuffer(_triangles);
        _gl.DeleteBuffer(_figures);
        _textures.Free(_poses);
    }
}
