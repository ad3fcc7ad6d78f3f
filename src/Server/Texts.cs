using Shared;

namespace Server;

/// <summary>
/// What the server says in its own words: its name, its announcements, the talk of its bots.
/// A key can have many lines.
/// </summary>
internal sealed class Texts
{
    private readonly ILookup<string, string> _lines;

    public Texts(string language)
    {
        using var reader = new StreamReader(typeof(Texts).Assembly.GetManifestResourceStream("texts.tsv")!);
        var rows = reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(line => line.Split('\t')).ToList();
        var column = Math.Max(1, Array.IndexOf(rows[0], TextBundles.Readable(language)));
        (Language, Languages) = (rows[0][column], rows[0][1..]);
        _lines = rows.Skip(1).ToLookup(row => row[0], row => row[column]);
    }

    public string Language { get; }

    /// <summary>All languages that it could speak.</summary>
    public IReadOnlyList<string> Languages { get; }

    public string this[string key] => _lines[key].First();

    public string[] All(string key) => [.. _lines[key]];
}
