using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;
using static Shared.player_state;

namespace Client.Tests.guild_war;

/// <summary>The window over the map, told of a war by messages alone.</summary>
public sealed class WarScreenTests : WarTest
{
    private static UIGuildWar War => Manager.GetUIObject(FULLSCREENUI.UI_Guild_War_Battle)!.Get<UIGuildWar>()!;

    private static UIGuildWarNormal Near => War.m_kOpenUIgos[2].Get<UIGuildWarNormal>()!;

    private static string Offered =>
        string.Join(' ', new[] { Near.m_kBtnDetail, Near.m_kBtnMove, Near.m_kBtnFight, Near.m_kBtnDefend, Near.m_kBtnFocus }
            .Where(static button => button.Active).Select(static button => button.Name["m_kBtn".Length..]));

    public WarScreenTests()
    {
        new SceneObject("Main Camera") { Tag = "MainCamera" }.Add<Camera>().Transform.Position = new(0, 78, 390);
        Game.ClearLoadingObject();
    }

    /// <summary>Red holds 1 to 6, blue the others, and the player stands in 6.</summary>
    [Theory]
    [InlineData(6, 0, "Detail", "")]
    [InlineData(6, 5, "Detail Focus", "")]
    [InlineData(4, 5, "Detail Move Focus", "5 3")]
    [InlineData(2, 0, "Detail Move", "5 0 1")]
    [InlineData(7, 0, "Detail Fight", "5 6")]
    [InlineData(8, 0, "Detail Fight", "5 3 7")]
    [InlineData(12, 0, "Detail", "")]
    public void InBattleOrdersFollowTheOwnRoads(int building, uint title, string offered, string way)
    {
        Enter(title);
        List<uint> path = [];
        War.ShowActionButton(true, building, path);
        Assert.Equal((offered, way), (Offered, string.Join(' ', path)));
        Assert.False(Near.m_kPanelChat!.Active);
        War.ShowActionButton(false, 0, null);
        Assert.Equal(("", true), (Offered, Near.m_kPanelChat.Active));
    }

    [Fact]
    public void OutsideTheBattleAndOnTheWayLessCanBeOrdered()
    {
        Enter(5);
        Map.SetStageFlag((uint)EGuildWarState.ES_Deploy, EBattleSytem.EVT_None);
        Assert.Equal(("Detail Defend", "", "Detail"), (For(4), For(7), For(6)));
        Map.SetStageFlag((uint)EGuildWarState.ES_Battle, EBattleSytem.EVT_None);

        Hear(State(Me, Red, STATE_IDLE, 6, 7));
        Assert.Equal("Detail Focus", For(7));
        War.ShowActionButton(true, 7, []);
        Tick();
        Assert.True(Near.m_kBtnForbiddenFocus.Active);

        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_BATTLE_RLT,
            new SCNotifyGuildWarBattleRlt { guild_id_winner = Red, guild_id_loser = Blue });
        Assert.Equal("", For(4));

