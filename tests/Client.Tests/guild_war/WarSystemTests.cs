using Engine;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.player_state;

namespace Client.Tests.guild_war;

public sealed class WarSystemTests : WarTest
{
    [Fact]
    public void TheFirstInformationOpensTheMapAndLaterOnesRefreshIt()
    {
        Assert.Equal(EGuildType.EGT_RED, Map.GetGuildType());
        Guilds.m_bInBattle = false;
        (Game.m_eCurScene, Game.m_bLoadingScene) = (ELevel.LVL_Junying, true);
        Errors.Expect("[scene is loading]   LVL_Guild_Battle");
        Open();
        Assert.Equal((true, ELevel.LVL_Junying), (Guilds.m_bInBattle, SYSInfoSystem.Instance().GetLastScene()));
        var seen = Map.GetBattleDirty();
        Open();
        Assert.Equal(seen + 1, Map.GetBattleDirty());
        Assert.Equal(("Oars", "Sails", 0u), (Map.GetNameRed(), Map.GetNameBlue(), Map.GetIDWin()));
        Assert.True(Map.GetJoin());
    }

    [Fact]
    public void HeldBuildingsEarnPointsByFullPeriods()
    {
        // Two gate camps of 8 points every 30 seconds.
        Open(buildings: [Held(6, Red, Now - 95), Held(7, Blue, Now - 29)]);
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_SCORE, new SCGuildWarBasicScore { guildscore_a = 100, guildscore_b = 7 });
        Assert.Equal((124, 7, 8, 8), (Map.GetPointRed(), Map.GetPointBlue(), Map.GetPerPointRed(), Map.GetPerPointBlue()));

