using System.Globalization;
using System.Text.RegularExpressions;
using Shared;

namespace BattleTrials;

/// <summary>The sources of CSVLevelWarriors, CSVLevel, CSVRuneLevel and CSVCardRecommend, which calibrations write.</summary>
internal static partial class WarriorSheet
{
    public const string Path = "content/tables/CSVLevelWarriors.csv";

    private const string LevelsPath = "content/tables/CSVLevel.csv";
    private const string RoadPath = "content/tables/CSVRuneLevel.csv";
    private const string CompanionsPath = "content/tables/CSVCardRecommend.csv";
    private const int NamesLine = 3;

    private static readonly string[] _values = ["fForce", "fIntelligence", "fTroops"];

    /// <summary>Multiplies the three values of some warriors, each by a factor of his own.</summary>
    public static void Multiply(Dictionary<int, float> factors)
    {
        var lines = File.ReadAllLines(Path);
        var columns = Array.ConvertAll(_values, name => Array.IndexOf(lines[NamesLine].Split(','), name));
        for (var line = NamesLine + 1; line < lines.Length; line++)
        {
            var cells = CommaOutsideQuotes().Split(lines[line]);
            if (factors.TryGetValue(int.Parse(cells[0], CultureInfo.InvariantCulture), out var factor))
            {
                foreach (var column in columns)
                {
                    cells[column] = MathF.Round(float.Parse(cells[column], CultureInfo.InvariantCulture) * factor)
                        .ToString(CultureInfo.InvariantCulture);
                }

                lines[line] = string.Join(',', cells);
            }
        }

        File.WriteAllLines(Path, lines);
    }

    /// <summary>Sets the power of the players for whom these levels are made.</summary>
    public static void SetPowers(Dictionary<int, int> powers)
    {
        var lines = File.ReadAllLines(LevelsPath);
        var column = Array.IndexOf(lines[NamesLine].Split(','), "nStandardZhanli");
        for (var line = NamesLine + 1; line < lines.Length; line++)
        {
            var cells = CommaOutsideQuotes().Split(lines[line]);
            if (powers.TryGetValue(int.Parse(cells[0], CultureInfo.InvariantCulture), out var power))
            {
                cells[column] = power.ToString(CultureInfo.InvariantCulture);
                lines[line] = string.Join(',', cells);
            }
        }

        File.WriteAllLines(LevelsPath, lines);
    }

    /// <summary>
    /// Sets how much stronger the enemies of each level of the rune dungeon are than the army they are taken from.
    /// </summary>
    public static void SetRates(Dictionary<int, float> factors)
    {
        var lines = File.ReadAllLines(RoadPath);
        var column = Array.IndexOf(lines[NamesLine].Split(','), "fRate");
        for (var line = NamesLine + 1; line < lines.Length; line++)
        {
            var cells = lines[line].Split(',');
            if (factors.TryGetValue(int.Parse(cells[0], CultureInfo.InvariantCulture), out var factor))
            {
                cells[column] = factor.ToString("0.##", CultureInfo.InvariantCulture);
                lines[line] = string.Join(',', cells);
            }
        }

        File.WriteAllLines(RoadPath, lines);
    }

    /// <summary>Three for each of these generals.</summary>
    public static void SetCompanions(Dictionary<int, CSVCard.Item[]> companions)
    {
        var lines = File.ReadAllLines(CompanionsPath);
        for (var line = NamesLine + 1; line < lines.Length; line++)
        {
            var cells = lines[line].Split(',');
            if (companions.TryGetValue(int.Parse(cells[1], CultureInfo.InvariantCulture), out var best))
            {
                lines[line] = string.Join(',', [cells[0], cells[1], .. best.Select(static card => $"{card.id}"), "0"]);
            }
        }

        File.WriteAllLines(CompanionsPath, lines);
    }

    [GeneratedRegex(""",(?=(?:[^"]*"[^"]*")*[^"]*$)""")]
    private static partial Regex CommaOutsideQuotes();
}
