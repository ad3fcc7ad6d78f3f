using System.Numerics;
using Engine;

namespace Widgets.Tests;

/// <summary>An empty screen with a touch camera and the game's fonts.</summary>
public abstract class WidgetTest : IDisposable
{
    private static readonly TestAssets _assets = new();

    protected WidgetTest()
    {
        GameLoop.Reset();
        View.SetSize(1136, 640);
        WidgetAssets.Source = _assets;
        EngineLog.Logged += Note;
        Camera = UITouchCamera.Make("UICamera");
        Screen = new SceneObject("Screen") { Layer = Layers.NewUI };
        Screen.Add<UIScreenRoot>();
        Panel = Screen.Add<UIDrawPanel>();
    }

    protected List<string> Logs { get; } = [];

    protected UITouchCamera Camera { get; }

    protected SceneObject Screen { get; }

    protected UIDrawPanel Panel { get; }

    public void Dispose()
    {
        EngineLog.Logged -= Note;
        UITouchCamera.Catcher = null;
        GameLoop.Reset();
        GC.SuppressFinalize(this);
    }

    protected static void Tick(int frames = 1, float seconds = 1 / 50f)
    {
        for (; frames > 0; frames--)
        {
            GameLoop.Tick(seconds);
        }
    }

    /// <summary>A child with a component, at a place in design pixels.</summary>
    protected static T Make<T>(SceneObject parent, string name = "piece", float x = 0, float y = 0) where T : Component, new()
    {
        var made = UITree.Add(parent, name);
        made.Transform.LocalPosition = new Vector3(x, y, 0);
        return made.Add<T>();
    }

    /// <summary>A coloured rectangle that can be touched.</summary>
    protected static SceneObject MakeButton(
        SceneObject parent, string name, float x, float y, int width = 100, int height = 40, int depth = 0)
    {
        var fill = Make<UIFill>(parent, name, x, y);
        fill.SetSize(width, height);
        fill.depth = depth;
        fill.FitTapArea(fill.Owner.Add<BoxCollider>());
        return fill.Owner;
    }

    /// <summary>From design pixels around the centre to pixels of the screen.</summary>
    protected static Vector2 OnScreen(float x, float y) =>
        new(View.Width / 2f + x * UIScreenRoot.PixelsPerUnit, View.Height / 2f + y * UIScreenRoot.PixelsPerUnit);

    protected static void Tap(float x, float y)
    {
        GameLoop.Input.Press(OnScreen(x, y));
        Tick();
        GameLoop.Input.Release(OnScreen(x, y));
        Tick();
    }

    /// <summary>Presses at one place, moves to another in steps, and keeps the finger there.</summary>
    protected static void Drag(Vector2 from, Vector2 to, int steps = 5)
    {
        GameLoop.Input.Press(OnScreen(from.X, from.Y));
        Tick();
        for (var i = 1; i <= steps; i++)
        {
            var at = Vector2.Lerp(from, to, (float)i / steps);
            GameLoop.Input.Move(OnScreen(at.X, at.Y));
            Tick();
        }
    }

    private void Note(string text, string stack, LogKind kind) => Logs.Add(text);

    private sealed class TestAssets : IWidgetAssets
    {
        private readonly Dictionary<string, Font> _fonts = Directory.GetFiles(
            Path.Combine(AppContext.BaseDirectory, "fonts"), "*.ttf")
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file), file => new Font(File.ReadAllBytes(file)));

        public List<string> Sounds { get; } = [];

        public IReadOnlyList<Font> SpareFonts =>
            [_fonts["NotoSansSC"], _fonts["NotoSansArabic"], _fonts["NotoSansThai"], _fonts["NotoSansKR"]];

        public Font? FindFont(string name) => _fonts.GetValueOrDefault(name);

        public Shader? FindShader(string name) => Shader.BuiltIn(name);

        public SpriteSheet? FindSheet(string name) => null;

        public Texture? FindPicture(string path) => null;

        public void PlaySound(string path) => Sounds.Add(path);
    }
}
