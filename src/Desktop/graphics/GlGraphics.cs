using System.Numerics;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Draws what the engine's cameras see with OpenGL 3.3.</summary>
public sealed unsafe class GlGraphics : IGraphics, IDisposable
{
    private static readonly Shader _skyState = new() { Name = "Sky", DepthTest = false, DepthWrite = false, TwoSided = true };
    private static readonly Shader _haloState = new() { Name = "Halo", Blend = BlendMode.Additive, DepthWrite = false, TwoSided = true };
    private static readonly Shader _tintState = new() { Name = "Tint", Blend = BlendMode.Alpha, DepthTest = false, DepthWrite = false, TwoSided = true };

    private static readonly string[] _softwareNames = ["llvmpipe", "softpipe", "swiftshader", "basic render", "gdi generic", "software"];

    private readonly GL _gl;
    private readonly Textures _textures;
    private readonly Programs _programs;
    private readonly DrawState _state;
    private readonly ViewBlock _view;
    private readonly QuadDrawer _quads;
    private readonly CrowdDrawer _crowds;
    private readonly AirDrawer _air;
    private readonly SmoothScreen _screen;
    private readonly Afterimage _afterimage;
    private readonly OverlayPicture _overlay = new();
    private readonly uint _bones;
    private SunPicture? _sun;
    private Splash? _splash;
    private bool _drawn;
    private float _blur;

    public GlGraphics(GL gl)
    {
        _gl = gl;
        Name = $"{gl.GetStringS(StringName.Renderer)}, OpenGL {gl.GetStringS(StringName.Version)}";
        MaxTextureSize = gl.GetInteger(GetPName.MaxTextureSize);
        _textures = new Textures(gl);
        _programs = new Programs(gl);
        _state = new DrawState(gl);
        _view = new ViewBlock(gl);
        _quads = new QuadDrawer(gl);
        _crowds = new CrowdDrawer(gl, _textures, _programs, _view);
        _air = new AirDrawer(gl, _textures);
        _screen = new SmoothScreen(gl);
        _afterimage = new Afterimage(gl, _textures, _air);
        _splash = new Splash(gl, _textures);
        _bones = gl.GenBuffer();
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, ShaderProgram.BoneBlock, _bones);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.CullFace(TriangleFace.Back);
    }

    public string Name { get; }

    public int MaxTextureSize { get; }

    /// <summary>The machine has no graphics card for us: its processor draws.</summary>
    public bool IsSoftware => _softwareNames.Any(n => Name.Contains(n, StringComparison.OrdinalIgnoreCase));

    /// <summary>Draw calls since the frame began.</summary>
    public int DrawCalls { get; private set; }

    public bool Supports(Shader shader) => true;

    /// <summary>The frame is complete but not shown yet, so its pixels can still be read.</summary>
    public Action? FrameDrawn { get; set; }

    public void BeginFrame(int width, int height)
    {
        DrawCalls = 0;
        _drawn = false;
        _blur = 0;
        _screen.Begin(width, height, Quality.Level >= 2);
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
        _state.TakeSolid();
        _crowds.Prepare(view);
        if (shadows)
        {
            DrawShadows(view);
        }

        _view.Fill(view, shadows);
        _quads.Send(view.Items);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, view.Target == null ? _screen.Frame : TargetCopy.Of(_gl, _textures, view.Target).Frame);
        _gl.Viewport(0, 0, (uint)view.Width, (uint)view.Height);
        Clear(view);
        for (int i = 0; i < view.Items.Count; i++)
        {
            Draw(in view.Items[i], view);
        }

        if (view.Target == null && view.Clear == ClearKind.Sky && Quality.Level > 0)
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
        _gl.DeleteBuffer(_bones);
        _overlay.Dispose();
        _afterimage.Dispose();
        _screen.Dispose();
        _air.Dispose();
        _crowds.Dispose();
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

    private void Clear(CameraView view)
    {
        if (view.Clear == ClearKind.Nothing)
        {
            return;
        }

        _state.Write(true);
        var back = view.Back;
        _gl.ClearColor(back.R * back.A, back.G * back.A, back.B * back.A, back.A);
        _gl.Clear(view.Clear == ClearKind.Color ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.DepthBufferBit);
        if (view.Clear == ClearKind.Sky)
        {
            _state.Take(_skyState, false);
            _air.DrawSky(view);
            DrawCalls++;
        }
    }

    private void Finish(CameraView view)
    {
        if (view.Lamps.Count > 0)
        {
            _state.Take(_haloState, false);
            _air.DrawHalos(view, Math.Min(view.Lamps.Count, ViewBlock.MostLamps));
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
            DrawShape(in item, program, view, Onlooker.Sun(view));
        }

        _sun.End();
    }

    private void Draw(in DrawItem item, CameraView view)
    {
        var shader = item.Material.Shader;
        var program = _programs.Of(shader, FormOf(item.Kind));
        _state.Take(shader, item.Kind == DrawKind.Mesh && item.Matrix.GetDeterminant() < 0);
        program.Use();
        program.Take(item.Material.Values, Shader.Shared, _textures, item.Texture);
        DrawShape(in item, program, view, Onlooker.Eye(view));
    }

    private void DrawShape(in DrawItem item, ShaderProgram program, CameraView view, in Onlooker onlooker)
    {
        switch (item.Kind)
        {
            case DrawKind.Crowd:
                DrawCalls += _crowds.Draw(in item, view, onlooker, _state);
                return;
            case DrawKind.Quads:
                program.Place(item.Matrix);
                program.Clip(item.Clip, item.ClipSoft);
                _textures.Bind(ShaderProgram.GlyphUnit, item.Quads!.GlyphAtlas);
                DrawCalls += _quads.Draw(item.Count);
                return;
            case DrawKind.Skinned:
                _gl.Fill(BufferTargetARB.UniformBuffer, _bones, item.Bones.AsSpan(), BufferUsageARB.StreamDraw);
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
        DrawKind.Quads => Form.Quads,
        _ => Form.Mesh,
    };
}
