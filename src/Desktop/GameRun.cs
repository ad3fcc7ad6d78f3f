using System.Collections;
using System.Diagnostics;
using Engine;
using Widgets;

namespace Desktop;

/// <summary>The game from its window to its last frame.</summary>
public sealed class GameRun : IDisposable
{
    /// <summary>Seconds for each frame of a run with a set number of frames, or in steps.</summary>
    private const float FixedStep = 1 / 30f;

    private const int SettlingFrames = 30;

    private readonly Options _options;
    private readonly GameWindow _window;
    private readonly GlGraphics _graphics;
    private readonly SoundDevice _sound;

    public GameRun(Options options)
    {
        _options = options;
        EngineLog.ToConsole = true;
        _window = Open(options);

        double windowUp = SinceStart();
        _graphics = new GlGraphics(_window.Gl);
        _sound = new SoundDevice(silent: options.Offscreen, isHeard: !options.Unseen);
        GameLoop.Use(_window, _graphics, _sound);
        Milestones.Reached += Tell;

        // The game's settings may ask for more later.
        Quality.InSoftware = _graphics.IsSoftware;
        Quality.Level = Quality.InSoftware ? 0 : 2;

        // The title stands in the window while server and game start.
        _graphics.BeginFrame(_window.Width, _window.Height);
        _graphics.EndFrame();
        _window.Present();
        Console.WriteLine($"Window up after {windowUp:f0} ms, title after {SinceStart():f0} ms on {_graphics.Name}");
        using var icon = TitlePicture.Icon();
        _window.SetIcon(icon);
        GameLoop.Unseen = options.Unseen;
    }

    /// <summary>Answers whether the run did what the command line asked for.</summary>
    /// <param name="route">Moved on after each frame; the run ends with it.</param>
    /// <param name="catchUp">Called before each frame.</param>
    public bool Play(IEnumerator? route = null, Action? catchUp = null)
    {
        var watch = Stopwatch.StartNew();
        var pace = new FramePace();
        float step = FixedStep;
        for (int frame = 1; ; frame++)
        {
            catchUp?.Invoke();
            GameLoop.Tick(step);
            Milestones.Reach("title");
            if (frame == 1)
            {
                // The title has to stand for a while anyway.
                _graphics.PrepareForScenes();
            }

            bool reached = _options.Until != null && Milestones.Has(_options.Until);
            bool late = _options.Until != null && watch.Elapsed.TotalSeconds > _options.Seconds;
            if (route?.MoveNext() == false || GameLoop.HasQuit || reached || late || frame == _options.Frames)
            {
                // The screen that led to the goal is still fading out, and would be all that the picture shows.
                for (int more = 0; reached && _options.Shot != null && more < SettlingFrames && !GameLoop.HasQuit; more++)
                {
                    GameLoop.Tick(FixedStep);
                }

                SaveShot(_options.Shot);
                return reached || _options.Until == null;
            }

            float passed = _options.InSteps ? FixedStep : pace.Wait();
            step = _options.Frames == null ? passed : FixedStep;
        }
    }

    public void Dispose()
    {
        Tell("the end");
        Milestones.Reached -= Tell;
        GameLoop.Quit();
        GameLoop.Use();
        GameLoop.Unseen = Quality.InSoftware = false;
        _sound.Dispose();
        _graphics.Dispose();
        _window.Dispose();
    }

    public void Resize(int width, int height) => _window.SetSize(width, height);

    /// <summary>One more frame, in which no time passes, drawn as well as can be. Answers null where none was saved.</summary>
    public Texture? SaveShot(string? file)
    {
        if (file is null || GameLoop.HasQuit)
        {
            return null;
        }

        Texture? picture = null;
        _graphics.FrameDrawn = () => picture = Texture.FromScreen(new Rect(0, 0, _window.Width, _window.Height));
        int level = Quality.Level;
        Quality.Level = 2;
        GameLoop.Unseen = false;
        GameLoop.DrawNext();
        GameLoop.Tick(0);
        GameLoop.Unseen = _options.Unseen;
        Quality.Level = level;
        _graphics.FrameDrawn = null;
        if (picture is not null)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            File.WriteAllBytes(file, picture.ToPng(quickly: true));
        }

        return picture;
    }

    private static GameWindow Open(Options options)
    {
        const string Title = "Banners of Heng";
        if (options.Size is null && options.IsPlayed)
        {
            var kept = new GameWindow(Title, () =>
            {
                var place = WindowPlace.Kept();
                Splash.Begin(place.Width, place.Height);
                return place;
            });
            GameLoop.Quitting += kept.KeepPlace;
            return kept;
        }

        var (width, height) = options.Size ?? (UIScreenRoot.DesignWidth, UIScreenRoot.DesignHeight);
        Splash.Begin(width, height);

        // A window without a display can't grow beyond the size it was made with.
        var (widest, highest) = options is { Offscreen: true, Route: { } route } ? route.Room(width, height) : (width, height);
        var window = new GameWindow(Title, widest, highest, options.Offscreen);
        if ((widest, highest) != (width, height))
        {
            window.SetSize(width, height);
        }

        return window;
    }

    private static void Tell(string place) => Console.WriteLine(
        $"Reached {place} at {SinceStart():f0} ms with {Environment.WorkingSet >> 20} MB after {Environment.CpuUsage.TotalTime.TotalMilliseconds:f0} ms of processor time");

    /// <summary>Milliseconds since the program was started.</summary>
    private static double SinceStart() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
}
