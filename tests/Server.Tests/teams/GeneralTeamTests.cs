using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ETeamOperation;
using static Shared.ProtocolType;

namespace Server.Tests.teams;

public sealed class GeneralTeamTests : IDisposable
{
    private const int Bandits = (int)ETeamType.Bandits;
    private const int UntilSeatsAreTaken = 9;

    private readonly TurnedClock _clock = new();
    private readonly Host _host;

    public GeneralTeamTests() => _host = TestHost.Start(options => options with { Clock = _clock });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void SomebodyAloneFightsWithTwoSellswords()
    {
        using var demo = Lord("demo");
        var (level, before) = (Camp(demo, 1), Orders(demo));
        Ask(demo, Found, level);
        Pass(UntilSeatsAreTaken);
        var team = Team(demo)!;
        Assert.Equal((level, 3, 2),
            (team.iLevel, team.kMembers!.Count, team.kMembers.Count(static member => member.isMercenary)));
        Assert.Equal(demo.PlayerId, team.kMembers.Single(static member => member.bIsCaptain).kPlayerBase!.iPlayerId);

        Assert.Equal(Start, Ask(demo, Start).Operation);
        Assert.Equal(before, Orders(demo));
        Ask(demo, Ready);
        var battle = Battle(demo);
        var side = battle.battledata!.attack!;
        Assert.Equal([.. team.kMembers.Select(static member => member.kPlayerBase!.iPlayerId)], side.teammember!);
        Assert.Equal([0, 1, 2], side.warriors!.Select(static warrior => warrior.nController).Distinct());
        Assert.Equal([0, 1, 2], battle.battledata.defence!.warriors!.Select(static warrior => warrior.nController).Distinct());
        Assert.Equal(before - Read(() => CSVLevel.Instance().GetItem(level)!.nNeedMilitaryOrder), Orders(demo));
        Assert.Equal(2, Team(demo)!.kMembers!.Count(static member => member.isMercenary));
    }

    [Fact]
    public void TwoPlayersSeeTheSameFightAndGatherAgain()
    {
        using var demo = Lord("demo");
        using var early = Lord("early");
        Ask(demo, Found, Camp(demo, 1));
        Pass(UntilSeatsAreTaken);
        Assert.Equal("Team_None", Refused(early, Start));

        var asked = Invited(demo, early, seat: 2);
        Assert.Equal(demo.PlayerId, asked.iInviter);
        var heard = early.Received.Count;
        Ask(demo, Invite, 1, early.PlayerId, 2);
        early.CatchUp();
        Assert.DoesNotContain(early.Received.Skip(heard), static message => message.Id == SC_TEAM);

        // Whoever says no isn't asked again at once.
        Ask(early, ETeamOperation.Answer, asked.iId, 0);
        Assert.Equal("Team_Declined", demo.Refusal());
        Assert.Equal("Team_DeclinedJustNow", Refused(demo, Invite, 1, early.PlayerId, 2));
        Pass(60);
        asked = Invited(demo, early, seat: 2);
        Ask(early, ETeamOperation.Answer, asked.iId, 1);
        Assert.Equal(early.PlayerId, Team(demo)!.kMembers!.Single(static member => member.iPos == 2).kPlayerBase!.iPlayerId);
        Array.ForEach([Start, SendAway, Invite, Hide], act => Assert.Equal("Team_OnlyCaptain", Refused(early, act, 0, 0, 0)));

        Ask(demo, Start);
        Ask(early, Ready);
        Assert.DoesNotContain(early.Received, static message => message.Id == SC_PRO_BATTLE_INFO);
        Ask(demo, Ready);
        var (mine, theirs) = (Battle(demo), Battle(early));
        Assert.Equal((mine.bid, mine.battledata!.randnum, mine.bWin, mine.iround),
            (theirs.bid, theirs.battledata!.randnum, theirs.bWin, theirs.iround));
        Assert.Equal(((uint)demo.PlayerId, (uint)early.PlayerId), (mine.battledata.attack!.pid, theirs.battledata.attack!.pid));

        // They can still talk while they watch, and the leader asks his friend again.
        early.Send(CHAT_MSG, new ChatMsg { iChatType = (int)EChatMsgType.CMT_TeamFight, strContent = "That was close." });
        Assert.Equal("That was close.", demo.Wait<ChatMsg>(CHAT_MSG).strContent);
        Assert.Null(Team(early));
        Ask(early, ETeamOperation.Answer, Invited(demo, early, seat: 2).iId, 1);
        Assert.Equal(3, Team(early)!.kMembers!.Count);
    }

