using System.Text;
using Shared;

namespace Workshop;

/// <summary>Scripts, which go into their text bundle as they stand, and the names that they share with the code.</summary>
public sealed class TextFiles : IAssetMaker
{
    public const string Folder = "content/scripts";

    public IEnumerable<Asset> Assets()
    {
        var names = ScriptEnums.Text();
        return Copies().Append(
            new Asset($"{TextBundles.Scripts}/enums.lua", () => Encoding.UTF8.GetBytes(names)) { Recipe = names });
    }

    /// <summary>A file in a folder that has a language's name is for that language.</summary>
    private static IEnumerable<Asset> Copies() =>
        from file in Checkout.Files(Folder, "*.lua")
        select Asset.Copy($"{TextBundles.Scripts}/{Path.GetFileName(file)}", file) with
        {
            Language = Languages.Supported.FirstOrDefault(language =>
                file.StartsWith($"{Folder}/{language}/", StringComparison.Ordinal)),
        };
}
