using Client.Tests.city;
using Desktop;
using Shared;
using Xunit;

namespace Client.Tests.ui;

/// <summary>Questions before a payment, opened as a player would, and agreed to: they must name what is then taken.</summary>
public sealed class PriceQuestionTests : MainScreenTest
{
    private const int Jigsaw = 301;
    private const int EarlierTiles = 4;
    private const int MostFree = 12;
    private const int NightMarket = 1;
    private const int Bookshop = 1000;
    private const int YellowBanners = 305;
    private const int Oneself = -1;
    private const int Bots = 60;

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
        ["the Rune Road from its beginning, again"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_RuneLevel, 0, "m_kBtnReset")
        {
            BeforeEach = static () =>
            {
                SYSRuneLevel.Instance().OnReqRepeatRuneLevel();
                Settle();
                Settle();
                TapAndSettle("UIRepeatResult.m_kBtnClose");
            },
        },
        ["the end of a lesson"] = new(ERewardType.RG_NORMAL, FULLSCREENUI.UI_School, 0, "UISchoolItem[1].m_kBtnFinishNow")
        {
            Thing = (int)ENormalRewardType.RNT_SCHOOL_SPEED,
            Before = Teach,
        },
        ["goods of a market"] = new(
            ERewardType.RT_Money, FULLSCREENUI.UI_SMarket, NightMarket, "UISMarketItemSmall[0].m_kLabName", "BuyOffered"),
        ["orders against the world boss"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_GlobalBoss_Panel, 0, "UIResItem[1].m_kBtnAdd")
        {
            Command = "phase boss boss",
        },
        ["strength against the Yellow Banners"] =
            new(ERewardType.RT_Money, FULLSCREENUI.UI_Activity_YellowBattle, YellowBanners, "m_kBtnRecover") { Before = March },
        ["a bet in the grand arena"] = new(ERewardType.RT_CardSoul, FULLSCREENUI.UI_SingleArena_Panel, 0, "Match3", "Bet")
        {
            Command = "phase global stage1",
        },
        ["more cheers there"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_SingleArena_Panel, 0, "Stakes", "MoreCheers")
        {
            Command = "phase global stage1",
        },
        ["another name"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_CHAR_INFO, Oneself, "UIMessageBoxInput.m_kBtnConfirm")
        {
            BeforeEach = static () =>
            {
                Window<UICharacterInfo>(FULLSCREENUI.UI_CHAR_INFO).OnBtnChangeName();
                TapAndSettle("UIMessageBoxInput.m_kBtnRandom");
            },
        },
        ["room for weapons"] = new(ERewardType.RT_Money, FULLSCREENUI.UI_Weapon, 0, "UIWeaponFilter.m_kBtnExpand"),
    };

    public static TheoryData<string> Everything => [.. _all.Keys];

    [Theory]
    [MemberData(nameof(Everything))]
    public void WhatIsTakenHasStoodInTheQuestion(string what)
    {
        var way = _all[what];
        var (pays, window, opensWith, taps) = way;
        Play("demo", way.Command is null && opensWith != YellowBanners ? 0 : Bots);
        HaveSeenAllGuides();
        SYSLevelSystem.Instance().Update();
        if (way.Command is { } command)
        {
            Command(command);
        }

        for (var tile = 0; tile < EarlierTiles && opensWith == Jigsaw; tile++)
        {
            SYSJigsawSystem.Instance().SendActiveCell(Jigsaw);
            Tick(2, 0.02f);
        }

        way.Before?.Invoke();
        Manager.ShowUI(window, opensWith == Oneself ? (int)PlayerData.Instance().GetPlayerID() : opensWith, 0);
        Settle();
        TapAndSettle(taps[..^1]);
        var (held, untold, question) = (Have(), new List<string>(), "");

        // Some are free at first.
        for (var tries = 0; tries < MostFree && Have() == held; tries++)
        {
            way.BeforeEach?.Invoke();
            Settle();
            Settle();
            var purse = new PurseWatch();
            purse.Look(false);
            TapAndSettle(taps[^1]);
            untold.AddRange(purse.Look(true));
            if (Manager.IsConfirmAskUIOpen())
            {
                question = string.Join(' ', Texts());
                TapAndSettle(nameof(UIMessageBoxConfirm.m_confirmBtn));
                untold.AddRange(purse.Look(true));
            }
        }

        Assert.True(Have() < held, $"No {pays} were paid. {string.Join('|', Texts())}");
        Assert.Empty(untold);
        Assert.True(way.Thing == 0 || question.Contains($"{held - Have():N0}", StringComparison.Ordinal), question);

        int Have() => SYSInfoSystem.Instance().GetResourceNum(pays, way.Thing);
    }

    // In the second place, with whichever general may learn.
    private static void Teach()
    {
        var school = SYSSchool.Instance();
        school.OnReqSchoolOp(ESchoolOp.ESO_Unlock, [1]);
        foreach (var guid in SYSCardSystem.Instance().m_kCardMap.Keys.TakeWhile(_ => school.GetSchoolFiledDic() is not { Count: > 1 } fields || fields[1].iCardId == 0))
        {
            school.OnReqTrain(1, guid, 0);
            Tick(2, 0.02f);
        }
    }

    // Meeting an enemy tires the army, even if he is let go.
    private static void March()
    {
        foreach (var act in new[] { EActivityYellowBattleMsgType.YBMT_Level, EActivityYellowBattleMsgType.YBMT_Drop })
        {
            Wire.Send(Wire.Numbers(YellowBanners, (int)act, 1), ProtocolType.CS_ACTIVITY_EVENT);
            Tick(2, 0.02f);
        }

        ((SYSActivityYellowBattle)SYSActivitySystem.Instance().GetAcivity(YellowBanners)!).ClearBattleInfo();
        SYSActivitySystem.Instance().OnJoinActivityCheckZhanli(YellowBanners);
    }

    private sealed record Way(ERewardType Pays, FULLSCREENUI Window, int OpensWith, params string[] Taps)
    {
        /// <summary>What the purse has no counter for.</summary>
        public int Thing { get; init; }

        /// <summary>Given before the window opens.</summary>
        public string? Command { get; init; }

        /// <summary>Done before the window opens.</summary>
        public Action? Before { get; init; }

        public Action? BeforeEach { get; init; }
    }
}
