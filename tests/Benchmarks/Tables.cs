/*
 * Measures the design tables in three ways: preloading them from the English bundle, turning them
 * into rows at first use, and parsing made-up CSV text. The first two need the bundle on disk and
 * are replaced by a message if it isn't there. The row speed needs no content, because Rows puts
 * its own bytes into CSVResources before it asks for the instance.
 */
using System.Diagnostics;
using System.Text;
using Shared;

namespace Benchmarks;

/// <summary>What the design tables cost at start, at first use and by the row.</summary>
internal static class Tables
{
    public static void Run()
    {
        if (File.Exists(TextBundles.FileOf(PlayFolder.Bundles, TextBundles.Tables, "en")))
        {
            Measure.Time($"preload of {TableList.Count} tables", 30, Preload);
            FirstUse();
        }
        else
        {
            Console.WriteLine("  no tables to preload: make the content first");
        }

        Rows("13 columns", Enumerable.Range(1, 100_000)
            .Select(id => $"{id},2,0,General Souls,What remains of courage,1|2|3,Levels and advances,UI/a,UI/b,UI/c,UI/d,1,0"));
        // The commas within quotes keep these rows at 13 columns while making the parser deal with
        // quoted fields.
        Rows("13 columns, 3 quoted", Enumerable.Range(1, 100_000).Select(id =>
            $"{id},2,0,\"Souls, many\",\"What remains, if any\",1|2|3,\"Levels, advances\",UI/a,UI/b,UI/c,UI/d,1,0"));
    }

    private static void Preload() => Preload(_ => { });

    /// <summary>
    /// Passes the name of each entry to the callback before reading it; FirstUse collects its list
    /// of tables that way.
    /// </summary>
    private static void Preload(Action<string> read)
    {
        using var bundle = TextBundles.Open(TextBundles.Tables, "en");
        TableList.Preload((_, entry) =>
        {
            read(Path.GetFileNameWithoutExtension(entry));
            return bundle.Read(entry);
        }, () => { });
    }

    private static void FirstUse()
    {
        var tables = new List<string>();
        // Loads the tables again before the watch starts, so the time below is that of getting the
        // rows and not of reading the bundle.
        Preload(tables.Add);
        var watch = Stopwatch.StartNew();
        var rows = tables.Sum(table => TableList.Rows(table)!.Count);
        Measure.Print($"first use of all, {rows} rows", watch.Elapsed.TotalMilliseconds, 250, "ms");
    }

    private static void Rows(string what, IEnumerable<string> rows)
    {
        // Each Prepend goes in front of the one before, so the text starts with three empty lines,
        // then the header, then the rows.
        var file = Encoding.UTF8.GetBytes(string.Join('\n', rows.Prepend("id,,,,,,,,,,,,").Prepend("").Prepend("").Prepend("")));
        var times = Enumerable.Range(0, 7).Select(_ =>
        {
            // Has to come before the new bytes are set, so that Instance parses them afresh in
            // each of the seven runs.
            CSVResources.Release();
            (CSVResources._asset, CSVResources.IsLoaded) = (file, true);
            var watch = Stopwatch.StartNew();
            var count = CSVResources.Instance().m_kItems.Count;
            return count / watch.Elapsed.TotalSeconds;
        }).Order().ToArray();
        // The seven speeds are sorted, so index 3 is the median and a single slow or fast run
        // doesn't count.
        Measure.AtLeast(what, times[3], 200_000, "rows a second");
    }
}
