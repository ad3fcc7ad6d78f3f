namespace Client;

/// <summary>Files and directories.</summary>
public static class TkFileUtil
{
    private const string Assets = "Assets/";

    public static void CreateDirectoryFromFileName(string filename) => CreateDirectory(Path.GetDirectoryName(filename));

    public static void CreateDirectory(string? path)
    {
        if (!string.IsNullOrEmpty(path))
        {
            Directory.CreateDirectory(path);
        }
    }

    /// <summary>Replaces files that are there already.</summary>
    public static void CopyDirectory(string sourceDirName, string destDirName, bool copySubDirs)
    {
        DirectoryInfo source = new(sourceDirName);
        if (!source.Exists)
        {
            throw new DirectoryNotFoundException("Source directory does not exist or could not be found: " + sourceDirName);
        }

        // Listed before the target is made, which may lie inside the source.
        DirectoryInfo[] below = copySubDirs ? source.GetDirectories() : [];
        Directory.CreateDirectory(destDirName);
        foreach (FileInfo file in source.GetFiles())
        {
            file.CopyTo(Path.Combine(destDirName, file.Name), true);
        }

        foreach (DirectoryInfo directory in below)
        {
            CopyDirectory(directory.FullName, Path.Combine(destDirName, directory.Name), true);
        }
    }

    /// <summary>All files in and below a directory; for a file, only that file.</summary>
    public static string[] GetFilesInDirectory(string filename)
    {
        if (Directory.Exists(filename))
        {
            return [.. Directory.GetFiles(filename).Select(Slashes), .. Directory.GetDirectories(filename)
                .SelectMany(GetFilesInDirectory)];
        }

        return File.Exists(filename) ? [Slashes(filename)] : [];
    }

    /// <summary>Positive when the second file is newer.</summary>
    public static long CompareTimeStamp(string fileA, string fileB) =>
        File.GetLastWriteTimeUtc(fileB).Ticks - File.GetLastWriteTimeUtc(fileA).Ticks;

    /// <summary>Also deletes a read-only file.</summary>
    public static bool DeleteFile(string path)
    {
        if (!File.Exists(path))
        {
            return false;
        }

        File.SetAttributes(path, FileAttributes.Normal);
        File.Delete(path);
        return true;
    }

    /// <summary>The path as seen from the working directory; empty when it lies elsewhere.</summary>
    public static string RelativeAssetPath(string path, string relativeTo)
    {
        path = Slashes(path);
        string full = path.StartsWith('/') ? "Assets" + path : Path.GetDirectoryName(relativeTo) + "/" + path;
        return TkString.GetFromPrefix(Slashes(Path.GetFullPath(full)), Slashes(Directory.GetCurrentDirectory()) + "/", true);
    }

    public static string GetAssetPath(string path) =>
        Assets + path[(path.LastIndexOf(Assets, StringComparison.Ordinal) is var at and >= 0 ? at + Assets.Length : 0)..];

    /// <summary>Tells files that belong to the assets from those that tools leave beside them.</summary>
    public static bool FilterInvalidFiles(string path, bool isUsingMeta)
    {
        string extension = Path.GetExtension(path);
        return !extension.Contains("DS_Store") && !extension.Contains("manifest") && !(isUsingMeta && extension.Contains("meta"));
    }

    private static string Slashes(string path) => path.Replace('\\', '/');
}
