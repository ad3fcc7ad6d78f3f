using System.Numerics;
using Client;
using Desktop;
using Engine;
using Shared;

namespace Benchmarks;

/// <summary>
/// The game itself with its main screen, in each city by night with 60 walkers.
/// Needs the content that ./play makes.
/// </summary>
internal static class CityStreets
{
    private const int Walkers = 60;
    private const float Step = 1 / 30f;

    public static void Run() => DemoInCity.Play(Walk, hour: 21);

    private static void Walk(Screen screen)
    {
        foreach (var map in new[] { ELevel.LVL_Jinzhou, ELevel.LVL_Town, ELevel.LVL_Junying })
        {
            if ((int)map != CityHelper.CurrentMap())
            {
                Game.Instance()!.LoadScene(map, false, false, 0);
                DemoInCity.Until(() => Milestones.Take("city"));
            }

            // From the near end of the main street, all of it is in view.
            CityHelper.mPlayer!.SetDestination(new Vector3(-1, 0, -5), 0);
            QualityManager.Instance().MaxActivePlayer = Walkers;
            SYSRemotePlayerSystem.Instance().ResetPlayerInfo();
            DemoInCity.Until(() => Scenes.Find(nameof(City))!.Get<City>()!.m_kCityPlayers.Count >= Walkers);
            Measure.Time($"{map}, a frame with {Walkers} walkers", 30, screen.Frame, 60);
            foreach (int level in new[] { 2, 0 })
            {
                Quality.Level = level;
                GameLoop.Tick(Step);
                Console.WriteLine(
                    $"  at quality {level}: {screen.Triangles(() => GameLoop.Tick(Step)):N0} triangles in {screen.Graphics.DrawCalls} draw calls");
            }
        }

        screen.Undrawn(() => Measure.Time("the game's own part of such a frame", 4, () => GameLoop.Tick(Step)));
    }
}
