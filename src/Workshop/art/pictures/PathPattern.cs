using System.Globalization;
using System.Text.RegularExpressions;

namespace Workshop;

/// <summary>
/// Many alike things in one line of data: "{1..4}", "{Bow,Fan}" and "{@npc,enemy}" (the numbers of these people in the roster) in
/// a path stand for one path each. In the same line "{}" is the value and "[a/b/c]" the part that belongs to it.
/// </summary>
public static partial class PathPattern
{
    [GeneratedRegex(@"\{([^{}]+)\}")]
    private static partial Regex Group();

    [GeneratedRegex(@"\[([^\[\]]*/[^\[\]]*)\]")]
    private static partial Regex Choice();

    public static IEnumerable<(string Path, string Layers)> Expand(string path, string rest)
    {
        var group = Group().Match(path);
        if (!group.Success)
        {
            return [(path, rest)];
        }

        return Values(group.Groups[1].Value)
            .SelectMany((value, index) =>
                Expand(path[..group.Index] + value + path[(group.Index + group.Length)..], Fill(rest, value, index)));
    }

    static string Fill(string rest, string value, int index) =>
        Choice().Replace(rest.Replace("{}", value, StringComparison.Ordinal),
            choice => choice.Groups[1].Value.Split('/') is var parts ? parts[index % parts.Length] : "");

    public static IEnumerable<string> Values(string group)
    {
        if (group[0] == '@')
        {
            return group[1..].Split(',').SelectMany(GeneralCast.Of).Select(person => $"{person.Id}");
        }

        var ends = group.Split("..");
        if (ends.Length != 2)
        {
            return group.Split(',');
        }

        int first = int.Parse(ends[0], CultureInfo.InvariantCulture),
            last = int.Parse(ends[1], CultureInfo.InvariantCulture);
        return Enumerable.Range(first, last - first + 1)
            .Select(number => number.ToString(CultureInfo.InvariantCulture).PadLeft(ends[0].Length, '0'));
    }
}
