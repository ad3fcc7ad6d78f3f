using System.Globalization;

namespace Server;

/// <summary>A damaged database was put aside.</summary>
/// <param name="Restored">When the copy was made that has taken its place; null where none was good.</param>
internal sealed record Repair(string PutAside, DateTimeOffset? Restored);

/// <summary>The same of a single part, which was put aside under a name of its own.</summary>
internal sealed record PartRepair(string Document, string Part, DateTimeOffset? Restored);

/// <summary>Copies of the database, thinned out by age: the last few, the first of some days, the first of some months.</summary>
internal static class Backups
{
    private const int Newest = 3;
    private const int Days = 7;
    private const int Months = 6;
    private const string Stamp = "yyyyMMdd-HHmmss";

    // What SQLite keeps beside a file belongs to that file alone.
    private static readonly string[] _endings = ["", "-wal", "-shm"];

    public static void Add(DataFolder folder, DateTimeOffset now, Action<string> write)
    {
        // These were made while the clock was ahead. The new one comes after them, or they would be the newest until that time.
        foreach (var (age, copy) in All(folder).Where(copy => copy.Time > now).Reverse().Index())
        {
            File.Move(copy.File, NameAt(folder, now.AddSeconds(-1 - age)), overwrite: true);
        }

        var name = NameAt(folder, now);
        try
        {
            File.Delete(name + ".new");
            write(name + ".new");
            File.Move(name + ".new", name, overwrite: true);
        }
        finally
        {
            // Half a copy would take the room that the players' data may need.
            File.Delete(name + ".new");
        }

        var all = All(folder);
        var kept = all.TakeLast(Newest)
            .Concat(all.DistinctBy(copy => copy.Time.Date).TakeLast(Days))
            .Concat(all.DistinctBy(copy => (copy.Time.Year, copy.Time.Month)).TakeLast(Months));
        foreach (var (file, _) in all.Except(kept).Where(copy => copy.File != name))
        {
            File.Delete(file);
        }
    }

    /// <summary>Puts a damaged database aside, and the newest good copy in its place; null when there was no need.</summary>
    public static Repair? Mend(DataFolder folder, Func<string, bool> isSound)
    {
        var file = folder[Database.FileName];
        if (!File.Exists(file) || isSound(file))
        {
            return null;
        }

        // Chosen and copied first, so that a stop in between finds the same damage again.
        var good = All(folder).LastOrDefault(copy => isSound(copy.File));
        if (good.File is null && new FileInfo(file).Length == 0)
        {
            // A first start that found no room for more: nothing is lost, and it may find none again and again.
            return null;
        }

        if (good.File is not null)
        {
            File.Copy(good.File, file + ".new", overwrite: true);
        }

        var aside = Enumerable.Range(1, int.MaxValue - 1).Select(number => folder[$"damaged-{number}.db"])
            .First(name => !File.Exists(name));
        foreach (var ending in _endings.Reverse().Where(ending => File.Exists(file + ending)))
        {
            File.Move(file + ending, aside + ending, overwrite: true);
        }

        if (good.File is not null)
        {
            File.Move(file + ".new", file);
        }

        return new Repair(aside, good.File is null ? null : good.Time);
    }

    /// <summary>Oldest first. A file that a player has named otherwise is his own.</summary>
    public static List<(string File, DateTimeOffset Time)> All(DataFolder folder) =>
    [
        .. from file in Directory.GetFiles(Place(folder), "*.db")
           let time = DateTimeOffset.TryParseExact(
               Path.GetFileNameWithoutExtension(file), Stamp,
               CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var read)
               ? read
               : default
           where time != default
           orderby time
           select (file, time),
    ];

    private static string NameAt(DataFolder folder, DateTimeOffset time) =>
        Path.Combine(Place(folder), time.UtcDateTime.ToString(Stamp, CultureInfo.InvariantCulture) + ".db");

    private static string Place(DataFolder folder) => Directory.CreateDirectory(folder["backup"]).FullName;
}
