using Battle;
using Shared;

namespace BattleTrials;

/// <summary>Whether what a player chooses is worth its price: the three values, the arms, their tactics, and who casts.</summary>
/// <param name="seed">Deals other armies to those who heed the game's advice.</param>
internal sealed class ChoiceTrial(RuleSet rules, int battles, int seed = 0)
{
    private const float Yardstick = 3;
    private const int Level = 40;

    /// <summary>Foes that ask for different tactics, by their arms.</summary>
    public static readonly (string Name, int[] Arms)[] Foes =
    [
        ("spears", [0, 0, 0, 0, 0]),
        ("archers", [1, 1, 1, 1, 1]),
        ("cavalry", [2, 2, 2, 2, 2]),
        ("bows behind spears", [0, 0, 1, 1, 1]),
        ("spears and cavalry", [0, 0, 2, 2, 0]),
    ];

    /// <summary>
    /// An army with 5 % more power in a single value wins as often as one with this many per cent more of everything.
    /// </summary>
    public (double Force, double Intelligence, double Troops) Values(int bestQuality)
    {
        var random = new Random(bestQuality);
        var armies = Enumerable.Range(0, (battles + 1) / 2).Select(_ => GameArmies.Draw(random, bestQuality)).ToList();
        var perCent = Against(static army => army.Stronger(1 + (Yardstick / 100))) / Yardstick;
        return (Worth(static setup => setup with { Force = setup.Force + Share(setup) }),
            Worth(static setup => setup with { Intelligence = setup.Intelligence + Share(setup) }),
            Worth(static setup => setup with { Troops = setup.Troops + Share(setup) }));

        static float Share(WarriorSetup setup) => (setup.Force + setup.Intelligence + setup.Troops) / 20;

        double Worth(Func<WarriorSetup, WarriorSetup> more) => Against(army => army.With(more)) / perCent;

        // Twice, as each battle of a pair is fought from another side.
        double Against(Func<TrialArmy, TrialArmy> better) =>
            new Trial(rules, armies.SelectMany(army => Enumerable.Repeat((better(army), army), 2))).Odds;
    }

    /// <summary>Every army of five by its arms.</summary>
    public static List<int[]> Mixtures { get; } =
    [
        .. from spears in Enumerable.Range(0, 6)
           from archers in Enumerable.Range(0, 6 - spears)
           select (int[])[.. Enumerable.Repeat(0, spears), .. Enumerable.Repeat(1, archers), .. Enumerable.Repeat(2, 5 - spears - archers)],
    ];

    /// <summary>How often a mixture of arms beats all others of its power.</summary>
    public double AgainstOthers(int[] mixture) =>
        Mixtures.Where(other => other != mixture).Average(other => Fight(mixture, other).Wins);

    /// <summary>Armies that march by a tactic of the arm that most of them have; it matters where riders stand.</summary>
    public static readonly (string Name, int Arm, int[] Arms)[] Marchers =
    [
        ("spears", 0, [0, 0, 0, 0, 0]),
        ("archers", 1, [0, 0, 1, 1, 1]),
        ("riders on the left", 2, [0, 0, 2, 2, 2]),
        ("riders in the middle", 2, [0, 2, 2, 2, 0]),
        ("riders on the right", 2, [2, 2, 2, 0, 0]),
    ];

    /// <summary>
    /// How often an army wins by each tactic of an arm, against a foe so strong that it wins half of the fights by the usual one.
    /// </summary>
    public Dictionary<int, double> Tactics(int arm, int[] own, int[] foe)
    {
        var rough = new ChoiceTrial(rules, (battles + 3) / 4);
        var (low, high) = (0.4f, 2.5f);
        while (high / low > 1.01f)
        {
            var middle = MathF.Sqrt(low * high);
            (low, high) = rough.Fight(own, foe, middle).Wins > 0.5 ? (middle, high) : (low, middle);
        }

        return CSVSoldireTech.Instance().m_kItems.Values.Where(soldiers => soldiers.nBaseType == arm)
            .SelectMany(static soldiers => soldiers.Tactics).Distinct().Order()
            .ToDictionary(static tactic => tactic, tactic => Fight(own, foe, low, (arm, tactic)).Wins);
    }

