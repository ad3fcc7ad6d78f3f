using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Rooms in which two players fight while others watch. Every number that the table allows is a room, which stands
/// while somebody is in it. The fight is fought here when both are ready, and everybody in the room sees its record.
/// </summary>
internal static partial class DuelRooms
{
    public const string Kind = "duel";

    /// <summary>The first seats, blue and then red. The others are for those who watch.</summary>
    public const int Fighters = 2;

    private const int Blue = 0, Red = 1;

    /// <summary>The row of CSVNotice that marks a room's invitations and lines.</summary>
    private const int Notice = 7500;

    private const int SecondsBetweenInvitations = 10;

    public static void Register(Routes routes)
    {
        routes.HasRooms(Kind, Tell);
        routes.AtStart(static turn => Book(turn).duels.Clear());
        routes.AtLogin(LoginStep.InCity, ShowThatHeHasLeft);
        routes.AtLeaving(static turn =>
        {
            // He may only have lost his connection.
            if (Own(turn) is { } room && room.seats.IndexOf(turn.Player.Id) < Fighters)
            {
                DuelBots.KeepSeat(turn, room);
            }
        });
        On(EDateOP.ED_ENTER_ROOM, Enter);
        On(EDateOP.ED_SEND_LINK, static (turn, _) => Invite(turn));
        On(EDateOP.ED_READY, static (turn, _) => BeReady(turn));
        On(EDateOP.ED_QUIT_ROOM, static (turn, _) => Quit(turn));
        On(EDateOP.ED_BATTLE_OVER, static (turn, _) => ComeBack(turn));

        void On(EDateOP operation, Action<Turn, GameEvent> run) => routes.On(ProtocolType.CS_DATE, operation, run);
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

    public static Room? Find(Turn turn, int number) =>
        Rooms.All(turn.World, Kind).FirstOrDefault(room => NumberOf(room) == number);

    /// <summary>Those who hear what a player says in his room.</summary>
    public static List<Player>? HearersOf(Turn turn) => Own(turn) is { } room ? [.. Rooms.Humans(turn.World, room)] : null;

    /// <summary>Marks a line as one of the speaker's room.</summary>
    public static void Sign(Turn turn, ChatMsg line) => line.iParams = [Notice, NumberOf(Own(turn)!)];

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
        else if (own is not null && own.seats.IndexOf(turn.Player.Id) < Fighters == (how == EDateEnter.EDE_FIGHT))
        {
            // A second tap, or one who didn't want to see the fight and now does.
            Send(turn, own, number);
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
            : place >= 0 && place < Fighters ? "Refused_Seated"
            : seat < 0 ? fights ? "Duel_SeatsTaken" : "Duel_Full"
            : fights && !HasArmy(turn, turn.Player) ? "Refused_NoArmy" : null;
    }

    // A bot gives its seat to a human, though not in the middle of a fight.
    private static int SeatIn(Turn turn, Room room, bool fights)
    {
        var (first, count) = fights ? (0, Fighters) : (Fighters, room.seats.Count - Fighters);
        var free = room.seats.IndexOf(0, first, count);
        return free >= 0 || (fights && IsFighting(turn, room))
            ? free
            : room.seats.FindIndex(first, count, id => !IsHuman(turn, id));
    }

    private static void Sit(Turn turn, Room room, int seat)
    {
        room.ready.Remove(room.seats[seat]);
        room.seats[seat] = 0;
        if (room.seats.IndexOf(turn.Player.Id) is >= 0 and var before)
        {
            room.seats[before] = 0;
        }

        // A player who comes in during a fight sees it from its beginning.
        Of(turn, room).Forget(id => id == turn.Player.Id);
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
        var guest = turn.Player.Part<DuelGuest>();
        Refusal.Unless(room.seats.IndexOf(turn.Player.Id) < Fighters, Refusal.NotAllowed);
        Refusal.Unless(turn.Now - guest.invited is < 0 or >= SecondsBetweenInvitations, "Duel_InvitedAlready");
        guest.invited = turn.Now;
        SendLink(turn, turn.Player, room);
        DuelBots.Hurry(turn, room);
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

    // The room went on without him, but his game may still show it.
    private static void ShowThatHeHasLeft(Turn turn)
    {
        if (turn.Player.Look<DuelGuest>().room != 0)
        {
            turn.Player.Part<DuelGuest>().room = 0;
            Send(turn, null);
        }
    }
}
