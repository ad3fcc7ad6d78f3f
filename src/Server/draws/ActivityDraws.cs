using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The draws that activities run: calling cards and hero summons with their ladders, and the stone fair.</summary>
internal static class ActivityDraws
{
    private const EActivityType CallingCards = EActivityType.EAT_FALottery, Heroes = EActivityType.EAT_FALotteryPlus;
    private const int CallingCardDraw = 10001, HeroDraw = 63000;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, CallingCards, (turn, request) => Recruit(turn, CallingCards, request));
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, Heroes, (turn, request) => Recruit(turn, Heroes, request));
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_LotteryStone, Spin);
        routes.WithActivities(SendScores);
    }

    private static void SendScores(Turn turn)
    {
        foreach (var activity in Activities.Open(turn, CallingCards).Concat(Activities.Open(turn, Heroes)))
        {
            turn.Send(ProtocolType.SC_FLEXIBLE_LOTTERY, activity.id,
                Height(activity, Activities.Look<LadderScore>(turn, activity).draws));
        }
    }

    private static CSVActivity.Item Open(Turn turn, EActivityType type, GameEvent request) =>
        Activities.Open(turn, type).FirstOrDefault(row => row.id == request.Number(0)) ?? throw new Refusal(Refusal.NotOpen);

    /// <summary>After a ladder's last step the next draw starts again from the bottom.</summary>
    private static int Height(CSVActivity.Item activity, int draws) => draws == 0 ? 0
        : ((draws - 1) % CSVActivityStageReward.Instance().OfGroup(activity.nParam4).Max(static row => row.nScore)) + 1;

    /// <summary>The activity names its ladder in nParam4 and its bag in nParam5.</summary>
    private static void Recruit(Turn turn, EActivityType type, GameEvent request)
    {
        var (activity, times) = (Open(turn, type, request), request.Number(1));
        var draw = type == Heroes || activity.nParam5 == HeroDraw ? HeroDraw : CallingCardDraw;
        Draws.Pay(turn, CSVLotteryType.Instance().GetItem(draw)!, times);
        var score = Activities.Part<LadderScore>(turn, activity);
        var before = score.draws;
        score.draws += times;
        Grant([.. Enumerable.Range(0, times).Select(_ => Draws.FromBag(turn.Random, activity.nParam5).Reward)],
            ERewardSourceType.RST_ACTIVITYTEST);
        var reached = from step in Enumerable.Range(before + 1, times)
                      from row in CSVActivityStageReward.Instance().OfGroup(activity.nParam4)
                      where row.nScore == Height(activity, step)
                      select row;
        Grant([.. reached.Select(row => new Reward((ERewardType)row.arrReward[0], row.arrReward[1], row.arrReward[2]))],
            ERewardSourceType.RST_FALOTTERY);
        SendScores(turn);
        turn.Did(DeedKind.Drew, draw, times);

        void Grant(List<Reward> rewards, ERewardSourceType source)
        {
            if (rewards.Count > 0)
            {
                Rewards.Give(turn, rewards);
                var shown = new SCNormalRewardInfo
                {
                    goods = Rewards.AsGoods(rewards),
                    nRewardSource = (int)source,
                    nExtraParam = activity.id,
                };
                turn.Send(ProtocolType.SC_NORMAL_REWARD_INFO, shown);
            }
        }
    }

    /// <summary>Five tickets are one spin that pays five times.</summary>
    private static void Spin(Turn turn, GameEvent request)
    {
        var (fair, kind, times) = (Open(turn, EActivityType.EAT_LotteryStone, request), request.Number(1), Math.Max(1, request.Number(2)));
        Refusal.Unless((kind, times) is (StoneDial.TicketSpin, 1 or StoneDial.Multiplied) or (StoneDial.LuckSpin, 1),
            Refusal.Malformed);
        if (kind == StoneDial.LuckSpin)
        {
            Assets.Pay(turn, ERewardType.RT_LuckPoint, fair.nParam1);
        }
        else
        {
            Assets.Pay(turn, ERewardType.RT_LotTicket, times);
            Assets.Add(turn.Player, ERewardType.RT_LuckPoint, times * fair.nParam5);
        }

        var dial = kind == StoneDial.LuckSpin || turn.Random.Next(100) < fair.nParam4 ? EPanelNum.EPN_Two : EPanelNum.EPN_One;
        var field = turn.Random.Pick(StoneDial.Fields(fair, dial), one => one.Prize.Chance)!;
        var won = field.Prize.Reward with { Count = field.Prize.Reward.Count * times };
        Rewards.Give(turn, [won]);

        // The game's wait screen ends on a ticket spin's number, also after a spin on luck.
        turn.Event(EGameEvent.GE_Activity, fair.id, StoneDial.TicketSpin, (int)dial, field.Index, (int)won.Kind, won.Count);
    }

    private sealed class LadderScore
    {
        public int draws;
    }
}
