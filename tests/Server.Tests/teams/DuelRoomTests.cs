using Shared;
using velmorprotocol;
using Xunit;
using static Shared.EDateEnter;
using static Shared.EDateOP;
using static Shared.EDatePlayerState;
using static Shared.ProtocolType;

namespace Server.Tests.teams;

public sealed class DuelRoomTests : IDisposable
{
    private const int Number = 128;
    private const int Notice = 7500;

    private readonly TurnedClock _clock = new();
    private readonly Host _host;

    public DuelRoomTests() => _host = TestHost.Start(options => options with { Bots = 20, Clock = _clock });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void OneWhoIsAloneGetsAFightAndAnother()
    {
        using var demo = Enter("demo");
        var seen = Ask(demo, ED_ENTER_ROOM, Number, (int)EDE_CHECK)!;
        Assert.Equal((Number, null, null), (seen.iRoomId, seen.kBlue, seen.kRed));
        Assert.Null(Ask(demo, ED_ENTER_ROOM, 10_000, (int)EDE_CHECK));

        var room = Ask(demo, ED_ENTER_ROOM, Number, (int)EDE_FIGHT)!;
        Assert.Equal((demo.PlayerId, null), (room.kBlue!.iPlayerId, room.kRed));
        Pass(12);
        room = Newest(demo)!;
        Assert.Equal((ED_STATE_WAIT, ED_STATE_READY), (StateOf(room.kBlue), StateOf(room.kRed)));
        Assert.Equal(2, room.kViewer!.Count);

        var fight = Ask(demo, ED_READY)!;
        Assert.Equal((ED_STATE_FIGHT, ED_STATE_FIGHT), (StateOf(fight.kBlue), StateOf(fight.kRed)));
        Assert.Equal((uint)demo.PlayerId, fight.kBattleInfo!.battledata!.defence!.pid);

        // The game starts the fight again whenever it is told of one.
        var told = demo.Received.Count(static message => message.Id == SC_DATE);
        Pass(40);
        demo.CatchUp();
        Assert.Equal(told, demo.Received.Count(static message => message.Id == SC_DATE));
        Assert.Equal(ED_STATE_WAIT, StateOf(Ask(demo, ED_BATTLE_OVER)!.kBlue));
        Pass(5);
        Assert.Equal(ED_STATE_READY, StateOf(Newest(demo)!.kRed));
        Assert.NotEqual(fight.kBattleInfo.bid, Ask(demo, ED_READY)!.kBattleInfo!.bid);
        Assert.Null(Ask(demo, ED_QUIT_ROOM));
        _host.As(demo, static turn => Assert.Null(DuelRooms.Find(turn, Number)));
    }

    [Fact]
    public void WhoOnlyWatchesSoonSeesOthersFight()
    {
        using var demo = Enter("demo");
        Ask(demo, ED_ENTER_ROOM, Number, (int)EDE_VIEW);
        Pass(8);
        Assert.NotNull(Newest(demo)!.kBattleInfo);

        // He neither looks at it nor says so, and isn't left with it for ever.
        Pass(300);
        demo.CatchUp();
        Assert.Null(demo.Received.Where(static message => message.Id == SC_DATE)
            .Select(message => demo.Read<SCDateInfo>(message.Body).kRoom!).SkipWhile(static room => room.kBattleInfo is null)
            .Skip(1).First().kBattleInfo);

        demo.Send(CS_DATE, new GameEvent { eventtype = (int)ED_SEND_LINK });
        Assert.Equal("Refused_NotAllowed", demo.Refusal());
        Assert.Equal("Refused_Seated", Refused(demo, ED_ENTER_ROOM, Number + 1, (int)EDE_FIGHT));
    }

    [Fact]
    public void ASecondPlayerTakesTheBotsSeatAndAllSeeTheSameFight()
    {
        using var demo = Enter("demo");
        using var early = Enter("early");
        using var other = Enter("new");
        _host.As(other, static turn => (turn.Player.User.playername, turn.Player.User.avatarmodel) = ("Third", 1));
        Ask(demo, ED_ENTER_ROOM, Number, (int)EDE_FIGHT);
        demo.Send(CS_DATE, new GameEvent { eventtype = (int)ED_SEND_LINK });
        var link = early.Wait<ChatMsg>(CHAT_MSG);
        while (link.iSrcID != Notice)
        {
            link = early.Wait<ChatMsg>(CHAT_MSG);
        }

        Assert.Equal([demo.PlayerId, Number], link.iParams!);
        Pass(5);
        Assert.NotNull(Newest(demo)!.kRed);
        Assert.Equal(early.PlayerId, Ask(early, ED_ENTER_ROOM, link.iParams![1], (int)EDE_FIGHT)!.kRed!.iPlayerId);
        Assert.Equal("Duel_SeatsTaken", Refused(other, ED_ENTER_ROOM, Number, (int)EDE_FIGHT));

        Ask(demo, ED_READY);
        var fight = Ask(early, ED_READY)!.kBattleInfo!.bid;
        Assert.Equal(fight, Newest(demo)!.kBattleInfo!.bid);
        Assert.Equal(fight, Ask(other, ED_ENTER_ROOM, Number, (int)EDE_VIEW)!.kBattleInfo!.bid);

        // What they say stays in the room, and carries the speaker's own name.
        other.Send(CHAT_MSG, new ChatMsg
        {
            iChatType = (int)EChatMsgType.CMT_Date,
            strContent = "Left flank!",
            strSrcName = "Demo",
            iParams = [Notice, 1],
        });
        var said = demo.Wait<ChatMsg>(CHAT_MSG);
        while (said.strContent != "Left flank!")
        {
            said = demo.Wait<ChatMsg>(CHAT_MSG);
        }

        Assert.Equal((other.PlayerId, Number), (said.iSrcID, said.iParams![1]));

        // One is back before the others. To him the fight is over. Whoever lost his connection finds his seat free for a while.
        Assert.Equal(ED_STATE_FIGHT, StateOf(Ask(demo, ED_BATTLE_OVER)!.kRed));
        early.Vanish(_host);
        Pass(25);
        Assert.Null(Newest(demo)!.kRed);
        Pass(15);
        Assert.Equal(ED_STATE_READY, StateOf(Newest(demo)!.kRed));

        // The third still looks at the first fight when the second begins, and gets that one when he is back.
        var next = Ask(demo, ED_READY)!.kBattleInfo!.bid;
        Assert.Equal(next, Ask(other, ED_BATTLE_OVER)!.kBattleInfo!.bid);
        Assert.Null(Ask(other, ED_BATTLE_OVER)!.kBattleInfo);

        using var again = Enter("early");
        again.CatchUp();
        Assert.Null(again.Last<SCDateInfo>(SC_DATE).kRoom);
        again.Send(CHAT_MSG, new ChatMsg { iChatType = (int)EChatMsgType.CMT_Date, strContent = "Who won?" });
        Assert.Equal("Duel_NotInRoom", again.Refusal());
    }

