using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// What is sold for real money. Nothing takes money here, and a world offers no gift bags until a developer puts them up for
/// sale. His purchases are booked as a platform's would be, so that all that follows from one can be seen.
/// </summary>
internal static class CashBags
{
    private const int NoEnd = -1;
    private const int GroupSteps = 4;

    // The game's word for it: this character can't be moved.
    private const int CannotInherit = 3;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_CASH_GIFT_BAG_QUERY, turn => Send(turn));
        routes.On<GameEvent>(ProtocolType.CS_CASH_GIFT_GET_REWARD, ClaimStep);
        routes.On(ProtocolType.INHERIT, turn => turn.Send(ProtocolType.INHERIT, CannotInherit));
        routes.AtLogin(LoginStep.Progress, turn => Send(turn, Daily.Part<Reminder>(turn)));
        routes.EachDay(turn => Send(turn));
        routes.OnDeed(Earn);
        routes.Command("bags on|off", (turn, words) =>
        {
            turn.World.Shared.Part<BagSale>().isOpen = words[0] == "on";
            Send(turn);
            Activities.Refresh(turn);
        });
        routes.Command("pay GOODS [BAG]", (turn, words) =>
        {
            if (CSVShopMoney.Instance().GetItem(words.Number(0)) is not { } goods
                || (words.Count > 1 && !goods.Bags.Contains(words.Number(1))))
            {
                throw words.Wrong();
            }

            Book(turn, goods, words.Count > 1 ? words.Number(1) : goods.Bags.FirstOrDefault());
        });
    }

    /// <summary>Real money can be spent, as far as a developer's commands are money.</summary>
    public static bool AreSold(World world) => world.Shared.Look<BagSale>().isOpen;

    /// <summary>Gives what was paid for on the platform.</summary>
    /// <param name="bag">0 for diamonds.</param>
    public static void Book(Turn turn, CSVShopMoney.Item goods, int bag)
    {
        if (CSVCashGiftBag.Instance().GetItem(bag) is { } row)
        {
            var bought = turn.Player.Part<BoughtBags>();
            Refusal.Unless(row.strGetWay.Length == 0 || bought.ends.GetValueOrDefault(bag) > turn.Now, Refusal.NotEarned);
            Refusal.Unless(Count(turn, row) < row.nLimitedGiftBuyCount, Refusal.SoldOut);
            bought.counts[bag] = bought.counts.GetValueOrDefault(bag) + 1;
            if (row.nRefreshType == CSVShop.Daily)
            {
                Daily.Add(turn, DailyName(bag));
            }

            var region = turn.World.Shared.Part<BagSale>();
            region.counts[bag] = region.counts.GetValueOrDefault(bag) + 1;
            Rewards.Grant(turn, Rewards.Read([.. row.Rewards]), ERewardSourceType.RST_Shop);
            Send(turn);
        }
        else
        {
            Rewards.Grant(turn, [new Reward(ERewardType.RT_Money, 0, goods.nMoneyValue)], ERewardSourceType.RST_Shop);
        }

        turn.Did(DeedKind.Recharged, goods.id, goods.nRMBValue);
    }

    /// <summary>Some bags are for those who have won a battle of their types, and only for some hours.</summary>
    private static void Earn(Turn turn, Deed deed)
    {
        if (deed.Kind != DeedKind.Won || !turn.World.Shared.Look<BagSale>().isOpen)
        {
            return;
        }

        foreach (var row in CSVCashGiftBag.Instance().m_kItems.Values.Where(row =>
            row.strOpenCondition.Split('|').Contains($"{deed.What}")))
        {
            turn.Player.Part<BoughtBags>().ends[row.id] = turn.Now + (row.iHoldTime * (long)ServerClock.SecondsAnHour);
            SendEnds(turn);
        }
    }

    private static void SendEnds(Turn turn) => turn.Send(ProtocolType.CS_CASH_GIFT_BAG_TIME_LIMIT_INFO, new GameEvent
    {
        uintparam = [.. turn.Player.Look<BoughtBags>().ends.SelectMany(static bag => new[] { (uint)bag.Key, (uint)bag.Value })],
    });

    private static string DailyName(int bag) => $"bag {bag}";

    private static int Count(Turn turn, CSVCashGiftBag.Item row) => row.nRefreshType == CSVShop.Daily
        ? Daily.Count(turn, DailyName(row.id))
        : turn.Player.Look<BoughtBags>().counts.GetValueOrDefault(row.id);

    private static void Send(Turn turn, Reminder? reminder = null)
    {
        var sale = turn.World.Shared.Look<BagSale>();
        turn.Send(ProtocolType.SC_CASH_GIFT_BAG_INFO, new SCCashGiftBagList
        {
            list = sale.isOpen ? [.. CSVCashGiftBag.Instance().m_kItems.Values.Select(row => Describe(turn, sale, row))] : null,
            isDayFirstLogin = reminder is { isShown: false },
        });
        reminder?.isShown = true;
        SendEnds(turn);
    }

    // Those that needn't be earned end at an hour of the day.
    private static CashGiftBagItem Describe(Turn turn, BagSale sale, CSVCashGiftBag.Item row) => new()
    {
        id = row.id,
        finishTime = row.iHoldTime == 0 || row.strGetWay.Length > 0 ? NoEnd
            : (int)(ServerClock.Midnight(turn.World) + (row.iHoldTime * (long)ServerClock.SecondsAnHour)),
        buyCount = Count(turn, row),
        iRegionBuyCount = sale.counts.GetValueOrDefault(row.id),
        iRewardRecord = turn.Player.Look<BoughtBags>().steps.GetValueOrDefault(row.id),
    };

    private static void ClaimStep(Turn turn, GameEvent request)
    {
        var (bag, step) = (request.Number(0), request.Number(1));
        var sale = turn.World.Shared.Look<BagSale>();
        List<CSVPhaseReward.Item> steps =
        [
            .. CSVPhaseReward.Instance().m_kItems.Values.Where(row => row.nType == GroupSteps && row.nRelatingValue == bag)
                .OrderBy(static row => row.nLimit),
        ];
        var place = steps.FindIndex(row => row.id == step);
        if (!sale.isOpen || place < 0)
        {
            throw new Refusal(Refusal.Gone);
        }

        Refusal.Unless(sale.counts.GetValueOrDefault(bag) >= steps[place].nLimit, Refusal.NotEarned);
        var own = turn.Player.Part<BoughtBags>();
        var claimed = own.steps.GetValueOrDefault(bag);
        Refusal.Unless((claimed & (1 << place)) == 0, Refusal.Gone);
        own.steps[bag] = claimed | (1 << place);
        Rewards.Grant(turn,
            Rewards.Read(steps[place].sReward1, steps[place].sReward2, steps[place].sReward3, steps[place].sReward4),
            ERewardSourceType.RST_Shop);
        Send(turn);
    }

    private sealed class BoughtBags
    {
        public Dictionary<int, int> counts = [];

        /// <summary>The steps of each shared bag that were claimed, a bit for each.</summary>
        public Dictionary<int, int> steps = [];

        /// <summary>Until when a bag that was earned can be bought.</summary>
        public Dictionary<int, long> ends = [];
    }

    private sealed class BagSale
    {
        public bool isOpen;

        /// <summary>Everybody's purchases.</summary>
        public Dictionary<int, int> counts = [];
    }

    private sealed class Reminder
    {
        public bool isShown;
    }
}
