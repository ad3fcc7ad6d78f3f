using SkiaSharp;

namespace Workshop;

/// <summary>
/// Small pictures that the server gives to the web:
/// the generals that players show around, and the players' own faces.
/// </summary>
public sealed class WebPictureMaker : IAssetMaker
{
    private const float Smaller = 0.5f;

    private static readonly (string Path, string Folder)[] _kinds =
        [("Character/Card/pcard", "cards"), ("UI/Players/PlayerIcon", "heads")];

    public IEnumerable<System.Reflection.MemberInfo> PicksFrom => Recipes.Book;

    public IEnumerable<Asset> Assets() =>
        from kind in _kinds
        from line in PictureBook.All.Values
        where line.Path.StartsWith(kind.Path, StringComparison.Ordinal) && int.TryParse(line.Path[kind.Path.Length..], out _)
        select new Asset($"builtin/{kind.Folder}/{line.Path[kind.Path.Length..]}.png", () => Draw(line)) { Recipe = line.Recipe };

    private static byte[] Draw(PictureLine line)
    {
        using var picture = line.Paint(Smaller);
        using var file = picture.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }
}
