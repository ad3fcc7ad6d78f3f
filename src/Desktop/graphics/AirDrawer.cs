using System.Numerics;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// What belongs to no object: the sky behind everything, the glow around lamps,
/// and the tint over the finished picture.
/// </summary>
internal sealed class AirDrawer(GL gl, Textures textures) : IDisposable
{
    private static readonly Color _dayTint = new Color32(0xFF, 0xE9, 0xC0, 41);
    private static readonly Color _nightTint = new Color32(0x55, 0x77, 0xAA, 41);

    // Each is compiled when first needed, or the window would open later.
    private ShaderProgram? _sky;
    private ShaderProgram? _halo;
    private ShaderProgram? _grade;
    private ShaderProgram? _cover;
    private readonly ShaderValues _values = new();
    private readonly uint _nothing = gl.GenVertexArray();

    public void DrawSky(CameraView view)
    {
        var look = view.Look;
        _values.Set("_SkyTop", look.SkyTop);
        _values.Set("_SkyLow", look.SkyLow);
        _values.Set("_SkyHills", look.SkyHills);
        _values.Set("_SkyDisc", look.SkyDisc with { A = look.Stars ? 1 : 0 });
        var right = view.Right / view.Projection.M11;
        var up = view.Up / view.Projection.M22;
        _sky ??= Build("sky");
        _sky.Use();
        _sky.Place(Ways(right, up, view.Forward - (right * view.Projection.M31)));
        Draw(_sky, 3);
    }

    public void DrawHalos(CameraView view, int lamps)
    {
        _halo ??= Build("halo");
        _halo.Use();
        _halo.Place(Ways(view.Right, view.Up, view.Forward));
        Draw(_halo, lamps * 6);
    }

    public void DrawTint(CameraView view)
    {
        _values.Set("_Middle", view.Look.Stars ? _nightTint : _dayTint);
        _grade ??= Build("grade");
        _grade.Use();
        Draw(_grade, 3);
    }

    /// <summary>Lays the picture bound to <see cref="ShaderProgram.CoverUnit"/> over everything.</summary>
    public void DrawCover(float alpha)
    {
        _cover ??= Build("cover");
        _cover.Use();
        _values.Set("_Alpha", alpha);
        Draw(_cover, 3);
    }

    public void Dispose()
    {
        _cover?.Dispose();
        gl.DeleteVertexArray(_nothing);
        _sky?.Dispose();
        _halo?.Dispose();
        _grade?.Dispose();
    }

    private ShaderProgram Build(string name) =>
        new(gl, ShaderSource.Build([], "view.glsl", name + ".vert"), ShaderSource.Build([], name + ".frag"));

    private void Draw(ShaderProgram program, int corners)
    {
        program.Take(_values, _values, textures, null);
        gl.BindVertexArray(_nothing);
        gl.DrawArrays(PrimitiveType.Triangles, 0, (uint)corners);
    }

    private static Matrix4x4 Ways(Vector3 right, Vector3 up, Vector3 forward) => new(
        right.X, right.Y, right.Z, 0,
        up.X, up.Y, up.Z, 0,
        forward.X, forward.Y, forward.Z, 0,
        0, 0, 0, 1);
}