        static string For(int building)
        {
            War.ShowActionButton(true, building, []);
            return Offered;
        }
    }

    [Fact]
    public void TheNearViewTellsScoresTimeAndTheOwnState()
    {
        Enter();
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_SCORE, new SCGuildWarBasicScore { guildscore_a = 120, guildscore_b = 45 });
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_STAGE,
            new SCNotifyGuildWarStage { season_info = new() { stage_idx = 2, stage_end_time = Now + 3660 } });
        Tick();
        Assert.Equal(("120", "45", "Oars", "Sails", "01:01:00"), (Near.m_kLabRedScore.text, Near.m_kLabBlueScore.text,
            Near.m_kLabRedName.text, Near.m_kLabBlueName.text, Near.m_kLabTime.text));
        Assert.Equal(("Battles left: 5", false), (Near.m_kLabBattleCount.text, Near.m_kBtnTired.Active));

        var own = State(Me, Red, STATE_IDLE, 6, 7);
        (own.battle_count, own.tired_layer) = (2, 7);
        Hear(own);
        Tick(12);
        Assert.Equal(("Battles left: 3", true, Near.tiredColor[2]),
            (Near.m_kLabBattleCount.text, Near.m_kBtnTired.Active, Near.m_kTexTired.color));

        Near.EnterKickOffTime((int)Now + 30);
        Tick();
        Assert.Equal((true, "Move or you will be removed in 30s!"), (Near.m_kHangTip.Active, Near.m_kLabelHang.text));
    }

    [Fact]
    public void WhoIsIdleReadsItOnce()
    {
        Enter();
        Assert.False(Warned());
        War.ShowInfoView(true);
        Tick(30);
        Assert.True(Warned());

        static bool Warned()
        {
            Receive(ProtocolType.SC_GAME_EVENT,
                new GameEvent { eventtype = (int)EGameEvent.GE_GLOBAL_WAR_ENRER_AUTO_STATE, intparam = [(int)Now + 60] });
            return SYSInfoSystem.Instance()._toasts.Exists(static toast => toast.Text.StartsWith("Move or", StringComparison.Ordinal));
        }
    }

    [Fact]
    public void AStreakIsAnnouncedAndPaid()
    {
        Enter();
        Feed(global_war_feed_type.GLOBAL_FEED_CONTINUOUS_WIN, "Ru", Red, "Foe", Blue, 5, earns: 12);
        Tick(52);
        Assert.Equal(("5 kills in a row!", CustomColor.Red, true),
            (Near.m_kKillPrompt.m_kLabel.text, Near.m_kKillPrompt.m_kLabel.color, Near.m_kOBJKillInfo.Active));
        Assert.Contains("5 wins in a row", Near.m_kLabKillInfo.text, StringComparison.Ordinal);
        Tick(30);
        Assert.Equal("17", Near.m_kLabKillNum.text);
    }

    [Fact]
    public void TheBattleIsCountedInAndWon()
    {
        Enter();
        Map.SetStageFlag((uint)EGuildWarState.ES_Deploy, EBattleSytem.EVT_None);
        Map.SetMoveFlag(false);
        Tick(2);
        Assert.Equal((true, "Deployment has begun!"), (War.m_kNoticeTitle.Active, War.m_kNoticeTitleText.text));
        Map.SetStageFlag((uint)EGuildWarState.ES_Battle, EBattleSytem.EVT_None);
        Tick(3);
        Assert.Equal((true, false, true), (Near.m_kNum.Active, Near.m_kObjs.Active, Near.m_kCoolDownNum[5].Active));
        Tick(62);
        Assert.Equal((false, true), (Near.m_kNum.Active, Near.m_kObjs.Active));

        War.ShowActionButton(true, 1, []);
        Near.EnterKickOffTime((int)Now + 30);
        Tick();
        Assert.True(Near.m_kBtnDetail.Active && Near.m_kHangTip.Active);
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_BATTLE_RLT,
            new SCNotifyGuildWarBattleRlt { guild_id_winner = Red, guild_id_loser = Blue });
        Tick(4);
        Assert.Equal((true, true, false), (War.m_kBtnFinish.Active, War.m_kWinRoot.Active, War.m_kLoseRoot.Active));
        Assert.False(Near.m_kBtnDetail.Active || Near.m_kHangTip.Active);
        Tap("m_kBtnFinish");
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_Guild_War_Battle));
    }

    [Fact]
    public void TheBonusesOfATitleAreToldApart()
    {
        Open();
        ShowWindow();
        const int watchCaptain = 4;
        War.SetTargetPlayerTitle(watchCaptain);
        Assert.EndsWith("March speed +10%, Damage +3%", War.m_kTargetTitleBuffLab!.text, StringComparison.Ordinal);
    }

    [Fact]
    public void WhoLooksAwayWhileTheBattleIsCountedInFindsItBegun()
    {
        Open(buildings: [Held(6, Red, Now)], states: [State(Me, Red, STATE_IDLE, 6, 6)]);
        Map.SetStageFlag((uint)EGuildWarState.ES_Deploy, EBattleSytem.EVT_None);
        ShowWindow();
        Assert.False(Near.m_kBtnGlobal.Active);
        War.ShowInfoView(true);
        Tick(3);
        Map.SetStageFlag((uint)EGuildWarState.ES_Battle, EBattleSytem.EVT_None);
        War.ShowInfoView(false);
        Tick(2);
        Assert.True(Near.m_kNum.Active && War.IsInfoViewShow());

        Manager.ShowUI(FULLSCREENUI.UI_HELP, 0, 0);
        Tick();
        Manager.CloseUI(FULLSCREENUI.UI_HELP);
        Tick();
        Assert.Equal((false, true, true), (Near.m_kNum.Active, Near.m_kObjs.Active, Near.m_kBtnGlobal.Active));
        Assert.False(War.IsInfoViewShow());
    }

    /// <summary>He hasn't seen the end, and his army has fought on.</summary>
    [Theory]
    [InlineData(STATE_RESTING, 0, false)]
    [InlineData(STATE_DEAD, 1, true)]
    public void WhoeverLeavesAFightIsToldOfADefeatOnlyIfThereWasOne(player_state after, uint used, bool isDefeat)
    {
        Enter();
        Hear(State(Me, Red, STATE_FIGHTING, 6, 6, Foe));
        (Map.m_bFighting, Map.m_sDefeatEnemy, Map.m_iUsedBefore) = (false, "Foe", 0);
        Tick();
        Assert.Equal("Foe", Map.m_sDefeatEnemy);

        var own = State(Me, Red, after, 6, 6);
        own.battle_count = used;
        Hear(own);
        Tick(2);
        Assert.Equal(("", isDefeat), (Map.m_sDefeatEnemy, SYSInfoSystem.Instance()._toasts.Exists(static toast =>
            toast.Text == "Foe defeated you. You are back at your base.")));
    }

    /// <summary>His guild has been dissolved in the middle of its war: there is no yard to go back to.</summary>
    [Fact]
    public void WhoeverHasLostHisGuildGoesBackToTown()
    {
        Enter();
        Map.isInGuildBattle = true;
        Receive(ProtocolType.SC_GUILD_BASE_INFO, new SCGuildBaseInfo { guild_info = new GuildDetailInfo() });
        SYSInfoSystem.Instance().SetLastScene(ELevel.LVL_Town);
        Errors.Expect("[scene is loading]   LVL_Town");
        UIGuildWar.LeaveMap();
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_Guild_War_Battle));
    }

    [Fact]
    public void AfterTheMapIsLeftWithAnEnemyNearTheNextFormationDoesNotLeadBackToIt()
    {
        Enter();
        (Map.m_bFighting, Map.m_sDefeatEnemy) = (true, "Foe");
        Errors.Expect("[scene is loading]");
        UIGuildWar.LeaveMap();

        // On the map he is still told how it ended.
        Assert.Equal((false, "Foe"), (Map.m_bFighting, Map.m_sDefeatEnemy));
    }

    /// <summary>The map's window stops its tune after the yard has begun its own, and both play on one channel.</summary>
    [Fact]
    public void TheYardIsNotSilentForWhoeverComesFromTheMap()
    {
        CheckoutContent.Extend(static (_, kind) => kind == typeof(SoundClip) ? new SoundClip(default, 1000) : null);
        Enter();
        Assert.True(AudioPlayer.IsPlaying(AUDIO_TYPE.AT_Guild));
        Errors.Expect("[scene is loading]");
        UIGuildWar.LeaveMap();
        Game.m_eCurScene = ELevel.LVL_Guild_Day;
        Tick();
        Manager.ShowUI(FULLSCREENUI.UI_Guild_Scene, 0, 0);
        Tick(2);
        Assert.True(AudioPlayer.IsPlaying(AUDIO_TYPE.AT_Guild));
    }

    [Fact]
    public void WhoeverComesBackFromAFightAfterTheEndSeesHowItEnded()
    {
        Open();
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_BATTLE_RLT, new SCNotifyGuildWarBattleRlt
        {
            guild_id_winner = Blue,
            guild_id_loser = Red,
            guild_score_a = 120,
            guild_score_b = 340,
        });
        Rank(26);
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_STAGE,
            new SCNotifyGuildWarStage { season_info = new() { stage_end_time = Now + 95 } });
        ShowWindow();
        Assert.Equal((true, "Oars", "120", "340"),
            (War.m_kLoseRoot.Active, Near.m_kLabRedName.text, Near.m_kLabRedScore.text, Near.m_kLabBlueScore.text));
        Assert.Equal(("", "00:00", "26"),
            (Near.m_kLabBattleCount.text, Near.m_kLabTime.text, Near.m_kLabKillNum.text));
        Rank(31);
        Tick();
        Assert.Equal("31", Near.m_kLabKillNum.text);

        static void Rank(uint earned) =>
            Receive(ProtocolType.SC_GUILD_WAR_ROUND_GLOBAL_PLAYER_RANKING, new SCGuildWarRoundGlobalPlayerRanking
            {
                PlayerScores = [new() { rank = 1, player_id = Me, guild_id = Red, round_contribution = earned }],
            });
    }

    [Fact]
    public void BuildingsAreNamedWithWhatGoesOnThere()
    {
        Enter();
        var taken = Held(6, Red, Now - 7);
        (taken.building_state, taken.player_count_a, taken.player_count_b) = ((uint)building_state.BUILDING_CONQUERING, 4, 2);
        taken.conquere_info = new() { total_length = 100, left_length = 60, speed = 1 };
        Receive(ProtocolType.SC_NOTIFY_BUILDING_STATE, new SCNotifyBuildingState { state_info = [taken] });
        War.SetNamePos(true, true);
        Tick(2);
        var camp = War.m_kCityName[5];
        Assert.Equal(("UI/_Word/icon_buildname05_tex", "4", "<<<", true, true), (camp.GetTexBuildName(6), camp.m_kLabDesc.text,
            camp.m_kArrow.text, camp.m_kSliderNode.Active, camp.m_kHeadNode.Active));
        Assert.InRange(camp.m_kSlideBar.Filled, .59f, .6f);
        Assert.False(War.m_kCityName[0].m_kHeadNode.Active);

        // It earns every thirty seconds since it changed hands.
        Assert.InRange(TimerManager.GetTimerByKey("OnShowGetPoint" + camp.Owner.Name)!.time, 7, 8);

        War.SetNamePos(true, false);
        Tick();
        Assert.Equal(("[ff9c88]4[-] vs [a4c4ff]2[-]", false, false),
            (camp.m_kLabGlobeDesc.text, camp.m_kSliderNode.Active, camp.m_kHeadNode.Active));
        War.SetNamePos(true, true);
        Tick();
        Assert.True(camp.m_kHeadNode.Active);
    }

    /// <summary>The camera sees the same land from the upper to the lower edge, so that is the measure.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void BuildingsKeepTheirNamesWhenTheWindowBecomesNearlySquare(bool isNear)
    {
        Enter();
        War.SetNamePos(true, isNear);
        float wide = PlaceOfTheGranary();
        View.SetSize(1600, 1200);
        Tick();
        Assert.Equal(wide, PlaceOfTheGranary(), 0.002f);
        Assert.True(MathF.Abs(wide) > 0.02f);

        static float PlaceOfTheGranary() => War.m_kCityName[1].m_kNameNode.Transform.LocalPosition.X / UIScreenRoot.ScreenHeight;
    }

    [Fact]
    public void NamesShowFriendAndFoeAndMakeRoom()
    {
        Enter();
        var names = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_GuildWar_PlayerName_Bar_Prefab", true, false)!
            .Get<UIGuildWarPlayerNameManage>()!;
        Tick();
        Assert.All([(Me, 0, "[00ff00]Ru[-]"), (Foe, 1, "[ff0000]Foe[-]"), (3u, 0, "[ffffff]Ally[-]")], one =>
        {
            Assert.True(names.AddName(one.Item1, one.Item2, one.Item3.Split(']', '[')[2]));
            names.SetNameInfo(one.Item1, true, new(1, 0, 250), UIGuildWarPlayerNameManage.Unchanged);
            Assert.Equal(one.Item3,
                MotorTools.FindChild(names.m_kNameDict[one.Item1].m_kItem, "Label_Name")!.Get<UILabel>()!.text);
        });
        names.UpdatePos();
        var (mine, his) = (names.m_kNameDict[Me], names.m_kNameDict[Foe]);
        var gap = Vector3.Abs(mine.m_kTargetPos - his.m_kTargetPos);
        var size = his.m_kItem!.Transform.LocalScale.X;

        // A name without a title needs little height.
        Assert.True(gap.X >= size * mine.m_fLengh || gap.Y >= size * mine.m_fHight / 2, $"{gap}");

        // Whoever moves in a crowd keeps his name's place for three seconds. Then it glides after him.
        var place = his.m_kItem.Transform.LocalPosition;
        foreach (var stays in new[] { true, false })
        {
            names.SetNameInfo(Foe, true, new(1.05f, 0, 250), UIGuildWarPlayerNameManage.Unchanged);
            Tick(31);
            Assert.Equal(stays, place == his.m_kItem.Transform.LocalPosition);
        }

        names.ShowAll(false);
        names.SetNameInfo(Me, true, new(7, 0, 250), UIGuildWarPlayerNameManage.Unchanged);
        Assert.False(mine.m_kItem!.Active);
    }

    [Fact]
    public void TheOtherViewsReadTheSameWar()
    {
        Enter();
        Receive(ProtocolType.SC_GUILD_WAR_ROUND_BATTLE_FEED, new SCGuildWarBattleFeed
        {
            feeds = [new() { op_type = 5, name_1 = "Ru", guild_id_1 = Red, extra_data = 7, time = Now }, new() { op_type = 9 }],
        });
        War.ShowInfoView(true);
        Tick(3);
        var info = War.m_kOpenUIgos[0].Get<UIGuildWarInfo>()!;
        Assert.True(War.IsInfoViewShow());
        Assert.Matches(@"^\[\d\d:\d\d:\d\d\] .*Ru.*Gate Camp.*\n$", info.m_kContent.text);
        Assert.Equal(("In buildings: 0/0", "+32/30s"), (info.m_kGuildTroopR.text, info.m_kPerGetLabL!.text));
        Tap("m_kBtnClose");
        Tick(5);
        Assert.False(War.IsInfoViewShow());

        // There is no server here to ask for their generals.
        Errors.Expect("http request fail");
        Map.m_iCityID = 7;
        Receive(ProtocolType.SC_VIEW_BUILDING, new SCViewBuilding
        {
            building_state = new() { building_id = 7 },
            all_players =
            [
                new() { player_id = 3, player_name = "Third", guild_id = Blue },
                new() { player_id = Me, player_name = "Ru", guild_id = Red },
                new() { player_id = Foe, player_name = "Foe", guild_id = Blue },
            ],
            battle_pairs = [new() { player_id_A = Me, player_id_B = Foe }],
        });
        War.ShowDetailView(true);
        Tick(6);
        var detail = War.m_kOpenUIgos[4].Get<UIGuildWarDetail>()!;
        Assert.Equal(("Held by: Sails", "8 points every 30s"), (detail.m_kBelong.text, detail.m_kPoint.text));
        Assert.Equal([("Ru", "Foe"), (null, "Third")],
            detail.mDataList.Select(static row => (row.red?.player_name, row.blue?.player_name)));

        // A player who isn't on the map has no title, whoever was looked at before him.
        Map.GetWarriorData((int)Foe)!.m_iTitleID = 1;
        Assert.Equal(("Castellan", "No title"), (TitleOf(Foe), TitleOf(3)));

        static string TitleOf(uint player)
        {
            War.m_kPanelPlayer.Fill((int)player, "", 0, 0, null);
            return War.m_kPanelPlayer.m_kLabTitle.text;
        }
    }

    [Fact]
    public void BeforeTheFirstFightTheRankingSaysSo()
    {
        Enter();
        War.ShowRankView(true);
        Tick(3);
        var ranking = War.m_kOpenUIgos[1].Get<UIGuildWarRank>()!;
        Receive(ProtocolType.SC_GUILD_WAR_ROUND_GLOBAL_PLAYER_RANKING, new SCGuildWarRoundGlobalPlayerRanking());
        Tick();
        Assert.True(ranking.m_kEmpty.Active);
        Receive(ProtocolType.SC_GUILD_WAR_ROUND_GLOBAL_PLAYER_RANKING, new SCGuildWarRoundGlobalPlayerRanking
        {
            PlayerScores = [new() { rank = 1, player_id = Me, player_name = "Ru", guild_id = Red, round_win = 2 }],
        });
        Tick();
        Assert.Equal((false, "[ffa17c]Current rank:[-] [fedc6f]1[-]"), (ranking.m_kEmpty.Active, ranking.m_kLabMyRank.text));
    }

    [Fact]
    public void AfterAFightThePlayerChoosesWhatFollows()
    {
        Enter();
        var own = State(Me, Red, STATE_RESTING, 6, 7);
        own.tired_layer = 2;
        Hear(own);
        Tick(2);
        var choice = Near.m_kPanelConfirm.Get<UIGuildWarFinishBattle>()!;
        Assert.Equal((true, "10"), (Near.m_kPanelConfirm.Active, Near.m_kPanelConfirm.Get<UIGuildWarFinishBattle>()!.m_nPrice
            .ToString(System.Globalization.CultureInfo.InvariantCulture)));
        Assert.Contains("-20%", choice.m_kLabMsg.text, StringComparison.Ordinal);
        Tap("m_kBtn01");
        Assert.False(Near.m_kPanelConfirm.Active);

        // Whoever isn't tired has nothing to clear.
        own.tired_layer = 0;
        Hear(own);
        Tick(2);
        Assert.Equal((true, false), (choice.m_kBtn01.Active, choice.m_kBtn02.Active));
        Assert.StartsWith("Without an order", choice.m_kLabMsg.text, StringComparison.Ordinal);

        // Nothing follows once the war is over.
        Hear(own);
        Tick(2);
        Assert.True(Near.m_kPanelConfirm.Active);
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_BATTLE_RLT,
            new SCNotifyGuildWarBattleRlt { guild_id_winner = Red, guild_id_loser = Blue });
        Tick(2);
        Assert.False(Near.m_kPanelConfirm.Active);
    }

    private static void Enter(uint title = 0)
    {
        Open(buildings: [.. Enumerable.Range(1, 12).Select(id => Held((uint)id, id <= 6 ? Red : Blue, Now))],
            states: [State(Me, Red, STATE_IDLE, 6, 6), State(Foe, Blue, STATE_IDLE, 7, 7)]);
        Guilds.m_iGuildTitle = (int)title;
        ShowWindow();
    }

    private static void ShowWindow()
    {
        Manager.ShowUI(FULLSCREENUI.UI_Guild_War_Battle, 0, 0);
        Map.m_eCurrentView = EViewType.EVT_Normal;
        War.ShowNormalView(true);
        Tick(5);
    }

    private static void Hear(params List<GuildWarPlayerState> states) =>
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_PLAYER_STATE, new SCNotifyGuildWarPlayerState { player_state = states });
}
