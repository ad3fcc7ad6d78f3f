using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;
using static Client.ECardShopType;

namespace Client.Tests.draws;

public sealed class CardShopTests : MainScreenTest
{
    private const int RecruitingSeason = 104;

    private static UICardShop Shop => Window<UICardShop>(FULLSCREENUI.UI_CARD_SHOP);

    private static List<UICardShopListItem> Boards => Shop.m_kListCardShopItem.FindAll(static row => row.Owner.Active);

    private static int Generals => SYSCardSystem.Instance().GetAllCardGuid().Count;

    [Fact]
    public void ASingleDrawKeepsItsTimesAndEarnsFavour()
    {
        OpenShop(EST_NormalCard);
        Assert.Equal(Shop.SortBtn().Select(static tab => (int)tab), Shop.m_kDicData.Keys);
        Assert.Equal(["Recruit", "Fine Recruit"], Boards.Select(static board => board.m_kLabTitle.text));
        Assert.Equal("Diamond 2.5%   Gold 18%   Silver 50.5%", Boards[1].m_kLabOdds.text);
        var before = Generals;

        Tap("UICardShopListItem[1].m_kComButton1");
        Wait(1.2f);
        var window = Window<UILotteryCard>(FULLSCREENUI.UI_LOTTERY_CARD);
        var show = window.m_kUILotteryCardItem!;
        Assert.Equal(before, Generals);
        Tap("CardBack3");
        Wait(1);
        Assert.Equal((before + 1, 499, "1/100 "), (Generals, Held(ERewardType.RT_SilverCoin), window.m_kLabelGodValue2.text));
        Assert.Equal((115, false), (show.m_kSelectEffect.Transform.LocalPosition.X, show.m_kSingleCardPanel.Active));

        Wait(1);
        Tap("m_kBtnPanelGeneral");
        Assert.True(show.m_kSingleCardPanel.Active);
        Wait(1.3f);
        Assert.Null(UIFinger.Tap(show.m_kSpriteBigCardNew.GetBelow<UICard>()!.Owner));
        Wait(0.1f);
        Assert.True(window.m_kBtnLotteryAgain.Active && !show.m_kSingleCardPanel.Active);

        // Without a tally the next card can't be turned, and the player reads where there are more.
        ((SCDataMyAssets)PlayerData.Instance().GetDataObject(DataTypeIndex.DTI_Base_Assets)!).nSilverCoin = 0;
        Tap("m_kBtnLotteryAgain");
        Wait(1.2f);
        Tap("CardBack3");
        Settle();
        Assert.True(window.m_kBtnLotteryAgain.Active && !show.m_kLabHint.Active);
        Assert.Contains("Silver Tally", Sight.Describe(), StringComparison.Ordinal);
        Assert.Contains("Where to find it", Sight.Describe(), StringComparison.Ordinal);

        // Nor are others dealt, and once he has one he is told to turn one of those.
        UIFinger.Tap("UITip.m_kBtnClose");
        ((SCDataMyAssets)PlayerData.Instance().GetDataObject(DataTypeIndex.DTI_Base_Assets)!).nSilverCoin = 1;
        Wait(0.5f);
        Tap("m_kBtnLotteryAgain");
        Assert.True(window.m_kBtnLotteryAgain.Active && show.m_kLabHint.Active);
    }

    [Fact]
    public void ADrawThatTheServerRefusesCanBeTriedAgainAtOnce()
    {
        Play("early");
        Manager.ShowCardShopUI(EST_GodValue);
        Settle();
        var before = Generals;
        ((SCDataMyAssets)PlayerData.Instance().GetDataObject(DataTypeIndex.DTI_Base_Assets)!).godvalue = 1000;
        Tap("m_kGodValueBtnBuyOne");
        Wait(1.2f);
        Tap("CardBack3");
        Wait(0.2f);
        var window = Window<UILotteryCard>(FULLSCREENUI.UI_LOTTERY_CARD);
        Assert.Equal((before, true), (Generals, window.m_kBtnLotteryAgain.Active));

        Command($"give {(int)ERewardType.RT_GodValue} 0 100");
        Settle();
        Tap("m_kBtnClose");
        Settle();
        Tap("CardBack3");
        Wait(1);
        Assert.Equal(before + 1, Generals);
    }

