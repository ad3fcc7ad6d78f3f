using System.Diagnostics;
using System.Globalization;
using Battle;
using BattleTrials;
using Server;
using Shared;

// BattleTrials FILE [BATTLES]: lets the first army of a file fight each other one, many times over, from both sides.
if (args.Length == 0)
{
    Console.Error.WriteLine("usage: BattleTrials FILE [BATTLES]");
    return 1;
}

TableSide.Server = ServerTables.ReadSource;
var rules = BattleRules.Load();
var armies = ArmyFile.Read(File.ReadLines(args[0]));
var battles = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 2000;
Console.WriteLine($"{"",-44}  win %   seconds p5 / p50 / p95   casts   left");
foreach (var rival in armies.Skip(1))
{
    var (wins, casts, left) = (0, 0, 0);
    var rounds = new List<int>();
    var clock = Stopwatch.StartNew();
    for (var seed = 1; seed <= battles; seed++)
    {
        var own = seed % 2;
        var battle = new CardBattle(rules);
        armies[0].Join(battle, own);
        rival.Join(battle, 1 - own);
        battle.Start(seed);
        battle.Finish();
        wins += battle.RedWon == (own == 0) ? 1 : 0;
        casts += battle.Casts(0).Count + battle.Casts(1).Count;
        left += Enumerable.Range(1, armies[0].Warriors.Count).Count(place => !battle.IsDead((own * 10000) + place));
        rounds.Add(battle.Round);
    }

    rounds.Sort();
    int Seconds(int percent) => rounds[rounds.Count * percent / 100] / 4;
    Console.WriteLine($"{armies[0].Name + " - " + rival.Name,-44}  {100.0 * wins / battles,5:F1}   {Seconds(5),4} / {Seconds(50),3} / {Seconds(95),3}   {casts / (double)battles,13:F1}   {left / (double)battles,4:F1}   {clock.Elapsed.TotalMilliseconds / battles:F2} ms");
}

return 0;
