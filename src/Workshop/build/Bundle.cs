using TVG;

namespace Workshop;

/// <summary>A bundle file to be written.</summary>
public sealed record Bundle(string Name, IReadOnlyList<BuiltAsset> Assets)
{
    /// <summary>The build that the bundle belongs to; null for text bundles and scenes.</summary>
    public UabBuildBatch? Batch { get; init; }

    /// <summary>The scene that the bundle holds.</summary>
    public string? Scene { get; init; }

    /// <summary>The languages whose lists name the bundle.</summary>
    public required IReadOnlyList<string> Languages { get; init; }

    public bool IsText { get; init; }

    /// <summary>Changes when the bundle's bytes do.</summary>
    public string Key(string form, string textKey) =>
        InputDigests.OfText(string.Join('\n',
            Assets.Select(asset => $"{asset.Path} {asset.Key}").Prepend(IsText ? textKey : "").Prepend(form)));
}
