using Shared;
using velmorprotocol;
using static Shared.EActivityGoldCardMsgType;

namespace Server;

/// <summary>Four generals, of whom the player wins one by fighting for him again and again.</summary>
internal static class GoldCards
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_GoldCard, Act);
        routes.WithActivities(turn =>
        {
            foreach (var activity in Activities.Open(turn, EActivityType.EAT_GoldCard))
            {
                Tell(turn, activity);
            }
        });
        Activities.KeepsTimes<FoughtFor>(routes, static (own, times) => times.Week(ref own.week));
    }

    public static void Settle(Turn turn, CSVActivity.Item activity, Fight fight)
    {
        var (own, card, mode) = (Own(turn, activity), fight.Notes.At(2), fight.Notes.At(3));
        var before = own.percents[card];
        if (!fight.Won || before >= GoldCardSets.Whole)
        {
            return;
        }

        own.percents[card] = Math.Min(GoldCardSets.Whole, before + GoldCardSets.Gain(Set(own), mode, before));
        Tell(turn, activity);
        turn.Event(EGameEvent.GE_Activity, activity.id, (int)GMT_Result, card, before, own.percents[card]);
        if (own.percents[card] >= GoldCardSets.Whole)
        {
            Rewards.Give(turn, [new Reward(ERewardType.RT_Card, GoldCardSets.CardsOf(activity, Set(own))[card], 1)]);
        }
    }

    private static void Act(Turn turn, GameEvent request)
    {
        var activity = Activities.Asked(turn, request);
        var own = Own(turn, activity);
        switch ((EActivityGoldCardMsgType)request.Number(1))
        {
            case GMT_DataReq:
                GiveBack(turn, own);
                Tell(turn, activity);
                turn.Event(EGameEvent.GE_Activity, activity.id, (int)GMT_DataReq, 0);
                break;
            case GMT_Select:
                Choose(turn, activity, own, request.Number(2), request.Number(3));
                break;
            case GMT_Fight:
                Refusal.Unless(own.level != 0, Refusal.NotEarned);
                var level = CSVLevel.Instance().GetItem(own.level)!;
                own.level = 0;
                turn.Did(DeedKind.Paid, (int)ERewardType.RT_Junling, GoldCardSets.OrdersOfAFight);
                ActivityFights.Begin(turn, activity, level, 1, own.card, own.mode);
                break;
            default:
                throw new Refusal(Refusal.Malformed);
        }
    }

    private static void Choose(Turn turn, CSVActivity.Item activity, FoughtFor own, int card, int mode)
    {
        Refusal.Unless(card is >= 0 and < GoldCardSets.Cards && mode >= 0 && mode < GoldCardSets.Modes, Refusal.Malformed);
        Refusal.Unless(own.percents[card] < GoldCardSets.Whole && !IsDone(activity, own), Refusal.AlreadyDone);

        // Only the deployment shows who waits there, so whoever has paid may still choose another.
        if (own.level == 0)
        {
            Assets.Stake(turn, ERewardType.RT_Junling, GoldCardSets.OrdersOfAFight);
            Assets.Send(turn);
        }

        (own.card, own.mode, own.level) = (card, mode, GoldCardSets.Level(Set(own), card, mode, own.percents[card]));
        turn.Event(EGameEvent.GE_Activity, activity.id, (int)GMT_Buzhen, own.level);
    }

    /// <summary>A player who asks again has turned back before the battle, and may need his orders to begin another.</summary>
    private static void GiveBack(Turn turn, FoughtFor own)
    {
        if (own.level != 0)
        {
            own.level = 0;
            Assets.Add(turn.Player, ERewardType.RT_Junling, GoldCardSets.OrdersOfAFight);
            Assets.Send(turn);
        }
    }

    /// <summary>The player's progress. When he has won everybody he could, the next week brings other generals.</summary>
    private static FoughtFor Own(Turn turn, CSVActivity.Item activity)
    {
        var (own, week) = (Activities.Part<FoughtFor>(turn, activity), ServerClock.Weeks(turn.World).At(turn.Now).Cycle);
        if (own.percents.Count == 0 || (IsDone(activity, own) && week > own.week))
        {
            List<int> sets = [.. CSVActivityGoldCardNew.Instance().m_kItems.Values.Where(set => set.groupType == activity.nParam5)
                .Select(set => set.id)];

            // A general who was won starts again from 0 when the four come round again; the others keep what was fought for them.
            own.others[own.set] = own.percents.ConvertAll(static percent => percent < GoldCardSets.Whole ? percent : 0);
            own.set = sets[(sets.IndexOf(own.set) + 1) % sets.Count];
            (own.percents, own.level) = (own.others.GetValueOrDefault(own.set) is { Count: > 0 } before ? before : [.. new int[GoldCardSets.Cards]], 0);
        }

        own.week = IsDone(activity, own) ? own.week : week;
        return own;
    }

    private static bool IsDone(CSVActivity.Item activity, FoughtFor own) =>
        own.percents.Count(percent => percent >= GoldCardSets.Whole) >= activity.nParam6;

    private static CSVActivityGoldCardNew.Item Set(FoughtFor own) => CSVActivityGoldCardNew.Instance().GetItem(own.set)!;

    private static void Tell(Turn turn, CSVActivity.Item activity)
    {
        var own = Own(turn, activity);
        turn.Event(EGameEvent.GE_Activity, activity.id, (int)GMT_ExInfo, own.set);
        Activities.Show(turn, activity, [.. own.percents]);
    }

    private sealed class FoughtFor
    {
        /// <summary>A row of CSVActivityGoldCardNew.</summary>
        public int set;

        /// <summary>The last week in which there was still somebody to win.</summary>
        public long week;

        public List<int> percents = [];

        /// <summary>Those of the sets that aren't here now.</summary>
        public Dictionary<int, List<int>> others = [];

        /// <summary>What was paid for and not fought yet; 0 for nothing.</summary>
        public int level;
        public int card;
        public int mode;
    }
}
