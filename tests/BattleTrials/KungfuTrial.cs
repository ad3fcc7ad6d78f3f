using Server;
using Shared;
using velmorprotocol;

namespace BattleTrials;

/// <summary>How drafted armies fare against the robots of the kungfu rooms, by theme and by the wins that they have.</summary>
internal static class KungfuTrial
{
    private const int Losses = 3;

    // The share of fights that a sensible player should win, by how many wins he has behind him.
    private static readonly double[] _wanted = [0.9, 0.85, 0.75, 0.68, 0.6, 0.55, 0.5, 0.45];

    /// <summary>The strengths with which the robots would be as hard as they should.</summary>
    public static void Calibrate(int drafts)
    {
        using var host = new Host(
            new ServerOptions { GamePort = 0, WebPort = 0, Seed = 1, Tables = ServerTables.ReadSource, Log = static _ => { } });
        host.World.Ask(turn =>
        {
            foreach (var group in CSVKungfuRobot.Instance().m_kItems.Values.GroupBy(static row => (row.iTheme, row.iWinCount)))
            {
                var (theme, robots, low, high) = (CSVKungfuTheme.Instance().GetItem(group.Key.iTheme)!, group.ToList(), 70, 230);
                while (high - low > 3)
                {
                    var strength = (low + high) / 2;
                    robots.ForEach(row => row.iStrength = strength);
                    (low, high) = Wins(turn, theme, robots, drafts) > _wanted[group.Key.iWinCount]
                        ? (strength, high)
                        : (low, strength);
                }

                Console.WriteLine($"{group.Key.iTheme} {group.Key.iWinCount} {(low + high) / 2}");
            }
        });
    }

    public static void Run(int drafts)
    {
        using var host = new Host(
            new ServerOptions { GamePort = 0, WebPort = 0, Seed = 1, Tables = ServerTables.ReadSource, Log = static _ => { } });
        host.World.Ask(turn =>
        {
            var robots = CSVKungfuRobot.Instance().m_kItems.Values.ToList();
            var steps = robots.Select(static row => row.iWinCount).Distinct().Order().ToList();
            Console.WriteLine(
                $"theme                  won % with {string.Join("  ", steps.Select(static wins => $"{wins,3}"))} wins   wins of a run");
            foreach (var theme in CSVKungfuTheme.Instance().m_kItems.Values)
            {
                var odds = steps.ConvertAll(wins =>
                    Wins(turn, theme, robots.FindAll(row => row.iWinCount == wins && row.iTheme == theme.id), drafts));
                Console.WriteLine(
                    $"{theme.id} {theme.strTitle,-30} {string.Join("  ", odds.Select(static share => $"{100 * share,3:F0}"))}        {Expected(odds),4:F1}");
            }
        });
    }

    private static double Wins(Turn turn, CSVKungfuTheme.Item theme, List<CSVKungfuRobot.Item> robots, int drafts)
    {
        var (player, bot) = (turn.World.Players.Bots.First(), turn.World.Players.Bots.Last());
        return Enumerable.Range(0, drafts).Average(number =>
        {
            var own = KungfuArmies.Of(turn.World, player, Draft(turn, theme), theme);
            var other = KungfuArmies.Of(turn.World, bot, robots[number % robots.Count], theme);
            return Fights.Foresee(turn, Fights.Set(turn, EBattleType.EBT_Kungfu, own, other)) ? 1.0 : 0;
        });
    }

    // Of those he is offered he takes the strongest, and leaves the troops as they are dealt.
    private static List<SimpleTroop> Draft(Turn turn, CSVKungfuTheme.Item theme)
    {
        var run = new KungfuRun { theme = theme.id };
        while (run.cards.Count < KungfuRuns.Settings.iWarriorNum)
        {
            run.cards.Add(KungfuDraft.Cards(turn, run)
                .MaxBy(static card => KungfuRules.Commander(new SimpleTroop { iChief = card }).Power));
        }

        while (run.weapons.Count < KungfuRuns.Settings.iWeaponNum)
        {
            run.weapons.Add(KungfuDraft.Weapons(turn, run)[0]);
        }

        return KungfuPlans.First(run, KungfuRules.TroopLimit(theme.iBonusType) ?? KungfuRules.Troops);
    }

    // A run ends with three losses, or when all its fights are fought.
    private static double Expected(List<double> odds)
    {
        var most = KungfuRuns.Settings.iMaxWin + 1;
        return From(0, 0);

        double From(int won, int lost)
        {
            if (lost == Losses || won + lost == most)
            {
                return 0;
            }

            var share = odds[Math.Min(won, odds.Count - 1)];
            return (share * (1 + From(won + 1, lost))) + ((1 - share) * From(won, lost + 1));
        }
    }
}
