using Shared;

namespace Workshop;

/// <summary>Scripts, which go into their text bundle as they stand.</summary>
public sealed class TextFiles : IAssetMaker
{
    public const string Folder = "content/scripts";

    /// <summary>A file in a folder that has a language's name is for that language.</summary>
    public IEnumerable<Asset> Assets() =>
        from file in Checkout.Files(Folder, "*.lua")
        select Asset.Copy($"{TextBundles.Scripts}/{Path.GetFileName(file)}", file) with
        {
            Language = Languages.Supported.FirstOrDefault(language =>
                file.StartsWith($"{Folder}/{language}/", StringComparison.Ordinal)),
        };
}
