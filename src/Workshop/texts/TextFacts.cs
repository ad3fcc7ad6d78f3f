using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using Shared;

namespace Workshop;

/// <summary>
/// Puts the numbers of the rules into texts. "[ChallengeLadder.FightsADay]" is a constant that both ends share, "[CSVTech.nCost]"
/// the cell of a table's first row, "[CSVTech.7.nCost]" that of row 7, "[CSVTech.7.strCosts.2]" the second number in that cell and
/// "[CSVTech.Count]" the number of rows; "Row" is the row in which a text stands. "[Settings.Arena.AddCountBuy]" is what the operators
/// have set. Behind it may stand what to do with it, "/60", "*100" or "+1", and ":hour|hours" for the word instead of the number.
/// </summary>
public static partial class TextFacts
{
    private const int HeadingLine = 3;
    private const string Settings = "Settings";

    private static readonly ConcurrentDictionary<string, string?> _known = [];
    private static readonly ConcurrentDictionary<string, List<string[]>> _tables = [];

    /// <summary>The text with its numbers. What no rule has stays as it is, for <see cref="Unknown"/> to find.</summary>
    public static string Fill(string text) => text.Contains('[')
        ? Fact().Replace(text, static match => _known.GetOrAdd(match.Value, static (_, fact) => Read(fact), match) ?? match.Value)
        : text;

    public static IEnumerable<string> Unknown(string text) => Fact().Matches(Fill(text)).Select(static match => match.Value);

    /// <summary>The files whose numbers stand in these texts.</summary>
    public static IEnumerable<string> FilesIn(string text) => Fact().Matches(text)
        .Select(static match => match.Groups["owner"].Value).Where(static owner => owner == Settings || IsTable(owner)).Distinct()
        .Select(FileOf);

    private static bool IsTable(string owner) => owner.StartsWith("CSV", StringComparison.Ordinal);

    private static string FileOf(string owner) => owner == Settings ? SettingsMaker.Settings : $"{TableSource.Folder}/{owner}.csv";

    private static string? Read(Match fact)
    {
        var (owner, members) = (fact.Groups["owner"].Value, fact.Groups["member"].Captures.Select(static part => part.Value).ToList());
        var value = IsTable(owner) && File.Exists(Checkout.File(FileOf(owner))) ? Cell(owner, members)
            : (owner, members) is (Settings, [var section, var key]) ? SettingsMaker.Value(section, key)
            : members is [var name] ? Constant(owner, name)
            : null;
        if (!decimal.TryParse(value, CultureInfo.InvariantCulture, out var number))
        {
            return null;
        }

        var by = fact.Groups["by"] is { Success: true } given ? int.Parse(given.ValueSpan, CultureInfo.InvariantCulture) : 0;
        number = fact.Groups["sign"].Value switch
        {
            "/" => number / by,
            "*" => number * by,
            _ => number + by,
        };
        return fact.Groups["one"] is { Success: true, Value: var one }
            ? number == 1 ? one : fact.Groups["several"].Value
            : number.ToString("#,##0.##", CultureInfo.InvariantCulture);
    }

    private static string? Constant(string owner, string name) => Array.Find(typeof(ITableRow).Assembly.GetTypes(), type => type.Name == owner)
        ?.GetField(name, BindingFlags.Public | BindingFlags.Static) is { } field
        ? Convert.ToString(field.GetValue(null), CultureInfo.InvariantCulture)
        : null;

    private static string? Cell(string table, List<string> members)
    {
        var rows = _tables.GetOrAdd(table, static name =>
            [.. File.ReadLines(Checkout.File(FileOf(name))).Skip(HeadingLine).Select(CSVReader.SplitCsvLine)]);
        var row = int.TryParse(members[0], out _) ? rows.Find(row => row[0] == members[0]) : rows.ElementAtOrDefault(1);
        if (members is ["Count"])
        {
            return (rows.Count - 1).ToString(CultureInfo.InvariantCulture);
        }

        var names = int.TryParse(members[0], out _) ? members[1..] : members;
        var column = names.Count == 0 ? -1 : Array.IndexOf(rows[0], names[0]);
        return row is null || column < 0 ? null
            : names is [_, var place]
                ? row[column].Split('|', ' ').ElementAtOrDefault(int.Parse(place, CultureInfo.InvariantCulture) - 1)
            : row[column];
    }

    [GeneratedRegex(@"\[(?<owner>[A-Z]\w+)(?:\.(?<member>\w+))+(?:(?<sign>[/*+])(?<by>\d+))?(?::(?<one>\w+)\|(?<several>\w+))?\]")]
    private static partial Regex Fact();
}
