using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A level with all its stars can be won again without a battle, a limited number of times a day.</summary>
internal static class Sweeps
{
    /// <summary>The goods that bring further sweeps.</summary>
    public const int SweepOrder = 76;

    private const ERewardType Goods = (ERewardType)200;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_REQ_REPEAT_BATTLE, Sweep);
        routes.On<GameEvent>(ProtocolType.CS_REQ_ADD_REPEAT_BATTLE_COUNT, AddRuns);
        routes.AtLogin(LoginStep.Progress, Send);
        routes.EachDay(turn =>
        {
            var held = Of(turn.Player);
            (held.left, held.bought) = (Math.Max(held.left, CampaignLevels.SweepsADay), 0);
            Send(turn);
        });
    }

    public static void Use(Turn turn, int runs)
    {
        var held = Of(turn.Player);
        Refusal.Unless(held.left >= runs, "Level_Refused_NoSweeps");
        held.left -= runs;
        Send(turn);
    }

    /// <summary>Counts the runs of a sweep as battles for tasks.</summary>
    public static void Count(Turn turn, EBattleType type, int runs)
    {
        turn.Did(DeedKind.Fought, (int)type, runs);
        turn.Did(DeedKind.Won, (int)type, runs);
    }

    private static SweepsLeft Of(Player player) => player.Part(() => new SweepsLeft { left = CampaignLevels.SweepsADay });

    private static void Send(Turn turn) => turn.Event(EGameEvent.GE_RepeatBattle, Of(turn.Player).left, Of(turn.Player).bought);

    private static void Sweep(Turn turn, GameEvent request)
    {
        const int Runs = CampaignLevels.RunsOfASweep;
        var level = LevelFights.Enter(turn, request.Number(0), Runs);
        Refusal.Unless(Campaign.Stars(turn.Player, level) >= CampaignLevels.AllStars, "Level_Refused_Stars");
        Use(turn, Runs);
        var results = new List<RepeatBattleResult>();
        for (var run = 0; run < Runs; run++)
        {
            var result = Spoils.Give(turn, Spoils.Roll(turn, level.nDropBagID, level.nDropMaxCount), request.Number(1) != 0);
            (result.index, result.iCardID) = (run, Draws.Unwatched(turn, level.nCardLotteryType));
            results.Add(result);
        }

        Count(turn, EBattleType.EBT_PVE, Runs);
        turn.Send(ProtocolType.SC_RLT_REPEAT_BATTLE, new RepeatBattleResultList { kResult = results });
    }

    private static void AddRuns(Turn turn, GameEvent request)
    {
        var (held, orders, offers) = (Of(turn.Player), request.Number(0), CSVRepeatBattleBusiness.Instance());
        Refusal.Unless(orders > 0, Refusal.Malformed);
        Assets.Pay(turn, Goods, orders, SweepOrder);
        for (var order = 0; order < orders; order++)
        {
            held.left += offers.GetItem(Math.Min(++held.bought, offers.m_kItems.Count))!.nGetCount;
        }

        Assets.Send(turn);
        Send(turn);
    }

    private sealed class SweepsLeft
    {
        public int left;
        public int bought;
    }
}
