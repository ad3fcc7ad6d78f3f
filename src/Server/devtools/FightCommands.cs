using Shared;

namespace Server;

/// <summary>A short way onto the battlefield, for those who work on it.</summary>
internal static class FightCommands
{
    public static void Register(Routes routes) => routes.Command("fight LEVEL", (turn, words) =>
    {
        var level = CSVLevel.Instance().GetItem(words.Number(0)) ?? throw new Refusal(Refusal.NotOpen);
        var battle = Fights.Set(turn, EBattleType.EBT_PVE, Armies.Of(turn.World, turn.Player, EBattleType.EBT_PVE), Armies.Of(level));
        battle.runmode = Fights.Manual;
        Fights.Begin(turn, battle, level.id);
    });
}
