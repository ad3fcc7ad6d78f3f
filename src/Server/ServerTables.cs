using System.Collections.Concurrent;
using System.Text;
using Shared;

namespace Server;

/// <summary>The game-design tables as the game itself has them.</summary>
public static class ServerTables
{
    private const int HeadingLine = 3;

    private static readonly ConcurrentDictionary<string, Func<string, byte[]?>> _readers = [];
    private static readonly ConcurrentDictionary<string, byte[]?> _sources = [];

    // All at once: a table that somebody edits while tests or trials run would change in their middle, when it is first asked for.
    private static readonly Lazy<Dictionary<string, string[]>> _lines = new(static () =>
        Directory.EnumerateFiles(Path.Combine(PlayFolder.Checkout, "content", "tables"))
            .ToDictionary(static path => Path.GetFileName(path), File.ReadAllLines));

    /// <summary>For tests: from the sources, since the content that the checkout has made may be older than they are.</summary>
    public static byte[]? Read(string file) => _sources.GetOrAdd(file, ReadSource);

    // A checkout whose content was never made has only the sources.
    public static Func<string, byte[]?> In(string language) => _readers.GetOrAdd(language, static language =>
        File.Exists(Path.Combine(PlayFolder.Bundles, TextBundles.Tables))
            ? TextBundles.Open(TextBundles.Tables, language).Read
            : file => ReadSource(file, language));

    // The sources hold the texts of other languages too, in columns named like "strName.zh_CN".
    public static byte[]? ReadSource(string file) => ReadSource(file, "en");

    private static byte[]? ReadSource(string file, string language)
    {
        if (!_lines.Value.TryGetValue(file, out var lines))
        {
            return null;
        }

        var headings = CSVReader.SplitCsvLine(lines[HeadingLine]);
        var own = headings.Where(static heading => !heading.Contains('.')).ToArray();
        var columns = Array.ConvertAll(own, heading => Array.IndexOf(headings, $"{heading}.{language}") is >= 0 and var spoken
            ? spoken
            : Array.IndexOf(headings, heading));
        var text = new StringBuilder("\n\n\n").AppendJoin(',', own).Append('\n');
        foreach (var line in lines.Skip(HeadingLine + 1))
        {
            var cells = CSVReader.SplitCsvLine(line);
            text.AppendJoin(',', columns.Where(column => column < cells.Length).Select(column => CSVReader.Quote(cells[column])))
                .Append('\n');
        }

        return Encoding.UTF8.GetBytes(text.ToString());
    }
}