    [Fact]
    public void WhoeverSaysYesTooLateIsAskedAgain()
    {
        using var demo = Lord("demo");
        using var early = Lord("early");
        Ask(demo, Found, Camp(demo, 1));
        Pass(UntilSeatsAreTaken);
        var team = Invited(demo, early, seat: 1).iId;
        Ask(demo, Start);
        Assert.Equal(Refusal.Gone, Refused(early, ETeamOperation.Answer, team, 1));
        Ask(demo, Ready);
        Battle(demo);
        Pass(20);
        Assert.Equal(team, Invited(demo, early, seat: 1).iId);
    }

    /// <summary>All that waits is saved with each turn: what piles up there slows everybody down.</summary>
    [Fact]
    public void TeamsThatAreNoMoreLeaveNothingBehind()
    {
        using var demo = Lord("demo");
        var camp = Camp(demo, 1);
        for (var team = 0; team < 20; team++)
        {
            Ask(demo, Found, camp);
            Ask(demo, Leave);
        }

        Pass(UntilSeatsAreTaken);
        Assert.Equal(0, Read(() => _host.World.Documents.Get("timers").Look<Agenda>().entries
            .Count(static due => due.Name.StartsWith("team.", StringComparison.Ordinal))));
    }

    [Fact]
    public void QuestionsComeAtAPaceHoweverManyTeamsAreFounded()
    {
        using var demo = Lord("demo");
        using var early = Lord("early");
        Ask(demo, Found, Camp(demo, 1));
        Invited(demo, early, seat: 1);
        Ask(demo, Leave);
        Ask(demo, Found, Camp(demo, 1));
        Assert.Equal("Duel_InvitedAlready", Refused(demo, Invite, 1, early.PlayerId, 1));
        Pass(20);
        Invited(demo, early, seat: 1);
    }

    [Theory]
    [InlineData("leaves")]
    [InlineData("is sent away")]
    [InlineData("loses his connection")]
    [InlineData("isn't ready in time")]
    public void WhoeverGoesLeavesNobodyWaiting(string how)
    {
        using var demo = Lord("demo");
        using var early = Lord("early");
        var (mine, theirs) = (Orders(demo), Orders(early));
        Ask(demo, Found, Camp(demo, 1));
        Ask(early, Join, Team(demo)!.iId);
        Assert.Equal(early.PlayerId, Team(early)!.kMembers![1].kPlayerBase!.iPlayerId);
        Pass(UntilSeatsAreTaken);
        if (how == "is sent away")
        {
            Ask(demo, SendAway, 1);
            early.CatchUp();
            Assert.Equal(ETeamEnd.SentAway, (ETeamEnd)Last(early).iErrorCode);
            Pass(UntilSeatsAreTaken);
        }

        Assert.Equal(Start, Ask(demo, Start).Operation);
        Ask(demo, Ready);
        switch (how)
        {
            case "leaves":
                Ask(early, Leave);
                break;
            case "loses his connection":
                early.Vanish(_host);
                break;
            case "isn't ready in time":
                Pass(TeamFights.SecondsToArrange);
                break;
        }

        Pass(UntilSeatsAreTaken);
        var comrades = Battle(demo).battledata!.attack!.teammember!;
        Assert.Equal(2, comrades.Count(id => id != demo.PlayerId && id != early.PlayerId));

        // He sees all of them in the battle: their names had come before it.
        var known = demo.Received.TakeWhile(static message => message.Id != SC_PRO_BATTLE_INFO)
            .Last(static message => message.Id == SC_TEAM).Body;
        Assert.Equal([.. comrades],
            demo.Read<TeamInfo>(known).kTeams![0].kMembers!.Select(static member => member.kPlayerBase!.iPlayerId));
        Assert.True(Orders(demo) < mine);
        Assert.Equal(theirs, Orders(early));
    }

