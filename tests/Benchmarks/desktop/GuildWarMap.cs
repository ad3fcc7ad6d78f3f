using Client;
using Desktop;
using Engine;

namespace Benchmarks;

/// <summary>The map of the guild war with both guilds in the field. Needs the content that ./play makes.</summary>
internal static class GuildWarMap
{
    private const float Step = 1 / 30f;

    public static void Run() => DemoInCity.Play(Watch, "enter; command phase guilds battle; wait 1");

    private static void Watch(Screen screen)
    {
        SYSGuildBattleSystem.Instance().GetBattleData(1, 1);
        DemoInCity.Until(() => GuildBattleLevel.m_kLevelGo.OrNull() is { m_bInit: true });
        var level = GuildBattleLevel.m_kLevelGo!;
        var map = SYSGuildAndGlobleInterface.Instance();

        // The bots have left their keeps, and many have met.
        var before = FrameTime.Now;
        DemoInCity.Until(() => FrameTime.Now > before + 30);
        foreach (var view in new[] { EViewType.EVT_Normal, EViewType.EVT_Global })
        {
            map.m_eCurrentView = view;
            DemoInCity.Until(() => level.m_eCurrentView == view);
            Measure.Time($"{level.m_kWarriorList.Count} of {map.GetWarriorDataList().Count} on the map, {view}, a frame", 33,
                screen.Frame, 60);
            Console.WriteLine(
                $"  {screen.Triangles(() => GameLoop.Tick(Step)):N0} triangles in {screen.Graphics.DrawCalls} draw calls");
        }

        screen.Undrawn(() => Measure.Time("the game's own part of such a frame", 6, () => GameLoop.Tick(Step)));
    }
}
