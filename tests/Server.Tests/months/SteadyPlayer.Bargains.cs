using Shared;
using velmorprotocol;

namespace Server.Tests.months;

// What he buys when he calculates. Every strength is made of souls, so he counts in them.
internal sealed partial class SteadyPlayer
{
    private const int BookCrate = 1000;
    private const int Blessing = 1;
    private const int TableForDiamonds = 2;

    // The souls that one of these brings him in the end, by what it buys or when the general whom it draws goes home.
    private const int OfADiamond = 150;
    private const int OfASilverTally = 700;
    private const int OfAGoldTally = 4000;
    private const int OfAnOrder = 300;

    /// <summary>How many souls he wants for a diamond, the best bargains first.</summary>
    private static readonly int[] _rates = [600, 300, 150, 75, 40];

    private double SoulsIn(Reward reward) => reward.Count * reward.Kind switch
    {
        ERewardType.RT_SilverCoin when _purse == Purse.Draws => OfASilverTally * 10,
        ERewardType.RT_GoldCoin when _purse == Purse.Draws => OfAGoldTally * 10,
        _ when _purse == Purse.Draws => 0,
        ERewardType.RT_CardSoul => 1.0,
        _ when _purse == Purse.Souls => 0,
        ERewardType.RT_Money => OfADiamond,
        ERewardType.RT_Junling => OfAnOrder,
        ERewardType.RT_SilverCoin => OfASilverTally,
        ERewardType.RT_GoldCoin => OfAGoldTally,
        ERewardType.RT_TrainingBook => CSVTrainingBookInfo.Instance().GetItem(reward.Parameter)?.nDestroyCardSoul ?? 0,
        _ => 0,
    };

    private double SoulsIn(CSVSMarketItem.Item goods) =>
        SoulsIn(new Reward((ERewardType)goods.nItemClass, CellNumbers.All(goods.nItemType, ' ').At(0), goods.nItemCount));

    /// <summary>Each line of such a bag drops by itself, whatever the others do.</summary>
    private double SoulsIn(int bag, Func<Reward, Reward>? asGiven = null) =>
        (from line in CSVMagicWeaponBag.Instance().m_kItems.Values
         where line.nEntry == bag
         let item = CSVResourceItem.Instance().GetItem(line.nItemID)!
         let reward = new Reward((ERewardType)item.nItemClass, CellNumbers.All(item.nItemType).At(0), item.nItemCount)
         select line.fChance / 100 * SoulsIn(asGiven?.Invoke(reward) ?? reward)).Sum();

    private static int Money(Turn turn) => Held(turn, ERewardType.RT_Money);

    private void Bargain()
    {
        foreach (var rate in _rates)
        {
            Do(turn => Bundles(turn, rate));
            BuyBooks(rate);
            BuyForDiamonds(rate);
            Do(turn => Banquets(turn, rate), 1);
            Do(turn => Blessings(turn, rate), 3);
            Do(turn => Goods(turn, rate));
        }
    }

    /// <summary>What costs nothing is taken by everybody.</summary>
    private IEnumerable<Wish> Packages(Turn turn) => Bundles(turn, double.PositiveInfinity);

    private List<Wish> Bundles(Turn turn, double rate) =>
    [
        .. from all in Newest<SCGiftPackgeAsset>(ProtocolType.SC_GIFT_PACKAGE)
           from offer in all.giftItems ?? []
           let row = CSVGiftPackage.Instance().GetItem(offer.nPackageID)
           where Has(turn, ELimitIndex.LI_GiftPackage) && offer.checkConditionOK && offer.BoughtCount < row.nBuyCountLimit
               && row.nPrice <= Money(turn)
           let souls = Rewards.Read(row.strRewardType1, row.strRewardType2, row.strRewardType3, row.strRewardType4,
               row.strRewardType5, row.strRewardType6).Sum(SoulsIn)
           where row.nPrice == 0 || souls / row.nPrice >= rate
           select new Wish("packages", ProtocolType.SC_GIFT_PACKAGE_REQ, new GiftPackageReq { nPackageID = row.id }),
    ];

    private IEnumerable<Wish> Goods(Turn turn, double rate)
    {
        var used = Numbers(ProtocolType.SC_RSP_SHOP_BUY);
        var goods = from index in CSVShop.Instance().m_kItems.Values.Select(static row => row.nIndex).Distinct()
                    let row = CSVShop.Instance().Group(index).FirstOrDefault(row => !used.Contains(row.id))
                    where row?.nPrice <= Money(turn) && Power.Of(turn.Player) >= row.nLimitPower && Lacks(turn, row)
                        && SoulsIn(new Reward((ERewardType)row.nType, row.nSubType, row.nCount)) >= rate * row.nPrice
                    select Wish.Of("shop", ProtocolType.CS_REQ_SHOP_BUY, row.id, 0, 1);
        return [.. goods.Take(1)];
    }

