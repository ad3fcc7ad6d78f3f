using Shared;

namespace Desktop;

/// <summary>
/// A device of its own for one route: the content as it was built, and nothing that another game has left or leaves.
/// </summary>
internal sealed class PassingFolder : IDisposable
{
    private readonly string _root;
    private readonly bool _isKept;

    /// <param name="kept">A folder for routes that follow one another.</param>
    public PassingFolder(string? kept)
    {
        _isKept = kept is not null;
        _root = kept is null ? Directory.CreateTempSubdirectory("route").FullName : Path.GetFullPath(kept);
        Directory.CreateDirectory(Device);

        // The checkout whose content a kept device was lent may be gone.
        string[] missing =
            [.. new[] { PlayFolder.Bundles, PlayFolder.BuiltIn }.Where(folder => !Directory.Exists(LentAs(folder)))];
        foreach (string folder in missing)
        {
            File.Delete(LentAs(folder));
            Lend(folder, LentAs(folder));
        }

        if (missing.Length > 0 && Directory.Exists(PlayFolder.Path))
        {
            foreach (string list in Directory.GetFiles(PlayFolder.Path, "*.list"))
            {
                File.Copy(list, LentAs(list), overwrite: true);
            }
        }
    }

    public string Device => Path.Combine(_root, "device");

    public string Server => Path.Combine(_root, "server");

    // Links are removed, not followed.
    public void Dispose()
    {
        if (!_isKept)
        {
            Directory.Delete(_root, recursive: true);
        }
    }

    private string LentAs(string path) => Path.Combine(Device, Path.GetFileName(path));

    private static void Lend(string folder, string to)
    {
        try
        {
            Directory.CreateSymbolicLink(to, folder);
        }
        catch (Exception forbidden) when (forbidden is IOException or UnauthorizedAccessException)
        {
            // Some systems keep links for administrators.
            Directory.CreateDirectory(to);
            foreach (string file in Directory.GetFiles(folder))
            {
                File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
            }
        }
    }
}
