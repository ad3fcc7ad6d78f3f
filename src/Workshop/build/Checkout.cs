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

    /// <summary>What tabs divide in a line.</summary>
    /// <param name="where">The file and the line, for whoever has forgotten one.</param>
    public static string[] Cells(string line, string where, int atLeast = 2) =>
        line.Split('\t') is var cells && cells.Length >= atLeast
            ? cells
            : throw new InvalidDataException($"{where}: {cells.Length} columns instead of {atLeast}, with a tab between them");
}
