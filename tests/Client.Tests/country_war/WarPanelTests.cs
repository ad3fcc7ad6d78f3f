using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.country_war;

public sealed class WarPanelTests : WarMapTest
{
    [Fact]
    public void ResourcesBuildUpTheWallOfTheCityWhereThePlayerIs()
    {
        var map = OpenMap();
        var (wood, wall) = (War.getMyselfInfo()!.resource![1], Wall());
        Tap($"Label{Home}");
        Tap(nameof(UICupCountryCityItem.m_kBtnZhuCheng));
        Tap(nameof(UICupCountryZhuChengSelect.m_kBtnAdd));
        Assert.Contains("Choose a resource first.", Texts());

        // Grain doesn't help this city.
        Tap("m_kUsedRes[2]");
        Tap("m_kUsedRes[1]");
        Tap(nameof(UICupCountryZhuChengSelect.m_kBtnAdd));
        var form = Scenes.All<UICupCountryZhuChengSelect>().Single(static panel => panel.Owner.ActiveInScene);
        Assert.Equal(("1,000", "200", ""),
            (form.m_kIncreaseChengFang.text, form.m_kZhuChengRes[1].text, form.m_kZhuChengRes[2].text));
        Tap("UICupCountryZhuChengSelect.m_kBtnZhuCheng");
        Assert.Contains("Spend 200 wood to fortify the city?", Asked());
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal((wood - 200, wall + 1000, false), (War.getMyselfInfo()!.resource![1], Wall(), form.Owner.Active));

        // The form for a city where he isn't any more would pay for the wall of another. Beside another card it isn't needed.
        foreach (var leave in new Action[]
        {
            () => map.OnCitySelect(map.m_CityCloneDic[Foreign].Owner),
            () => map.OnRobberSelect(Foreign),
            static () => War.getMyselfInfo()!.city = 0,
        })
        {
            map.m_CityCloneDic[Home].OnReopenZhuChengPanel(Home);
            Tick();
            Assert.True(form.Owner.Active);
            leave();
            Tick();
            Assert.False(form.Owner.Active);
        }

        War.getMyselfInfo()!.city = Home;
        Tap($"Label{Home}");
        Tap(nameof(UICupCountryCityItem.m_kBtnZhuCheng));
        Tick();
        Command("storm defend");
        Assert.True(Within(10, () => War.findCityByCityID(Home)!.faction != War.getMyselfFaction()));
        Tick();
        Assert.False(form.Owner.Active);
        Assert.True(UIFinger.CanTap(nameof(UICupCountryCityItem.m_kBtnFight)));
        Assert.False(UIFinger.CanTap(nameof(UICupCountryCityItem.m_kBtnZhuCheng)));

        static int Wall() => War.findCityByCityID(Home) is { } city ? city.chengfang + city.chengfangPend : 0;
    }

    [Fact]
    public void SuppliesAndRefillsAreBoughtOnTheMap()
    {
        var map = OpenMap();
        Tap(nameof(UICupCountryMyInfo.m_kBtnPay));
        var shop = map.m_kMyInfoPanel.Get<UICupCountryMyInfo>()!.m_kPayPanel;
        var (iron, price) = (War.getMyselfInfo()!.resource![0], shop.m_MoneyStall);
        Assert.Equal($"{price:N0}", shop.m_kBuyGiftNeedMoney.text);
        Tap(nameof(shop.m_kBtnBuyBingLi));
        Assert.Contains("Your troops are already full.", Texts());
        Tap(nameof(shop.m_kBtnBuyGift));
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal(iron + War.getGiftRes()[0], War.getMyselfInfo()!.resource![0]);
        Assert.Equal(($"{War.getBuyResCost(1):N0}", true), (shop.m_kBuyGiftNeedMoney.text, shop.m_MoneyStall > price));
        Scenes.All<UICupCountryPayTip>().ToList().ForEach(static tip => Scenes.Destroy(tip.Owner));
        Tap($"{nameof(UICupCountryPayPanel)}.{nameof(shop.m_kBtnClose)}");

        Tap(nameof(map.m_kBtnZhujun));
        var orders = map.m_kPanelZhujun;
        Tap(nameof(orders.m_kBtnConfirm));
        Assert.Equal(0, War.GetAutoBingliCount());
        Tap($"{nameof(UICupCountryZhuJun)}.{nameof(orders.m_kBtnAdd)}");
        Tap("m_kToggleBtns[2]");
        Assert.Equal(("1", $"{War.getBuyBlCostLC()}", "Refill when troops fall below 70%"),
            (orders.m_kLabZhuJunCount.text, orders.m_kLabNeedRice.text, orders.m_kLabStaticRes.text));
        Tap($"{nameof(UICupCountryZhuJun)}.{nameof(orders.m_kBtnConfirm)}");
        Assert.Equal((1, false), (War.GetAutoBingliCount(), orders.Owner.Active));

        // Other refills have to wait until these are cancelled; the limit is remembered.
        Tap(nameof(UICupCountryMyInfo.m_kBtnPay));
        Assert.Contains("Refills are ordered. Stop them now?", Asked());
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal(0, War.GetAutoBingliCount());
        Tap(nameof(map.m_kBtnZhujun));
        Assert.Equal([false, false, true], orders.m_kToggleBtns.Select(static box => box.value));
    }

