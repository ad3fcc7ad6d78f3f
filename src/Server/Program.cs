using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;
using Server;
using Shared;

const string Usage = """
    Server [run]               runs the game server until it is stopped
      --port N, --web N        ports for the game (7001) and for web requests (7080)
      --data FOLDER            where the players' data is kept (artifacts/play/server)
      --listen ADDRESS --allow-remote
                               lets in other machines that know the secret in LOGIN_SECRET
      --lang en|zh_CN          the language of the server and its bots
      --bots N, --delay MS     number of bots (200); delay before each answer (0)
      --each-address N         players at once from one address, such as a flat's or a proxy's (4)
    Server urls                prints the settings with which games find this server
    Server dump PLAYER_ID      prints all that is stored of a player; stop the server first
    Server seed                recreates the accounts "demo", "early", "new" and "barred" at the next start
    Server reset               deletes all players; the next start makes a new world. A backup stays
    Server coverage            lists requests without a handler
    """;

var options = new ServerOptions
{
    DataFolder = Path.Combine(PlayFolder.Path, "server"),
    LoginSecret = Environment.GetEnvironmentVariable("LOGIN_SECRET"),
    CharacterListSalt = Environment.GetEnvironmentVariable("CHARACTER_LIST_SALT"),
    LoginDaysSalt = Environment.GetEnvironmentVariable("LOGIN_DAYS_SALT"),
};
var remote = false;
var words = new List<string>();
try
{
    ReadArguments();
    return words switch
    {
        [] or ["run"] => Run(),
        ["dump", var id] when int.TryParse(id, CultureInfo.InvariantCulture, out var player) =>
            WithDatabase(database => Dump(database, player)),
        ["seed"] => WithDatabase(DemoAccounts.Remove),
        ["reset"] => WithDatabase(Reset),
        ["urls"] => Print(output =>
            output.WriteLine(WebEndpoints.Settings($"http://{Reached(options.Address)}:{options.WebPort}", WorldsZone()))),
        ["coverage"] => Print(Coverage.Print),
        ["--help"] => Print(output => output.WriteLine(Usage)),
        _ => Fail(Usage),
    };
}
catch (Exception failure) when (failure is FormatException or OverflowException or IOException or InvalidDataException
    or SocketException)
{
    return Fail(failure.Message);
}

void ReadArguments()
{
    for (var i = 0; i < args.Length; i++)
    {
        var name = args[i];
        string Next() => ++i < args.Length && args[i].Length > 0 ? args[i] : throw new FormatException($"{name} needs a value.");
        int Number(int most = 1_000_000) =>
            int.TryParse(Next(), NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number <= most
                ? number
                : throw new FormatException($"{name} needs a whole number from 0 to {most}, not {args[i]}.");
        switch (name)
        {
            case "--port": options = options with { GamePort = Number(IPEndPoint.MaxPort) }; break;
            case "--web": options = options with { WebPort = Number(IPEndPoint.MaxPort) }; break;
            case "--data": options = options with { DataFolder = Next() }; break;
            case "--lang":
                options = options with
                {
                    Language = Next() is "en" or "zh_CN"
                        ? args[i]
                        : throw new FormatException($"--lang takes en or zh_CN, not {args[i]}."),
                };
                break;
            case "--bots": options = options with { Bots = Number() }; break;
            case "--delay": options = options with { Delay = TimeSpan.FromMilliseconds(Number()) }; break;
            case "--listen": options = options with { Address = IPAddress.Parse(Next()) }; break;
            case "--each-address":
                options = options with { Limits = options.Limits with { SessionsPerAddress = Number(options.Limits.Sessions) } };
                break;
            case "--allow-remote": remote = true; break;
            default: words.Add(args[i]); break;
        }
    }
}

int Run()
{
    if (!options.IsLocal && (!remote || string.IsNullOrEmpty(options.LoginSecret)))
    {
        return Fail("Other machines can reach this address. To let them in, add --allow-remote and set LOGIN_SECRET.");
    }

    using var stop = new ManualResetEventSlim();
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
    using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
    using var host = new Host(options);
    Console.WriteLine(FormattableString.Invariant(
        $"Game on port {host.GamePort}, web requests on port {host.WebPort}. In config.ini: zone={host.ZoneHours}"));
    stop.Wait();
    return 0;

    void Stop(PosixSignalContext signal)
    {
        signal.Cancel = true;
        stop.Set();
    }
}

int WithDatabase(Action<Database> work)
{
    using var folder = new DataFolder(options.DataFolder!);
    using var database = new Database(folder);
    work(database);
    return 0;
}

// A world keeps the zone in which it was made.
double WorldsZone()
{
    if (!File.Exists(Path.Combine(options.DataFolder!, Database.FileName)))
    {
        return options.ZoneHours;
    }

    try
    {
        using var folder = new DataFolder(options.DataFolder!);
        using var database = new Database(folder);
        return ServerClock.Zone(database) ?? options.ZoneHours;
    }
    catch (DataFolderTakenException running) when (running.WebPort is not null)
    {
        return running.ZoneHours;
    }
}

// "Any address" isn't one that others could use.
static IPAddress Reached(IPAddress address) => address.Equals(IPAddress.Any)
    ? Dns.GetHostAddresses(Dns.GetHostName(), AddressFamily.InterNetwork)
        .FirstOrDefault(static own => !IPAddress.IsLoopback(own), address)
    : address;

static void Reset(Database database)
{
    database.Backup(DateTimeOffset.UtcNow);
    database.DeleteAll();
}

static void Dump(Database database, int player)
{
    var parts = database.Parts(Players.Key(player));
    if (parts.Count == 0)
    {
        throw new InvalidDataException($"There is no player {player}.");
    }

    foreach (var part in parts)
    {
        Console.WriteLine($"{part.Part}: {Encoding.UTF8.GetString(part.Content!)}");
    }
}

static int Print(Action<TextWriter> print)
{
    print(Console.Out);
    return 0;
}

static int Fail(string reason)
{
    Console.Error.WriteLine(reason);
    return 1;
}