    [Fact]
    public void TheBoardsTakeTheRoomOfAWideScreen()
    {
        OpenShop(EST_NormalCard);
        try
        {
            View.SetSize(1500, 640);
            Settle();
            Assert.Equal((1118, -303), Room());
        }
        finally
        {
            View.SetSize(1136, 640);
        }

        Settle();
        Assert.Equal((936, -212), Room());

        static (float, float) Room() => (Shop.m_kCardDragPanel.GetBelow<UIDrawPanel>()!.ClipArea.Z,
            Shop.m_kCardShowAnima.Transform.LocalPosition.X);
    }

    [Fact]
    public void AnotherTabBeginsAtItsFirstBoard()
    {
        OpenShop(EST_ValuableCard);
        var list = Shop.m_kCardDragPanel.GetBelow<UIScrollArea>()!;
        list.SetDragAmount(1, 0);
        Assert.True(list.Transform.LocalPosition.X < -100);
        Shop.OnChangeType((int)EST_NormalCard);
        Wait(2);
        Assert.Equal(0, list.Transform.LocalPosition.X);
    }

    [Fact]
    public void FiveCardsAreTurnedAndDrawnAgain()
    {
        OpenShop(EST_ValuableCard);
        var before = Generals;
        Tap("UICardShopListItem[0].m_kComButton2");
        Confirm(2);
        var five = Window<UIFiveCardsBack>(FULLSCREENUI.UI_FiveCards);
        Assert.All(five.m_Cards, static card => Assert.Equal(1, CSVCard.Instance().GetItem(card.cardId)!.nCountry));
        Assert.All(five.m_Cards, static card => Assert.NotEqual(0, SYSLotteryCard.Instance().GetLotteryNguidByCsvid(card.cardId)));

        // Space turns the cards, but pays for no others, however often or slowly it is hit.
        for (var i = 0; i < 20; i++)
        {
            UIGoKey.TapFront();
            Wait(i < 15 ? 0.2f : 1);
        }

        Assert.Empty(SYSLotteryCard.Instance().GetShowCards());
        Assert.Equal((495, true), (Held(ERewardType.RT_GoldCoin), five.m_kTxt_oneMore.Active));
        Tap("m_kBtn_LotteryMode");
        Wait(5);
        Assert.Equal((before + 10, 490, true), (Generals, Held(ERewardType.RT_GoldCoin), five.m_kTxt_openAll.Active));

        Tap("m_kBtn_LotteryMode");
        Wait(2.2f);
        Tap("m_kBtnChangeMode");
        Wait(0.5f);
        Assert.Equal("Recruit", Boards[0].m_kLabTitle.text);
    }

    [Fact]
    public void TheStoreDoesNotEndAReveal()
    {
        OpenShop(EST_ValuableCard);
        Tap("UICardShopListItem[0].m_kComButton1");
        Wait(1.2f);
        Tap("CardBack3");
        Wait(0.5f);
        LookIntoTheStore();
        Wait(2);
        Assert.True(Window<UILotteryCard>(FULLSCREENUI.UI_LOTTERY_CARD).m_kUILotteryCardItem!.m_kSingleCardPanel.Active);
        Manager.CloseUI(FULLSCREENUI.UI_LOTTERY_CARD);

        Tap("UICardShopListItem[0].m_kComButton2");
        Confirm(2);
        var five = Window<UIFiveCardsBack>(FULLSCREENUI.UI_FiveCards);
        Tap("m_kBtn_LotteryMode");
        Wait(2.2f);
        Tap("m_kBtn_LotteryMode");
        Wait(1);
        LookIntoTheStore();
        Wait(2);
        Assert.True(five.m_kTxt_openAll.Active && five.m_kBtn_LotteryMode.Active);
        Assert.Equal(SYSLotteryCard.Instance().GetShowCards(), five.m_Cards);

        static void LookIntoTheStore()
        {
            Tap("m_kBtnBuy");
            Wait(0.5f);
            Manager.CloseUI(FULLSCREENUI.UI_SHOP);
        }
    }

    [Fact]
    public void ADoubleClickOpensAllBoxesOfOneKind()
    {
        OpenShop(EST_CommonBox);
        var kinds = Kinds();
        DoubleClick("OpenAll");
        Assert.Equal(kinds - 1, Kinds());

        static int Kinds() => CSVTreasureBoxConf.Instance().m_kItems.Values.Count(static box => UICardShopBox.Held(box) > 0);
    }

