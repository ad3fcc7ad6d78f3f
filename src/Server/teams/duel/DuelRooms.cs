using Shared;
using velmorprotocol;
using static Shared.EDatePlayerState;

namespace Server;

/// <summary>
/// Rooms in which two players fight while others watch. Every number that the table allows is a room, which stands
/// while somebody is in it. The fight is fought here when both are ready, and everybody in the room sees its record.
/// </summary>
internal static class DuelRooms
{
    public const string Kind = "duel";

    /// <summary>The first seats, blue and then red. The others are for those who watch.</summary>
    public const int Fighters = 2;

    private const int Blue = 0, Red = 1;

    /// <summary>The row of CSVNotice that marks a room's invitations and lines.</summary>
    private const int Notice = 7500;

    private const int SecondsBetweenInvitations = 10;
    private const int RoundsASecond = 4;

    /// <summary>For the way into the battle, pauses in it, and its result.</summary>
    private const int SecondsMore = 60;

    public static void Register(Routes routes)
    {
        routes.HasRooms(Kind, Tell);
        routes.AtStart(static turn => Book(turn).duels.Clear());
        routes.AtLogin(LoginStep.InCity, ShowThatHeHasLeft);
        On(EDateOP.ED_ENTER_ROOM, Enter);
        On(EDateOP.ED_SEND_LINK, static (turn, _) => Invite(turn));
        On(EDateOP.ED_READY, static (turn, _) => BeReady(turn));
        On(EDateOP.ED_QUIT_ROOM, static (turn, _) => Quit(turn));
        On(EDateOP.ED_BATTLE_OVER, static (turn, _) => ComeBack(turn));

        void On(EDateOP operation, Action<Turn, GameEvent> run) => routes.On(ProtocolType.CS_DATE, (int)operation, run);
    }

    public static DuelBook Book(Turn turn) => turn.World.Documents.Get("duels").Part<DuelBook>();

    public static Duel Of(Turn turn, Room room)
    {
        var duels = Book(turn).duels;
        return duels.TryGetValue(room.id, out var duel) ? duel : duels[room.id] = new Duel();
    }

    /// <summary>The number that players type.</summary>
    public static int NumberOf(Room room) => room.notes[0];

    public static CSVDateConf.Item Rules => CSVDateConf.Instance().m_kItems.Values.First();

    public static Room? Find(Turn turn, int number) => Rooms.All(turn.World, Kind).FirstOrDefault(room => NumberOf(room) == number);

    /// <summary>Somebody who fights still looks at the fight; without a human among the two, anybody.</summary>
    public static bool IsFighting(Turn turn, Room room)
    {
        var (watching, fighters) = (Of(turn, room).watching, room.seats.Take(Fighters).Where(id => IsHuman(turn, id)).ToList());
        return fighters.Count == 0 ? watching.Count > 0 : fighters.Exists(watching.Contains);
    }

    /// <summary>Those who hear what a player says in his room.</summary>
    public static List<Player>? HearersOf(Turn turn) => Own(turn) is { } room ? [.. Rooms.Humans(turn.World, room)] : null;

    /// <summary>Marks a line as one of the speaker's room.</summary>
    public static void Sign(Turn turn, ChatMsg line) => line.iParams = [Notice, NumberOf(Own(turn)!)];

    /// <summary>Asks everybody who is here to come to a room.</summary>
    public static void SendLink(Turn turn, Player inviter, Room room)
    {
        // The game shows the notice's own text.
        var line = Chat.Line(turn, inviter, EChatMsgType.CMT_Global_World, inviter.Face.playername!);
        (line.iSrcID, line.iParams) = (Notice, [inviter.Id, NumberOf(room)]);
        foreach (var player in turn.World.Players.Online)
        {
            turn.For(player).Send(ProtocolType.CHAT_MSG, line);
        }
    }

    private static Room? Own(Turn turn) => Rooms.Of(turn.World, Kind, turn.Player);

    private static bool IsHuman(Turn turn, int id) => turn.World.Players.Find(id) is { IsBot: false };

