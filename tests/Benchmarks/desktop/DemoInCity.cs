using Client;
using Desktop;
using Engine;

namespace Benchmarks;

/// <summary>The game itself, with the demo account standing in the city. Needs the content that ./play makes.</summary>
internal static class DemoInCity
{
    public static void Play(Action<Screen> measure)
    {
        // Scripts and layouts nest deeply.
        var game = new Thread(() => Enter(measure), 64 << 20);
        game.Start();
        game.Join();
    }

    private static void Enter(Action<Screen> measure)
    {
        using var screen = new Screen();
        var options = new Options { Offscreen = true, Account = "demo", Route = Route.Parse("enter") };
        using var game = new LocalGame(options);
        game.Begin();
        for (var road = new RoutePlayer(null!, game).Play(options.Route); road.MoveNext();)
        {
            GameLoop.Tick(0.1f);
        }

        measure(screen);
        Game.Instance()!.ReleaseGameSystem();
    }
}