    [Fact]
    public void TheKingFillsTheOfficesAndSpeaksForHisCountry()
    {
        OpenMap();
        Command("crown");
        Manager.ShowUI(FULLSCREENUI.UI_CupCountry_InternalAffairs, 0, 0);
        Settle();
        var page = Scenes.All<UICupCountryCountryInfo>().Single();
        Assert.Equal(("Demo (Ferry Bell)", "Support: 100%", "Vacant", false, true),
            (page.m_kLabKing.text, page.m_kLabKingRate.text, page.m_kLabCommander.text, page.m_kBtnImpeach.Active,
                page.m_kBtnEditDeclare.Active));

        Tap(nameof(page.m_kBtnAppointCommander));
        Settle();
        var rows = Scenes.All<UICupCountryAppointOfficerItem>().Where(static row => row.Owner.ActiveInScene).ToList();
        var chosen = rows[0].m_kLabName.text;
        Assert.NotEqual("Demo", chosen);
        Tap($"{nameof(UICupCountryAppointOfficerItem)}[0].{nameof(UICupCountryAppointOfficerItem.m_kBtn)}");
        Assert.Contains("Appoint this player as Marshal?", Asked());
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.StartsWith(chosen + " (", page.m_kLabCommander.text, StringComparison.Ordinal);
        Assert.Equal("Remove", page.m_kLabAppointCommander.text.Trim());

        Tap(nameof(page.m_kBtnEditDeclare));
        page.m_kPanelEditDeclare.m_kLabInputDeclare.value = "To the [river]!";
        Tap(nameof(UICupCountryEditDeclare.m_nBtnConfirm));
        Assert.True(page.m_kPanelEditDeclare.Owner.Active);

        // Enter sends it.
        var field = page.m_kPanelEditDeclare.m_kLabInputDeclare;
        (field.value, field.Focused) = ("Who's for the river?", true);
        GameLoop.Input.KeyDown(Key.Enter);
        GameLoop.Input.KeyUp(Key.Enter);
        Settle();
        Assert.Equal("Who's for the river?", page.m_kLabDeclare.text);

        // The list for the next office has taken that in.
        Tap(nameof(page.m_kBtnAppointMiniser));
        Settle();
        Assert.DoesNotContain(chosen, Scenes.All<UICupCountryAppointOfficerItem>().Where(static row => row.Owner.ActiveInScene)
            .Select(static row => row.m_kLabName.text));
    }

