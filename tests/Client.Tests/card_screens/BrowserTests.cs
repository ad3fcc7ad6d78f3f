using Engine;
using Shared;
using Xunit;

namespace Client.Tests.card_screens;

public sealed class BrowserTests : CardScreenTest
{
    private const int FirstSkybreaker = 711;

    private static UICardBrowse Browser => Window<UICardBrowse>(FULLSCREENUI.UI_CARD_BROWSE);

    private static UT_UIScrollView List => Browser.m_kBigDragPane.Owner.Active ? Browser.m_kBigDragPane : Browser.m_kDragPanel;

    private static List<int> Listed => [.. List.mDataList!.Cast<CardBrowseData>().Select(static row => row.guidOrcsvid)];

    private static List<int> Ticked => [.. List.Owner.GetAllBelow<UIBrowseCardSeed>()
        .Where(static row => row.Owner.GetBelow<UICard>()!.m_kCheckSpr.Sprite == UICard.strChecked)
        .Select(static row => row.RealIndex).Order()];

    [Fact]
    public void GeneralsAtWorkComeFirstAndTheirWindowLeadsThroughTheList()
    {
        OpenBrowser();
        Assert.Equal($"Cards: {Cards.GetAllCardGuid().Count}/500", Browser.m_kCorrect.text);
        var states = Cards.GenerateCardUsingStateCache(false);
        Assert.Equal(
            Cards.GetAllCardGuid().OrderBy(guid => states.GetValueOrDefault(guid, ECardUsingState.CUS_Free))
                .ThenByDescending(static guid => Held(guid).Quality()).ThenByDescending(Power)
                .ThenBy(static guid => Held(guid).GetCsvId()),
            Listed);
        var (listed, first) = (Listed, CardAt(0));
        Assert.Equal((Held(listed[0]).Name(), "In battle", $"Power: {Power(listed[0]):N0}"),
            (first.m_kLabName.text, first.m_kLabDesc.text, first.m_kLabZhanli.text));

        TapAndSettle("Card1");
        var window = Window<UICardOperation>(FULLSCREENUI.UI_Card_Operation);
        Assert.Equal(listed[1], window.Guid);
        TapAndSettle(nameof(window.m_kBtnPrevious), nameof(window.m_kBtnPrevious));
        Assert.Equal(listed[^1], window.Guid);
    }

    [Fact]
    public void TabsAndTheFilterReplaceEachOther()
    {
        OpenBrowser();
        Browser.SelectTabs(1, 3);
        Assert.Equal([605, 606], Listed.Select(static guid => Held(guid).GetCsvId()).Order());

        TapAndSettle(nameof(Browser.m_kBtnFilter), "Quality4", "Quality3", "Arms2", "FilterConfirm");
        var cavalry = Cards.GetAllCardGuid().FindAll(static guid => Held(guid).Quality() is 3 or 4 && Held(guid).Militype() == 2);
        Assert.Equal(cavalry.Order(), Listed.Order());
        Assert.Equal($"Cards: {Cards.GetAllCardGuid().Count}/500", Browser.m_kCorrect.text);

        // What is ticked and then cancelled doesn't count the next time.
        TapAndSettle(nameof(Browser.m_kBtnFilter), "Quality1", "FilterCancel", nameof(Browser.m_kBtnFilter), "FilterConfirm");
        Assert.Equal(cavalry.Order(), Listed.Order());

        Browser.SelectTabs(3, 2);
        Settle();
        Assert.Equal(Cards.GetAllResCardGuid().FindAll(static id => id < FirstSkybreaker).Order(), Listed.Order());
        Assert.Equal(($"Cards: {Listed.Count}", false), (Browser.m_kCorrect.text, Browser.m_kLockDesc.Active));
        Assert.Equal(("Oath of Huo Lie", false), (CardAt(0).m_kLabName.text, CardAt(0).m_kLabZhanli.Owner.Active));
    }

    [Fact]
    public void BeforeAGeneralGoesIsToldWhatOfHisStonesIsLost()
    {
        Play("demo");
        var guid = Spare(static card => card.Quality() < CardLook.Gold && card.GetLevel() >= CardStones.CardLevelNeeded)[0];
        Cards.SendStoneUpgrade(guid, 0);
        Settle();
        var (souls, stones) = (Cards.GetStoneCostCardSoul(guid), Owned(ERewardType.RT_DragonStone));
        ShowBrowser(EBrowseState.BS_Decompose, EBrowseCardType.BCT_Big);
        UISelectCard.OnSelectAll([guid], [Listed.IndexOf(guid)], ECardType.CT_Normal);
        Browser.OnDecConfirm(null);
        Settle();
        Assert.Contains($"without their {souls:N0} souls", Question(), StringComparison.Ordinal);
        Assert.DoesNotContain("Lost for good", Question(), StringComparison.Ordinal);
        Agree();
        Assert.True(Owned(ERewardType.RT_DragonStone) > stones);
    }

