using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Shop cards. What costs real money is closed on this server.</summary>
internal static class Offers
{
    private const int ShopCardList = 1;
    private const int ShopCards = 5;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_CASH_GIFT_BAG_QUERY, SendCashBags);
        routes.AtLogin(LoginStep.Progress, SendAll);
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

    private static void SendCashBags(Turn turn) => turn.Send(ProtocolType.SC_CASH_GIFT_BAG_INFO, new SCCashGiftBagList());
}
