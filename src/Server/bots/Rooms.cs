namespace Server;

/// <summary>Seats for a team or a duel. It ends with its last human, and at a stop.</summary>
internal sealed class Room
{
    /// <summary>No other room has or had it.</summary>
    public int id;

    public string kind = "";

    /// <summary>Player ids; 0 where a seat is free.</summary>
    public List<int> seats = [];

    public HashSet<int> ready = [];

    /// <summary>Whatever the feature wants to keep with the room.</summary>
    public List<int> notes = [];

    /// <summary>No bot of less power comes by itself.</summary>
    public int leastPower;

    /// <summary>Players who were sent away; they don't come back by themselves.</summary>
    public HashSet<int> sentAway = [];

    /// <summary>Bots are on their way to the free seats.</summary>
    public bool fills;

    public IEnumerable<int> Seated => seats.Where(player => player != 0);

    public bool IsFull => !seats.Contains(0);

    public bool AllAreReady => IsFull && seats.TrueForAll(ready.Contains);
}

/// <summary>The rooms of all kinds, and the bots who take seats in them: one by one, soon, and ready at once.</summary>
internal static class Rooms
{
    private const string BotComes = "room.bot";

    public static void Register(Routes routes)
    {
        routes.AtStart(turn => Standing(turn.World).Clear());
        routes.AtLeaving(turn => Standing(turn.World).FindAll(room => room.seats.Contains(turn.Player.Id))
            .ForEach(room => Leave(turn, room, turn.Player)));
        routes.OnTimer(BotComes, (turn, numbers) => SeatBot(turn, numbers[0]));
    }

    public static IEnumerable<Room> All(World world, string kind) => Standing(world).Where(room => room.kind == kind);

    public static Room? Of(World world, string kind, Player player) =>
        All(world, kind).FirstOrDefault(room => room.seats.Contains(player.Id));

    /// <summary>Opens a room with the turn's player in its first seat.</summary>
    public static Room Open(Turn turn, string kind, int seats, params int[] notes)
    {
        var room = Prepare(turn, kind, seats, notes);
        Sit(turn, room, turn.Player);
        return room;
    }

    /// <summary>Opens a room in which somebody must sit down at once.</summary>
    public static Room Prepare(Turn turn, string kind, int seats, params int[] notes)
    {
        var room = new Room { id = ++Kept(turn.World).last, kind = kind, seats = [.. new int[seats]], notes = [.. notes] };
        Standing(turn.World).Add(room);
        return room;
    }

    /// <summary>Seats a player, on the first free seat unless he names one.</summary>
    public static void Sit(Turn turn, Room room, Player player, int? seat = null)
    {
        var place = seat ?? room.seats.IndexOf(0);
        Refusal.Unless(Of(turn.World, room.kind, player) is null, "Refused_Seated");
        Refusal.Unless(place >= 0 && place < room.seats.Count && room.seats[place] == 0, "Refused_SeatTaken");
        room.seats[place] = player.Id;
        SetReady(turn, room, player, player.IsBot);
    }

    public static void SetReady(Turn turn, Room room, Player player, bool isReady)
    {
        Refusal.Unless(room.seats.Contains(player.Id), Refusal.NotAllowed);
        _ = isReady ? room.ready.Add(player.Id) : room.ready.Remove(player.Id);
        Tell(turn, room);
    }

    public static void Leave(Turn turn, Room room, Player player)
    {
        room.seats = room.seats.ConvertAll(seated => seated == player.Id ? 0 : seated);
        room.ready.Remove(player.Id);
        if (!Humans(turn.World, room).Any())
        {
            Close(turn, room);
        }

        Tell(turn, room);
    }

    /// <summary>Ends a room without telling anybody, as when its battle begins.</summary>
    public static void Close(Turn turn, Room room) => Standing(turn.World).Remove(room);

    /// <summary>Has bots of about the first human's power take the free seats.</summary>
    public static void Fill(Turn turn, Room room)
    {
        if (!room.fills)
        {
            room.fills = true;
            turn.Later(SecondsToCome(turn), BotComes, room.id);
        }
    }

    /// <summary>How long a bot takes to come to a room.</summary>
    public static int SecondsToCome(Turn turn) => turn.Random.Next(1, 4);

    public static IEnumerable<Player> Humans(World world, Room room) =>
        room.Seated.Select(world.Players.Find).OfType<Player>().Where(player => !player.IsBot);

    private static void SeatBot(Turn turn, int id)
    {
        var world = turn.World;
        if (Standing(world).Find(room => room.id == id) is not { } room)
        {
            return;
        }

        room.fills = false;
        var power = Humans(world, room).Select(Power.Of).FirstOrDefault();
        if (!room.IsFull && Bots.Near(world, power, 1, turn.Random, MayCome) is [var comer])
        {
            Sit(turn, room, comer);
            if (!room.IsFull)
            {
                Fill(turn, room);
            }
        }

        bool MayCome(Player bot) =>
            Power.Of(bot) >= room.leastPower && !room.sentAway.Contains(bot.Id) && Of(world, room.kind, bot) is null;
    }

    private static void Tell(Turn turn, Room room) => turn.World.Routes.RoomKinds[room.kind](turn, room);

    private static List<Room> Standing(World world) => Kept(world).rooms;

    private static OpenRooms Kept(World world) => world.Documents.Get("rooms").Part<OpenRooms>();

    private sealed class OpenRooms
    {
        public List<Room> rooms = [];
        public int last;
    }
}
