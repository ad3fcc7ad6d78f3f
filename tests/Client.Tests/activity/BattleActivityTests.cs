using Client.Tests.city;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.activity;

/// <summary>The screens of the activities that are fought, up to the formation and from the result on.</summary>
public sealed class BattleActivityTests : MainScreenTest
{
    private const int Materials = 302, Secret = 303, Gold = 304, Yellow = 305, Rain = 306;

    [Fact]
    public void MaterialsAreSweptFromTheList()
    {
        Join(Materials);
        var window = Window<UIActivityLevel>(FULLSCREENUI.UI_Activity_Equipment);
        var rows = Scenes.All<UIActivityLevelItem>().Where(static row => row.Owner.ActiveInScene).ToList();
        Assert.Equal(["The Stone Yard", "The Timber Raft", "The Masons' Gate"], rows.Select(static row => row.m_kLabName.text));
        Assert.Equal("5 battles left", window.m_kLabNotice.text);

        // The slip comes now and then, and after the hardest battle always.
        Assert.Equal(["20%", "50%"], Scenes.All<UIResIcon>().Select(static icon => icon.m_kLabSpecial)
            .Where(static chance => chance.Owner.ActiveInScene).Select(static chance => chance.text).Order());

        Tap("UIActivityLevelItem[1].m_kSpriteBg");
        Assert.Equal([false, true, false], rows.Select(static row => row.m_kObjSelect.Active));
        Tap("m_kBtnRepeat");
        Settle();
        Assert.Equal("4 battles left", window.m_kLabNotice.text);
        Assert.Equal(((int)ERewardType.RT_Equip_Wood_Mid, 16),
            (SYSEquipmentSystem.Instance().m_iRewardResType, SYSEquipmentSystem.Instance().m_iRewardResNum));
    }

