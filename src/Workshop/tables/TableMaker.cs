using System.Reflection;
using Shared;

namespace Workshop;

/// <summary>Offers the tables for their text bundle, once for each language that has texts of its own there.</summary>
public sealed class TableMaker : IAssetMaker
{
    public IEnumerable<Assembly> Reflects => [typeof(TableList).Assembly];

    public IEnumerable<Asset> Assets() => TableSource.AllFiles().SelectMany(file => LanguagesOf(file).Select(language =>
        new Asset($"{TextBundles.Tables}/{Path.GetFileName(file)}",
            () => new TableSource(file).Write(language ?? Languages.Supported[0]))
        {
            Inputs = [file, .. TextFacts.FilesIn(File.ReadAllText(Checkout.File(file)))],
            Recipe = language ?? "",
            Language = language,
        }));

    private static IEnumerable<string?> LanguagesOf(string file)
    {
        var headings = File.ReadLines(Checkout.File(file)).ElementAtOrDefault(3) ?? "";
        return Languages.Supported.Where(language => headings.Contains("." + language, StringComparison.Ordinal)).Prepend(null);
    }
}
