using Shared;
using Xunit;

namespace Client.Tests.card_screens;

public sealed class StarUpAndSmritiTests : CardScreenTest
{
    private const int TieHongmei = 101;
    private const int FirstCasting = 611;

    private static UIAdvStar StarUpWindow => Window<UIAdvStar>(FULLSCREENUI.UI_AdvStar);

    [Fact]
    public void TwoWeaponsExchangeTheirLevelsAtThePriceOfTheHigher()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_CARD_SMRITI, 3, 0);
        Settle();
        var page = Shown<UIWeaponSmriti>();
        var receiver = PickWeapon(nameof(page.OnAddWeaponR),
            static offered => offered.FindIndex(static weapon => weapon.GetEnhanceLev() == 1));
        var giver = PickWeapon(nameof(page.OnAddWeaponL), static offered =>
        {
            Assert.Equal(2, offered.Min(static weapon => weapon.GetEnhanceLev()));
            return offered.FindIndex(static weapon => weapon.GetEnhanceLev() == 4);
        });
        Assert.Equal(("[FF0000]1[-]", "[66FF00]4[-]"), (page.m_kLeft.m_kLabValues[0].text, page.m_kRight.m_kLabValues[0].text));
        Tick(100, 0.02f);
        Assert.Equal(("4", "Before"), (page.m_kLeft.m_kLabValues[0].text, page.m_kLabUsingState.text));
        SYSMagicWeapon.Instance().GetWeaponSmritiCost(4, out var reels, out var gems, out _);
        var left = (Owned(ERewardType.RT_SmritiReel) - reels, Owned(ERewardType.RT_Money) - gems);

        TapAndSettle("PassLevel");
        Agree();

        Assert.Equal((1, 4), (giver.GetEnhanceLev(), receiver.GetEnhanceLev()));
        Assert.Equal(left, (Owned(ERewardType.RT_SmritiReel), Owned(ERewardType.RT_Money)));
        Tick(100, 0.02f);
        Assert.Equal((true, "4"), (page.m_kLeft.m_kAddWeaponBg.Active, page.m_kRight.m_kLabValues[0].text));

        // The same request again is refused: the giver has nothing more to give.
        SYSMagicWeapon.Instance().OnReqSmritiWeapon(giver.Guid, receiver.Guid);
        Settle();
        Assert.Equal(4, receiver.GetEnhanceLev());

        static MagicWeapon PickWeapon(string side, Func<List<MagicWeapon>, int> find)
        {
            TapAndSettle(side);
            var list = Shown<UIWeaponList>().m_kUIDragPanel;
            List<MagicWeapon> offered =
                [.. list.mDataList!.Cast<UIMagicWeapon.UIMagicWeapnonData>().Select(static row => row.mg!)];
            list.SetSelect(find(offered), false);
            Tap("ConfirmWeapon");
            Tick(10, 0.02f);
            return offered[find(offered)];
        }
    }

    [Fact]
    public void AStarUpGivesTheCardThatItShowed()
    {
        Play("demo");
        var (guid, oaths) = (Cards.GetCardByCSVID(HuoLie), Cards.GetCardCountByCsvID(Oath, true));
        Manager.ShowUI(FULLSCREENUI.UI_FiveStarView, 0, 0);
        Settle();
        TapAndSettle($"Form{TwelfthWall}");
        Assert.Equal(guid, StarUpWindow.m_kParentSlot.Guid);
        Assert.Equal(["Level", "Advance", "Oath of Huo Lie", "Jade", "General Souls"], Met().Keys);
        Assert.All(Met().Values, Assert.True);
        var promised = StarUpWindow.m_kFormRoot.GetBelow<UICard>()!.m_kLabZhanli.text;

        TapAndSettle("StarUp");
        Agree();
        Assert.Equal((TwelfthWall, oaths - 1), (Held(guid).GetCsvId(), Cards.GetCardCountByCsvID(Oath, true)));
        Assert.Equal(promised, Shown<UICardReveal>().Owner.GetBelow<UICard>()!.m_kLabZhanli.text);

        TapAndSettle("Continue", "StarUp");
        Assert.Contains("You need Huo Lie first.", Texts());
    }

    [Fact]
    public void TheHighestFormsBeginAtTheLevelThatTheGeneralHas()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_AdvStar, FirstCasting, 0);
        Settle();
        Assert.Equal($"Begins at level {Held(Cards.GetCardByCSVID(TieHongmei)).GetLevel()}", StarUpWindow.m_kLabForm.text);
    }

    [Fact]
    public void AMissingStarIsShownWithThePlacesWhereItIsFound()
    {
        Play("early");
        Command($"give 1 {TieHongmei} 1");
        Settle();
        TapAndSettle("m_kBtnClose");
        Manager.ShowUI(FULLSCREENUI.UI_AdvStar, FirstCasting, 0);
        Settle();
        TapAndSettle("StarUp");
        Assert.Contains("Night Market", Texts());
        Assert.Contains("Win level 4-2 First Terrace", Texts());

        // The market opens long before it has stars.
        Command("level 60");
        TapAndSettle("UITipItem.m_kBtnClose", "StarUp");
        Assert.Contains("40,000 power", Texts());
    }

    [Fact]
    public void AMissingMaterialIsNamed()
    {
        Play("demo");
        Cards.Decompose(Cards.GetAllResCardGuid(), ECardType.CT_Res);
        Manager.ShowUI(FULLSCREENUI.UI_AdvStar, TwelfthWall, 0);
        Settle();
        Assert.Equal(["Oath of Huo Lie"], Met().Where(static need => !need.Value).Select(static need => need.Key));
        AsksForTheOath();
    }

    [Fact]
    public void AMissingMaterialIsNamedBeforeTheGeneralHasGrown()
    {
        Play("early");
        Command($"give 1 {HuoLie} 1");
        Settle();
        TapAndSettle("m_kBtnClose");
        Manager.ShowUI(FULLSCREENUI.UI_AdvStar, TwelfthWall, 0);
        Settle();
        Assert.False(Met()["Level"]);
        AsksForTheOath();
    }

    [Theory]
    [InlineData(0, "", true, true)]
    [InlineData(0, nameof(UICardSmriti.m_kTickStones), true, false)]
    [InlineData(0, nameof(UICardSmriti.m_kTickGrowth), false, true)]
    [InlineData(2, "", false, false)]
    public void WhatIsTickedPassesAsThePreviewSaid(int tab, string unticked, bool passesLevel, bool passesStones)
    {
        OpenSmriti(tab);
        var panel = Shown<UICardSmriti>();
        var giver = Cards.GetCardByCSVID(Emperor);
        var receiver = Cards.GetAllCardGuid().Last(static guid => Held(guid).Quality() == CardLook.ShiningStar
            && !Held(guid).GetJueXingActive());
        var (level, light, reels) = (Held(giver).GetLevel(), Cards.CurrentLight(Held(giver)), Owned(ERewardType.RT_SmritiReel));
        Choose(panel.m_kGiver);
        Assert.Contains("Choose the receiver first, on the right.", Texts());
        Choose(panel.m_kReceiver);
        Pick(receiver);
        Choose(panel.m_kGiver);
        Assert.All(Shown<UICardSelect>().GetCardList(), static guid => Assert.Equal(CardLook.ShiningStar, Held(guid).Quality()));
        Pick(giver);
        TapAndSettle(unticked.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        var (power, price) = (panel.m_kReceiverValues.m_kNext[4].text, panel.m_kPrice.m_kReels.m_kCostAmount.text);

        TapAndSettle("Pass");
        Agree();
        var card = Held(receiver);
        Assert.Equal((passesLevel, passesStones, tab == 2),
            (card.GetLevel() == level, Cards.CurrentLight(card) == light, card.GetJueXingActive()));
        Assert.Contains($"{Power(receiver):N0}", power, StringComparison.Ordinal);
        Assert.Equal((price, 0), ($"{reels - Owned(ERewardType.RT_SmritiReel)}", panel.m_kGiver.Guid));
    }

    [Fact]
    public void AStoneResetReturnsWhatItListed()
    {
        OpenSmriti(1);
        var (panel, guid) = (Shown<UIStoneReset>(), Cards.GetCardByCSVID(Emperor));
        var (stones, souls) = (Owned(ERewardType.RT_DragonStone), Owned(ERewardType.RT_CardSoul));
        Choose(panel.m_kSlot);
        Pick(guid);
        var listed = (panel.m_kStonesBack[0].m_kCostAmount.text, panel.m_kSoulsBack.m_kCostAmount.text);

        TapAndSettle("Reset");
        Agree();
        Assert.Equal(listed, ($"[7fe08a]+{Owned(ERewardType.RT_DragonStone) - stones:N0}[-]",
            $"[7fe08a]+{Owned(ERewardType.RT_CardSoul) - souls:N0}[-]"));
        Assert.Equal((0, 0), (Cards.CurrentLight(Held(guid)), panel.m_kSlot.Guid));
    }

    private static void AsksForTheOath()
    {
        TapAndSettle("StarUp");
        Assert.StartsWith("It takes 1 × Oath of Huo Lie, and you have 0.", Shown<UIAdvStarNotice>().m_kLabNotice.text,
            StringComparison.Ordinal);
    }

    private static Dictionary<string, bool> Met() => StarUpWindow.m_kNeeds.Where(static need => need.Owner.Active)
        .ToDictionary(static need => need.m_kNeedName.text, static need => need.m_kNeedMet.Active);

    private static void Choose(UICardSlot slot)
    {
        Assert.Null(Widgets.UIFinger.Tap(slot.m_kSlotEmpty));
        Settle();
    }

    private void OpenSmriti(int tab)
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_CARD_SMRITI, tab, 0);
        Settle();
    }
}
