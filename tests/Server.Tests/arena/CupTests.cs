using Server.Tests.fights;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.arena;

// Twelve o'clock: the qualifier has just opened.
public sealed class CupTests : DemoTest
{
    [Fact]
    public void AnOpponentIsFoundAndFoughtOnceHoweverOftenItIsAsked()
    {
        Assert.Equal([0, 1, (int)ECompetitorStage.ECOMP_STAGE_OPENED],
            _demo.Wait(EGameEvent.GE_Competitor_State).intparam!.Take(3));
        var start = _clock.Now;
        Win();

        // The last fight can't have been watched yet, so nobody is found. The game asks again.
        var found = _demo.Received.Count(static message => message.Id == ProtocolType.SC_COMPETITOR_BATTLE_INFO);
        _demo.Send(ProtocolType.CS_COMPETITOR_FIND_TARGET, 0);
        _demo.CatchUp();
        Assert.Equal(found, _demo.Received.Count(static message => message.Id == ProtocolType.SC_COMPETITOR_BATTLE_INFO));
        Win();
        var points = _demo.Received.Count(static message => message.Id == ProtocolType.SC_PRO_BATTLE_INFO);
        Assert.Equal(2, points);

        _demo.Send(ProtocolType.CS_COMPETITOR_REQ_BATTLE_INFO, 0);
        var lines = _demo.Wait<CompetitorInfo>(ProtocolType.SC_COMPETITOR_TOTAL_INFO).kCompetitorInfo!;
        Assert.Equal([1u, 2u], lines.Where(static line => line.strWinName == "Demo").Select(static line => line.iStreakWinCount));
        Assert.Equal(lines.Select(static line => line.id).Order().Distinct(), lines.Select(static line => line.id));
        _demo.Send(ProtocolType.CS_COMPETITOR_REQ_BATTLE_INFO, (int)lines[^1].id);
        Assert.Null(_demo.Wait<CompetitorInfo>(ProtocolType.SC_COMPETITOR_TOTAL_INFO).kCompetitorInfo);

        _demo.Send(ProtocolType.CS_COMPETITOR_REQ_RANK_INFO, 0);
        var ranking = _demo.Wait<ArenaTotalRank>(ProtocolType.SC_COMPETITOR_TOTAL_RANK);
        Assert.Equal(26, ranking.kTotalRank![ranking.iMyRank - 1].iTotalValue);
        Assert.Equal(start.AddMinutes(16).ToUnixTimeSeconds(), ranking.iCloseTime);

        _clock.Now += TimeSpan.FromMinutes(16);
        _demo.Send(ProtocolType.CS_COMPETITOR_FIND_TARGET, 0);
        _demo.Wait(EGameEvent.GE_Competitor_Cancel);
        Assert.Equal("UI_WorldCup_Notice17", _demo.Refusal());
    }