    private static void Enter(Turn turn, GameEvent request)
    {
        var (number, how) = (request.Number(0), (EDateEnter)request.Number(1));
        var (own, room) = (Own(turn), Find(turn, number));
        if (own is not null && own != room)
        {
            Refuse(turn, "Refused_Seated", own, NumberOf(own));
        }
        else if (number < 1 || number > Rules.nMaxRoom)
        {
            Send(turn, null);
        }
        else if (how == EDateEnter.EDE_CHECK)
        {
            Send(turn, room, number);
            DuelBots.Invite(turn);
        }
        else if (WhyNot(turn, room, how, out var seat) is { } why)
        {
            Refuse(turn, why, room, number);
        }
        else
        {
            Sit(turn, room ?? Rooms.Prepare(turn, Kind, Rules.nEnterLimit, number), seat);
        }
    }

    private static string? WhyNot(Turn turn, Room? room, EDateEnter how, out int seat)
    {
        var fights = how == EDateEnter.EDE_FIGHT;
        seat = room is null ? fights ? Blue : Fighters : SeatIn(turn, room, fights);
        var place = room?.seats.IndexOf(turn.Player.Id) ?? -1;
        return !Limits.Has(turn.Player, ELimitIndex.LI_Date) ? Refusal.NotOpen
            : place >= 0 && (place < Fighters || !fights) ? "Duel_HereAlready"
            : seat < 0 ? fights ? "Duel_SeatsTaken" : "Duel_Full"
            : fights && !HasArmy(turn, turn.Player) ? "Refused_NoArmy" : null;
    }

    // A bot gives its seat to a human, though not in the middle of a fight.
    private static int SeatIn(Turn turn, Room room, bool fights)
    {
        var (first, count) = fights ? (0, Fighters) : (Fighters, room.seats.Count - Fighters);
        var free = room.seats.IndexOf(0, first, count);
        return free >= 0 || (fights && IsFighting(turn, room)) ? free : room.seats.FindIndex(first, count, id => !IsHuman(turn, id));
    }

    private static void Sit(Turn turn, Room room, int seat)
    {
        room.ready.Remove(room.seats[seat]);
        room.seats[seat] = 0;
        if (room.seats.IndexOf(turn.Player.Id) is >= 0 and var before)
        {
            room.seats[before] = 0;
        }

        // Who comes into a fight sees it from its beginning.
        var comesToFight = seat >= Fighters && IsFighting(turn, room);
        if (comesToFight)
        {
            Of(turn, room).watching.Add(turn.Player.Id);
        }
        else
        {
            DuelBots.WaitFor(turn, room, seat < Fighters);
        }

        turn.Player.Part<DuelGuest>().room = NumberOf(room);
        Rooms.Sit(turn, room, turn.Player, seat);
        if (comesToFight)
        {
            Send(turn, room, NumberOf(room));
        }
    }

    private static void Invite(Turn turn)
    {
        var room = Own(turn) ?? throw new Refusal("Duel_NotInRoom");
        var duel = Of(turn, room);
        Refusal.Unless(room.seats.IndexOf(turn.Player.Id) < Fighters, Refusal.NotAllowed);
        Refusal.Unless(turn.Now - duel.invited is < 0 or >= SecondsBetweenInvitations, "Duel_InvitedAlready");
        duel.invited = turn.Now;
        SendLink(turn, turn.Player, room);
        DuelBots.Hurry(turn, room);
    }

    private static void BeReady(Turn turn)
    {
        var room = Own(turn);
        if (room is null || room.seats.IndexOf(turn.Player.Id) >= Fighters || Of(turn, room).watching.Contains(turn.Player.Id))
        {
            Send(turn, room, room is null ? 0 : NumberOf(room));
        }
        else if (!HasArmy(turn, turn.Player))
        {
            Refuse(turn, "Refused_NoArmy", room, NumberOf(room));
        }
        else
        {
            DuelBots.Hurry(turn, room);
            Rooms.SetReady(turn, room, turn.Player, true);
        }
    }

    private static void Quit(Turn turn)
    {
        if (Own(turn) is { } room)
        {
            Rooms.Leave(turn, room, turn.Player);
        }

        turn.Player.Part<DuelGuest>().room = 0;
        Send(turn, null);
    }

    // He has seen the result. Whoever was late has another fight before him.
    private static void ComeBack(Turn turn)
    {
        if (Own(turn) is not { } room)
        {
            Send(turn, null);
            return;
        }

        var duel = Of(turn, room);
        if (!duel.late.Remove(turn.Player.Id))
        {
            duel.watching.Remove(turn.Player.Id);
            DuelBots.Rest(turn, room);
        }

        Tell(turn, room);
        if (duel.watching.Contains(turn.Player.Id))
        {
            Send(turn, room, NumberOf(room));
        }
    }