    [Fact]
    public void BeforeAGeneralGoesIsToldWhatHeHasLearnedAndWon()
    {
        Play("demo");
        var guid = Spare(static card => card.Quality() < CardLook.Gold)[0];
        var record = Held(guid).Record;
        (record.juexingActive, record.schoolSkillId, record.mingmenLvl) = (true, 1, 1);
        ShowBrowser(EBrowseState.BS_Decompose, EBrowseCardType.BCT_Big);
        UISelectCard.OnSelectAll([guid], [Listed.IndexOf(guid)], ECardType.CT_Normal);
        Browser.OnDecConfirm(null);
        Settle();
        Assert.Contains("Lost for good: Awakening, Academy skill, Destiny.", Question(), StringComparison.Ordinal);
    }

    [Fact]
    public void AGeneralOfAnotherPlanGoesAfterAQuestionThatNamesIt()
    {
        Play("demo");
        var army = SYSBuduiSystem.Instance();
        ShowBrowser(EBrowseState.BS_Decompose, EBrowseCardType.BCT_Big);
        Assert.DoesNotContain(army.GetPlanTroop(0, 0)!.commandercardguid, Listed);
        var troop = Enumerable.Range(0, 5).First(place => Listed.Contains(army.GetPlanTroop(2, place)!.commandercardguid));
        var guid = army.GetPlanTroop(2, troop)!.commandercardguid;
        UISelectCard.OnSelectAll([guid], [Listed.IndexOf(guid)], ECardType.CT_Normal);
        Browser.OnDecConfirm(null);
        Settle();
        Assert.Contains("Some serve in other plans: Plan 3.", Question(), StringComparison.Ordinal);
        Agree();
        Assert.Null(Cards.FindOneCard(guid));
        Assert.Equal((0, 0), (army.GetPlanTroop(2, troop)!.commandercardguid, army.GetPlanTroop(2, troop)!.magicweaponguid));
    }

    [Fact]
    public void ABeginnerSeesAllKindsThatThereAre()
    {
        Play(Beginner);
        ShowBrowser(EBrowseState.BS_Default, EBrowseCardType.BCT_Big);
        Assert.Equal(9, Scenes.All<UIAnchorLeftItem>().Count(static tab => tab.Owner.ActiveInScene));
    }

    [Theory]
    [InlineData(EBrowseCardType.BCT_Big)]
    [InlineData(EBrowseCardType.BCT_Small)]
    public void HoldingLocksAtOnceAndUnlocksAfterAQuestion(EBrowseCardType look)
    {
        OpenBrowser(look: look);
        var place = Listed.FindIndex(static guid => !Held(guid).GetLock());
        var (guid, row) = (Listed[place], List.FindRealItem(place)!);
        var mark = row.GetBelow<UICard>()?.m_kLock ?? row.GetBelow<UISmallCard>()!.m_kLock;

        Hold($"Card{place}");
        Assert.True(Held(guid).GetLock() && mark.Active);
        Assert.Equal(FULLSCREENUI.UI_CARD_BROWSE, Manager.GetStackTopUIType());

        Hold($"Card{place}");
        Settle();
        Assert.Equal("Unlock this general?", Question());
        Agree();
        Assert.False(Held(guid).GetLock() || mark.Active);
    }

    [Fact]
    public void DecomposingPaysWhatItShowed()
    {
        Play(Beginner);
        Command("level 10");
        Command($"give {(int)ERewardType.RT_Card} 116 8");
        Settle();
        while (Widgets.UIFinger.Tap("UIRewardBox.m_kBtnClose") is null)
        {
            Settle();
        }

        ShowBrowser(EBrowseState.BS_Decompose, EBrowseCardType.BCT_Big);
        Assert.Equal(Spare(static _ => true).Order(), Listed.Order());
        TapAndSettle(nameof(Browser.m_kDecConfirmBtn));
        Assert.Contains("Please choose a general first.", Texts());

        var (souls, chosen) = (Owned(ERewardType.RT_CardSoul), new[] { Listed[0], Listed[7] });
        DoubleClick("Card0");
        TapAndSettle("Card3", "Card7", "Card3");
        Assert.Equal([0, 7], Ticked);
        Assert.StartsWith("Chosen: 2", Browser.m_kDecomposeDesc.text, StringComparison.Ordinal);
        var promised = Browser.m_kGetSoul.text;

        TapAndSettle(nameof(Browser.m_kDecConfirmBtn));
        Assert.StartsWith("Decompose the chosen", Question(), StringComparison.Ordinal);
        Agree();
        Assert.Equal(promised, $"{Owned(ERewardType.RT_CardSoul) - souls}");
        Assert.All(chosen, static guid => Assert.Null(Cards.FindOneCard(guid)));
        Assert.Equal((0, "0", true), (Ticked.Count, Browser.m_kGetSoul.text, Browser.m_kPanelDecompose.Active));

        // The way back first leaves the mode, and only then the window.
        TapAndSettle("UITitle.m_kBtnClose");
        Assert.True(Browser.m_kPanelDefault.Active);
    }

