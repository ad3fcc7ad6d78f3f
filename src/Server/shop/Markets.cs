using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The shop's shelves and the markets with goods that change.</summary>
internal static class Markets
{
    private const int FullPrice = 10000;
    private const int ShopCards = 5;

    public static void Register(Routes routes) => routes.On<GameEvent>(ProtocolType.CS_SMARKET_INFO, Answer);

    public static void SendAll(Turn turn)
    {
        turn.Send(ProtocolType.SC_RSP_SHOP_BUY, []);
        turn.Send(ProtocolType.SC_RECHARGE_REWARD, new SCRechargeReward
        {
            prototype = (int)ProtocolType.SC_RECHARGE_REWARD,
            rspType = 1,
            cards = [.. Enumerable.Range(0, ShopCards).Select(goods => new SCShopCardData { goodsid = goods, cardStatus = 1 })],
        });

        // Nothing here is sold for real money.
        turn.Send(ProtocolType.SC_GIFT_PACKAGE, new SCGiftPackgeAsset());
        turn.Send(ProtocolType.SC_CASH_GIFT_BAG_INFO, new SCCashGiftBagList());
    }

    // The client waits for an answer for every market, closed ones too.
    private static void Answer(Turn turn, GameEvent request)
    {
        var open = CSVSMarket.Instance().m_kItems.Values.Where(market => market.activityID == 0).Select(market => market.id).ToList();
        var id = request.Number(0);
        turn.Send(ProtocolType.SC_SMARKET_INFO, new SCSMarketInfo
        {
            iOpenSmarketIds = open,
            market = id == 0 ? null : new SCSMarket { iMarketCsvId = id, iDiscount = FullPrice, iOpen = open.Contains(id) ? 1 : 0, items = [] },
        });
    }
}
