namespace Workshop.Tests.tables;

/// <summary>All tables as they are, but for one that has a fault.</summary>
public abstract class ChangedTables : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tables").FullName;

    public void Dispose()
    {
        Directory.Delete(_folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    protected TableSet With(string table, string right, string wrong)
    {
        var original = TableSource.AllFiles().Single(file => Path.GetFileNameWithoutExtension(file) == table);
        var changed = Path.Combine(_folder, $"{table}.csv");
        File.WriteAllText(changed, File.ReadAllText(Checkout.File(original)).Replace(right, wrong, StringComparison.Ordinal));
        return new([.. TableSource.AllFiles().Where(file => file != original), changed]);
    }
}