    /// <summary>Only once, though after a lost connection the server tells of them, too.</summary>
    [Fact]
    public void FiveCardsThatWereLeftAreToldOnTheMainScreen()
    {
        OpenShop(EST_NormalCard);
        Tap("UICardShopListItem[1].m_kComButton2");
        Confirm(2);
        Manager.CloseUI(FULLSCREENUI.UI_FiveCards);
        Wait(0.5f);
        var left = SYSLotteryCard.Instance().GetShowCards().ConvertAll(static card => card.cardId);
        Assert.Equal(5, left.Count);
        Receive(ProtocolType.SC_GAME_EVENT, new GameEvent { eventtype = (int)EGameEvent.GE_LOTTERY_PROMPT, intparam = left });
        Manager.CloseUI(FULLSCREENUI.UI_CARD_SHOP);
        Wait(0.5f);
        Assert.Empty(SYSLotteryCard.Instance().GetShowCards());
        Assert.True(Within(5, static () => Scenes.All<UIRewardBox>().Any(static box => box.Owner.ActiveInScene)));
        var counts = left.CountBy(static id => id).Where(static same => same.Value > 1).Select(static same => $"x{same.Value}").Order();
        Assert.True(Within(5, () => Texts().Where(static text => text is ['x', >= '2' and <= '9']).Order().SequenceEqual(counts)),
            $"{string.Join(' ', left)}: {string.Join('|', Texts())}");
    }

    /// <summary>Also when another draw follows before the player is back in the city.</summary>
    [Fact]
    public void FiveCardsThatWereLeftForAnotherDrawAreTold()
    {
        OpenShop(EST_NormalCard);
        Tap("UICardShopListItem[1].m_kComButton2");
        Confirm(2);
        Manager.CloseUI(FULLSCREENUI.UI_FiveCards);
        Wait(0.5f);
        Tap("UICardShopListItem[1].m_kComButton1");
        Wait(1.2f);
        Tap("CardBack3");
        Wait(1);
        Manager.CloseUI(FULLSCREENUI.UI_LOTTERY_CARD);
        Manager.CloseUI(FULLSCREENUI.UI_CARD_SHOP);
        Assert.True(Within(5, static () => Scenes.All<UIRewardBox>().Any(static box => box.Owner.ActiveInScene)));
    }

    [Theory]
    [InlineData(ECardLotteryType.CLT_RMB, ERewardType.RT_SilverCoin, 1)]
    [InlineData(ECardLotteryType.CLT_Qun, ERewardType.RT_GoldCoin, 1)]
    [InlineData(ECardLotteryType.CLT_GodTicket, ERewardType.RT_GodTicket, 100)]
    public void ADrawCanBeMadeWithItsPriceAndNotWithLess(ECardLotteryType draw, ERewardType money, int price)
    {
        Play("demo");
        var (assets, draws) = ((SCDataMyAssets)PlayerData.Instance().GetDataObject(DataTypeIndex.DTI_Base_Assets)!, SYSLotteryCard.Instance());
        draws.SetLotType((int)draw);
        draws.SetLotTimes(1);
        foreach (var held in new[] { price, price - 1 })
        {
            (assets.nSilverCoin, assets.nGoldCoin, assets.nGodTicket) = (held, held, held);
            Assert.Equal((held, held == price), (Held(money), draws.CheckLotteryValue() is null));
        }
    }

    [Fact]
    public void AnEventLeadsToTheDrawsThatItConcerns()
    {
        const string Shop = "14|";
        var rows = CSVActivity.Instance().m_kItems.Values.Where(static row => row.strUIIndex.StartsWith(Shop, StringComparison.Ordinal));
        Assert.All(rows, static row =>
        {
            List<int> concerned = (EActivityType)row.nType switch
            {
                EActivityType.EAT_ExtraReward => [.. ExtraReward.Draws(row)],
                EActivityType.EAT_LotteryCard => [.. row.strParam2.Split('|').Select(static draw => CellNumbers.Read(draw.Split(' ')[0]))],
                _ => [],
            };
            var page = SYSLotteryCard.Instance().GetCardLotteryTypes((ECardShopType)CellNumbers.All(row.strUIIndex)[1]);
            Assert.True(concerned.Count == 0 || page.Exists(draw => concerned.Contains((int)draw)), row.strDefaultTitle);
        });
    }

