using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The game from its window to its last frame.</summary>
public sealed class GameRun : IDisposable
{
    private readonly Options _options;
    private readonly GameWindow _window;
    private readonly Splash _splash;
    private readonly FramePace _pace = new();
    private bool _closed;

    public GameRun(Options options)
    {
        _options = options;
        _window = new GameWindow("Banners of Heng", options.Width, options.Height, options.Offscreen);
        _splash = new Splash(_window.Gl);
    }

    /// <summary>Answers whether the run did what the command line asked for.</summary>
    public bool Play()
    {
        var watch = Stopwatch.StartNew();
        for (int frame = 1; ; frame++)
        {
            ReadEvents();
            _splash.Draw(_window.Width, _window.Height);
            bool reached = _options.Until == "title";
            bool last = _closed || reached || frame == _options.Frames || (_options.Until != null && watch.Elapsed.TotalSeconds > _options.Seconds);
            if (last && _options.Shot is { } file)
            {
                using var picture = Screenshot.Read(_window.Gl, 0, 0, _window.Width, _window.Height);
                Screenshot.Save(picture, file);
            }

            _window.Present();
            if (last)
            {
                return reached || _options.Until == null;
            }

            _pace.Wait();
        }
    }

    private unsafe void ReadEvents()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            switch (happened.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    _closed = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                    _window.Refresh();
                    break;
            }
        }
    }

    public void Dispose()
    {
        _splash.Dispose();
        _window.Dispose();
    }
}
