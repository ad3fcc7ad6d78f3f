using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Battles for the ordinary levels of the campaign.</summary>
internal static class LevelFights
{
    public static void Register(Routes routes)
    {
        routes.On<CSBattle>(ProtocolType.CS_BATTLE, (int)EBattleType.EBT_PVE, Begin);
        routes.Settles(EBattleType.EBT_PVE, Settle);
    }

    private static void Begin(Turn turn, CSBattle request)
    {
        var level = CSVLevel.Instance().GetItem(request.battleValue);
        Refusal.Unless(level is { nType: (int)EGuanQiaType.GQ_Normal } && Campaign.IsOpen(turn.Player, level.nSectionID), Refusal.NotOpen);
        Refusal.Unless(Power.Of(turn.Player) >= level.nNeedZhanli, Refusal.NotEarned);
        Assets.Pay(turn, ERewardType.RT_Junling, level.nNeedMilitaryOrder);
        Assets.Send(turn);

        var battle = Fights.Set(turn, EBattleType.EBT_PVE, Armies.Of(turn.World, turn.Player, EBattleType.EBT_PVE), Armies.Of(level));
        battle.runmode = Fights.Manual;
        Fights.Begin(turn, battle, level.id);
    }

    private static void Settle(Turn turn, Fight fight)
    {
        if (CSVLevel.Instance().GetItem(fight.Notes[0]) is not { } level)
        {
            return;
        }

        // The orders were paid, so also a lost battle brings its card.
        BattleDraws.Grant(turn, level.nCardLotteryType);
        if (!fight.Won)
        {
            return;
        }

        var (levels, place) = (Campaign.Of(turn.Player), level.nSectionID);
        levels.normalstars![place] = Math.Max(levels.normalstars[place], fight.Stars);
        levels.normalopen![place + 1] |= 1;

        List<Reward> rewards = level is { nExtraType: > 0, nExtraNum: > 0 } ? [new((ERewardType)level.nExtraType, 0, level.nExtraNum)] : [];
        Rewards.Give(turn, rewards);
        turn.Send(ProtocolType.SC_MWEAPON_BATTLE_REWARD, new RepeatBattleResult { resources = Rewards.AsGoods(rewards) });
        foreach (var changed in new[] { place, place + 1 }.Where(changed => changed < levels.normalstars.Count))
        {
            turn.Event(EGameEvent.GE_Level, changed, levels.normalopen[changed], levels.normalstars[changed], levels.hellstars.At(changed));
        }

        Limits.OpenDue(turn);
    }
}
