namespace Workshop;

/// <summary>Keeps what was made under the digest of what it was made from. Several checkouts may share one folder.</summary>
public sealed class AssetCache(string folder)
{
    public const string Variable = "CONTENT_CACHE";

    public static AssetCache Open() =>
        new(Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } folder ? folder : Checkout.File("artifacts/content-cache"));

    public bool Has(string key) => File.Exists(FileOf(key));

    public byte[] Read(string key) => File.ReadAllBytes(FileOf(key));

    public void Write(string key, byte[] content)
    {
        var file = FileOf(key);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);

        // Another checkout may write the same asset at this moment.
        var fresh = $"{file}.{Environment.ProcessId}";
        File.WriteAllBytes(fresh, content);
        File.Move(fresh, file, overwrite: true);
    }

    private string FileOf(string key) => Path.Combine(folder, key[..2], key);
}
