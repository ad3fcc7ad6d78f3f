using System.Numerics;
using Engine;

namespace Desktop.Tests;

/// <summary>A window that nobody sees, with a camera whose units are pixels from the lower left.</summary>
public abstract class ScreenTest : IDisposable
{
    protected const int Width = 640;
    protected const int Height = 360;

    protected ScreenTest()
    {
        GameLoop.Reset();
        Quality.Level = 1;
        Window = new GameWindow("test", Width, Height, true);
        Graphics = new GlGraphics(Window.Gl);
        GameLoop.Use(Window, Graphics);
        Camera = new SceneObject("camera").Add<Camera>();
        Camera.Flat = true;
        Camera.FlatSize = Height / 2;
        Camera.Clear = ClearKind.Color;
        Camera.Back = Color.Black;
        Camera.Transform.Position = new Vector3(Width / 2, Height / 2, -10);
    }

    protected GameWindow Window { get; }

    protected GlGraphics Graphics { get; }

    protected Camera Camera { get; }

    public void Dispose()
    {
        GameLoop.Reset();
        GameLoop.Use();
        Graphics.Dispose();
        Window.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>The next frame's pixels, first row on top.</summary>
    protected Texture Draw()
    {
        Texture? frame = null;
        Graphics.FrameDrawn = () => frame = Texture.FromScreen(new Rect(0, 0, Width, Height));
        GameLoop.Tick(0);
        Graphics.FrameDrawn = null;
        return frame!;
    }

    protected static Color32 At(Texture frame, int x, int y) => frame.Pixels[((frame.Height - 1 - y) * frame.Width) + x];
}
