using System.Numerics;

namespace Engine;

/// <summary>
/// Draws what it sees, on the screen or into a target.
/// Screen points are pixels from the lower left, with the distance from the camera as z.
/// </summary>
public sealed partial class Camera : Component
{
    private static readonly LiveList<Camera> _live = new(Hooks.Camera);
    private static readonly List<Camera> _byDepth = [];
    private static ulong? _shown;
    private readonly CameraView _view = new();

    /// <summary>The camera that is switched on and whose object is tagged "MainCamera".</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in _live.Read())
            {
                if (camera.Owner.Tag == "MainCamera")
                {
                    return camera;
                }
            }
            return null;
        }
    }

    /// <summary>The cameras that are switched on, in the order of drawing.</summary>
    public static IReadOnlyList<Camera> All
    {
        get
        {
            _byDepth.Clear();
            foreach (var camera in _live.Read())
            {
                var at = _byDepth.Count;
                while (at > 0 && _byDepth[at - 1].Depth > camera.Depth)
                {
                    at--;
                }
                _byDepth.Insert(at, camera);
            }
            return _byDepth;
        }
    }

    /// <summary>Something solid stands before the whole scene, which then isn't drawn.</summary>
    public static bool SceneHidden { get; set; }

    /// <summary>Far things are as large as near ones.</summary>
    [Layout(Optional = true)]
    public bool Flat { get; set; }

    /// <summary>Half the height of what a flat camera sees.</summary>
    [Layout(Optional = true)]
    public float FlatSize { get; set; } = 5;

    /// <summary>From bottom to top, in degrees.</summary>
    [Layout(Optional = true)]
    public float FieldOfView { get; set; } = 60;

    /// <summary>
    /// Share of the picture's width by which what the camera looks at stands right of the middle. Not for flat ones.
    /// </summary>
    public float Aside { get; set; }

    [Layout(Optional = true)]
    public float Near { get; set; } = 0.3f;

    [Layout(Optional = true)]
    public float Far { get; set; } = 1000;

    /// <summary>Cameras draw from low to high.</summary>
    [Layout(Optional = true)]
    public float Depth { get; set; }

    /// <summary>The layers it draws, one bit each.</summary>
    [Layout(Optional = true)]
    public int LayerMask { get; set; } = -1;

    [Layout(Optional = true)]
    public ClearKind Clear { get; set; }

    [Layout(Optional = true)]
    public Color Back { get; set; } = new(0.19f, 0.3f, 0.47f);

    [Layout(Optional = true)]
    public RenderTarget? Target { get; set; }

    public int PixelWidth => Target == null ? View.Width : Target.Width;

    public int PixelHeight => Target == null ? View.Height : Target.Height;

    public float Aspect => (float)PixelWidth / PixelHeight;

    /// <summary>Draws at once, with the present mask and target.</summary>
    public void DrawNow()
    {
        Draw();
        DrawAnew();
    }

    /// <summary>The next frame is drawn even if it looks like the last.</summary>
    public static void DrawAnew() => _shown = null;

    /// <summary>Whether the window already shows what would be drawn now. If not, it has to be drawn.</summary>
    internal static bool StandStill()
    {
        var before = _shown;
        _shown = MarkOfAll();
        return _shown is not null && _shown == before;
    }

    internal static void DrawAll()
    {
        // No foreach: a handler may rebuild the list during drawing.
        var cameras = All;
        for (var i = 0; i < cameras.Count; i++)
        {
            if (!SceneHidden || cameras[i].Flat || cameras[i].Target != null)
            {
                cameras[i].Draw();
            }
        }
    }

    private protected override void EngineSwitchedOn() => _live.Join(this);

    /// <summary>Null while something moves by itself, as in any scene.</summary>
    private static ulong? MarkOfAll()
    {
        var mark = new PictureMark();
        mark.Take(View.Width, View.Height, Quality.Level, Shader.MaxDetail, Shader.Shared.Version);
        var cameras = All;
        for (var i = 0; i < cameras.Count; i++)
        {
            if (!cameras[i].Flat)
            {
                return null;
            }
        }
        for (var i = 0; i < cameras.Count && !mark.Moves; i++)
        {
            cameras[i].FillView();
            mark.Take(cameras[i]._view);
        }
        return mark.Moves ? null : mark.Sum;
    }

    private void Draw()
    {
        FillView();
        GameLoop.Graphics.Draw(_view);
    }
}
