using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Gift packages and lucky bags on offer. What costs real money is closed on this server.</summary>
internal static class Offers
{
    private const int ByPower = 2;
    private const int ShopCardList = 1;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_GIFT_PACKAGE_QUERY, SendPackages);
        routes.On(ProtocolType.CS_CASH_GIFT_BAG_QUERY, SendCashBags);
    }

    public static void SendAll(Turn turn)
    {
        turn.Send(ProtocolType.SC_RECHARGE_REWARD, new SCRechargeReward { prototype = (int)ProtocolType.SC_RECHARGE_REWARD, rspType = ShopCardList });
        SendPackages(turn);
        SendCashBags(turn);
    }

    public static void SendLuckyBags(Turn turn)
    {
        var bags = CSVLuckyBag.Instance().m_kItems.Values;
        var opened = (ulong)ServerClock.Midnight(turn.World);
        turn.Send(ProtocolType.SC_OPEN_STATUS_PUSH, new GameEvents { items = [.. bags.Select(bag => new GameEvent { intparam = [bag.id], uintparam = [1], uint64param = [opened] })] });
        turn.Send(ProtocolType.SC_REMAIN_TIMES_PUSH, new GameEvents { items = [.. bags.Select(bag => new GameEvent { intparam = [bag.id], uintparam = [(uint)bag.iCountUpperLimit] })] });
    }

    private static void SendPackages(Turn turn) => turn.Send(ProtocolType.SC_GIFT_PACKAGE, new SCGiftPackgeAsset
    {
        giftItems = [.. CSVGiftPackage.Instance().m_kItems.Values.Select(row => new SCGiftPackageItem
        {
            nPackageID = row.id,
            checkConditionOK = Meets(turn.Player, row.nConditionID1) && Meets(turn.Player, row.nConditionID2),
            endTime = (uint)(ServerClock.Midnight(turn.World) + ServerClock.SecondsADay),
        })],
    });

    private static bool Meets(Player player, int condition) =>
        CSVGiftPackageCondition.Instance().GetItem(condition) is not { } row || (row.nType == ByPower && Power.Of(player) >= row.nParam1);

    private static void SendCashBags(Turn turn) => turn.Send(ProtocolType.SC_CASH_GIFT_BAG_INFO, new SCCashGiftBagList());
}
