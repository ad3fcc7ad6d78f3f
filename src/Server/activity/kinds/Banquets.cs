using Shared;
using velmorprotocol;
using static Shared.ECSBanquetSubType;

namespace Server;

/// <summary>Banquets at the hostess's table. Each earns red packets, and in every window one of them can be opened.</summary>
internal static class Banquets
{
    private const int GrandTier = 3;
    private const int FullGauge = 401;
    private const int LeftOnTheTable = 402;

    // What came of opening a red packet.
    private enum Opening
    {
        None = 0,
        Opened = 1,
        NoneLeft = 2,
        TooLate = 3,
    }

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_Jiuyan, Act, SendAll);
        routes.WithActivities(SendAll);
        routes.WithActivities(TellOpened);
        routes.EachDay(turn =>
            Activities.Open(turn, EActivityType.EAT_Jiuyan).ToList().ForEach(activity => SendLeftPackets(turn, activity)));
        routes.EndsActivity(EActivityType.EAT_Jiuyan, SendLeftPackets);
        routes.TellsEachDay(SendAll);
        routes.AtStart(AnnounceWindows);
        Activities.KeepsTimes<BanquetRun>(routes, static (own, times) =>
            times.End(ref own.next, CSVBanquet.Instance().m_kItems.Values.Max(static table => table.nCDTimes)));
    }

    private static void SendAll(Turn turn)
    {
        foreach (var activity in Activities.Open(turn, EActivityType.EAT_Jiuyan))
        {
            Send(turn, activity, ECSBT_OPEN_PANEL);
        }
    }

    // Otherwise the game would offer a packet that was opened before the login.
    private static void TellOpened(Turn turn)
    {
        foreach (var activity in Activities.Open(turn, EActivityType.EAT_Jiuyan))
        {
            var table = TableOf(activity);
            if (HasOpened(Activities.Look<BanquetRun>(turn, activity), WindowOf(turn.World, table), table))
            {
                Send(turn, activity, ECSBT_RED, Opening.Opened);
            }
        }
    }

    private static void Act(Turn turn, GameEvent request)
    {
        var activity = Activities.Asked(turn, request);
        switch ((ECSBanquetSubType)request.Number(1))
        {
            case ECSBT_OPEN_PANEL:
                break;
            case ECSBT_BANQUET:
                Hold(turn, activity, request.Number(2));
                Send(turn, activity, ECSBT_BANQUET);
                break;
            case ECSBT_RED:
                Send(turn, activity, ECSBT_RED, Open(turn, activity));
                break;
            default:
                throw new Refusal(Refusal.Malformed);
        }
    }

    private static void Hold(Turn turn, CSVActivity.Item activity, int tier)
    {
        var (table, own, today) = (TableOf(activity), Activities.Part<BanquetRun>(turn, activity), Daily.Part<BanquetDay>(turn));
        var (cost, value, bag) = tier switch
        {
            1 => (table.nCost1, table.nBanquetValue1, table.nReward1),
            2 => (table.nCost2, table.nBanquetValue2, table.nReward2),
            GrandTier => (table.nCost3, table.nBanquetValue3, table.nReward3),
            _ => throw new Refusal(Refusal.Malformed),
        };
        Refusal.Unless(IsOpen(turn.World, table), "UI_Jiuyan_Is_Not_Open");
        Refusal.Unless(today.held < table.nCount, "UI_Jiuyan_Consume_Count_Is_Not_Enough");
        Refusal.Unless(turn.Now >= own.next, "UI_Jiuyan_Count_Down_Ing");
        Refusal.Unless(Reward.TryParse(cost, out var price), Refusal.NotOpen);
        Assets.Pay(turn, price.Kind, price.Count, price.Parameter);

        today.held++;
        own.unopened = Left(table, today);
        own.next = turn.Now + table.nCDTimes;
        own.value += value;
        if (table.nBanquetValueTop > 0 && own.value >= table.nBanquetValueTop)
        {
            own.value -= table.nBanquetValueTop;
            Mails.Send(turn, FullGauge);
        }

        Rewards.Grant(turn, Spoils.Roll(turn, bag, 0).ConvertAll(reward => ByRank(turn, activity, reward)),
            ERewardSourceType.RST_ACTIVITYTEST);
        if (tier == GrandTier)
        {
            News.Say(turn, EBroadcastType.EB_BANQUET, "banquet");
        }
    }

    /// <summary>The table has the souls for the title at which banquets open. Each further title brings more.</summary>
    public static Reward ByRank(Turn turn, CSVActivity.Item activity, Reward reward)
    {
        var first = Math.Max(1, CSVZhanliLevel.Instance().LevelOf(activity.nZhanLiLimited));
        return reward.Kind == ERewardType.RT_CardSoul
            ? reward with { Count = reward.Count * Math.Max(first, Power.Level(turn.Player)) / first }
            : reward;
    }

    private static Opening Open(Turn turn, CSVActivity.Item activity)
    {
        var (table, own, today) = (TableOf(activity), Activities.Part<BanquetRun>(turn, activity), Daily.Part<BanquetDay>(turn));
        var window = WindowOf(turn.World, table);
        if (!IsOpen(turn.World, table) || turn.Now >= window + table.nDuration)
        {
            return Opening.TooLate;
        }

        if (Left(table, today) <= 0 || HasOpened(own, window, table))
        {
            return Opening.NoneLeft;
        }

        (own.window, own.openedInWindow) = (window, own.window == window ? own.openedInWindow + 1 : 1);
        today.opened++;
        own.unopened = Left(table, today);
        Rewards.Grant(turn, [Draws.FromBag(turn.Random, table.nRedPacketId).Reward], ERewardSourceType.RST_ACTIVITYTEST);
        return Opening.Opened;
    }

    /// <summary>What was earned yesterday can't be opened any more today, and nothing once there are no more tables.</summary>
    private static void SendLeftPackets(Turn turn, CSVActivity.Item activity)
    {
        if (Activities.Look<BanquetRun>(turn, activity).unopened <= 0)
        {
            return;
        }

        var (table, own) = (TableOf(activity), Activities.Part<BanquetRun>(turn, activity));
        var packets = Enumerable.Range(0, own.unopened)
            .Select(_ => Draws.FromBag(turn.Random, table.nRedPacketId).Reward).ToList();
        Mails.Send(turn, LeftOnTheTable, packets.GroupBy(static gift => gift with { Count = 0 }, static gift => gift.Count)
            .Select(static gifts => gifts.Key with { Count = gifts.Sum() }));
        own.unopened = 0;
    }

    private static void Send(Turn turn, CSVActivity.Item activity, ECSBanquetSubType what, Opening opening = Opening.None)
    {
        var (table, own, today) = (TableOf(activity), Activities.Look<BanquetRun>(turn, activity), Daily.Part<BanquetDay>(turn));
        turn.Send(ProtocolType.SC_BANQUET, new GameEvent
        {
            eventtype = (int)what,
            intparam = [activity.id, table.nCount - today.held, Left(table, today), (int)own.next, today.opened, (int)opening],
            uintparam = [(uint)own.value, (uint)WindowOf(turn.World, table)],
        });
    }

    private static bool HasOpened(BanquetRun own, long window, CSVBanquet.Item table) =>
        own.window == window && own.openedInWindow >= table.nRedPacketCounts;

    private static CSVBanquet.Item TableOf(CSVActivity.Item activity) =>
        CSVBanquet.Instance().GetItem(activity.nParam1) ?? throw new Refusal(Refusal.NotOpen);

    private static int Left(CSVBanquet.Item table, BanquetDay today) => (today.held * table.nRedPacketNums) - today.opened;

    private static bool IsOpen(World world, CSVBanquet.Item table) =>
        OpeningHours.Read(table.nActivityTime).Has((int)(world.Now - ServerClock.Midnight(world)) / ServerClock.SecondsAnHour);

    /// <summary>When the last window for red packets began. The table names their minutes in each hour.</summary>
    private static long WindowOf(World world, CSVBanquet.Item table)
    {
        var hour = world.Now - ((world.Now - ServerClock.Midnight(world)) % ServerClock.SecondsAnHour);
        var starts = CellNumbers.All(table.nRedPacketTimes, ' ')
            .SelectMany(minute => new[] { hour + (60 * minute), hour + (60 * minute) - ServerClock.SecondsAnHour });
        return starts.Where(start => start <= world.Now).DefaultIfEmpty().Max();
    }

    // The game shows a window from its start, so it must know of it at once.
    private static void AnnounceWindows(Turn start)
    {
        var told = start.Now;
        start.World.EverySecond(turn =>
        {
            var before = told;
            told = turn.Now;
            if (CSVBanquet.Instance().m_kItems.Values.Any(table => WindowOf(turn.World, table) > before))
            {
                ServerClock.ToAll(turn, own => own.World.Next(_ => SendAll(own)));
            }
        });
    }

    private sealed class BanquetRun
    {
        /// <summary>Towards the next full gauge.</summary>
        public long value;

        /// <summary>When the next banquet can be held.</summary>
        public long next;

        /// <summary>The last one in which a red packet was opened.</summary>
        public long window;
        public int openedInWindow;

        /// <summary>Red packets of the last day on which a table was set.</summary>
        public int unopened;
    }

    private sealed class BanquetDay
    {
        public int held;
        public int opened;
    }
}
