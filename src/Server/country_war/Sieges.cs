using velmorprotocol;

namespace Server;

/// <summary>What a player did in a siege, and what it cost him.</summary>
internal readonly record struct SiegeDeed(int Lost, int Killed, int Broken);

/// <param name="Won">By the attackers.</param>
/// <param name="Deeds">By player id.</param>
internal sealed record SiegeOutcome(bool Won, int Wall, Dictionary<int, SiegeDeed> Deeds);

/// <summary>Decides sieges that nobody sees, as often for each side as if they were fought out.</summary>
internal static class Sieges
{
    // Fitted to thousands of fought sieges of all sizes: "BattleTrials sieges" compares the odds with them.
    private const double Steepness = 5.7;
    private const double Scale = 0.59;
    private const double PowerOfWall = 0.33;
    private const double PowerOfGarrison = 0.7;

    // An army is divided as usual when a soldier's troop is a fifth of it. In a larger one fewer fall out of the fight one by one.
    private const double UsualShare = 0.2;
    private const double WorthOfSize = 0.5;

    // How much of an engine's bonus its army gains: the engine does only a part of the work.
    private const double WorthOfEngine = 0.45;

    // The defenders whom an attacker fells on average, whether he wins or not.
    private const double FelledByEach = 0.24;

    // What a soldier counts for, by arm. All engines are worth bringing; from the wall it is archers who do the harm.
    private static readonly double[] _attack = [0.9, 1.05, 1.1];
    private static readonly double[] _defence = [0.05, 2.7, 0.25];

    public static double Attack(int arm, int troops) => _attack[arm % _attack.Length] * troops;

    public static double Defence(int arm, int troops) => _defence[arm % _defence.Length] * troops;

    /// <summary>The attack that makes an even fight.</summary>
    public static double EvenFight(int wall, double defence) =>
        Scale * Math.Pow(wall, PowerOfWall) * Math.Pow(defence, PowerOfGarrison);

    /// <summary>How likely the attackers are to win.</summary>
    public static double Odds(CCBattleData siege) => 1 / (1 + Math.Exp(-Steepness * Lead(siege)));

    /// <summary>By odds, from the strengths alone.</summary>
    public static SiegeOutcome Decide(CCBattleData siege, Random chance)
    {
        var (attackers, defenders, lead) = (siege.fromCreatures ?? [], siege.tarCreatures ?? [], Lead(siege));
        var won = chance.NextDouble() < Odds(siege);

        // Nobody leaves a siege that is lost. Before a strong wall the attackers fall early, and it hardly suffers.
        var attackersLose = won ? Math.Clamp(0.7 - (0.5 * lead), 0.1, 0.7) : 0.9;
        double garrison = defenders.Sum(static man => man.bingli);
        var felled = Math.Min(garrison, attackers.Sum(static man => man.bingli) * FelledByEach);
        var broken = won ? siege.chengfang : (int)(siege.chengfang * Math.Clamp(0.62 + (0.72 * lead), 0.05, 0.9));
        Dictionary<int, SiegeDeed> deeds = [];
        Settle(attackers, attackersLose, felled, broken);
        Settle(defenders, felled / Math.Max(1, garrison), attackers.Sum(static man => man.bingli) * attackersLose, 0);
        return new SiegeOutcome(won, siege.chengfang - broken, deeds);

        // Everybody has a part in it by his strength.
        void Settle(List<CCBattleCreature> side, double lost, double killed, double wall)
        {
            double sum = Math.Max(1, side.Sum(static man => man.bingli));
            foreach (var man in side.Where(static man => man.playerId > 0))
            {
                var part = man.bingli / sum;
                deeds[man.playerId] = new SiegeDeed((int)(man.bingli * lost), (int)(killed * part), (int)(wall * part));
            }
        }
    }

    /// <summary>The attackers' lead over an even fight, as a logarithm.</summary>
    private static double Lead(CCBattleData siege)
    {
        var men = siege.fromCreatures ?? [];
        var troops = Math.Max(1, men.Sum(static man => (double)man.bingli));
        var size = Math.Max(0, men.Sum(man => Math.Pow(man.bingli / troops, 2)) - UsualShare);
        var attack = men.Sum(man => Attack(man.miliType, man.bingli)
                * (1 + (WorthOfEngine * (siege.qixieEnhance?.ElementAtOrDefault(man.miliType) ?? 0) / 100)))
            * Math.Exp(WorthOfSize * size);
        var even = EvenFight(siege.chengfang, siege.tarCreatures?.Sum(static man => Defence(man.miliType, man.bingli)) ?? 0);
        return Math.Log(Math.Max(1, attack) / Math.Max(1, even));
    }
}
