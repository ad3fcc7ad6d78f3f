using velmorprotocol;

namespace Server;

/// <summary>A player, or one that the server plays itself.</summary>
internal sealed class Player(int id, Document document)
{
    public const int NoAvatar = -1;

    public int Id => id;

    /// <summary>The connection while the player is in the game.</summary>
    public Session? Session { get; set; }

    /// <summary>Name, avatar and ids, as everybody may see them.</summary>
    public SCDataUser User => document.Part(Start);

    /// <summary>The user record for reading only.</summary>
    public SCDataUser Face => document.Kept<SCDataUser>() ?? Start();

    public bool HasCharacter => Face.avatarmodel != NoAvatar;

    /// <summary>Bots belong to no account. A player whose user record was lost counts as one until his next login.</summary>
    public bool IsBot => Face is { uiUID: 0, avatarmodel: not NoAvatar };

    /// <summary>Where the player walks in the city; null for one who doesn't.</summary>
    public Place? Place { get; set; }

    /// <summary>Has paid something that the game still shows as his.</summary>
    public bool HasPaidUnseen { get; set; }

    /// <summary>A number that no other thing of this player has or had.</summary>
    public int NewGuid() => ++document.Part<Guids>().last;

    public T Part<T>(Func<T>? start = null)
        where T : class, new() => document.Part(start);

    public T Look<T>(Func<T>? start = null)
        where T : class, new() => document.Look(start);

    public bool Has<T>()
        where T : class, new() => document.Kept<T>() is not null;

    public void Remove<T>() => document.Remove<T>();

    private SCDataUser Start() => new() { uiPlayerID = id, avatarmodel = NoAvatar };

    private sealed class Guids
    {
        public int last;
    }
}

/// <summary>A point of a city map.</summary>
internal sealed record Place(int Map, float X, float Z)
{
    public float DistanceTo(Place other) => float.Hypot(other.X - X, other.Z - Z);
}
