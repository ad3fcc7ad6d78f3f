using System.Text.RegularExpressions;
using Widgets;

namespace Workshop;

/// <summary>
/// Checks the texts against each other, and the keys that code, layouts,
/// tables and scripts ask for against the texts.
/// </summary>
public sealed partial class TextCheck : IContentCheck
{
    private static readonly (string Folder, string Pattern, Regex Use)[] Users =
    [
        ("src/Client", "*.cs", InCode()),
        ("src/Server", "*.cs", InCode()),
        ("content/tables", "*.csv", InTables()),
        ("content/layouts", "*.xml", InLayouts()),
        ("content/scripts", "*.lua", InScripts()),
    ];

    public IEnumerable<string> Problems()
    {
        var lines = TextSources.Read();
        var keys = lines.Select(line => line.Key).ToHashSet();
        return
        [
            .. lines.GroupBy(line => line.Key).SelectMany(same => same.Skip(1))
                .Select(line => $"{line.File}:{line.Line}: the key {line.Key} is taken"),
            .. lines.SelectMany(Faults),
            .. Checkout.Files("src/Client", "*.cs").AsParallel().AsOrdered().SelectMany(SignsForAll),
            .. Users.SelectMany(user => Checkout.Files(user.Folder, user.Pattern).AsParallel().AsOrdered()
                .SelectMany(file => Missing(file, user.Use, keys))),
        ];
    }

    /// <summary>What is wrong with a text when it is filled.</summary>
    public static IEnumerable<string> Misprints(string text) =>
    [
        .. Wording.Faults(TextMarks.Remove(Placeholder().Replace(Choice().Replace(text, "$1"), "2"))),
        .. Contracted().IsMatch(text) ? ["contracts \"not\": texts say \"cannot\" and \"is not\""] : Array.Empty<string>(),
        .. Thousands().IsMatch(text) ? ["has thousands without separators"] : Array.Empty<string>(),
    ];

    private static IEnumerable<string> Faults(TextLine line)
    {
        var place = $"{line.File}:{line.Line}: {line.Key}";
        if (line.Texts.Values.Any(text => text.Contains('"')))
        {
            yield return $"{place} holds a double quote, which string tables cannot carry";
        }

        if (!line.Key.StartsWith("Language_", StringComparison.Ordinal) && Chinese().IsMatch(line.Texts["en"]))
        {
            yield return $"{place} has Chinese characters in its English text";
        }

        foreach (var fact in line.Texts.Values.SelectMany(TextFacts.Unknown).Distinct())
        {
            yield return $"{place} asks for {fact}, which no rule or table has";
        }

        foreach (var fault in line.Texts.Values.SelectMany(Misprints).Distinct())
        {
            yield return $"{place} {fault}";
        }

        if (line.Texts.Values.Any(text => text.Length == 0))
        {
            yield return $"{place} is not complete";
        }

        if (line.Texts.Values.Select(text => string.Join(' ', Placeholder().Matches(text).Select(match => match.Value).Distinct()
            .Order(StringComparer.Ordinal))).Distinct().Count() > 1)
        {
            yield return $"{place} has different placeholders in each language";
        }
    }

    private static IEnumerable<string> Missing(string file, Regex use, HashSet<string> keys)
    {
        var text = File.ReadAllText(Checkout.File(file));
        foreach (Match match in use.Matches(text))
        {
            // Where the key is only the beginning of one, some text has to begin so.
            var key = match.Groups["key"].Value;
            var isKnown = match.Groups["more"].Success
                ? keys.Any(known => known.StartsWith(key, StringComparison.Ordinal))
                : keys.Contains(key);
            if (!isKnown)
            {
                yield return $"{file}:{text.AsSpan(0, match.Index).Count('\n') + 1}: no text for the key {key}";
            }
        }
    }

    /// <summary>A Chinese character in a literal shows in every language. Developers' tools and the log may have some.</summary>
    private static IEnumerable<string> SignsForAll(string file) => file.Contains("/devtools/") ? []
        : from line in File.ReadLines(Checkout.File(file)).Index()
          where ChineseSign().IsMatch(line.Item) && !ForMakers().IsMatch(line.Item)
          select $"{file}:{line.Index + 1}: a Chinese character would show in English texts too: it belongs in content/texts";

    [GeneratedRegex(@"[\u2018-\u201F\u3000-\u303F\u4E00-\u9FFF\uFF00-\uFFEF]")]
    private static partial Regex Chinese();

    [GeneratedRegex("""["'][^"']*[、：【】（）]""")]
    private static partial Regex ChineseSign();

    [GeneratedRegex(@"Log\w*\(|\b(?:Error|Info|Warning)\(|IsChinese|//")]
    private static partial Regex ForMakers();

    [GeneratedRegex(@"n't\b")]
    private static partial Regex Contracted();

    [GeneratedRegex(@"(?<![\w#.,:/|-])\d{4,}(?![\w:|])")]
    private static partial Regex Thousands();

    [GeneratedRegex("""\{\d+[^}|]*\}""")]
    private static partial Regex Placeholder();

    // The word for one or for any other number, which only English needs.
    [GeneratedRegex("""\{\d+:[^}|]*\|([^}]*)\}""")]
    private static partial Regex Choice();

    [GeneratedRegex("""\b(?:Lan|LanFormat|ToastKey|Refusal)\(\s*\$?"(?<key>\w+)(?:(?<more>\{)|"\s*(?<more>\+)?)""")]
    private static partial Regex InCode();

    // Tables hold their own texts; a cell that is spelt like a key is taken for one.
    [GeneratedRegex(@"(?<=^|,)(?<key>U[IT]_\w+)(?=,|$)", RegexOptions.Multiline)]
    private static partial Regex InTables();

    [GeneratedRegex(@"\bkey=""(?<key>\w+)""")]
    private static partial Regex InLayouts();

    [GeneratedRegex("""\bLan\(\s*["'](?<key>\w+)["']\s*(?<more>\.\.)?""")]
    private static partial Regex InScripts();
}
