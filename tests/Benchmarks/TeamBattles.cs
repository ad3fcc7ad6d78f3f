/*
 * Prints a table with one line for each bandit camp, showing how teams of bots fare against it.
 * Each camp is fought at its own power and at a quarter more, and the columns for seconds, stars
 * and cost come from the first of these. Fight runs the battles for one camp and one power and
 * returns their averages. All of it happens within a single turn of the host's world.
 */
using Server;
using Shared;

namespace Benchmarks;

/// <summary>
/// Teams of three bots against each camp of the bandits:
/// how often those of its power win, how long it takes, and what it costs the server.
/// </summary>
internal static class TeamBattles
{
    private const int Battles = 60;
    private const double Stronger = 1.25;

    public static void Run()
    {
        using var host =
            new Host(new ServerOptions { GamePort = 0, WebPort = 0, Seed = 1, Tables = ServerTables.Read, Log = _ => { } });
        host.World.Ask(static turn =>
        {
            Console.WriteLine("camp        power   won   won with a quarter more   seconds   stars   ms a battle");
            foreach (var camp in CSVBanditLevel.Instance().m_kItems.Values)
            {
                // The cast cuts off any fraction: a camp of 8,000 meets teams of 10,000, one of
                // 4,001 teams of 5,001.
                var (even, strong) = (Fight(turn, camp, camp.nZhanli), Fight(turn, camp, (int)(camp.nZhanli * Stronger)));
                Console.WriteLine(
                    $"{camp.nTheme,2}.{camp.nIndex}      {camp.nZhanli,7}  {even.Won,4:P0}   {strong.Won,22:P0}   {even.Seconds,7:F0}   {even.Stars,5:F1}   {even.Milliseconds,11:F1}");
            }
        });
    }

    private static (double Won, double Seconds, double Stars, double Milliseconds) Fight(
        Turn turn, CSVBanditLevel.Item camp, int power)
    {
        // The twelve bots are looked up once, before the clock starts, so finding them isn't part
        // of the cost.
        var (level, bots) = (CSVLevel.Instance().GetItem(camp.nLevel)!, Bots.Near(turn.World, power, 12));
        var clock = System.Diagnostics.Stopwatch.StartNew();
        List<Fight> fights = [];
        for (var battle = 0; battle < Battles; battle++)
        {
            // GetItems draws with repetition, so one bot can fill more than one seat of a team.
            var side = Armies.Together([.. turn.Random.GetItems(bots.ToArray(), TeamRoom.Seats)
                .Select(bot => Armies.Of(turn.World, bot, EBattleType.EBT_Bandit))]);
            fights.Add(Fights.Run(turn, Fights.Set(turn, EBattleType.EBT_Bandit, side, Bandits.Enemies(level)), level.id));
        }

        // A win counts 1 and a loss 0, so 45 wins in 60 give 0.75, printed as 75 %. Stars and
        // seconds are averaged over lost battles too. The milliseconds include making both armies
        // as well as the fight.
        return (fights.Average(static fight => fight.Won ? 1 : 0),
            fights.Average(static fight => (double)fight.Info.iround / BanditRules.RoundsASecond),
            fights.Average(static fight => fight.Stars), clock.Elapsed.TotalMilliseconds / Battles);
    }
}
