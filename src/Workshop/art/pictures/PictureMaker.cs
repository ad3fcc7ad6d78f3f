namespace Workshop;

/// <summary>Makes every picture of content/art/pictures, and one more for Chinese where it holds words.</summary>
public sealed class PictureMaker : IAssetMaker
{
    const string Chinese = "zh_CN";

    public IEnumerable<string> Sources => Recipes.Sources;

    public IEnumerable<Asset> Assets() => PictureBook.All.Values.SelectMany(Of);

    static IEnumerable<Asset> Of(PictureLine line)
    {
        var inputs = Recipes.InputsOf(line.Layers);
        var recipe = $"{line.Width}x{line.Height} {line.Layers}";
        var path = line.Path + line.Extension;
        yield return new Asset(path, () => line.ToFile(false)) { Recipe = recipe, Inputs = inputs };
        if (line.HasWords)
        {
            yield return new Asset(path, () => line.ToFile(true)) { Recipe = recipe + " zh", Inputs = inputs, Language = Chinese };
        }
    }
}
