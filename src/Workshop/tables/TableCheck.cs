using System.Globalization;
using System.Text.RegularExpressions;

namespace Workshop;

/// <summary>Checks the rows of all tables against what the header lines ask of them.</summary>
public sealed partial class TableCheck : IContentCheck
{
    private readonly TableSet _tables;
    private readonly RewardKinds _rewards;
    private readonly HashSet<string> _assets;

    // What a word in a file's second line asks of the cells. Besides these words there are: a table's name for the id of one of
    // its rows, "Table.column" for a number that stands in that column, "kind column" for a kind of reward whose parameter stands
    // in that column, and "0.." for ids that run from there without gaps.
    private readonly Dictionary<string, Func<object, IEnumerable<string?>>> _rules;

    public TableCheck()
        : this(new TableSet(TableSource.AllFiles()),
            [.. Found.All<IAssetMaker>().SelectMany(maker => maker.Assets()).Where(asset => !asset.IsStandIn)
                .Select(asset => Path.ChangeExtension(asset.Path, null).ToLowerInvariant())])
    {
    }

    /// <param name="tables">All tables.</param>
    /// <param name="assets">The assets that the game has: paths in lower case, without their extensions.</param>
    public TableCheck(TableSet tables, HashSet<string> assets)
    {
        (_tables, _assets) = (tables, assets);
        _rewards = new RewardKinds(tables);
        _rules = new()
        {
            ["kind"] = value => TableSet.Numbers(value).Select(kind => _rewards.Fault(kind)),
            ["triple"] = value => (int[])value is var price && price[0] != 0 ? [_rewards.Fault(price[0], price[1])] : [],
            ["reward"] = value => [_rewards.Fault((string)value)],
            ["rewards"] = value => ((string)value).Split(' ').Select(_rewards.Fault),
            ["costs"] = value => ((string)value).Split('|').Select(price => price.Split(' ') is [var kind, var count, _]
                ? _rewards.Fault($"{kind}|0|{count}")
                : $"\"{price}\" is not a price such as 2 500 0"),
            ["window"] = value => [WindowWays.FaultOfJump([.. TableSet.Numbers(value)])],
            ["picture"] = paths => Missing("picture", paths),
            ["model"] = paths => Missing("model", paths),
            ["speaker"] = value => int.TryParse((string)value, CultureInfo.InvariantCulture, out var id)
                ? [IsSomebody(id) ? null : $"there is no general {id}"]
                : Missing("picture", value),
            ["effect"] = paths => Missing("effect", paths),
            ["sound"] = paths => Missing("sound", paths),
        };
    }

    public IEnumerable<string> Problems() => _tables.Tables.AsParallel().AsOrdered().SelectMany(Problems);

    /// <summary>What is wrong with a value by a word that may stand in a file's second line.</summary>
    public IEnumerable<string> Faults(string rule, object value) =>
        (_rules.GetValueOrDefault(rule) ?? Reference(rule))(value).OfType<string>();

    private static bool IsNone(object value) => value is 0 or -1 or "" or "0" or "null" or "NULL";

    private IEnumerable<string> Problems(TableSource table)
    {
        var twice = table.Rows.Where(row => row.Item is not null).GroupBy(row => row.Item!.Id).SelectMany(same => same.Skip(1));
        return
        [
            .. table.Faults,
            .. twice.Select(row => $"{table.File}:{row.Line}: the id {row.Item!.Id} is taken"),
            .. table.Columns.Index().SelectMany(column =>
                column.Item.Language is null ? Ruled(table, column.Item) : Translated(table, column.Index)),
        ];
    }