    [Fact]
    public void TheRunningEventAndWaitingGiftsLieOpenAndPushTheOthersDown()
    {
        OpenMap();
        Manager.ShowUI(FULLSCREENUI.UI_CupCountry_InternalAffairs, 0, 0);
        Settle();
        Tap("UICommoneWindow1Item[1].m_kLabTitle");
        var events = new GameEvent { intparam = [1, 2, 1, 2, 1, 0, 3, 0, 0], uintparam = [5] };
        Receive(ProtocolType.CC_QUERY_EVENT + 3, events);
        Tick(1, 0.02f);
        Receive(ProtocolType.CC_QUERY_EVENT + 3, events);
        Settle();
        var rows = Scenes.All<UICupCountryFocusEventItem>().Where(static row => row.Owner.ActiveInScene).ToList();
        Assert.Equal(["[aaaaaa]00:05~00:15[-]", "00:20~00:28", "[aaaaaa]00:34~00:44[-]"],
            rows.Select(static row => row.m_kLBTime.text));
        Assert.Equal([true, true, false], rows.Select(static row => row.IsOpen));
        Assert.Equal("Every city yields twice as much, Coalmere four times. Any siege, raid or wall while it lasts earns the gift.", rows[1].m_kMessage.text);
        var heights = rows.ConvertAll(static row => row.Transform.LocalPosition.Y);
        Assert.Equal(rows[1].m_kBgMessage.height - rows[0].m_kBgMessage.height, heights[1] - heights[2] - (heights[0] - heights[1]), 1f);

        // Two rewards close up; the button is there for what waits to be claimed.
        Assert.Equal((true, "Claim"), (rows[0].m_kBtnReceive.ActiveInScene, rows[0].m_kLbReceive.text));
        Receive(ProtocolType.CC_EVENT_REWARD + 3, new GameEvent { intparam = [1] });
        Assert.Equal(("Claimed", true), (rows[0].m_kLbReceive.text, rows[0].m_kReceivedTex.Active));

        // A raid's story covers the events while they change.
        Settle();
        Receive(ProtocolType.CC_RAO_XI_TALK + 3, new GameEvent { intparam = [1, 1, 2, 3] });
        Receive(ProtocolType.CC_QUERY_EVENT + 3, new GameEvent { intparam = [1, 2, 0, 2, 2, 0, 3, 1, 0], uintparam = [5, 6] });
        Settle();
        Receive(ProtocolType.CC_RAO_XI_TALK + 3, new GameEvent { intparam = [0] });
        Settle();
        Assert.Equal([false, false, true], rows.Select(static row => row.IsOpen));

        // Between two events the last one stays open, for its gift.
        Receive(ProtocolType.CC_QUERY_EVENT + 3, new GameEvent { intparam = [1, 2, 1, 2, 0, 0, 3, 0, 0], uintparam = [5] });
        Settle();
        Assert.Equal([true, false, false], rows.Select(static row => row.IsOpen));
    }

    [Fact]
    public void ASeasonsRewardIsAddedUpAndCanBeReadAgain()
    {
        Enter("end");
        War.m_rewardInfo = new CCFinalRewardInfo { selfZhangong = -1000, selfTopRank = -1, selfJunjie = 2 };
        var screen = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_CupCountry_End", true, false)!.Get<UICupCountryEnd>()!;
        screen.Init();
        Settle();
        Assert.Equal(("Your season", "Not in the top 20", true),
            (screen.m_kLbBtnReceive.text, screen.m_kRanking.text, screen.m_kTexReceived.Active));

        Tap(nameof(screen.m_kBtnReceive));
        var (tally, cities) = (screen.m_kReward, War.findMyFactionCitysID());
        Assert.Equal(("[fedc6f]1,000", "[fedc6f]200", "=[fedc6f]1,200", cities.Count + 1),
            (tally.m_kZhanGong.text, tally.m_kRankingReward.text, tally.m_kTotalZhanGong1.text,
                tally.m_kRewardCoeffLabels.Count));
        Tick(700, 0.02f);
        Assert.True(tally.showAllFlag);
        var merit = (int)((1 + cities.Sum(static city => CSVCupCountryCitys.Instance().GetItem(city)!.dRewardCoeff)) * 1200);
        Assert.Equal((merit, $": [fedc6f]{(int)(War.GetCupCountryConf()!.dZGRewardRetio * merit):N0}[-]"),
            (tally.m_totalZhanGong2, tally.m_kRewards.text));
    }
}
