using System.Reflection;

namespace Workshop;

/// <summary>A plain plate with its name for every picture that the game asks for and nobody has drawn.</summary>
public sealed class StandInMaker : IAssetMaker
{
    public IEnumerable<MemberInfo> PicksFrom => Recipes.Book;

    public IEnumerable<Asset> Assets() =>
        WantedAssets.Read("pictures").Select(wanted => wanted.Path)
            .Concat(OfTables())
            .Distinct(StringComparer.OrdinalIgnoreCase)
            .Where(path => !PictureBook.All.ContainsKey(path) && !PictureBook.All.ContainsKey(path + "0"))
            .Select(StandIn);

    static IEnumerable<string> OfTables() =>
        from table in new TableSet(TableSource.AllFiles()).Tables
        from column in table.Columns
        where column is { Rule: "picture", Language: null }
        from row in table.Rows
        where row.Item is not null
        from path in ((string)table.ValueOf(row, column.Name)).Split('|')
        where path.Contains('/', StringComparison.Ordinal)
        select path;

    static Asset StandIn(string path)
    {
        var line = new PictureLine(path, 128, 128,
            $"tile 1 + label \"{path[(path.LastIndexOf('/') + 1)..].Replace('"', ' ')}\" pad=16,44", nameof(StandInMaker));
        return new Asset(path + line.Extension, () => line.ToFile(false)) { Recipe = line.Recipe, IsStandIn = true };
    }
}
