using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Draws what the engine's cameras see with OpenGL 3.3.</summary>
public sealed unsafe class GlGraphics : IGraphics, IDisposable
{
    /// <summary>What is drawn before this queue is solid.</summary>
    private const int SolidUntil = 2400;

    private static readonly Shader _skyState = new() { Name = "Sky", DepthWrite = false, TwoSided = true };
    private static readonly Shader _boardState = new() { Name = "Boards", TwoSided = true };
    private static readonly Shader _shadeState =
        new() { Name = "Shade", Blend = BlendMode.Alpha, DepthWrite = false, TwoSided = true };
    private static readonly Shader _haloState =
        new() { Name = "Halo", Blend = BlendMode.Additive, DepthWrite = false, TwoSided = true };
    private static readonly Shader _tintState =
        new() { Name = "Tint", Blend = BlendMode.Alpha, DepthTest = false, DepthWrite = false, TwoSided = true };

    private static readonly string[] _softwareNames =
        ["llvmpipe", "softpipe", "swiftshader", "basic render", "gdi generic", "software"];

    private readonly GL _gl;
    private readonly Textures _textures;
    private readonly Programs _programs;
    private readonly DrawState _state;
    private readonly ViewBlock _view;
    private readonly QuadDrawer _quads;
    private readonly QuadTriangles _quadTriangles;
    private readonly FigureSheet _figures;
    private readonly Impostors _impostors;
    private readonly SceneryDrawer _scenery;
    private readonly AirDrawer _air;
    private readonly SmoothScreen _screen;
    private readonly StillGround _ground;
    private readonly Afterimage _afterimage;
    private readonly OverlayPicture _overlay = new();
    private readonly uint _bones;
    private SunPicture? _sun;
    private Splash? _splash;
    private bool _drawn;
    private bool _hasBack;
    private float _blur;

    public GlGraphics(GL gl)
    {
        _gl = gl;
        Name = $"{gl.GetStringS(StringName.Renderer)}, OpenGL {gl.GetStringS(StringName.Version)}";
        MaxTextureSize = gl.GetInteger(GetPName.MaxTextureSize);
        IsSoftware = _softwareNames.Any(n => Name.Contains(n, StringComparison.OrdinalIgnoreCase));
        _textures = new Textures(gl, !IsSoftware);
        _programs = new Programs(gl);
        _state = new DrawState(gl);
        _view = new ViewBlock(gl);
        _quadTriangles = new QuadTriangles(gl);
        _quads = new QuadDrawer(gl, _quadTriangles);
        _figures = new FigureSheet(gl, _textures, _programs, _view);
        _impostors = new Impostors(gl, _textures, _figures, _quadTriangles);
        _scenery = new SceneryDrawer(gl, _textures, _programs);
        _air = new AirDrawer(gl, _textures);
        _screen = new SmoothScreen(gl);
        _ground = new StillGround(gl);
        _afterimage = new Afterimage(gl, _textures, _air);
        _splash = new Splash(gl, _textures);
        _bones = gl.GenTexture();
        _textures.Edit(_bones);
        _textures.Filter(TextureMinFilter.Nearest, TextureWrapMode.ClampToEdge);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.CullFace(TriangleFace.Back);
    }

    public string Name { get; }

    public int MaxTextureSize { get; }

    /// <summary>The machine has no graphics card for us: its processor draws.</summary>
    public bool IsSoftware { get; }

    /// <summary>Draw calls since the frame began.</summary>
    public int DrawCalls { get; private set; }

    public bool Supports(Shader shader) => true;

    /// <summary>The frame is complete but not shown yet, so its pixels can still be read.</summary>
    public Action? FrameDrawn { get; set; }

    /// <summary>Does ahead of time what would hold up the first frame of a scene.</summary>
    public void PrepareForScenes() => _figures.Reserve();

    public void BeginFrame(int width, int height)
    {
        DrawCalls = 0;
        _textures.Frame++;
        _textures.FitTo(Widgets.UIScreenRoot.PixelsPerUnit);
        _drawn = false;
        _hasBack = false;
        _blur = 0;
        _scenery.BeginFrame();

        // On ARM, the driver that draws with the processor ends the game when it computes several samples for each pixel.
        var canSmooth = !IsSoftware || RuntimeInformation.ProcessArchitecture != Architecture.Arm64;
        _screen.Begin(width, height, Quality.Level >= 2 && canSmooth);
    }

