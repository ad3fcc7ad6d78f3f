using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.teams;

public sealed class GeneralTeamTests : MainScreenTest
{
    private const int Bots = 60;
    private const int SecondsOfFrames = 50;

    [Fact]
    public void TheHuntShowsTheSeasonAndItsCamps()
    {
        Play("demo", Bots);
        OpenHunt();
        var season = SYSBanditSystem.Instance().GetBanditInfo()!;
        Assert.Contains(CSVBanditTheme.Instance().GetItem(season.iTheme)!.strBossName, Texts());
        string[] shown =
        [
            "The Outpost", "6,000", "x8", "The Palisade", "14,000", "x8",
            "The Storehouse", "28,000", "x10", "The Great Tent", "52,000", "x10",
        ];
        Assert.Equal(shown, Texts().Where(shown.Contains));

        Command("phase bandits happy");
        Settle();
        Assert.Equal(["x4", "x4", "x5", "x5"], Texts().Where(static text => text is "x4" or "x5"));
        Assert.Contains("Happy hour: every battle costs half the orders.", Texts());
    }

    [Fact]
    public void ACampIsLockedUntilTheOneBeforeIsWon()
    {
        Play("demo", Bots);
        var stars = PlayerData.Instance().GetDataObject<SCDataLevels>(DataTypeIndex.DTI_Level)!.banditstars!;
        for (var place = 0; place < stars.Count; place++)
        {
            stars[place] = place % CSVBanditLevel.Camps == 0 ? 3 : 0;
        }

        OpenHunt();
        Assert.Equal([true, true, false, false],
            Enumerable.Range(1, CSVBanditLevel.Camps).Select(static camp => UIFinger.CanTap($"Gather{camp}")));
    }

    [Fact]
    public void ALeaderFillsHisSeatsAsHeLikes()
    {
        Play("demo", Bots);
        OpenHunt();
        Tap("Gather2");
        Settle();
        Assert.Equal(3, Texts().Count(static text => text.StartsWith("Team of ", StringComparison.Ordinal)));
        Tap("Found");
        Settle();
        Assert.Contains("A sellsword is on the way.", Texts());
        Tick(9 * SecondsOfFrames, 0.02f);
        Assert.Equal(["Demo", "Leader", "Sellsword", "Sellsword"],
            Texts().Where(static text => text is "Demo" or "Leader" or "Sellsword"));

        var team = SYSBuzhen.Instance().GetGeneralTeamMyTeam()!;
        Assert.Equal((1, 0, true), (SYSBuzhen.Instance().GetGeneralTeamMyTeamType(), SYSBuzhen.Instance().GetGeneralTeamMyPos(),
            SYSBuzhen.Instance().IsGeneralTeamCaptain((int)PlayerData.Instance().GetPlayerID())));
        Tap("Invite3");
        Tap("List2");
        Settle();
        Tap("Ask1");
        Tick(4 * SecondsOfFrames, 0.02f);
        Assert.NotEqual(IdAt(team, 2), IdAt(SYSBuzhen.Instance().GetGeneralTeamMyTeam()!, 2));

        Tap("Hidden");
        Settle();
        Assert.True(SYSBuzhen.Instance().GetGeneralTeamMyTeam()!.bIsSecret);
        Tap("Leave");
        Settle();
        Assert.Null(SYSBuzhen.Instance().GetGeneralTeamMyTeam());
        Assert.True(UIFinger.CanTap("Found"));
    }

    /// <summary>Until the answer comes, a tap on "Join" would lead to the camp that was chosen before.</summary>
    [Fact]
    public void NoTeamOfAnotherCampIsOffered()
    {
        Play("demo", Bots);
        OpenHunt();
        Tap("Gather1");
        Settle();
        Assert.True(UIFinger.CanTap("Join1"));
        NetReciever.Lag = 1;
        try
        {
            Tap("Level2");
            Assert.False(UIFinger.CanTap("Join1"));
            Assert.DoesNotContain("No teams are looking for company.", Texts());
        }
        finally
        {
            NetReciever.Lag = 0;
        }

        Settle();
        Assert.True(UIFinger.CanTap("Join1"));
    }

