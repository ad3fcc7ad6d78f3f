using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.city;

public sealed class MainScreenTests : MainScreenTest
{
    [Fact]
    public void TheGameIsAsLoudAsThePlayerSays()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_CONFIG, 0, 0);
        Settle();
        Tap(nameof(UIConfig.m_kBtnQuieter));
        Tap(nameof(UIConfig.m_kBtnQuieter));
        Tap(nameof(UIConfig.m_kBtnMusicSwitch));
        Assert.Equal(0, SoundOut.Volume);
        Tap(nameof(UIConfig.m_kBtnMusicSwitch));
        Assert.Equal(0.8f, SoundOut.Volume);
        Tap(nameof(UIConfig.m_kBtnLouder));
        Assert.Equal((0.9f, "90%"), (SoundOut.Volume, Window<UIConfig>(FULLSCREENUI.UI_CONFIG).m_kLabVolume.text));
    }

    [Fact]
    public void ATroopThatCouldBeRaisedCallsForIt()
    {
        Play(Beginner);
        Command("level 5");
        Command("give 1 215 1");
        Tick(60, 0.05f);
        Assert.True(Screen.m_kBtnTroop.GetBelow<UIPrompt>() is { Owner.Active: true });

        var (army, cards) = (SYSBuduiSystem.Instance(), SYSCardSystem.Instance());
        var commanders = Enumerable.Range(0, SYSBuduiSystem.OpenTroops).Select(army.GetTroopGuid).ToList();
        foreach (var free in cards.GetAllCardGuid().Except(commanders))
        {
            army.SaveAndSend_TroopsRoleChanged(commanders.IndexOf(SYSCardSystem.INVALID_GUID), ETroopRoles.TR_Chief, free);
            Tick(60, 0.05f);
            commanders[commanders.IndexOf(SYSCardSystem.INVALID_GUID)] = free;
        }

        Assert.Null(Screen.m_kBtnTroop.GetBelow<UIPrompt>());
    }

    [Fact]
    public void ShowsThePlayerAndBringsInItsBars()
    {
        Play("demo");
        SYSInfoSystem info = SYSInfoSystem.Instance();
        Assert.True(info.GetMoney() > 0);
        Assert.Equal(StringHelper.NumberSpilt(info.GetMoney()), Screen.m_kMoneyLabel.text);
        Assert.Equal($"{info.GetMilitaryOrder()}/{info.m_iMaxJunLinLimit}", Screen.m_kOrdersLabel.text);
        UIMainRank rank = Screen.Owner.GetBelow<UIMainRank>()!;
        Assert.Equal(($"{info.GetZhanliLevel()}", info.GetMyZhanliLevelTitle()), (rank.m_kLabLevel.text, rank.m_kLabTitle.text));
        Assert.NotNull(Screen.m_kBtnMail.GetBelow<UIPrompt>());
        Assert.True(Screen.m_kPanelChat!.Owner.Active);

        // A red dot that goes out in a collapsed bar mustn't push its button out of reach, however often.
        foreach (SceneObject button in (SceneObject[])[Screen.m_kBtnTroop, Screen.m_kBtnFriend, Screen.m_kBtnFriend])
        {
            Screen.AddKeepInSightBtns(button);
            Screen.RemoveKeepInSightBtns(button);
        }

        DoubleClick(nameof(UIMain.m_kBtnToolbarExpand));
        Assert.Equal(-274.7f, Screen.m_kBtnTroop.Transform.LocalPosition.Y, 0.1f);
        Assert.Equal(418, Screen.m_kBtnTroop.Transform.LocalPosition.X, 0.1f);
        Assert.Equal(-518, Screen.m_kBtnFriend.Transform.LocalPosition.X, 0.1f);
        Assert.False(Screen.m_kPanelChat.Owner.Active);
        Assert.True(Screen.m_kBtnChat.Active);
    }

    [Fact]
    public void TheMenuCallsWhileItIsFoldedAndMuchIsKeptInSight()
    {
        Play("demo");
        Tap(nameof(UIMain.m_kBtnToolbarExpand));
        Settle();
        Screen.m_lKeepInSightBtns.RemoveRange(9, Screen.m_lKeepInSightBtns.Count - 9);
        Assert.False(Calls());
        Screen.onExpandBtnClick(null);
        Screen.BindExpandPrompt();
        Assert.False(Calls());
        Screen.AddKeepInSightBtns(Screen.m_kBtnTroop);
        Screen.BindExpandPrompt();
        Assert.True(Calls());

        // It calls until somebody has looked.
        Screen.RemoveKeepInSightBtns(Screen.m_kBtnTroop);
        Screen.BindExpandPrompt();
        Assert.True(Calls());
        Screen.onExpandBtnClick(null);
        Screen.BindExpandPrompt();
        Assert.False(Calls());

        bool Calls() => UIPromptManager.PromptOf(Screen.m_kBtnToolbarExpand) is { Active: true };
    }

    /// <summary>However many events there are, none of their buttons lies on another button.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AllButtonsCanBeTappedWhileManyEventsRun(bool isExpanded)
    {
        const int Events = 12;
        Play("demo");
        if (isExpanded)
        {
            Tap(nameof(UIMain.m_kBtnToolbarExpand));
            Settle();
        }

        foreach (var button in Screen.m_lSecondAlignBtns)
        {
            button.SetActive(Screen.m_lSecondAlignBtns.IndexOf(button) < Events);
        }

        Screen.resetBtnAlignPosition(Screen.m_lSecondAlignBtns, true);
        Assert.Empty(Screen.Owner.GetAllBelow<BoxCollider>().Select(static area => area.Owner)
            .Where(static button => button.ActiveInScene && UIFinger.WhyNot(button)?.Contains(" lies under ", StringComparison.Ordinal) == true)
            .Select(static button => UIFinger.WhyNot(button)));
    }

    [Fact]
    public void EveryButtonLeadsToItsWindowAndBack()
    {
        Play("demo");
        Tap(nameof(UIMain.m_kBtnToolbarExpand));
        Settle();

        // A player with a guild goes to its yard, which is a scene of its own.
        Receive(Shared.ProtocolType.SC_GUILD_BASE_INFO, new velmorprotocol.SCGuildBaseInfo());
        (SceneObject Button, FULLSCREENUI Window)[] ways =
        [
            (Screen.m_kBtnTroop, FULLSCREENUI.UI_BUDUI), (Screen.m_kBtnTech, FULLSCREENUI.UI_TECH),
            (Screen.m_kBtnLottery, FULLSCREENUI.UI_CARD_SHOP), (Screen.m_kBtnCard, FULLSCREENUI.UI_CARD_BROWSE),
            (Screen.m_kBtnSmriti, FULLSCREENUI.UI_CARD_SMRITI), (Screen.m_kBtnAdvStar, FULLSCREENUI.UI_FiveStarView),
            (Screen.m_kBtnFactory, FULLSCREENUI.UI_EquipmentUpgrade), (Screen.m_kBtnRuneSystem, FULLSCREENUI.UI_Rune_System),
            (Screen.m_kConfigBtn, FULLSCREENUI.UI_CONFIG), (Screen.m_kBtnMail, FULLSCREENUI.UI_MAIL),
            (Screen.m_kBtnFriend, FULLSCREENUI.UI_FRIEND), (Screen.m_kBtnChat, FULLSCREENUI.UI_CHAT),
            (Screen.m_kBtnHero, FULLSCREENUI.UI_TUITU), (Screen.m_kBtnArena, FULLSCREENUI.UI_Play_Competitive),
            (Screen.m_kBtnDailyPlay, FULLSCREENUI.UI_Play_Daily), (Screen.m_kActiveTask, FULLSCREENUI.UI_ActiveTask_Panel),
            (Screen.m_kBtnShop, FULLSCREENUI.UI_SHOP), (Screen.m_kBtnRemotePlayers, FULLSCREENUI.UI_PLAYER_RESOURCE),
            (Screen.m_kNavBtn, FULLSCREENUI.UI_NAV), (Screen.m_kRankBtn, FULLSCREENUI.UI_Ranking),
            (Screen.m_kBattleRecordCenter, FULLSCREENUI.UI_BattleRecord_Center),
            (Screen.m_kOpenServerRushBtn, FULLSCREENUI.UI_OpenServerRush_Panel), (Screen.m_kBtnHead, FULLSCREENUI.UI_CHAR_INFO),
        ];
        List<string> renamed = [];
        foreach ((SceneObject button, FULLSCREENUI window) in ways)
        {
            if (!Manager.Stands(window))
            {
                Assert.False(button.ActiveInScene, $"{button.Name} leads to {window}, which has no more than a name");
                continue;
            }

            Tap(button.Name);
            Assert.True(Within(5, () => Manager.GetStackTopUIType() == window), $"{button.Name} didn't open {window}");

            // Where the title is a picture, the glossary has its words; the chat needs no title.
            var opened = Manager.GetUIObject(window)!;
            if (window != FULLSCREENUI.UI_CHAT && button.GetBelow<UILabel>()?.text is { } name
                && !opened.GetAllBelow<UILabel>().Any(label => label.text == name)
                && !opened.GetAllBelow<UITitle>().Any(static title => title.m_kLabTitleName.text.Length == 0))
            {
                renamed.Add($"{name}: {window}");
            }

            Manager.CloseUI(window);
            Settle();
        }

        Assert.Empty(renamed);
    }

    [Fact]
    public void APressIsTakenBackByLettingGoElsewhere()
    {
        Play("demo");
        var place = UITouchCamera.main!.camera.WorldToScreen(Screen.m_kBtnMail.Transform.Position);
        GameLoop.Input.Press(new(place.X, place.Y));
        Tick(2, 0.02f);
        GameLoop.Input.Move(new(View.Width / 2, View.Height / 2));
        GameLoop.Input.Release(new(View.Width / 2, View.Height / 2));
        Settle();
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_MAIL, true));
        Tap(nameof(UIMain.m_kBtnMail));
        Assert.True(Within(5, () => Manager.IsUIOpen(FULLSCREENUI.UI_MAIL, true)));
    }

    [Fact]
    public void NewSystemsFlyToTheirPlacesOneAfterTheOther()
    {
        Open();

        // Without a server nobody answers what the screen asks for; the wait then ends by itself.
        Tick(60, 0.05f);
        MessageHelper.Broadcast(MessageName.MN_TaskLevelOpen, (int)ELimitIndex.LI_Troop);
        MessageHelper.Broadcast(MessageName.MN_TaskLevelOpen, (int)ELimitIndex.LI_CardUpgrade);
        Settle();
        Assert.True(UIMain.IsOnGuideUI());
        TapBeside();
        TapBeside();
        Assert.Equal(ELimitIndex.LI_Troop, Screen.curNewOpendMenu);
        Tick(100, 0.02f);
        TapBeside();
        Assert.True(Screen.m_kBtnTroop.Active);
        Assert.Equal(-274.7f, Screen.m_kBtnTroop.Transform.LocalPosition.Y, 0.1f);

        // This one has no place of its own and vanishes into the troops' button.
        Assert.Equal(ELimitIndex.LI_CardUpgrade, Screen.curNewOpendMenu);
        TapBeside();
        Tick(100, 0.02f);
        Assert.Equal(Screen.m_kBtnTroop.Transform.LocalPosition.X,
            Screen.CenterButton!.m_kButton.Transform.LocalPosition.X, 0.1f);
        TapBeside();
        Tick(100, 0.02f);
        Assert.False(UIMain.IsOnGuideUI());
        Assert.False(Screen.m_kBtnCardUpgrade.Active);
        Assert.Empty(Screen.m_lNewOpenMenus);
    }

    [Fact]
    public void WhatAVictoryOpenedIsShownOnTheReturn()
    {
        Play("demo");
        Screen.ManageBtnExpand();
        Manager.CloseUI(FULLSCREENUI.UI_MAIN);
        Tick(1, 0.02f);
        SYSInfoSystem.Instance().NewSystems.Add((int)ELimitIndex.LI_Guild);
        var screen = Manager.ShowUI(FULLSCREENUI.UI_MAIN, 0, 0)!.Get<UIMain>()!;
        Tick(50, 0.02f);

        // Its button comes with the show, and the chat lies on none of the others.
        Assert.False(screen.m_kBtnGuild.Active);
        Assert.True(screen.m_kConfigBtn.Active);
        Assert.False(screen.m_kPanelChat!.Owner.Active);
        Assert.True(Within(5, static () => UIMain.IsOnGuideUI()));
        Assert.Equal(ELimitIndex.LI_Guild, screen.curNewOpendMenu);
    }

    [Theory]
    [InlineData(ELimitIndex.LI_Tech, 343, -274.7f)]
    [InlineData(ELimitIndex.LI_Weapon, 193, -274.7f)]
    [InlineData(ELimitIndex.LI_Friend, -518, -8)]
    [InlineData(ELimitIndex.LI_Arena, 518, -195)]
    public void ANewButtonLandsInAFreeSlot(ELimitIndex system, float x, float y)
    {
        Play(Beginner);
        HaveSeenAllGuides();
        MessageHelper.Broadcast(MessageName.MN_TaskLevelOpen, (int)system);
        Settle();
        TapBeside();
        Tick(100, 0.02f);
        SceneObject button = Screen.m_mapBtn[system].go;
        Assert.Equal(button.Transform.Position.X, Screen.CenterButton!.m_kButton.Transform.Position.X, 0.001f);
        Assert.Equal(button.Transform.Position.Y, Screen.CenterButton.m_kButton.Transform.Position.Y, 0.001f);
        TapBeside();
        System.Numerics.Vector3 slot = new(x, y, 0);
        Assert.Equal([button], Screen.m_mapBtn.Values.Select(static info => info.go)
            .Where(go => go.Active && (go.Transform.LocalPosition - slot).Length() < 60));
    }

    [Fact]
    public void WhatANewSystemAddsToABarStaysThere()
    {
        Play("demo");
        HashSet<SceneObject> standing =
            [.. Screen.m_lDownBtns.Concat(Screen.m_lLeftBtns).Concat(Screen.m_lRightBtns).Select(static button => button.m_kButton)];

        // The button for the next system goes when no system is left to open.
        Assert.Empty(Screen.m_mapBtn.Where(entry => entry.Key is not ELimitIndex.LI_SystemLimit_Open
            && !Screen.m_listBtnsBeMerged.Contains(entry.Key) && !standing.Contains(entry.Value.go)).Select(static entry => entry.Key));
    }

    [Fact]
    public void ABeginnerIsShownTheWayAndTheNextGift()
    {
        Play(Beginner);
        Assert.True(Screen.m_kBtnTask.ActiveInScene);
        Assert.False(Screen.m_kBtnArena.Active);
        Assert.Equal((int)ELimitIndex.LI_Troop, Screen.RefreshSystemLimitData()[0].id);
        Tap(nameof(UIMain.m_kBtnTask));
        Assert.True(Screen.m_kFindPathState.Active);
    }

    [Fact]
    public void ButtonsSlideInSteps()
    {
        SceneObject go = new("Button");
        UIMainButton button = new(go);
        button.MoveUp();
        Tick(2, 0.02f);
        button.MoveUp();
        Assert.Equal(150, go.Transform.LocalPosition.Y, 0.01f);
        for (int i = 0; i < 100; i++)
        {
            Tick(1, 0.02f);
            button.Update();
        }

        Assert.True(button.IsIdleState());
        Assert.Equal(300, go.Transform.LocalPosition.Y, 0.01f);
    }

    private static void TapBeside()
    {
        System.Numerics.Vector2 spot = new(300, 300);
        GameLoop.Input.Press(spot);
        Tick(1, 0.02f);
        GameLoop.Input.Release(spot);
        Tick(3, 0.02f);
    }
}
