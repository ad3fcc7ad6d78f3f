using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Brings the countries with their cities and people into a new season.</summary>
internal static class Muster
{
    // What is left of a weak country's walls.
    private const double WeakWall = 0.6;

    private const int SeasonsOfADay = 24;

    /// <param name="last">The season before, from which humans come back.</param>
    public static void Begin(Turn turn, Cycle<WarState> cycle, WarState? last)
    {
        var (state, war) = (cycle.state, new Theatre(turn, cycle));
        (state.flags, state.careers) = (last?.flags ?? [], last?.careers ?? []);
        state.weak = WeakIn(cycle.number!.Value);
        foreach (var row in CSVCupCountryFaction.Instance().m_kItems.Values)
        {
            state.countries[row.id] = new Country();
        }

        foreach (var row in CSVCupCountryCitys.Instance().m_kItems.Values)
        {
            var wall = (int)(row.nCfInit * (row.nFaction == state.weak ? WeakWall : 1));
            state.cities[row.id] = new CCCity { csvID = row.id, faction = row.nFaction, chengfang = wall };
            state.breaches[row.id] = row.nCfMax - row.nCfInit;
        }

        var places = new Dictionary<int, int>();
        foreach (var bot in turn.World.Players.Bots)
        {
            var country = CountryOf(turn.World, bot);
            var cities = war.CitiesOf(country).ToList();
            var place = places[country] = places.GetValueOrDefault(country) + 1;
            var soldier = state.soldiers[bot.Id] =
                new Soldier { id = bot.Id, country = country, city = cities[place % cities.Count].csvID };
            soldier.troops = war.MostTroops(soldier);
        }

        foreach (var id in last?.watchers ?? [])
        {
            if (turn.World.Players.Find(id) is { Session: not null } player)
            {
                Enlist(war, player);
                state.watchers.Add(id);
                if (last!.present.Contains(id))
                {
                    state.present.Add(id);
                }
            }
        }
    }

    /// <summary>
    /// The countries take turns, and each hour has a different one than the day before, since people play at the same hour.
    /// </summary>
    public static int WeakIn(long season) => 1 + (int)((season + (season / SeasonsOfADay)) % CountryWarRules.LastCountry);

    /// <summary>Takes a human into the season: at a border of his country, if it still has one.</summary>
    public static Soldier Enlist(Theatre war, Player player) => Enlist(war, player, CountryOf(war.Turn.World, player));

    public static Soldier Enlist(Theatre war, Player player, int country)
    {
        var border = war.CitiesOf(country).OrderByDescending(city => war.Neighbours(city).Any(next => next.faction != country))
            .FirstOrDefault();

        // Nobody is called away from the map as soon as he has come.
        var own = new Warlord { resources = [.. CountryWar.Rules.nInitRes], defended = war.Now };
        var soldier = war.State.soldiers[player.Id] =
            new Soldier { id = player.Id, country = country, city = border?.csvID ?? 0, own = own };
        soldier.troops = war.MostTroops(soldier);
        return soldier;
    }

    public static int CountryOf(World world, Player player) =>
        CSVCupCountryServers.Instance().OfSeason(CountryWar.Season).GetValueOrDefault(Bots.HomeServer(world, player))?.nFaction
        ?? 1;
}
