using Engine;

namespace Workshop;

/// <summary>Names the pictures, sprites, models, scenes, shaders and clips that the game asks for and nobody makes yet.</summary>
public sealed class AssetListCheck : IContentCheck
{
    public IEnumerable<string> Problems()
    {
        var made = Found.All<IAssetMaker>()
            .SelectMany(maker => maker.Assets())
            .Where(asset => !asset.IsStandIn)
            .Select(asset => Path.ChangeExtension(asset.Path, null))
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        var figures = ModelMaker.Motions();
        figures.Add("Scenes/13CupCountry/camel", Camel.Motions);
        return
        [
            .. Missing("pictures", made.Contains),
            .. Missing("sprites", SpriteBook.All.ContainsKey),
            .. Missing("models", made.Contains),
            .. Missing("scenes", name => made.Contains("Scenes/" + name)),
            .. Missing("shaders", name => Shader.BuiltIn(name) is not null),
            .. WantedClip.Listed().Select(clip => clip.Fault(made, figures)).OfType<string>(),
        ];
    }

    static IEnumerable<string> Missing(string list, Func<string, bool> isMade) =>
        WantedAssets.Read(list).Where(wanted => !isMade(wanted.Path))
            .Select(wanted => $"{wanted.Where}: nothing makes {wanted.Path}: {wanted.Shows}");
}
