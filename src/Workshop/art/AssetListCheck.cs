namespace Workshop;

/// <summary>Names the pictures, sprites, models and clips that the game asks for and nobody makes yet.</summary>
public sealed class AssetListCheck : IContentCheck
{
    public IEnumerable<string> Problems()
    {
        var made = Found.All<IAssetMaker>()
            .SelectMany(maker => maker.Assets())
            .Where(asset => !asset.IsStandIn)
            .Select(asset => Path.ChangeExtension(asset.Path, null))
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        return
        [
            .. Missing("pictures", made.Contains),
            .. Missing("sprites", SpriteBook.All.ContainsKey),
            .. Missing("models", made.Contains),
        ];
    }

    static IEnumerable<string> Missing(string list, Func<string, bool> isMade) =>
        WantedAssets.Read(list).Where(wanted => !isMade(wanted.Path)).Select(wanted => $"{wanted.Where}: nothing makes {wanted.Path}: {wanted.Shows}");
}