    private IEnumerable<string> Ruled(TableSource table, TableColumn column)
    {
        var readable = table.Rows.Where(row => row.Item is not null);
        if (column.Rule.Length == 0)
        {
            return NamesLetters().IsMatch(column.Name)
                ? [$"{table.File}:2: {column.Name} names letters, so its cells must be CSVMail"]
                : [];
        }

        if (column.Rule.Split("..") is [var first, ""])
        {
            return readable.Where((row, index) => row.Item!.Id != int.Parse(first, CultureInfo.InvariantCulture) + index)
                .Take(1).Select(row => $"{table.File}:{row.Line}: the ids must run from {first} without gaps");
        }

        if (column.Rule.Split(' ') is ["kind", var parameter])
        {
            return from row in readable
                   let kind = (int)table.ValueOf(row, column.Name)
                   let fault = kind == 0
                       ? null
                       : _rewards.Fault(kind, TableSet.Numbers(table.ValueOf(row, parameter)).FirstOrDefault())
                   where fault is not null
                   select $"{table.File}:{row.Line}: {column.Name}: {fault}";
        }

        return from row in readable
               let value = table.ValueOf(row, column.Name)
               where !IsNone(value)
               from fault in Faults(column.Rule, value)
               select $"{table.File}:{row.Line}: {column.Name}: {fault}";
    }

    private Func<object, IEnumerable<string?>> Reference(string rule)
    {
        var parts = rule.Split('.');
        var known = _tables.ValuesOf(parts[0], parts.ElementAtOrDefault(1) ?? "id");
        return value => value is string text && !NumberList().IsMatch(text) ? [$"\"{text}\" is not a list of numbers"]
            : TableSet.Numbers(value).Where(number => number is not (0 or -1) && !known.Contains(number))
                .Select(number => $"{rule} has no {number}");
    }

    private bool IsSomebody(int id) =>
        _tables.ValuesOf(nameof(Shared.CSVCard), "id").Contains(id) || _tables.ValuesOf(nameof(Shared.CSVLevelWarriors), "id").Contains(id);

    // A large picture may lie in pieces, whose names end in 0, 1 and so on.
    private IEnumerable<string?> Missing(string kind, object paths) => ((string)paths).Split('|')
        .Where(path => !_assets.Contains(path.ToLowerInvariant()) && !_assets.Contains(path.ToLowerInvariant() + "0"))
        .Select(path => $"there is no {kind} {path}{PictureBook.WhoIsMissing(path)}");

    // A text of another language stands behind the plain one.
    private static IEnumerable<string> Translated(TableSource table, int index)
    {
        var plain = table.Columns.Index().First(column => column.Item.Name == table.Columns[index].Name).Index;
        foreach (var row in table.Rows.Where(row => row.Cells.Length == table.Columns.Count))
        {
            var (text, own) = (row.Cells[plain], row.Cells[index]);
            var fault = Chinese().IsMatch(text) ? "holds Chinese"
                : text.Contains('"') || own.Contains('"') ? "holds a double quote, which the game would show twice"
                : text.Length == 0 && own.Length > 0 ? "lacks the English text"
                : own.Length == 0 && Words().IsMatch(text) ? $"lacks the text for {table.Columns[index].Language}"
                : own.Length > 0 && !PlaceholdersOf(text).SetEquals(PlaceholdersOf(own))
                    ? "has different placeholders in each language"
                : TextCheck.Misprints(text).Concat(TextCheck.Misprints(own)).FirstOrDefault();
            if (fault is not null)
            {
                yield return $"{table.File}:{row.Line}: {table.Columns[index].Name} {fault}";
            }
        }
    }

    private static HashSet<string> PlaceholdersOf(string text) => [.. Placeholder().Matches(text).Select(match => match.Value)];

    [GeneratedRegex("Mail(?!Type)")]
    private static partial Regex NamesLetters();

    [GeneratedRegex(@"^-?\d+([| ]-?\d+)*$")]
    private static partial Regex NumberList();

    [GeneratedRegex(@"\p{IsCJKUnifiedIdeographs}")]
    private static partial Regex Chinese();

    [GeneratedRegex(@"^(?!null$|NULL$).*[A-Za-z]{2}")]
    private static partial Regex Words();

    [GeneratedRegex(@"\{\d+[^}|]*\}|\[[a-z_]+\d?\]")]
    private static partial Regex Placeholder();
}
