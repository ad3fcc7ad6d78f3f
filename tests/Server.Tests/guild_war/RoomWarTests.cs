using Shared;
using velmorprotocol;
using Xunit;
using static Shared.player_act_type;
using static Shared.ProtocolType;

namespace Server.Tests.guild_war;

public sealed class RoomWarTests : IDisposable
{
    private const int Search = 8;
    private const int Deploy = 60;
    private const int Battle = 600;
    private const int UntilWarned = 120;
    private const int UntilSentAway = 60;
    private const int Ban = 120;

    private readonly TurnedClock _clock = new();
    private readonly Host _host;

    public RoomWarTests() => _host = TestHost.Start(options => options with { Clock = _clock });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void OneWhoIsAloneGetsAWholeWar()
    {
        using var demo = GameClient.Enter(_host, "demo");
        Assert.Equal(ERoomState.ERS_NoTeam, State(demo));
        Assert.Equal(ERoomState.ERS_TeamJoin, State(demo, CS_REQ_GLOBAL_GO_MATCHING));
        Assert.Equal(ERoomState.ERS_NoTeam, State(demo, CS_REQ_GLOBAL_CANCEL_MATCHING));
        State(demo, CS_REQ_GLOBAL_GO_MATCHING);
        Pass(Search);
        Assert.Equal(1u, demo.Wait<SCGlobalWarNotifyStage>(SC_NOTIFY_GLOBAL_WAR_STAGE).stage_idx);

        var info = Enter(demo);
        Assert.Equal((20, 12, 1u), (info.player_states!.Count, info.building_states!.Count, info.room_title));
        Assert.InRange(
            (double)info.pair_info!.room_info_a!.total_fighting / info.pair_info.room_info_b!.total_fighting, 0.8, 1.25);
        Pass(Deploy);
        Assert.Equal(2u, demo.Wait<SCGlobalWarNotifyStage>(SC_NOTIFY_GLOBAL_WAR_STAGE).stage_idx);

        _host.Restart(() => _clock.Now += TimeSpan.FromSeconds(Battle / 2));
        using var again = GameClient.Enter(_host, "demo");
        Assert.Equal(ERoomState.ERS_TeamFight, State(again));
        Enter(again);
        _host.As(again, static turn => RoomWars.Of(turn)!.map.Find(turn.Player.Id)!.used = 1);
        Pass(Battle);
        var result = again.Wait<SCGlobalWarNotifyBattleRlt>(SC_NOTIFY_GLOBAL_WAR_BATTLE_RLT);
        Assert.Equal(result.room_id_winner == result.room_id_a, result.room_a_score >= result.room_b_score);
        Assert.Equal(ERoomState.ERS_NoTeam, State(again));
        _host.As(again, static turn => Assert.Single(Mails.Of(turn.Player), static mail =>
            mail is { iFormIndex: 35 or 36, attachments: [_, ..] }));
    }

    [Fact]
    public void TwoPlayersGatherInARoomAndFightSideBySide()
    {
        using var demo = GameClient.Enter(_host, "demo");
        using var early = GameClient.Enter(_host, "early");
        Assert.Equal(ERoomState.ERS_TeamReady, State(demo, CS_REQ_GLOBAL_CREATE_ROOM));
        var invitation = new CSReqGlobalInviteToRoom { invitee_id = (uint)early.PlayerId };
        demo.Send(CS_REQ_GLOBAL_INVITE_TO_ROOM, invitation);
        Assert.Equal("Chat_NotFriend", demo.Refusal());
        _host.As(demo, turn => Friends.Join(turn.Player, turn.World.Players.Find(early.PlayerId)!));
        demo.Send(CS_REQ_GLOBAL_INVITE_TO_ROOM, invitation);
        var room = early.Wait(EGameEvent.GE_GLOBAL_WAR_INVITE).intparam![0];
        early.Send(CS_REQ_GLOBAL_ANSWER_TO_ENTER_ROOM, new CSReqGlobalAnswerToEnterRoom { room_id = (uint)room });
        Assert.Equal(1, demo.Wait(EGameEvent.GE_GLOBAL_WAR_ANSWER_INVITE).intparam![0]);
        early.Send(CS_REQ_GLOBAL_GO_MATCHING);
        Assert.Equal(17, early.Wait(EGameEvent.GE_GLOBAL_WAR).intparam![0]);

        State(demo, CS_REQ_GLOBAL_GO_MATCHING);
        Pass(Search);
        var (mine, theirs) = (Enter(demo), Enter(early));
        Assert.Equal(mine.player_info!.room_id, theirs.player_info!.room_id);
        Assert.Equal((1u, 0u), (mine.room_title, theirs.room_title));
    }

