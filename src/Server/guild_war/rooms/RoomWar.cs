using Shared;

namespace Server;

/// <summary>All wars between rooms that are being fought, and those who were sent away from one.</summary>
internal sealed class RoomWarBook
{
    public List<RoomWar> wars = [];

    /// <summary>The last number given to a side: a later war never reuses one.</summary>
    public int last;

    /// <summary>Until when somebody can't look for opponents.</summary>
    public Dictionary<int, long> banned = [];
}

/// <summary>A war between two rooms. It outlives a stop.</summary>
internal sealed class RoomWar
{
    public int id;
    public long opens;

    /// <summary>Everything up to this second has happened.</summary>
    public long reached;

    /// <summary>The stage of which the players have heard.</summary>
    public guild_war_stage told;

    public WarMap map = new();

    /// <summary>When each human on the map last gave an order, and those who have been warned since.</summary>
    public Dictionary<int, long> acted = [];
    public SortedSet<int> warned = [];

    /// <summary>Those who did nothing for too long. Their side goes on without them.</summary>
    public SortedSet<int> dismissed = [];

    public bool Has(int player) => !dismissed.Contains(player) && map.Find(player) is not null;
}
