using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>One saved part of a document; one without content is removed.</summary>
internal sealed record Row(string Document, string Part, byte[]? Content);

/// <summary>The SQLite file in which everything is kept, or a store in memory that ends with the server.</summary>
internal sealed class Database : IDisposable
{
    public const string FileName = "game.db";

    private const int Schema = 1;

    // How long to wait while another program has the file.
    private const int SecondsForOthers = 2;

    // SQLite's errors for a broken file, and for one that isn't a database.
    private const int Corrupt = 11;
    private const int NoDatabase = 26;

    private readonly DataFolder? _folder;
    private readonly SqliteConnection _connection;
    private readonly SqliteCommand _read;
    private readonly SqliteCommand _save;
    private readonly SqliteCommand _remove;

    public Database(DataFolder? folder)
    {
        _folder = folder;
        Repair = folder is null ? null : Backups.Mend(folder, IsSound);
        _connection = Open(folder?[FileName] ?? ":memory:");
        try
        {
            Prepare();
        }
        catch
        {
            _connection.Dispose();
            throw;
        }

        _read = Command("SELECT content FROM part WHERE document = $document AND name = $name", "$document", "$name");
        _save = Command("REPLACE INTO part (document, name, content) VALUES ($document, $name, $content)", "$document",
            "$name", "$content");
        _remove = Command("DELETE FROM part WHERE document = $document AND name = $name", "$document", "$name");
    }

    /// <summary>What was done about a damaged file when this was opened, until the players have been told.</summary>
    public Repair? Repair { get; set; }

    public byte[]? Read(string document, string part)
    {
        Fill(_read, document, part);
        return (byte[]?)_read.ExecuteScalar();
    }

    /// <summary>What the backups have of a part, newest first.</summary>
    public IEnumerable<(byte[] Content, DateTimeOffset Time)> Copies(string document, string part)
    {
        foreach (var (file, time) in _folder is null ? [] : Backups.All(_folder).AsEnumerable().Reverse().Where(copy => IsSound(copy.File)))
        {
            using var connection = Open(file);
            using var read = new SqliteCommand("SELECT content FROM part WHERE document = $document AND name = $name", connection);
            read.Parameters.AddWithValue("$document", document);
            read.Parameters.AddWithValue("$name", part);
            if (read.ExecuteScalar() is byte[] content)
            {
                yield return (content, time);
            }
        }
    }

    /// <summary>The names of all documents that have a part.</summary>
    public List<string> Documents(string part)
    {
        using var command = Command("SELECT document FROM part WHERE name = $name", "$name");
        Fill(command, part);
        return Names(command);
    }

    /// <summary>The names of all documents.</summary>
    public List<string> Documents()
    {
        using var command = Command("SELECT DISTINCT document FROM part");
        return Names(command);
    }

    /// <summary>Every part of a document, for people to read.</summary>
    public List<Row> Parts(string document)
    {
        using var command = Command("SELECT name, content FROM part WHERE document = $document ORDER BY name", "$document");
        Fill(command, document);
        using var reader = command.ExecuteReader();
        var found = new List<Row>();
        while (reader.Read())
        {
            found.Add(new Row(document, reader.GetString(0), reader.GetFieldValue<byte[]>(1)));
        }

        return found;
    }

    public void Delete(string document)
    {
        using var command = Command("DELETE FROM part WHERE document = $document", "$document");
        Fill(command, document);
        command.ExecuteNonQuery();
    }

    public void DeleteAll() => Run("DELETE FROM part");

    /// <summary>Saves all rows or none; they are on the disk when this returns.</summary>
    public void Save(IEnumerable<Row> rows)
    {
        using var transaction = _connection.BeginTransaction();
        _save.Transaction = _remove.Transaction = transaction;
        foreach (var row in rows)
        {
            var command = row.Content is null ? _remove : _save;
            Fill(command, row.Content is null ? [row.Document, row.Part] : [row.Document, row.Part, row.Content]);
            command.ExecuteNonQuery();
        }

        transaction.Commit();
    }

    /// <summary>Copies the database beside it.</summary>
    public void Backup(DateTimeOffset now)
    {
        if (_folder is not null)
        {
            Backups.Add(_folder, now, file =>
            {
                using var copy = Open(file);
                _connection.BackupDatabase(copy);
            });
        }
    }

    public void Dispose()
    {
        _read.Dispose();
        _save.Dispose();
        _remove.Dispose();
        _connection.Dispose();
    }

    private void Prepare()
    {
        Run("PRAGMA locking_mode=EXCLUSIVE; PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL;");
        if (Run("PRAGMA user_version") is long found and > Schema)
        {
            throw new InvalidDataException(
                $"{_folder![FileName]} was written by a newer server (schema {found}, this one knows {Schema}).");
        }

        Run($"CREATE TABLE IF NOT EXISTS part (document TEXT, name TEXT, content BLOB, PRIMARY KEY (document, name)); PRAGMA user_version={Schema};");
    }

    private static SqliteConnection Open(string file)
    {
        var opened = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = file,
            Pooling = false,
            DefaultTimeout = SecondsForOthers,
        }.ToString());
        opened.Open();
        return opened;
    }

    // Any other failure, such as a file that may not be read, is no reason to put a world aside.
    private static bool IsSound(string file)
    {
        try
        {
            using var connection = Open(file);
            using var check = connection.CreateCommand();
            check.CommandText = "PRAGMA quick_check(1)";
            return check.ExecuteScalar() is "ok" && new FileInfo(file).Length > 0;
        }
        catch (SqliteException damage) when (damage.SqliteErrorCode is Corrupt or NoDatabase)
        {
            return false;
        }
    }

    private static List<string> Names(SqliteCommand command)
    {
        using var reader = command.ExecuteReader();
        var found = new List<string>();
        while (reader.Read())
        {
            found.Add(reader.GetString(0));
        }

        return found;
    }

    private static void Fill(SqliteCommand command, params ReadOnlySpan<object> values)
    {
        for (var i = 0; i < values.Length; i++)
        {
            command.Parameters[i].Value = values[i];
        }
    }

    private object? Run(string text)
    {
        using var command = Command(text);
        return command.ExecuteScalar();
    }

    private SqliteCommand Command(string text, params string[] parameters)
    {
        var command = _connection.CreateCommand();
        command.CommandText = text;
        foreach (var name in parameters)
        {
            command.Parameters.Add(new SqliteParameter { ParameterName = name });
        }

        return command;
    }
}