    [Fact]
    public void ASellswordWhoWasSentAwayStaysAway()
    {
        using var demo = Lord("demo");
        Ask(demo, Found, Camp(demo, 1));
        List<int> gone = [];
        for (var time = 0; time < 6; time++)
        {
            Pass(UntilSeatsAreTaken);
            var comer = Team(demo)!.kMembers![1].kPlayerBase!.iPlayerId;
            Assert.DoesNotContain(comer, gone);
            gone.Add(comer);
            Ask(demo, SendAway, 1);
        }
    }

    [Fact]
    public void AStopCostsNothingAndEndsTheTeam()
    {
        using var demo = Lord("demo");
        var before = Orders(demo);
        Ask(demo, Found, Camp(demo, 1));
        Pass(UntilSeatsAreTaken);
        Ask(demo, Start);
        _host.Restart();
        using var again = GameClient.Enter(_host, "demo");
        Assert.Equal(ETeamEnd.Lost, (ETeamEnd)again.Wait<TeamInfo>(SC_TEAM).iErrorCode);
        Assert.Equal("Team_None", Refused(again, Ready));
        Assert.Equal(before, Orders(again));
    }

    [Fact]
    public void NobodyHuntsTheRobbersOfLastSeason()
    {
        using var demo = Lord("demo");
        _clock.Now += DateTimeOffset.FromUnixTimeSeconds(Season(demo).uiSeasonEndTime) - _clock.Now
            - TimeSpan.FromSeconds(UntilSeatsAreTaken);
        Ask(demo, Found, Camp(demo, 1));
        Pass(UntilSeatsAreTaken + 1);
        Assert.Equal("Team_CampIsGone", Refused(demo, Start));
    }

    [Fact]
    public void ATeamOfSellswordsTakesAThirdManAlong()
    {
        using var demo = Lord("demo");
        var level = Camp(demo, 2);
        var teams = Ask(demo, List, level).Told.kTeams!;
        Assert.Equal(3, teams.Count);

        // Somebody else looks at another camp in between.
        Ask(demo, List, Camp(demo, 1));
        Ask(demo, Join, teams[0].iId);
        Assert.False(Team(demo)!.kMembers!.Single(member => member.kPlayerBase!.iPlayerId == demo.PlayerId).bIsCaptain);
        Pass(12);
        demo.CatchUp();
        Assert.Contains(demo.Received,
            message => message.Id == SC_TEAM && demo.Read<TeamInfo>(message.Body).iOpType == (int)Start);
        Ask(demo, Ready);
        Assert.NotNull(Battle(demo));
    }

    [Fact]
    public void ASeasonRanksTheQuickestTeamsAndPaysThem()
    {
        using var demo = Lord("demo");
        _host.As(demo, static turn =>
        {
            List<Player> team = [turn.Player, .. turn.World.Players.Bots.Take(2)];
            BanditSeason.Instance.Note(turn, team, 250);
            BanditSeason.Instance.Note(turn, team, 199);
            BanditSeason.Instance.Note(turn, team, 300);
            BanditSeason.Instance.Note(turn, [turn.Player, .. turn.World.Players.Bots.Skip(2).Take(2)], 210);
        });
        demo.Send(CS_TOPLIST_QUERY, (int)ERankType.ERT_Bandit, 0);
        var list = demo.Wait<SCTopList>(SC_TOPLIST_REP);
        Assert.Equal((1, 199, 3), (list.selfParam, list.topItems![0].param2, list.topItems[0].kTeamPlayer!.Count));
        Assert.Single(list.topItems, row => row.playerID == demo.PlayerId);
        Assert.Equal(list.topItems.Select(static row => row.param2).Order(), list.topItems.Select(static row => row.param2));

        var (theme, letters) = (Season(demo).iTheme, Letters());
        _clock.Now += TimeSpan.FromDays(Read(static () => CSVBanditConf.Instance().Settings.nPeriod));
        Pass(2);
        Assert.NotEqual(theme, Season(demo).iTheme);
        Assert.Equal(letters + 1, Letters());

        int Letters() => Read(() => Mails.Of(_host.World.Players.Find(demo.PlayerId)!)
            .Count(static mail => mail.iFormIndex == CSVBanditRankReward.Instance().MailOf(1)
                && mail.strUltraParams is [var ranking] && ranking == CSVTopList.Instance().GetItem((int)ERankType.ERT_Bandit)!.strName));
    }

