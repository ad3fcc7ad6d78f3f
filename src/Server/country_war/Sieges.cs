using velmorprotocol;

namespace Server;

/// <summary>What a player did in a siege, and what it cost him.</summary>
internal readonly record struct SiegeDeed(int Lost, int Killed, int Broken);

/// <param name="Won">By the attackers.</param>
/// <param name="Deeds">By player id.</param>
internal sealed record SiegeOutcome(bool Won, int Wall, Dictionary<int, SiegeDeed> Deeds);

/// <summary>Decides sieges that nobody sees.</summary>
internal static class Sieges
{
    // A wall of so many times the attackers' strength is an even fight, and a tenth more on one side decides it.
    private const double EvenWall = 1.4;
    private const double Steepness = 12;

    // Measured with the battle library, teams of ten against cities of all sizes.
    private const double WeightOfWall = 1.1;
    private const double WeightOfGarrison = 0.36;

    /// <summary>As many attackers as make an even fight of a city that is fully manned.</summary>
    public static double Defence(int wall, double garrison) => wall > 0 ? wall / EvenWall : garrison;

    /// <summary>As many attackers as make an even fight where it is fought out, with the city's own soldiers on the wall.</summary>
    public static double EvenFight(int wall, double garrison) => (WeightOfWall * wall) + (WeightOfGarrison * garrison);

    /// <summary>By odds, from the strengths alone.</summary>
    public static SiegeOutcome Decide(CCBattleData siege, Random chance)
    {
        var (attackers, defenders) = (siege.fromCreatures ?? [], siege.tarCreatures ?? []);
        double attack = Math.Max(1, attackers.Sum(Strength));
        double garrison = defenders.Sum(Strength);
        var manned = 0.5 + (0.5 * Math.Min(1, garrison / attack));
        var defence = Math.Max(1, Defence(siege.chengfang, garrison) * (siege.chengfang > 0 ? manned : 1));
        var won = chance.NextDouble() * (1 + Math.Pow(defence / attack, Steepness)) < 1;
        var closeness = Math.Min(attack, defence) / Math.Max(attack, defence);

        var attackersLose = won ? 0.2 + (0.4 * closeness) : 0.6 + (0.3 * closeness);
        var defendersLose = won ? 0.9 : 0.5 * closeness;
        var broken = won ? siege.chengfang : (int)(siege.chengfang * 0.6 * closeness);
        Dictionary<int, SiegeDeed> deeds = [];
        Settle(attackers, attackersLose, defenders.Sum(man => man.bingli) * defendersLose, broken);
        Settle(defenders, defendersLose, attackers.Sum(man => man.bingli) * attackersLose, 0);
        return new SiegeOutcome(won, siege.chengfang - broken, deeds);

        double Strength(CCBattleCreature man) => man.bingli;

        // Everybody has a part in it by his strength.
        void Settle(List<CCBattleCreature> side, double lost, double killed, double wall)
        {
            var sum = Math.Max(1, side.Sum(Strength));
            foreach (var man in side.Where(man => man.playerId > 0))
            {
                var part = Strength(man) / sum;
                deeds[man.playerId] = new SiegeDeed((int)(man.bingli * lost), (int)(killed * part), (int)(wall * part));
            }
        }
    }
}
