using System.Globalization;
using Battle;
using BattleTrials;
using Server;
using Shared;

const string Usage = """
    BattleTrials FILE [BATTLES]       lets each army of a file fight the first
    BattleTrials lengths [BATTLES]    how long armies of the game's generals fight their equals
    BattleTrials choices [BATTLES]    what the three values, mixtures of arms and thinking of one's own are worth
    BattleTrials advice [BATTLES] [SEED]  whether an army that does as the game advises beats itself as it was
    BattleTrials companions [BATTLES] [LAST] [FIRST]  finds with whom each general fights best, for the table that says so
    BattleTrials runes [BATTLES]      how often each set of runes beats the others
    BattleTrials tactics [BATTLES]    what each tactic is good for
    BattleTrials skills [BATTLES] [LAST] [FIRST]  what an army that casts by itself gains by one general's skill, for these rows
    BattleTrials campaign [BATTLES]   how hard each level is, and by what its enemies' values should be multiplied
    BattleTrials lessons [BATTLES]    whether the early levels that ask for a thought are won by a right line-up alone
    BattleTrials calibrate [BATTLES] [LAST] [FIRST]  multiplies them so, in the table, for these levels; to be run from the root of the checkout
    BattleTrials road [BATTLES] [LAST] [FIRST]  sets the strength of the enemies in the rune dungeon, in its table
    BattleTrials companies [BATTLES]  finds for whose power the armies are that activities put on the road, in the table of levels
    BattleTrials sieges [BATTLES]     whether sieges that nobody sees end as those that are fought out
    BattleTrials seasons [SEASONS]    how the country war goes without a human
    BattleTrials kungfu [DRAFTS]      how drafted armies fare against the robots of the kungfu rooms
    BattleTrials kungfu-strengths [DRAFTS]   with which strengths these would be as hard as they should
    """;

var (battles, last, first) = (2000, int.MaxValue, 0);
if (args.Length == 0 || (args.Length > 1 && !int.TryParse(args[1], CultureInfo.InvariantCulture, out battles)) || battles < 1
    || (args.Length > 2 && !int.TryParse(args[2], CultureInfo.InvariantCulture, out last))
    || (args.Length > 3 && !int.TryParse(args[3], CultureInfo.InvariantCulture, out first)))
{
    Console.Error.WriteLine(Usage);
    return 1;
}

TableSide.Server = ServerTables.ReadSource;
var rules = BattleRules.Load();
switch (args[0])
{
    case "lengths":
        Lengths();
        break;
    case "choices":
        Choices();
        break;
    case "advice":
        Advice();
        break;
    case "companions":
        var finder = new ChoiceTrial(rules, battles);
        WarriorSheet.SetCompanions(ChoiceTrial.Companions.Where(advised => advised.General.id >= first && advised.General.id <= last).ToDictionary(
            static advised => advised.General.id, advised => finder.BestCompanions(advised.General)));
        break;
    case "runes":
        foreach (var (set, wins) in new ChoiceTrial(rules, battles).RuneSets())
        {
            Console.WriteLine($"{set,-20} {100 * wins,5:F1}");
        }

        break;
    case "tactics":
        Tactics();
        break;
    case "skills":
        Skills();
        break;
    case "campaign":
        Campaign();
        break;
    case "lessons":
        Lessons();
        break;
    case "calibrate":
        Calibrate();
        break;
    case "road":
        Road();
        break;
    case "companies":
        Companies();
        break;
    case "sieges":
        SiegeTrial.Run(battles);
        break;
    case "seasons":
        SeasonTrial.Run(battles);
        break;
    case "kungfu":
        KungfuTrial.Run(battles);
        break;
    case "kungfu-strengths":
        KungfuTrial.Calibrate(battles);
        break;
    default:
        Compare(ArmyFile.Read(File.ReadLines(args[0])));
        break;
}

return 0;

void Compare(List<TrialArmy> armies)
{
    Trial Try(TrialArmy army) => new(rules, Enumerable.Repeat((army, armies[0]), battles));

    // A thing is worth the percentage by which all values of the army would have to rise for it to win as often.
    const float Yardstick = 4;
    var oddsPerPercent = Try(armies[0].Stronger(1 + (Yardstick / 100))).Odds / Yardstick;
    Console.WriteLine($"{"against " + armies[0].Name,-34} win %  worth %  to a holder   seconds p5 / p50 / p95   casts");
    foreach (var army in armies.Skip(1))
    {
        var trial = Try(army);
        var worth = trial.Odds / oddsPerPercent;
        var each = army.Holders > 0 ? $"{worth * army.Warriors.Count / army.Holders:F1}" : "";
        Console.WriteLine(
            $"{army.Name,-34} {100 * trial.Wins,5:F1}  {worth,7:F1}  {each,11}   {trial.Lengths,22}   {trial.Casts,5:F1}");
    }
}

void Lengths()
{
    Console.WriteLine("best quality   seconds p5 / p50 / p95   60 to 120 s %   casts");
    for (var quality = 3; quality <= 6; quality++)
    {
        var trial = Trial.OfEquals(rules, quality, battles);
        Console.WriteLine($"{quality,12}   {trial.Lengths,22}   {100 * trial.Lasting(60, 120),13:F1}   {trial.Casts,5:F1}");
    }
}