    [Fact]
    public void WhoHasWonFoundsATeamWhichBotsFill()
    {
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_CREATE, new GameEvent { strparam = ["Ours"] });
        Assert.Equal("UI_WorldCup_Notice17", _demo.Refusal());
        Win();
        _clock.Now += TimeSpan.FromMinutes(17);
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_QUERY);
        var teams = Teams();
        Assert.Equal((true, 15, 43),
            (teams.fromQuery, teams.teamList!.Count, teams.teamList.Sum(static team => team.members!.Count)));
        Assert.Contains(teams.freeMembers!, member => member.playerID == _demo.PlayerId);

        Create(teams.teamList[^1].teamName!);
        _demo.Wait(ProtocolType.SC_COMPETITOR_TEAM_SAME_NAME);
        _demo.CatchUp();
        Create("[ff]Red");
        Assert.Equal("UI_WorldCup_Notice14", _demo.Refusal());
        _demo.CatchUp();
        Create("Ours");
        Assert.Equal("Ours", Own(Teams())!.teamName);
        Create("Another");
        Assert.Equal(Refusal.AlreadyDone, _demo.Refusal());

        _clock.Now += TimeSpan.FromSeconds(10);
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_QUERY);
        Assert.Equal(3, Own(Asked())!.members!.Count);
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_LEAVE);
        _demo.CatchUp();
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_JOIN, teams.teamList[^1].teamID);
        Assert.Equal("Refused_SeatTaken", _demo.Refusal());
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_JOIN, teams.teamList[0].teamID);
        _demo.CatchUp();

        // Sixteen whole teams go into the finals.
        _clock.Now += TimeSpan.FromMinutes(5);
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_QUERY);
        var finalists = Asked();
        Assert.Equal(teams.teamList[0].teamID, Own(finalists)!.teamID);
        Assert.Equal(Enumerable.Repeat(3, 16), finalists.teamList!.Select(static team => team.members!.Count));

        void Create(string name) => _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_CREATE, new GameEvent { strparam = [name] });
        CompetitorTeamInfo Teams() => _demo.Wait<CompetitorTeamInfo>(ProtocolType.SC_COMPETITOR_TEAM_QUERY);
        CompetitorTeam? Own(CompetitorTeamInfo told) =>
            told.teamList!.Find(team => team.members!.Exists(member => member.playerID == _demo.PlayerId));
        CompetitorTeamInfo Asked()
        {
            while (true)
            {
                if (Teams() is { fromQuery: true } told)
                {
                    return told;
                }
            }
        }
    }

    [Fact]
    public void TheBestArePaidInFullForTheFirstCupOfADay()
    {
        int[] diamonds = [Play(), Play()];
        Assert.Equal(diamonds[0] / 5, diamonds[1]);

        int Play()
        {
            Win();
            _host.As(_demo, static turn => Cup.Instance.Advance(turn).state.entries[turn.Player.Id].points = 1000);
            _clock.Now += TimeSpan.FromHours(1);
            _demo.Send(ProtocolType.CS_COMPETITOR_REQ_RANK_INFO, 0);
            _demo.CatchUp();
            var paid = 0;
            _host.As(_demo,
                turn => paid = Mails.Of(turn.Player).Last(static mail => mail.iFormIndex == 141).attachments![0].iCount);
            return paid;
        }
    }

    [Fact]
    public void WhoWinsThreeFightsOfFourIsPaid()
    {
        // Nine wins and three losses, the longest streak of four.
        const int Points = 144, Paid = 50;
        for (var cup = 0; cup < 5; cup++)
        {
            Win();
            _clock.Now += TimeSpan.FromMinutes(16);
            _host.As(_demo, static turn =>
            {
                var cycle = Cup.Instance.Advance(turn);
                cycle.state.entries[turn.Player.Id].points = Points;
                Assert.InRange(Cup.Instance.Ranking(turn, cycle).FindIndex(row => row.Player == turn.Player), 1, Paid - 1);
            });
            _clock.Now += TimeSpan.FromMinutes(44);
        }
    }

    [Fact]
    public void WithoutAnArmyTheSearchEnds()
    {
        _demo.Send(ProtocolType.CS_COMPETITOR_FIND_TARGET, 0);
        _demo.Wait(ProtocolType.SC_COMPETITOR_BATTLE_INFO);
        _host.As(_demo, static turn =>
            Troops.Of(turn.Player).InUse.troops!.ForEach(static troop => troop.commandercardguid = 0));
        foreach (var request in new[] { ProtocolType.CS_COMPETITOR_DO_BATTLE_TARGET, ProtocolType.CS_COMPETITOR_FIND_TARGET })
        {
            _demo.Send(request, 0);
            _demo.Wait(EGameEvent.GE_Competitor_Cancel);
            Assert.Equal("Refused_NoArmy", _demo.Refusal());
        }
    }

    [Fact]
    public void APlaceIsKeptForAFriendWhoHasNoTeamYet()
    {
        using var friend = GameClient.Enter(_host, "early");
        Win();
        _host.As(friend, static turn =>
            Cup.Instance.Act(turn).state.entries[turn.Player.Id] = new CupState.Entry { wins = 1, points = 12 });
        _clock.Now += TimeSpan.FromMinutes(17);
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_CREATE, new GameEvent { strparam = ["Ours"] });
        _demo.Wait(ProtocolType.SC_COMPETITOR_TEAM_QUERY);
        _clock.Now += TimeSpan.FromMinutes(1);
        _demo.CatchUp();
        var team = 0;
        _host.As(_demo, turn => team = Cup.Instance.Advance(turn).state.teams[^1].id);
        friend.Send(ProtocolType.CS_COMPETITOR_TEAM_JOIN, team);
        friend.CatchUp();
        _clock.Now += TimeSpan.FromSeconds(10);
        _host.As(_demo, turn =>
        {
            var members = Cup.Instance.Advance(turn).state.teams[^1].members;
            Assert.Equal([_demo.PlayerId, friend.PlayerId], members.Take(2));
            Assert.Equal(CupRules.TeamSize, members.Count);
        });
    }

    [Fact]
    public void ATeamOfBotsLeavesTheDaysPayToACupThatIsPlayed()
    {
        Assert.Equal([0.2, 1], Enumerable.Range(0, 2).Select(cup =>
        {
            Win();
            _clock.Now += TimeSpan.FromMinutes(17);
            _demo.CatchUp();
            if (cup == 1)
            {
                _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_CREATE, new GameEvent { strparam = ["Ours"] });
                _demo.Wait(ProtocolType.SC_COMPETITOR_TEAM_QUERY);
            }

            _clock.Now += TimeSpan.FromMinutes(43);
            _demo.Send(ProtocolType.CS_COMPETITOR_REQ_RANK_INFO, 0);
            _demo.CatchUp();
            var share = 0.0;
            _host.As(_demo, turn =>
            {
                var letter = Mails.Of(turn.Player)[^1];
                share = Math.Round((double)letter.attachments![0].iCount / Mails.Attachments(letter.iFormIndex).First().Count, 1);
            });
            return share;
        }));
    }

    private void Win()
    {
        // Nobody comes before the last fight can have been watched.
        _clock.Now += TimeSpan.FromSeconds(15);
        _demo.Send(ProtocolType.CS_COMPETITOR_FIND_TARGET, 0);
        var found = _demo.Wait<ArenaBattleInfo>(ProtocolType.SC_COMPETITOR_BATTLE_INFO);

        // So that it is won for certain.
        _host.World.Ask(turn => Troops.Of(turn.World.Players.Find(found.iParam)!).InUse.troops!.Skip(1).ToList()
            .ForEach(static troop => troop.commandercardguid = 0));
        _demo.Send(ProtocolType.CS_COMPETITOR_DO_BATTLE_TARGET, 0);
        _demo.Send(ProtocolType.CS_COMPETITOR_DO_BATTLE_TARGET, 0);
        Assert.True(_demo.Fight(_host).bWin);
        _demo.CatchUp();
    }
}
