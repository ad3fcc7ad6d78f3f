using Engine;

namespace Workshop;

/// <summary>Names the pictures, sprites, models, scenes, shaders and clips that the game asks for and nobody makes yet.</summary>
public sealed class AssetListCheck : IContentCheck
{
    /// <summary>The models that can't be made before the game has the component that they consist of.</summary>
    public static IEnumerable<(string Path, string Text)> Waiting() =>
        from wanted in WantedAssets.Read("models")
        join template in WantedLayouts.Listed.WithoutFile on wanted.Path equals template.Path
        where !SceneParts.Exists(template.Class)
        select (wanted.Path, $"{wanted.Where}: {wanted.Path} waits for its component {template.Class}: {wanted.Shows}");

    public IEnumerable<string> Problems()
    {
        var made = Found.All<IAssetMaker>()
            .SelectMany(maker => maker.Assets())
            .Where(asset => !asset.IsStandIn)
            .Select(asset => Path.ChangeExtension(asset.Path, null))
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        var waiting = Waiting().Select(model => model.Path).ToHashSet();
        var figures = ModelMaker.Motions();
        figures.Add("Scenes/13CupCountry/camel", Camel.Motions);
        return
        [
            .. Missing("pictures", made.Contains),
            .. Missing("sprites", SpriteBook.All.ContainsKey),
            .. Missing("models", path => made.Contains(path) || waiting.Contains(path)),
            .. Missing("scenes", name => made.Contains("Scenes/" + name)),
            .. Missing("shaders", name => Shader.BuiltIn(name) is not null),
            .. WantedClip.Listed().Select(clip => clip.Fault(made, figures)).OfType<string>(),
        ];
    }

    static IEnumerable<string> Missing(string list, Func<string, bool> isMade) =>
        WantedAssets.Read(list).Where(wanted => !isMade(wanted.Path)).Select(wanted => $"{wanted.Where}: nothing makes {wanted.Path}: {wanted.Shows}");
}
