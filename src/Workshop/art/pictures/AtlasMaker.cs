using System.Reflection;

namespace Workshop;

/// <summary>
/// Packs the sprites of each file of content/art/sprites into "UI/Atlas/NAME":
/// the picture and the list of places.
/// </summary>
public sealed class AtlasMaker : IAssetMaker
{
    public IEnumerable<MemberInfo> PicksFrom => Recipes.Book;

    public IEnumerable<Asset> Assets() =>
        SpriteBook.All.Values.GroupBy(sprite => sprite.Atlas).SelectMany(group => Of(group.Key, [.. group]));

    static IEnumerable<Asset> Of(string name, SpriteLine[] sprites)
    {
        var atlas = new Atlas(sprites);
        var recipe = string.Join('\n', sprites.Select(sprite => $"{sprite.Name} {sprite.Border} {sprite.Picture.Recipe}"));
        yield return new Asset($"UI/Atlas/{name}.sheet", atlas.List) { Recipe = recipe };
        yield return new Asset($"UI/Atlas/{name}.png", () => atlas.ToPng(false)) { Recipe = recipe };
        if (sprites.Any(sprite => sprite.Picture.HasWords))
        {
            // List and picture have one name, and that leads to the language's own bundle.
            yield return new Asset($"UI/Atlas/{name}.sheet", atlas.List) { Recipe = recipe, Language = "zh_CN" };
            yield return new Asset($"UI/Atlas/{name}.png", () => atlas.ToPng(true))
            {
                Recipe = recipe + " zh",
                Language = "zh_CN",
            };
        }
    }
}
