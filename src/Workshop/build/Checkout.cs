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

    /// <summary>The cells of a file's lines below its heading, divided by tabs.</summary>
    public static IEnumerable<(string[] Cells, string Where)> Rows(string file, int atLeast = 2) => Cells(
        System.IO.File.ReadLines(File(file)).Select((line, index) => (line, $"{file}:{index + 1}")).Skip(1), atLeast);

    /// <summary>The cells of some lines, divided by tabs. All lines with too few of them are named at once.</summary>
    /// <param name="lines">Each with its file and place.</param>
    public static List<(string[] Cells, string Where)> Cells(IEnumerable<(string Line, string Where)> lines, int atLeast = 2)
    {
        var rows = lines.Select(static row => (Cells: row.Line.Split('\t'), row.Where)).ToList();
        var faults = rows.Where(row => row.Cells.Length < atLeast)
            .Select(row => $"{row.Where}: {row.Cells.Length} columns instead of {atLeast}, with a tab between them").ToList();
        return faults.Count == 0 ? rows : throw new InvalidDataException(string.Join('\n', faults));
    }
}
