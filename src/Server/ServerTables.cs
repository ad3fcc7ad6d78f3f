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

    /// <summary>For tests: from the sources, since the content that the checkout has made may be older than they are.</summary>
    public static byte[]? Read(string file) => _sources.GetOrAdd(file, ReadSource);

    // A checkout whose content was never made has only the sources.
    public static Func<string, byte[]?> In(string language) => _readers.GetOrAdd(language, static language =>
        File.Exists(Path.Combine(PlayFolder.Bundles, TextBundles.Tables))
            ? TextBundles.Open(TextBundles.Tables, language).Read
            : ReadSource);

    // The sources hold the texts of other languages too, in columns named like "strName.zh_CN".
    public static byte[]? ReadSource(string file)
    {
        var path = Path.Combine(PlayFolder.Checkout, "content", "tables", file);
        if (!File.Exists(path))
        {
            return null;
        }

        var lines = File.ReadAllLines(path);
        var own = CSVReader.SplitCsvLine(lines[HeadingLine]).Select(heading => !heading.Contains('.')).ToArray();
        var text = new StringBuilder("\n\n\n");
        foreach (var line in lines.Skip(HeadingLine))
        {
            text.AppendJoin(',', CSVReader.SplitCsvLine(line).Where((_, column) => own[column]).Select(CSVReader.Quote))
                .Append('\n');
        }

        return Encoding.UTF8.GetBytes(text.ToString());
    }
}
