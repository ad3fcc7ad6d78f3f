using System.Globalization;
using System.Text.RegularExpressions;

namespace Workshop;

/// <summary>
/// Checks the operators' settings against content/lists/settings.tsv, which has those that the game reads. Beside each stands
/// what it may be: "1..5", "address", "text", "secret", or a word that tables use for their cells; and the only value for which
/// this build's server and content are made, "-" where they ignore the setting.
/// </summary>
public sealed partial class SettingsCheck : IContentCheck
{
    private const string List = "content/lists/settings.tsv";
    private const string Secret = "secret";

    private readonly Dictionary<string, string[]> _rules = Checkout.Rows(List).ToDictionary(static row => row.Cells[0], static row => row.Cells);
    private readonly TableCheck _tables = new();

    public IEnumerable<string> Problems() => OfFiles(Problems);

    public IEnumerable<string> Problems(string file, IEnumerable<string> lines) =>
        Tell(lines, (section, line) => Fault(file, section, line)).Select(found => $"{file}:{found}");

    /// <summary>Settings that the game reads, but with values for which this build isn't made. They are no fault.</summary>
    public IEnumerable<string> Notes() => OfFiles(Notes);

    public IEnumerable<string> Notes(string file, IEnumerable<string> lines) =>
        Tell(lines, Note).Select(found => $"{file}:{found}");

    private static IEnumerable<string> OfFiles(Func<string, IEnumerable<string>, IEnumerable<string>> look) =>
        new[] { SettingsMaker.Settings, SettingsMaker.Secrets }
            .Where(static file => File.Exists(Checkout.File(file)))
            .SelectMany(file => look(file, File.ReadLines(Checkout.File(file))));

    private static IEnumerable<string> Tell(IEnumerable<string> lines, Func<string, string, string?> look)
    {
        var section = "";
        foreach (var (index, line) in lines.Index())
        {
            if (Head().Match(line) is { Success: true } head)
            {
                section = head.Value;
            }
            else if (line.Length > 0 && line[0] != '#' && look(section, line) is { } found)
            {
                yield return $"{index + 1}: {found}";
            }
        }
    }

    private static string? OutOf(string range, string value)
    {
        var ends = range.Split("..").Select(static end => double.Parse(end, CultureInfo.InvariantCulture)).ToList();
        return double.TryParse(value, CultureInfo.InvariantCulture, out var number) && number >= ends[0] && number <= ends[1]
            ? null
            : $"a number from {ends[0]} to {ends[1]}";
    }

    private string[]? Rule(string section, string key) =>
        _rules.GetValueOrDefault($"{section}/{key}") ?? _rules.GetValueOrDefault($"{section}/*");

    private string? Note(string section, string line)
    {
        if (line.Split('=', 2) is not [var key, { Length: > 0 } value] || Rule(section, key) is not [_, _, var madeFor]
            || value == madeFor)
        {
            return null;
        }

        return $"note: the game reads {section}/{key}, but this build's server and content "
            + (madeFor == "-" ? "don't use it" : $"are made for {madeFor}");
    }

    private string? Fault(string file, string section, string line)
    {
        if (!Setting().IsMatch(line))
        {
            return "the game skips this line: write key=value, without spaces";
        }

        var (key, value) = (line[..line.IndexOf('=')], line[(line.IndexOf('=') + 1)..]);
        if (Rule(section, key) is not [_, var rule, ..])
        {
            return $"nothing uses {section}/{key}";
        }

        return value.Length == 0 || rule == "text" ? null
            : rule == Secret ? file == SettingsMaker.Secrets ? null : $"{key} is a secret, and belongs in {SettingsMaker.Secrets}"
            : rule == "address" ? Uri.TryCreate(value, UriKind.Absolute, out _) ? null : $"{key} must be an address"
            : rule.Contains("..") ? OutOf(rule, value) is { } needed ? $"{key} must be {needed}" : null
            : _tables.Faults(rule, value).Select(fault => $"{key}: {fault}").FirstOrDefault();
    }

    [GeneratedRegex(@"(?<=^\[)\w+(?=\]$)")]
    private static partial Regex Head();

    [GeneratedRegex(@"^\w+=\S*$")]
    private static partial Regex Setting();
}
