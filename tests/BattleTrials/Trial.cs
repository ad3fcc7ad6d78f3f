using Battle;

namespace BattleTrials;

/// <summary>What came of many battles, as the first army of each pair sees it.</summary>
internal sealed class Trial
{
    private readonly (bool Won, int Seconds, int Casts, int Stars)[] _battles;

    /// <summary>Fights each pair once, from the red and the blue side in turn.</summary>
    public Trial(RuleSet rules, IEnumerable<(TrialArmy Own, TrialArmy Enemy)> pairs) =>
        _battles = [.. pairs.ToList().Index().AsParallel().Select(pair =>
        {
            var (seed, side) = (pair.Index + 1, pair.Index % 2);
            var battle = new CardBattle(rules);
            pair.Item.Own.Join(battle, side);
            pair.Item.Enemy.Join(battle, 1 - side);
            battle.Start(seed);
            battle.Finish();
            return (Won: battle.RedWon == (side == 0), Seconds: battle.Round / battle.RoundsPerSecond,
                Casts: battle.Casts(0).Count + battle.Casts(1).Count,
                Stars: side == 0 ? battle.Stars().Stars + battle.ExtraStar(clear: false) : 0);
        }).OrderBy(battle => battle.Seconds)];

    public double Wins => Share(battle => battle.Won);

    /// <summary>Grows evenly with strength, where the share of wins flattens out.</summary>
    public double Odds => Math.Log(((Wins * _battles.Length) + 0.5) / (((1 - Wins) * _battles.Length) + 0.5));

    public double Casts => _battles.Average(battle => battle.Casts);

    public string Lengths => $"{Seconds(5),3} / {Seconds(50),3} / {Seconds(95),3}";

    /// <summary>Armies thrown together from the game's generals, each against another of its power.</summary>
    public static Trial OfEquals(RuleSet rules, int bestQuality, int battles)
    {
        var random = new Random(bestQuality);
        return new(rules, Enumerable.Range(0, battles).Select(_ => GameArmies.Draw(random, bestQuality))
            .Select(own => (own, GameArmies.Draw(random, bestQuality).WithPower(own.Power))));
    }

    /// <summary>The length that this percentage of the battles stays below.</summary>
    public int Seconds(int percent) => _battles[_battles.Length * percent / 100].Seconds;

    /// <summary>
    /// The share of battles with at least this many stars. Only red gets any, and the army is red in every second battle.
    /// </summary>
    public double Starred(int stars) => 2 * Share(battle => battle.Stars >= stars);

    public double Lasting(int least, int most) => Share(battle => battle.Seconds >= least && battle.Seconds <= most);

    private double Share(Func<(bool Won, int Seconds, int Casts, int Stars), bool> counts) =>
        _battles.Count(counts) / (double)_battles.Length;
}
