using Shared;
using velmorprotocol;
using static Shared.ProtocolType;

namespace Server;

/// <summary>
/// The rooms in which players gather for a war between servers: a master, those who were invited or came from the list, and the
/// search for opponents, which ends soon, since bots are always ready.
/// </summary>
internal static class WarRooms
{
    private const string Kind = "war";
    private const string Meets = "warroom.meets";
    private const string Starts = "warroom.starts";
    private const string Asks = "warroom.asks";
    private const string Answers = "warroom.answers";
    private const int RoomsOfBots = 6;
    private const int SecondsToLookRound = 5;

    // The game asks for two numbers and reads neither.
    private static readonly int[] _left = [0, 0];

    public static void Register(Routes routes)
    {
        routes.HasRooms(Kind, Tell);
        routes.AtStart(static turn => Book(turn).invitations.Clear());
        routes.AtLogin(LoginStep.InCity, Send);
        routes.OnTimer(Meets, static (turn, numbers) => Meet(turn, numbers[0]));
        routes.OnTimer(Asks, static (turn, numbers) =>
        {
            if (Own(turn) is null && RoomWars.Of(turn) is null && Find(turn, numbers[0]) is { } room && SearchesSince(room) == 0)
            {
                Ask(turn, room, turn.Player);
            }
        });
        routes.OnTimer(Answers, static (turn, numbers) => Answer(turn, numbers[0], numbers[1]));
        routes.OnTimer(Starts, static (turn, numbers) => Search(turn, Find(turn, numbers[0])));
        routes.On(CS_REQ_GLOBAL_WAR_ROOM_INFO, Send);
        routes.On(CS_REQ_GLOBAL_GET_ALL_PREPARING_ROOMS, SendOpen);
        routes.On(CS_REQ_GLOBAL_GET_ALL_INVITE_LIST, SendInvitations);
        routes.On(CS_REQ_GLOBAL_WAR_CAN_INVITED_FRIENDS, SendFriends);
        routes.On(CS_REQ_GLOBAL_CREATE_ROOM, static turn => Found(turn), Send);
        routes.On<CSReqGlobalAddToRoom>(CS_REQ_GLOBAL_ADD_TO_ROOM,
            static (turn, request) => Join(turn, Find(turn, (int)request.room_id)), Send);
        routes.On<CSReqGlobalAnswerToEnterRoom>(CS_REQ_GLOBAL_ANSWER_TO_ENTER_ROOM, Accept, Send);
        routes.On<CSReqGlobalKickOffFromRoom>(CS_REQ_GLOBAL_KICKOFF_FROM_ROOM, SendAway, Send);
        routes.On<CSReqGlobalInviteToRoom>(CS_REQ_GLOBAL_INVITE_TO_ROOM, Invite);
        routes.On<CSReqGlobalChangeMaster>(CS_REQ_GLOBAL_CHANGE_MASTER, HandOver, Send);
        routes.On(CS_REQ_GLOBAL_QUIT_ROOM, Quit);
        routes.On(CS_REQ_GLOBAL_GO_MATCHING, Apply, Send);
        routes.On(CS_REQ_GLOBAL_CANCEL_MATCHING, Cancel, Send);
    }

    /// <summary>Those who hear what a player says to his room, or on the map to his side.</summary>
    public static List<Player>? HearersOf(Turn turn)
    {
        var ids = RoomWars.Of(turn) is { } war
            ? war.map.fighters.Where(fighter => fighter.side == war.map.Find(turn.Player.Id)!.side)
                .Select(static fighter => fighter.id)
            : Rooms.Of(turn.World, Kind, turn.Player)?.Seated;
        return ids?.Select(turn.World.Players.Find).OfType<Player>().Where(static player => player.Session is not null).ToList();
    }

    // A room's notes say who leads it, since when it has been looking for opponents, and whether it is for a player without a
    // room.
    private static int MasterOf(Room room) => room.notes[0];

    private static int SearchesSince(Room room) => room.notes[1];

    private static bool IsForOne(Room room) => room.notes[2] != 0;

    private static WarRoomBook Book(Turn turn) => turn.World.Documents.Get("warrooms").Part<WarRoomBook>();

    private static Room? Own(Turn turn) => Rooms.Of(turn.World, Kind, turn.Player);

    private static Room? Find(Turn turn, int id) =>
        Rooms.All(turn.World, Kind).FirstOrDefault(room => room.id == id && !IsForOne(room));

    private static void Refuse(Turn turn, ERoomRefusal why) => turn.Event(EGameEvent.GE_GLOBAL_WAR, (int)why);

