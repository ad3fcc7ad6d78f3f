using System.Globalization;

namespace Shared;

/// <summary>
/// Numbers in a table's text cells, which list them with bars between. Anything that isn't a number counts as 0.
/// </summary>
public static class CellNumbers
{
    public static int Read(ReadOnlySpan<char> text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public static int First(string cell) => Read(cell.IndexOf('|') is >= 0 and var end ? cell.AsSpan(0, end) : cell);

    public static int Last(string cell) => Read(cell.AsSpan(cell.LastIndexOf('|') + 1));

    /// <summary>Empty places are left out.</summary>
    public static int[] All(string cell, char between = '|') =>
        Array.ConvertAll(cell.Split(between, StringSplitOptions.RemoveEmptyEntries), static part => Read(part));

    /// <summary>The entry of a list; 0 outside it.</summary>
    public static int At(this IReadOnlyList<int>? list, int index) =>
        list is not null && index >= 0 && index < list.Count ? list[index] : 0;
}
