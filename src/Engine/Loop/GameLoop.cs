using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Runs the frame. Everything happens on the thread that calls <see cref="Tick"/>; other threads hand over through
/// <see cref="Post"/>. The window, the graphics and the sound device are null versions until <see cref="Use"/> is called,
/// so the same loop ticks in a test.
/// </summary>
public static class GameLoop
{
    private const double FixedStep = 0.02;
    private const int FirstFrameRounds = 8;
    private const int FramesBetweenTidying = 64;
    private const int FramesBetweenFreeing = 600;

    private const float SecondsToCalm = 1;

    /// <summary>Length of a frame while nobody sees the window: nothing is drawn, but the game goes on.</summary>
    private const float SecondsBehind = 0.2f;

    /// <summary>The part of <see cref="LongestFrame"/> after which the next picture may be drawn.</summary>
    private const float Punctual = 0.9f;

    private static readonly ConcurrentQueue<Action> _posted = new();
    private static double _fixedTime;
    private static float _lastDrawn;
    private static bool _ticking;
    private static bool _ended;

    /// <summary>The program goes to the background (true) or comes back.</summary>
    public static event Action<bool>? Paused;

    /// <summary>Before the final destruction.</summary>
    public static event Action? Quitting;

    public static IWindow Window { get; private set; } = new NullWindow();

    public static IGraphics Graphics { get; private set; } = new NullGraphics();

    public static IAudio Audio { get; private set; } = new NullAudio();

    /// <summary>Where the window puts its events, and tests theirs.</summary>
    public static InputQueue Input { get; } = new();

    public static bool RunInBackground { get; set; }

    public static bool KeepScreenOn { get; set; }

    /// <summary>Nobody watches: frames run as ever, but only those that are captured are drawn.</summary>
    public static bool Unseen { get; set; }

    /// <summary>
    /// How many seconds a frame may last where the processor draws, because everything on this screen moves slowly.
    /// Only until the player does something; 0 where every frame counts.
    /// </summary>
    public static float CalmSeconds { get; set; }

    /// <summary>How long a frame may last now.</summary>
    public static float LongestFrame => InBackground ? SecondsBehind
        : Quality.InSoftware && FrameTime.RealNow - Input.LastCame > SecondsToCalm ? CalmSeconds : 0;

    public static bool InBackground { get; private set; }

    /// <summary>Set by <see cref="Quit"/>: the program's own loop ends.</summary>
    public static bool HasQuit { get; private set; }

    internal static bool AtFrameEnd { get; private set; }

    public static void Use(IWindow? window = null, IGraphics? graphics = null, IAudio? audio = null)
    {
        Window = window ?? new NullWindow();
        Graphics = graphics ?? new NullGraphics();
        Audio = audio ?? new NullAudio();
        View.Follow(Window);
        Camera.DrawAnew();
    }

    /// <summary>Runs the action on the main thread at the start of the next frame. May be called from any thread.</summary>
    public static void Post(Action action) => _posted.Enqueue(action);

    /// <summary>The next frame is drawn, however calm the screen is and whatever it shows already.</summary>
    public static void DrawNext()
    {
        Camera.DrawAnew();
        _lastDrawn = float.NegativeInfinity;
    }

    public static void Tick(float seconds)
    {
        EngineLog.MainThread = Environment.CurrentManagedThreadId;
        _ticking = true;
        try
        {
            RunFrame(seconds);
        }
        finally
        {
            _ticking = false;
        }
        if (HasQuit)
        {
            End();
        }
    }

    /// <summary>Ends the game with this frame, or at once between frames.</summary>
    public static void Quit()
    {
        if (!HasQuit)
        {
            HasQuit = true;
            if (!_ticking)
            {
                End();
            }
        }
    }

    /// <summary>For tests: ends every object and clears clock, input and waiting work.</summary>
    public static void Reset()
    {
        Scenes.EndAll();
        Scenes.Forget();
        Doomed.Clear();
        Passes.Clear();
        DelayedCalls.Clear();
        Routines.Clear();
        Triggers.Clear();
        FreshPoses.Clear();
        _posted.Clear();
        _fixedTime = 0;
        HasQuit = InBackground = _ended = Camera.SceneHidden = false;
        _lastDrawn = CalmSeconds = 0;
        Input.Clear();
        FrameTime.Reset();
    }

    private static void RunFrame(float seconds)
    {
        TakeEvents();
        if (InBackground && !RunInBackground)
        {
            FrameTime.Rest(seconds);
            return;
        }
        FrameTime.Advance(seconds);
        Scenes.SwitchWhenLoaded();
        WalkAgents.Move(FrameTime.Delta);
        Passes.FirstFrames();
        RunFixedSteps();
        Passes.EveryFrame();
        DelayedCalls.Run();
        Routines.Resume(false);
        Passes.Move();
        // Components that are made in a first frame have theirs before anything is drawn.
        for (var i = 0; i < FirstFrameRounds && Passes.FirstFrames(); i++)
        {
        }
        FreshPoses.Show();
        Passes.AfterFrame();
        Doomed.End();
        if (FrameTime.FrameCount % FramesBetweenTidying == 0)
        {
            LiveList.TidyAll();
        }
        if (FrameTime.FrameCount % FramesBetweenFreeing == 0)
        {
            Memory.Tidy();
            Prefs.SaveChanges();
        }
        Draw();
    }

    private static void End()
    {
        if (_ended)
        {
            return;
        }
        _ended = true;
        Safely.Raise(Quitting);
        Scenes.EndAll();
        Prefs.Save();
    }

    private static void TakeEvents()
    {
        Window.ReadEvents(Input);
        Input.BeginFrame();
        View.Follow(Window);
        if (Window.InBackground != InBackground)
        {
            InBackground = Window.InBackground;
            Safely.Raise(Paused, InBackground);
            Prefs.Save();
        }
        for (var left = _posted.Count; left > 0 && _posted.TryDequeue(out var action); left--)
        {
            Safely.Run(action);
        }
    }

    private static void RunFixedSteps()
    {
        _fixedTime += FrameTime.Delta;
        while (_fixedTime >= FixedStep)
        {
            _fixedTime -= FixedStep;
            Passes.FixedStep();
            Triggers.Report();
        }
    }

    private static void Draw()
    {
        if (Unseen && !Capture.IsWanted)
        {
            EndFrame();
            return;
        }
        Overlay.Begin();
        Passes.DrawOverlay();
        Overlay.End();
        if (Capture.IsWanted || Overlay.Items.Count > 0 || Routines.WaitForPicture)
        {
            Camera.DrawAnew();
        }
        else if (Camera.StandStill())
        {
            EndFrame();
            return;
        }
        else if (FrameTime.RealNow - _lastDrawn < LongestFrame * Punctual)
        {
            // What has changed is still to be shown.
            Camera.DrawAnew();
            EndFrame();
            return;
        }
        _lastDrawn = FrameTime.RealNow;
        Graphics.BeginFrame(View.Width, View.Height);
        // A game that runs on behind the task bar doesn't heat the machine with pictures that nobody sees.
        if (!InBackground)
        {
            Camera.DrawAll();
        }
        Capture.Take();
        EndFrame();
        Graphics.EndFrame();
        Window.Present();
    }

    private static void EndFrame()
    {
        AtFrameEnd = true;
        Routines.Resume(true);
        AtFrameEnd = false;
        Doomed.End();
    }
}