    /// <summary>What the game urges a player to do with the army that he has.</summary>
    public static readonly (string Name, Func<TrialArmy, TrialArmy> Heed)[] Advice =
    [
        ("skill order, the strongest first", StrongestFirst),
        ("skill order, from left to right", static army => InOrder(army, army.Warriors)),
        .. CSVBattleFormation.Instance().m_kItems.Values.Select(static row => (
            $"formation {row.strName}", (Func<TrialArmy, TrialArmy>)(army => army with
            {
                Warriors = [.. army.Warriors.Index().Select(seat => seat.Item with
                {
                    Passives = [.. seat.Item.Passives, ArmyShares.SeatSkill(row.id, 1, seat.Index + 1)],
                })],
            }))),
    ];

    /// <summary>How often armies with each set of runes beat themselves with the other sets.</summary>
    public Dictionary<string, double> RuneSets()
    {
        var random = new Random(seed + 1);
        var armies = Enumerable.Range(0, (battles + 1) / 2).Select(_ => GameArmies.Draw(random, 5)).ToList();
        var sets = CSVRuneSet.Instance().m_kItems.Values;
        return sets.ToDictionary(static set => set.name, set => sets.Where(other => other != set).Average(other =>
            new Trial(rules, armies.SelectMany(army => Enumerable.Repeat((Wearing(army, set), Wearing(army, other)), 2))).Wins));

        static TrialArmy Wearing(TrialArmy army, CSVRuneSet.Item set) => army with
        {
            Warriors = army.Warriors.ConvertAll(warrior =>
                warrior with { Passives = [.. warrior.Passives, set.nTwoEffect, set.nFourEffect] }),
        };
    }

    /// <summary>How often an army that heeds a piece of advice beats itself as it was before.</summary>
    public double Heeding(Func<TrialArmy, TrialArmy> advice) => new Trial(rules, Enumerable.Range(3, 4).SelectMany(quality =>
    {
        var random = new Random(seed + quality);
        return Enumerable.Range(0, (battles + 1) / 2).Select(_ => GameArmies.Draw(random, quality))
            .SelectMany(army => Enumerable.Repeat((advice(army), army), 2));
    })).Wins;

    /// <summary>The companions that the game advises for each general.</summary>
    public static IEnumerable<(CSVCard.Item General, CSVCard.Item[] Companions)> Companions =>
        CSVCardRecommend.Instance().m_kItems.Values.Select(static row => (CSVCard.Instance().GetItem(row.nCardId)!,
            new[] { row.nRecommendId1, row.nRecommendId2, row.nRecommendId3 }.Select(CSVCard.Instance().GetItem).OfType<CSVCard.Item>().ToArray()));

    /// <summary>How often a general with these companions beats himself with others of his quality, at the same power.</summary>
    public double With(CSVCard.Item general, CSVCard.Item[] companions)
    {
        var random = new Random(seed + general.id);
        var free = Comrades(general).Except(companions).ToList();
        return new Trial(rules, Enumerable.Range(0, (battles + 1) / 2).SelectMany(_ =>
        {
            var others = GameArmies.Shuffled(free, random);
            return Enumerable.Repeat((Army([.. companions, others[0]]), Army(others[..(companions.Length + 1)])), 2);
        })).Wins;

        TrialArmy Army(CSVCard.Item[] others) => GameArmies.Of([general, .. others], Level).WithPower(10_000);
    }

    /// <summary>The three of his own country with whom a general fights best.</summary>
    public CSVCard.Item[] BestCompanions(CSVCard.Item general)
    {
        var random = new Random(general.id);
        var (rough, own) = (new ChoiceTrial(rules, battles / 5), Comrades(general).Where(card => card.nCountry == general.nCountry).ToArray());
        return Enumerable.Range(0, 40).Select(_ => GameArmies.Shuffled(own, random)[..3])
            .Where(static three => three.SelectMany(static card => card.arrTroopID.Where(static id => id > 0).Distinct()).CountBy(static id => id).All(static person => person.Value == 1))
            .OrderByDescending(three => rough.With(general, three)).Take(6)
            .MaxBy(three => With(general, three))!;
    }

