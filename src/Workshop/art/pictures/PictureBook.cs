using System.Globalization;

namespace Workshop;

/// <summary>Reads pictures and sprites from the data: columns divided by tabs, "#" starts a comment line.</summary>
public static class PictureBook
{
    public const string Folder = "content/art/pictures";

    /// <summary>Sharp on screens up to twice the design size, unless the size says otherwise: "170x62@1".</summary>
    const float Density = 2;

    static readonly Lazy<Dictionary<string, PictureLine>> Read = new(() =>
    {
        var all = new Dictionary<string, PictureLine>(StringComparer.OrdinalIgnoreCase);
        foreach (var (cells, where) in Lines(Folder, 3))
        {
            var size = cells[1].Split('@');
            var (width, height) = Size(size[0], where);
            float density = size.Length > 1 ? float.Parse(size[1], CultureInfo.InvariantCulture) : Density;
            foreach (var (path, layers) in PathPattern.Expand(cells[0], TextFacts.Fill(cells[2])))
            {
                if (!all.TryAdd(path, new PictureLine(path, width, height, layers, where) { Density = density }))
                {
                    throw new InvalidDataException($"{where}: {path} is already drawn in {all[path].Where}.");
                }
            }
        }

        return all;
    });

    /// <summary>By path; letter case doesn't matter.</summary>
    public static IReadOnlyDictionary<string, PictureLine> All => Read.Value;

    /// <summary>What to add for a missing picture of somebody, such as "Character/Card/card521"; empty for other pictures.</summary>
    public static string WhoIsMissing(string path) => string.Concat(
        from line in Lines(Folder, 3)
        let parts = line.Cells[0].Split("{@")
        where parts.Length == 2 && path.StartsWith(parts[0], StringComparison.OrdinalIgnoreCase)
        let id = path[parts[0].Length..]
        where id.All(char.IsAsciiDigit)
        let kinds = parts[1].TrimEnd('}').Replace(",", " or ", StringComparison.Ordinal)
        select $": {GeneralCast.File} needs a row {id} of the kind {kinds}");

    /// <summary>The rows of a table, or of all tables of a folder.</summary>
    internal static IEnumerable<(string[] Cells, string Where)> Lines(string place, int columns = 2) => Checkout.Cells(
        (place.EndsWith(".tsv", StringComparison.Ordinal) ? [place] : Checkout.Files(place, "*.tsv"))
            .SelectMany(file => File.ReadLines(Checkout.File(file)).Select((line, index) => (line, $"{file}({index + 1})")))
            .Where(static row => row.line.Length > 0 && row.line[0] != '#'),
        columns);

    /// <summary>"170x62"</summary>
    internal static (int Width, int Height) Size(string text, string where) => text.Split('x') is [var w, var h]
        ? (int.Parse(w, CultureInfo.InvariantCulture), int.Parse(h, CultureInfo.InvariantCulture))
        : throw new InvalidDataException($"{where}: '{text}' is not a size such as 64x64.");
}
