using Shared;

namespace Workshop;

/// <summary>Files of this checkout, named from its top folder.</summary>
public static class Checkout
{
    public static string File(string path) => Path.Combine(PlayFolder.Checkout, path);

    public static bool ChangedSince(string folder, DateTime time) =>
        Files(folder).Any(file => System.IO.File.GetLastWriteTimeUtc(File(file)) >= time);

    /// <summary>The files below a folder in a fixed order, named from the top folder; none when it doesn't exist.</summary>
    public static IEnumerable<string> Files(string folder, string pattern = "*")
    {
        var root = File(folder);
        return Directory.Exists(root)
            ? Directory.EnumerateFiles(root, pattern, SearchOption.AllDirectories)
                .Select(file => Path.GetRelativePath(PlayFolder.Checkout, file).Replace('\\', '/'))
                .Order(StringComparer.Ordinal)
            : [];
    }
}
