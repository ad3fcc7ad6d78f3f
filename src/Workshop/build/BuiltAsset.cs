namespace Workshop;

/// <summary>An asset with the digest of all it is made from, under which the cache keeps its bytes.</summary>
public sealed record BuiltAsset(Asset Source, string Key)
{
    /// <summary>The path as the bundles spell it.</summary>
    public string Path { get; } = Source.Path.ToLowerInvariant();

    public string Folder => Path.Contains('/') ? Path[..Path.LastIndexOf('/')] : "";

    public string Extension => System.IO.Path.GetExtension(Path);
}
