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
        Assert.Equal((12, 1, 2), (rows.Count, rows[0].m_kData!.members!.Count, rows[0].m_kListAddBtn.Count(static place => place.Active)));
        Assert.Contains("Demo", Founding.m_kLabMemberName.text, StringComparison.Ordinal);

        Tap("Found");
        Founding.m_kInputTeamName.value = "Two words";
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
    }

    [Fact]
    public void ABetIsPlacedAndListed()
    {
        EnterFinals();
        Assert.Equal((0, 8), (Main.m_nCurRound, Main.m_kMatchs.Count(static row => row.Transform.Parent!.Owner.Active)));
        var row = Main.m_kMatchs[0];
        var (first, second) = Finals.GetRoundTeamPairs(0)![0];
        Assert.Equal((Finals.GetTeamName(first), Finals.GetTeamName(second)), (row.m_kTeam1.m_kTeamName!.text, row.m_kTeam2.m_kTeamName!.text));
        Assert.Contains('-', row.m_kTeam1.m_kTeamName.text);

        Tap("Guess");
        Settle();
        var bet = Main.m_kPVPGuess;
        Assert.Equal(("My guesses", true, 1000), (bet.m_kLabTitle.text, bet.m_kModeGuess.Active, bet.m_kCostIcon!.m_kData!.nCount));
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
        Assert.Equal(["Round of 16", Finals.GetTeamName(second), "In progress", "1000", ""], listed[0].m_kFilter.m_kLabels.Select(static label => label.text));
        Assert.Equal([true, false, false, false], listed.Select(static item => item.Owner.Active));
    }

    [Fact]
    public void AMemberOfTheOtherTeamIsAttacked()
    {
        EnterFinals();
        Command("phase cup challenges");
        Settle();
        Assert.False(Main.m_kMatchs[0].m_kTexGuessEnable.Active);
        Tap("Fight");
        Settle();
        var own = Finals.GetTeamByPID(Own);
        var isLeft = Situation.m_nTeamid1 == own;
        var others = isLeft ? Situation.m_kListTeamMember2 : Situation.m_kListTeamMember1;
        Assert.Equal(("Challenges are open", "UNum9", "UNum9"), (Situation.m_kStageProm.text, Situation.m_kGoals1.Sprite, Situation.m_kGoals2.Sprite));
        Assert.Equal(Finals.GetTeamMembers(isLeft ? Situation.m_nTeamid2 : Situation.m_nTeamid1), others.Select(static member => member.m_nPlayerid));

        BattleInfo? battle = null;
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_PRO_BATTLE_INFO, (_, body) => battle = NetReciever.DeserializeResetPosition<BattleInfo>(body, true));
        Situation.OnPressMemberHead(others[0].Owner);
        Settle();
        Assert.Equal((others[0].m_kName!.text, true, false), (Situation.m_kMemberDetail.m_kName.text, Situation.m_kMemberDetail.m_kFight.Active, Situation.m_kMemberDetail.m_kConfig.Active));
        Assert.NotEmpty(Situation.m_kMemberDetail.m_kPortraits);
        Tap("Attack");
        Assert.True(Within(2, () => battle is not null));
        Assert.Equal((EBattleType.EBT_CupTeam, others[0].m_kName!.text), ((EBattleType)battle!.type, battle.battledata!.defence!.pname));
    }

    private void EnterFinals()
    {
        Play("demo", bots: 60);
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
