using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// Draws far figures as flat pictures that face the camera. The picture of a figure as the sun sees it, laid on the ground,
/// is its shadow wherever the sun's picture doesn't hold it.
/// </summary>
internal sealed unsafe class Impostors : IDisposable
{
    private const float ShadowDarkness = .42f;
    private const float AboveGround = .05f;

    /// <summary>Coarse, so that its edge is soft.</summary>
    private const float ShadowPixelsPerMetre = 16;

    /// <summary>Figures with fewer pixels for a metre throw no shadow; it fades in up to one and a half times as many.</summary>
    private static readonly float[] _smallestWithShadow = [12, 7];

    private readonly GL _gl;
    private readonly Textures _textures;
    private readonly FigureSheet _sheet;
    private readonly uint _array;
    private readonly uint _corners;
    private readonly List<Corner> _boards = [];
    private readonly List<Corner> _shadows = [];
    private ShaderProgram? _boardProgram;
    private ShaderProgram? _shadowProgram;

    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct Corner(Vector3 Place, Vector2 Uv, Color32 Tint, Vector3 Lamps, Vector3 Glass);

    public Impostors(GL gl, Textures textures, FigureSheet sheet, QuadTriangles triangles)
    {
        (_gl, _textures, _sheet) = (gl, textures, sheet);
        _array = gl.GenVertexArray();
        _corners = gl.GenBuffer();
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _corners);
        gl.Attribute<Corner>(0, 3, VertexAttribPointerType.Float, 0);
        gl.Attribute<Corner>(1, 2, VertexAttribPointerType.Float, 12);
        gl.Attribute<Corner>(2, 4, VertexAttribPointerType.UnsignedByte, 20);
        gl.Attribute<Corner>(3, 3, VertexAttribPointerType.Float, 24);
        gl.Attribute<Corner>(4, 3, VertexAttribPointerType.Float, 36);
        triangles.Bind();
    }

    /// <summary>
    /// Puts up the boards and shadows of a view.
    /// Runs before the view is drawn, since missing pictures are drawn into another target.
    /// </summary>
    public void Prepare(CameraView view)
    {
        // What doesn't even fit into an empty sheet is tried with coarser pictures.
        for (float detail = 2; !Place(view, MathF.Min(1, detail)) && detail > .1f; detail /= 2)
        {
            _sheet.Clear();
        }
    }

    /// <summary>Answers the number of draw calls.</summary>
    public int DrawBoards() => Draw(_boards, ref _boardProgram, []);

    public int DrawShadows() => Draw(_shadows, ref _shadowProgram, ["SHADOW"]);

    public void Dispose()
    {
        _boardProgram?.Dispose();
        _shadowProgram?.Dispose();
        _sheet.Dispose();
        _gl.DeleteVertexArray(_array);
        _gl.DeleteBuffer(_corners);
    }

    private static FigureSight Seen(in FigureSight look, in CrowdInstance figure, Vector3 way) => look with
    {
        Pose = (short)(figure.Blend < .5f ? figure.Pose0 : figure.Pose1),
        Side = (byte)((int)MathF.Round((figure.Yaw - MathF.Atan2(way.X, way.Z)) / MathF.Tau * FigureSight.Sides)
            & (FigureSight.Sides - 1)),
        Tilt = (sbyte)MathF.Round(MathF.Asin(Math.Clamp(-way.Y, -1, 1)) / FigureSight.TiltStep),
    };

    private static Vector3 RightOf(Vector3 way) => Vector3.Normalize(new Vector3(way.Z + 1e-6f, 0, -way.X));

    private static void Add(
        List<Corner> corners, in FigureSheet.Cell cell, Vector3 foot, Vector3 right, Vector3 up, Color32 tint, Vector3 lamps,
        Vector3 glass)
    {
        corners.Add(new(foot + (right * cell.Low.X) + (up * cell.Low.Y), cell.UvLow, tint, lamps, glass));
        corners.Add(new(foot + (right * cell.Low.X) + (up * cell.High.Y), new(cell.UvLow.X, cell.UvHigh.Y), tint, lamps, glass));
        corners.Add(new(foot + (right * cell.High.X) + (up * cell.High.Y), cell.UvHigh, tint, lamps, glass));
        corners.Add(new(foot + (right * cell.High.X) + (up * cell.Low.Y), new(cell.UvHigh.X, cell.UvLow.Y), tint, lamps, glass));
    }

    /// <summary>Answers false when the sheet has run full.</summary>
    private bool Place(CameraView view, float detail)
    {
        _boards.Clear();
        _shadows.Clear();
        for (int i = 0; i < view.Items.Count; i++)
        {
            ref readonly var item = ref view.Items[i];
            if (item.Crowd is { } crowd && !view.Flat
                && !(PlaceBoards(in item, view, detail) && PlaceShadows(in item, crowd.Far, view)
                    && (Quality.Level > 0 || PlaceShadows(in item, crowd.Near, view))))
            {
                return false;
            }
        }

        return true;
    }

    private bool PlaceBoards(in DrawItem item, CameraView view, float detail)
    {
        var material = item.Material;
        var fade = material.Has("_FadeColor") ? material.GetColor("_FadeColor") : Color.White;
        var glass = new Vector3(fade.R, fade.G, fade.B);
        var look = new FigureSight
        {
            Model = item.Crowd!.Model.Id,
            Palette = material.MainTexture?.Id ?? 0,
            Light = ViewBlock.LightOf(view.Look),
            Heading = (byte)((int)MathF.Round(MathF.Atan2(view.Forward.X, view.Forward.Z) / MathF.Tau * FigureSight.Headings)
                & (FigureSight.Headings - 1)),
        };
        float pixels = PixelsAtOneMetre(view) * detail;
        foreach (ref readonly var figure in item.Crowd.Far)
        {
            var way = figure.Position - view.Position;
            float distance = way.Length();
            way /= distance;
            var sight = Seen(look, figure, way) with
            {
                Colour = figure.Colour,
                Fineness = FigureSight.FinenessFor(pixels * figure.Scale / distance),
            };
            if (!_sheet.Find(sight, in item, view, out var cell))
            {
                return false;
            }

            // A little nearer and smaller, or the ground would cut off the foot in front.
            float nearer = figure.Scale * .6f;
            float size = figure.Scale * (1 - (nearer / distance));
            var right = RightOf(way);
            Add(_boards, cell, figure.Position - (way * nearer), right * size, Vector3.Cross(way, right) * size, material.Color,
                figure.Lamps, glass);
        }

        return true;
    }

    private bool PlaceShadows(in DrawItem item, ReadOnlySpan<CrowdInstance> figures, CameraView view)
    {
        var sun = Vector3.Normalize(view.Look.SunDirection);
        if (view.Look.Shadow <= 0 || sun.Y > -.2f)
        {
            return true;
        }

        var right = RightOf(sun);
        var up = Vector3.Cross(sun, right);
        var along = up - (sun * (up.Y / sun.Y));
        var look = new FigureSight { Model = item.Crowd!.Model.Id, Fineness = FigureSight.FinenessFor(ShadowPixelsPerMetre) };
        float reach = PixelsAtOneMetre(view) / _smallestWithShadow[Math.Clamp(Quality.Level, 0, 1)];
        foreach (ref readonly var figure in figures)
        {
            float seen = MathF.Min(1, ((reach * figure.Scale / Vector3.Distance(figure.Position, view.Position)) - 1) * 2);
            if (!figure.CastsShadow || seen <= 0)
            {
                continue;
            }

            if (!_sheet.Find(Seen(look, figure, sun), in item, view, out var cell))
            {
                return false;
            }

            var dark = new Color(0, 0, 0, ShadowDarkness * view.Look.Shadow * seen);
            Add(_shadows, cell, figure.Position + (Vector3.UnitY * AboveGround), right * figure.Scale, along * figure.Scale,
                dark, default, default);
        }

        return true;
    }

    private static float PixelsAtOneMetre(CameraView view) => view.Height * view.Projection.M22 / 2;

    private int Draw(List<Corner> corners, ref ShaderProgram? program, ReadOnlySpan<string> switches)
    {
        if (corners.Count == 0)
        {
            return 0;
        }

        program ??= new ShaderProgram(_gl, ShaderSource.Build(switches, "view.glsl", "light.glsl", "impostor.vert"),
            ShaderSource.Build(switches, "glass.glsl", "impostor.frag"));
        program.Use();
        _textures.Bind(ShaderProgram.CoverUnit, _sheet.Picture);
        _gl.BindVertexArray(_array);
        _gl.Fill(BufferTargetARB.ArrayBuffer, _corners, CollectionsMarshal.AsSpan(corners), BufferUsageARB.StreamDraw);
        return QuadTriangles.Draw(_gl, 0, corners.Count / 4);
    }
}
