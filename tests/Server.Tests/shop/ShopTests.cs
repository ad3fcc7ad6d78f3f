using System.Globalization;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.shop;

public sealed class ShopTests() : DemoTest(bots: 0)
{
    /// <summary>The market whose places can be locked, and that sells everything at once.</summary>
    private const int Crate = 1000;

    private int Money => _demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).money;

    /// <summary>Each title adds a pack of souls, which is sold twice a day.</summary>
    [Fact]
    public void SoulsComeInPacksForThePlayersTitle()
    {
        const int Soldier = 0, Captain = 5600, Warlord = 99_999;
        Assert.Equal([600, 600, 6000, 30_000], TestTables.With(static () => new[] { Soldier, Captain - 1, Captain, Warlord }
            .Select(static power => Packs(power).Sum(static row => row.nCount)).ToArray()));

        var (own, before) = (Read(static turn => Packs(Power.Of(turn.Player))), Held(ERewardType.RT_CardSoul));
        own.ForEach(pack => _demo.Send(ProtocolType.CS_REQ_SHOP_BUY, pack.id, 0, 1));
        _demo.CatchUp();
        Assert.Equal(before + own.Sum(static pack => pack.nCount), Held(ERewardType.RT_CardSoul));
        _demo.Send(ProtocolType.CS_REQ_SHOP_BUY, own[0].id, 0, 1);
        Assert.Equal(Refusal.SoldOut, _demo.Refusal());

        static List<CSVShop.Item> Packs(int power) =>
            [.. CSVShop.Instance().m_kItems.Values.Where(row => row.nType == (int)ERewardType.RT_CardSoul && row.nLimitPower <= power)];
    }

    [Fact]
    public void EachRowOfTheShopIsSoldOnce()
    {
        var before = _demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS);

        _demo.Send(ProtocolType.CS_REQ_SHOP_BUY, 1, 3);
        var after = _demo.Wait<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS);
        Assert.Equal((before.money - 50, before.nMilitaryOrder + 60), (after.money, after.nMilitaryOrder));
        Assert.Equal([1], _demo.Wait<GameEvent>(ProtocolType.SC_RSP_SHOP_BUY).intparam!);
        Assert.Equal([1, 3], _demo.Wait(EGameEvent.GE_ShopGameGoods).intparam!);

        _demo.Send(ProtocolType.CS_REQ_SHOP_BUY, 1, 3);
        _demo.Wait(EGameEvent.GE_PopMessageBox);
    }

    [Fact]
    public void GoodsWaitForThePowerThatTheyNeed()
    {
        const int ChallengeChance = 12;
        using var early = GameClient.Enter(_host, "early");
        early.Command($"give {(int)ERewardType.RT_Money} 0 100");
        early.Send(ProtocolType.CS_REQ_SHOP_BUY, ChallengeChance, 0, 1);
        Assert.Equal(Refusal.NotEarned, early.Refusal());
        early.Wait(EGameEvent.GE_ShopGameGoods);
        _host.As(early, static turn =>
            Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = 12_600);
        early.Send(ProtocolType.CS_REQ_SHOP_BUY, ChallengeChance, 0, 1);
        Assert.Equal([ChallengeChance, (int)ERewardType.RT_ChallengeCount], early.Wait(EGameEvent.GE_ShopGameGoods).intparam!);
    }

    [Fact]
    public void EveryMarketAnswersAndAnOpenOneSells()
    {
        _demo.Send(ProtocolType.CS_SMARKET_INFO, 0);
        var open = _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).iOpenSmarketIds!;
        _demo.Send(ProtocolType.CS_SMARKET_INFO, 9999);
        Assert.Equal(0, _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.iOpen);

        foreach (var id in open)
        {
            _demo.Send(ProtocolType.CS_SMARKET_INFO, id);
            var market = _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!;
            Assert.All(market.items!, item => Assert.True(item.iCsvId > 0));
        }

        _demo.Send(ProtocolType.CS_SMARKET_BUY, open[0], 0);
        Assert.Equal([0, 1, 0, 0, 0], _demo.Wait<GameEvent>(ProtocolType.SC_SMARKET_BUY).intparam!);
        _demo.Send(ProtocolType.CS_SMARKET_BUY, open[0], 0);
        Assert.Equal(1, _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.iTriggerType);
    }

    [Fact]
    public void ALockKeepsGoodsThroughARefreshAndMakesItDearer()
    {
        _demo.Send(ProtocolType.CS_SMARKET_LOCK_ITEM, Crate, 0, 1);
        var locked = _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!;
        Assert.Equal(1, locked.iLockPositionMask);
        Assert.Equal([0, 0, 0, 0, 0], _demo.Wait<GameEvent>(ProtocolType.SC_SMARKET_LOCK_ITEM).intparam!);

        var (before, row) = (Money, TestTables.With(() => CSVSMarket.Instance().GetItem(Crate)!));
        for (var refresh = 0; refresh <= row.nFreeRefreshCount; refresh++)
        {
            _demo.Send(ProtocolType.CS_SMARKET_REFRESH, Crate, 0);
            Assert.Equal(locked.items![0].iCsvId,
                _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.items![0].iCsvId);
        }

        Assert.Equal(before - row.attPriceCount[0] - row.nLockCost, Money);
    }

    /// <summary>The bookshop always has the same eight books.</summary>
    [Fact]
    public void ARefreshThatBringsNothingCostsNothing()
    {
        const int Bookshop = 7;
        _demo.Send(ProtocolType.CS_SMARKET_INFO, Bookshop);
        var (books, before) = (_demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.items!, Money);
        if (books.Exists(static book => book.iBuyCount > 0))
        {
            _demo.Send(ProtocolType.CS_SMARKET_REFRESH, Bookshop, 0);
            _demo.CatchUp();
            Assert.True(Money < before);
            before = Money;
        }

        _demo.Send(ProtocolType.CS_SMARKET_REFRESH, Bookshop, 0);
        Assert.Equal("Market_NothingNew", _demo.Refusal());
        Assert.Equal(before, Money);

        _demo.Send(ProtocolType.CS_SMARKET_BUY, Bookshop, 0);
        _demo.Send(ProtocolType.CS_SMARKET_REFRESH, Bookshop, 0);
        Assert.Equal(0, _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.items![0].iBuyCount);
    }

    [Fact]
    public void TheChipsOnOfferAreThoseThatThePlayersWeaponsTake()
    {
        const int MeritShop = 11, QuBaichuan = 103, InlaidFerryOath = 13, LateApology = 105;
        _host.As(_demo, static turn =>
        {
            Assets.Of(turn.Player).money = 1_000_000;
            Weapons.Of(turn.Player).weapons = [new OneMagicWeapon
            {
                guid = turn.Player.NewGuid(), csvID = LateApology, formulaID = InlaidFerryOath, bJueXing = true,
                nResonanceLevel = 1, nResonanceSubtype = QuBaichuan,
            }];
        });
        Assert.Equal([$"{QuBaichuan}"], Chips());

        // Nobody sells them to whoever has no such weapon.
        _host.As(_demo, static turn => Weapons.Of(turn.Player).weapons = []);
        Assert.Empty(Chips());

        List<string> Chips()
        {
            var offered = new HashSet<int>();
            for (var refresh = 0; refresh < 20; refresh++)
            {
                _demo.Send(ProtocolType.CS_SMARKET_REFRESH, MeritShop, 0);
                offered.UnionWith(
                    _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.items!.Select(static item => item.iCsvId));
            }

            return TestTables.With(() => offered.Select(static id => CSVSMarketItem.Instance().GetItem(id)!)
                .Where(static goods => goods.nItemClass == (int)ERewardType.RG_RESONANCE_CHIP)
                .Select(static goods => goods.nItemType).ToList());
        }
    }

    [Fact]
    public void WhatWasLockedIsSoldOnlyOnceWithTheRest()
    {
        const int Places = 5;
        SCSMarket crate = new();
        for (var place = 0; place < Places - 1; place++)
        {
            _demo.Send(ProtocolType.CS_SMARKET_LOCK_ITEM, Crate, place, 1);
            crate = _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!;
        }

        // One place stays open, and other markets keep nothing back.
        foreach (var (market, place) in new[] { (Crate, Places - 1), (1, 0) })
        {
            _demo.Send(ProtocolType.CS_SMARKET_LOCK_ITEM, market, place, 1);
            _demo.Wait(EGameEvent.GE_PopMessageBox);
        }

        _demo.Send(ProtocolType.CS_SMARKET_BUY_ALL, Crate);
        var next = _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!;
        Assert.Equal((0b1111, 0), (crate.iLockPositionMask, next.iLockPositionMask));
        Assert.NotEqual(Locked(crate), Locked(next));

        static IEnumerable<int> Locked(SCSMarket market) => market.items!.Take(Places - 1).Select(static item => item.iCsvId);
    }

    [Fact]
    public void WhatIsPaidWithFriendshipIsGoneWhereTheGameShowsIt()
    {
        _demo.Command("give 20 0 5000");
        var before = _demo.Wait<FriendAesst>(ProtocolType.SC_FRIEND_ASSET).iFriendValue;

        _demo.Send(ProtocolType.CS_SMARKET_BUY, 6, 0);

        _demo.Wait(ProtocolType.SC_SMARKET_BUY);
        Assert.InRange(_demo.Last<FriendAesst>(ProtocolType.SC_FRIEND_ASSET).iFriendValue, 0, before - 1);
    }

    [Fact]
    public void TheTailorSellsNobodyASkinThatHeHas()
    {
        _demo.Command("give 200 79 500");
        _demo.Send(ProtocolType.CS_SMARKET_BUY, 10, 0);
        Assert.Equal("Store_OwnedAlready", _demo.Refusal());
    }

    [Fact]
    public void AGiftPackageIsSoldUpToItsLimitAndAgainTheNextDay()
    {
        var (before, row) = (Money, TestTables.With(() => CSVGiftPackage.Instance().GetItem(2)!));
        for (var bought = 1; bought <= row.nBuyCountLimit; bought++)
        {
            Assert.Equal(bought, Buy());
        }

        _demo.Send(ProtocolType.SC_GIFT_PACKAGE_REQ, new GiftPackageReq { nPackageID = row.id });
        _demo.Wait(EGameEvent.GE_PopMessageBox);
        Assert.Equal(before - (row.nBuyCountLimit * row.nPrice), Money);

        // It counts for the day's task, too, unless it cost nothing.
        _demo.Command("time 24");
        Assert.Equal((1, 1), (Buy(), PurchasesOfToday()));
        row = TestTables.With(static () => CSVGiftPackage.Instance().m_kItems.Values.First(static free => free.nPrice == 0));
        Assert.Equal((1, 1), (Buy(), PurchasesOfToday()));

        int PurchasesOfToday() => TestTables.With(() =>
            _demo.Last<GameEvent>(ProtocolType.SC_ACTIVETASK_TASKSTATE).intparam!.Chunk(4).Single(static line =>
                line[0] == (int)EActiveTaskList.DailyTask && CSVActiveTaskDailyLevel.Instance().GetItem(line[1])!.nType
                    == (int)ActiveTaskType.TYP_SHOP_BUY_TIMES)[2]);

        int Buy()
        {
            _demo.Send(ProtocolType.SC_GIFT_PACKAGE_REQ, new GiftPackageReq { nPackageID = row.id });
            _demo.Wait(ProtocolType.CS_GIFT_PACKAGE_RSP);
            return (int)_demo.Last<SCGiftPackgeAsset>(ProtocolType.SC_GIFT_PACKAGE).giftItems!
                .Single(offer => offer.nPackageID == row.id).BoughtCount;
        }
    }

    [Fact]
    public void ACodeOpensItsGiftOnceAlsoAfterARestart()
    {
        Assert.Equal(-1, Redeem("NONSENSE"));
        Assert.Equal(0, Redeem(" lantern "));
        var gift = _demo.Last<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail![^1];
        Assert.Equal((7, 100), (gift.iFormIndex, gift.attachments![0].iCount));

        _host.Restart();
        using var back = GameClient.Enter(_host, "demo");
        Assert.Equal(-2, Redeem("LANTERN", back));

        int Redeem(string code, GameClient? client = null)
        {
            (client ?? _demo).Send(ProtocolType.CS_REDEEM, new GameEvent { strparam = [code] });
            return (client ?? _demo).Wait(EGameEvent.GE_ShopRedeem).intparam![0];
        }
    }

    [Fact]
    public void TheDaysBooksGrowDearerAndATicketPaysForThemAll()
    {
        using var early = GameClient.Enter(_host, "early");
        early.Command("give 5 0 2000");
        early.Command("give 53 0 1");
        early.Send(ProtocolType.CS_SMARKET_INFO, Crate);
        var before = early.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO);
        Assert.Equal((5, false), (before.market!.items!.Count, before.iOpenSmarketIds!.Contains(Crate)));

        Assert.Equal([0, 300, 300, 400], Enumerable.Range(0, 4).Select(_ => BuyAll()));
        early.Command("time 24");
        early.Send(ProtocolType.CS_SMARKET_INFO, Crate);
        early.Wait(ProtocolType.SC_SMARKET_INFO);
        Assert.Equal(200, BuyAll());

        int Held() => early.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).money;

        int BuyAll()
        {
            var money = Held();
            early.Send(ProtocolType.CS_SMARKET_BUY_ALL, Crate);
            Assert.Equal(2, early.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.iTriggerType);
            return money - Held();
        }
    }

    [Fact]
    public void WhatIsSoldForMoneyStaysShutUntilADeveloperOpensIt()
    {
        const int Shared = 6, Price = 10, FirstStep = 10;
        Assert.Null(Bags().list);
        _demo.Command("bags on");
        Assert.Equal([0, 0], Counts(_demo.Wait<SCCashGiftBagList>(ProtocolType.SC_CASH_GIFT_BAG_INFO)));

        var before = Money;
        _demo.Command($"pay {Price} {Shared}");
        Assert.Equal([1, 1], Counts(_demo.Wait<SCCashGiftBagList>(ProtocolType.SC_CASH_GIFT_BAG_INFO)));
        Assert.Equal(before + 800, Money);
        _demo.Command($"pay {Price} {Shared}");
        _demo.Wait(EGameEvent.GE_PopMessageBox);

        // The region's next step is still far.
        var step = TestTables.With(() => CSVPhaseReward.Instance().m_kItems.Values
            .First(static row => row.nType == 4 && row.nRelatingValue == Shared && row.nLimit == FirstStep).id);
        _demo.Send(ProtocolType.CS_CASH_GIFT_GET_REWARD, Shared, step);
        _demo.Wait(EGameEvent.GE_PopMessageBox);
        Assert.Equal(before + 800, Money);

        // One bag is for those who win in the arena, for a day.
        const int Winners = 8;
        _demo.Command($"pay 9 {Winners}");
        _demo.Wait(EGameEvent.GE_PopMessageBox);
        _host.As(_demo, static turn => turn.Did(DeedKind.Won, (int)EBattleType.EBT_Arena_PVE));
        Assert.Equal((uint)Winners, _demo.Wait<GameEvent>(ProtocolType.CS_CASH_GIFT_BAG_TIME_LIMIT_INFO).uintparam![0]);
        _demo.Command($"pay 9 {Winners}");
        _demo.Wait(ProtocolType.SC_NORMAL_REWARD_INFO);

        SCCashGiftBagList Bags()
        {
            _demo.Send(ProtocolType.CS_CASH_GIFT_BAG_QUERY);
            return _demo.Wait<SCCashGiftBagList>(ProtocolType.SC_CASH_GIFT_BAG_INFO);
        }

        static int[] Counts(SCCashGiftBagList bags) =>
            bags.list!.Find(bag => bag.id == Shared) is { } bag ? [bag.buyCount, bag.iRegionBuyCount] : [];
    }

    [Fact]
    public void WhatTheRegionBuysTogetherOpensAChestForEverybody()
    {
        const int Shared = 6, Price = 10, Neighbours = 10;
        using var host = TestHost.Start(static options => options with { Bots = Neighbours });
        using var demo = GameClient.Enter(host, "demo");
        demo.Command("bags on");
        host.As(demo, static turn => turn.World.Players.Bots.ToList()
            .ForEach(bot => CashBags.Book(turn.For(bot), CSVShopMoney.Instance().GetItem(Price)!, Shared)));
        var step = TestTables.With(static () => CSVPhaseReward.Instance().m_kItems.Values
            .First(static row => row is { nType: 4, nRelatingValue: Shared, nLimit: Neighbours }).id);

        demo.Send(ProtocolType.CS_CASH_GIFT_GET_REWARD, Shared, step);
        demo.Wait(ProtocolType.SC_NORMAL_REWARD_INFO);
        var bag = demo.Wait<SCCashGiftBagList>(ProtocolType.SC_CASH_GIFT_BAG_INFO).list!.Find(static bag => bag.id == Shared)!;
        Assert.Equal((Neighbours, 0, 1), (bag.iRegionBuyCount, bag.buyCount, bag.iRewardRecord));
        demo.Send(ProtocolType.CS_CASH_GIFT_GET_REWARD, Shared, step);
        demo.Wait(EGameEvent.GE_PopMessageBox);
    }

    [Fact]
    public void GoodsThatChangedMeanwhileArentSoldUnseen()
    {
        _demo.Send(ProtocolType.CS_SMARKET_INFO, 1);
        _demo.Wait(ProtocolType.SC_SMARKET_INFO);
        var before = Money;
        _demo.Command("time 12");
        _demo.Send(ProtocolType.CS_SMARKET_BUY, 1, 0);
        Assert.Equal(1, _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.iTriggerType);
        Assert.Equal(before, Money);

        // A player who wanted to pay for new goods already has them.
        _demo.Command("time 12");
        _demo.Send(ProtocolType.CS_SMARKET_REFRESH, 1, 0);
        _demo.Wait(ProtocolType.SC_SMARKET_INFO);
        Assert.Equal(before, Money);

        _demo.Send(ProtocolType.CS_SMARKET_BUY, 1, 0);
        _demo.Wait(ProtocolType.SC_SMARKET_BUY);
    }

    [Fact]
    public void LimitsOfTheDayEndAtMidnight()
    {
        _demo.Send(ProtocolType.CS_REQ_SHOP_BUY, 1, 3);
        _demo.Wait(EGameEvent.GE_ShopGameGoods);
        _host.Restart();
        using var back = GameClient.Enter(_host, "demo");
        Assert.Equal([1], back.Last<GameEvent>(ProtocolType.SC_RSP_SHOP_BUY).intparam!);
        back.Command("time 24");
        Assert.Empty(back.Wait<GameEvent>(ProtocolType.SC_RSP_SHOP_BUY).intparam ?? []);
    }

    /// <summary>Nobody gets richer by buying, opening and taking apart.</summary>
    [Fact]
    public void DiamondsBuyNothingThatTurnsIntoMoreDiamonds() => TestTables.With(() =>
    {
        var sold = CSVShop.Instance().m_kItems.Values
            .Select(static row => (Price: row.nPrice, Kind: (ERewardType)row.nType, Id: row.nSubType, Count: row.nCount))
            .Concat(CSVSMarketItem.Instance().m_kItems.Values.Where(static row => row.nPriceClass == (int)ERewardType.RT_Money)
                .Select(static row => (
                    Price: row.nPriceCount, Kind: (ERewardType)row.nItemClass,
                    Id: int.Parse(row.nItemType.Split(' ')[0], CultureInfo.InvariantCulture), Count: row.nItemCount)))
            .Concat(CSVGiftPackage.Instance().m_kItems.Values.SelectMany(static row =>
                new[]
                {
                    row.strRewardType1, row.strRewardType2, row.strRewardType3,
                    row.strRewardType4, row.strRewardType5, row.strRewardType6,
                }
                    .Where(static text => text != "null").Select(RewardText.Read)
                    .Select(reward => (Price: row.nPrice, reward.Kind, Id: reward.Parameters[0], reward.Count))));
        Assert.All(sold, static goods => Assert.True(Worth(goods.Kind, goods.Id) * goods.Count <= goods.Price, $"{goods}"));
        return 0;

        static int Worth(ERewardType kind, int id) => kind switch
        {
            ERewardType.RT_Money => 1,
            ERewardType.RT_Avatar =>
                RewardText.Read(CSVAvatar.Instance().GetItem(id)!.strDecomposeReward) is { Kind: ERewardType.RT_Money } back
                    ? back.Count : 0,
            ERewardType.RG_COMMON_BOX => int.MaxValue,
            _ => 0,
        };
    });

    /// <summary>A player who buys silk and has a look sewn of it pays no more than one who takes it ready-made.</summary>
    [Fact]
    public void ALookOfBoughtSilkIsNoDearerThanAReadyOne() => TestTables.With(static () =>
    {
        var goods = CSVSMarketItem.Instance().m_kItems.Values;
        var looks = goods.Where(static row => row.nItemClass == (int)ERewardType.RG_CARD_SKIN).ToLookup(IsForDiamonds);
        Assert.NotEmpty(looks[false]);
        Assert.All(looks[false], sewn =>
        {
            var silk = goods.Where(IsForDiamonds)
                .Where(row => row.nItemClass == sewn.nPriceClass && row.nItemType == $"{sewn.nPriceType}")
                .Min(static row => row.nPriceCount / (double)row.nItemCount);
            var ready = looks[true].Single(look => look.nItemType == sewn.nItemType);
            Assert.InRange(silk * sewn.nPriceCount, 0, ready.nPriceCount);
        });
        return 0;

        static bool IsForDiamonds(CSVSMarketItem.Item row) => row.nPriceClass == (int)ERewardType.RT_Money;
    });

    /// <summary>The shop sells heavenly tickets for diamonds: what they buy mustn't be cheaper that way.</summary>
    [Fact]
    public void TicketsAreNoShortcut() => TestTables.With(() =>
    {
        const int TicketDraw = 200;
        var shop = CSVShop.Instance().m_kItems.Values;
        var ticket = PriceOf(ERewardType.RT_GodTicket);
        var aDraw = CSVLotteryType.Instance().GetItem(TicketDraw)!.nResCount * ticket;
        Assert.All(
            CSVSMarketItem.Instance().m_kItems.Values.Where(static row => row.nPriceClass == (int)ERewardType.RT_GodTicket),
            row => Assert.True(
                row.nPriceCount * ticket >= row.nItemCount
                    * (row.nItemClass == (int)ERewardType.RT_Card ? aDraw : PriceOf((ERewardType)row.nItemClass)),
                $"{row.id}"));
        return 0;

        float PriceOf(ERewardType kind) =>
            shop.Where(row => row.nType == (int)kind).Min(static row => row.nPrice / (float)row.nCount);
    });
}
