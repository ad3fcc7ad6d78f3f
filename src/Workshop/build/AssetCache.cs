namespace Workshop;

/// <summary>Keeps what was made under the digest of what it was made from. Several checkouts may share one folder.</summary>
public sealed class AssetCache(string folder)
{
    public const string Variable = "CONTENT_CACHE";

    private const string PrunedMark = "pruned";

    private static readonly TimeSpan _day = TimeSpan.FromDays(1);
    private static readonly TimeSpan _keptUnused = TimeSpan.FromDays(7);

    public static AssetCache Open() =>
        new(Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } folder
            ? folder
            : Checkout.File("artifacts/content-cache"));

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

    public void Remove(string key) => File.Delete(FileOf(key));

    /// <summary>Marks these as in use, by the time of their files.</summary>
    public void Keep(IEnumerable<string> keys)
    {
        var now = DateTime.UtcNow;
        foreach (var file in keys.Select(key => new FileInfo(FileOf(key)))
            .Where(file => file.Exists && now - file.LastWriteTimeUtc > _day))
        {
            file.LastWriteTimeUtc = now;
        }
    }

    /// <summary>Once a day, removes what no checkout has used for a week.</summary>
    public void Prune()
    {
        var (now, mark) = (DateTime.UtcNow, Path.Combine(folder, PrunedMark));
        if (!Directory.Exists(folder) || now - File.GetLastWriteTimeUtc(mark) < _day)
        {
            return;
        }

        File.WriteAllBytes(mark, []);

        // The folder also holds the art packages.
        var files = Directory.GetDirectories(folder).Where(shelf => Path.GetFileName(shelf).Length == 2)
            .SelectMany(Directory.GetFiles);
        foreach (var file in files.Where(file => now - File.GetLastWriteTimeUtc(file) > _keptUnused))
        {
            File.Delete(file);
        }
    }

    private string FileOf(string key) => Path.Combine(folder, key[..2], key);
}
