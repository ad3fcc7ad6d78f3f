using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Lucky bags and shop cards. What costs real money is closed on this server.</summary>
internal static class Offers
{
    private const int ShopCardList = 1;
    private const int ShopCards = 5;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_CASH_GIFT_BAG_QUERY, SendCashBags);
        routes.AtLogin(LoginStep.Progress, SendAll);
        routes.AtLogin(LoginStep.InCity, SendLuckyBags);
        routes.EachDay(SendAll);
    }

    public static void SendAll(Turn turn)
    {
        turn.Send(ProtocolType.SC_RECHARGE_REWARD, new SCRechargeReward
        {
            prototype = (int)ProtocolType.SC_RECHARGE_REWARD,
            rspType = ShopCardList,
            cards = [.. Enumerable.Range(0, ShopCards).Select(goods => new SCShopCardData { goodsid = goods, cardStatus = 1 })],
        });
        GiftPackages.Send(turn);
        SendCashBags(turn);
    }

    public static void SendLuckyBags(Turn turn)
    {
        var bags = CSVLuckyBag.Instance().m_kItems.Values;
        var opened = (ulong)ServerClock.Midnight(turn.World);
        turn.Send(ProtocolType.SC_OPEN_STATUS_PUSH, new GameEvents { items = [.. bags.Select(bag => new GameEvent { intparam = [bag.id], uintparam = [1], uint64param = [opened] })] });
        turn.Send(ProtocolType.SC_REMAIN_TIMES_PUSH, new GameEvents { items = [.. bags.Select(bag => new GameEvent { intparam = [bag.id], uintparam = [(uint)bag.iCountUpperLimit] })] });
    }

    private static void SendCashBags(Turn turn) => turn.Send(ProtocolType.SC_CASH_GIFT_BAG_INFO, new SCCashGiftBagList());
}
