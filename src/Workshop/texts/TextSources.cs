namespace Workshop;

/// <summary>Reads content/texts: a file for each feature, with a column for each language.</summary>
public static class TextSources
{
    public const string Folder = "content/texts";

    /// <summary>The texts that the start screen needs before anything is updated.</summary>
    public const string EarlyFile = Folder + "/start.tsv";

    /// <summary>What things are called, in the texts and everywhere else.</summary>
    public const string Glossary = Folder + "/glossary.tsv";

    /// <summary>What the server's bots and notices say.</summary>
    public const string OfServer = "src/Server/texts.tsv";

    /// <summary>All texts, the early ones first.</summary>
    public static List<TextLine> Read() =>
        [.. Checkout.Files(Folder, "*.tsv").Where(file => file != Glossary)
            .OrderBy(file => file != EarlyFile).ThenBy(file => file, StringComparer.Ordinal).SelectMany(Read)];

    public static IEnumerable<TextLine> Read(string file)
    {
        var lines = File.ReadAllLines(Checkout.File(file));
        var languages = lines[0].Split('\t')[1..];
        for (var number = 1; number < lines.Length; number++)
        {
            var fields = lines[number].Split('\t');
            if (fields.Length != languages.Length + 1)
            {
                throw new InvalidDataException($"{file}:{number + 1}: {fields.Length} columns instead of {languages.Length + 1}");
            }

            yield return new TextLine(fields[0], languages.Zip(fields[1..].Select(TextFacts.Fill)).ToDictionary(pair => pair.First, pair => pair.Second),
                file, number + 1);
        }
    }
}