    /// <summary>Tells a player where he stands: in a room, in a war, or free to look for one.</summary>
    public static void Send(Turn turn)
    {
        var (room, banned, war) = (Own(turn), RoomWars.BannedUntil(turn.World, turn.Player), RoomWars.Of(turn));
        var side = war?.map.sides[war.map.Find(turn.Player.Id)!.side];
        var state = side is not null ? ERoomState.ERS_TeamFight
            : room is not null ? SearchesSince(room) > 0 ? ERoomState.ERS_TeamJoin : ERoomState.ERS_TeamReady
            : banned > turn.Now ? ERoomState.ERS_TeamPunish : ERoomState.ERS_NoTeam;
        turn.Send(SC_NOTIFY_GLOBAL_ROOM_INFO, new SCNotifyGlobalRoomInfo
        {
            room_state = (uint)state,
            room_id = (uint)(side?.id ?? room?.id ?? 0),
            master_id = (uint)(side?.master ?? (room is null ? 0 : MasterOf(room))),
            start_match_time = (uint)(state == ERoomState.ERS_TeamPunish
                ? banned
                : war?.opens ?? (room is null ? 0 : SearchesSince(room))),
            player_list = room is null ? null : new GlobalRoomMemberList
            {
                member_list = [.. room.Seated.Select(turn.World.Players.Find).OfType<Player>()
                    .Select(player => new GlobalWarRoomMemberInfo
                    {
                        player_id = (uint)player.Id,
                        name = player.Face.playername,
                        fighting = (uint)Power.Of(player),
                        title = player.Id == MasterOf(room) ? (uint)RoomVoice.Captain : 0,
                    })],
            },
        });
    }

    // A seat was taken or left. A room whose master has gone is led by the next human.
    private static void Tell(Turn turn, Room room)
    {
        if (room.Seated.Any() && !room.seats.Contains(MasterOf(room)))
        {
            var heir = Rooms.Humans(turn.World, room).FirstOrDefault()?.Id ?? room.Seated.First();
            room.notes[0] = heir;
            turn.For(turn.World.Players.Find(heir)!).Event(EGameEvent.GE_GLOBAL_WAR_AUTO_BE_MASTER);
        }

        foreach (var player in Rooms.Humans(turn.World, room).ToList())
        {
            Send(turn.For(player));
        }
    }

    private static Room? Found(Turn turn, bool forOne = false)
    {
        var why = Own(turn) is not null || RoomWars.Of(turn) is not null ? ERoomRefusal.IsElsewhere
            : RoomWars.BannedUntil(turn.World, turn.Player) > turn.Now ? ERoomRefusal.IsBanned : ERoomRefusal.None;
        if (why != ERoomRefusal.None)
        {
            Refuse(turn, why);
            return null;
        }

        return Rooms.Open(turn, Kind, RoomWars.Rules.nPlayerCountPerRoom, turn.Player.Id, 0, forOne ? 1 : 0);
    }

    private static bool Join(Turn turn, Room? room)
    {
        var why = room is null || SearchesSince(room) > 0 ? ERoomRefusal.NoSuchRoom
            : Own(turn) is not null || RoomWars.Of(turn) is not null ? ERoomRefusal.IsElsewhere
            : RoomWars.BannedUntil(turn.World, turn.Player) > turn.Now ? ERoomRefusal.IsBanned
            : room.IsFull ? ERoomRefusal.IsFull : ERoomRefusal.None;
        if (why != ERoomRefusal.None)
        {
            Refuse(turn, why);
            return false;
        }

        Rooms.Sit(turn, room!, turn.Player);
        if (turn.World.Players.Find(MasterOf(room!)) is { IsBot: true })
        {
            // A bot waits a little, so that its guest can look round.
            turn.Later(turn.Random.Next(15, 25), Starts, room!.id);
        }

        return true;
    }

    private static void Accept(Turn turn, CSReqGlobalAnswerToEnterRoom request)
    {
        var (room, invitations) = (Find(turn, (int)request.room_id), Book(turn).invitations.GetValueOrDefault(turn.Player.Id));
        if (invitations?.Remove((int)request.room_id) != true)
        {
            Refuse(turn, ERoomRefusal.NoSuchRoom);
        }
        else if (Join(turn, room))
        {
            turn.For(turn.World.Players.Find(MasterOf(room!))!).Event(EGameEvent.GE_GLOBAL_WAR_ANSWER_INVITE, 1);
        }
    }

