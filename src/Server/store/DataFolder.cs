using Shared;

namespace Server;

/// <summary>Another server runs on this data folder.</summary>
public sealed class DataFolderTakenException(string folder, int? webPort, double zoneHours, int gamePort, bool isOpen)
    : IOException($"Another server uses {folder}.")
{
    /// <summary>Where that server takes web requests; null while it is starting.</summary>
    public int? WebPort => webPort;

    public double ZoneHours => zoneHours;

    /// <summary>Where it takes players.</summary>
    public int GamePort => gamePort;

    /// <summary>Players of other machines belong there: no game takes that world over when the server stops.</summary>
    public bool IsOpen => isOpen;
}

/// <summary>
/// The place where the players are kept, held by one server at a time:
/// a second would overwrite what the first remembers.
/// </summary>
internal sealed class DataFolder : IDisposable
{
    private const double MinutesAnHour = 60;

    private readonly string _path;
    private readonly FileStream _hold;

    public DataFolder(string path)
    {
        _path = OperatingSystem.IsWindows()
            ? Directory.CreateDirectory(path).FullName
            : Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute).FullName;
        try
        {
            _hold = new FileStream(this["held"], FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException taken) when (File.Exists(this["held"]) && StoreException.TroubleOf(taken) == StoreTrouble.Failing)
        {
            var word = CellNumbers.All(File.Exists(PortFile) ? File.ReadAllText(PortFile) : "", ' ');
            throw new DataFolderTakenException(path, word.Length > 0 ? word[0] : null, word.At(1) / MinutesAnHour, word.At(2),
                word.At(3) != 0);
        }

        File.Delete(PortFile);
    }

    private string PortFile => this["web-port"];

    public string this[string file] => Path.Combine(_path, file);

    /// <summary>Leaves word for other games on this machine, so that they can join.</summary>
    public void Announce(int webPort, double zoneHours, int gamePort, bool isOpen) => File.WriteAllText(PortFile,
        FormattableString.Invariant($"{webPort} {(int)(zoneHours * MinutesAnHour)} {gamePort} {(isOpen ? 1 : 0)}"));

    public void Dispose() => _hold.Dispose();
}
