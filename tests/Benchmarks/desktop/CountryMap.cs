using Client;
using Desktop;
using Engine;

namespace Benchmarks;

/// <summary>
/// The map of the country war while a season runs, and the search for ways on it.
/// Needs the content that ./play makes.
/// </summary>
internal static class CountryMap
{
    private const int Searches = 10_000;
    private const float Step = 1 / 30f;

    public static void Run() => DemoInCity.Play(Watch, "enter; command phase countries war; wait 1");

    private static void Watch(Screen screen)
    {
        var war = SYSCupCountrySystem.Instance();
        war.ReqQueryInfo();
        DemoInCity.Until(() => Scenes.All<UICupCountry>() is [{ initFlag: true }]);
        var before = FrameTime.Now;
        DemoInCity.Until(() => FrameTime.Now > before + 90);
        Measure.Time("the war's map, a frame", 33, screen.Frame, 60);
        Console.WriteLine(
            $"  {screen.Triangles(() => GameLoop.Tick(Step)):N0} triangles in {screen.Graphics.DrawCalls} draw calls");
        screen.Undrawn(() => Measure.Time("the game's own part of such a frame", 6, () => GameLoop.Tick(Step)));
        var own = war.findMyFactionCitysID();
        Measure.Time($"{Searches} ways through the country (limit 0.1 ms each)", Searches * 0.1, () =>
        {
            for (var i = 0; i < Searches; i++)
            {
                war.SearchPath(own[i % own.Count], own[i / own.Count % own.Count]);
            }
        });
    }
}