    private static Room? Led(Turn turn)
    {
        var room = Own(turn);
        if (room is null || MasterOf(room) != turn.Player.Id)
        {
            Refuse(turn, room is null ? ERoomRefusal.NoSuchRoom : ERoomRefusal.OnlyMaster);
            return null;
        }

        return room;
    }

    /// <summary>A free seat holds 0, which is nobody.</summary>
    private static Player? Seated(Turn turn, Room room, int id) => room.seats.Contains(id) ? turn.World.Players.Find(id) : null;

    private static void SendAway(Turn turn, CSReqGlobalKickOffFromRoom request)
    {
        if (Led(turn) is { } room && request.kicked_id != turn.Player.Id
            && Seated(turn, room, (int)request.kicked_id) is { } player)
        {
            Rooms.Leave(turn, room, player);
            turn.For(player).Event(EGameEvent.GE_GLOBAL_WAR_KICK);
        }
    }

    private static void HandOver(Turn turn, CSReqGlobalChangeMaster request)
    {
        if (Led(turn) is { } room && Seated(turn, room, (int)request.new_master_id) is not null)
        {
            room.notes[0] = (int)request.new_master_id;
            Tell(turn, room);
            turn.For(turn.World.Players.Find(MasterOf(room))!).Event(EGameEvent.GE_GLOBAL_WAR_BE_MASTER);
            if (turn.World.Players.Find(MasterOf(room)) is { IsBot: true })
            {
                turn.Later(turn.Random.Next(15, 25), Starts, room.id);
            }
        }
    }

    private static void Invite(Turn turn, CSReqGlobalInviteToRoom request)
    {
        if (Led(turn) is not { } room)
        {
            return;
        }

        var player = turn.World.Players.Find((int)request.invitee_id);
        Refusal.Unless(player is not null && Friends.AreFriends(turn.Player, player), "Chat_NotFriend");

        if (player.IsBot)
        {
            turn.Later(Rooms.SecondsToCome(turn), Answers, room.id, player.Id);
        }
        else if (player.Session is not null)
        {
            Ask(turn, room, player);
        }
    }

    // Of several bots who were invited to the last seat, one accepts.
    private static void Answer(Turn turn, int id, int invited)
    {
        if (Find(turn, id) is { } room && turn.World.Players.Find(invited) is { } bot)
        {
            var comes = !room.IsFull && SearchesSince(room) == 0 && Rooms.Of(turn.World, Kind, bot) is null;
            if (comes)
            {
                Rooms.Sit(turn, room, bot);
            }

            turn.For(turn.World.Players.Find(MasterOf(room))!).Event(EGameEvent.GE_GLOBAL_WAR_ANSWER_INVITE, comes ? 1 : 0);
        }
    }

    private static void Ask(Turn turn, Room room, Player player)
    {
        var invitations = Book(turn).invitations;
        invitations[player.Id] =
        [
            .. (invitations.GetValueOrDefault(player.Id) ?? []).Where(id => id != room.id && Find(turn, id) is not null), room.id,
        ];
        turn.For(player).Event(EGameEvent.GE_GLOBAL_WAR_INVITE, [room.id],
            [turn.World.Players.Find(MasterOf(room))!.Face.playername ?? ""]);
    }

    // No state follows: the game closes the room's window by itself, unless it hears at once where the player is now.
    private static void Quit(Turn turn)
    {
        if (Own(turn) is { } room)
        {
            Rooms.Leave(turn, room, turn.Player);
        }

        turn.Event(EGameEvent.GE_GLOBAL_WAR_QUIT, _left);
    }

    private static void Apply(Turn turn)
    {
        if (Own(turn) is null)
        {
            Search(turn, Found(turn, forOne: true));
        }
        else
        {
            Search(turn, Led(turn));
        }
    }

    private static void Search(Turn turn, Room? room)
    {
        if (room is not null && SearchesSince(room) == 0 && Rooms.Humans(turn.World, room).Any())
        {
            room.notes[1] = (int)turn.Now;
            turn.Later(RoomWars.Rules.nMaxMatchTime, Meets, room.id);
            Tell(turn, room);
        }
    }

    private static void Cancel(Turn turn)
    {
        if (Led(turn) is not { } room)
        {
            return;
        }

        room.notes[1] = 0;
        if (IsForOne(room))
        {
            Rooms.Leave(turn, room, turn.Player);
        }
        else
        {
            Tell(turn, room);
        }
    }