    /// <summary>Held down, the badge of an event that counts draws says how many bring a gift.</summary>
    [Fact]
    public void ABadgePromisingRewardsNamesThem()
    {
        OpenShop(EST_NormalCard);
        var board = Boards[1];
        var place = Array.FindIndex(board.m_kLabActivities, static label => label.text == "Draw rewards");
        board.OnShowLotteryTips(board.m_kObjActivities[place], true);
        Settle();
        Assert.Contains("40 draws with silver tallies each bring a gift", Sight.Describe(), StringComparison.Ordinal);
        Assert.DoesNotContain("You have taken all", Sight.Describe(), StringComparison.Ordinal);

        Command("deeds 40");
        Settle();
        var season = (SYSActivityAccumulation)SYSActivitySystem.Instance().GetAcivity(RecruitingSeason)!;
        for (var gift = 0; gift < season.GetStepNum(RecruitingSeason); gift++)
        {
            season.OnReqAccumulationReward(RecruitingSeason, gift, [], 0);
            Settle();
        }

        board.OnShowLotteryTips(board.m_kObjActivities[place], true);
        Settle();
        Assert.Contains("You have taken all", Sight.Describe(), StringComparison.Ordinal);
    }

    /// <summary>The server neither counts draws for such an event nor deals by its odds.</summary>
    [Fact]
    public void AnEventThatOpensWithMorePowerPromisesNothing()
    {
        Play("demo");
        ((ReservedDataAsset)PlayerData.Instance().GetDataObject(DataTypeIndex.DTI_Reserved)!)
            .Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = 1000;
        Manager.ShowCardShopUI(EST_NormalCard);
        Settle();
        var board = Boards[1];
        Assert.Equal("Diamond 1.5%   Gold 16.5%   Silver 52%", board.m_kLabOdds.text);
        Assert.Equal(["Draw rewards"], board.m_kLabActivities.Where(static label => label.Owner.ActiveInScene)
            .Select(static label => label.text));
    }

    [Fact]
    public void TheBorderShowsAllItsPrizes()
    {
        OpenShop(EST_Border);
        var shares = Shop.m_kBorderPanel.Get<UICardShopBorder>()!.m_kPrizes.m_kChances.Where(static chance => chance.Owner.ActiveInScene)
            .Sum(static chance => float.Parse(chance.text.TrimEnd('%'), System.Globalization.CultureInfo.InvariantCulture));
        Assert.Equal(100, shares, 0.5f);
    }

    /// <summary>The window with the prizes comes after a moment, in which the shop can be left.</summary>
    [Theory]
    [InlineData(EST_Border, "m_kBorderBtnBuyTen")]
    [InlineData(EST_WorldHero, "m_kGodValueBtnBuyFive_worldHero")]
    public void PrizesThatWereLeftAreTold(ECardShopType tab, string draw)
    {
        OpenShop(tab);
        Tap(draw);
        Wait(0.2f);
        Manager.CloseUI(FULLSCREENUI.UI_CARD_SHOP);
        Assert.True(Within(5, static () => Scenes.All<UIRewardBox>().Any(static box => box.Owner.ActiveInScene)));
    }

    [Fact]
    public void TheMixerTakesFourAndGivesOne()
    {
        OpenShop(EST_Mixer);
        var (mixer, before) = (Shop.m_kMixerPanel.Get<UICardShopMixerLottery>()!, Generals);
        Tap("m_kBtnAutoFill");
        var offered = mixer.m_kSelectCardList;
        Assert.Equal([3, 3, 3, 3], offered.Select(static guid => SYSCardSystem.Instance().FindOneCard(guid)!.CsvCard!.nQuality));

        // The further taps of a double click don't spend them.
        Tap("m_kBtnAutoFill");
        Tap("m_kBtnAutoFill");
        Wait(0.5f);
        Assert.Equal(before, Generals);
        Tap("m_kBtnAutoFill");
        Wait(1.2f);
        Tap("CardBack1");
        Wait(1);
        Assert.Equal(before - 3, Generals);
        Assert.All(offered, static guid => Assert.Null(SYSCardSystem.Instance().FindOneCard(guid)));
    }