    [Fact]
    public void PreciousAndSpecialCardsAreNamedAndDroppedOnCancel()
    {
        OpenBrowser(EBrowseState.BS_Decompose);
        var special = Held(Listed[0]).CsvCard!;
        UISelectCard.GetSpecialTip()[special.id] = 0;
        TapAndSettle("Card0", nameof(Browser.m_kDecConfirmBtn));
        Assert.Contains($"special generals: {special.strName}", Question(), StringComparison.Ordinal);
        TapAndSettle(nameof(UIMessageBoxConfirm.m_cancelBtn));
        Assert.Empty(Ticked);

        TapAndSettle("Card1", nameof(Browser.m_kBtnSelectAll));
        Assert.True(Browser.m_kBtnSelectCancel.Active && !Browser.m_kBtnSelectAll.Active);
        TapAndSettle(nameof(Browser.m_kDecConfirmBtn));
        var gold = Listed.Count(static guid => Held(guid).Quality() == CardLook.Gold);
        Assert.StartsWith($"You chose: {gold} gold generals", Question(), StringComparison.Ordinal);
        TapAndSettle(nameof(UIMessageBoxConfirm.m_cancelBtn));
        Assert.Equal(Listed.FindAll(static guid => Held(guid).Quality() < CardLook.Gold), UISelectCard.GetSelectedList());

        Browser.SelectTabs(1, 0);
        Assert.Empty(UISelectCard.GetSelectedList());
    }

    [Fact]
    public void EqualMaterialsAreChosenOneByOne()
    {
        OpenBrowser(EBrowseState.BS_Decompose);
        Browser.SelectTabs(3, -1);
        var before = Cards.GetCardCountByCsvID(Oath, false);
        Settle();
        TapAndSettle("Card1");
        Assert.Equal([1], Ticked);

        TapAndSettle(nameof(Browser.m_kDecConfirmBtn));
        Agree();
        Assert.Equal(before - 1, Cards.GetCardCountByCsvID(Oath, false));
    }

    [Fact]
    public void ScrollingThroughAllMakesNoMoreCards()
    {
        OpenBrowser();
        var made = Scenes.All<UICard>().Length;
        List.MoveTo(Listed.Count - 1, false);
        Settle();
        Assert.Equal(Held(Listed[^1]).Name(), CardAt(Listed.Count - 1).m_kLabName.text);
        Assert.Equal(15, Math.Max(made, List.Owner.GetAllBelow<UICard>(true).Length));
    }

    [Fact]
    public void TheAlbumGreysWhomThePlayerNeverHadAndTellsOfEverybody()
    {
        Play(Beginner);
        Manager.ShowUI(FULLSCREENUI.UI_CardPhoto, 1, 0);
        Settle();
        var album = Window<UICardPhoto>(FULLSCREENUI.UI_CardPhoto);
        Assert.Equal($"Collected {Cards.GetCardCollectCount()}", album.m_kLabCount.text);
        Assert.True(Scenes.Find($"Photo{Emperor}")!.GetBelow<UIPortrait>()!.m_kTexHead.Greyed);

        TapAndSettle($"Photo{Emperor}");
        Assert.Equal(("Emperor Xu", $"Level {Cards.GetCSVMaxCardLevel()}"),
            (Shown<UICard>().m_kLabName.text, Shown<UICardDetail>().m_kLabLevel.text));
        Assert.Equal(Shown<UICard>().m_kLabWuli.text, Shown<UICardDetail>().m_kLabValues[0].text);

        var own = Held(Cards.GetAllCardGuid()[0]);
        TapAndSettle("TipClose", nameof(album.m_kBtnFilter), $"Quality{own.Quality()}", $"Country{own.Country()}",
            "FilterConfirm");
        Assert.False(Scenes.Find($"Photo{own.GetCsvId()}")!.GetBelow<UIPortrait>()!.m_kTexHead.Greyed);
    }

    private static UICard CardAt(int place) => List.FindRealItem(place)!.GetBelow<UICard>()!;

    private void OpenBrowser(EBrowseState state = EBrowseState.BS_Default, EBrowseCardType look = EBrowseCardType.BCT_Big)
    {
        Play("demo");
        ShowBrowser(state, look);
    }

    private static void ShowBrowser(EBrowseState state, EBrowseCardType look)
    {
        SYSCardSystem.MBrowseCardType = look;
        Manager.ShowUI(FULLSCREENUI.UI_CARD_BROWSE, (int)state, 0);
        Settle();
    }
}
