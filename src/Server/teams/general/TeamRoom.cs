namespace Server;

/// <summary>What a team of three keeps with its room.</summary>
internal sealed class TeamRoom(Room room)
{
    /// <summary>The kind of <see cref="Server.Room"/>.</summary>
    public const string Kind = "general";

    public const int Seats = 3;

    private enum Note
    {
        Captain,
        Level,
        LeastPower,
        IsHidden,
        IsInField,
        Ends,
    }

    public Room Room => room;

    /// <summary>Who founded it; after him the next human.</summary>
    public int Captain
    {
        get => this[Note.Captain];
        set => this[Note.Captain] = value;
    }

    public int Level => this[Note.Level];

    public int LeastPower => this[Note.LeastPower];

    public bool IsHidden
    {
        get => this[Note.IsHidden] != 0;
        set => this[Note.IsHidden] = value ? 1 : 0;
    }

    /// <summary>The members arrange their troops, and the battle begins when all are ready.</summary>
    public bool IsInField
    {
        get => this[Note.IsInField] != 0;
        set => this[Note.IsInField] = value ? 1 : 0;
    }

    /// <summary>When it ends by itself, so that nobody waits for somebody who has gone to bed.</summary>
    public long Ends
    {
        get => this[Note.Ends];
        set => this[Note.Ends] = (int)value;
    }

    private int this[Note note]
    {
        get => room.notes[(int)note];
        set => room.notes[(int)note] = value;
    }

    public static TeamRoom Open(Turn founder, int level, int leastPower, long ends)
    {
        int[] notes = [founder.Player.Id, level, leastPower, 0, 0, (int)ends];
        var room = Rooms.Open(founder, Kind, Seats, notes);
        room.leastPower = leastPower;
        return new(room);
    }

    public static TeamRoom? Of(World world, Player player) => Rooms.Of(world, Kind, player) is { } room ? new(room) : null;

    public static TeamRoom? Find(World world, int id) => All(world).FirstOrDefault(team => team.Room.id == id);

    public static IEnumerable<TeamRoom> All(World world) => Rooms.All(world, Kind).Select(static room => new TeamRoom(room));

    public List<Player> Humans(World world) => [.. Rooms.Humans(world, room)];

    /// <summary>Where a player can sit: on a free seat, else on that of a sellsword, who makes way.</summary>
    public int? SeatFor(World world, int? wanted = null)
    {
        var places = Enumerable.Range(0, Seats).Where(seat => IsOpen(world, seat)).OrderBy(seat => room.seats[seat] != 0);
        return wanted is { } seat && IsOpen(world, seat) ? seat : places.Select(static place => (int?)place).FirstOrDefault();
    }

    private bool IsOpen(World world, int seat) =>
        seat is >= 0 and < Seats && room.seats[seat] != Captain
        && world.Players.Find(room.seats[seat]) is null or { IsBot: true };
}
