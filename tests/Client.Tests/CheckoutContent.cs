using Engine;
using TVG;
using Widgets;
using Workshop;

namespace Client.Tests;

/// <summary>
/// Serves layouts, tables, texts, settings and scripts from their sources.
/// Pictures, models and sounds are only known by name.
/// </summary>
internal static class CheckoutContent
{
    private static readonly string[] _loadFailures = ["SyncLoadResource failed: ", " Load Failed ! "];
    private static readonly Dictionary<string, Template?> _layouts = [];
    private static readonly Lazy<LayoutShared> _shared = new(LayoutFiles.ReadShared);
    private static readonly LayoutSources _sources = new();
    private static readonly Dictionary<(string, string), byte[]?> _bytes = [];

    private static readonly Lazy<IAssetMaker[]> _makers = new(static () => [.. Found.All<IAssetMaker>()]);
    private static readonly Dictionary<IAssetMaker, ILookup<string, Workshop.Asset>> _offers = [];

    private static bool _isExtended;

    public static void Install()
    {
        ResourceMgr.DoDispose();
        if (_isExtended)
        {
            // They hold what only the last test's assets offered.
            _layouts.Clear();
            _isExtended = false;
        }

        AssetPack.Elsewhere = static (path, kind) =>
            kind == typeof(Template) ? FindLayout(path)
            : kind == typeof(TextAsset) && path.Contains("/Lan/", StringComparison.OrdinalIgnoreCase)
                ? new TextAsset(Read(path + ".txt")!)
            : null;
        ResourceMgr.TextsElsewhere = static (bundle, entry) => Read($"{bundle}/{entry}");
    }

    /// <summary>Serves more until the next test.</summary>
    public static void Extend(Func<string, Type, Engine.Asset?> more)
    {
        var layouts = AssetPack.Elsewhere!;
        AssetPack.Elsewhere = (path, kind) => layouts(path, kind) ?? more(path, kind);
        _isExtended = true;
    }

    /// <summary>Whether the content build makes something of that name, given without its extension.</summary>
    public static bool Offers(string path) => Named(path).Any();

    /// <summary>Whether the error only says that something which the game has isn't drawn for tests.</summary>
    public static bool Excuses(string error) =>
        Array.Find(_loadFailures, words => error.StartsWith(words, StringComparison.Ordinal)) is { } failure
            ? Offers(error[failure.Length..])
        : error.Split('"') is ["There is no scene ", var scene, "."] && Offers($"Scenes/{scene}");

    private static byte[]? Read(string path)
    {
        string language = $"{Game.Instance()!.Data!.GetCurrentLanguage(true)}";
        if (!_bytes.TryGetValue((path, language), out var bytes))
        {
            var asset = Named(Path.ChangeExtension(path, null)).Where(asset => (asset.Language ?? language) == language)
                .MaxBy(asset => asset.Language);
            _bytes[(path, language)] = bytes = asset?.Make();
        }

        // The readers of text bundles own what they get.
        return bytes?.ToArray();
    }

    // From the first maker that has it: to list some of them takes a second.
    private static IEnumerable<Workshop.Asset> Named(string path) => _makers.Value
        .OrderBy(maker => maker is StandInMaker ? 2 : maker is TableMaker or StringTables or SettingsMaker or TextFiles ? 0 : 1)
        .Select(maker => OffersOf(maker)[path])
        .FirstOrDefault(static assets => assets.Any()) ?? [];

    private static ILookup<string, Workshop.Asset> OffersOf(IAssetMaker maker)
    {
        if (!_offers.TryGetValue(maker, out var offers))
        {
            _offers[maker] = offers = maker.Assets().ToLookup(static asset => Path.ChangeExtension(asset.Path, null),
                StringComparer.OrdinalIgnoreCase);
        }

        return offers;
    }

    private static Template? FindLayout(string path)
    {
        if (!_layouts.TryGetValue(path, out var template))
        {
            _layouts[path] =
                template = _sources.FindLayout(path) is not null ? Compile($"{LayoutFiles.Folder}/{path}{LayoutFiles.Extension}")
                    : WindowTable.Layouts().ContainsValue(path) ? WindowStandIns.Make(path)
                    : null;
        }

        return template;
    }

    private static Template Compile(string file) =>
        new(LayoutFiles.Compile(file, _shared.Value, _sources, new LayoutOptions()).Made!);
}
