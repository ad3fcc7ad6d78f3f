using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The shop's cards and packages.</summary>
internal static class Offers
{
    private const int ShopCards = 5;

    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.Progress, SendAll);
        routes.EachDay(SendAll);
    }

    public static void SendAll(Turn turn)
    {
        turn.Send(ProtocolType.SC_RECHARGE_REWARD, new SCRechargeReward
        {
            prototype = (int)ProtocolType.SC_RECHARGE_REWARD,
            rspType = (int)EShopCardList.All,
            cards = [.. Enumerable.Range(0, ShopCards).Select(goods => new SCShopCardData { goodsid = goods, cardStatus = 1 })],
        });
        GiftPackages.Send(turn);
    }
}
