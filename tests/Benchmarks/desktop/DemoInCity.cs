using Client;
using Desktop;
using Engine;

namespace Benchmarks;

/// <summary>The game itself, with the demo account standing in the city. Needs the content that ./play makes.</summary>
internal static class DemoInCity
{
    /// <param name="road">Steps that lead to what is measured.</param>
    public static void Play(Action<Screen> measure, string road = "enter", int? hour = null) =>
        Play((screen, _) => measure(screen), road, hour);

    public static void Play(Action<Screen, LocalGame> measure, string road = "enter", int? hour = null)
    {
        // Scripts and layouts nest deeply.
        var options = new Options { Offscreen = true, Account = "demo", Hour = hour, Route = Route.Parse(road) };
        var game = new Thread(() => Enter(measure, options), 64 << 20);
        game.Start();
        game.Join();
    }

    public static void Until(Func<bool> holds, float step = 0.1f)
    {
        while (!holds())
        {
            GameLoop.Tick(step);
        }
    }

    private static void Enter(Action<Screen, LocalGame> measure, Options options)
    {
        using var screen = new Screen();
        using var game = new LocalGame(options);
        game.Begin();
        var road = new RoutePlayer(null!, game).Play(options.Route!);
        Until(() => !road.MoveNext());
        measure(screen, game);
        Game.Instance()!.ReleaseGameSystem();
    }
}