    private GameClient Lord(string user)
    {
        var client = GameClient.Enter(_host, user);
        _host.As(client, static turn =>
        {
            Limits.Of(turn.Player).bitFlag = Bits.With(Limits.Of(turn.Player).bitFlag, (int)ELimitIndex.LI_Bandit);
            Assets.Add(turn.Player, ERewardType.RT_Junling, 50);
        });
        return client;
    }

    /// <summary>The level of a camp that stands now.</summary>
    private int Camp(GameClient client, int index)
    {
        var theme = Season(client).iTheme;
        return Read(() =>
            CSVBanditLevel.Instance().m_kItems.Values.Single(camp => camp.nTheme == theme && camp.nIndex == index).nLevel);
    }

    private static BanditInfo Season(GameClient client)
    {
        client.CatchUp();
        client.Send(CS_BANDIT, new GameEvent());
        client.CatchUp();
        return client.Last<BanditInfo>(SC_BANDIT);
    }

    private int Orders(GameClient client) =>
        Read(() => Assets.Held(_host.World.Players.Find(client.PlayerId)!, ERewardType.RT_Junling));

    /// <summary>Tables and players belong to the world's thread.</summary>
    private int Read(Func<int> read)
    {
        var value = 0;
        _host.World.Ask(_ => value = read());
        return value;
    }

    private static void Tell(GameClient client, ETeamOperation operation, params int[] numbers) =>
        client.Send(CS_TEAM, new GameEvent { eventtype = (int)operation, intparam = [Bandits, .. numbers] });

    private static TeamInfo Last(GameClient client) => client.Received.Where(static message => message.Id == SC_TEAM)
        .Select(message => client.Read<TeamInfo>(message.Body)).Last(static told => told.iOpType != (int)Answered);

    private static (TeamInfo Told, ETeamOperation Operation) Ask(
        GameClient client, ETeamOperation operation, params int[] numbers)
    {
        Tell(client, operation, numbers);
        client.CatchUp();
        var told = Last(client);
        return (told, (ETeamOperation)told.iOpType);
    }

    private static string Refused(GameClient client, ETeamOperation operation, params int[] numbers)
    {
        Tell(client, operation, numbers);
        return client.Refusal();
    }

    private static OneTeam? Team(GameClient client) => Ask(client, Own).Told.kTeams?.FirstOrDefault();

    private static BattleInfo Battle(GameClient client)
    {
        client.CatchUp();
        return client.Last<BattleInfo>(SC_PRO_BATTLE_INFO);
    }

    private static OneTeam Invited(GameClient leader, GameClient guest, int seat)
    {
        guest.CatchUp();
        guest.Received.Clear();
        Tell(leader, Invite, 1, guest.PlayerId, seat);
        Assert.Equal("Team_Asked", leader.Refusal());
        guest.CatchUp();
        var told = Last(guest);
        Assert.Equal(Invite, (ETeamOperation)told.iOpType);
        return told.kTeams![0];
    }

    private void Pass(int seconds)
    {
        for (var second = 0; second < seconds; second++)
        {
            _clock.Now += TimeSpan.FromSeconds(1);
            _host.World.Ask(static _ => { });
        }
    }
}