    [Fact]
    public void WhoLetsAnotherPlayerWaitLosesHisSeat()
    {
        using var demo = Enter("demo");
        using var early = Enter("early");
        Ask(early, ED_ENTER_ROOM, Number, (int)EDE_FIGHT);
        Ask(demo, ED_ENTER_ROOM, Number, (int)EDE_FIGHT);
        Ask(demo, ED_READY);
        Pass(80);
        Assert.Equal(ED_STATE_WAIT, StateOf(Newest(early)!.kBlue));
        Pass(20);
        Assert.Equal("Duel_TooSlow", early.Refusal());
        var fight = Newest(demo)!;
        Assert.Contains(fight.kViewer!, viewer => viewer.iPlayerId == early.PlayerId);
        Assert.Equal(fight.kBattleInfo!.bid, Newest(early)!.kBattleInfo!.bid);
    }

    [Fact]
    public void AnotherRoomIsNoWayToInviteEverybodyAgain()
    {
        using var demo = Enter("demo");
        foreach (var number in (int[])[Number, Number + 1])
        {
            Ask(demo, ED_ENTER_ROOM, number, (int)EDE_FIGHT);
            demo.Send(CS_DATE, new GameEvent { eventtype = (int)ED_SEND_LINK });
            Ask(demo, ED_QUIT_ROOM);
        }

        Assert.Single(demo.Received, message => message.Id == CHAT_MSG && demo.Read<ChatMsg>(message.Body).iSrcID == Notice);
    }

    /// <summary>The game refuses an invitation by somebody whose power is too far from the player's.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(60_000, false)]
    public void OnlyBotsInviteWhoseInvitationCanBeAccepted(int ahead, bool isInvited)
    {
        using var demo = Enter("demo");
        _host.As(demo, turn => Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] =
            turn.World.Players.Bots.Max(Power.Of) + ahead);
        Ask(demo, ED_ENTER_ROOM, Number, (int)EDE_CHECK);
        Pass(10);
        demo.CatchUp();
        Assert.Equal(isInvited,
            demo.Received.Exists(message => message.Id == CHAT_MSG && demo.Read<ChatMsg>(message.Body).iSrcID == Notice));
    }

    [Fact]
    public void AStopEndsTheRoomsAndTellsWhoWasThere()
    {
        using var demo = Enter("demo");
        Ask(demo, ED_ENTER_ROOM, Number, (int)EDE_FIGHT);
        _host.Restart();
        using var again = GameClient.Enter(_host, "demo");
        again.CatchUp();
        Assert.Null(again.Last<SCDateInfo>(SC_DATE).kRoom);
        Assert.Null(Ask(again, ED_READY));
        Assert.NotNull(Ask(again, ED_ENTER_ROOM, Number, (int)EDE_FIGHT));
    }

    private static EDatePlayerState StateOf(GlobalPlayer? player) => (EDatePlayerState)player!.iState;

    private static DateRoom? Ask(GameClient client, EDateOP operation, params int[] numbers)
    {
        client.CatchUp();
        client.Send(CS_DATE, new GameEvent { eventtype = (int)operation, intparam = [.. numbers] });
        return client.Wait<SCDateInfo>(SC_DATE).kRoom;
    }

    private static string Refused(GameClient client, EDateOP operation, params int[] numbers)
    {
        client.Send(CS_DATE, new GameEvent { eventtype = (int)operation, intparam = [.. numbers] });
        return client.Refusal();
    }

    private static DateRoom? Newest(GameClient client)
    {
        client.CatchUp();
        return client.Last<SCDateInfo>(SC_DATE).kRoom;
    }

    private GameClient Enter(string user)
    {
        var client = GameClient.Enter(_host, user);
        client.Command("level 44");
        client.CatchUp();
        return client;
    }

    // Second by second, as rooms are tended.
    private void Pass(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            _clock.Now += TimeSpan.FromSeconds(1);
            _host.World.Ask(static _ => { });
        }
    }
}
