using System.Globalization;
using System.Text.Json.Nodes;
using Server.Tests.fights;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.teams;

public sealed class CupFinalsTests : IDisposable
{
    private const int Bets = 22, Challenges = 24, Result = 30, NextRound = 31, Show = 58;

    private readonly TurnedClock _clock = new();
    private readonly HttpClient _web = new();
    private readonly DateTimeOffset _noon;
    private Host _host;
    private GameClient _demo;

    public CupFinalsTests()
    {
        _host = TestHost.Start(options => options with { Clock = _clock });
        _noon = _clock.Now;
        _demo = GameClient.Enter(_host, "demo");
    }

    private static CupFinals FinalsIn(Turn turn) => Cup.Instance.Advance(turn).state.finals;

    public void Dispose()
    {
        _demo.Dispose();
        _host.Dispose();
        _web.Dispose();
    }

    [Fact]
    public void ATeamFightsItsWayAndEverybodyReadsTheSame()
    {
        At(17);
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_CREATE, new GameEvent { strparam = ["Ours"] });
        _demo.CatchUp();
        At(Bets);
        var teams = Ask("GETTEAMINFO")["teams"]!.AsArray();
        var own = teams.Select(static team => team!.AsArray()).ToList()
            .FindIndex(team => team.Any(value => $"{value}" == $"{_demo.PlayerId}"));
        Assert.Equal(("Ours", 14), ($"{teams[own]![1]}", teams[own]!.AsArray().Count));
        Assert.Equal(16, teams.Count);
        Assert.All(teams.GroupBy(static team => $"{team![0]}"), static home => Assert.InRange(home.Count(), 1, 4));
        Assert.Equal(("0", "1"), ($"{Ask("GETTEAMINFO")["roundID"]}", $"{Ask("GETTEAMINFO")["stageID"]}"));
        var other = Opponent(own, 0);

        At(Challenges);
        _demo.Send(ProtocolType.CS_CUP_TEAM_CHALL, Member(own, 1));
        _demo.Wait(EGameEvent.GE_Cupteam_Chall_Miss);
        WeakenOthers(other);
        Challenge(Member(other, 0));
        _demo.Send(ProtocolType.CS_CUP_TEAM_CHALL, Member(other, 0));
        Assert.Equal("Cup_FoughtAlready", _demo.Refusal());
        Challenge(Member(other, 1));
        Challenge(Member(other, 2));
        var lost = Ask("GETCHALLTIMES", ("rid", 0)).AsArray()
            .Where(row => Enumerable.Range(0, 3).Any(seat => $"{row![0]}" == $"{Member(other, seat)}"));
        Assert.All(lost, static row => Assert.Equal("1", $"{row![3]}"));

        // Everybody finds the fights, whichever team he asks for first.
        var fights = Ask("GETBRECORDS", ("ftid", other), ("ttid", own), ("rid", 0)).AsArray();
        Assert.Equal(3, fights.Count(static fight => $"{fight!["aname"]}" == "Demo" && $"{fight["win"]}" == "1"));
        Assert.Equal(fights.ToJsonString(), Ask("GETBRECORDS", ("ftid", own), ("ttid", other), ("rid", 0)).ToJsonString());
        Assert.NotNull(Records.Find(_host.World, $"{fights[0]!["id"]}"));

        // The bots fight too, one challenge each.
        At(Result);
        Assert.All(Ask("GETCHALLTIMES", ("rid", 0)).AsArray(),
            row => Assert.Equal($"{row![0]}" == $"{_demo.PlayerId}" ? "3" : "1", $"{row[1]}"));
        var left = int.Parse($"{Ask("GETWINNERINFO")["mask"]![0]}", CultureInfo.InvariantCulture);
        Assert.Equal((8, 1, 0), (int.PopCount(left), (left >> own) & 1, (left >> other) & 1));

        At(59);
        Assert.Equal([8, 4, 2, 1], Ask("GETWINNERINFO")["list"]!.AsArray().Select(static round => round!.AsArray().Count / 2));
        At(60);
        _demo.CatchUp();
        _host.As(_demo, static turn => Assert.Single(Mails.Of(turn.Player), static mail => mail.iFormIndex is > 144 and < 150));

