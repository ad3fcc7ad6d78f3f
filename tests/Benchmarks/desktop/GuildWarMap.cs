using Client;
using Desktop;
using Engine;

namespace Benchmarks;

/// <summary>The map of the guild war with both guilds in the field. Needs the content that ./play makes.</summary>
internal static class GuildWarMap
{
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
        var options = new Options { Offscreen = true, Account = "demo", Route = Route.Parse("enter; command phase guilds battle; wait 1") };
        using var game = new LocalGame(options);
        game.Begin();
        var road = new RoutePlayer(null!, game).Play(options.Route);
        Until(() => !road.MoveNext());
        SYSGuildBattleSystem.Instance().GetBattleData(1, 1);
        Until(() => GuildBattleLevel.m_kLevelGo.OrNull() is { m_bInit: true });
        var level = GuildBattleLevel.m_kLevelGo!;
        var map = SYSGuildAndGlobleInterface.Instance();

        // The bots have left their keeps, and many have met.
        var before = FrameTime.Now;
        Until(() => FrameTime.Now > before + 30);
        foreach (var view in new[] { EViewType.EVT_Normal, EViewType.EVT_Global })
        {
            map.m_eCurrentView = view;
            Until(() => level.m_eCurrentView == view);
            Measure.Time($"{level.m_kWarriorList.Count} of {map.GetWarriorDataList().Count} on the map, {view}, a frame (limit 33 ms)", 33, () =>
            {
                GameLoop.Tick(Step);
                screen.Finish();
            }, 60);
            Console.WriteLine($"  {screen.Triangles(() => GameLoop.Tick(Step)):N0} triangles in {screen.Graphics.DrawCalls} draw calls");
        }

        screen.Undrawn(() => Measure.Time("the game's own part of such a frame", 6, () => GameLoop.Tick(Step)));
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
