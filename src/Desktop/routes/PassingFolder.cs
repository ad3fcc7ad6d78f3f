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
        if (Directory.Exists(Device))
        {
            return;
        }

        Directory.CreateDirectory(Device);
        foreach (string folder in (string[])[PlayFolder.Bundles, PlayFolder.BuiltIn])
        {
            Lend(folder, Path.Combine(Device, Path.GetFileName(folder)));
        }

        foreach (string list in Directory.Exists(PlayFolder.Path) ? Directory.GetFiles(PlayFolder.Path, "*.list") : [])
        {
            File.Copy(list, Path.Combine(Device, Path.GetFileName(list)));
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
