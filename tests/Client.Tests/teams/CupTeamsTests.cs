using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.teams;

/// <summary>The teams of the world cup, from their founding to the final.</summary>
public sealed class CupTeamsTests : MainScreenTest
{
    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    private static UIWorldCupCreateTeam Founding => Window<UIWorldCupCreateTeam>(FULLSCREENUI.UI_WorldCup_Team);

    private static UITeamMain Main => Window<UITeamMain>(FULLSCREENUI.UI_CupTeam);

    private static UIWarSituation Situation => Window<UIWarSituation>(FULLSCREENUI.UI_WarSituation);

    private static int Own => (int)PlayerData.Instance().GetPlayerID();

    [Fact]
    public void ATeamIsFoundedAndFillsUp()
    {
        Enter("phase cup teams");
        Assert.StartsWith("Time left: 00:0", Founding.m_kLabTime.text, StringComparison.Ordinal);
        var rows = Founding.m_kListTeam.Where(static row => row.Owner.Active).ToList();
        Assert.Equal((12, 1, 2),
            (rows.Count, rows[0].m_kData!.members!.Count, rows[0].m_kListAddBtn.Count(static place => place.Active)));
        Assert.Contains("Demo", Founding.m_kLabMemberName.text, StringComparison.Ordinal);

        Tap("Found");
        GameLoop.Input.Type("Two words");
        Settle();
        Assert.Equal("Two words", Founding.m_kInputTeamName.value);
        Tap("FoundNow");
        Assert.True(Founding.m_kPanelCreateTeam.Active);
        Founding.m_kInputTeamName.value = "Ferrymen";
        Tap("FoundNow");
        Settle();
        Assert.Equal((true, "Ferrymen"), (Founding.m_kPanelMember.Active, Founding.m_kLabMyTeamName.text));
        Assert.Equal("Demo", Founding.m_kMemberList[0].m_kLabName.text);
        Assert.Equal([false, true, true], Founding.m_kMemberList.Select(static place => place.m_kObjNone.Active));
        Tick(200, 0.1f);
        Assert.All(Founding.m_kMemberList, static place => Assert.True(place.m_kObjPlayer.Active));

        Tap("Quit");
        Tap("m_confirmBtn");
        Settle();
        Assert.True(Founding.m_kPanelList.Active);

        // There is a free place in another team.
        Founding.m_kListTeam[0].OnClick();
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal((true, rows[0].m_kData!.teamName), (Founding.m_kPanelMember.Active, Founding.m_kLabMyTeamName.text));
        Command("phase cup finalswait");
        Settle();
        Tap("Quit");
        Assert.True(Within(2, static () => Sight.Labels().Any(static label => label.text == "Not open at this time.")));

        // Once the teams play, the page makes room for the finals if the player likes.
        Command("phase cup finals");
        Settle();
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_WorldCup_Team));
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal((false, true),
            (Manager.IsUIOpened(FULLSCREENUI.UI_WorldCup_Team), Manager.IsUIOpened(FULLSCREENUI.UI_CupTeam)));
    }

    [Fact]
    public void WhoFindsNoTeamIsShownWhereHeWasSeated()
    {
        Enter("phase cup teams");
        Assert.True(Founding.m_kPanelList.Active);
        Command("phase cup finalswait");
        Settle();
        Assert.True(Founding.m_kPanelMember.Active);
        Assert.Contains("Demo", Founding.m_kMemberList.Select(static place => place.m_kLabName.text));
        Assert.Equal("The finals begin in a minute.", Founding.m_kLabTime.text);
    }

    [Fact]
    public void ABetIsPlacedAndListed()
    {
        EnterFinals();
        Assert.Equal((0, 8), (Main.m_nCurRound, Main.m_kMatchs.Count(static row => row.Transform.Parent!.Owner.Active)));
        var row = Main.m_kMatchs[0];
        var (first, second) = Finals.GetRoundTeamPairs(0)![0];
        Assert.Equal((Finals.GetTeamName(first), Finals.GetTeamName(second)),
            (row.m_kTeam1.m_kTeamName!.text, row.m_kTeam2.m_kTeamName!.text));
        Assert.Contains('-', row.m_kTeam1.m_kTeamName.text);

        Tap("Guess");
        Settle();
        var bet = Main.m_kPVPGuess;
        Assert.Equal(("My Bets", true, 1000),
            (bet.m_kLabTitle.text, bet.m_kModeGuess.Active, bet.m_kCostIcon!.m_kData!.nCount));
        Assert.Matches("^Backers: [0-9]+$", bet.m_kTeam1.m_kPrice!.text);
        Tap("Back2");
        Assert.Equal((false, true), (bet.m_kBG1.Active, bet.m_kBG2.Active));
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal((true, true, false), (bet.m_kBG2.Active, bet.m_kPromptBG.Active, bet.m_kSelect1.Active));
        Assert.Equal(second, Finals.GetOwnBet()!.teamid);
        Tap("CloseGuess");

        Tap("MyBets");
        Settle();
        var listed = Main.m_kMyGuess.m_kItems;
        Assert.Equal(["Round of 16", Finals.GetTeamName(second), "In progress", "1,000", ""],
            listed[0].m_kFilter.m_kLabels.Select(static label => label.text));
        Assert.Equal([true, false, false, false], listed.Select(static item => item.Owner.Active));

        // In the next cup the old bets are gone.
        Finals.m_kSeasons.rounds[0].ownbet.join = false;
        Main.m_kMyGuess.Refresh();
        Assert.Equal((false, true), (listed[0].Owner.Active, Main.m_kMyGuess.m_kLabPrompt.Owner.Active));
    }

    [Fact]
    public void TheLongestNamesOfTeamsCanBeRead()
    {
        UseFonts();
        EnterFinals();
        var server = CSVTopTeamServerList.Instance().m_kItems.Values.MaxBy(static row => row.strName.Length)!.strName;
        var name = $"{server}-HEAVENLYDRAGONS";
        Array.ForEach(Finals.m_kSeasons.team.teams, team => team.teamname = name);
        Main.Refresh();
        Read(Main.m_kMatchs[0].m_kTeam1.m_kTeamName!);
        Tap("Guess");
        Read(Main.m_kPVPGuess.m_kTeam1.m_kTeamName!);
        Tap("Back1");
        Tap("m_confirmBtn");
        Settle();
        Tap("CloseGuess");
        Tap("MyBets");
        Read(Main.m_kMyGuess.m_kItems[0].m_kFilter.m_kLabels[1]);
        Tap("CloseBets");
        Tap("Situation");
        Read(Situation.m_kTeamName1);

        void Read(UILabel label)
        {
            Settle();
            Assert.Equal(name, label.text);
            Assert.Empty(Blemishes.Of([label]));
        }
    }

    [Fact]
    public void WhereBetsAreNotAllowedTeamsAreSupported()
    {
        Play("demo", bots: 60);
        UT_IniConfigSystem.Instance().Set("Misc", "GuessMode", "1");
        OpenFinals();
        Assert.Equal(("My support", "Support"), (Main.m_kLabMyGuess.text, Main.m_kMatchs[0].m_kLabelGuess.text));
        Tap("Guess");
        Settle();
        var support = Main.m_kPVPGuess;
        Assert.Equal((false, true, 1), (support.m_kModeGuess.Active, support.m_kRewards.Active,
            support.m_kRewardIcons.Count(static icon => icon.Owner.Active)));
        Assert.Matches("^Supporters: [0-9]+$", support.m_kTeam1.m_kPrice!.text);

        // Elsewhere the panel says whom the player is with.
        Tap("Back1");
        Tap("m_confirmBtn");
        Settle();
        var (first, second) = Finals.GetRoundTeamPairs(0)![1];
        support.Fill(0, first, second);
        Assert.EndsWith($"You support {Finals.GetTeamName(Finals.GetOwnBet()!.teamid)}.", support.m_kPrompt.text,
            StringComparison.Ordinal);
        Assert.Equal((false, false), (support.m_kPromptBG.Active, support.m_kSelect1.Active));
    }

    [Fact]
    public void AMemberOfTheOtherTeamIsAttacked()
    {
        EnterFinals();
        Command("phase cup challenges");
        Settle();
        Assert.False(Main.m_kMatchs[0].m_kTexGuessEnable.Active);

        // What is known of the last cup's attacks isn't shown for this one's.
        Finals.m_kSeasons.rounds[0].challenge.member[Own] = new() { playerid = Own, attack = 3 };
        Tap("MyTeam");
        Settle();
        Assert.All(Main.m_kTeamDetail.m_kMembers, static member => Assert.Equal("Attacks left: 3", member.m_kAttack!.text));
        Tap("CloseTeam");
        Tap("Fight");
        Settle();
        var own = Finals.GetTeamByPID(Own);
        var isLeft = Situation.m_nTeamid1 == own;
        var others = isLeft ? Situation.m_kListTeamMember2 : Situation.m_kListTeamMember1;
        Assert.Equal(("Challenges are open", "UNum9", "UNum9"),
            (Situation.m_kStageProm.text, Situation.m_kGoals1.Sprite, Situation.m_kGoals2.Sprite));
        Assert.Equal(Finals.GetTeamMembers(isLeft ? Situation.m_nTeamid2 : Situation.m_nTeamid1),
            others.Select(static member => member.m_nPlayerid));

        BattleInfo? battle = null;
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_PRO_BATTLE_INFO,
            (_, body) => battle = NetReciever.DeserializeResetPosition<BattleInfo>(body, true));
        Situation.OnPressMemberHead(others[0].Owner);
        Settle();
        var detail = Situation.m_kMemberDetail;
        Assert.Equal((others[0].m_kName!.text, true, false),
            (detail.m_kName.text, detail.m_kFight.Active, detail.m_kConfig.Active));
        Assert.NotEmpty(detail.m_kPortraits);
        Tap("Attack");
        Assert.True(Within(2, () => battle is not null));
        Assert.Equal((EBattleType.EBT_CupTeam, others[0].m_kName!.text),
            ((EBattleType)battle!.type, battle.battledata!.defence!.pname));
    }

    [Fact]
    public void WhoLooksAtTheFinalIsAskedToTheNextQualifier()
    {
        EnterFinals();
        Command("phase cup show");
        Settle();
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_CupTeam));
        Command("phase cup qualifier");
        Settle();
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal((false, true),
            (Manager.IsUIOpened(FULLSCREENUI.UI_CupTeam), Manager.IsUIOpened(FULLSCREENUI.UI_Competitor)));
    }

    [Fact]
    public void WhoHasNoTeamReadsSoBelowTheList()
    {
        Play("early", bots: 60);
        Command("phase cup finalswait");
        Tick(60, 0.02f);
        Manager.ShowUI(FULLSCREENUI.UI_CupTeam, 0, 0);
        Settle();
        Settle();
        Assert.True(Main.m_kOutcome.Active);
        Assert.True(Main.m_kSpTeam.panel.CornersInWorld.Min(static corner => corner.Y)
            >= Main.m_kOutcome.Get<UIWidget>()!.CornersInWorld.Max(static corner => corner.Y));
    }

    [Fact]
    public void WhoLooksOnSeesTheCupGoOnToItsEnd()
    {
        EnterFinals();
        Assert.Equal([true, false, false, false], Main.m_kTeamRound.Select(static title => title.Owner.Active));
        Command("phase cup show");
        Settle();
        Settle();

        // The list follows the title that comes to the middle, and stays with it when a round begins.
        Assert.Equal(0, Main.m_nCurRound);
        foreach (var round in new[] { 1, 2, 3 })
        {
            UIFinger.Tap(Main.m_kTeamRound[round].Owner);
            Assert.True(Within(5, () => Main.m_nCurRound == round));
        }

        Assert.Equal((3, 1), (Main.m_nCurRound, Main.m_kMatchs.Count(static row => row.Transform.Parent!.Owner.Active)));
        var final = Main.m_kMatchs[0];
        Assert.True(final.m_kTeam1.m_kLose!.Active != final.m_kTeam2.m_kLose!.Active);
        Assert.False(Main.m_kBtnFight.Owner.Get<BoxCollider>()!.Enabled);

        UIFinger.Tap(Main.m_kTeamRound[2].Owner);
        Settle();
        Assert.Equal((2, 2), (Main.m_nCurRound, Main.m_kMatchs.Count(static row => row.Transform.Parent!.Owner.Active)));

        // A bet that has won is collected; another round's answer changes nothing.
        Tap("MyBets");
        var row = Main.m_kMyGuess.m_kItems[0];
        row.Owner.SetActive(true);
        row.Fill(new SYSTeamBattleSystem.OwnBet { join = true, round = 1, price = 1500, reward = 2400 });
        Assert.Equal(["Quarterfinal", "Won", "1,500", "2,400"],
            row.m_kFilter.m_kLabels.Select(static label => label.text)
                .Where(static text => !text.Contains('-', StringComparison.Ordinal)));
        foreach (var (round, isLeft) in new[] { (0, true), (1, false) })
        {
            Receive(ProtocolType.SC_GAME_EVENT,
                new GameEvent { eventtype = (int)EGameEvent.GE_Cupteam_GetReward_OK, intparam = [round] });
            Assert.Equal((isLeft, !isLeft), (row.m_kButtonBG.Active, row.m_kLabelGot.Active));
        }
    }

    [Fact]
    public void AMembersFlagsTellHowHeFares()
    {
        EnterFinals();
        Tap("Situation");
        Settle();
        var member = Situation.m_kListTeamMember1[0];
        var now = (uint)UT_TimeSystem.Instance().GetServerTime();
        Show(new() { attack = 1, defence = 2, lose = 1, nextCanAttackTime = now + 90 });
        Assert.Equal("Attacks left: 2", member.m_kAttack!.text);
        Assert.Equal([true, false, false], member.m_kTextCross.Select(static cross => cross.Active));
        Assert.Equal([Color.Gray, Color.White, Color.White], member.m_kTexFlag.Select(static flag => flag.color));
        Assert.StartsWith("00:01:", member.m_kLabProtectTime!.text, StringComparison.Ordinal);

        Show(new() { lose = 5, nextCanAttackTime = now });
        Assert.Equal([true, true, true], member.m_kTextCross.Select(static cross => cross.Active));
        Assert.Equal(("", 0u), (member.m_kLabProtectTime.text, member.m_nAttackTime));

        // Records come when somebody asks, and the back key closes one thing at a time.
        Tap("Records");
        Assert.True(Situation.m_kPanelRecord.Active && Situation.m_kRecords.m_kPrompt.Active);
        Situation.OnReturn();
        Assert.False(Situation.m_kPanelRecord.Active);
        Situation.OnReturn();
        Settle();
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_WarSituation));

        void Show(SYSTeamBattleSystem.Challenge challenge)
        {
            Finals.m_kSeasons.rounds[0].challenge.member[member.m_nPlayerid] = challenge;
            member.Fill(0, member.m_nPlayerid);
            Tick(1, 0.02f);
        }
    }

    private void EnterFinals()
    {
        Play("demo", bots: 60);
        OpenFinals();
    }

    private void OpenFinals()
    {
        Command("phase cup teams");
        Command("phase cup finals");
        Tick(60, 0.02f);
        SYSCompetitor.Instance().Enter();
        Settle();
        Settle();
    }

    private void Enter(string command)
    {
        Play("demo", bots: 60);
        Command(command);
        Tick(60, 0.02f);
        SYSCompetitor.Instance().Enter();
        Settle();
    }
}
