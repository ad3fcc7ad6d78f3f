using Battle;
using Shared;
using static Shared.EGuanQiaType;

namespace BattleTrials;

/// <summary>A level of the campaigns or challenges against the armies that players are expected to bring to it.</summary>
internal sealed class CampaignTrial
{
    // From each of these powers on, players have generals of the next quality.
    private static readonly int[] _powersOfBetterGenerals = [12_000, 30_000];

    // How many commanders a player has at each of the first levels; later he has five.
    private static readonly int[] _commanders = [1, 2, 3, 3, 4, 4, 4];

    // Two ordinary line-ups, by arm.
    private static readonly int[][] _lineUps = [[0, 1, 2, 0, 1], [2, 0, 1, 2, 0]];

    // By section: what the adviser has just taught decides them.
    private static readonly int[] _lessons = [2, 4, 8, 11];

    // The share of a newcomer's power that his first general has.
    private const float ShareOfTheFirst = 0.4f;

    private readonly RuleSet _rules;
    private readonly int _power;
    private readonly TrialArmy _enemy;
    private readonly TrialArmy[] _players;
    private readonly List<TrialWarrior> _guests;

    /// <param name="power">The players' power; 0 for the one that the level is made for.</param>
    /// <param name="heeded">Whether they heed a lesson's adviser.</param>
    public CampaignTrial(RuleSet rules, CSVLevel.Item level, int battles, int power = 0, bool heeded = true)
    {
        _power = power = power > 0 ? power : level.nStandardZhanli;
        (_rules, _enemy, _guests, Level) = (rules, GameArmies.Of(level), GameArmies.Guests(level), level);
        var random = new Random(level.id);
        var firsts =
            CSVFirstCard.Instance().m_kItems.Values.Select(offer => CSVCard.Instance().GetItem(offer.nCardID)!).ToArray();
        var least = 2 + _powersOfBetterGenerals.Count(better => power >= better);
        var common = GameArmies.Generals().Where(card => card.nQuality >= least && card.nQuality <= least + 2).ToList();
        var count = Kind == GQ_Normal && level.nSectionID < _commanders.Length ? _commanders[level.nSectionID] : 5;
        var cardLevel = GameArmies.Enemies(level).First().nCardLevel;
        _players =
            [.. Enumerable.Range(0, battles).Select(battle => GameArmies.Of(Generals(battle / 2), cardLevel).WithPower(power))];
        if (IsAFirstStep)
        {
            _players = Array.ConvertAll(_players, static army => army.WithoutSkills());
        }
        else if (IsALesson)
        {
            _players = [.. Enumerable.Range(0, battles).Select(battle => Newcomer(battle / 2))];
        }

        // The first level is fought by the general that the player has just chosen.
        List<CSVCard.Item> Generals(int player) => count == 1
            ? [firsts[player % firsts.Length]]
            : GameArmies.Draw(_lineUps[player % _lineUps.Length].Take(count), common, random);

        // The general who was chosen first leads in every line-up, whatever his arm. A player who heeds the adviser adds two
        // fresh recruits of the right arm; a wrong line-up has nobody of it.
        TrialArmy Newcomer(int player)
        {
            var leaders = firsts.Where(card => heeded || card.nMiliType != Hunter).ToList();
            var first = leaders[player % leaders.Count];
            int[] arms = heeded ? [Hunter, Hunter, MainArm, Prey] : [MainArm, Prey, MainArm, Prey];
            var recruits = common.Where(card => card.nQuality == least && card != first);
            var own = GameArmies.Of([first, .. GameArmies.Draw(arms.Take(count - 1), recruits, random)], cardLevel);
            return own with { Warriors = own.Warriors.ConvertAll(warrior => warrior.Scaled(PowerOf(warrior) / 2 / warrior.Strength)) };

            float PowerOf(TrialWarrior warrior) => warrior.Setup.CsvId == first.id ? power * ShareOfTheFirst
                : power * (1 - ShareOfTheFirst) / (count - 1);
        }
    }

    public CSVLevel.Item Level { get; }

    public EGuanQiaType Kind => (EGuanQiaType)Level.nType;

    public bool EndsAChapter => Kind is GQ_Normal or GQ_Hell && Place == CampaignLevels.PerChapter - 1;

