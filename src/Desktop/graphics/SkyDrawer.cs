using System.Numerics;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Fills the picture with sky.</summary>
internal sealed class SkyDrawer(GL gl) : IDisposable
{
    private readonly ShaderProgram _program = new(gl, ShaderSource.Build([], "sky.vert"), ShaderSource.Build([], "sky.frag"));
    private readonly ShaderValues _values = new();
    private readonly uint _nothing = gl.GenVertexArray();

    public void Draw(CameraView view, Textures textures)
    {
        var look = view.Look;
        _values.Set("_SkyTop", look.SkyTop);
        _values.Set("_SkyLow", look.SkyLow);
        _values.Set("_SkyHills", look.SkyHills);
        _values.Set("_SkyDisc", look.SkyDisc with { A = look.Stars ? 1 : 0 });
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        _program.Use();
        _program.Take(_values, _values, textures, null);
        var right = view.Right / view.Projection.M11;
        var up = view.Up / view.Projection.M22;
        var way = view.Forward;
        _program.Place(new Matrix4x4(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, way.X, way.Y, way.Z, 0, 0, 0, 0, 1));
        gl.BindVertexArray(_nothing);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    public void Dispose()
    {
        gl.DeleteVertexArray(_nothing);
        _program.Dispose();
    }
}
