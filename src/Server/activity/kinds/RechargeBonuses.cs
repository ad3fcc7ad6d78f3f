using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// What comes back for diamonds that were paid for: a gift for a player's first purchase ever, the whole of his first one in
/// an activity, and a part of each tier of the store once. Of the last two a purchase brings only one, the first.
/// </summary>
internal static class RechargeBonuses
{
    private const int Whole = 100;

    public static void Register(Routes routes)
    {
        routes.WithActivities(SendFirst);
        routes.WithActivities(Send);
        routes.OnDeed(Pay);
    }

    // The game hides what is offered for a first purchase as soon as one was made. Without anything for sale there is no offer.
    private static void SendFirst(Turn turn) =>
        turn.Event(EGameEvent.GE_FirstRecharge,
            turn.Player.Look<EverRecharged>().purchases > 0 || !CashBags.AreSold(turn.World) ? 1 : 0);

    private static void Send(Turn turn)
    {
        var (whole, tiers) =
            (FirstOpen(turn, EActivityType.EAT_FirstRechargeBack), FirstOpen(turn, EActivityType.EAT_NormalRechargeBack));
        turn.Send(ProtocolType.SC_RECHARGE_BACK_ASSET, new SCRechargeBackAsset
        {
            iFirstActivityID = whole?.id ?? 0,
            bRecharged = whole is null || Activities.Look<ReturnedTiers>(turn, whole).tiers.Count > 0,
            iAcitivityID = tiers?.id ?? 0,
            bitFlag = tiers is null
                ? null
                : [(byte)(AllTiers(tiers) & ~Activities.Look<ReturnedTiers>(turn, tiers).tiers.Sum(tier => 1 << tier))],
        });
    }

    private static void Pay(Turn turn, Deed deed)
    {
        if (deed.Kind != DeedKind.Recharged || CSVShopMoney.Instance().GetItem(deed.What) is not { } goods)
        {
            return;
        }

        if (turn.Player.Part<EverRecharged>().purchases++ == 0 && FirstOpen(turn, EActivityType.EAT_FirstRecharge) is { } first)
        {
            Mails.Send(turn, first.nParam1);
        }

        if (goods.nMoneyValue > 0)
        {
            PayBack(turn, goods);
        }

        SendFirst(turn);
        Send(turn);
    }

    private static void PayBack(Turn turn, CSVShopMoney.Item goods)
    {
        if (FirstOpen(turn, EActivityType.EAT_FirstRechargeBack) is { } whole
            && Activities.Part<ReturnedTiers>(turn, whole).tiers is { Count: 0 } none)
        {
            none.Add(0);
            Return(turn, whole, goods);
        }
        else if (FirstOpen(turn, EActivityType.EAT_NormalRechargeBack) is { } back
            && Array.IndexOf(CellNumbers.All(back.strParam1), goods.nOperaterID) is >= 0 and var tier && tier < Tiers(back)
            && Activities.Part<ReturnedTiers>(turn, back).tiers is var returned && !returned.Contains(tier))
        {
            returned.Add(tier);
            Return(turn, back, goods);
        }
    }

    private static void Return(Turn turn, CSVActivity.Item row, CSVShopMoney.Item goods) =>
        Rewards.Grant(turn, [new Reward(ERewardType.RT_Money, 0, goods.nMoneyValue * row.nParam1 / Whole)],
            ERewardSourceType.RST_ACTIVITYTEST);

    private static int Tiers(CSVActivity.Item row) => Math.Min(8, CellNumbers.All(row.strParam1).Length);

    private static int AllTiers(CSVActivity.Item row) => (1 << Tiers(row)) - 1;

    private static CSVActivity.Item? FirstOpen(Turn turn, EActivityType type) => Activities.Open(turn, type).FirstOrDefault();

    private sealed class EverRecharged
    {
        public int purchases;
    }

    private sealed class ReturnedTiers
    {
        public List<int> tiers = [];
    }
}
