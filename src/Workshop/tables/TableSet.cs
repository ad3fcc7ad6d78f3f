using System.Collections.Concurrent;
using System.Globalization;

namespace Workshop;

/// <summary>All tables together, to look up what their cells refer to.</summary>
public sealed class TableSet
{
    private readonly Dictionary<string, TableSource> _tables;
    private readonly ConcurrentDictionary<(string Table, string Column), HashSet<int>> _values = new();

    public TableSet(IEnumerable<string> files) =>
        _tables = files.AsParallel().AsOrdered().Select(file => new TableSource(file)).ToDictionary(table => table.Name);

    public IEnumerable<TableSource> Tables => _tables.Values;

    /// <summary>The numbers that stand in a column; none when there is no such table.</summary>
    public HashSet<int> ValuesOf(string table, string column) => _values.GetOrAdd((table, column), _ =>
        _tables.TryGetValue(table, out var source)
            ? [.. source.Rows.Where(row => row.Item is not null).SelectMany(row => Numbers(source.ValueOf(row, column)))]
            : []);

    /// <summary>The whole numbers in a cell of any type. Texts hold them between bars and blanks.</summary>
    public static IEnumerable<int> Numbers(object value) => value switch
    {
        int number => [number],
        int[] numbers => numbers,
        string text => text.Split(['|', ' '], StringSplitOptions.RemoveEmptyEntries)
            .Select(piece => int.TryParse(piece, CultureInfo.InvariantCulture, out var number) ? number : 0),
        _ => [],
    };
}
