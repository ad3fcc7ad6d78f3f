using System.Numerics;
using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;
using static Client.EStoreType;

namespace Client.Tests.shop;

public sealed class StoreTests : MainScreenTest
{
    private const int LuckyCoin = 77;

    /// <summary>Five to a pack.</summary>
    private const int Flyer = 69;

    private static UIStore Store => Window<UIStore>(FULLSCREENUI.UI_SHOP);

    private static List<UIStoreItem> Goods => Store.m_kListStore.FindAll(static item => item.Owner.Active);

    private static UIBuyPluralGoods Several => Window<UIBuyPluralGoods>(FULLSCREENUI.UI_BuyPluralGoods);

    private static int Diamonds => SYSInfoSystem.Instance().GetMoney();

    [Fact]
    public void LimitedGoodsAreSoldRowByRowUntilNoneIsLeft()
    {
        OpenStore(EST_Resource);
        Assert.Equal(["Diamonds", "Resources", "Skins", "Redeem Code"],
            Store.m_kListTitleData.Values.Select(static tab => tab.strName));
        Assert.Equal(("Orders", "50", "[fedc6f]Today: 0/4[-]"), Shown(Goods[0]));

        var before = Diamonds;
        foreach (var (bought, next) in new[] { (1, "100"), (2, "150"), (3, "200"), (4, "200") })
        {
            BuyFirst();
            Assert.Equal((next, bought < 4), (Goods[0].m_kLabPrice.text, Goods[0].m_bEnable));
        }

        Assert.Equal(before - 500, Diamonds);
        Assert.Equal("Today: 4/4", Goods[0].m_kLabResNotice.text);
        Assert.True(Goods[0].m_kSoldOut.Active);
        Tap("UIStoreItem[0].m_kBoxcollider");
        Assert.DoesNotContain(Scenes.All<UITipBuyGoods>(), static tip => tip.Owner.ActiveInScene);
    }

    [Fact]
    public void TheFirstWideCardBeginsWithinTheList()
    {
        OpenStore(EST_Diamond);
        var place = Goods[0].Transform.ToWorld * Store.m_kGoods.Transform.ToLocal;
        var list = Store.m_kGoods.ShiftedClipArea;
        Assert.InRange(place.Translation.X - Store.m_kGrid.CellWidth / 2, list.X - list.Z / 2, list.X);
    }