    private SCSMarket? Market(int id)
    {
        Ask(Wish.Of("markets", ProtocolType.CS_SMARKET_INFO, id) with { Seconds = 1 });
        return Newest<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).Single().market is { items: not null } open ? open : null;
    }

    /// <summary>A shelf of books, as long as it is worth its price; what no general reads is taken apart.</summary>
    private void BuyBooks(double rate)
    {
        while (!IsTired && See(static turn => Has(turn, ELimitIndex.LI_Training)) && Market(BookCrate) is { } crate)
        {
            var isWorthIt = See(turn =>
            {
                var price = CSVTrainingBookRefreshCost.Instance().PriceAfter(crate.iDayBuyCount);
                return price <= Money(turn) && price * rate <= crate.items!.Sum(item =>
                    CSVSMarketItem.Instance().GetItem(item.iCsvId) is { } goods ? SoulsIn(goods) : 0);
            });
            if (!isWorthIt || !Ask(Wish.Of("book crate", ProtocolType.CS_SMARKET_BUY_ALL, BookCrate)))
            {
                return;
            }

            Do(TrainingBooks);
            Do(static turn => School.Books(turn.Player).kTrainingBookInfo!.Where(static pile => pile.iCount > 0)
                .Select(static pile =>
                    Wish.Of("taking books apart", ProtocolType.CS_TRANING_BOOK_DECOMPOSE, pile.iBookID, pile.iCount)), 1);
        }
    }

    private void BuyForDiamonds(double rate)
    {
        var markets = See(static _ => CSVSMarket.Instance().m_kItems.Values
            .Where(static row => row is { nShowClass: (int)ERewardType.RT_Money, nBuyAllCost: 0 })
            .Select(static row => row.id).ToList());
        foreach (var id in markets)
        {
            BuyAt(id, (turn, goods) => (ERewardType)goods.nPriceClass == ERewardType.RT_Money
                && SoulsIn(goods) >= rate * goods.nPriceCount && Money(turn) >= goods.nPriceCount);
        }
    }

    private IEnumerable<Wish> Banquets(Turn turn, double rate) =>
        from activity in Activities.Open(turn, EActivityType.EAT_Jiuyan)
        let table = CSVBanquet.Instance().GetItem(activity.nParam1)!
        where Numbers(ProtocolType.SC_BANQUET) is [_, > 0, _, var next, ..] && next <= turn.Now
        let tier = new[] { (table.nCost2, table.nReward2), (table.nCost3, table.nReward3) }.Index()
            .Select(tier => (Place: tier.Index + TableForDiamonds, Price: Rewards.Read(tier.Item.Item1)[0].Count,
                Souls: SoulsIn(tier.Item.Item2, reward => Server.Banquets.ByRank(turn, activity, reward)) + (table.nRedPacketNums * SoulsIn(table.nRedPacketId))))
            .MaxBy(static tier => tier.Souls / tier.Price)
        where tier.Souls / tier.Price >= rate && Money(turn) >= tier.Price
        select Wish.Of("banquets", ProtocolType.CS_ACTIVITY_EVENT, activity.id, (int)ECSBanquetSubType.ECSBT_BANQUET, tier.Place);

    private IEnumerable<Wish> Blessings(Turn turn, double rate) =>
        from activity in Activities.Open(turn, EActivityType.EAT_Celebrat)
        from celebration in CSVCelebratInfo.Instance().m_kItems.Values
        where celebration.nActivityId == activity.id
            && Daily.Count(turn, $"blessings sent {celebration.id}") < celebration.nTopLimit1
        from id in CellNumbers.All(celebration.strSubEventId)
        let kind = CSVCelebratList.Instance().GetItem(id)!
        let price = Rewards.Read(kind.strCost)[0]
        where price.Kind == ERewardType.RT_Money && Money(turn) >= price.Count
            && Rewards.Read(kind.strReward1, kind.strReward2, kind.strReward3, kind.strReward4).Sum(SoulsIn) / price.Count >= rate
        select new Wish("blessings", ProtocolType.CS_ACTIVITY_EVENT, new GameEvent
        {
            intparam = [activity.id, Blessing, celebration.id, kind.id],
            strparam = ["Good roads"],
        });
}
