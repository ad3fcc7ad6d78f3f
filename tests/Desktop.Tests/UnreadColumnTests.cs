using System.Reflection;
using System.Reflection.Emit;
using System.Text.RegularExpressions;
using Shared;
using Workshop;
using Xunit;

namespace Desktop.Tests;

/// <summary>
/// Finds filled columns of tables that no program and no script reads: they look like settings, and whoever changes them changes
/// nothing. Those that stay since others know the tables are marked as unread in the list of columns.
/// </summary>
public partial class UnreadColumnTests
{
    private const int HeadingLine = 3;
    private const string List = "tests/Shared.Tests/columns.tsv";

    private static readonly string[] _quoting = ["content/texts", TableSource.Folder];

    private static readonly HashSet<string> _marked =
    [
        .. from line in File.ReadLines(Checkout.File(List))
           where line.Split('\t') is [.., "unread"]
           select string.Join('.', line.Split('\t')[..2]),
    ];

    [Fact]
    public void EveryFilledColumnIsReadOrMarked()
    {
        var unread = Unread().ToList();
        None($"Nothing reads these columns. Empty them, or write \"unread\" behind them in {List}", unread.Except(_marked));
        None($"These are read, empty or gone, and {List} calls them unread", _marked.Except(unread));
    }

    // The game would use another number than the one that the player reads.
    [Fact]
    public void NoTextQuotesAnUnreadColumn() =>
        None("What these texts quote has no effect",
            from folder in _quoting
            from file in Checkout.Files(folder)
            from Match quote in Quote().Matches(File.ReadAllText(Checkout.File(file)))
            let table = quote.Groups[1].Value is "Row" ? Path.GetFileNameWithoutExtension(file) : quote.Groups[1].Value
            where _marked.Contains($"{table}.{quote.Groups[2].Value}")
            select $"{file}: {quote.Value}");

    private static void None(string fault, IEnumerable<string> names) =>
        Assert.True(!names.Any(), $"{fault}:\n{string.Join('\n', names.Order(StringComparer.Ordinal))}");

    private static IEnumerable<string> Unread()
    {
        var (read, words) = Uses();
        return from table in typeof(TableAttribute).Assembly.GetTypes()
               where table.GetCustomAttribute<TableAttribute>() is not null
               from column in table.GetNestedType("Item")!.GetFields()
               where column.Name != "id" && !read.Contains(column) && IsFilled(table.Name, column.Name)
                   && !words.Contains(column.Name)
               select $"{table.Name}.{column.Name}";
    }

    /// <summary>The fields that some method takes, and the words by which scripts and reflection could.</summary>
    private static (HashSet<FieldInfo> Read, HashSet<string> Words) Uses()
    {
        var read = new HashSet<FieldInfo>();
        var words = Checkout.Files("content/scripts").SelectMany(static file => CompiledCode.Words(File.ReadAllText(Checkout.File(file))))
            .ToHashSet();
        foreach (var step in CompiledCode.Methods().Where(static method => !IsMade(method)).SelectMany(Instructions.Of))
        {
            if (step.Named is string text)
            {
                words.Add(text);
            }
            else if (step.Named is MethodBase getter && IsMade(getter))
            {
                read.UnionWith(Instructions.Of(getter).Select(static made => made.Named).OfType<FieldInfo>());
            }
            else if (step.Named is Type row && step.Code == OpCodes.Ldtoken)
            {
                // Its columns are looked up by names that are put together.
                read.UnionWith(row.GetFields());
            }
            else if (step.Named is FieldInfo field && step.Code != OpCodes.Stfld)
            {
                read.Add(field);
            }
        }

        return (read, words);
    }

    /// <summary>Every table has a reader of its file and a getter for each column, whoever calls them.</summary>
    private static bool IsMade(MethodBase method) =>
        method.Name.EndsWith($"{nameof(ITableRow)}.{nameof(ITableRow.Read)}", StringComparison.Ordinal)
        || (method.DeclaringType?.IsDefined(typeof(TableAttribute), false) == true && method.GetParameters() is [{ Name: "csvid" }, _]);

    private static bool IsFilled(string table, string column)
    {
        var file = Checkout.File($"{TableSource.Folder}/{table}.csv");
        if (!File.Exists(file))
        {
            return false;
        }

        var rows = File.ReadLines(file).Skip(HeadingLine).Select(CSVReader.SplitCsvLine).ToList();
        var place = Array.IndexOf(rows[0], column);
        return place >= 0 && rows.Skip(1).Any(row => row.ElementAtOrDefault(place) is not (null or "" or "0" or "-1" or "NULL" or "null"));
    }

    [GeneratedRegex(@"\[(CSV\w+|Row)(?:\.\d+)?\.([A-Za-z]\w*)")]
    private static partial Regex Quote();
}
