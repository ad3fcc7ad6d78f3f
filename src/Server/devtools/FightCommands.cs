using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Short ways onto the battlefield, for those who work on it:
/// against a level, or evenly against one's own army.
/// </summary>
internal static class FightCommands
{
    /// <summary>The battle against one's own army pays what this level does.</summary>
    private const int FirstLevel = 1;

    public static void Register(Routes routes)
    {
        routes.Command("fight LEVEL", (turn, words) =>
        {
            var level = CSVLevel.Instance().GetItem(words.Number(0)) ?? throw new Refusal(Refusal.NotOpen);
            Begin(turn, Armies.Of(level), level.id, 0);
        });
        routes.Command("mirror [WEATHER_POOL]",
            (turn, words) => Begin(turn, Own(turn), FirstLevel, words.Count > 0 ? words.Number(0) : 0));
    }

    private static BattleTroop Own(Turn turn) => Armies.Of(turn.World, turn.Player, EBattleType.EBT_PVE);

    private static void Begin(Turn turn, BattleTroop enemy, int level, int weatherPool)
    {
        var battle = Fights.Set(turn, EBattleType.EBT_PVE, Own(turn), enemy);
        battle.runmode = (int)EDllRunMode.RM_MANUAL;
        battle.attack!.weather_pool = battle.defence!.weather_pool = weatherPool;
        Fights.Begin(turn, battle, level);
    }
}
