/*
 * Prints what bot armies of rising power do to the cities of the world boss, then times how long
 * the map takes to catch up after a year. Attack fights one city at one power and returns a short
 * text, which Run joins into one line for each city. Both halves use the same host, the second by
 * moving its clock forward.
 */
using System.Diagnostics;
using Server;
using Shared;

namespace Benchmarks;

/// <summary>What armies do to the boss's cities in one attack, and what the map costs the server.</summary>
internal static class WorldBosses
{
    private static readonly int[] _powers = [3000, 8000, 15_000, 30_000, 50_000, 70_000, 100_000];

    /// <summary>
    /// How many bots of about the same power attack, to even out the luck of a single army.
    /// </summary>
    private const int Armies = 8;

    public static void Run()
    {
        using var host = new Host(new ServerOptions { GamePort = 0, WebPort = 0, Seed = 1, Log = _ => { } });
        host.World.Ask(static turn =>
        {
            // One of each strength.
            foreach (var city in CSVGlobalBossCity.Instance().m_kItems.Values.DistinctBy(static city => city.dCityHP))
            {
                Console.WriteLine(
                    $"  {city.strCityName,-14} {string.Join("  ", _powers.Select(power => Attack(turn, city, power)))}");
            }
        });

        var boss = WorldBoss.Mode;
        // Brings the map up to the present before the clock is moved, so that the timed Advance
        // below has just the skipped time to make up for.
        host.World.Ask(turn => boss.Advance(turn));
        host.World.Ask(turn => turn.World.Clock.Skip((366L * ServerClock.SecondsADay) + 1800));
        var watch = Stopwatch.StartNew();
        host.World.Ask(turn => boss.Advance(turn));
        Measure.Print("the map after a year", watch.Elapsed.TotalMilliseconds, 200, "ms");
    }

    private static string Attack(Turn turn, CSVGlobalBossCity.Item city, int power)
    {
        // Each bot gets a new BossMap, so no attack builds on the damage of another.
        var fights = Bots.Near(turn.World, power, Armies)
            .ConvertAll(bot => Fights.Run(turn, BossFights.Set(turn.For(bot), city, new BossMap())));
        // Four rounds count as a second: an average of 120 rounds is shown as 30 s. Power and
        // damage are shown in thousands.
        return $"{power / 1000}k: {fights.Average(static fight => fight.Damage) / 1000,6:N0}k in {fights.Average(static fight => fight.Info.iround) / 4,2:N0} s";
    }
}
