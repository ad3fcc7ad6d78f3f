using System.Numerics;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// How a figure is seen: in which pose, from which side and height, how finely and in what light.
/// All but the colour are counted in steps.
/// </summary>
internal readonly record struct FigureSight(
    int Model, int Palette, Color32 Colour, int Light, short Pose, byte Side, sbyte Tilt, byte Fineness, byte Heading)
{
    public const int Sides = 16;
    public const float TiltStep = MathF.PI / 14;
    public const int Headings = 8;

    private const float Coarsest = 6;
    private const int FinestStep = 8;

    public float PixelsPerMetre => Coarsest * MathF.Pow(2, Fineness / 2f);

    /// <summary>The first step with at least this many pixels per metre, if there is one.</summary>
    public static byte FinenessFor(float pixelsPerMetre) =>
        (byte)Math.Clamp(MathF.Ceiling(MathF.Log2(pixelsPerMetre / Coarsest) * 2), 0, FinestStep);
}

/// <summary>
/// One large picture that holds flat pictures of figures.
/// Each is drawn when it is first needed; a full sheet is emptied.
/// </summary>
internal sealed unsafe class FigureSheet : IDisposable
{
    private const int Width = 4096;
    private const int Height = 2048;
    private const int LargestCell = 500;

    /// <summary>Rows are a multiple of this high, so that figures of about one size share them.</summary>
    private const int RowStep = 16;

    private readonly GL _gl;
    private readonly Textures _textures;
    private readonly Programs _programs;
    private readonly ViewBlock _block;
    private readonly Material _material = new("Lit/Texture");
    private readonly Dictionary<FigureSight, Cell> _cells = new(4096);
    private readonly (int X, int Y)[] _rows = new (int, int)[(LargestCell / RowStep) + 2];
    private readonly RenderTarget _picture = new(Width, Height, 0);

    /// <summary>Where a figure is drawn first: only here it needs depth, which would take 32 MB for the whole sheet.</summary>
    private readonly RenderTarget _stage = new(LargestCell, LargestCell);
    private int _top;

    /// <summary>The corners of a picture seen from the figure's foot, in metres, and in the sheet.</summary>
    public readonly record struct Cell(Vector2 Low, Vector2 High, Vector2 UvLow, Vector2 UvHigh);

    public FigureSheet(GL gl, Textures textures, Programs programs, ViewBlock block)
    {
        (_gl, _textures, _programs, _block) = (gl, textures, programs, block);
        Clear();
    }

    public Texture Picture => _picture;

    /// <summary>
    /// Makes the picture ahead of time. Without a graphics card that takes a sixth of a second,
    /// for which the first figure would otherwise wait.
    /// </summary>
    public void Reserve()
    {
        TargetCopy.Of(_gl, _textures, _picture);
        TargetCopy.Of(_gl, _textures, _stage);
        _programs.Of(_material, Form.Crowd);
        _gl.Flush();
    }

    /// <summary>Answers false when the sheet is full. Runs before the view is drawn, as it draws into another target.</summary>
    public bool Find(in FigureSight sight, in DrawItem item, CameraView view, out Cell cell)
    {
        if (_cells.TryGetValue(sight, out cell))
        {
            return true;
        }

        var model = item.Crowd!.Model;
        var (low, high) = Around(model, sight);
        var extent = high - low;
        float fineness = MathF.Min(sight.PixelsPerMetre, (LargestCell - 4) / MathF.Max(extent.X, extent.Y));

        // An empty pixel all around keeps the neighbours out.
        var (wide, tall) = ((int)(extent.X * fineness) + 3, (int)(extent.Y * fineness) + 3);
        if (!Place(wide, tall, out var at))
        {
            return false;
        }

        low -= Vector2.One / fineness;
        high = low + (new Vector2(wide, tall) / fineness);
        Draw(model, item.Material.MainTexture, sight, view, low, high, new PixelRect(at.X, at.Y, wide, tall));
        var (size, corner) = (new Vector2(Width, Height), new Vector2(at.X, at.Y));
        var half = new Vector2(.5f);
        _cells[sight] = cell = new Cell(low + (half / fineness), high - (half / fineness), (corner + half) / size,
            (corner + new Vector2(wide, tall) - half) / size);
        return true;
    }