    // Two rooms that search at the same time meet each other; otherwise a room meets bots. On a server without bots it goes on
    // searching.
    private static void Meet(Turn turn, int id)
    {
        var searching = Rooms.All(turn.World, Kind).Where(static room => SearchesSince(room) > 0).ToList();
        if (searching.Find(room => room.id == id) is not { } red || turn.Now - SearchesSince(red) < RoomWars.Rules.nMaxMatchTime)
        {
            return;
        }

        var blue = searching.Find(room => room != red);
        if (blue is null && !turn.World.Players.Bots.Any())
        {
            turn.Later(RoomWars.Rules.nMaxMatchTime, Meets, id);
            return;
        }

        var sides = new[] { red, blue }.Select(room => room is null ? [] : Members(room)).ToArray();
        Rooms.Close(turn, red);
        if (blue is not null)
        {
            Rooms.Close(turn, blue);
        }

        RoomWars.Begin(turn, sides[0], sides[1]);

        // The master comes first.
        List<Player> Members(Room room) => [.. room.Seated.OrderByDescending(player => player == MasterOf(room))
            .Select(turn.World.Players.Find).OfType<Player>()];
    }

    // There are always some rooms of bots, and one of them invites a player who looks round.
    private static void SendOpen(Turn turn)
    {
        Gather(turn);
        turn.Send(SC_GLOBAL_GET_ALL_PREPARING_ROOMS, new SCGlobalGetAllPreparingRooms
        {
            room_list = new GlobalRoomList
            {
                room_list = [.. Rooms.All(turn.World, Kind)
                    .Where(static room => SearchesSince(room) == 0 && !IsForOne(room)).Select(room => Describe(turn, room))],
            },
        });
    }

    private static void SendInvitations(Turn turn)
    {
        var book = Book(turn);
        Gather(turn);
        if (!book.invitations.ContainsKey(turn.Player.Id) && Own(turn) is null && RoomWars.Of(turn) is null
            && Rooms.All(turn.World, Kind)
                .FirstOrDefault(room => !room.IsFull && turn.World.Players.Find(MasterOf(room)) is { IsBot: true }) is { } host)
        {
            // It stands in the list at once; the question comes when he has looked round.
            book.invitations[turn.Player.Id] = [host.id];
            turn.Later(SecondsToLookRound, Asks, host.id);
        }

        var rooms = (book.invitations.GetValueOrDefault(turn.Player.Id) ?? []).Select(id => Find(turn, id)).OfType<Room>()
            .Where(static room => SearchesSince(room) == 0);
        turn.Send(SC_GLOBAL_GET_ALL_INVITE_LIST, new SCGlobalGetAllInviteList
        {
            room_list = new GlobalRoomList { room_list = [.. rooms.Select(room => Describe(turn, room))] },
        });
    }

    private static void SendFriends(Turn turn) => turn.Send(SC_GLOBAL_WAR_CAN_INVITED_FRIENDS, new SCGlobalWarCanInvitedFriendList
    {
        friend_list = [.. Friends.All(turn).Where(friend => friend.bOnLine != 0
            && Rooms.Of(turn.World, Kind, turn.World.Players.Find(friend.iPlayerID)!) is null)],
    });

    private static void Gather(Turn turn)
    {
        var count = Rooms.All(turn.World, Kind).Count(room => turn.World.Players.Find(MasterOf(room)) is { IsBot: true });
        var free = Bots.Near(turn.World, Power.Of(turn.Player), RoomsOfBots * RoomWars.Rules.nPlayerCountPerRoom, turn.Random,
            bot => Rooms.Of(turn.World, Kind, bot) is null);
        for (; count < RoomsOfBots && free.Count > 0; count++)
        {
            var members = free.Take(turn.Random.Next(2, RoomWars.Rules.nPlayerCountPerRoom)).ToList();
            free.RemoveRange(0, members.Count);
            var room = Rooms.Open(turn.For(members[0]), Kind, RoomWars.Rules.nPlayerCountPerRoom, members[0].Id, 0, 0);
            members.Skip(1).ToList().ForEach(bot => Rooms.Sit(turn, room, bot));
        }
    }

    private static GlobalWarRoomInfo Describe(Turn turn, Room room)
    {
        var members = room.Seated.Select(turn.World.Players.Find).OfType<Player>().ToList();
        return new GlobalWarRoomInfo
        {
            room_id = (uint)room.id,
            master_name = turn.World.Players.Find(MasterOf(room))?.Face.playername,
            avg_fighting = (uint)members.Average(Power.Of),
            mem_count = (uint)members.Count,
        };
    }

    private sealed class WarRoomBook
    {
        /// <summary>The rooms that have asked a player to come.</summary>
        public Dictionary<int, List<int>> invitations = [];
    }
}
