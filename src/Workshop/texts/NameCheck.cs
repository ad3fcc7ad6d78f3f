using System.Text.RegularExpressions;
using Shared;

namespace Workshop;

/// <summary>
/// Finds texts that call a thing by a second name. The names stand in content/texts/glossary.tsv; people and cities have theirs
/// in the tables.
/// </summary>
public sealed partial class NameCheck : IContentCheck
{
    private const char Or = '|';

    private static readonly (string Table, string Column)[] _people =
    [
        (nameof(CSVNPC), nameof(CSVNPC.Item.strName)), (nameof(CSVCard), nameof(CSVCard.Item.strName)),
        (nameof(CSVCupCountryCitys), nameof(CSVCupCountryCitys.Item.strName)),
    ];

    private readonly List<Term> _terms = [.. Checkout.Rows(TextSources.Glossary, 5).Select(static row =>
        new Term(row.Cells[0], row.Cells[1].Split(Or), Names(row.Cells[3]), Names(row.Cells[4])))];

    private readonly List<Said> _texts = [.. InTexts(), .. InTables(), .. InPictures(), .. InEffects()];

    // In English a name of several words is one wherever it stands; a single word may also be meant as any other.
    private readonly ILookup<string, string> _names;

    public NameCheck() => _names = _terms.SelectMany(static term => term.English.Where(IsName).Select(name => (name, term.Chinese)))
        .Concat(_texts.Where(static text => text.IsName).Select(static text => (text.English, text.Chinese)))
        .Distinct().ToLookup(static name => name.Item1, static name => name.Item2);

    public IEnumerable<string> Problems() => _texts.DistinctBy(static text => (text.English, text.Chinese)).AsParallel().AsOrdered()
        .SelectMany(text => Faults(text.English, text.Chinese).Select(fault => $"{text.Place}: {fault}: {text.English} | {text.Chinese}"));

    /// <summary>What a text calls by another name than other texts do, or than it does in its other language.</summary>
    public IEnumerable<string> Faults(string english, string chinese)
    {
        foreach (var term in _terms)
        {
            foreach (var second in term.NotChinese.Where(chinese.Contains).Concat(term.NotEnglish.Where(name => Says(english, name))))
            {
                yield return $"\"{second}\" is a second name of {term}";
            }
        }

        var alone = _terms.FindAll(term => term.Chinese == Plain(chinese));
        if (alone.Count > 0 && !alone.Exists(term => term.English.Any(name => IsSame(name, english))))
        {
            yield return $"the name is {alone[0]}";
        }

        foreach (var name in _names.Where(name => Says(english, name.Key) && !name.Any(chinese.Contains)))
        {
            yield return $"{name.Key} is called {string.Join(Or, name)}";
        }
    }

    private static string[] Names(string cell) => cell.Split(Or, StringSplitOptions.RemoveEmptyEntries);

    private static bool IsName(string term) => SeveralWords().IsMatch(term);

    private static string Plain(string text) => Colour().Replace(text, "").Trim(' ', ':', '.', '!', '…', '：', '。', '！');

    private static bool IsSame(string name, string text) => Article().Replace(Plain(text), "")
        .Equals(Article().Replace(name, ""), StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether the words stand in a text, and not only as parts of longer ones.</summary>
    private static bool Says(string text, string words)
    {
        for (var at = text.IndexOf(words, StringComparison.Ordinal); at >= 0;
            at = text.IndexOf(words, at + 1, StringComparison.Ordinal))
        {
            var end = at + words.Length;
            if ((at == 0 || !char.IsLetter(text[at - 1])) && (end == text.Length || !char.IsLetter(text[end])))
            {
                return true;
            }
        }

        return false;
    }

    private static IEnumerable<Said> InTexts() => TextSources.Read().Concat(TextSources.Read(TextSources.OfServer))
        .Select(static line => new Said($"{line.File}:{line.Line}", line.Texts["en"], line.Texts["zh_CN"], false));

    private static IEnumerable<Said> InTables() =>
        from table in TableSource.AllFiles().AsParallel().AsOrdered().Select(static file => new TableSource(file))
        from own in table.Columns.Index().Where(static column => column.Item.Language is not null)
        let plain = table.Columns.Index().First(column => column.Item.Name == own.Item.Name).Index
        from row in table.Rows
        where row.Cells[own.Index].Length > 0
        select new Said($"{table.File}:{row.Line}", row.Cells[plain], row.Cells[own.Index],
            _people.Contains((table.Name, own.Item.Name)));

    private static IEnumerable<Said> InPictures() =>
        from file in Checkout.Files("content/art/pictures", "*.tsv")
        from line in File.ReadLines(Checkout.File(file)).Index()
        from Match words in InBothLanguages().Matches(line.Item)
        select new Said($"{file}:{line.Index + 1}", words.Groups[1].Value, words.Groups[2].Value, false);

    private static IEnumerable<Said> InEffects() =>
        from line in PictureBook.Lines(EffectMaker.Table)
        from effect in PathPattern.Expand(line.Cells[0], line.Cells[1])
        from Match words in FloatingWords().Matches(effect.Layers)
        select new Said(line.Where, words.Groups[1].Value.Replace('_', ' '), words.Groups[2].Value, false);

    [GeneratedRegex(@"\[(?:[0-9a-f]{6}|-)\]")]
    private static partial Regex Colour();

    [GeneratedRegex("^the ", RegexOptions.IgnoreCase)]
    private static partial Regex Article();

    [GeneratedRegex(@"^[A-Z]\S*(?: (?:of|the|[A-Z]\S*))+$")]
    private static partial Regex SeveralWords();

    [GeneratedRegex("""
        "([^"|]+)\|([^"|]+)"
        """)]
    private static partial Regex InBothLanguages();

    [GeneratedRegex(@" text=([^\s|]+)\|(\S+)")]
    private static partial Regex FloatingWords();

    /// <summary>A text in both languages, and whether it names a person or a city.</summary>
    private sealed record Said(string Place, string English, string Chinese, bool IsName);

    /// <summary>What a thing is called, and names that it had or might get.</summary>
    private sealed record Term(string Chinese, string[] English, string[] NotChinese, string[] NotEnglish)
    {
        public override string ToString() => $"{English[0]} ({Chinese})";
    }
}
