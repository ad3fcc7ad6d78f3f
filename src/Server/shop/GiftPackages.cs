using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Bundles of rewards for diamonds, each to be had a few times in its day, week or month.</summary>
internal static class GiftPackages
{
    private const int ByPower = 2;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_GIFT_PACKAGE_QUERY, Send);
        routes.On<GiftPackageReq>(ProtocolType.SC_GIFT_PACKAGE_REQ, Buy);
        routes.KeepsTimes<BoughtPackages>(static (bought, times) =>
        {
            foreach (var (id, offer) in bought.offers ?? [])
            {
                times.End(ref offer.endTime, Rhythm(id)?.nActiveSecond ?? 0);
            }
        });
    }

    public static void Send(Turn turn) =>
        turn.Send(ProtocolType.SC_GIFT_PACKAGE, new SCGiftPackgeAsset
        {
            giftItems = [.. CSVGiftPackage.Instance().m_kItems.Values.Select(row => Offer(turn, row))
                .OfType<SCGiftPackageItem>()],
        });

    private static void Buy(Turn turn, GiftPackageReq request)
    {
        Limits.Require(turn, ELimitIndex.LI_GiftPackage);
        if (CSVGiftPackage.Instance().GetItem(request.nPackageID) is not { } row || Offer(turn, row) is not { } offer)
        {
            throw new Refusal(Refusal.NotOpen);
        }

        Refusal.Unless(offer.checkConditionOK, Refusal.NotEarned);
        Refusal.Unless(offer.BoughtCount < row.nBuyCountLimit, Refusal.SoldOut);
        var rewards = Rewards.Read(
            row.strRewardType1, row.strRewardType2, row.strRewardType3, row.strRewardType4, row.strRewardType5,
            row.strRewardType6);
        Rewards.RequireRoom(turn, rewards);
        Assets.Pay(turn, ERewardType.RT_Money, row.nPrice);
        offer.BoughtCount++;
        (turn.Player.Part<BoughtPackages>().offers ??= [])[row.id] = offer;
        Rewards.Grant(turn, rewards, ERewardSourceType.RST_GIFT_PACKAGE);
        if (row.nPrice > 0)
        {
            turn.Did(DeedKind.Bought);
        }

        // The window redraws itself on the answer, from the list that it holds by then.
        Send(turn);
        turn.Send(ProtocolType.CS_GIFT_PACKAGE_RSP, new GiftPackageRsp { nPackageID = row.id });
    }

    // Null while the package rests between two of its times.
    private static SCGiftPackageItem? Offer(Turn turn, CSVGiftPackage.Item row)
    {
        if (End(turn, row) is not { } end)
        {
            return null;
        }

        // Summer time moves the end by an hour.
        var bought = turn.Player.Look<BoughtPackages>().offers?.GetValueOrDefault(row.id);
        return new SCGiftPackageItem
        {
            nPackageID = row.id,
            BoughtCount = bought is not null && bought.endTime + (ServerClock.SecondsADay / 2) >= end ? bought.BoughtCount : 0,
            checkConditionOK = Meets(turn.Player, row.nConditionID1) && Meets(turn.Player, row.nConditionID2),
            endTime = end,
        };
    }

    // 0 for a package that has no rhythm and never ends.
    private static uint? End(Turn turn, CSVGiftPackage.Item row)
    {
        if (Rhythm(row.id) is not { } rhythm)
        {
            return 0;
        }

        var first = ServerClock.Read(turn.World,
            $"{rhythm.nYear}|{rhythm.nMonth}|{rhythm.nDay}|{rhythm.nHour}|{rhythm.nMinute}|{rhythm.nSecond}");
        var passed = (turn.Now - first) % rhythm.nCycleSecond;
        return turn.Now >= first && passed < rhythm.nActiveSecond ? (uint)(turn.Now - passed + rhythm.nActiveSecond) : null;
    }

    private static CSVGiftPackageRefresh.Item? Rhythm(int package) =>
        CSVGiftPackageUIType.Instance().GetItem(CSVGiftPackage.Instance().GetItem(package)?.nUIType ?? 0) is { } page
        && CSVGiftPackageRefresh.Instance().GetItem(page.nRefreshID) is { nCycleSecond: > 0 } rhythm
            ? rhythm
            : null;

    private static bool Meets(Player player, int condition) =>
        condition <= 0
        || (CSVGiftPackageCondition.Instance().GetItem(condition) is { nType: ByPower } row && Power.Of(player) >= row.nParam1);

    private sealed class BoughtPackages
    {
        /// <summary>Each package as it stood after its last purchase.</summary>
        public Dictionary<int, SCGiftPackageItem>? offers;
    }
}
