using Shared;

namespace Server;

/// <summary>The bots of the duel rooms: they take free seats, watch, have opinions, and now and then invite somebody.</summary>
internal static class DuelBots
{
    private const string Invites = "duel.invites";
    private const int LowestNumber = 100, HighestNumber = 1000;
    private const int SecondsBetweenInvitations = 300;
    private const int Watchers = 2;

    // A friend may come to one who waits for an opponent; one who watches wants to see something.
    private const int PatienceWithFighters = 8, PatienceWithWatchers = 2;

    private const int PatienceWithTheLost = 30;

    /// <summary>Enough to arrange one's troops.</summary>
    private const int PatienceOfPlayers = 90;

    private const int SecondsOfRest = 4, SecondsBetweenFights = 25;

    // Within the first minute of a fight.
    private static readonly int[] _comments = [14, 27, 41];

    public static void Register(Routes routes)
    {
        routes.OnTimer(Invites, static (turn, _) => SendLink(turn));
        routes.AtStart(static start => start.World.EverySecond(static turn =>
        {
            if (turn.World.Documents.Get("duels").Look<DuelBook>().duels.Count > 0)
            {
                Rooms.All(turn.World, DuelRooms.Kind).Where(room => Rooms.Humans(turn.World, room).Any()).ToList()
                    .ForEach(room => Tend(turn, room));
            }
        }));
    }

    /// <summary>Gives others time to take the free seat.</summary>
    public static void WaitFor(Turn turn, Room room, bool fights) =>
        DuelRooms.Of(turn, room).rest = turn.Now + (fights ? PatienceWithFighters : PatienceWithWatchers);

    /// <summary>Gives one whose connection has ended time to come back to his seat.</summary>
    public static void KeepSeat(Turn turn, Room room) => DuelRooms.Of(turn, room).rest = turn.Now + PatienceWithTheLost;

    /// <summary>Somebody is wanted now.</summary>
    public static void Hurry(Turn turn, Room room)
    {
        var duel = DuelRooms.Of(turn, room);
        duel.rest = Math.Min(duel.rest, turn.Now + turn.Random.Next(2, 4));
    }

    public static void Rest(Turn turn, Room room)
    {
        var duel = DuelRooms.Of(turn, room);
        duel.rest = Math.Max(duel.rest, turn.Now
            + (room.seats.Take(DuelRooms.Fighters).Any(id => turn.World.Players.Find(id) is { IsBot: false })
                ? SecondsOfRest
                : SecondsBetweenFights));
    }

    /// <summary>One who looks round is soon invited by a bot of about his power.</summary>
    public static void Invite(Turn turn)
    {
        var book = DuelRooms.Book(turn);
        if (turn.Now - book.invited is < 0 or >= SecondsBetweenInvitations)
        {
            book.invited = turn.Now;
            turn.Later(turn.Random.Next(3, 6), Invites);
        }
    }

    /// <summary>Those who watch say a word to the room during the fight.</summary>
    public static void Comment(Turn turn, Room room)
    {
        var record = DuelRooms.Of(turn, room).record;
        Array.ForEach(_comments, seconds => SayLater(turn, room, seconds, "spectator", duel => duel.record == record));
    }

    /// <summary>Somebody answers what a player has said in the room.</summary>
    public static void Overhear(Turn turn) =>
        SayLater(turn, Rooms.Of(turn.World, DuelRooms.Kind, turn.Player)!, turn.Random.Next(4, 9), "reply", static _ => true);

    private static void SayLater(Turn turn, Room room, int seconds, string key, Func<Duel, bool> still)
    {
        var id = room.id;
        turn.World.After(TimeSpan.FromSeconds(seconds), later =>
        {
            // Players who fight can't talk.
            var watchers = Rooms.All(later.World, DuelRooms.Kind).FirstOrDefault(standing => standing.id == id)
                ?.seats.Skip(DuelRooms.Fighters).Select(later.World.Players.Find).OfType<Player>()
                    .Where(static player => player.IsBot).ToArray();
            if (watchers is { Length: > 0 } && still(DuelRooms.Book(later).duels[id]))
            {
                Chat.SayInDuel(later.For(later.Random.One(watchers)), Gossip.Any(later, key));
            }
        });
    }

    private static void SendLink(Turn turn)
    {
        // The last one who has invited, and got nobody, goes home.
        Rooms.All(turn.World, DuelRooms.Kind).Where(room => !Rooms.Humans(turn.World, room).Any()).ToList()
            .ForEach(room => Rooms.Leave(turn, room, turn.World.Players.Find(room.Seated.First())!));

        // In the end a player is stronger than all bots, and could accept none of their invitations.
        var power = Power.Of(turn.Player);
        if (BotFor(turn, power, bot => DuelRules.AreMatched(Power.Of(bot), power)) is { } bot)
        {
            var free = Enumerable.Range(LowestNumber, HighestNumber - LowestNumber)
                .Where(number => DuelRooms.Find(turn, number) is null).ToArray();
            DuelRooms.SendLink(turn, bot,
                Rooms.Open(turn.For(bot), DuelRooms.Kind, DuelRooms.Rules.nEnterLimit, turn.Random.One(free)));
        }
    }

    private static Player? BotFor(Turn turn, int power, Func<Player, bool> fits) => Bots.Near(turn.World, power, 1, turn.Random,
        bot => Rooms.Of(turn.World, DuelRooms.Kind, bot) is null && fits(bot)).FirstOrDefault();

    // One step a second, so that people come one by one.
    private static void Tend(Turn turn, Room room)
    {
        var duel = DuelRooms.Of(turn, room);
        if (duel.watching.Count > 0 && turn.Now >= duel.until)
        {
            // Somebody didn't want to see the fight, or looks at its result for ever.
            duel.Forget(static _ => true);
            Rest(turn, room);
            DuelRooms.Tell(turn, room);
            return;
        }

        if (duel.waits > 0 && turn.Now - duel.waits >= PatienceOfPlayers)
        {
            DuelRooms.SendToBench(turn, room);
            return;
        }

        if (turn.Now < duel.rest || DuelRooms.IsFighting(turn, room))
        {
            return;
        }

        var fighters = room.seats.Take(DuelRooms.Fighters).ToList();
        var (missing, hasHuman) =
            (fighters.Count(static id => id == 0), fighters.Exists(id => turn.World.Players.Find(id) is { IsBot: false }));
        var bench = room.seats.Skip(DuelRooms.Fighters).Count(id => turn.World.Players.Find(id) is { IsBot: true }) < Watchers
            ? room.seats.IndexOf(0, DuelRooms.Fighters) : -1;

        // Two bots begin at once, so whoever wants to watch them comes before the second.
        if (missing > 0 && (hasHuman || missing == DuelRooms.Fighters || bench < 0))
        {
            Seat(turn, room, fighters.IndexOf(0));
        }
        else if (fighters.Select(turn.World.Players.Find)
            .FirstOrDefault(player => player is { IsBot: true } && !room.ready.Contains(player.Id)) is { } idle)
        {
            Rooms.SetReady(turn, room, idle, true);
        }
        else if (bench >= 0)
        {
            Seat(turn, room, bench);
        }
    }

    private static void Seat(Turn turn, Room room, int seat)
    {
        if (BotFor(turn, Power.Of(Rooms.Humans(turn.World, room).First()), static _ => true) is { } bot)
        {
            Rooms.Sit(turn, room, bot, seat);
        }
    }
}
