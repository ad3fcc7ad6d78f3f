using Desktop;
using Engine;

namespace Benchmarks;

/// <summary>A window that nobody sees, at the lowest quality, with an empty scene.</summary>
internal sealed class Screen : IDisposable
{
    private readonly GameWindow _window = new("benchmark", 1136, 640, true);

    public Screen()
    {
        GameLoop.Reset();
        Graphics = new GlGraphics(_window.Gl);
        GameLoop.Use(_window, Graphics);
        Quality.Level = 0;
        Console.WriteLine($"  on {Graphics.Name}");
    }

    public GlGraphics Graphics { get; }

    /// <summary>Waits until all that was asked for is drawn.</summary>
    public void Finish() => _window.Gl.Finish();

    public void Dispose()
    {
        GameLoop.Reset();
        GameLoop.Use();
        Graphics.Dispose();
        _window.Dispose();
    }
}