    // Who can stand beside him: another person of about his quality.
    private static IEnumerable<CSVCard.Item> Comrades(CSVCard.Item general) => GameArmies.Generals().Where(card =>
        Math.Abs(card.nQuality - general.nQuality) <= 1 && !card.arrTroopID.Intersect(general.arrTroopID).Any(static id => id > 0));

    private static TrialArmy StrongestFirst(TrialArmy army) =>
        InOrder(army, army.Warriors.OrderByDescending(static warrior => warrior.Strength));

    private static TrialArmy InOrder(TrialArmy army, IEnumerable<TrialWarrior> first)
    {
        var order = first.ToList();
        return army with
        {
            Warriors = army.Warriors.ConvertAll(warrior =>
                warrior with { Setup = warrior.Setup with { SkillOrder = 1 << (SkillOrder.SlotsInGroup * order.IndexOf(warrior)) } }),
        };
    }

    /// <summary>
    /// How often an army that lets only its best general cast beats itself with the order that the game recommends.
    /// </summary>
    public double OneCaster(int bestQuality, int army)
    {
        var own = GameArmies.Draw(new Random((bestQuality * 1000) + army), bestQuality);
        return Enumerable.Range(0, own.Warriors.Count).Max(caster => new Trial(rules, Enumerable.Repeat((own with
        {
            Warriors = [.. own.Warriors.Index().Select(warrior =>
                warrior.Index == caster ? warrior.Item : warrior.Item with { Setup = warrior.Item.Setup with { Skill = 0 } })],
        }, StrongestFirst(own)), battles)).Wins);
    }

    /// <summary>Every skill of the generals, each with those who have it.</summary>
    public static IEnumerable<IGrouping<int, CSVCard.Item>> Skills() =>
        from card in GameArmies.Generals()
        from skill in Enumerable.Range(0, 4).Select(card.SkillAt).Distinct()
        group card by skill into owners
        orderby owners.Key
        select owners;

    /// <summary>
    /// By how many per cent an army that casts by itself would have to be stronger to win as often, if this general of five had
    /// no skill.
    /// </summary>
    public double Skill(IGrouping<int, CSVCard.Item> skill)
    {
        var random = new Random(skill.Key);
        var armies = Enumerable.Range(0, (battles + 1) / 2).Select(_ =>
        {
            var owner = GameArmies.Shuffled(skill, random)[0];
            var others = GameArmies.Generals().Where(card => card != owner && Math.Abs(card.nQuality - owner.nQuality) <= 1);
            var army = GameArmies.Of([owner, .. GameArmies.Shuffled(others, random)[..4]], Level);
            return (With: Holding(skill.Key), Without: Holding(0));

            TrialArmy Holding(int held) => army.With(setup => setup.CsvId == owner.id ? setup with { Skill = held } : setup);
        }).ToList();
        return Odds(static army => army.With) / (Odds(static army => army.Without.Stronger(1 + (Yardstick / 100))) / Yardstick);

        double Odds(Func<(TrialArmy With, TrialArmy Without), TrialArmy> better) =>
            new Trial(rules, armies.SelectMany(army => Enumerable.Repeat((better(army), army.Without), 2))).Odds;
    }

    private Trial Fight(int[] own, int[] foe, float strength = 1, (int Arm, int Tactic)? tactic = null)
    {
        var random = new Random(1);
        var generals = GameArmies.Generals().Where(static card => card.nQuality is 3 or 4).ToList();
        return new(rules, Enumerable.Range(0, battles).Select(_ => (Draw(own, tactic), Draw(foe, null).Stronger(strength))));

        TrialArmy Draw(int[] arms, (int Arm, int Tactic)? tactic) =>
            GameArmies.Of(GameArmies.Draw(arms, generals, random), Level, tactic).WithPower(10_000);
    }
}