    /// <summary>
    /// The share of fights that the expected army should win.
    /// A chapter has a test in its middle and a person at its end.
    /// </summary>
    public double Aim => OwnAim ?? Kind switch
    {
        GQ_Challenge => ChallengeLadder.HasBoss(Level.nSectionID + 1) ? 0.75 : 0.9,
        GQ_Master => 0.8,
        CQ_Holiday => 0.95,
        _ when IsAFirstStep || IsALesson => 0.97,
        _ => EndsAChapter ? 0.85 : Place == 5 ? 0.85 : 0.98 - (0.005 * Place),
    };

    public double? OwnAim { get; init; }

    /// <summary>The same level in another number of battles.</summary>
    public CampaignTrial In(int battles) => new(_rules, Level, battles, _power) { OwnAim = OwnAim };

    /// <summary>The share of fights in which an army of half as much power again gets every star, and so may sweep.</summary>
    public double Mastered =>
        Fight(ownShare: 1.5f).Starred(Kind == GQ_Master ? CampaignLevels.AllMasterStars : CampaignLevels.AllStars);

    /// <summary>The levels that a wrong line-up loses.</summary>
    public static IEnumerable<CSVLevel.Item> Lessons => _lessons.Select(static id => CSVLevel.Instance().GetItem(id)!);

    /// <summary>It stops whoever comes with the wrong arms, and nobody else.</summary>
    public bool IsALesson => Kind == GQ_Normal && _lessons.Contains(Level.nSectionID);

    /// <summary>The arm of most enemies.</summary>
    private int MainArm => GameArmies.Enemies(Level).CountBy(static enemy => enemy.nType).MaxBy(static arm => arm.Value).Key;

    // Spears stop riders, riders catch archers, archers thin spears.
    private int Hunter => (MainArm + 1) % 3;

    private int Prey => (MainArm + 2) % 3;

    /// <summary>A player who fights his first two battles by hand may not have found the skills yet.</summary>
    private bool IsAFirstStep => Kind == GQ_Normal && Level.nSectionID < 2;

    private int Place => Level.nSectionID % CampaignLevels.PerChapter;

    public static IEnumerable<CampaignTrial> All(RuleSet rules, int battles) => CSVLevel.Instance().m_kItems.Values
        .Where(level => (EGuanQiaType)level.nType is GQ_Normal or GQ_Hell or CQ_Holiday or GQ_Master or GQ_Challenge)
        .Select(level => new CampaignTrial(rules, level, battles));

    /// <summary>The levels of the rune dungeon. Every tenth is a test.</summary>
    public static IEnumerable<(CSVRuneLevel.Item Row, CampaignTrial Trial)> Road(RuleSet rules, int battles) =>
        from row in CSVRuneLevel.Instance().m_kItems.Values
        let isTest = (row.id + 1) % 10 == 0
        select (row, new CampaignTrial(rules, CSVLevel.Instance().GetItem(row.nCSVLevelId)!, battles, row.nStandardZhanli)
        {
            OwnAim = isTest ? 0.8 : 0.93,
        });

    /// <summary>The armies that activities put on the road: the same for everybody whose power they are made for.</summary>
    public static IEnumerable<CampaignTrial> Companies(RuleSet rules, int battles) =>
        CampaignLevels.OnTheRoad.Select(level => new CampaignTrial(rules, level, battles) { OwnAim = 0.8 });

    public Trial Fight(float ownShare = 1, float enemyShare = 1)
    {
        var growth = CSVMasterLevel.Instance().GetItem(Level.id)?.GuestsGrowth(ownShare * Level.nStandardZhanli) ?? 1;
        var (enemy, guests) = (_enemy.Stronger(enemyShare), _guests.ConvertAll(guest => guest.Scaled(growth)));
        return new Trial(_rules,
            _players.Select(own => (own with { Warriors = [.. own.Stronger(ownShare).Warriors, .. guests] }, enemy)));
    }

    /// <summary>The power that a player needs for the level to be as hard as it should be.</summary>
    public int PowerNeeded()
    {
        var (low, high) = (0.4f, 2.5f);
        while (high - low > 0.01f)
        {
            var middle = (low + high) / 2;
            (low, high) = Fight(ownShare: middle).Wins >= Aim ? (low, middle) : (middle, high);
        }

        return (int)(high * Level.nStandardZhanli);
    }

    /// <summary>The factor for the enemies' values that makes the level as hard as it should be.</summary>
    public float Correction()
    {
        var (low, high) = (0.4f, 2f);
        while (high - low > 0.015f)
        {
            var middle = (low + high) / 2;
            (low, high) = Fight(enemyShare: middle).Wins >= Aim ? (middle, high) : (low, middle);
        }

        return low;
    }
}
