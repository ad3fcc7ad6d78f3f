using System.Globalization;
using Battle;
using BattleTrials;
using Server;
using Shared;

// BattleTrials FILE [BATTLES]: lets each army of a file fight the first, many times over, from both sides.
if (args.Length == 0)
{
    Console.Error.WriteLine("usage: BattleTrials FILE [BATTLES]");
    return 1;
}

TableSide.Server = ServerTables.ReadSource;
var rules = BattleRules.Load();
var armies = ArmyFile.Read(File.ReadLines(args[0]));
var battles = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 2000;

// A thing's worth is by how many percent all values of the army must rise to win as often.
const float Yardstick = 4;
var oddsPerPercent = Try(armies[0].Stronger(1 + (Yardstick / 100))).Odds / Yardstick;
Console.WriteLine($"{"against " + armies[0].Name,-34} win %  worth %  to a holder   seconds p5 / p50 / p95   casts");
foreach (var army in armies.Skip(1))
{
    var (wins, odds, seconds, casts) = Try(army);
    var worth = odds / oddsPerPercent;
    var each = army.Holders > 0 ? $"{worth * army.Warriors.Count / army.Holders:F1}" : "";
    Console.WriteLine($"{army.Name,-34} {100 * wins,5:F1}  {worth,7:F1}  {each,11}   {seconds[battles / 20],10} / {seconds[battles / 2],3} / {seconds[battles * 19 / 20],3}   {casts,5:F1}");
}

return 0;

(double Wins, double Odds, int[] Seconds, double Casts) Try(TrialArmy army)
{
    var fought = Enumerable.Range(1, battles).AsParallel().Select(seed =>
    {
        var own = seed % 2;
        var battle = new CardBattle(rules);
        army.Join(battle, own);
        armies[0].Join(battle, 1 - own);
        battle.Start(seed);
        battle.Finish();
        return (Won: battle.RedWon == (own == 0), Seconds: battle.Round / battle.RoundsPerSecond, Casts: battle.Casts(0).Count + battle.Casts(1).Count);
    }).ToArray();
    var won = fought.Count(battle => battle.Won);
    return (won / (double)battles, Math.Log((won + 0.5) / (battles - won + 0.5)), [.. fought.Select(battle => battle.Seconds).Order()], fought.Average(battle => battle.Casts));
}
