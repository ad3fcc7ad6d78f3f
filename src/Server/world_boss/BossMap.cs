using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The cities of one hour, and what happened to them.</summary>
internal sealed class BossMap
{
    public Dictionary<int, BossCity> cities = [];

    /// <summary>Who has opened the map and may still look at it.</summary>
    public SortedSet<int> watchers = [];

    /// <summary>Oldest first.</summary>
    public List<GameEvent> reports = [];

    /// <summary>What was said on the map's own channel.</summary>
    public List<ChatMsg> lines = [];

    public int Held => CSVGlobalBossCity.Instance().m_kItems.Values.Count(row => row.Counts && IsHeld(row.id));

    /// <summary>A city that came into the tables after the hour had begun stays shut.</summary>
    public BossCity Of(int city)
    {
        cities.TryAdd(city, new BossCity());
        return cities[city];
    }

    public bool IsHeld(int city) => cities.GetValueOrDefault(city)?.State == CSVGlobalBossCity.Held;
}

/// <summary>
/// The armies of the bots wear a city down evenly, so that it falls at its time; what players do makes that earlier. What is
/// left of it follows from the time alone, and nothing runs in between.
/// </summary>
internal sealed class BossCity
{
    /// <summary>When it could first be attacked; 0 before.</summary>
    public long opened;

    /// <summary>When it falls if no player lifts a hand.</summary>
    public long end;

    /// <summary>When it was taken; 0 before.</summary>
    public long fell;

    /// <summary>The bot who does most here, and his share of what the bots do, in percent.</summary>
    public int hero;
    public int share;

    /// <summary>What the players did to it, by player.</summary>
    public Dictionary<int, long> damage = [];

    public int State => fell > 0 ? CSVGlobalBossCity.Held : opened > 0 ? CSVGlobalBossCity.Open : CSVGlobalBossCity.Locked;

    /// <summary>The hit points that the bots have taken so far.</summary>
    public double Worn(double whole, long now) =>
        opened == 0 ? 0 : whole * Math.Clamp((double)((fell > 0 ? fell : now) - opened) / (end - opened), 0, 1);

    public double Left(double whole, long now) => fell > 0 ? 0 : Math.Max(0, whole - Worn(whole, now) - damage.Values.Sum());

    /// <summary>When nothing will be left of it.</summary>
    public long FallsAt(double whole) => end - (long)((end - opened) * Math.Min(1, damage.Values.Sum() / whole));
}