    [Fact]
    public void WhoHasLevelsIsOfferedOnlyAfterAWord()
    {
        OpenShop(EST_Mixer);
        var before = Generals;
        Shop.m_kMixerPanel.Get<UICardShopMixerLottery>()!.OnCardSelectUIOK([.. SYSCardSystem.Instance().GetAllCardGuid()
            .Where(static guid => SYSCardSystem.Instance().FindOneCard(guid) is { CsvCard.nQuality: 3 } card && card.GetLevel() > 20)
            .Take(4)]);
        Tap("m_kBtnAutoFill");
        Wait(1);
        Assert.Contains(Texts(), static text => text.Contains("Their levels are lost", StringComparison.Ordinal));
        Tap(nameof(UIMessageBoxConfirm.m_cancelBtn));
        Wait(1);
        Assert.Equal(before, Generals);
    }

    // The help beside them says so.
    [Theory]
    [InlineData(EST_NormalCard)]
    [InlineData(EST_ValuableCard)]
    [InlineData(EST_Weapon)]
    [InlineData(EST_WorldHero)]
    [InlineData(EST_GodValue)]
    [InlineData(EST_GodTicket)]
    [InlineData(EST_Rune)]
    public void TheChancesStandBesideTheDraw(ECardShopType tab)
    {
        OpenShop(tab);
        Assert.Contains(Texts(), static text => text.Contains('%', StringComparison.Ordinal));
    }

    [Fact]
    public void TenRunesAreAllShownAndKept()
    {
        OpenShop(EST_Rune);
        var before = SYSRuneSystem.Instance().m_kRuneMap.Count;
        Tap("UICardShopListItem[1].m_kBtnBuySingleType");
        Confirm(2);
        var box = Window<UILotteryResOrWeapon>(FULLSCREENUI.UI_LotteryResOrWeapon);
        Assert.All(box.m_kBtnMultipleIcon, static icon => Assert.True(icon.Owner.ActiveInScene));
        Assert.Equal((before + 10, 275), (SYSRuneSystem.Instance().m_kRuneMap.Count, Held(ERewardType.RT_GodTicket)));
    }

    /// <summary>An answer that came after its window had closed is shown with the next, not in its place.</summary>
    [Fact]
    public void WhatNobodySawIsShownWithTheNextDraw()
    {
        OpenShop(EST_Rune);
        SYSShopSystem.Instance().GetRuneDataList().Add(SYSRuneSystem.Instance().m_kRuneMap.Values.First());
        Tap("UICardShopListItem[0].m_kBtnBuySingleType");
        Confirm(2);
        var box = Window<UILotteryResOrWeapon>(FULLSCREENUI.UI_LotteryResOrWeapon);
        Assert.Equal(2, box.m_kBtnMultipleIcon.Count(static icon => icon.Owner.ActiveInScene));
        Assert.Empty(SYSShopSystem.Instance().GetRuneDataList());
    }

    [Fact]
    public void ABoxWithoutAnAnswerCanBeLeftAndOpensWhenOneComes()
    {
        OpenShop(EST_Rune);
        Game.GetNetMsgSender()!.SetConnector(new NetConnector());
        Tap("UICardShopListItem[0].m_kBtnBuySingleType");
        Confirm(9);
        var box = Window<UILotteryResOrWeapon>(FULLSCREENUI.UI_LotteryResOrWeapon);
        Assert.False(box.m_kBtnOK.Active);
        Wait(2);
        Assert.True(box.m_kBtnOK.Active && box.m_kTexBoxClose.Owner.Active);

        SYSShopSystem.Instance().GetRuneDataList().Add(SYSRuneSystem.Instance().m_kRuneMap.Values.First());
        Wait(0.5f);
        Assert.True(box.m_kBtnOK.Active && box.m_kBtnOneIcon.Owner.Active && !box.m_kTexBoxClose.Owner.Active);
    }

