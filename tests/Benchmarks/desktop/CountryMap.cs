using Client;
using Desktop;
using Engine;

namespace Benchmarks;

/// <summary>The map of the country war while a season runs, and the search for ways on it. Needs the content that ./play makes.</summary>
internal static class CountryMap
{
    private const int Searches = 10_000;
    private const float Step = 1 / 30f;

    public static void Run()
    {
        // Scripts and layouts nest deeply.
        var game = new Thread(Play, 64 << 20);
        game.Start();
        game.Join();
    }

    private static void Play()
    {
        using var screen = new Screen();
        var options = new Options { Offscreen = true, Account = "demo", Route = Route.Parse("enter; command phase countries war; wait 1") };
        using var game = new LocalGame(options);
        game.Begin();
        var road = new RoutePlayer(null!, game).Play(options.Route);
        Until(() => !road.MoveNext());
        var war = SYSCupCountrySystem.Instance();
        war.ReqQueryInfo();
        Until(() => Scenes.All<UICupCountry>() is [{ initFlag: true }]);
        var before = FrameTime.Now;
        Until(() => FrameTime.Now > before + 90);
        Measure.Time("the war's map, a frame (limit 33 ms)", 33, () =>
        {
            GameLoop.Tick(Step);
            screen.Finish();
        }, 60);
        Console.WriteLine($"  {screen.Triangles(() => GameLoop.Tick(Step)):N0} triangles in {screen.Graphics.DrawCalls} draw calls");
        screen.Undrawn(() => Measure.Time("the game's own part of such a frame", 6, () => GameLoop.Tick(Step)));
        var own = war.findMyFactionCitysID();
        Measure.Time($"{Searches} ways through the country (limit 0.1 ms each)", Searches * 0.1, () =>
        {
            for (var i = 0; i < Searches; i++)
            {
                war.SearchPath(own[i % own.Count], own[i / own.Count % own.Count]);
            }
        });
        Game.Instance()!.ReleaseGameSystem();
    }

    private static void Until(Func<bool> holds)
    {
        while (!holds())
        {
            GameLoop.Tick(0.1f);
        }
    }
}
