using Client.Tests.city;
using Desktop;
using Shared;
using Xunit;

namespace Client.Tests.ui;

/// <summary>Questions before a payment, opened as a player would, and agreed to: what is taken has stood in them.</summary>
public sealed class PriceQuestionTests : MainScreenTest
{
    private const int Jigsaw = 301;
    private const int EarlierTiles = 4;
    private const int MostFree = 12;
    private const int NightMarket = 1;
    private const int Bookshop = 1000;

    // What is paid, the window and what it opens with, and what is tapped there.
    private static readonly Dictionary<string, Way> _all = new()
    {
        ["fights in the arena"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_Arena_Info, 0, "UIResItem[0].m_kBtnAdd"),
        ["other opponents in the arena"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_Arena_Info, 0, "Refresh"),
        ["fights in the top arena"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_TopArena_Info, 0, "UIResItem[0].m_kBtnAdd"),
        ["a tile that costs souls"] =
            new(ERewardType.RT_CardSoul, FULLSCREENUI.UI_ACTIVITY_BASE, Jigsaw, $"JigsawCell{EarlierTiles + 1}"),
        ["a table of the feast"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_Jiuyan, 0, "m_kBtnJiuyan[1]"),
        ["attempts against the masters"] =
            new(ERewardType.RT_Money, FULLSCREENUI.UI_TUITU, (int)EGuanQiaType.GQ_Master,
                nameof(UITuituMaster.m_kAddChancelistener)),
        ["tech points back, for diamonds"] =
            new(ERewardType.RT_Money, FULLSCREENUI.UI_TECH, 0, nameof(UITechNew.m_kCleanTechPowerMoney)),
        ["tech points back, for souls"] =
            new(ERewardType.RT_CardSoul, FULLSCREENUI.UI_TECH, 0, "m_kCleanTechPowerCardSoul"),
        ["other goods of a market"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_SMarket, NightMarket, "m_kListButton[0]"),
        ["other books"] =
            new(ERewardType.RT_Money, FULLSCREENUI.UI_TrainingBookStore, Bookshop, "UITrainingBookStore.m_kBtnRefresh"),
        ["another place in the academy"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_School, 0, "UISchoolItem[1].m_kBtnUnlock"),
        ["an estate, for souls"] = new(
            ERewardType.RT_CardSoul, FULLSCREENUI.UI_RES_PRODUCE, 0, "m_kCityItems[0]", "m_kCityItems[0]", "m_kBtnUpgrade1"),
        ["an estate, for diamonds"] = new(
            ERewardType.RT_Money, FULLSCREENUI.UI_RES_PRODUCE, 0, "m_kCityItems[0]", "m_kCityItems[0]", "m_kBtnUpgrade2"),
        ["other errands"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_RES_PRODUCE, 0, "m_kBtnTask", "m_kBtnRefresh"),
        ["room for runes"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_Rune_System, 0, "UIRuneFilter.m_kBtnExpand"),
        ["attempts in the lantern week"] =
            new(ERewardType.RT_Money, FULLSCREENUI.UI_TUITU, (int)EGuanQiaType.CQ_Holiday, nameof(UIDialog.m_kCloseBt),
                nameof(UITuitu.m_kBtnBuyCount)),
        ["a gift to the guild"] = new(
            ERewardType.RT_Money, FULLSCREENUI.UI_Guild_Info, 0, nameof(UIGuildInfo.m_kBtnContribute), "m_kArrBtnContribute[1]"),
        ["other pages of the sheet"] = new(
            ERewardType.RT_Money, FULLSCREENUI.UI_CARD_SHOP, (int)ECardShopType.EST_Sheet, "m_kBtnFreshSheet"),
        ["other treasures"] = new(
            ERewardType.RT_Money, FULLSCREENUI.UI_CARD_SHOP, (int)ECardShopType.EST_Treasure,
            "UICardShopTreasureLottery.m_kBtnRefresh"),
        ["room for weapons"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_Weapon, 0, "UIWeaponFilter.m_kBtnExpand"),
    };

    public static TheoryData<string> Everything => [.. _all.Keys];

    [Theory]
    [MemberData(nameof(Everything))]
    public void WhatIsTakenHasStoodInTheQuestion(string what)
    {
        var (pays, window, opensWith, taps) = _all[what];
        Play("demo");
        HaveSeenAllGuides();
        SYSLevelSystem.Instance().Update();
        for (var tile = 0; tile < EarlierTiles && opensWith == Jigsaw; tile++)
        {
            SYSJigsawSystem.Instance().SendActiveCell(Jigsaw);
            Tick(2, 0.02f);
        }

        Manager.ShowUI(window, opensWith, 0);
        Settle();
        TapAndSettle(taps[..^1]);
        var (held, untold) = (Held(pays), new List<string>());

        // Some are free at first.
        for (var tries = 0; tries < MostFree && Held(pays) == held; tries++)
        {
            TapAndSettle(taps[^1]);
            var purse = new PurseWatch();
            purse.Look(false);
            if (Manager.IsConfirmAskUIOpen())
            {
                TapAndSettle(nameof(UIMessageBoxConfirm.m_confirmBtn));
                untold.AddRange(purse.Look(true));
            }
        }

        Assert.True(Held(pays) < held, $"No {pays} were paid.");
        Assert.Empty(untold);
    }

    private sealed record Way(ERewardType Pays, FULLSCREENUI Window, int OpensWith, params string[] Taps);
}