    // Otherwise he would arrange his army for nothing.
    [Fact]
    public void WhoHasNoBattleLeftIsToldBeforeHeFormsUp()
    {
        Join(Materials);
        ((SYSActivityEquipment)SYSActivitySystem.Instance().GetAcivity(Materials)!).m_iMaxBattleNum = 0;
        Tap("m_kBtnFight");
        Settle();
        Assert.Contains("No battles left today.", Texts());
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_Activity_Equipment));
    }

    [Fact]
    public void WithoutOrdersTheButtonsStillSayWhatTheyDo()
    {
        Play("demo");
        PlayerData.Instance().GetDataObject<velmorprotocol.SCDataMyAssets>(DataTypeIndex.DTI_Base_Assets)!.nMilitaryOrder = 0;
        SYSActivitySystem.Instance().OnJoinActivityCheckZhanli(Materials);
        Settle();
        Assert.Equal(["Fight", "Sweep 1"], Scenes.All<UICommonButton>().Select(static button => button.m_kLabContent.text).Order());
        Tap("m_kBtnFight");
        Settle();
        Assert.Contains(ConstString.Lan("MilitaryOrdersNotEnough"), Texts());
    }

    [Theory]
    [InlineData("early", false)]
    [InlineData("demo", true)]
    public void TheOnlyPlaceThatHasSlipsIsOpenToWhoMayFightThere(string account, bool isOpen)
    {
        Play(account);
        var place = SYSInfoSystem.Instance().GetResSourceList(ERewardType.RT_Equip_Ticket, 0).Single();
        Assert.Equal(("Stone and Timber", "Expeditions, from 16,000 power", isOpen),
            (place.strName, place.strDesc, place.bLimitSysOpened));
    }

    [Fact]
    public void EachDifficultyHasItsPage()
    {
        Join(Materials);
        Tap("UIActivityLevelItem[1].m_kSpriteBg");
        Tap("MaterialsDetail");
        Settle();
        var page = Scenes.All<UIActivityEquipment>().Single();
        Assert.Equal("Stone and Timber-Normal", page.m_kLevelInfo.m_kLabName!.text);
        Tap("m_kBtnHard");
        Assert.Equal(("Stone and Timber-Hard", "To sweep: 47,000 power"),
            (page.m_kLevelInfo.m_kLabName!.text, page.m_kLevelInfo.m_kLabCondition.text));
        Assert.Equal(2, SYSEquipmentSystem.Instance().m_CurModeType);

        // A player who fights from here comes back to the same activity.
        Manager.SetLastShowUI();
        Assert.Equal((FULLSCREENUI.UI_Activity_Equipment, Materials), (Manager.m_kLastShowUI, Manager.m_nLasUIParam1));
    }

    [Fact]
    public void WhatABattleBroughtIsRevealed()
    {
        Play("demo");
        Receive(ProtocolType.SC_GAME_EVENT,
            new velmorprotocol.GameEvent { eventtype = (int)EGameEvent.GE_EQUIPMENT_ACTIVITY_RESULT, intparam = [44, 40, 0, 0] });
        var window = Manager.ShowUI(FULLSCREENUI.UI_Activity_Equipment_Finish, 0, 0)!.Get<UIActivityEquipmentFinish>()!;
        Tick(10, 0.05f);
        CoverForAMoment();
        Tick(50, 0.05f);
        Assert.Equal(("Rough Stone", "X      40", true, false),
            (window.m_kNameRes.text, window.m_kLabRes.text, window.m_kLabRes.Owner.ActiveInScene, window.m_kObjTicket.Active));
        var isOver = false;
        MessageHelper.AddListener(MessageName.MN_BattleActivityFinish, () => isOver = true);
        Tap("m_kBtnBg");
        Assert.True(isOver);
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_Activity_Equipment_Finish));
    }

    // The screen counts up exactly what the server has paid.
    [Fact]
    public void FiveSecretBattlesAreCountedUp()
    {
        Join(Secret);
        var info = Window<UIActivityLevelInfo>(FULLSCREENUI.UI_Activity_RichCardInfo);
        Assert.Equal("Secret battle", info.m_kLevelInfo.m_kLabName!.text);
        var before = SYSInfoSystem.Instance().GetCardSoul();
        Tap("m_kBtnRepeatMulti");
        Tick(2, 0.05f);
        var window = Window<UIRichCard>(FULLSCREENUI.UI_RichCard);
        window.Exit();
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_RichCard));
        Tick(120, 0.05f);
        Assert.Equal(SYSInfoSystem.Instance().GetCardSoul() - before,
            Total(window));
        Assert.Equal(5, Scenes.All<UIRichCardItem>().Where(static card => card.Owner.ActiveInScene)
            .Select(static card => card.Transform.Parent).Distinct().Count());
        Tap("m_kBtnExitDown");
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_RichCard));
    }

    [Fact]
    public void LuckIsSpunAndMultiplies()
    {
        Join(Secret);
        var activity = (SYSAcivityRichCard)SYSActivitySystem.Instance().GetAcivity(Secret)!;
        Receive(ProtocolType.SC_GAME_EVENT,
            new velmorprotocol.GameEvent { eventtype = (int)EGameEvent.GE_Activity, intparam = [Secret, 5, 3, 1500, 0] });
        var window = Window<UIRichCard>(FULLSCREENUI.UI_RichCard);
        Tick(90, 0.05f);
        var total = Total(window);
        Assert.Equal(RichCardPay.WithBonuses(RichCardPay.OfBattle(CSVActivity.Instance().GetItem(Secret),
            CSVLevel.Instance().GetItem(activity.Level)), 1500, 0), total);
        Assert.True(window.m_kPanelPad.Active);
        Tap("m_kBtnLuckPad");
        Tick(200, 0.05f);
        Assert.Equal(3 * total, Total(window));
        Assert.True(window.m_kBtnExitDown.Active);
    }

    [Fact]
    public void AGeneralIsChosenAndThenHowHard()
    {
        Join(Gold);
        var window = Window<UIActivityGoldCard>(FULLSCREENUI.UI_ACTIVITY_GOLD_CARD);
        Assert.All(window.m_kGotPercentLbl, static label => Assert.Equal("0%", label.text));
        Tap("GoldCard3");
        Tick(60, 0.05f);
        Assert.True(window.m_kPanelSelectMode.Active);
        Assert.Equal(2, window.m_kModeShow.GetCurrentIndex());
    }

    [Fact]
    public void TheResultOfABattleForAGeneralCountsUp()
    {
        Join(Gold);
        var window = Window<UIActivityGoldCard>(FULLSCREENUI.UI_ACTIVITY_GOLD_CARD);
        Receive(ProtocolType.SC_GAME_EVENT,
            new velmorprotocol.GameEvent { eventtype = (int)EGameEvent.GE_Activity, intparam = [Gold, 5, 1, 97, 99] });
        window.SetResult();
        Tick(8, 0.05f);
        Assert.Equal("97%", window.m_kResultUI.m_lblGotPercent.text);
        CoverForAMoment();
        Tick(40, 0.05f);
        Assert.Equal(("99%", true, false), (window.m_kResultUI.m_lblGotPercent.text, window.m_kResultUI.m_kContinueBtn.Active,
            window.m_kResultUI.m_kConfirm.Active));
        Tap("m_kContinueBtn");
        Tick(60, 0.05f);
        Assert.Equal((true, 1), (window.m_kPanelSelectMode.Active, window.m_kModeShow.GetCurrentIndex()));

        Receive(ProtocolType.SC_GAME_EVENT,
            new velmorprotocol.GameEvent { eventtype = (int)EGameEvent.GE_Activity, intparam = [Gold, 5, 1, 99, 100] });
        window.SetResult();
        Tick(40, 0.05f);
        Assert.Equal((true, false, true), (window.m_kResultUI.m_kGotDesc.Active, window.m_kResultUI.m_kContinueBtn.Active,
            window.m_kResultUI.m_kConfirm.Active));
    }

    [Fact]
    public void TheYellowArmyShowsItsRankingsAndFindsAnEnemy()
    {
        Join(Yellow, bots: 60);
        var window = Window<UIYellowBattle>(FULLSCREENUI.UI_Activity_YellowBattle);
        var activity = (SYSActivityYellowBattle)SYSActivitySystem.Instance().GetAcivity(Yellow)!;
        Assert.False(window.m_kPanelOver.Active);
        Assert.Equal($"Total power: {activity.GetActivityZhanli():N0}", window.m_kLabLeftZhanli.text);
        Assert.Equal(("My battle record", "100", "Combat strength: 125%"),
            (window.m_kPromptInfo.text, window.m_kLabStrengthPercent.text, window.m_kLabZhanliPercent.text));
        var kills = window.m_arrRankFiller.Select(static row =>
            int.Parse(row.m_kLabels[1].text, System.Globalization.NumberStyles.AllowThousands,
                System.Globalization.CultureInfo.InvariantCulture)).ToList();
        Assert.Equal(kills.OrderDescending(), kills);

        Tap("Button_Item2");
        Settle();
        Assert.NotEqual("My battle record", window.m_kPromptInfo.text);
        Tap("m_kBtnNpc[0]");
        Tick(80, 0.05f);
        Assert.True(window.m_kPanelMate.Active);
        Assert.StartsWith("Enemy ahead: ", window.m_kLabEnemyName.text, StringComparison.Ordinal);
        Assert.Equal($"{SYSLevelSystem.Instance().GetLevelNPCZhanli(activity.GetBattleLevel()):N0}",
            window.m_kLabEnemyZhanli.text);
    }

    [Theory]
    [InlineData(ELevel.LVL_Town, AUDIO_TYPE.AT_SCENE_BGM)]
    [InlineData(ELevel.LVL_Guild_Day, AUDIO_TYPE.AT_Guild)]
    public void AWindowsMusicTakesThePlaceOfTheOneOutside(ELevel place, AUDIO_TYPE outside)
    {
        CheckoutContent.Extend(static (_, kind) => kind == typeof(SoundClip) ? new SoundClip(default, 1000) : null);
        Join(Yellow, bots: 60);
        Manager.CloseUI(FULLSCREENUI.UI_Activity_YellowBattle);
        Settle();
        AudioPlayer.StopMusic();
        Game.m_eCurScene = place;
        AudioPlayer.Play(outside, "Audio/UIAudio/Guild/day", true, 1, null);

        SYSActivitySystem.Instance().OnJoinActivityCheckZhanli(Yellow);
        Settle();
        Assert.Equal([AUDIO_TYPE.AT_UI_BGM], Playing());
        Manager.CloseUI(FULLSCREENUI.UI_Activity_YellowBattle);
        Settle();
        Assert.Equal([outside], Playing());

        // Some windows start the town's music again.
        Manager.ShowUI(FULLSCREENUI.UI_Kungfu_Lobby, 0, 0);
        Settle();
        Assert.Equal([AUDIO_TYPE.AT_Kungfu_Main], Playing());
        Window<UIKungfuScene>(FULLSCREENUI.UI_Kungfu_Lobby).OnReturn();
        Settle();
        Assert.Equal([outside], Playing());

        static AUDIO_TYPE[] Playing() => [.. Scenes.All<SoundSource>()
            .Where(static source => source is { IsPlaying: true, Loop: true })
            .Select(static source => Enum.Parse<AUDIO_TYPE>(source.Owner.Name))];
    }

    // The rankings can still be read, and with the new day a new army comes.
    [Fact]
    public void TheYellowArmyIsBeatenByTheEveningAndComesAgain()
    {
        Join(Yellow, bots: 60);
        var window = Window<UIYellowBattle>(FULLSCREENUI.UI_Activity_YellowBattle);
        Command("time 12 30");
        Assert.True(Within(30, () => window.m_kPanelOver.Active));
        Assert.Equal(("Total power: 0", false), (window.m_kLabLeftZhanli.text, window.m_kNPCSpeech.Active));
        Tap("Button_Item2");
        Settle();
        Assert.Equal("Our guild", window.m_kPromptInfo.text);
        Tap("m_kBtnNpc[0]");
        Settle();
        Assert.False(window.m_kPanelMate.Active);

        Command("time 1");
        Assert.True(Within(30, () => !window.m_kPanelOver.Active));
        Assert.NotEqual("Total power: 0", window.m_kLabLeftZhanli.text);
    }

    [Fact]
    public void PacketsOpenOneAfterTheOther()
    {
        Play("demo");
        Manager.ShowUIByActivity(Rain);
        Settle();
        Tap("start");
        Tick(100, 0.05f);
        var window = Window<UIRedPacketRainGameView>(FULLSCREENUI.UI_Red_Packet_Rain_Play_Panel);
        Assert.Equal("Left: 9", window.labLeft.text);
        Scenes.All<UIRedPacketRainGameItemView>().First(static packet => packet.Owner.ActiveInScene).OnClick();
        Assert.Equal("Left: 8", window.labLeft.text);
        CoverForAMoment();

        // What nobody has caught opens by itself when the time is up.
        Tick(1200, 0.05f);
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_Red_Packet_Rain_Play_Panel));
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_Red_Packet_Rain_Panel));
        Assert.Equal(8, Scenes.All<UIRewardBox>().Single().m_kGrid.Children.Count);
    }

    [Fact]
    public void WhoLeavesTheGateBeforeTheRainComesBackToTheMainScreen()
    {
        Play("demo");
        Manager.ShowUIByActivity(Rain);
        Settle();
        Tap("start");
        Manager.CloseUI(FULLSCREENUI.UI_Red_Packet_Rain_Panel);
        Tick(100, 0.05f);
        Assert.False(Manager.GetUIObject(FULLSCREENUI.UI_MAIN)!.ActiveInScene);
        Tick(1200, 0.05f);
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_Red_Packet_Rain_Play_Panel));
        Assert.True(Manager.GetUIObject(FULLSCREENUI.UI_MAIN)!.ActiveInScene);
    }

    [Fact]
    public void TheForcedRestIsCountedDown()
    {
        Join(Yellow, bots: 60);
        var window = Window<UIYellowBattle>(FULLSCREENUI.UI_Activity_YellowBattle);
        // A second may pass before it is shown.
        Assert.Matches("10:0[45]", Rest(605));
        Assert.True(window.m_kSprResting.Owner.Active);
        CoverForAMoment();
        Assert.Matches("01:0[45]", Rest(65));

        string Rest(int seconds)
        {
            Receive(ProtocolType.SC_YELLOWBATTLE_PLAYERINFO, new velmorprotocol.SCYellowBattlePlayerInfo { nLeftTime = seconds });
            Tick(10, 0.05f);
            return $"{window.m_kLabelMinute.text}:{window.m_kLabelSecond.text}";
        }
    }

    [Fact]
    public void TheForcedRestGoesOnWhileItsWindowIsClosed()
    {
        Join(Yellow, bots: 60);
        Manager.CloseUI(FULLSCREENUI.UI_Activity_YellowBattle);
        var activity = (SYSActivityYellowBattle)SYSActivitySystem.Instance().GetAcivity(Yellow)!;
        Assert.True(Within(30, () =>
        {
            activity.SendJoinReq(1);
            activity.ClearBattleInfo();
            return activity.IsResting();
        }));
        Assert.Equal("09", MinutesShown());
        Tick(300, 1);
        Assert.Equal("04", MinutesShown());
        Tick(300, 1);
        MinutesShown();
        Assert.False(activity.IsResting());

        string MinutesShown()
        {
            SYSActivitySystem.Instance().OnJoinActivityCheckZhanli(Yellow);
            Tick(40, 0.05f);
            var minutes = Window<UIYellowBattle>(FULLSCREENUI.UI_Activity_YellowBattle).m_kLabelMinute.text;
            Manager.CloseUI(FULLSCREENUI.UI_Activity_YellowBattle);
            return minutes;
        }
    }

    private static void CoverForAMoment()
    {
        Manager.ShowUI(FULLSCREENUI.UI_MAIL, 0, 0);
        Tick(2, 0.05f);
        Manager.CloseUI(FULLSCREENUI.UI_MAIL);
    }

    private void Join(int activity, int bots = 0)
    {
        Play("demo", bots);
        SYSActivitySystem.Instance().OnJoinActivityCheckZhanli(activity);
        Settle();
    }

    private static int Total(UIRichCard window) => int.Parse(window.m_kResultTotal.text,
        System.Globalization.NumberStyles.AllowThousands, System.Globalization.CultureInfo.InvariantCulture);
}