    /// <summary>Whoever has won a camp and wants the next one must not march on the first again.</summary>
    [Fact]
    public void AnotherCampIsAnotherTeam()
    {
        Play("demo", Bots);
        OpenHunt();
        Tap("Gather1");
        Settle();
        Tap("Found");
        Settle();
        var first = SYSBuzhen.Instance().GetGeneralTeamMyTeam()!;
        Say(EChatMsgType.CMT_TeamFight, "I take the left.");
        Tap("Shut");
        Settle();

        // Whoever comes back to his team still reads its talk.
        Receive(ProtocolType.SC_TEAM, new TeamInfo { iType = 1, iOpType = (int)ETeamOperation.Leave });
        Receive(ProtocolType.SC_TEAM, new TeamInfo { iType = 1, iOpType = (int)ETeamOperation.Own, kTeams = [first] });
        Assert.True(HasTalk());
        Tap("Gather1");
        Settle();
        Assert.True(UIFinger.CanTap("March"));
        Tap("Shut");
        Settle();

        // The answer may come while the next window opens.
        UITouchCamera.Deliver(Engine.Scenes.Find("Gather2")!, "OnClick");
        Receive(ProtocolType.SC_TEAM, new TeamInfo { iType = 1, iOpType = (int)ETeamOperation.Leave });
        Settle();
        Assert.Null(SYSBuzhen.Instance().GetGeneralTeamMyTeam());
        Assert.True(HasTalk());
        Tap("Found");
        Settle();
        Assert.False(HasTalk());
        Tick(9 * SecondsOfFrames, 0.02f);
        var team = SYSBuzhen.Instance().GetGeneralTeamMyTeam()!;
        Assert.NotEqual(first.iLevel, team.iLevel);

        // A warden at one's side is worth a question. All sellswords have come: the server tells of no more, and so not of a team
        // without him.
        team.kMembers![^1] = new TeamMember { iPos = 2, kPlayerBase = new GlobalPlayer { iPlayerId = 7, strName = "Ru" } };
        Receive(ProtocolType.SC_TEAM, new TeamInfo { iType = 1, iOpType = (int)ETeamOperation.Own, kTeams = [team] });
        Tap("Shut");
        Settle();
        Tap("Gather1");
        Settle();
        Assert.True(Reads("You will leave your team at The Palisade. Go on?"));
        Assert.NotNull(SYSBuzhen.Instance().GetGeneralTeamMyTeam());
        Tap("m_confirmBtn");
        Settle();
        Assert.Null(SYSBuzhen.Instance().GetGeneralTeamMyTeam());
        Assert.True(UIFinger.CanTap("Found"));
    }

    [Fact]
    public void AnInvitationIsAQuestion()
    {
        Play("demo", Bots);
        BeInvitedBy("Ru");
        Settle();
        Assert.True(Reads("Ru would like your company: The Outpost. Will you come?"));

        // The team is gone by now: the player hears so and finds the others.
        Tap("m_confirmBtn");
        Settle();
        Assert.True(Manager.IsUIOpen(FULLSCREENUI.UI_GeneralTeam_Main, true));
        Assert.Null(SYSBuzhen.Instance().GetGeneralTeamMyTeam());
    }

    [Fact]
    public void InvitationsWaitForEachOtherAndForOtherQuestions()
    {
        Play("demo", Bots);
        Manager.ShowConfirmAskUI("Buy ten scrolls?");
        BeInvitedBy("Ru");
        BeInvitedBy("Bo");
        foreach (var (asked, waits) in new[] { ("Buy ten scrolls?", "Ru would"), ("Ru would", "Bo would"), ("Bo would", "Ru would") })
        {
            Settle();
            Assert.True(Reads(asked));
            Assert.False(Reads(waits));
            Manager.GetTopUI()!.SendDown("OnReturn");
        }

        // Some tips sell, and have "Buy" where an invitation has "OK".
        Manager.ShowTip(false, true);
        BeInvitedBy("Ru");
        Settle();
        Assert.False(Manager.IsConfirmAskUIOpen());
    }

