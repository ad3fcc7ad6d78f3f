using System.Reflection;
using Shared;
using Xunit;

namespace Shared.Tests;

[Collection("tables")]
public sealed class TableListTests
{
    // They stand last in the list of columns.
    private const int NotPreloaded = 5;

    // The table files, the scripts and the saved design data depend on every name, type and position.
    [Fact]
    public void EveryTableHasItsColumns()
    {
        var declared = typeof(TableAttribute).Assembly.GetTypes()
            .Where(type => type.GetCustomAttribute<TableAttribute>() is not null)
            .ToDictionary(type => type.Name,
                type => type.GetNestedType("Item")!.GetFields().Select(field => Column(type, field)));
        var expected = Columns().GroupBy(line => line.Split('\t')[0]).ToList();

        Assert.Equal(expected.Select(table => table.Key).Order(), declared.Keys.Order());
        var missing = declared.Values.SelectMany(static columns => columns).Except(Columns()).ToList();
        Assert.True(missing.Count == 0, $"tests/Shared.Tests/columns.tsv lacks these columns:\n{string.Join('\n', missing)}");
        Assert.All(expected, table => Assert.Equal(table, declared[table.Key]));
    }

    [Fact]
    public void ThePreloadReadsTheTablesInOrder()
    {
        var read = new List<string>();
        var stored = 0;
        TableList.Preload((bundle, entry) => { read.Add(bundle + "/" + entry); return null; }, () => stored++);

        var tables = Columns().Select(line => line.Split('\t')[0]).Distinct().SkipLast(NotPreloaded);
        Assert.Equal(tables.Select(table => $"csv.uab/{table}.csv"), read);
        Assert.Equal(read.Count, stored);
    }

    private static string Column(Type table, FieldInfo field)
    {
        var last = table.GetField($"Max_{field.Name}Index")?.GetValue(null);
        var type = field.FieldType.Name.Replace("Int32", "int").Replace("Single", "float").Replace("Boolean", "bool")
            .ToLowerInvariant();
        return $"{table.Name}\t{field.Name}\t{type}\t{last}";
    }

    private static IEnumerable<string> Columns()
    {
        using var reader = new StreamReader(typeof(TableListTests).Assembly.GetManifestResourceStream("columns.tsv")!);

        // The last cell, for columns that nothing reads, says nothing about the table.
        return reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1)
            .Select(static line => string.Join('\t', line.Split('\t')[..4]));
    }
}