    // The room went on without him, but his game may still show it.
    private static void ShowThatHeHasLeft(Turn turn)
    {
        if (turn.Player.Look<DuelGuest>().room != 0)
        {
            turn.Player.Part<DuelGuest>().room = 0;
            Send(turn, null);
        }
    }

    /// <summary>Tells those in the room who don't look at a fight: the game would begin it again.</summary>
    public static void Tell(Turn turn, Room room)
    {
        if (!Rooms.All(turn.World, Kind).Contains(room))
        {
            Book(turn).duels.Remove(room.id);
            return;
        }

        var duel = Of(turn, room);
        duel.Forget(id => !room.seats.Contains(id));
        if (room.seats.Take(Fighters).All(id => id != 0 && room.ready.Contains(id)))
        {
            Fight(turn, room, duel);
        }

        foreach (var player in Rooms.Humans(turn.World, room).Where(player => !duel.watching.Contains(player.Id)).ToList())
        {
            Send(turn.For(player), room, NumberOf(room));
        }
    }

    private static void Fight(Turn turn, Room room, Duel duel)
    {
        var fighters = room.seats.Take(Fighters).Select(id => turn.World.Players.Find(id)!).ToList();
        room.ready.ExceptWith(room.seats);
        if (fighters.Find(player => !HasArmy(turn, player)) is { } disarmed)
        {
            // He has changed his troops since.
            turn.For(disarmed).Event(EGameEvent.GE_PopMessageBox, [], ["Refused_NoArmy"]);
            return;
        }

        var fight = Fights.Run(turn, Fights.Set(turn, EBattleType.EBT_Date, ArmyOf(turn, fighters[Red]), ArmyOf(turn, fighters[Blue])));
        duel.record = fight.Info.bid!;
        duel.until = turn.Now + (fight.Info.iround / RoundsASecond) + SecondsMore;
        (duel.late, duel.watching) = (duel.watching, [.. Rooms.Humans(turn.World, room).Select(static player => player.Id)]);
        foreach (var id in duel.watching.Except(duel.late))
        {
            Send(turn.For(turn.World.Players.Find(id)!), room, NumberOf(room));
        }

        DuelBots.Comment(turn, room);
    }

    private static BattleTroop ArmyOf(Turn turn, Player player) => Armies.Of(turn.World, player, EBattleType.EBT_Date);

    private static bool HasArmy(Turn turn, Player player) => ArmyOf(turn, player).warriors is { Count: > 0 };

    private static void Refuse(Turn turn, string why, Room? room, int number)
    {
        turn.Event(EGameEvent.GE_PopMessageBox, [], [why]);
        Send(turn, room, number);
    }

    /// <summary>Sends a room as the player sees it; none without a number.</summary>
    private static void Send(Turn turn, Room? room, int number = 0) => turn.Send(
        ProtocolType.SC_DATE, new SCDateInfo { kRoom = room is not null ? Describe(turn, room) : number > 0 ? new DateRoom { iRoomId = number } : null });

    private static DateRoom Describe(Turn turn, Room room)
    {
        var duel = Of(turn, room);
        var seesFight = duel.watching.Contains(turn.Player.Id);

        // To one who is back from the fight, two who fight would mean that it begins.
        var othersFight = room.seats.Take(Fighters).All(duel.watching.Contains);
        return new DateRoom
        {
            iRoomId = NumberOf(room),
            kBlue = Seated(room.seats[Blue]),
            kRed = Seated(room.seats[Red]),
            kViewer = [.. room.seats.Skip(Fighters).Select(Seated).OfType<GlobalPlayer>()],
            kBattleInfo = seesFight ? Records.Find(turn.World, duel.record) : null,
        };

        GlobalPlayer? Seated(int id)
        {
            if (turn.World.Players.Find(id) is not { } player)
            {
                return null;
            }

            var shown = GlobalArena.Describe(turn.World, player);
            shown.iState = (int)(seesFight || (duel.watching.Contains(id) && !othersFight) ? ED_STATE_FIGHT : room.ready.Contains(id) ? ED_STATE_READY : ED_STATE_WAIT);
            return shown;
        }
    }
}
