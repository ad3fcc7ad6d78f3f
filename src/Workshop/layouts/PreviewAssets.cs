using Engine;
using Widgets;

namespace Workshop;

/// <summary>
/// Gives the toolkit fonts, sprites and pictures straight from the checkout;
/// what was drawn once comes from the cache.
/// </summary>
public sealed class PreviewAssets(string language = "en") : IWidgetAssets
{
    private readonly Lazy<Dictionary<string, BuiltAsset>> _drawn = new(() =>
        Gather(language, new AtlasMaker(), new PictureMaker()));

    /// <summary>Plates with names, for pictures that nobody has drawn. Listing them reads all tables.</summary>
    private readonly Lazy<Dictionary<string, BuiltAsset>> _standIns = new(() => Gather(language, new StandInMaker()));

    /// <summary>What only a running game asks for: tables, texts, models.</summary>
    private readonly Lazy<Dictionary<string, BuiltAsset>> _others = new(() =>
        Gather(language, [.. Found.All<IAssetMaker>().Where(maker =>
            maker is not (LayoutMaker or WindowStandIns or AtlasMaker or PictureMaker or StandInMaker))]));

    private static readonly string[] _modelExtensions = [".effect", ".model"];

    private readonly AssetCache _cache = AssetCache.Open();
    private readonly Dictionary<string, Font> _fonts = [];
    private readonly Dictionary<string, SpriteSheet?> _sheets = [];
    private readonly Dictionary<string, Texture?> _pictures = [];

    public IReadOnlyList<Font> SpareFonts => [FindFont("Main")!, FindFont("Arabic")!, FindFont("Thai")!, FindFont("Korean")!];

    public Font? FindFont(string name)
    {
        if (!_fonts.TryGetValue(name, out var font) && FontMaker.Files.ContainsKey(name))
        {
            _fonts[name] = font = new Font(FontMaker.Read(name)) { Name = name };
        }

        return font;
    }

    public Shader? FindShader(string name) => Shader.BuiltIn(name);

    public SpriteSheet? FindSheet(string name)
    {
        if (!_sheets.TryGetValue(name, out var sheet))
        {
            var path = $"ui/atlas/{name}".ToLowerInvariant();
            if (Read(path + ".sheet") is { } list && Read(path + ".png") is { } picture)
            {
                sheet = SpriteSheet.Read(name, System.Text.Encoding.UTF8.GetString(list), Texture.FromFile(picture, name));
            }

            _sheets[name] = sheet;
        }

        return sheet;
    }

    public Texture? FindPicture(string path)
    {
        if (!_pictures.TryGetValue(path, out var picture))
        {
            var asset = Find(path.ToLowerInvariant() + ".png") ?? Find(path.ToLowerInvariant() + ".webp");
            if (asset is not null)
            {
                picture = Texture.FromFile(Bytes(asset), path);
                picture.Density = asset.Source.Density;
            }

            _pictures[path] = picture;
        }

        return picture;
    }

    /// <summary>A table, a text or the like by its whole path in lower case.</summary>
    public byte[]? ReadOther(string path) => _others.Value.TryGetValue(path, out var asset) ? Bytes(asset) : null;

    /// <summary>An effect or a model.</summary>
    public Template? FindModel(string path)
    {
        foreach (var extension in _modelExtensions)
        {
            if (ReadOther(path.ToLowerInvariant() + extension) is { } bytes)
            {
                return (Template)AssetCodec.Read(AssetKind.Template, bytes, AssetPack.FindOpen);
            }
        }

        return null;
    }

    public void PlaySound(string path) { }

    private static Dictionary<string, BuiltAsset> Gather(string language, params IAssetMaker[] makers) =>
        AssetCatalogue.Gather(makers, new InputDigests(), [])
            .Where(asset => asset.Source.Language is null or "en" || asset.Source.Language == language)
            .OrderByDescending(asset => asset.Source.Language == language).DistinctBy(asset => asset.Path)
            .ToDictionary(asset => asset.Path);

    /// <summary>The bytes of an asset by its whole path in lower case; drawn or made when the cache lacks them.</summary>
    public byte[]? Read(string path) => Find(path) is { } asset ? Bytes(asset) : null;

    private BuiltAsset? Find(string path) =>
        _drawn.Value.GetValueOrDefault(path) ?? _standIns.Value.GetValueOrDefault(path);

    private byte[] Bytes(BuiltAsset asset)
    {
        if (!_cache.Has(asset.Key))
        {
            _cache.Write(asset.Key, asset.Source.Make());
        }

        return _cache.Read(asset.Key);
    }
}
