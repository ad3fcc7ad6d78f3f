using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What the soldiers of the three arms learn for tech points, and how they forget it again.</summary>
internal static class SoldierUpgrades
{
    // In place of a tech's index.
    private const int NextRank = -1;

    public static void Register(Routes routes)
    {
        routes.On<CSSoldireTechUpgrade>(ProtocolType.CS_SOLDIRETECH_UPGRADE, Learn, Send);
        routes.On<CSTechClean>(ProtocolType.CS_TECH_CLEAN, Forget, Send);
    }

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_SOLDIRES, Runes.Tech(turn.Player));

    private static void Learn(Turn turn, CSSoldireTechUpgrade request)
    {
        Limits.Require(turn, ELimitIndex.LI_Tech);
        var (arm, index) = (request.militype, request.itemindex);
        Refusal.Unless(arm is >= 0 and < SoldierTechs.Arms && index is >= NextRank and < SoldierTechs.TechsOfARank,
            Refusal.Malformed);
        var learned = Runes.Tech(turn.Player).soldires![arm];
        if (index == NextRank)
        {
            Rise(turn, arm, learned);
        }
        else
        {
            var step = SoldierTechs.NextLevel(arm, learned, index) ?? throw new Refusal("TechLevelIsTop");
            Assets.Pay(turn, ERewardType.RT_TechPower, step.nStar);
            learned.itemsLevel![index]++;
        }

        Assets.Send(turn);
    }

    private static void Rise(Turn turn, int arm, SCDataSoldiresTech.OneSoldireTech learned)
    {
        var next = SoldierTechs.Soldier(arm, learned.level + 1) ?? throw new Refusal("SoldierLevelIsTop");
        Refusal.Unless(SoldierTechs.HasAllTechs(learned), Refusal.NotEarned);
        Assets.Pay(turn, ERewardType.RT_TechPower, next.nNeedStar);
        (learned.level, learned.itemsLevel) = (learned.level + 1, [.. new int[SoldierTechs.TechsOfARank]]);
        News.Tell(turn, EBroadcastType.EB_Tech, arm, learned.level);
    }

    // All tech points come back.
    private static void Forget(Turn turn, CSTechClean request)
    {
        Limits.Require(turn, ELimitIndex.LI_Tech);
        var arms = Runes.Tech(turn.Player).soldires!;
        var spent = arms.Index().Sum(arm => SoldierTechs.Spent(arm.Index, arm.Item));
        Refusal.Unless(spent > 0, Refusal.AlreadyDone);
        if (request.nType == (int)ECleanTechType.CTT_Money)
        {
            Assets.Pay(turn, ERewardType.RT_Money, SoldierTechs.ResetMoney);
        }
        else
        {
            Refusal.Unless(request.nType == (int)ECleanTechType.CTT_CardSoul, Refusal.Malformed);
            Assets.Pay(turn, ERewardType.RT_CardSoul, SoldierTechs.ResetSouls);
        }

        arms.ForEach(arm => (arm.level, arm.itemsLevel) = (1, [.. new int[SoldierTechs.TechsOfARank]]));
        Assets.Add(turn.Player, ERewardType.RT_TechPower, spent);
        Assets.Send(turn);

        // Some troops march by a tactic that their soldiers no longer know.
        Troops.Of(turn.Player).plans!.ForEach(plan => Troops.SendPlan(turn, plan));
        Troops.Send(turn);
    }
}