    public void EndFrame()
    {
        _screen.End();
        if (_drawn)
        {
            _splash?.Dispose();
            _splash = null;
        }
        else
        {
            // Until the game has something to show, its title stands in the window.
            _splash?.Draw(_screen.Width, _screen.Height);
        }

        Cover();
        FrameDrawn?.Invoke();
    }

    public void Draw(CameraView view)
    {
        if (view.Target == null)
        {
            _drawn |= view.Items.Count > 0;
            _blur = MathF.Max(_blur, view.Blur);
        }

        bool shadows = view.Casters.Count > 0;
        _textures.TakeNew(view.Items);
        _state.TakeSolid();
        _impostors.Prepare(view);
        if (shadows)
        {
            DrawShadows(view);
        }

        _view.Fill(view, shadows);
        _quads.Send(view.Items);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer,
            view.Target == null ? _screen.Frame : TargetCopy.Of(_gl, _textures, view.Target).Frame);
        _gl.Viewport(0, 0, (uint)view.Width, (uint)view.Height);
        bool isGround = Clear(view) && IsSoftware && view.Flat && _screen.Frame == 0;
        int light = ViewBlock.LightOf(view);
        int next = 0;
        for (; next < view.Items.Count && view.Items[next].Queue < SolidUntil; next++)
        {
            Draw(in view.Items[next], view, light);
        }

        FinishSolids(view);
        isGround &= next == 0;
        for (int shown = isGround ? _ground.Recall(view) : 0; next < shown; next++)
        {
            _quads.Skip(view.Items[next].Count);
        }

        for (; next < view.Items.Count; next++)
        {
            if (isGround && next > 0 && next == _ground.Due)
            {
                _ground.Keep(view);
            }

            Draw(in view.Items[next], view, light);
        }

        if (view.Target == null && view.Clear == ClearKind.Sky)
        {
            Finish(view);
        }

