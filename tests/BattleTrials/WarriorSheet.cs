using System.Globalization;
using System.Text.RegularExpressions;

namespace BattleTrials;

/// <summary>The source of CSVLevelWarriors, for a calibration to write into.</summary>
internal static partial class WarriorSheet
{
    public const string Path = "content/tables/CSVLevelWarriors.csv";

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
                    cells[column] = MathF.Round(float.Parse(cells[column], CultureInfo.InvariantCulture) * factor).ToString(CultureInfo.InvariantCulture);
                }

                lines[line] = string.Join(',', cells);
            }
        }

        File.WriteAllLines(Path, lines);
    }

    [GeneratedRegex(""",(?=(?:[^"]*"[^"]*")*[^"]*$)""")]
    private static partial Regex CommaOutsideQuotes();
}