        Receive(ProtocolType.SC_NOTIFY_BUILDING_STATE,
            new SCNotifyBuildingState { state_info = [Held(7, Red, Now + 50), Held(8, Blue, Now)] });
        Assert.Equal((124, 7, 16, 0), (Map.GetPointRed(), Map.GetPointBlue(), Map.GetPerPointRed(), Map.GetPerPointBlue()));
        Assert.Null(Map.GetBuildingData(8));
    }

    [Fact]
    public void WhoseRestIsOverMarchesOnOnce()
    {
        Open(states: [State(Foe, Blue, STATE_RESTING, from: 7, to: 6)]);
        var warrior = Map.GetWarriorData((int)Foe)!;
        Assert.Equal(("Foe", 20), (warrior.m_strName, warrior.timeInterval));
        Guilds.Update();
        Assert.True(warrior.m_fEndTime < FrameTime.Now + 21);
        Tick(65, 0.33f);
        Guilds.Update();
        Assert.True(warrior.m_fEndTime > FrameTime.Now + 80000);
    }

    [Fact]
    public void AFightTakesPlaceAtASpotOfTheRoadThatLedThere()
    {
        Open(buildings: [Held(6, Red, Now)], states: [State(Me, Red, STATE_IDLE, 6, 6), State(Foe, Blue, STATE_IDLE, 7, 6)]);
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_PLAYER_STATE, new SCNotifyGuildWarPlayerState
        {
            player_state = [State(Foe, Blue, STATE_FIGHTING, 6, 6, Me), State(Me, Red, STATE_FIGHTING, 6, 6, Foe)],
        });
        var (mine, his) = (Map.GetWarriorData((int)Me)!, Map.GetWarriorData((int)Foe)!);
        var spot = Map.GetBattlePos(7, 6, his.m_iBattlePosID)!;
        Assert.NotEqual(mine.m_v3FightPosition, his.m_v3FightPosition);
        Assert.Equal((spot.attack, spot.defence), (his.m_v3FightPosition, mine.m_v3FightPosition));
        Assert.Equal((EActionStateType.EAST_Fight, 6), (Map.GetMyStatyType(), Map.GetMyCityID()));

        // Death is no state of its own: it ends with the next one.
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_PLAYER_STATE,
            new SCNotifyGuildWarPlayerState { player_state = [State(Foe, Blue, STATE_DEAD, 6, 6)] });
        Assert.Equal((true, (int)STATE_FIGHTING), (his.m_bDead, his.m_iState));
    }

    [Fact]
    public void RoadsAreWalkedBothWays()
    {
        var (there, back) = (Map.GetPath(7, 6)!, Map.GetPath(6, 7)!);
        Assert.Equal((120, 120), (there.m_fLength, back.m_fLength));
        Assert.All([(there, -.0005f, 130, 190), (there, .25f, 160, 190), (there, 1.5f, 250, 250), (back, .25f, 220, 190)], walk =>
        {
            Assert.True(walk.Item1.GetPos(walk.Item2, out var place, out var next));
            Assert.Equal((walk.Item3, walk.Item4), (place.Z, next.Z));
        });

        // Whoever comes from 12 has one spot, which the one from 7 shares with two more; the last is never drawn.
        Assert.Equal((3, 1, 235),
            (there.m_kBattlePair.Count, Map.GetPath(12, 6)!.m_kBattlePair.Count, Map.GetBattlePos(6, 6, 1)!.defence.Z));
        Assert.All(Enumerable.Range(0, 50), _ => Assert.InRange(Map.GetBattlePos(7, 6, 0)!.id, 1, 2));
        Assert.Null(Map.GetBattlePos(6, 7, 0));
    }

    [Fact]
    public void AWayIsDrawnInDots()
    {
        var lines = new SceneObject("Way").Add<GuideLines>();
        Assert.Equal(GuideLines.INVALID_SHADOW_ID, lines.AllocDot());
        Tick();
        lines.Draw([default, new(20, 0, 0), new(20, 0, 7)]);
        Tick();
        Assert.Equal(2, lines.m_ShadowUsegeCount);
        var corners = lines.Owner.Get<MeshDrawable>()!.Mesh!.Points;
        Assert.Equal([new(8.5f, 1, -1.5f), new(8.5f, 1, 1.5f), new(11.5f, 1, 1.5f), new(11.5f, 1, -1.5f), default],
            corners[4..9]);
        lines.Draw([default, new(5000, 0, 0)]);
        Assert.Equal((200, -1), (lines.m_ShadowUsegeCount, lines.AllocDot()));
        lines.ReleaseDot(7);
        Assert.Equal(7, lines.AllocDot());
    }

    [Fact]
    public void EventsAreToldAndPayThePlayer()
    {
        Open();
        Feed(global_war_feed_type.GLOBAL_FEED_CONTINUOUS_WIN, "Ru", Red, "Foe", Blue, 3, earns: 12);
        Assert.Equal("[ff0000]Ru[-] beat [7a96ff]Foe[-], 3 wins in a row", Map.GetNoticeKillInfo());
        Assert.Equal("", Map.GetNoticeKillInfo());
        Assert.Equal("round_contribute:5 kill_num:1 kill_streak_num:3 reward_value12 feedType:0",
            Assert.Single(Map.GetRewardFeedList()).ToString());
        Assert.Equal(17u, Guilds.m_iShowRoundContribution);

        Feed(global_war_feed_type.GLOBAL_FEED_OWNER_CHANGE, "", Blue, "", Red, 7);
        Assert.Equal("We have taken [7a96ff]Far Gate Camp[-]!", Map.GetTitleNotice());
        Feed(global_war_feed_type.GLOBAL_FEED_START_CONQUERE, "", Red, "", Blue, 7, earns: 5);
        Assert.Equal(("", 1), (Map.GetTitleNotice(), Map.GetRewardFeedList().Count));
    }

    /// <summary>The map can tell of the new round before the server's own message does, and both come again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ANewRoundKnowsNothingOfTheLast(bool withTheMap)
    {
        var ends = Now + 120;
        Deploy(withTheMap);
        BeBusy();
        ends += 600;
        Deploy(withTheMap);
        Assert.Equal((false, false, 0), State());
        BeBusy();
        Deploy(withTheMap);
        Deploy(!withTheMap);
        Assert.Equal((true, true, 1), State());

        static (bool Ordered, bool Kicked, int Rewards) State() =>
            (Map.m_bStageDeploy, Map.GetKickedFlag(), Map.GetRewardFeedList().Count);

        static void BeBusy()
        {
            Map.m_bStageDeploy = true;
            Map.SetKickedFlag(true);
            Feed(global_war_feed_type.GLOBAL_FEED_BASE_WIN, "Ru", Red, "Foe", Blue, 1, earns: 12);
        }

        void Deploy(bool withMap)
        {
            var round = new GuildWarGlobalInfo { stage_idx = (uint)guild_war_stage.STAGE_ROUND_DEPLOY, stage_end_time = ends };
            if (withMap)
            {
                Receive(ProtocolType.SC_GUILD_WAR_INFO, new SCGuildWarInfo { season_info = round });
            }
            else
            {
                Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_STAGE, new SCNotifyGuildWarStage { season_info = round });
            }
        }
    }

    [Fact]
    public void ALeadersCommandMarksItsBuildingForTwoMinutes()
    {
        Open(buildings: [Held(6, Red, Now), Held(7, Blue, Now)]);
        Command(7, Now - 119);
        Command(6, Now - 120);
        Assert.Equal([7u], Map.GetFocusCity());
        Assert.Equal("Command: Attack Far Gate Camp!", Map.GetTitleNotice());
        Assert.Equal("Command: Defend Gate Camp!", Map.GetTitleNotice());

        static void Command(uint building, uint sent) =>
            Receive(ProtocolType.SC_GUILD_WAR_MASTER_CMD,
                new SCGuildWarMasterCmd { cmd = new() { building_id = building, send_time = sent } });
    }

    [Fact]
    public void OnlyTheResultOfThePairOnTheMapEndsIt()
    {
        Open(buildings: [Held(6, Red, Now)]);
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_BATTLE_RLT,
            new SCNotifyGuildWarBattleRlt { guild_id_winner = 5, guild_id_loser = Red });
        Assert.Equal(0u, Map.GetIDWin());
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_BATTLE_RLT,
            new SCNotifyGuildWarBattleRlt { guild_id_winner = Blue, guild_id_loser = Red, guild_score_a = 3, guild_score_b = 4 });
        Assert.Equal((Blue, 3, 4), (Map.GetIDWin(), Map.GetPointRed(), Map.GetPointBlue()));
        Assert.Null(Map.GetBuildingData(6));

        // Whoever comes back late from his last fight reads the same result.
        Receive(ProtocolType.SC_GUILD_WAR_INFO, new SCGuildWarInfo
        {
            pair_info = new()
            {
                guild_info_a = new() { guild_id = Red },
                guild_info_b = new() { guild_id = Blue },
                battle_rlt_b = 1,
                battle_score_a = 3,
                battle_score_b = 4,
            },
            building_states = [Held(6, Red, Now - 95)],
        });
        Assert.Equal((Blue, 3, 4), (Map.GetIDWin(), Map.GetPointRed(), Map.GetPointBlue()));
    }

    [Fact]
    public void RoomsFightOnTheSameMapUnderTheirOwnRules()
    {
        Map.isInGuildBattle = false;
        Receive(ProtocolType.SC_GLOBAL_WAR_INFO, new SCGlobalWarInfo
        {
            player_info = new() { room_id = 4 },
            pair_info = new() { room_info_a = new() { room_id = 3 }, room_info_b = new() { room_id = 4 }, stage_idx = 2 },
            building_states = [new()
            {
                building_id = 1,
                building_state = (uint)building_state.BUILDING_CONQUERING,
                owner_room_id = 4,
                room_id_b = 4,
                player_count_b = 6,
            }],
        });
        Assert.Equal(("Red side", "Blue side", 10u, EGuildType.EGT_BLUE),
            (Map.GetNameRed(), Map.GetNameBlue(), Map.GetTotalMemberBlue(), Map.GetMySide()));
        Assert.Equal((6, 0), (Map.GetAliveCount(EGuildType.EGT_BLUE), Map.GetAliveCount(EGuildType.EGT_RED)));

        // A conquest that isn't described counts as two players' with three fifths to go.
        var building = Map.GetBuildingData(1)!;
        Assert.Equal((2, .6f, .8f),
            (building.m_iConquereCount, building.m_fConquereLeftPercent, building.m_fConquerePercentSpeed));
        Receive(ProtocolType.SC_GLOBAL_WAR_INFO, new SCGlobalWarInfo());
        Assert.Equal((false, null), (Map.GetJoin(), Map.GetBuildingData(1)));
    }

    [Fact]
    public void TimedTextsHoldBetweenTheirTimes()
    {
        var day = new DateTime(2020, 1, 1, 0, 0, 0, DateTimeKind.Local);
        Assert.False(Guilds.GetTextInfo(EGWTextType.EGWTT_Round, day, 2, out string _));
        Assert.True(Guilds.GetTextInfo(EGWTextType.EGWTT_Round, day.AddSeconds(1), 2, out string round));
        Assert.Equal(("Second round", "War of the Three Bridges"), (round, Guilds.GetOpenTimeDesc()));
        Assert.False(Guilds.HasNotice());
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_STAGE,
            new SCNotifyGuildWarStage { season_info = new() { in_guild_war = 1, stage_idx = 0 } });
        Assert.True(Guilds.HasNotice());
    }

    [Fact]
    public void TitlesAndStrongGuildsAreListed()
    {
        var castellan = CSVGuildWarTitle.Instance().GetItem(1)!;
        Assert.Equal(["Damage +5%", "All attributes +5%"], Map.GetGuildTitleContent(castellan).Select(static line => line.desc));
        Receive(ProtocolType.SC_GROUP_SERVER_GUILDS, new SCGroupServerGuilds
        {
            server_guilds = [new()
            {
                guilds = [new() { guild_name = "Oars", total_fighting = 5 }, new() { guild_name = "Sails", total_fighting = 9 }],
            }],
        });
        Assert.Equal([("Sails", 1), ("Oars", 2)],
            Map.GetTopListDataForGuildWar().Select(static guild => (guild.guildName, guild.rank)));
        Assert.Equal((8, 0), (Map.GetExtraReward(4), Map.GetExtraReward(0)));
    }
}
