using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.arena;

public sealed class QualifierTests : MainScreenTest
{
    private static SYSCompetitor Qualifier => SYSCompetitor.Instance();

    private static UICompetitor Screen46 => Window<UICompetitor>(FULLSCREENUI.UI_Competitor);

    [Fact]
    public void AnOpponentIsSearchedShownAndFought()
    {
        Open("phase cup qualifier");
        Assert.Equal(ECompetitorStage.ECOMP_STAGE_OPENED, Qualifier.GetWorldCupStage());
        Assert.Equal(("My points: [fed655] 0", 12),
            (Screen46.m_kMyPoint.text, Screen46.m_kItems.Count(static row => row.Owner.Active)));
        Assert.StartsWith("Time left: 00:1", Screen46.m_kLabRestTime.text, StringComparison.Ordinal);

        Tap("FindOpponent");
        Assert.True(Screen46.m_kPanelFindIcom.ActiveInScene);
        Screen46.OnTitleReturn();
        Assert.True(Within(2, static () => !Screen46.m_kPanelFindTarget.Active));

        Tap("FindOpponent");
        Tick(70, 0.1f);
        Assert.True(Within(2, static () => Screen46.m_kPanelFindObj.ActiveInScene));
        var opponent = PlayerData.Instance().GetDataObject<ArenaBattleInfo>(DataTypeIndex.DTI_CompetitorTarget)!;
        Assert.Equal((opponent.strName, opponent.iCardID!.Count),
            (Screen46.m_kLabFindName.text, Screen46.m_kWujiangItems.Count(static holder => holder.Active)));
        Screen46.OnTitleReturn();
        Assert.True(Screen46.m_kPanelFindTarget.Active);
        BattleInfo? battle = null;
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_PRO_BATTLE_INFO,
            (_, body) => battle = NetReciever.DeserializeResetPosition<BattleInfo>(body, true));
        Tick(70, 0.1f);
        Assert.True(Within(2, () => battle is not null));
        Assert.Equal(opponent.strName, battle!.battledata!.defence!.pname);
    }

    [Fact]
    public void AnOpponentIsNamedAndOneWhoCannotBeFoughtCanBeLeft()
    {
        Open("phase cup qualifier");
        Meet(arenaLevel: 99);
        Assert.Equal([$"{UTF8String.ms_strAdvLevel[1]}{ConstString.Lan("CardNameDot")}{CSVUtility.GetWarriorName(101)}",
            CSVUtility.GetWarriorName(102)],
            Screen46.m_kLabWuJiang.Where(static label => label.Owner.ActiveInScene).Select(static label => label.text));
        Screen46.OnTitleReturn();
        Settle();
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Competitor, false));

        Manager.ShowUI(FULLSCREENUI.UI_Competitor, 0, 0);
        Settle();
        Meet(arenaLevel: 3);
        Assert.NotEqual("", Screen46.m_kLabFindName.text.Trim());
        Screen46.OnTitleReturn();
        Settle();
        Assert.True(Manager.IsUIOpen(FULLSCREENUI.UI_Competitor, false));

        static void Meet(int arenaLevel)
        {
            Receive(ProtocolType.SC_COMPETITOR_BATTLE_INFO,
                new ArenaBattleInfo
                {
                    strName = " ",
                    iArenaLevel = arenaLevel,
                    iCardID = [101, 0, 102],
                    iCardAdvLevel = [2, 1, 4],
                });

            // Before the server has named another one.
            Tick(1, 0.02f);
        }
    }

    [Fact]
    public void OutsideItsTimeTheSeasonsHoursAreTold()
    {
        Open("phase cup finals");
        Tap("FindOpponent");
        Assert.False(Screen46.m_kPanelFindTarget.Active);
        Assert.True(Within(2, static () => Widgets.Sight.Labels().Any(static label =>
            label.text == "The qualifier is open in the first 16 minutes of every hour.")));
        Assert.Equal("The finals are on.", Screen46.m_kLabRestTime.text);
        Assert.True(Qualifier.IsWorldCupFight());
    }

    [Fact]
    public void RecordsAreTakenInTheirOrderAndWordedByTheirStreak()
    {
        Open("phase cup qualifier");
        var known = Qualifier.m_iMaxBattleIndex;
        Arrive([.. Enumerable.Range(0, 35).Select(step => Line(known + 1 + (uint)step, 1, 1))]);
        Assert.Equal((30, known + 35), (Qualifier.m_kBattleRecordList.Count, Qualifier.m_iMaxBattleIndex));
        Arrive(Line(known + 34, 1, 1), Line(known + 36, 1, 1));
        Assert.Equal(known + 36, Qualifier.m_kBattleRecordList[^1].id);

        string[] words = [.. new[] { (1, 0), (1, 2), (1, 5), (1, 9), (2, 9), (7, 1) }.Select(static line =>
            Screen46._GetBattleInfoString(Line(1, line.Item1, (uint)line.Item2)))];
        Assert.Equal("A defeated B: 0 wins in a row, +12 points", words[0]);
        Assert.Equal("A beat B: +12 points", words[1]);
        Assert.StartsWith("A beat B, 5 in a row.", words[2], StringComparison.Ordinal);
        Assert.StartsWith("A beat B. That makes 9", words[3], StringComparison.Ordinal);
        Assert.StartsWith("A beat B as well", words[4], StringComparison.Ordinal);
        Assert.Equal("A defeated B: 1 win in a row, +12 points", words[5]);

        static void Arrive(params CompetitorData[] lines)
        {
            Receive(ProtocolType.SC_COMPETITOR_TOTAL_INFO, new CompetitorInfo { kCompetitorInfo = [.. lines] });
            Settle();
        }
    }

    [Theory]
    [InlineData("Two words", "Leave out spaces")]
    [InlineData("Red[ff]", "Leave out spaces")]
    [InlineData("", "1 to 15")]
    [InlineData("SixteenLettersXX", "1 to 15")]
    [InlineData(" Padded ", null)]
    [InlineData("Ferrymen", null)]
    public void ATeamsNameIsCheckedBeforeItIsSent(string name, string? why)
    {
        Play("demo");
        var told = Qualifier.OnCheckTeamName(name);
        Assert.True(why is null ? told.Length == 0 : told.Contains(why, StringComparison.Ordinal), told);
    }

    [Fact]
    public void TeamsAreReadFromTheLastAnswer()
    {
        Play("demo");
        var own = PlayerData.Instance().GetPlayerID();
        Receive(ProtocolType.SC_COMPETITOR_TEAM_QUERY, new CompetitorTeamInfo
        {
            teamList = [new() { teamID = 4, members = [Member(7, 3), Member((int)own, 1)] }, new() { teamID = 5 }],
            freeMembers = [Member(9, 2)],
        });
        Assert.Equal([7, (int)own, 9], Qualifier.GetCompetitorMemberId());
        Assert.Equal(4, Qualifier.GetMyCompetitorTeam()!.teamID);
        Assert.Equal([(1, "[73ff72]In a team[-]"), (2, "[f64848]Free[-]"), (3, "[73ff72]In a team[-]")],
            Qualifier.GetCompetitorMember().Select(static row => (row.rank, row.state)));
        Assert.Equal((ulong)new DateTimeOffset(new DateTime(2019, 5, 20, 20, 30, 0, DateTimeKind.Local)).ToUnixTimeSeconds(),
            Qualifier.GetTimestampForCSV("2019|5|20|1|20|30"));

        static CompetitorTeamMember Member(int id, int rank) =>
            new() { playerID = id, memberRank = rank, playerName = $"Lord {id}" };
    }

    /// <summary>Demo has a place as a guest, early has won no fight.</summary>
    [Theory]
    [InlineData("early", false)]
    [InlineData("demo", true)]
    public void OnlyWhoHasAPlaceIsLedToTheTeams(string account, bool isAsked)
    {
        Open("phase cup qualifier", account);
        Command("phase cup teams");
        Assert.Equal(isAsked, Within(2, Manager.IsConfirmAskUIOpen));
    }

    /// <summary>As after a fight that ends later.</summary>
    [Fact]
    public void WhoComesBackWhileTeamsFormIsLedToThem()
    {
        Open("phase cup teams");
        Assert.True(Within(2, Manager.IsConfirmAskUIOpen));
    }

    private static CompetitorData Line(uint id, int type, uint streak) =>
        new() { id = id, strWinName = "A", strLoseName = "B", iPoint = 12, iStreakWinCount = streak, type = type };

    private void Open(string command, string account = "demo")
    {
        Play(account, bots: 60);
        Command(command);
        Tick(60, 0.02f);
        Manager.ShowUI(FULLSCREENUI.UI_Competitor, 0, 0);
        Settle();
    }
}
