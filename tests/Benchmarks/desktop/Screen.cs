using Desktop;
using Engine;
using Silk.NET.OpenGL;

namespace Benchmarks;

/// <summary>A window that nobody sees, at the lowest quality, with an empty scene.</summary>
internal sealed class Screen : IDisposable
{
    private const float Step = 1 / 30f;

    private readonly GameWindow _window = new("benchmark", 1136, 640, true);

    public Screen()
    {
        GameLoop.Reset();
        Graphics = new GlGraphics(_window.Gl);
        GameLoop.Use(_window, Graphics);

        // The game's settings keep to the plainest light only when they know this.
        Quality.InSoftware = Graphics.IsSoftware;
        Quality.Level = 0;
        Console.WriteLine($"  on {Graphics.Name}");
    }

    public GlGraphics Graphics { get; }

    /// <summary>A thirtieth of a second of the game, drawn to the end.</summary>
    public void Frame()
    {
        GameLoop.Tick(Step);
        Finish();
    }

    /// <summary>Waits until all that was asked for is drawn.</summary>
    public void Finish() => _window.Gl.Finish();

    /// <summary>How many reach the device in a frame, those of the sun's picture included.</summary>
    public uint Triangles(Action frame)
    {
        uint query = _window.Gl.GenQuery();
        _window.Gl.BeginQuery(QueryTarget.PrimitivesGenerated, query);
        frame();
        _window.Gl.EndQuery(QueryTarget.PrimitivesGenerated);
        _window.Gl.GetQueryObject(query, QueryObjectParameterName.Result, out uint count);
        _window.Gl.DeleteQuery(query);
        return count;
    }

    /// <summary>Frames in which nothing reaches the device.</summary>
    public void Undrawn(Action frames)
    {
        GameLoop.Use(_window);
        frames();
        GameLoop.Use(_window, Graphics);
    }

    public void Dispose()
    {
        GameLoop.Reset();
        GameLoop.Use();
        Graphics.Dispose();
        _window.Dispose();
    }
}
