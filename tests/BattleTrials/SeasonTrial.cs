using Server;
using Shared;

namespace BattleTrials;

/// <summary>Seasons of the country war that no human takes part in, minute by minute.</summary>
internal static class SeasonTrial
{
    private const double Hopeless = 0.2;

    public static void Run(int seasons)
    {
        using var host = new Host(new ServerOptions { GamePort = 0, WebPort = 0, Seed = 1, Log = static _ => { } });
        var (winners, changes, falls, odds) =
            (new int[CountryWarRules.LastCountry + 1], new List<int>(), new List<int>(), new List<double>());
        var robbed = 0;

        // Halfway through a minute: at its end the teams that were formed in it are gone.
        host.World.Ask(static turn =>
            turn.World.Clock.Skip(CountryWar.Mode.CalendarOf(turn.World).Next(CountryWar.War, turn.Now)!.Value - turn.Now + 30));
        for (var season = 0; season < seasons; season++)
        {
            HashSet<int> fallen = [];
            for (var minute = 0; minute < 60; minute++)
            {
                host.World.Ask(turn =>
                {
                    var cycle = CountryWar.Mode.Advance(turn);
                    var war = new Theatre(turn, cycle);
                    if (war.Phase == CountryWar.War)
                    {
                        odds.AddRange(cycle.state.teams.Values.Where(team => team.leaves > turn.Now)
                            .Select(team => Conquests.Odds(war, team)));
                        falls.AddRange(Enumerable.Range(1, CountryWarRules.LastCountry)
                            .Where(country => !war.CitiesOf(country).Any() && fallen.Add(country)).Select(_ => minute));
                    }
                    else if (war.Phase == CountryWar.End && cycle.state.changes.Count > 0 && minute == 50)
                    {
                        winners[cycle.state.winner]++;
                        changes.Add(cycle.state.changes.Count);
                        robbed += cycle.state.changes.Count(static change => change.cityToFaction == CountryWarRules.Robbers);
                    }

                    turn.World.Clock.Skip(60);
                });
            }
        }

        Console.WriteLine($"won by the countries: {string.Join(", ", winners.Skip(1))}");
        Console.WriteLine(
            $"cities that change hands in a season: {changes.Min()} to {changes.Max()}, {changes.Average():F0} on average");
        Console.WriteLine($"cities that robbers take: {robbed}");
        Console.WriteLine($"countries that fall: {falls.Count}, in the minutes {string.Join(' ', falls.Order())}");
        Console.WriteLine(
            $"teams: {odds.Count}, of which {100 * odds.Average(static one => one is > Hopeless and < 1 - Hopeless ? 1.0 : 0):F0} % have an open fight before them; {100 * odds.Average():F0} % win");
    }
}