    public void Clear()
    {
        _cells.Clear();
        _top = 0;
        _rows.AsSpan().Fill((Width, 0));
    }

    public void Dispose()
    {
        Scenes.DestroyNow(_picture);
        Scenes.DestroyNow(_stage);
    }

    private static float YawOf(in FigureSight sight) => sight.Side * MathF.Tau / FigureSight.Sides;

    private static (Vector2 Low, Vector2 High) Around(BakedModel model, in FigureSight sight)
    {
        int vertices = model.Mesh.Points.Length;
        var (sin, cos) = MathF.SinCos(YawOf(sight));
        var (sinTilt, cosTilt) = MathF.SinCos(sight.Tilt * FigureSight.TiltStep);
        Vector2 low = default, high = default;
        foreach (ref readonly var p in model.Poses.AsSpan(sight.Pose * vertices, vertices))
        {
            // Turned about y, then seen from above by the tilt.
            float away = (p.Z * cos) - (p.X * sin);
            var seen = new Vector2((p.X * cos) + (p.Z * sin), (p.Y * cosTilt) + (away * sinTilt));
            low = Vector2.MinNative(low, seen);
            high = Vector2.MaxNative(high, seen);
        }

        return (low, high);
    }

    private bool Place(int wide, int tall, out (int X, int Y) at)
    {
        int steps = (tall + RowStep - 1) / RowStep;
        ref var row = ref _rows[steps];
        if (row.X + wide > Width)
        {
            row = (0, _top);
            _top += steps * RowStep;
        }

        at = row;
        row.X += wide;
        return _top <= Height;
    }

    private void Draw(
        BakedModel model, Texture? palette, in FigureSight sight, CameraView view, Vector2 low, Vector2 high, PixelRect cell)
    {
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, TargetCopy.Of(_gl, _textures, _stage).Frame);
        _gl.Viewport(0, 0, (uint)cell.Width, (uint)cell.Height);
        _gl.Enable(EnableCap.ScissorTest);
        _gl.Scissor(0, 0, (uint)cell.Width, (uint)cell.Height);
        _gl.ClearColor(0, 0, 0, 0);
        _gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        _gl.Disable(EnableCap.ScissorTest);

        // The figure stands at the origin and is seen the way the camera is headed, so the sun lights it as it lights the models.
        float heading = sight.Heading * MathF.Tau / FigureSight.Headings;
        var turn = Quaternion.CreateFromYawPitchRoll(heading, sight.Tilt * FigureSight.TiltStep, 0);
        var forward = Vector3.Transform(Vector3.UnitZ, turn);
        var look = Matrix4x4.CreateLookToLeftHanded(default, forward, Vector3.Transform(Vector3.UnitY, turn));
        _block.FillForFigure(view,
            look * Matrix4x4.CreateOrthographicOffCenterLeftHanded(low.X, high.X, low.Y, high.Y, -50, 50), forward);

        var program = _programs.Of(_material, Form.Crowd);
        program.Use();
        program.Take(_material.Values, Shader.Shared, _textures, palette);
        var figure = new CrowdInstance
        {
            Yaw = heading + YawOf(sight),
            Pose0 = sight.Pose,
            Pose1 = sight.Pose,
            Scale = 1,
            Colour = sight.Colour,
        };
        BakedCopy.Of(_gl, _textures, model).Draw(model, [figure]);

        _textures.Edit(TargetCopy.Of(_gl, _textures, _picture).Texture);
        _gl.CopyTexSubImage2D(TextureTarget.Texture2D, 0, cell.X, cell.Y, 0, 0, (uint)cell.Width, (uint)cell.Height);
    }
}
