using Shared;
using velmorprotocol;

namespace Server;

// The fight of a room: it is fought here when both are ready, and everybody in the room sees its record.
internal static partial class DuelRooms
{
    /// <summary>For the way into the battle, pauses in it, and its result.</summary>
    private const int SecondsMore = 60;

    /// <summary>Somebody who fights still looks at the fight; without a human among the two, anybody.</summary>
    public static bool IsFighting(Turn turn, Room room)
    {
        var (watching, fighters) = (Of(turn, room).watching, room.seats.Take(Fighters).Where(id => IsHuman(turn, id)).ToList());
        return fighters.Count == 0 ? watching.Count > 0 : fighters.Exists(watching.Contains);
    }

    private static void BeReady(Turn turn)
    {
        var room = Own(turn);
        if (room is null || room.seats.IndexOf(turn.Player.Id) >= Fighters || room.ready.Contains(turn.Player.Id))
        {
            Send(turn, room, room is null ? 0 : NumberOf(room));
        }
        else if (Of(turn, room).watching.Contains(turn.Player.Id))
        {
            // A second tap: the fight is on its way to him, and must not come twice.
            return;
        }
        else if (!HasArmy(turn, turn.Player))
        {
            Refuse(turn, "Refused_NoArmy", room, NumberOf(room));
        }
        else if (!Duels.Begins(turn))
        {
            Refuse(turn, Duels.TooSoon, room, NumberOf(room));
        }
        else
        {
            DuelBots.Hurry(turn, room);
            Rooms.SetReady(turn, room, turn.Player, true);
        }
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
        if (!duel.watching.Contains(turn.Player.Id))
        {
            // It was a stored duel, or its end is told twice: that is no news for the others.
            Send(turn, room, NumberOf(room));
            return;
        }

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

    /// <summary>Whoever lets another player wait for too long gives up his seat, and may watch.</summary>
    public static void SendToBench(Turn turn, Room room)
    {
        if (Idle(turn, room) is { } idle)
        {
            var bench = SeatIn(turn, room, fights: false);
            turn.For(idle).Event(EGameEvent.GE_PopMessageBox, [], ["Duel_TooSlow"]);
            if (bench < 0)
            {
                Quit(turn.For(idle));
                return;
            }

            room.seats[room.seats.IndexOf(idle.Id)] = 0;
            room.seats[bench] = idle.Id;
            Tell(turn, room);
        }
    }

    /// <summary>The player for whom another one waits.</summary>
    private static Player? Idle(Turn turn, Room room)
    {
        var fighters = room.seats.Take(Fighters).Select(turn.World.Players.Find).OfType<Player>()
            .Where(static player => !player.IsBot).ToList();
        return fighters.Count == Fighters && fighters.Exists(player => room.ready.Contains(player.Id))
            ? fighters.Find(player => !room.ready.Contains(player.Id) && !Of(turn, room).watching.Contains(player.Id)) : null;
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

        var fight = Fights.Run(turn,
            Fights.Set(turn, EBattleType.EBT_Date, ArmyOf(turn, fighters[Red]), ArmyOf(turn, fighters[Blue])));
        duel.record = fight.Info.bid!;
        duel.until = turn.Now + fight.Seconds + SecondsMore;
        (duel.late, duel.watching) = (duel.watching, [.. Rooms.Humans(turn.World, room).Select(static player => player.Id)]);
        foreach (var id in duel.watching.Except(duel.late))
        {
            Send(turn.For(turn.World.Players.Find(id)!), room, NumberOf(room));
        }

        DuelBots.Comment(turn, room);
    }

    private static BattleTroop ArmyOf(Turn turn, Player player) => Armies.Of(turn.World, player, EBattleType.EBT_Date);

    private static bool HasArmy(Turn turn, Player player) => ArmyOf(turn, player).warriors is { Count: > 0 };
}
