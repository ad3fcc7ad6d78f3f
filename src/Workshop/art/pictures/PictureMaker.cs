using System.Reflection;

namespace Workshop;

/// <summary>Makes every picture of content/art/pictures, and one more for Chinese where it holds words.</summary>
public sealed class PictureMaker : IAssetMaker
{
    const string Chinese = "zh_CN";

    public IEnumerable<MemberInfo> PicksFrom => Recipes.Book;

    public IEnumerable<Asset> Assets() => PictureBook.All.Values.SelectMany(Of);

    static IEnumerable<Asset> Of(PictureLine line)
    {
        var recipe = line.Recipe;
        var path = line.Path + line.Extension;
        yield return new Asset(path, () => line.ToFile(false)) { Recipe = recipe, Density = line.Density };
        if (line.HasWords)
        {
            yield return new Asset(path, () => line.ToFile(true))
            {
                Recipe = recipe + " zh",
                Density = line.Density,
                Language = Chinese,
            };
        }
    }
}
