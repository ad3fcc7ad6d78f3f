namespace Workshop;

/// <summary>Gathers what all makers offer.</summary>
public static class AssetCatalogue
{
    private const string ArtPackageList = "src/Workshop/art-packages.targets";

    public static List<BuiltAsset> Gather(IEnumerable<IAssetMaker> makers, InputDigests digests, List<string> errors)
    {
        var offered = makers.AsParallel().AsOrdered().SelectMany(maker => Offered(maker, digests, errors)).ToList();
        var chosen = new List<BuiltAsset>();
        foreach (var rivals in offered.GroupBy(asset => (asset.Path, asset.Source.Language)))
        {
            var own = rivals.Where(asset => !asset.Source.IsStandIn).ToList();
            if (own.Count > 1)
            {
                errors.Add($"{own[0].Source.Path}: offered {own.Count} times");
            }

            chosen.Add(own.Count > 0 ? own[0] : rivals.First());
        }

        return chosen;
    }

    private static List<BuiltAsset> Offered(IAssetMaker maker, InputDigests digests, List<string> errors)
    {
        try
        {
            var code = string.Join(' ', (string[])
            [
                CodeDigest.Of([maker.GetType(), .. maker.GetType().GetConstructors()], maker.PicksFrom),
                .. maker.Reflects.Select(program => $"{program.ManifestModule.ModuleVersionId}"),
                .. maker.Sources.Append(ArtPackageList).Select(digests.Of),
            ]);
            return [.. maker.Assets().Select(asset => new BuiltAsset(asset, KeyOf(asset, code, digests)))];
        }
        catch (Exception failure)
        {
            lock (errors)
            {
                errors.Add($"{maker.GetType().Name}: {failure.GetBaseException().Message}");
            }

            return [];
        }
    }

    private static string KeyOf(Asset asset, string code, InputDigests digests) =>
        InputDigests.OfText(string.Join('\n',
            asset.Inputs.Select(digests.Of).Prepend(asset.Recipe).Prepend(asset.Path).Prepend(code)));
}