    [Fact]
    public void ManyWeaponsWriteThemselvesIntoAListTheBestFirst()
    {
        OpenShop(EST_Weapon);
        Tap("UICardShopListItem[1].m_kBtnBuySingleType");
        Confirm(0);
        var list = Window<UILotteryWeaponMulti>(FULLSCREENUI.UI_LotteryWeaponMulti);
        Assert.True(Within(30, () => list.m_kBtnOK.Active));

        var titles = Shown<UILotteryTitleItem>().ConvertAll(static title => title.m_Title.text);
        Assert.NotEmpty(titles);
        string[] inOrder = ["UI_Gold_Quality", "UI_Resource", "UI_Normal_Quality"];
        Assert.Equal(titles, inOrder.Select(static key => ConstString.Lan(key)).Where(titles.Contains));
        var icons = Shown<UIDrawnThing>();
        Assert.InRange(icons.Count, 5, 100);

        // Held, a thing explains itself.
        var held = icons[0].Owner;
        UIEventListener.Get(held).onPress!(held, true);
        Assert.Single(Scenes.All<UITip>());
        UIEventListener.Get(held).onPress!(held, false);
        Tick();
        Assert.Empty(Scenes.All<UITip>());

        List<T> Shown<T>() where T : Component =>
            list.m_kContentParent.GetAllBelow<T>().Where(static row => row.Owner.Active).ToList();
    }

    [Fact]
    public void TenInvitationsReachTheFirstStage()
    {
        // A tip over the shop leads to another of its tabs.
        OpenShop(EST_GodValue);
        Manager.ShowCardShopUI(EST_Recruit);
        Settle();
        var ladder = Shop.m_kBorderPanel.Get<UICardShopBorder>()!.m_kRecruitRoot;
        Assert.Equal("0/10", ladder.m_kRecruitProcess.text);
        Tap("m_kBorderBtnBuyTen");
        Wait(1.2f);
        Assert.Equal(("10/30", "This round: 10"), (ladder.m_kRecruitProcess.text, ladder.m_kAllScore.text));
        Assert.All(Window<UILotteryBorder>(FULLSCREENUI.UI_LotteryBorder).m_kBorderIcons,
            static icon => Assert.True(icon.Active));
    }

    [Fact]
    public void APageCallsAsLongAsItsOwnTicketsAreHeld()
    {
        OpenShop(EST_Recruit);
        Assert.True(HasDot(EST_Recruit) && HasDot(EST_Divination));
        SYSInfoSystem.Instance().GetRewResourceGroup(ERewardType.RG_ACTIVITY_LIMIT).m_arr_value_list.Clear();
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_Base_Assets);
        Settle();
        Assert.False(HasDot(EST_Recruit));

        static bool HasDot(ECardShopType page) => Shop.Owner.GetAllBelow<UIAnchorLeftItem>()
            .Single(tab => tab.Owner.Active && tab.GetKey() == (int)page).m_kRedPoint.Active;
    }

    [Fact]
    public void TheOracleTakesDiamondsOnlyAfterAWord()
    {
        OpenShop(EST_Divination);
        var diamonds = Held(ERewardType.RT_Money);
        for (var free = SYSShopSystem.Instance().DTodayFreeTimes; free > 0; free--)
        {
            Tap("m_kBtnAsk");
            Wait(1);
            Tap("UIRewardBox.m_kBtnClose");
            Wait(1);
        }

        Tap("m_kBtnAsk");
        Wait(1);
        Assert.Equal(diamonds, Held(ERewardType.RT_Money));
        Confirm(1);
        Assert.True(Held(ERewardType.RT_Money) < diamonds);
    }

    [Fact]
    public void ALuckyBagCountsItsPurchases()
    {
        OpenShop(EST_LuckyBag);
        Assert.Equal("Buy 10/10", Boards[0].m_kComButton1.m_kLabContent.text);
        Tap("UICardShopListItem[0].m_kComButton1");
        Wait(0.5f);
        Assert.Equal(["Buy 9/10", "Buy 10/10", "Buy 10/10"],
            Boards.Select(static board => board.m_kComButton1.m_kLabContent.text));
    }

    [Fact]
    public void ABagThatIsTooDearStillSaysHowManyAreLeft()
    {
        Play("demo");
        SYSInfoSystem.Instance().GetRewResourceGroup(ERewardType.RG_NORMAL).m_arr_value_list.Clear();
        Manager.ShowCardShopUI(EST_LuckyBag);
        Settle();
        Assert.Equal("Buy 10/10", Boards[0].m_kComButton1.m_kLabContent.text);
    }

    private static void Wait(float seconds) => Tick((int)(seconds / 0.05f), 0.05f);

    private static void Confirm(float thenWait)
    {
        Wait(0.5f);
        Tap("m_confirmBtn");
        Wait(thenWait);
    }

    private void OpenShop(ECardShopType tab)
    {
        Play("demo");
        Manager.ShowCardShopUI(tab);
        Settle();
    }
}
