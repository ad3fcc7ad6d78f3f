using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A question brings a gift of the oracle's stage, and then leads a stage higher or back to the first.</summary>
internal static class Oracle
{
    private const string Questions = "oracle";
    private const int FirstStage = 1;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_BATTLE_FORMATION_DIVINE, (turn, _) => Ask(turn), Send);
        routes.AtLogin(LoginStep.Progress, Send);
        routes.EachDay(Send);
    }

    private static void Send(Turn turn) => turn.Send(ProtocolType.SC_BATTLE_FORMATION, new SCBattleFormation
    {
        nDivine = Math.Max(FirstStage, turn.Player.Look<OracleStage>().stage),
        nDivineCount = Daily.Count(turn, Questions),
        nDivineTotalCount = turn.Player.Look<OracleStage>().questions,
    });

    private static void Ask(Turn turn)
    {
        Limits.Require(turn, ELimitIndex.LI_Divination);
        var (held, stages) = (turn.Player.Part<OracleStage>(), CSVDivination.Instance());
        var stage = stages.GetItem(held.stage) ?? stages.GetItem(FirstStage)!;
        if (Daily.Count(turn, Questions) >= CSVDivinationGlobalCfg.Instance().GetItem(1)!.nDailyFree)
        {
            Assets.Pay(turn, (ERewardType)stage.nCost[0], stage.nCost[2], stage.nCost[1]);
        }

        Daily.Add(turn, Questions);
        held.questions++;
        held.stage = turn.Random.NextDouble() < stage.fAdvRate && stages.GetItem(stage.id + 1) is not null
            ? stage.id + 1
            : FirstStage;
        var gifts = stage.nLootId.Where(bag => bag != 0).Select(bag => Draws.FromBag(turn.Random, bag).Reward);
        Rewards.Grant(turn, [.. gifts], ERewardSourceType.RST_DIVINATION);
    }

    private sealed class OracleStage
    {
        public int stage;
        public int questions;
    }
}
