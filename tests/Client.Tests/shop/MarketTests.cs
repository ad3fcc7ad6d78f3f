using System.Globalization;
using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.shop;

public sealed class MarketTests : MainScreenTest
{
    private const int NightMarket = 1, DispatchShop = 3, ArenaShop = 5, Tailor = 10, MeritStore = 11;

    private static UISMarketNew Market => Window<UISMarketNew>(FULLSCREENUI.UI_SMarket);

    private static List<UISMarketItemSmall> Goods =>
    [
        .. Market.Owner.GetAllBelow<UISMarketItemSmall>().Where(static item => item.Owner.ActiveInScene)
            .OrderByDescending(static item => item.Transform.Position.Y).ThenBy(static item => item.Transform.Position.X),
    ];

    [Fact]
    public void GoodsAreSoldOnceAndTheKeeperThanks()
    {
        Open(NightMarket);
        var market = SYSSMarket.Instance().GetSMarket()!.market!;
        Assert.Equal(market.items!.Select(static item => Name(item.iCsvId)), Goods.Select(static item => item.m_kLabName.text));
        Assert.Equal("New goods at 9, 12, 18 and 21", Market.m_kLabRefreshTime.text);
        Assert.Equal(["Left: 1", "Left: 1", "Left: 0"], Goods.Take(3).Select(static item => item.m_kLabRemain.text));

        var (before, price) =
            (SYSInfoSystem.Instance().GetMoney(), CSVSMarketItem.Instance().GetItem(market.items![0].iCsvId)!.nPriceCount);
        Tap("UISMarketItemSmall[0].m_kLabName");
        Settle();
        Tap("BuyOffered");
        Settle();
        Assert.Equal((before - price, "Left: 0"), (SYSInfoSystem.Instance().GetMoney(), Goods[0].m_kLabRemain.text));
        Assert.Contains(Scenes.All<UINPCTalk>().Single().m_kLabContent.text,
            CSVSMarket.Instance().GetItem(NightMarket)!.strPsContent.Split('|'));
    }

    [Fact]
    public void ARefreshBringsOtherGoodsAndTheListShowsEachKindOnce()
    {
        Open(MeritStore);
        Assert.Contains("Merit left: [fed655]", Market.m_kLabResCount.text);
        var before = SYSInfoSystem.Instance().GetMoney();
        Tap("m_kListButton[0]");
        Settle();
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal(before - 20, SYSInfoSystem.Instance().GetMoney());
        Assert.Equal("Left: 1", Goods[2].m_kLabRemain.text);

        Tap("m_kListButton[2]");
        Settle();
        var kinds = Market.getItemList(false);
        Assert.Distinct(kinds.Select(static id => CSVSMarketItem.Instance().GetItem(id)!)
            .Select(static row => (row.nItemClass, RewardText.IsThing((ERewardType)row.nItemClass) ? row.nItemType : "")));
        Assert.True(kinds.Count > 8);
        Assert.DoesNotContain(CSVSMarketItem.Instance().m_kItems.Values, static row => row.strDesc.Contains('{'));
        Assert.False(Market.m_kDragPanel.mAllItemInView);
        Tap("m_kClostBtn");
        Assert.True(Manager.IsUIOpen(FULLSCREENUI.UI_SMarket, true));
        Tap("m_kClostBtn");
        Settle();
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_SMarket, true));
    }

    [Fact]
    public void WhatSomeGoodsAskForStandsBesideTheMarketsOwnCurrency()
    {
        Open(DispatchShop);
        var place = SYSSMarket.Instance().GetSMarket()!.market!.items!.FindIndex(static item =>
            CSVSMarketItem.Instance().GetItem(item.iCsvId)!.nPriceClass == (int)ERewardType.RT_TechPower);
        var (before, price) = (SYSInfoSystem.Instance().GetResourceNum(ERewardType.RT_TechPower, 0), Goods[place].m_kLabPrice.text);
        Assert.Equal([$"[fed655]{before:N0}[-]"], Stocks());

        Tap($"UISMarketItemSmall[{place}].m_kLabName");
        Settle();
        Tap("BuyOffered");
        Settle();
        Assert.Equal([$"[fed655]{before - int.Parse(price, NumberStyles.Number, CultureInfo.InvariantCulture):N0}[-]"], Stocks());
    }

    /// <summary>Nobody saves up for what he can't have.</summary>
    [Fact]
    public void WhoCannotHaveTheGoodsIsNotSentForMoney()
    {
        Open(Tailor);
        PlayerData.Instance().GetDataObject<SCDataMyAssets>(DataTypeIndex.DTI_Base_Assets)!.money = 0;
        Goods.First(static item => item.m_kLabRemain.text == "OWNED").OnBuyItem();
        Settle();
        Assert.Contains(ConstString.Lan("Store_OwnedAlready"), Texts());
        Assert.DoesNotContain("Where to find it", Texts());
    }

    [Fact]
    public void NothingStandsBesideACurrencyThatPaysForAllGoods()
    {
        Open(ArenaShop);
        Assert.Empty(Stocks());
    }

    [Fact]
    public void ATabLeadsToItsMarket()
    {
        Open(NightMarket);
        var tabs = SYSSMarket.Instance().GetSmarketList();
        Tap("UISMarketPanelItem[2].m_kTexNormalBg");
        Settle();
        Assert.Equal(tabs[2], SYSSMarket.Instance().GetSMarketID());
        Assert.True(Market.m_kObjRightArrow.Active);
        Assert.False(Market.m_kObjLeftArrow.Active);
    }

    private static IEnumerable<string> Stocks() => Market.m_kGridStock.Owner.GetAllBelow<UICost>()
        .Where(static stock => stock.Owner.ActiveInScene).Select(static stock => stock.m_kCostAmount.text);

    private static string Name(int goods)
    {
        var row = CSVSMarketItem.Instance().GetItem(goods)!;
        var thing = SYSInfoSystem.Instance().FormatReward(row.nItemClass, row.nItemType, row.nItemCount);
        return SYSInfoSystem.Instance().GetResourceName(thing.eType, thing.kParam.FirstOrDefault(), 0, 0);
    }

    private void Open(int market)
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_SMarket, market, 0);
        Settle();
    }
}
