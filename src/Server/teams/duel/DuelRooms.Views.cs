using Shared;
using velmorprotocol;
using static Shared.EDatePlayerState;

namespace Server;

// What the people of a room, and those who are to come, are told.
internal static partial class DuelRooms
{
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

        var waits = Idle(turn, room) is not null;
        duel.waits = !waits ? 0 : duel.waits > 0 ? duel.waits : turn.Now;
        foreach (var player in Rooms.Humans(turn.World, room).Where(player => !duel.watching.Contains(player.Id)).ToList())
        {
            Send(turn.For(player), room, NumberOf(room));
        }
    }

    private static void Refuse(Turn turn, string why, Room? room, int number)
    {
        turn.Event(EGameEvent.GE_PopMessageBox, [], [why]);
        Send(turn, room, number);
    }

    /// <summary>Sends a room as the player sees it; none without a number.</summary>
    private static void Send(Turn turn, Room? room, int number = 0) => turn.Send(
        ProtocolType.SC_DATE, new SCDateInfo
        {
            kRoom = room is not null ? Describe(turn, room) : number > 0 ? new DateRoom { iRoomId = number } : null,
        });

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
            shown.iState = (int)(seesFight || (duel.watching.Contains(id) && !othersFight) ? ED_STATE_FIGHT
                : room.ready.Contains(id) ? ED_STATE_READY
                : ED_STATE_WAIT);
            return shown;
        }
    }
}