void Choices()
{
    var trial = new ChoiceTrial(rules, battles);
    Console.WriteLine("5 % more power in one value is worth so many % of everything: force, intelligence, troops");
    for (var quality = 3; quality <= 6; quality++)
    {
        var (force, intelligence, troops) = trial.Values(quality);
        Console.WriteLine($"{quality,12}   {force,5:F1} {intelligence,5:F1} {troops,5:F1}");
    }

    Console.WriteLine("spears, archers, cavalry: wins % against all other mixtures");
    foreach (var (arms, wins) in ChoiceTrial.Mixtures.Select(arms => (arms, trial.AgainstOthers(arms))).OrderByDescending(static mixture => mixture.Item2))
    {
        Console.WriteLine($"{string.Join('/', Enumerable.Range(0, 3).Select(arm => arms.Count(own => own == arm))),12}   {100 * wins,5:F1}");
    }

    Console.WriteLine("wins % of who lets only his best general cast");
    for (var quality = 3; quality <= 6; quality++)
    {
        var wins = Enumerable.Range(0, 12).Select(army => 100 * trial.OneCaster(quality, army)).Order();
        Console.WriteLine($"{quality,12}   {string.Join(' ', wins.Select(static share => $"{share,3:F0}"))}");
    }
}

void Advice()
{
    var trial = new ChoiceTrial(rules, battles, seed: args.Length > 2 ? last : 0);
    foreach (var (name, heed) in ChoiceTrial.Advice)
    {
        Console.WriteLine($"{name,-34} {100 * trial.Heeding(heed),5:F1}");
    }

    foreach (var (general, companions) in ChoiceTrial.Companions)
    {
        Console.WriteLine($"{general.strName,-34} {100 * trial.With(general, companions),5:F1}  {string.Join(", ", companions.Select(static card => card.strName))}");
    }
}

void Tactics()
{
    var trial = new ChoiceTrial(rules, battles);
    Console.WriteLine($"wins % by each tactic where the usual one wins half, against {string.Join(", ", ChoiceTrial.Foes.Select(static foe => foe.Name))}");
    foreach (var (name, arm, own) in ChoiceTrial.Marchers)
    {
        Console.WriteLine(name);
        var foes = ChoiceTrial.Foes.Select(foe => trial.Tactics(arm, own, foe.Arms)).ToList();
        foreach (var tactic in foes[0].Keys)
        {
            var wins = foes.Select(foe => $"{100 * foe[tactic],6:F1}");
            Console.WriteLine($"  {CSVZhanfa.Instance().GetItem(tactic)!.strOpName,-14}{string.Concat(wins)}");
        }
    }
}

void Skills()
{
    var trial = new ChoiceTrial(rules, battles);
    foreach (var (skill, worth) in ChoiceTrial.Skills().Where(skill => skill.Key >= first && skill.Key <= last)
        .Select(skill => (skill, trial.Skill(skill))).OrderBy(static skill => skill.Item2))
    {
        var row = CSVSkill.Instance().GetItem(skill.Key)!;
        Console.WriteLine($"{row.id} {row.strName,-24} {row.fNeedMoral} {worth,6:F1}");
    }
}

void Campaign()
{
    Console.WriteLine(
        $"{"level",-28} aim %  win %  with 15 % less   seconds p5 / p50 / p95   enemies times   all stars with 50 % more");
    foreach (var level in CampaignTrial.All(rules, battles))
    {
        var trial = level.Fight();
        Console.WriteLine(
            $"{level.Level.id,3} {level.Level.strSectionName,-24} {100 * level.Aim,5:F1}  {100 * trial.Wins,5:F1}  {100 * level.Fight(0.85f).Wins,14:F1}   {trial.Lengths,22}   {level.Correction(),13:F2}   {100 * level.Mastered,8:F0}");
    }
}

void Lessons()
{
    Console.WriteLine("level                       right line-up wins % with 15 % less, as made for, with 30 % more   wrong one");
    foreach (var level in CampaignTrial.Lessons)
    {
        var (right, wrong) = (new CampaignTrial(rules, level, battles), new CampaignTrial(rules, level, battles, heeded: false));
        Console.WriteLine($"{level.id,3} {level.strSectionName,-24}{Wins(right)}   {Wins(wrong)}");
    }

    static string Wins(CampaignTrial trial) =>
        string.Concat(new[] { 0.85f, 1, 1.3f }.Select(share => $"{100 * trial.Fight(share).Wins,7:F1}"));
}

void Calibrate()
{
    var factors = new Dictionary<int, float>();
    foreach (var level in CampaignTrial.All(rules, battles).Where(level => level.Level.id >= first && level.Level.id <= last))
    {
        var factor = level.Correction();
        Array.ForEach(level.Level.Warriors(), warrior => factors[warrior] = factor);
        Console.WriteLine($"{level.Level.id,5} {level.Level.strSectionName,-24} {factor:F2}");
    }

    WarriorSheet.Multiply(factors);
}

void Road()
{
    var factors = new Dictionary<int, float>();
    foreach (var (row, trial) in CampaignTrial.Road(rules, battles).Where(level => level.Row.id >= first && level.Row.id <= last))
    {
        factors[row.id] = trial.Correction();
        Console.WriteLine($"{row.id,5} {row.nStandardZhanli,7} {trial.Level.strSectionName,-24} {factors[row.id]:F2}");
    }

    WarriorSheet.SetRates(factors);
}

void Companies()
{
    var powers = CampaignTrial.Companies(rules, battles).ToDictionary(static trial => trial.Level, static trial => trial.PowerNeeded());
    foreach (var (level, power) in powers)
    {
        Console.WriteLine($"{level.id,5} {level.strSectionName,-24} {level.WholePower(),6} {level.nStandardZhanli,6} {power,6}");
    }

    WarriorSheet.SetPowers(powers.ToDictionary(static made => made.Key.id, static made => made.Value));
}
