using TVG;

namespace Workshop;

/// <summary>Says which bundle holds which asset. The client finds an asset by the same rule, from its path alone.</summary>
public static class BundlePlan
{
    private const int AssetsPerBundle = 256;
    private const string SceneExtension = ".scene";

    private static readonly string[] TextBundles =
        [Shared.TextBundles.Tables, Shared.TextBundles.Settings, Shared.TextBundles.Scripts];

    public static List<Bundle> Make(IReadOnlyList<BuiltAsset> assets, IReadOnlyList<string> languages)
    {
        var texts = TextBundles.SelectMany(name => Variants(name, assets, languages));
        var rest = assets.Where(asset => !TextBundles.Any(name => asset.Path.StartsWith(name + "/", StringComparison.Ordinal)))
            .ToList();
        var scenes = rest.Where(asset => asset.Extension == SceneExtension).ToList();

        // What lies in a folder named after a scene belongs to it alone, and is loaded with it.
        var ofScene = scenes.ToDictionary(scene => scene.Path[..^SceneExtension.Length], _ => new List<BuiltAsset>());
        foreach (var asset in rest.Where(asset => ofScene.ContainsKey(asset.Folder)))
        {
            ofScene[asset.Folder].Add(asset);
        }

        // A language's own assets are looked for before those for all.
        var folders = rest.Where(asset => asset.Extension != SceneExtension && !ofScene.ContainsKey(asset.Folder))
            .GroupBy(asset => (asset.Folder, asset.Source.Language))
            .OrderBy(group => group.Key.Language is null)
            .ThenBy(group => group.Key.Folder, StringComparer.Ordinal)
            .ThenBy(group => group.Key.Language, StringComparer.Ordinal)
            .SelectMany(group => Folder(group.Key.Folder, group.Key.Language, [.. group], languages));
        return
        [
            .. texts, .. scenes.Select(scene => Scene(scene, ofScene[scene.Path[..^SceneExtension.Length]], languages)),
            .. folders,
        ];
    }

    /// <summary>One bundle for the first language, and one for each other language that has entries of its own.</summary>
    private static IEnumerable<Bundle> Variants(string name, IReadOnlyList<BuiltAsset> assets, IReadOnlyList<string> languages)
    {
        var entries = assets.Where(asset => asset.Path.StartsWith(name + "/", StringComparison.Ordinal)).ToList();
        var ofLanguage = languages.ToDictionary(language => language, language => entries
            .Where(asset => asset.Source.Language is null || asset.Source.Language == language)
            .GroupBy(asset => asset.Path)
            .Select(rivals => rivals.MaxBy(asset => asset.Source.Language is not null)!)
            .OrderBy(asset => asset.Path, StringComparer.Ordinal)
            .ToList());
        var sharing = languages.Where(language => ofLanguage[language].SequenceEqual(ofLanguage[languages[0]])).ToList();
        yield return new Bundle(name, ofLanguage[languages[0]]) { Languages = sharing, IsText = true };
        foreach (var language in languages.Except(sharing))
        {
            yield return new Bundle(Shared.TextBundles.VariantName(name, language), ofLanguage[language])
            {
                Languages = [language],
                IsText = true,
            };
        }
    }

    private static Bundle Scene(BuiltAsset asset, List<BuiltAsset> parts, IReadOnlyList<string> languages)
    {
        var name = Path.GetFileNameWithoutExtension(asset.Path);
        return new Bundle($"scene-{name}.uab", [asset, .. parts.OrderBy(part => part.Path, StringComparer.Ordinal)])
        {
            Scene = name,
            Languages = languages,
        };
    }

    private static IEnumerable<Bundle> Folder(
        string folder, string? language, List<BuiltAsset> assets, IReadOnlyList<string> languages)
    {
        var types = assets.Select(asset => AssetKinds.Of(asset.Extension).Type).Distinct().ToList();
        if (types.Count > 1 && types.Exists(type => type is AssetType.Font or AssetType.Shader))
        {
            throw new InvalidDataException($"{folder}: fonts and shaders need a folder of their own");
        }

        var batch = new UabBuildBatch
        {
            Name = (folder.Length > 0 ? folder.Replace('/', '-') : "other")
                + (language is null ? "" : "@" + language.ToLowerInvariant()),
            SourcePath = folder.Length > 0 ? folder + "/" : "",
            UabCount = (uint)((assets.Count / AssetsPerBundle) + 1),
            AssetType = (uint)(folder.Length > 0 ? types[0] : AssetType.Fallback),
        };
        for (var index = 0; index < batch.UabCount; index++)
        {
            yield return new Bundle($"{batch.Name}_{index}.uab",
                [.. assets.Where(asset => Place(asset, batch) == index).OrderBy(asset => asset.Path, StringComparer.Ordinal)])
            {
                Batch = batch,
                Languages = language is null ? languages : [language],
            };
        }
    }

    private static int Place(BuiltAsset asset, UabBuildBatch batch) =>
        HashCollection.BkdrHash(asset.Path[..^asset.Extension.Length]) % (int)batch.UabCount;
}
