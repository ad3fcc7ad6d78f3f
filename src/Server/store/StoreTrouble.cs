using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>Why nothing can be saved. Whoever plays can do something about it.</summary>
public enum StoreTrouble
{
    Full,
    ReadOnly,

    /// <summary>Another program has the file open.</summary>
    Locked,
    Failing,
}

/// <summary>The players' data can't be opened or written.</summary>
public sealed class StoreException(StoreTrouble trouble, string folder, Exception cause)
    : IOException($"{folder} can't be used ({trouble}): {cause.Message}", cause)
{
    private const int SqliteFull = 13, SqliteReadOnly = 8, SqliteCannotOpen = 14, SqliteBusy = 5;

    // The small file that SQLite keeps beside its log can't grow.
    private const int SqliteNoRoomBeside = 4874;

    // The error numbers of Unix systems and of Windows.
    private const int NoSpace = 28, ReadOnlyFileSystem = 30, DiskFull = unchecked((int)0x80070070);

    public StoreTrouble Trouble => trouble;

    public string Folder => folder;

    /// <summary>Null for a failure that has nothing to do with the disk.</summary>
    public static StoreTrouble? TroubleOf(Exception failure) => failure switch
    {
        StoreException known => known.Trouble,
        SqliteException { SqliteErrorCode: SqliteFull } or SqliteException { SqliteExtendedErrorCode: SqliteNoRoomBeside }
            or IOException { HResult: NoSpace or DiskFull } => StoreTrouble.Full,
        SqliteException { SqliteErrorCode: SqliteReadOnly or SqliteCannotOpen } or UnauthorizedAccessException
            or IOException { HResult: ReadOnlyFileSystem } => StoreTrouble.ReadOnly,
        SqliteException { SqliteErrorCode: SqliteBusy } => StoreTrouble.Locked,
        SqliteException or IOException => StoreTrouble.Failing,
        _ => null,
    };
}
