using System.Globalization;
using Engine;

namespace TVG;

/// <summary>Writes to the log what the game keeps on the device.</summary>
public static class CachingChecker
{
    private const float Megabyte = 1024f * 1024f;
    private static readonly string _line = new('=', 40);

    public static void printLocalStorageUsage()
    {
        // The cache is a plain folder: it may fill what is free on its disk.
        var disk = Directory.Exists(Device.CacheFolder) ? new DriveInfo(Device.CacheFolder).AvailableFreeSpace : 0;
        var used = Directory.Exists(Device.CacheFolder) ? Files(Device.CacheFolder).Sum(file => file.Length) : 0;
        Log($"Cache ready: {Directory.Exists(Device.CacheFolder)}");
        Log($"Max cache: {(disk + used) / (1 << 20)}M");
        Log($"Free cache size: {disk / (1 << 20)}");
        Log($"Occupied cache size: {used / (1 << 20)}");
        printPersistentFolderUsage();
        printTemporaryFolderUsage();
    }

    public static void printPersistentFolderUsage() =>
        Print(Device.PersistentFolder, "PersistentDataFolder", "PersistentData", withCount: false);

    public static void printTemporaryFolderUsage() =>
        Print(Device.CacheFolder, "TemporaryCacheFolder", "TemporaryCache", withCount: false);

    public static void printLibraryFolderUsage() =>
        Print(Device.CacheFolder + "/..", "LibraryFolder", "LibraryFolder", withCount: true);

    public static void Log(string message) => DebugEx.Log("[Caching Checker]" + message);

    private static IEnumerable<FileInfo> Files(string folder) =>
        new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories);

    private static void Print(string folder, string title, string shortName, bool withCount)
    {
        Log(_line);
        Log($"{title} = {folder}");
        if (!Directory.Exists(folder))
        {
            Log($"{title} not exists!");
            return;
        }

        var root = new DirectoryInfo(folder).FullName.Replace('\\', '/');
        var (count, total) = (0, 0L);
        foreach (var file in Files(folder))
        {
            Log($"{file.FullName.Replace('\\', '/').Replace(root, shortName, StringComparison.Ordinal)} , size = {Size(file.Length)}M");
            count++;
            total += file.Length;
        }

        Log(withCount ? $"{title} fileCount = {count} , size = {Size(total)}M" : $"{title} size = {Size(total)}M");
        Log(_line);
    }

    private static string Size(long length) => (length / Megabyte).ToString("0.00", CultureInfo.InvariantCulture);
}
