using System.Reflection;
using System.Text;
using Shared;

namespace Workshop;

/// <summary>
/// One file of content/tables. Its first lines say what the table is for, what the cells of each column must be, the column's
/// type and its name; then come the rows. A column "strName.zh_CN" behind "strName" holds the Chinese texts; an empty cell there
/// means that the plain text serves.
/// </summary>
public sealed class TableSource
{
    public const string Folder = "content/tables";

    private const int HeaderLines = 4;
    private const string BuildFirst = " (build first if the class is new or has changed)";

    private readonly List<string> _faults = [];
    private readonly Type? _rowType;
    private readonly List<TableRow>? _rows;

    public TableSource(string file)
    {
        File = file;
        Name = Path.GetFileNameWithoutExtension(file);
        _rowType = typeof(ITableRow).Assembly.GetType($"{nameof(Shared)}.{Name}")?.GetNestedType("Item");
        var lines = System.IO.File.ReadAllLines(Checkout.File(file));
        if (lines.Length < HeaderLines || _rowType is null)
        {
            _faults.Add(_rowType is null
                ? $"{file}: there is no table class {Name}{BuildFirst}"
                : $"{file}: the header lines are not complete");
            return;
        }

        var rules = CSVReader.SplitCsvLine(lines[1]);
        Columns = [.. CSVReader.SplitCsvLine(lines[3])
            .Select((heading, index) => TableColumn.Parse(heading, rules.ElementAtOrDefault(index) ?? ""))];
        CheckHeader(CSVReader.SplitCsvLine(lines[2]));
        if (_faults.Count == 0)
        {
            var places = PlacesOf(null);
            _rows = [.. lines.Skip(HeaderLines).Select((line, index) => Read(line, HeaderLines + index + 1, places))];
        }
    }

    /// <summary>The file, named from the top of the checkout.</summary>
    public string File { get; }

    /// <summary>The table class.</summary>
    public string Name { get; }

    public IReadOnlyList<TableColumn> Columns { get; } = [];

    /// <exception cref="InvalidDataException">
    /// The header lines don't fit the table class. Without the rows whatever refers to them would seem wrong as well.
    /// </exception>
    public IReadOnlyList<TableRow> Rows => _rows ?? throw new InvalidDataException(string.Join('\n', _faults));

    /// <summary>What keeps the game from reading the table.</summary>
    public IReadOnlyList<string> Faults => _faults;

    public static IEnumerable<string> AllFiles() => Checkout.Files(Folder, "*.csv");

    /// <summary>The table as the game reads it, with the texts of one language.</summary>
    public byte[] Write(string language)
    {
        if (_faults.Count > 0)
        {
            throw new InvalidDataException(string.Join('\n', _faults));
        }

        // The game skips the first three lines without a look.
        var text = new StringBuilder("\n\n\n").AppendJoin(',',
            Columns.Where(column => column.Language is null).Select(column => column.Name)).Append('\n');
        var places = PlacesOf(language);
        foreach (var row in Rows)
        {
            text.AppendJoin(',', Fields(row.Cells, places).Select(CSVReader.Quote)).Append('\n');
        }

        return Encoding.UTF8.GetBytes(text.ToString());
    }

    /// <summary>The value of a column in a row.</summary>
    public object ValueOf(TableRow row, string column) => _rowType!.GetField(column)!.GetValue(row.Item)!;

    private static string TypeOf(FieldInfo field)
    {
        var last = field.GetCustomAttribute<LastAttribute>()?.Index;
        var type = field.FieldType.IsArray ? field.FieldType.GetElementType()! : field.FieldType;
        var name = type == typeof(int) ? "int"
            : type == typeof(float) ? "float"
            : type == typeof(bool) ? "bool"
            : type.Name.ToLowerInvariant();
        return last is null ? name : $"{name}[{last + 1}]";
    }

    private void CheckHeader(string[] types)
    {
        var fields = _rowType!.GetFields();
        var plain = Columns.Where(column => column.Language is null).Select(column => column.Name).ToList();
        if (!fields.Select(field => field.Name).SequenceEqual(plain))
        {
            _faults.Add($"{File}:4: the columns are not those of {Name}{BuildFirst}: "
                + string.Join(',', fields.Select(field => field.Name)));
            return;
        }

        foreach (var (index, column) in Columns.Index())
        {
            var type = types.ElementAtOrDefault(index);
            var expected = column.Language is null ? TypeOf(_rowType.GetField(column.Name)!) : "";
            if (type != expected)
            {
                _faults.Add($"{File}:3: {column.Name} is \"{expected}\", not \"{type}\"");
            }
        }
    }

    private TableRow Read(string line, int number, List<(int Plain, int Own)> places)
    {
        var cells = CSVReader.SplitCsvLine(line);
        cells = Array.ConvertAll(cells, cell => TextFacts.Fill(cell.Replace("[Row.", $"[{Name}.{cells[0]}.")));
        _faults.AddRange(cells.SelectMany(TextFacts.Unknown).Select(fact => $"{File}:{number}: no rule or table has {fact}"));
        if (cells.Length != Columns.Count)
        {
            _faults.Add($"{File}:{number}: {cells.Length} cells instead of {Columns.Count}");
            return new TableRow(number, cells, null);
        }

        var row = new CsvRow(Name);
        row.Start([.. Fields(cells, places)], number);
        var item = (ITableRow)Activator.CreateInstance(_rowType!)!;
        try
        {
            item.Read(row);
            return new TableRow(number, cells, item);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException)
        {
            _faults.Add($"{File}:{number}: {row.Column}: {failure.Message}");
            return new TableRow(number, cells, null);
        }
    }

    // The own text of the language, or the plain one where it has none.
    private static IEnumerable<string> Fields(string[] cells, IEnumerable<(int Plain, int Own)> places) =>
        places.Select(place => cells[place.Own].Length > 0 ? cells[place.Own] : cells[place.Plain]);

    private List<(int Plain, int Own)> PlacesOf(string? language)
    {
        var indexed = Columns.Index().ToList();
        return
        [
            .. from plain in indexed
               where plain.Item.Language is null
               let own = indexed.Find(column => column.Item.Name == plain.Item.Name && column.Item.Language == language)
               select (plain.Index, own.Item is null ? plain.Index : own.Index),
        ];
    }
}
