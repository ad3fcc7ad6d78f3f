using System.Numerics;
using Engine;
using Widgets;

namespace Workshop;

/// <summary>
/// Opens a layout without a display, as the game would, and takes its picture.
/// One at a time: the scene belongs to the whole process.
/// </summary>
public sealed class LayoutStage : IDisposable
{
    private const float Frame = 1 / 30f;

    private readonly PaintGraphics _graphics = new();

    public LayoutStage(IWidgetAssets assets, int width = UIScreenRoot.DesignWidth, int height = UIScreenRoot.DesignHeight,
        string language = "en")
    {
        GameLoop.Reset();
        GameLoop.Use(graphics: _graphics);
        View.SetSize(width, height);
        WidgetAssets.Source = assets;
        UILanguageSize.Language = language;
        UITouchCamera.Make("UI_CAMERA_Prefab");
        EngineLog.Logged += Note;
    }

    /// <summary>What the engine or the layout's components complained about.</summary>
    public List<string> Logs { get; } = [];

    public SceneObject Open(TemplateNode layout)
    {
        var made = new Template(layout).Make();
        if (made.Get<UIScreenRoot>() is null)
        {
            // In the game, a piece stands inside a window.
            var screen = new SceneObject("Screen") { Layer = made.Layer };
            screen.Add<UIScreenRoot>();
            screen.Add<UIDrawPanel>();
            made.Transform.SetParent(screen.Transform, false);
        }

        return made;
    }

    /// <summary>Lets opening motions end.</summary>
    public void Settle(float seconds = 1)
    {
        _graphics.IsWatched = false;
        for (var time = 0f; time < seconds; time += Frame)
        {
            GameLoop.Tick(Frame);
        }

        _graphics.IsWatched = true;
        Camera.DrawAnew();
        GameLoop.Tick(0);
    }

    public byte[] TakePicture() => Texture.FromScreen(new Rect(0, 0, View.Width, View.Height)).ToPng();

    /// <summary>Marks the tap areas with coloured rectangles.</summary>
    public static void ShowTaps(SceneObject layout)
    {
        foreach (var area in layout.GetAllBelow<BoxCollider>())
        {
            if (area.Size.X < UIScreenRoot.DesignWidth * 1.5f)
            {
                var fill = UITree.Add(area.Owner, "TapArea").Add<UIFill>();
                fill.depth = 1000;
                fill.color = new Color(0.2f, 0.8f, 1, 0.3f);
                fill.SetSize((int)area.Size.X, (int)area.Size.Y);
                fill.Transform.LocalPosition = new Vector3(area.Centre.X, area.Centre.Y, 0);
            }
        }
    }

    public void Dispose()
    {
        EngineLog.Logged -= Note;
        GameLoop.Reset();
        GameLoop.Use();
    }

    private void Note(string text, string stack, LogKind kind)
    {
        if (kind is LogKind.Error or LogKind.Exception)
        {
            Logs.Add(text);
        }
    }
}
