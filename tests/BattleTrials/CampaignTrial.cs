using Battle;
using Shared;

namespace BattleTrials;

/// <summary>A campaign level against the armies that players are expected to bring to it.</summary>
internal sealed class CampaignTrial
{
    private const int LevelsOfAChapter = 12;

    // Commanders that a player has at the first levels; from there on five.
    private static readonly int[] _commanders = [1, 2, 3, 3, 4, 4, 4];

    // Two ordinary line-ups, by arm.
    private static readonly int[][] _lineUps = [[0, 1, 2, 0, 1], [2, 0, 1, 2, 0]];

    private readonly RuleSet _rules;
    private readonly TrialArmy _enemy;
    private readonly TrialArmy[] _players;

    public CampaignTrial(RuleSet rules, CSVLevel.Item level, int battles)
    {
        (_rules, _enemy, Level) = (rules, GameArmies.Of(level), level);
        var random = new Random(level.id);
        var firsts = CSVFirstCard.Instance().m_kItems.Values.Select(offer => CSVCard.Instance().GetItem(offer.nCardID)!).ToArray();
        var common = GameArmies.Generals().Where(card => card.nQuality is >= 2 and <= 4).ToLookup(card => card.nMiliType);
        var count = level.nSectionID < _commanders.Length ? _commanders[level.nSectionID] : 5;
        _players = [.. Enumerable.Range(0, battles).Select(battle => GameArmies.Of(Generals(battle / 2), level.nSectionID + 1).WithPower(level.nStandardZhanli))];

        // The first level is fought by the general that the player has just chosen.
        CSVCard.Item[] Generals(int player) => count == 1
            ? [firsts[player % firsts.Length]]
            : [.. _lineUps[player % _lineUps.Length].Take(count).Select(arm => common[arm].ElementAt(random.Next(common[arm].Count())))];
    }

    public CSVLevel.Item Level { get; }

    public bool EndsAChapter => Level.nSectionID % LevelsOfAChapter == LevelsOfAChapter - 1;

    /// <summary>The share of fights that the expected army shall win. A chapter has a test in its middle and a person at its end.</summary>
    public double Aim => Level.nSectionID < 2 ? 0.995 : EndsAChapter ? 0.75 : Level.nSectionID % LevelsOfAChapter == 5 ? 0.85 : 0.98 - (0.005 * (Level.nSectionID % LevelsOfAChapter));

    public static IEnumerable<CampaignTrial> All(RuleSet rules, int battles) =>
        CSVLevel.Instance().m_kItems.Values.Where(level => level.nType == (int)EGuanQiaType.GQ_Normal).Select(level => new CampaignTrial(rules, level, battles));

    public Trial Fight(float ownShare = 1, float enemyShare = 1)
    {
        var enemy = _enemy.Stronger(enemyShare);
        return new Trial(_rules, _players.Select(own => (own.Stronger(ownShare), enemy)));
    }

    /// <summary>By what the enemies' values must be multiplied for the level to be as hard as it shall be.</summary>
    public float Correction()
    {
        var (low, high) = (0.4f, 2f);
        while (high - low > 0.01f)
        {
            var middle = (low + high) / 2;
            (low, high) = Fight(enemyShare: middle).Wins >= Aim ? (middle, high) : (low, middle);
        }

        return low;
    }
}
