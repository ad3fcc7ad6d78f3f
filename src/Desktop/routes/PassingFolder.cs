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

        // What a kept device was lent may be another checkout's, or older than this one's.
        string[] lists = Directory.Exists(PlayFolder.Path) ? Directory.GetFiles(PlayFolder.Path, "*.list") : [];
        bool isCurrent = Array.TrueForAll(lists, list =>
            File.Exists(LentAs(list)) && File.ReadAllBytes(list).AsSpan().SequenceEqual(File.ReadAllBytes(LentAs(list))));
        foreach (string folder in new[] { PlayFolder.Bundles, PlayFolder.BuiltIn })
        {
            var lent = new DirectoryInfo(LentAs(folder));
            if (lent.LinkTarget is { } target ? target != folder : !lent.Exists || !isCurrent)
            {
                if (lent.Exists)
                {
                    // Of a link, only the link itself is deleted.
                    lent.Delete(recursive: lent.LinkTarget is null);
                }
                else
                {
                    File.Delete(lent.FullName);
                }

                Lend(folder, lent.FullName);
            }
        }

        if (!isCurrent)
        {
            Array.ForEach(lists, list => File.Copy(list, LentAs(list), overwrite: true));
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
            // Some systems let only administrators make links.
            Directory.CreateDirectory(to);
            foreach (string file in Directory.GetFiles(folder))
            {
                File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
            }
        }
    }
}