    [Fact]
    public void TheRobbersOfANewSeasonAreShownOnce()
    {
        Play("demo", Bots);
        Arrive();
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Common_Reminder, true));
        Command("time 168");
        Tick(10, 0.02f);
        Arrive();
        Assert.True(Manager.IsUIOpen(FULLSCREENUI.UI_Common_Reminder, true));
        Assert.Contains(
            CSVBanditTheme.Instance().GetItem(SYSBanditSystem.Instance().GetBanditInfo()!.iTheme)!.strExplain, Texts());
        Tap("m_kBtnGo");
        Settle();
        Assert.True(Manager.IsUIOpen(FULLSCREENUI.UI_Bandit, true));
        Arrive();
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Common_Reminder, true));
        Assert.True(SYSBanditSystem.Instance().GetIsNotice());

        static void Arrive()
        {
            ScriptMgr.Instance().CallScript("on_level_loaded", (int)ELevel.LVL_Town);
            Settle();
        }
    }

    [Fact]
    public void TheTeamsTalkIsShownForAWhile()
    {
        Play("demo");
        var panel = Manager.GetGeneralTeamChatMiniPanel(Screen.Owner)!.Get<UIGeneralTeamChatMiniPanel>()!;
        Say(EChatMsgType.CMT_World, "Who took the beam?");
        Say(EChatMsgType.CMT_TeamFight, "I take the left.");
        Say(EChatMsgType.CMT_TeamFight, "Then I hold the middle.");
        var rows = panel.m_kMainChatContentList.FindAll(static row => row.Owner.Active);
        Assert.Equal([true, true], rows.Zip(["I take the left.", "Then I hold the middle."],
            static (row, text) => row.m_kLabContent.text.Contains(text, StringComparison.Ordinal)));
        Assert.Equal(rows[1].m_fOffsetY, rows[1].Transform.LocalPosition.Y);
        Assert.Equal(-rows[1].m_fOffsetY, panel.m_kSpring.target.Y);

        Tick(15 * SecondsOfFrames, 0.02f);
        panel.SetTime(SYSBuzhen.MaxMiniChatPanelTime);
        Assert.True(panel != null);
        Tick(6 * SecondsOfFrames, 0.02f);
        Assert.True(panel == null);
    }

    private static bool HasTalk() => SYSChat.Instance().GetMainChatMsg().Exists(static line =>
        line.m_extraInfo.iChatType == (int)EChatMsgType.CMT_TeamFight);

    private static void Say(EChatMsgType channel, string text)
    {
        Receive(ProtocolType.CHAT_MSG, new ChatMsg
        {
            iChatType = (int)channel,
            iSrcID = 7,
            strSrcName = "Ru",
            strContent = text,
            iChatTime = text.Length,
        });
        Tick(3, 0.02f);
    }

    private static int IdAt(OneTeam team, int seat) =>
        team.kMembers!.Single(member => member.iPos == seat).kPlayerBase!.iPlayerId;

    private static bool Reads(string part) => Texts().Exists(text => text.Contains(part, StringComparison.Ordinal));

    private static void BeInvitedBy(string captain) => Receive(ProtocolType.SC_TEAM, new TeamInfo
    {
        iType = 1,
        iOpType = (int)ETeamOperation.Invite,
        kTeams = [new OneTeam
        {
            iId = captain[0],
            iLevel = CSVBanditLevel.Instance().m_kItems.Values.First().nLevel,
            iInviter = 7,
            kMembers = [new TeamMember { kPlayerBase = new GlobalPlayer { iPlayerId = 7, strName = captain } }],
        }],
    });

    private static void OpenHunt()
    {
        Manager.ShowUI(FULLSCREENUI.UI_Bandit, 0, 0);
        Settle();
    }
}
