using Shared;

namespace Workshop;

/// <summary>Tables and scripts that go into their text bundles as they stand.</summary>
public sealed class TextFiles : IAssetMaker
{
    public IEnumerable<string> Sources => [];

    public IEnumerable<Asset> Assets() => [.. Folder("content/tables", "*.csv", TextBundles.Tables), .. Folder("content/scripts", "*.lua", TextBundles.Scripts)];

    /// <summary>A file in a folder that has a language's name is for that language.</summary>
    private static IEnumerable<Asset> Folder(string folder, string pattern, string bundle) =>
        from file in Checkout.Files(folder, pattern)
        select Asset.Copy($"{bundle}/{Path.GetFileName(file)}", file) with
        {
            Language = Languages.Supported.FirstOrDefault(language => file.StartsWith($"{folder}/{language}/", StringComparison.Ordinal)),
        };
}
