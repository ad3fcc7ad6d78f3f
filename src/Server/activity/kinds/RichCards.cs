using Shared;
using velmorprotocol;
using static Shared.EActivityRichCardMsgType;

namespace Server;

/// <summary>Secret battles on the road. Every enemy general is paid by his quality, and luck may multiply it all.</summary>
internal static class RichCards
{
    private const int FiveTimes = 5;
    private const int WithoutOrders = -1;

    // The enemy is a little weaker than the player, or a little stronger.
    private const double Weakest = 0.8;
    private const double Spread = 0.3;

    public static void Register(Routes routes) =>
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_RichCard, Act);

    public static void Settle(Turn turn, CSVActivity.Item activity, Fight fight)
    {
        if (fight.Won && CSVLevel.Instance().GetItem(fight.Notes[0]) is { } level)
        {
            var (luck, rank, arena) = (Draw(turn), Rank(turn), TopArena.SoulsRatio(turn));
            Pay(turn, luck * (long)RichCardPay.WithBonuses(RichCardPay.OfBattle(activity, level), rank, arena));
            Activities.Part<SecretBattle>(turn, activity).isFought = true;
            turn.Event(EGameEvent.GE_Activity, activity.id, (int)RCMT_Luck, luck, rank, arena);
        }
    }

    private static void Act(Turn turn, GameEvent request)
    {
        var activity = Activities.Asked(turn, request);
        var own = Activities.Part<SecretBattle>(turn, activity);
        switch ((EActivityRichCardMsgType)request.Number(1))
        {
            case RCMT_Level:
                Meet(turn, activity, own);
                break;
            case RCMT_DeductOrder:
                PayFight(turn, own);
                break;
            case RCMT_Luck:
                Refusal.Unless(own.isPaid, Refusal.NotEarned);
                own.isPaid = false;
                turn.Did(DeedKind.Paid, (int)ERewardType.RT_Junling, LevelOf(own).nNeedMilitaryOrder);
                ActivityFights.Begin(turn, activity, LevelOf(own));
                break;
            case RCMT_Repeat:
                SweepLevel(turn, activity, own, 1);
                break;
            case RCMT_RepeatFive:
                SweepLevel(turn, activity, own, FiveTimes);
                break;
            case RCMT_Reward:
                // The souls were paid when they were won.
                break;
            default:
                throw new Refusal(Refusal.Malformed);
        }
    }

    /// <summary>
    /// The same enemy waits until he has been beaten. A player who turned back before the battle gets his orders back.
    /// </summary>
    private static void Meet(Turn turn, CSVActivity.Item activity, SecretBattle own)
    {
        if (own.isPaid)
        {
            own.isPaid = false;
            Assets.Add(turn.Player, ERewardType.RT_Junling, LevelOf(own).nNeedMilitaryOrder);
            Assets.Send(turn);
        }

        if (own.level == 0 || own.isFought)
        {
            own.level = ActivityFights.Near(Power.Of(turn.Player) * (Weakest + (turn.Random.NextDouble() * Spread))).id;
            own.isFought = false;
        }

        turn.Event(EGameEvent.GE_Activity, activity.id, (int)RCMT_Level, HasOrders(turn, own) ? own.level : WithoutOrders);
    }

    /// <summary>The orders count as spent only when the battle begins, since they may come back until then.</summary>
    private static void PayFight(Turn turn, SecretBattle own)
    {
        if (!own.isPaid)
        {
            Refusal.Unless(HasOrders(turn, own), "MilitaryOrdersNotEnough");
            Assets.Add(turn.Player, ERewardType.RT_Junling, -LevelOf(own).nNeedMilitaryOrder);
            Assets.Send(turn);
            own.isPaid = true;
        }
    }

    private static bool HasOrders(Turn turn, SecretBattle own) =>
        Assets.Held(turn.Player, ERewardType.RT_Junling) >= LevelOf(own).nNeedMilitaryOrder;

    private static void SweepLevel(Turn turn, CSVActivity.Item activity, SecretBattle own, int times)
    {
        var level = LevelOf(own);
        Refusal.Unless(Power.Of(turn.Player) >= activity.nParam11, "UI_EquipmentNotice09");
        Sweeps.Use(turn, times);
        Assets.Pay(turn, ERewardType.RT_Junling, level.nNeedMilitaryOrder * times);
        var lucks = Enumerable.Range(0, times).Select(_ => Draw(turn)).ToList();
        var (rank, arena) = (Rank(turn), TopArena.SoulsRatio(turn));
        var souls = RichCardPay.OfBattle(activity, level);
        own.isFought = true;
        Sweeps.Count(turn, EBattleType.EBT_Activity, times);
        if (times == 1)
        {
            Pay(turn, lucks[0] * (long)RichCardPay.WithBonuses(souls, rank, arena));
            turn.Event(EGameEvent.GE_Activity, activity.id, (int)RCMT_Repeat, lucks[0], rank, arena);
        }
        else
        {
            Pay(turn, RichCardPay.WithBonuses((long)souls * lucks.Sum(), rank, arena));
            var result = new RichCardRepeate5Data
            {
                RichCardType = (int)RCMT_RepeatFive,
                ActivityCacheId = activity.id,
                ZhanRatio = rank,
                ArenaRatio = arena,
                Luck = lucks,
            };
            turn.Send(ProtocolType.SC_RICH_CARD_REPEAT5, result);
        }
    }

    private static CSVLevel.Item LevelOf(SecretBattle own) =>
        CSVLevel.Instance().GetItem(own.level) is { } level && own.level != 0 ? level : throw new Refusal(Refusal.NotOpen);

    // The screen counts the souls up by itself.
    private static void Pay(Turn turn, long souls) =>
        Rewards.Give(turn, [new Reward(ERewardType.RT_CardSoul, 0, (int)Math.Min(souls, int.MaxValue))]);

    private static int Draw(Turn turn) =>
        turn.Random.Pick(CSVActivityRichCardProbability.Instance().m_kItems.Values, static row => row.fPercent)?.nMultiplier ?? 1;

    private static int Rank(Turn turn) => RichCardPay.LevelRatio(Power.Level(turn.Player)) ?? 1000;

    private sealed class SecretBattle
    {
        public int level;
        public bool isPaid;
        public bool isFought;
    }
}