        void Challenge(int target)
        {
            _demo.Send(ProtocolType.CS_CUP_TEAM_CHALL, target);
            Assert.True(_demo.Fight(_host).bWin);
            _demo.CatchUp();
            _clock.Now += TimeSpan.FromSeconds(20);
        }
    }

    [Fact]
    public void AnEmptyPlanInUseLeavesNobodyDefenceless() => _host.As(_demo, static turn =>
    {
        Troops.Of(turn.Player).InUse.troops!.ForEach(static troop => troop.commandercardguid = 0);
        Assert.NotEmpty(FinalsPlay.Battle(turn, turn.World.Players.Bots.First(), turn.Player).defence!.warriors!);
    });

    [Fact]
    public void SeatsAreThereForPlayers()
    {
        At(17);
        Found("First");
        At(17.5);
        Assert.Equal(3, Assert.Single(Teams(_demo).teamList!, static team => team.teamName == "First").members!.Count);

        // Its bots don't keep the team, or nobody could found another.
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_LEAVE);
        _demo.CatchUp();
        Assert.Equal(15, Teams(_demo).teamList!.Count);
        Found("Second");

        // Over a stop the bots still come.
        Stop();
        At(18);
        Assert.Equal(3, Assert.Single(Teams(_demo).teamList!, static team => team.teamName == "Second").members!.Count);

        // Where bots have taken all seats, one of them makes room.
        _host.World.Ask(turn =>
        {
            var bots = turn.World.Players.Bots.Select(static bot => bot.Id).Take(CupRules.Teams * CupRules.TeamSize);
            var state = new CupState
            {
                teams = [.. bots.Chunk(CupRules.TeamSize).Select(static members => new CupState.Team { members = [.. members] })],
            };
            state.entries[_demo.PlayerId] = new CupState.Entry { wins = 1 };
            CupSeats.Fill(turn.World, state);
            Assert.Equal((CupRules.Teams, 1),
                (state.teams.Count, state.teams.Count(team => team.members.Contains(_demo.PlayerId))));
            Assert.All(state.teams, static team => Assert.Equal(CupRules.TeamSize, team.members.Count));
        });

        void Found(string name)
        {
            _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_CREATE, new GameEvent { strparam = [name] });
            _demo.CatchUp();
        }
    }

    [Fact]
    public void ABetIsTakenOnceARoundAndPaidOnce()
    {
        At(Challenges);
        Bet(0, 0);
        Assert.Equal("Cup_BetsClosed", _demo.Refusal());
        At(Bets + 60);
        var (first, second) = (int.Parse($"{Pairs(0)[0]}", CultureInfo.InvariantCulture),
            int.Parse($"{Pairs(0)[1]}", CultureInfo.InvariantCulture));
        var souls = Souls();
        Bet(first, 1);
        Assert.Equal("Cup_BetsClosed", _demo.Refusal());
        Bet(16, 0);
        Assert.Equal(Refusal.Malformed, _demo.Refusal());
        Bet(first, 0);
        Assert.Equal([first, 0], _demo.Wait(EGameEvent.GE_Cupteam_Bet_OK).intparam!);
        Bet(second, 0);
        Assert.Equal("Cup_BetAlready", _demo.Refusal());
        Assert.Equal(souls - 1000, Souls());
        Assert.Equal($"[[0,{first},1000,2,0,0]]", Ask("GETBETHISTORY", ("pid", _demo.PlayerId)).ToJsonString());
        Assert.Equal("1", $"{Ask("GETTEAMPRICE", ("rid", 0), ("ftid", first), ("ttid", second))[$"{first}"]}");

        // Whoever wins, the first bet and the next one are on him, even after a restart.
        Stop();
        At(Result + 60);
        _host.As(_demo, static turn => FinalsIn(turn).pairs[0].winner = 1);
        Assert.Equal($"[[0,{first},1000,0,1500,0]]", Ask("GETBETHISTORY", ("pid", _demo.PlayerId)).ToJsonString());
        _demo.Send(ProtocolType.CS_CUP_TEAM_GET_REWARD, 0);
        Assert.Equal([0], _demo.Wait(EGameEvent.GE_Cupteam_GetReward_OK).intparam!);
        _demo.Send(ProtocolType.CS_CUP_TEAM_GET_REWARD, 0);
        Assert.Equal(Refusal.AlreadyDone, _demo.Refusal());
        Assert.Equal(souls + 500, Souls());

        // What nobody collects comes by mail, once.
        At(NextRound + 60);
        Bet(first, 1);
        _demo.Wait(EGameEvent.GE_Cupteam_Bet_OK);
        At(Show + 60);
        _host.As(_demo,
            turn => FinalsIn(turn).PairOf(1, first)!.winner = FinalsIn(turn).PairOf(1, first)!.first == first ? 1 : 2);
        At(120);
        _demo.CatchUp();
        _host.As(_demo, static turn => Assert.Equal(2400,
            Assert.Single(Mails.Of(turn.Player), static mail => mail.iFormIndex == 150).attachments![0].iCount));

        void Bet(int team, int round) => _demo.Send(ProtocolType.CS_CUP_TEAM_GUESS, team, round);
    }

    [Fact]
    public void AFightThatOutlastsItsRoundCountsWhileThereIsTime()
    {
        var (own, other) = Seated();
        At(Result - 1);
        WeakenOthers(other);
        var target = Member(other, 0);
        _demo.Send(ProtocolType.CS_CUP_TEAM_CHALL, target);
        _demo.Wait(ProtocolType.SC_PRO_BATTLE_INFO);

        // The world stops, and goes on when the round is over: only this pair is still open.
        _demo.Dispose();
        _host.Restart();
        At(Result);
        _host.World.Ask(turn => Assert.Equal([own], Open(turn).Select(pair => pair.first == own ? own : pair.second)));
        _demo = GameClient.Enter(_host, "demo");
        _demo.Send(ProtocolType.CS_RESTARTBATTLECONFIRM, 1);
        Assert.True(_demo.Fight(_host).bWin);
        _demo.CatchUp();
        _host.World.Ask(turn =>
        {
            Assert.Empty(Open(turn));
            Assert.Equal(1, FinalsIn(turn).FlagsLost(0, target));
        });

        static List<CupFinals.Pair> Open(Turn turn) => FinalsIn(turn).PairsOf(0).FindAll(static pair => pair.winner == 0);
    }

    [Fact]
    public void NobodyWaitsForAPlayerWhoHasGone()
    {
        var (own, other) = Seated();
        At(Result - 1);
        _demo.Send(ProtocolType.CS_CUP_TEAM_CHALL, Member(other, 0));
        _demo.Wait(ProtocolType.SC_PRO_BATTLE_INFO);
        _demo.Dispose();
        At(NextRound);
        _host.World.Ask(turn =>
        {
            Assert.Equal((1, 4), (FinalsIn(turn).Round, FinalsIn(turn).PairsOf(1).Count));
            Assert.DoesNotContain(FinalsIn(turn).challenges, static made => made.isOpen);
        });

        // After a year there are other finals, which have been fought.
        _clock.Now += TimeSpan.FromDays(365) - TimeSpan.FromMinutes(NextRound);
        _host.World.Ask(static turn => Assert.NotNull(FinalsIn(turn).Champion));
        Assert.Equal(("3", "3"), ($"{Ask("GETTEAMINFO")["roundID"]}", $"{Ask("GETTEAMINFO")["stageID"]}"));
        _demo = GameClient.Enter(_host, "demo");
        Assert.True(own >= 0);
    }

    [Fact]
    public void TwoPlayersMeetAndSeeTheSameFight()
    {
        using var early = GameClient.Enter(_host, "early");
        _host.As(early, static turn =>
            Cup.Instance.Advance(turn).state.entries[turn.Player.Id] = new CupState.Entry { wins = 1, points = 12 });
        At(17);
        var waiting = Teams(early).teamList![0];
        Assert.Single(waiting.members!);
        early.Send(ProtocolType.CS_COMPETITOR_TEAM_JOIN, waiting.teamID);
        early.CatchUp();
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_CREATE, new GameEvent { strparam = ["Ours"] });
        _demo.CatchUp();
        At(Bets);
        var (own, other) = (0, 0);
        _host.World.Ask(turn =>
        {
            // They are drawn against each other.
            var finals = FinalsIn(turn);
            (own, other) = (finals.TeamOf(_demo.PlayerId), finals.TeamOf(early.PlayerId));
            var pairs = Enumerable.Range(0, CupRules.Teams).Except([own, other]).Prepend(other).Prepend(own).Chunk(2);
            finals.pairs = [.. pairs.Select(static pair => new CupFinals.Pair { first = pair[0], second = pair[1] })];
        });

        At(Challenges);
        _demo.Send(ProtocolType.CS_CUP_TEAM_CHALL, early.PlayerId);
        Assert.True(_demo.Fight(_host).bWin);
        Assert.Equal(["Ours", "Demo"], early.Wait<GameEvent>(ProtocolType.CS_CUP_TEAM_BE_ATTACKED).strparam!);
        var fight = Ask("GETBRECORDS", ("ftid", other), ("ttid", own), ("rid", 0)).AsArray()[0]!;
        Assert.Equal(("Demo", "1"), ($"{fight["aname"]}", $"{fight["win"]}"));

        // Words are the owner's, and bots own nothing.
        early.Send(ProtocolType.CS_CUP_TEAM_ADD_NOTE, new GameEvent { strparam = ["NoPlan"] });
        early.CatchUp();
        Assert.Equal("NoPlan", Read("GETDECLARATION", ("tid", other)));
        _host.World.Ask(turn => FinalsIn(turn).teams[other].members = [_demo.PlayerId, early.PlayerId]);
        early.Send(ProtocolType.CS_CUP_TEAM_ADD_NOTE, new GameEvent { strparam = ["Mine"] });
        Assert.Equal("Cup_NotOwner", early.Refusal());
    }

    [Fact]
    public void TheAddressStandsWhateverItIsAsked()
    {
        foreach (var method in new[]
        {
            "GETTEAMINFO", "GETWINNERINFO", "GETBETHISTORY", "GETCHALLTIMES", "GETBRECORDS", "GETTEAMPRICE",
        })
        {
            Assert.NotNull(Ask(method, ("rid", 9), ("ftid", -5), ("ttid", int.MaxValue), ("pid", -1)));
        }

        Assert.Equal("", Read("GETDECLARATION", ("tid", 99)));
        Assert.Equal("none", Read("DROP"));

        // A young world has had a cup as well, with fights to watch.
        Assert.Equal(1, int.PopCount(int.Parse($"{Ask("GETWINNERINFO")["mask"]![3]}", CultureInfo.InvariantCulture)));
        Assert.NotEmpty(Ask("GETBRECORDS", ("ftid", Pairs(3)[0]), ("ttid", Pairs(3)[1]), ("rid", 3)).AsArray());
    }

    private void At(double minute) => _clock.Now = _noon.AddMinutes(minute);

    private void Stop()
    {
        _demo.Dispose();
        _host.Restart();
        _demo = GameClient.Enter(_host, "demo");
    }

    private (int Own, int Other) Seated()
    {
        At(17);
        _demo.Send(ProtocolType.CS_COMPETITOR_TEAM_QUERY);
        _demo.CatchUp();
        At(Bets);
        var own = -1;
        _host.World.Ask(turn => own = FinalsIn(turn).TeamOf(_demo.PlayerId));
        return (own, Opponent(own, 0));
    }

    private int Opponent(int team, int round)
    {
        var other = -1;
        _host.World.Ask(turn => other = FinalsIn(turn).PairOf(round, team)!.Other(team));
        return other;
    }

    private int Member(int team, int seat)
    {
        var member = 0;
        _host.World.Ask(turn => member = FinalsIn(turn).teams[team].members[seat]);
        return member;
    }

    // So that they lose for certain.
    private void WeakenOthers(int team) => _host.World.Ask(turn => FinalsIn(turn).teams[team].members
        .ForEach(member => Troops.Of(turn.World.Players.Find(member)!).InUse.troops!.Skip(1).ToList()
            .ForEach(static troop => troop.commandercardguid = 0)));

    private int Souls()
    {
        var souls = 0;
        _host.As(_demo, turn => souls = Assets.Of(turn.Player).cardsoul);
        return souls;
    }

    private CompetitorTeamInfo Teams(GameClient client)
    {
        client.Send(ProtocolType.CS_COMPETITOR_TEAM_QUERY);
        return client.Wait<CompetitorTeamInfo>(ProtocolType.SC_COMPETITOR_TEAM_QUERY);
    }

    private JsonArray Pairs(int round) => Ask("GETWINNERINFO")["list"]![round]!.AsArray();

    private JsonNode Ask(string method, params (string Name, object? Value)[] fields) => JsonNode.Parse(Read(method, fields))!;

    private string Read(string method, params (string Name, object? Value)[] fields)
    {
        var asked = fields.Select(static field => KeyValuePair.Create(field.Name, $"{field.Value}"));
        using var form = new FormUrlEncodedContent([new("m", method), new("sid", "1"), new("seasonID", "0"), .. asked]);
        using var request =
            new HttpRequestMessage(HttpMethod.Post, $"http://127.0.0.1:{_host.WebPort}/cupteam") { Content = form };
        using var reply = _web.Send(request, TestContext.Current.CancellationToken);
        using var reader = new StreamReader(reply.Content.ReadAsStream(TestContext.Current.CancellationToken));
        return reader.ReadToEnd();
    }
}