        _state.Write(true);
    }

    public void ReadPixels(RenderTarget? source, PixelRect part, Span<Color32> into)
    {
        uint frame = source == null ? _screen.Settle() : TargetCopy.Of(_gl, _textures, source).Frame;
        int height = source?.Height ?? _screen.Height;
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        PixelReader.Read(_gl, part.X, height - part.Y - part.Height, part.Width, part.Height, into, source == null);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _screen.Frame);
    }

    public void Dispose()
    {
        _splash?.Dispose();
        _sun?.Dispose();
        _textures.Free(_bones);
        _overlay.Dispose();
        _afterimage.Dispose();
        _screen.Dispose();
        _ground.Dispose();
        _air.Dispose();
        _scenery.Dispose();
        _impostors.Dispose();
        _quadTriangles.Dispose();
        _quads.Dispose();
        _view.Dispose();
        _programs.Dispose();
        _textures.Dispose();
    }

    /// <summary>What lies over the finished picture: the last one during quick moves, and the developers' overlay.</summary>
    private void Cover()
    {
        _gl.Viewport(0, 0, (uint)_screen.Width, (uint)_screen.Height);
        _state.Take(_tintState, false);
        _afterimage.Mix(_screen.Width, _screen.Height, _blur);
        _overlay.Take(Overlay.Items, _screen.Width, _screen.Height);
        if (_overlay.Picture != null)
        {
            _textures.Bind(ShaderProgram.CoverUnit, _overlay.Picture);
            _air.DrawCover(1);
            DrawCalls++;
        }
    }

    /// <summary>Answers whether the view is the first on the screen.</summary>
    private bool Clear(CameraView view)
    {
        // Windows with no scene behind them would stand before what the last frame has left.
        bool isFirst = view.Target == null && !_hasBack;
        _hasBack |= view.Target == null;
        bool clearsColor = view.Clear == ClearKind.Color || (isFirst && view.Clear != ClearKind.Sky);
        if (view.Clear == ClearKind.Nothing && !clearsColor)
        {
            return isFirst;
        }

        _state.Write(true);
        var back = view.Clear == ClearKind.Color ? view.Back : Color.Black;
        _gl.ClearColor(back.R * back.A, back.G * back.A, back.B * back.A, back.A);
        _gl.Clear(clearsColor ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.DepthBufferBit);
        return isFirst;
    }

    /// <summary>The sky comes last, so that it is painted only where it is seen.</summary>
    private void FinishSolids(CameraView view)
    {
        _state.Take(_boardState, false);
        DrawCalls += _impostors.DrawBoards();
        if (view.Clear == ClearKind.Sky)
        {
            _state.Take(_skyState, false);
            _air.DrawSky(view);
            DrawCalls++;
        }

        _state.Take(_shadeState, false);
        DrawCalls += _impostors.DrawShadows();
    }

    private void Finish(CameraView view)
    {
        if (view.SeenLamps > 0)
        {
            _state.Take(_haloState, false);
            _air.DrawHalos(view, ViewBlock.Halos(view));
            DrawCalls++;
        }

        _state.Take(_tintState, false);
        _air.DrawTint(view);
        DrawCalls++;
    }

    private void DrawShadows(CameraView view)
    {
        _sun ??= new SunPicture(_gl, _textures);
        _view.AimAt(view.ShadowView);
        _sun.Begin();
        for (int i = 0; i < view.Casters.Count; i++)
        {
            ref readonly var item = ref view.Casters[i];
            if (item.Kind == DrawKind.Quads || item.Material.Shader.Blend is BlendMode.Alpha or BlendMode.Additive)
            {
                continue;
            }

            var program = _programs.Shadow(FormOf(item.Kind));
            program.Use();
            DrawShape(in item, program);
        }

        _sun.End();
    }

    private void Draw(in DrawItem item, CameraView view, int light)
    {
        _state.Take(item.Material.Shader, item.Kind == DrawKind.Mesh && item.Matrix.GetDeterminant() < 0);
        if (_scenery.Draw(in item, view, light))
        {
            DrawCalls++;
            return;
        }

        if (item.Kind == DrawKind.Quads)
        {
            DrawQuads(in item);
            return;
        }

        DrawShape(in item, Ready(in item, FormOf(item.Kind)));
    }

    private ShaderProgram Ready(in DrawItem item, Form form)
    {
        var program = _programs.Of(item.Material, form);
        program.Use();
        program.Take(item.Material.Values, Shader.Shared, _textures, item.Texture);
        return program;
    }

    private void DrawQuads(in DrawItem item)
    {
        for (int drawn = 0; drawn < item.Count;)
        {
            var (count, form) = QuadDrawer.RunOf(in item, drawn);
            var program = Ready(in item, form);
            program.Place(item.Matrix);
            program.Clip(item.Clip, item.ClipSoft);
            _textures.Bind(ShaderProgram.GlyphUnit, item.Quads!.GlyphAtlas);
            DrawCalls += _quads.Draw(count);
            drawn += count;
        }
    }

    private void DrawShape(in DrawItem item, ShaderProgram program)
    {
        switch (item.Kind)
        {
            case DrawKind.Crowd when item.Crowd!.Near.IsEmpty:
                return;
            case DrawKind.Crowd:
                BakedCopy.Of(_gl, _textures, item.Crowd.Model).Draw(item.Crowd.Model, item.Crowd.Near);
                DrawCalls++;
                return;
            case DrawKind.Skinned:
                _textures.Edit(_bones, ShaderProgram.PoseUnit);
                _gl.TexImage2D<Matrix4x4>(TextureTarget.Texture2D, 0, InternalFormat.Rgba32f, 4, (uint)item.Bones!.Length, 0,
                    PixelFormat.Rgba, PixelType.Float, item.Bones);
                break;
            default:
                program.Place(item.Matrix);
                break;
        }

        var mesh = item.Mesh!;
        MeshCopy.Bind(_gl, _textures, mesh);
        var (first, count) = mesh.Part(item.Part);
        _gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(first * sizeof(int)));
        DrawCalls++;
    }

    private static Form FormOf(DrawKind kind) => kind switch
    {
        DrawKind.Skinned => Form.Skinned,
        DrawKind.Crowd => Form.Crowd,
        _ => Form.Mesh,
    };
}