    [Fact]
    public void OfTheFriendsWhoAreInvitedToTheLastSeatOneAccepts()
    {
        using var demo = GameClient.Enter(_host, "demo");
        State(demo, CS_REQ_GLOBAL_CREATE_ROOM);
        var (seats, friends) = (0, new List<int>());
        _host.As(demo, turn =>
        {
            seats = RoomWars.Rules.nPlayerCountPerRoom;
            friends = [.. turn.World.Players.Bots.Take(seats + 1).Select(static bot => bot.Id)];
            friends.ForEach(friend => Friends.Join(turn.Player, turn.World.Players.Find(friend)!));
        });
        friends.ForEach(friend =>
            demo.Send(CS_REQ_GLOBAL_INVITE_TO_ROOM, new CSReqGlobalInviteToRoom { invitee_id = (uint)friend }));
        demo.CatchUp();
        Pass(5);
        var answers = friends.ConvertAll(_ => demo.Wait(EGameEvent.GE_GLOBAL_WAR_ANSWER_INVITE).intparam![0]);
        Assert.Equal(seats - 1, answers.Sum());
    }

    [Fact]
    public void WithoutBotsARoomLooksOnUntilThereIsAnother()
    {
        using var host = TestHost.Start(options => options with { Clock = _clock, Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");
        State(demo, CS_REQ_GLOBAL_GO_MATCHING);
        Pass(Search, host);
        Assert.Equal(ERoomState.ERS_TeamJoin, State(demo));

        State(early, CS_REQ_GLOBAL_GO_MATCHING);
        Pass(Search, host);
        Assert.NotEqual(Enter(demo).player_info!.room_id, Enter(early).player_info!.room_id);
    }

    [Fact]
    public void RoomsOfBotsAreOpenAndGoWhenTheirMasterWants()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Send(CS_REQ_GLOBAL_GET_ALL_PREPARING_ROOMS);
        var rooms = demo.Wait<SCGlobalGetAllPreparingRooms>(SC_GLOBAL_GET_ALL_PREPARING_ROOMS).room_list!.room_list!;
        Assert.Equal(6, rooms.Count);
        demo.Send(CS_REQ_GLOBAL_GET_ALL_INVITE_LIST);
        Assert.Single(demo.Wait<SCGlobalGetAllInviteList>(SC_GLOBAL_GET_ALL_INVITE_LIST).room_list!.room_list!);
        demo.Send(CS_REQ_GLOBAL_ADD_TO_ROOM, new CSReqGlobalAddToRoom { room_id = 999 });
        Assert.Equal(10, demo.Wait(EGameEvent.GE_GLOBAL_WAR).intparam![0]);
        demo.Send(CS_REQ_GLOBAL_ADD_TO_ROOM, new CSReqGlobalAddToRoom { room_id = rooms[0].room_id });
        demo.CatchUp();
        Assert.Equal(ERoomState.ERS_TeamReady, State(demo));
        for (var second = 0; State(demo) == ERoomState.ERS_TeamReady; second++)
        {
            Assert.InRange(second, 0, 25);
            Pass(1);
        }

        Assert.Equal(ERoomState.ERS_TeamJoin, State(demo));
        demo.Send(CS_REQ_GLOBAL_QUIT_ROOM);
        demo.Wait(EGameEvent.GE_GLOBAL_WAR_QUIT);
        Assert.Equal(ERoomState.ERS_NoTeam, State(demo));
    }

    [Fact]
    public void WhoLooksRoundIsNotIdle()
    {
        using var demo = GameClient.Enter(_host, "demo");
        StartBattle(demo);
        Keep(demo, UntilWarned * 2 / 3);
        demo.Send(CS_REQ_GLOBAL_WAR_ACT,
            new CSReqGlobalWarAct { act_type = (uint)ACT_BUILDING_VIEW, building_id = WarRoads.RedHome });
        Keep(demo, UntilWarned * 2 / 3);
        Assert.False(WasTold(demo, EGameEvent.GE_GLOBAL_WAR_ENRER_AUTO_STATE));
    }

    [Fact]
    public void WhoDoesNothingIsWarnedAndThenSentAway()
    {
        using var demo = GameClient.Enter(_host, "demo");
        StartBattle(demo);
        Keep(demo, UntilWarned + 1);
        Assert.True(WasTold(demo, EGameEvent.GE_GLOBAL_WAR_ENRER_AUTO_STATE));
        demo.Send(CS_REQ_GLOBAL_WAR_ACT, new CSReqGlobalWarAct { act_type = (uint)ACT_GO_BACK, player_id = (uint)demo.PlayerId });
        demo.Wait(EGameEvent.GE_GLOBAL_WAR_LEAVE_AUTO_STATE);
        Keep(demo, UntilWarned + UntilSentAway + 1);
        Assert.True(WasTold(demo, EGameEvent.GE_GLOBAL_WAR_KICK_OFF));
        Assert.Equal(ERoomState.ERS_TeamPunish, State(demo));
        demo.Send(CS_REQ_GLOBAL_WAR_INFO);
        Assert.Equal("UI_TeamBattle_Notice47", demo.Refusal());
        demo.Send(CS_REQ_GLOBAL_GO_MATCHING);
        Assert.Equal(18, demo.Wait(EGameEvent.GE_GLOBAL_WAR).intparam![0]);

        // His side fights on, while he may look for another war.
        Pass(Ban);
        Assert.Equal(ERoomState.ERS_TeamJoin, State(demo, CS_REQ_GLOBAL_GO_MATCHING));
    }

    [Fact]
    public void WhoStaysInTownIsLeftAloneAndHearsOfTheEnd()
    {
        using var demo = GameClient.Enter(_host, "demo");
        StartBattle(demo);
        demo.Send(CS_REQ_GET_GUILD_MSG_FLAG);
        demo.CatchUp();
        Pass(1);

        // His game still reports the rests of which it has heard on the map, his own too.
        demo.Send(CS_REQ_GLOBAL_WAR_ACT,
            new CSReqGlobalWarAct { act_type = (uint)ACT_CONTINUE_MOVE, player_id = (uint)demo.PlayerId });
        Keep(demo, UntilWarned + 1);
        Assert.False(WasTold(demo, EGameEvent.GE_GLOBAL_WAR_ENRER_AUTO_STATE));

        Pass(Battle);
        demo.CatchUp();
        Assert.Equal(ERoomState.ERS_NoTeam,
            (ERoomState)demo.Last<SCNotifyGlobalRoomInfo>(SC_NOTIFY_GLOBAL_ROOM_INFO).room_state);
    }

    [Fact]
    public void WhoeverSleptThroughAPartOfTheBattleSeesTheMapAsItIs()
    {
        using var demo = GameClient.Enter(_host, "demo");
        StartBattle(demo);
        demo.CatchUp();
        demo.Received.Clear();
        _clock.Now += TimeSpan.FromMinutes(3);
        Pass(1);
        Assert.Equal(20, demo.Wait<SCGlobalWarNotifyPlayerState>(SC_NOTIFY_GLOBAL_WAR_PLAYER_STATE).player_state!.Count);
        Assert.Equal(12, demo.Wait<SCGlobalWarNotifyBuildingState>(SC_NOTIFY_GLOBAL_WAR_BUILDING_STATE).state_info!.Count);
    }

    [Fact]
    public void WhoeverTakesTheLastBuildingWinsAtOnce()
    {
        using var demo = GameClient.Enter(_host, "demo");
        StartBattle(demo);
        var own = 0;
        _host.As(demo, turn =>
        {
            var (field, me) = (RoomWars.Field(turn, RoomWars.Of(turn)!), RoomWars.Of(turn)!.map.Find(turn.Player.Id)!);
            var (map, last) = (field.Map, me.side == 0 ? WarRoads.BlueHome : WarRoads.RedHome);
            map.places.ForEach(place => place.owner = me.side);
            (map.At(last).owner, map.At(last).left, map.sides[1 - me.side].score) = (1 - me.side, 1, 500);
            (me.state, me.from, me.to) = (player_state.STATE_CONQUERING, last, last);
            (map.At(last).speed, map.At(last).leftAt, own) = (1, turn.Now, map.sides[me.side].id);
        });
        Pass(1);
        Assert.Equal((uint)own, demo.Wait<SCGlobalWarNotifyBattleRlt>(SC_NOTIFY_GLOBAL_WAR_BATTLE_RLT).room_id_winner);

        // What he still looks at on the map has come with the end.
        var ranking = demo.Last<SCGlobalWarPlayerRanking>(SC_GLOBAL_WAR_PLAYER_RANKING).PlayerScores!;
        Assert.Contains(ranking, score => score.player_id == (uint)demo.PlayerId && score.round_contribution > 0);
        Assert.NotEmpty(demo.Last<SCGlobalWarBattleFeed>(SC_GLOBAL_WAR_BATTLE_FEED).feeds!);
        Assert.Equal(ERoomState.ERS_NoTeam, State(demo));
    }

    private static ERoomState State(GameClient client, ProtocolType request = CS_REQ_GLOBAL_WAR_ROOM_INFO)
    {
        client.CatchUp();
        client.Received.Clear();
        client.Send(request);
        client.CatchUp();
        return (ERoomState)client.Last<SCNotifyGlobalRoomInfo>(SC_NOTIFY_GLOBAL_ROOM_INFO).room_state;
    }

    private static SCGlobalWarInfo Enter(GameClient client)
    {
        client.Send(CS_REQ_GLOBAL_WAR_INFO);
        return client.Wait<SCGlobalWarInfo>(SC_GLOBAL_WAR_INFO);
    }

    private void StartBattle(GameClient client)
    {
        State(client, CS_REQ_GLOBAL_GO_MATCHING);
        Pass(Search);
        Enter(client);
        Pass(Deploy);
    }

    private static bool WasTold(GameClient client, EGameEvent type) => client.Received.Exists(message =>
        message.Id == SC_GAME_EVENT && client.Read<GameEvent>(message.Body).eventtype == (int)type);

    private void Pass(int seconds, Host? host = null)
    {
        for (var second = 0; second < seconds; second++)
        {
            _clock.Now += TimeSpan.FromSeconds(1);
            (host ?? _host).World.Ask(static _ => { });
        }
    }

    // The game speaks for others while its player sleeps; nobody attacks him meanwhile.
    private void Keep(GameClient client, int seconds)
    {
        for (var second = 0; second < seconds; second++)
        {
            _host.As(client, static turn => RoomWars.Of(turn)?.map.fighters.FindAll(static fighter => !fighter.isHuman)
                .ForEach(static bot => bot.used = WarRoads.BattlesToLose));
            client.Send(CS_REQ_GLOBAL_WAR_ACT, new CSReqGlobalWarAct { act_type = (uint)ACT_CONTINUE_MOVE, player_id = 40 });
            client.CatchUp();
            Pass(1);
        }
    }
}
