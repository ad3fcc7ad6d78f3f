using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A war on the map of twelve buildings, as it is kept. What moves it is <see cref="WarField"/>.</summary>
internal sealed class WarMap
{
    /// <summary>Red, then blue.</summary>
    public List<WarSide> sides = [];

    /// <summary>The buildings in the order of their numbers.</summary>
    public List<WarPlace> places = [];

    public List<WarFighter> fighters = [];
    public List<WarDuel> duels = [];

    /// <summary>What happened, oldest first.</summary>
    public List<GuildWarBattleFeed> feed = [];

    /// <summary>The battle's first second, and the one in which it is over.</summary>
    public long begins;
    public long ends;

    /// <summary>The power of all members of both guilds, by which the contribution is paid.</summary>
    public long stake;

    public bool isOver;

    /// <summary>Something has happened that those who look on haven't been told.</summary>
    public bool isUntold;

    /// <summary>
    /// The humans whose game is on the map, with the time when they came; 0 for a player who has left and still fights there.
    /// </summary>
    public Dictionary<int, long> watchers = [];

    /// <summary>By player, the building that he has looked at last: he hears who comes and goes there.</summary>
    public Dictionary<int, int> views = [];

    /// <summary>Where the random numbers go on.</summary>
    public int seed;

    public WarFighter? Find(int player) => fighters.Find(fighter => fighter.id == player);

    public WarPlace At(int building) => places[building - 1];

    public int SideOf(int id) => sides.FindIndex(side => side.id == id);
}

/// <summary>A guild or a room.</summary>
internal sealed class WarSide
{
    public int id;
    public string? name;
    public int master;
    public int power;

    /// <summary>Without what the buildings that it holds have brought since they were taken.</summary>
    public int score;

    /// <summary>The building that the leader wants everybody at, and since when.</summary>
    public int focus;
    public long focusSince;
    public int commands;
}

internal sealed class WarPlace
{
    /// <summary>The number of a side.</summary>
    public int owner;
    public long since;

    /// <summary>What its conquerors have still to do, as of a time, and how much they do in a second.</summary>
    public int left;
    public long leftAt;
    public int speed;
}

internal sealed class WarFighter
{
    public int id;
    public int side;
    public int power;
    public bool isHuman;

    public player_state state;

    /// <summary>The same building for somebody who is there, else the ends of the road that he walks.</summary>
    public int from;
    public int to;

    /// <summary>Where he came from to the building he fights for, and the buildings that he still wants to reach.</summary>
    public int back;
    public List<int>? path;

    /// <summary>When his state ends; 0 for one that lasts.</summary>
    public long until;

    /// <summary>When a bot looks round again.</summary>
    public long thinks;

    /// <summary>The other one of his fight.</summary>
    public int target;

    public int wins;
    public int streak;
    public int fatigue;
    public int title;

    /// <summary>Battles that he has used up, and those that he has bought.</summary>
    public int used;
    public int bought;

    /// <summary>The contribution that he has earned in this battle.</summary>
    public int earned;

    /// <summary>Whoever has only lost has fought all the same; whoever only stood about hasn't.</summary>
    public bool HasFought => used > 0 || earned > 0;

    public bool IsAt(int building) => from == building && to == building;

    public bool Stands => state == player_state.STATE_IDLE && from == to;
}

/// <summary>Two who fight at a building.</summary>
internal sealed class WarDuel
{
    public int attacker;
    public int defender;
    public int place;
    public long since;
    public long until;

    /// <summary>Known from the start, and told at the end.</summary>
    public int winner;

    /// <summary>The battle's record, if it was fought out, and how many seconds it takes.</summary>
    public string? record;
    public int seconds;

    /// <summary>The humans whose game shows it, with the time of its beginning for them.</summary>
    public Dictionary<int, long> seen = [];
}
