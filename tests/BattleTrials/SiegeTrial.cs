using Server;
using Shared;
using velmorprotocol;

namespace BattleTrials;

/// <summary>Sieges of all sizes, fought out and decided by odds, so that the two can be compared.</summary>
internal static class SiegeTrial
{
    private const int Steps = 5;

    private enum Kind
    {
        Team,
        Few,

        /// <summary>One huge troop of robbers, with up to three friends.</summary>
        Camp,
    }

    public static void Run(int battles)
    {
        var sieges = Enumerable.Range(1, battles)
            .Select(static number => (Kind: (Kind)(number % 3), Siege: Draw(new Random(number), number))).ToList();
        Console.WriteLine(
            "kind   odds %   sieges   won %   attackers' losses %: fought, by odds   wall broken %: fought, by odds");
        foreach (var alike in sieges.GroupBy(static one =>
            (one.Kind, Step: Math.Min(Steps - 1, (int)(Sieges.Odds(one.Siege) * Steps)))).OrderBy(static alike => alike.Key))
        {
            var fought = alike.Select(static one => (one.Siege, SiegeFights.Fight(one.Siege))).ToList();
            var decided =
                alike.Select(static one => (one.Siege, Sieges.Decide(one.Siege, new Random(one.Siege.chengfang)))).ToList();
            Console.WriteLine(
                $"{alike.Key.Kind}   {100 * alike.Average(static one => Sieges.Odds(one.Siege)),6:F0}   {alike.Count(),6}   {100 * fought.Average(static one => one.Item2.Won ? 1.0 : 0),5:F0}"
                + $"   {Lost(fought),27:F0}, {Lost(decided),7:F0}   {Broken(fought),21:F0}, {Broken(decided),7:F0}");
        }

        Arms(sieges.Where(static one => one.Kind == Kind.Team).Select(static one => one.Siege).ToList());
    }

    // Players who bring equally many men should do about equally much, whatever their arm.
    private static void Arms(List<CCBattleData> sieges)
    {
        var deeds = sieges.SelectMany(static siege =>
        {
            var outcome = SiegeFights.Fight(siege);
            return siege.fromCreatures!.Select(static man => (Man: man, Attacks: true))
                .Concat(siege.tarCreatures!.Select(static man => (Man: man, Attacks: false)))
                .Where(static one => one.Man.playerId > 0)
                .Select(one => (one.Attacks, Arm: one.Man.miliType, one.Man.bingli, Deed: outcome.Deeds[one.Man.playerId]));
        }).ToList();
        Console.WriteLine("arm   felled and broken for 100 men: attackers, defenders   attackers without either %");
        foreach (var arm in deeds.GroupBy(static one => one.Arm).OrderBy(static arm => arm.Key))
        {
            Console.WriteLine($"{arm.Key,3}   {Done(arm, true),27:F0} + {Done(arm, true, true),3:F0}, {Done(arm, false),9:F0}   {100 * arm.Where(static one => one.Attacks).Average(static one => one.Deed is { Killed: 0, Broken: 0 } ? 1.0 : 0),26:F0}");
        }

        static double Done(IEnumerable<(bool Attacks, int Arm, int Men, SiegeDeed Deed)> deeds, bool attacks, bool walls = false) =>
            100 * deeds.Where(one => one.Attacks == attacks).Average(one => (walls ? one.Deed.Broken : one.Deed.Killed) / (double)one.Men);
    }

    private static double Lost(List<(CCBattleData Siege, SiegeOutcome Outcome)> sieges) => 100 * sieges.Average(static one =>
        one.Siege.fromCreatures!.Sum(man => (double)one.Outcome.Deeds.GetValueOrDefault(man.playerId).Lost)
        / one.Siege.fromCreatures!.Sum(static man => man.bingli));

    private static double Broken(List<(CCBattleData Siege, SiegeOutcome Outcome)> sieges) =>
        100 * sieges.Average(static one => 1 - (one.Outcome.Wall / (double)one.Siege.chengfang));

    // Teams of all sizes before cities that are held by many, by few or only by their own soldiers.
    private static CCBattleData Draw(Random random, int number)
    {
        var city = random.GetItems(CSVCupCountryCitys.Instance().m_kItems.Values.ToArray(), 1)[0];
        var siege = new CCBattleData
        {
            tarCityId = city.id,
            chengfang = (int)(city.nCfMax * (0.1 + (0.9 * random.NextDouble()))),
            tarCreatures = Army(random, (100 * number) + 50, random.Next(11), 3000 + random.Next(12_000)),
            qixieEnhance = [.. Enumerable.Repeat(random.GetItems([0, 10, 15], 1)[0], CountryWarRules.Engines)],
        };
        Conquests.Man(siege);
        var even = Sieges.EvenFight(siege.chengfang,
            siege.tarCreatures.Sum(static man => Sieges.Defence(man.miliType, man.bingli)));
        var kind = (Kind)(number % 3);
        var men = kind == Kind.Team ? random.Next(3, 11) : kind == Kind.Few ? random.Next(1, 3) : random.Next(4);
        var wanted = kind == Kind.Team ? 0.6 + (0.9 * random.NextDouble()) : 0.2 + (1.6 * random.NextDouble());
        siege.fromCreatures = Army(random, 100 * number, men,
            (int)(even * wanted / Math.Max(1, men) / (kind == Kind.Camp ? 2 : 1)));
        if (kind == Kind.Camp)
        {
            var robbers = (int)(even * wanted);
            siege.fromCreatures.Insert(0, new CCBattleCreature { bingli = robbers, maxBingli = robbers });
        }

        return siege;
    }

    private static List<CCBattleCreature> Army(Random random, int first, int count, int strength) => [.. Enumerable.Range(0,
        count).Select(place =>
        {
            var troops = (int)(strength * (0.8 + (0.4 * random.NextDouble())));
            return new CCBattleCreature
            {
                playerId = first + place,
                miliType = random.Next(3),
                bingli = troops,
                maxBingli = troops,
            };
        })];
}