    /// <summary>Its maps stay on the screen, whatever opens over them.</summary>
    [Theory]
    [InlineData(0, EST_Diamond)]
    [InlineData(2, EST_Resource)]
    public void WhatIsShortOnTheDispatchIsBoughtInFrontOfIt(int counter, EStoreType page)
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Dispatch, 0, 0);
        Settle();
        var dispatch = Manager.GetUIObject(FULLSCREENUI.UI_Dispatch)!;
        UITouchCamera.Deliver(dispatch.GetAllBelow<UIResItem>().ElementAt(counter).m_kBtnAdd, "OnClick");
        Settle();
        Assert.Equal(page, Store.m_eStoreType);
        Assert.True(Manager.GetDepth(Store.Owner) > Manager.GetDepth(dispatch));
    }

    [Fact]
    public void GoodsWaitForThePowerThatTheyNeed()
    {
        Play("early");
        Assert.False(IsSold("Challenge Chance"));
        ((ReservedDataAsset)PlayerData.Instance().GetDataObject(DataTypeIndex.DTI_Reserved)!)
            .Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = 12_600;
        Assert.True(IsSold("Challenge Chance"));

        static bool IsSold(string name)
        {
            Manager.ShowUI(FULLSCREENUI.UI_SHOP, (int)EST_Resource, 0);
            Settle();
            var isSold = Goods.Exists(item => item.m_kLabResName.text == name);
            Manager.CloseUI(FULLSCREENUI.UI_SHOP);
            return isSold;
        }
    }

    /// <summary>Otherwise he would be sent there in vain.</summary>
    [Theory]
    [InlineData("early")]
    [InlineData("demo")]
    public void WhoeverIsShownTheWayToTheStoreFindsTheThingThere(string account)
    {
        Play(account);
        var offered = CSVShop.Instance().m_kItems.Values.Where(UIStore.Offers).ToList();
        var ways = CSVResources.Instance().m_kItems.Values.SelectMany(
            static thing => SYSInfoSystem.Instance().GetResSourceList(thing.nType, thing.nSubType)
                .Where(static way => way.uiType == FULLSCREENUI.UI_SHOP), static (thing, way) => (thing, way)).ToList();
        Assert.All(ways, entry => Assert.Equal(entry.way.bLimitSysOpened, offered.Exists(row =>
            row.nType == entry.thing.nType && (entry.thing.nSubType == 0 || row.nSubType == entry.thing.nSubType))));
        Assert.Contains(ways, static entry => entry.way.bLimitSysOpened);
    }

    [Fact]
    public void SeveralPiecesAreBoughtAtOnce()
    {
        OpenStore(EST_Resource);
        var place = Goods.FindIndex(static item => item.m_kLabResName.text == "Legacy Scroll");
        Goods[place].OnClick();
        Settle();
        Assert.Equal(("Legacy Scroll", 1, "100"),
            (Several.m_kLabGoodsName.text, Several.m_nBuyCount, Several.m_kLabNeedPrice.text));

        Assert.Contains("Legacy", Several.m_kLabGoodsUse.text, StringComparison.Ordinal);

        Tap("m_kBtnAddTen");
        Tap("m_kBtnDelOne");
        Tap("m_kBtnAddOne");
        Assert.Equal("1,100", Several.m_kLabNeedPrice.text);
        Tap("m_kBtnDelTen");
        Tap("m_kBtnAddOne");
        var (diamonds, scrolls) = (Diamonds, Scrolls());
        Tap("UIBuyPluralGoods.m_kComBtnOK");
        Settle();
        Assert.Equal((diamonds - 200, scrolls + 2), (Diamonds, Scrolls()));
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_BuyPluralGoods, true));

        static long Scrolls() => SYSInfoSystem.Instance().GetResourceNum(ERewardType.RT_SmritiReel, 0);
    }

    [Fact]
    public void TheDialogBeginsWithWhatIsMissing()
    {
        OpenStore(EST_Resource);
        var owned = SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_NORMAL, LuckyCoin);
        foreach (var (needed, shown) in new[] { (owned + 2, 2), (owned, 0), (owned - 1, owned - 1), (0, 1) })
        {
            Manager.ShowBuyGoodsUI(null, ERewardType.RG_NORMAL, LuckyCoin, needed);
            Assert.Equal(shown, Several.m_nBuyCount);
            if (shown == 0)
            {
                Tap("UIBuyPluralGoods.m_kComBtnOK");
                Settle();
                Assert.Equal(owned, SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_NORMAL, LuckyCoin));
            }
        }

        owned = SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_NORMAL, Flyer);
        foreach (var (missing, packs) in new[] { (5, 1), (6, 2), (10, 2) })
        {
            Manager.ShowBuyGoodsUI(null, ERewardType.RG_NORMAL, Flyer, owned + missing);
            Assert.Equal(packs, Several.m_nBuyCount);
        }

        Tap("UIBuyPluralGoods.m_kComBtnOK");
        Settle();
        Assert.Equal(owned + 10, SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_NORMAL, Flyer));
    }

    [Fact]
    public void ASkinOfTheStoreIsBoughtWhereItHangsAndOnce()
    {
        Play("early");
        Command($"give {(int)ERewardType.RT_Money} 0 5000");
        Settle();
        Tap("m_kBtnClose");
        Manager.ShowUI(FULLSCREENUI.UI_SHOP, (int)EST_Skin, 0);
        Settle();
        var skins = Store.m_kSkinShop.Get<UIStoreSkins>()!.m_kListItem;
        Assert.Equal([true, false, false, true], skins.Select(static skin => skin.m_kBtnBuy.Active));
        var diamonds = Diamonds;
        Tap("UIStoreSkin[0].m_kBtnBuy");
        Assert.Contains(Texts(), text => text.Contains($"{skins[0].m_kLabName.text} for 1,280 Diamonds"));
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal((1, diamonds - 1280), (SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_CARD_SKIN, 801), Diamonds));

        SYSShopSystem.Instance().Buy(SYSShopSystem.Instance().GetShopCSVItemByRewardType(ERewardType.RG_CARD_SKIN, 801)!, 1);
        Settle();
        Assert.Equal((false, diamonds - 1280), (skins[0].m_kBtnBuy.Active, Diamonds));

        // A tip elsewhere leads to another tab of the open store.
        Manager.ShowUI(FULLSCREENUI.UI_SHOP, (int)EST_Resource, 0);
        Settle();
        Assert.Equal(EST_Resource, Store.m_eStoreType);
    }

    [Fact]
    public void BagsForMoneyAreShownAndPaidElsewhere()
    {
        const int Korea = 600;
        Play("demo");
        Game.GetSdk()!.Data.ChannelType = Korea;
        Command("bags on");
        Manager.ShowUI(FULLSCREENUI.UI_SHOP, (int)EST_CashGiftBag, 0);
        Settle();
        Assert.Equal(EST_CashGiftBag, Store.m_eStoreType);
        Assert.Equal(
            ["Morning Sack", "Lantern Feast", "Marshal's Chest", "Trial Crate", "Welcome Back", "Winner's Purse"],
            Goods.Select(static bag => bag.m_kLabGiftName.text));
        Assert.Equal(
            ("6", "Was $12", "Today: 0/1"),
            (Goods[0].m_kLabPrice.text, Goods[0].m_kLabOriginalPrice.text, Goods[0].m_kLabPurchaseLimitation.text));
        Assert.Equal("Win in the arena", Goods[5].m_kLabCountdown.text);

        var before = Diamonds;
        Tap("UIStoreItem[0].m_kBoxcollider");
        Settle();
        Tap("BuyOffered");
        Settle();
        Assert.Contains(ConstString.Lan("Payment_None"), Texts());
        Assert.Equal(before, Diamonds);

        Command("pay 8 1");
        Settle();
        Assert.False(Goods[0].m_bEnable);
    }

    [Fact]
    public void AMonthCardTellsWhatItBringsAndThenItsDays()
    {
        const int Activity = 9014, Card = 7;
        Play("demo");
        Game.GetSdk()!.Data.ChannelType = 0;
        CSVActivity.Instance().m_kItems[Activity] = new CSVActivity.Item
        {
            id = Activity,
            nType = (int)EActivityType.EAT_LunaCard,
            strParam1 = $"6|{Card}",
            nParam2 = 1,
            strGBBasePic = "UI/Bg/bg_Shop2_Tex",
        };
        Manager.ShowUI(FULLSCREENUI.UI_SHOP, (int)EST_Diamond, 0);
        Settle();
        Assert.Equal(6, Goods.Count);

        SYSActivitySystem.Instance().GetAcivity(Activity)!.SetOpen(true);
        Store.RefreshUI();
        Assert.Equal(("Ferry Season Ticket", true, "30"),
            (Goods[^1].m_kLabLunaName.text, Goods[^1].m_kObjPrice.Active, Goods[^1].m_kLabPrice.text));
        Assert.NotEmpty(Goods[^1].m_kGridLuna.Children);

        // Ten days and a half are left.
        var end = (long)UT_TimeSystem.Instance().GetServerTime() + 907200;
        var cards = new SCLunaCardAsset { kLunaCardDatas = [new() { bPaid = true, iActivityID = Activity, iCDEndTime = end }] };
        PlayerData.Instance().SetDataObject(DataTypeIndex.DTI_LunaCardAsset, cards);
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_LunaCardAsset);
        Settle();
        Assert.Equal(("10 days left", false), (Goods[^1].m_kLabLunaCardNotice.text, Goods[^1].m_kObjPrice.Active));
        Assert.True(Goods[^1].m_kLabLunaCardNotice.Owner.ActiveInScene);
    }

    [Fact]
    public void ACodeIsTypedAndItsGiftComesByMail()
    {
        OpenStore(EST_RedeemKey);
        var mails = SYSMailSystem.Instance().GetMails().Count;
        GameLoop.Input.Type("lantern");
        GameLoop.Input.KeyDown(Key.Enter);
        GameLoop.Input.KeyUp(Key.Enter);
        Settle();
        Assert.Contains(ConstString.Lan("ExchangeSuccess"), Texts());
        Assert.Equal(mails + 1, SYSMailSystem.Instance().GetMails().Count);
    }

    private static (string Name, string Price, string Limit) Shown(UIStoreItem item) =>
        (item.m_kLabResName.text, item.m_kLabPrice.text, item.m_kLabResNotice.text);

    /// <summary>The box with what he got comes late, over the question about what lies behind the button.</summary>
    [Theory]
    [InlineData(8, 0.5f)]
    [InlineData(20, 0.36f)]
    [InlineData(20, 0.66f)]
    public void ClicksThatGoOnAfterBuyBuyNothingElse(int framesEach, float lag)
    {
        OpenStore(EST_Resource);
        NetReciever.Lag = lag;
        try
        {
            // The second time the box is one that is shown again.
            foreach (var price in new[] { 50, 100 })
            {
                TapAndSettle("UIStoreItem[0].m_kBoxcollider");
                var before = Diamonds;
                ClickOn(UIFinger.Find("BuyOffered")!, framesEach);
                Settle();
                Assert.Equal(before - price, Diamonds);
                if (UIFinger.CanTap("UIRewardBox.m_kBtnClose"))
                {
                    TapAndSettle("UIRewardBox.m_kBtnClose");
                }

                Array.ForEach(Scenes.All<UITip>(), static tip => tip.CloseUI());
            }
        }
        finally
        {
            NetReciever.Lag = 0;
        }
    }

    /// <summary>Ten times in the same place, whatever comes there.</summary>
    private static void ClickOn(SceneObject button, int framesEach)
    {
        var place = UITouchCamera.main!.camera.WorldToScreen(button.Transform.Position).AsVector2();
        for (var clicks = 0; clicks < 10; clicks++)
        {
            GameLoop.Input.Press(place);
            Tick(2, 0.02f);
            GameLoop.Input.Release(place);
            Tick(framesEach - 2, 0.02f);
        }
    }

    private static void BuyFirst()
    {
        Tap("UIStoreItem[0].m_kBoxcollider");
        Settle();
        Tap("BuyOffered");
        Settle();
        foreach (var box in Scenes.All<UIRewardBox>())
        {
            Scenes.Destroy(box.Owner);
        }

        Settle();
    }

    private void OpenStore(EStoreType tab)
    {
        const int Desktop = 0;
        Play("demo");
        Game.GetSdk()!.Data.ChannelType = Desktop;
        Manager.ShowUI(FULLSCREENUI.UI_SHOP, (int)tab, 0);
        Settle();
        Assert.Equal(tab, Store.m_eStoreType);
    }
}
