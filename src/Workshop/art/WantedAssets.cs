namespace Workshop;

/// <summary>
/// What the game's code asks for by name: the lists in content/lists. In a path "{1..4}" stands for numbers, "{0..}" for numbers
/// without a known end, of which the first must be there, and "{name}" for a value that only the game knows.
/// </summary>
public static class WantedAssets
{
    public const string Folder = "content/lists";

    public static IEnumerable<(string Path, string Shows, string Where)> Read(string list) =>
        Rows(list).SelectMany(row => Expand(row.Cells[0]).Select(path => (path, row.Cells[1], row.Where)));

    public static IEnumerable<(string[] Cells, string Where)> Rows(string list) => Checkout.Rows($"{Folder}/{list}.tsv");

    public static IEnumerable<string> Expand(string path)
    {
        int open = path.IndexOf('{', StringComparison.Ordinal),
            close = path.IndexOf('}', StringComparison.Ordinal);
        if (open < 0)
        {
            return [path];
        }

        var group = path[(open + 1)..close];
        var ends = group.Split("..");
        bool known = group.Contains(',', StringComparison.Ordinal) || ends.Length == 2;
        var values = !known ? []
            : ends.Length == 2 && !ends[1].All(char.IsAsciiDigit) || ends[^1].Length == 0 ? [ends[0]]
            : PathPattern.Values(group);
        return values.SelectMany(value => Expand(path[..open] + value + path[(close + 1)..]));
    }
}
