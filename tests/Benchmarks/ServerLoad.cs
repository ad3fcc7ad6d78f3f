/*
 * Starts a server three times on the same data folder and, at the second start, loads it with
 * players over real TCP connections. Each player is a Play task that logs in, enters the game and
 * then sends changes at a fixed pace while it reads the answers. The times from request to answer
 * of all players are put into one sorted array, from which the median and the 99th percentile are
 * read. Run ends by deleting the folder and starting the benchmarks of ServerModes.
 */
using System.Diagnostics;
using System.Net.Sockets;
using Server;
using Shared;
using velmorprotocol;
using ProtocolType = Shared.ProtocolType;

namespace Benchmarks;

/// <summary>
/// How long a server takes to start, and its players to be answered when all of them change something all the time.
/// </summary>
internal static class ServerLoad
{
    private const int Players = 64;
    private const int PerSecond = 50;
    private const int Seconds = 5;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("server-load").FullName;
        // The players all connect from this machine, so one address must be allowed as many
        // sessions as there are players. The frame limit is twice the sending pace, 100 against 50
        // a second, so that the limit itself isn't what gets measured.
        var options = new ServerOptions
        {
            GamePort = 0,
            WebPort = 0,
            DataFolder = folder,
            Log = _ => { },
            Limits = new SessionLimits { SessionsPerAddress = Players, FramesPerSecond = 2 * PerSecond },
        };
        // The order matters: the first start finds an empty folder, and the later two find what
        // the ones before them left there.
        foreach (var start in new[] { "first start, with 200 bots to make", "start", "start after a year" })
        {
            options = start == "start after a year" ? options with { Clock = new LaterClock(TimeSpan.FromDays(365)) } : options;
            var watch = Stopwatch.StartNew();
            // The host is disposed at the end of each round, before the next one opens the same
            // folder.
            using var host = new Host(options);
            Measure.Print(start, watch.Elapsed.TotalMilliseconds, 1000, "ms");
            if (start == "start")
            {
                // Blocks until the last player is done. With 64 players, 50 requests a second and
                // 5 seconds that makes 16,000 waits, so the median is at index 8,000 and the 99th
                // percentile at 15,840.
                var waits = Task.WhenAll(Enumerable.Range(0, Players)
                    .Select(player => Play(host.GamePort, $"load{player}"))).Result.SelectMany(times => times).Order().ToArray();
                Console.WriteLine($"  {waits.Length} answers to {Players} players, each a change on the disk");
                Console.WriteLine($"  {"half of them within",-40} {waits[waits.Length / 2],10:N1} ms");
                Measure.Print("99 of 100 within", waits[waits.Length * 99 / 100], 20, "ms");
            }
        }

        Directory.Delete(folder, recursive: true);
        ServerModes.Run();
    }

    // Sends at a steady pace, whether or not the answers come.
    private static async Task<List<double>> Play(int port, string user)
    {
        using var client = new TcpClient { NoDelay = true };
        await client.ConnectAsync("127.0.0.1", port);
        var stream = client.GetStream();
        // Holds bytes received but not yet taken as frames, the first filled of them being valid.
        // A frame has to fit in whole: with no room left a read returns 0, which Wait takes for
        // the end of the stream.
        var input = new byte[1 << 20];
        var filled = 0;

        await Send(ProtocolType.N_CS_LOGIN, new NCSLogin { serverid = 1, vesionid = 0x4E06AC05, strAID = user });
        var login = (NSCLogin)new velmorSerializer().Deserialize(typeof(NSCLogin),
            new ProtoReader(await Wait(ProtocolType.N_LC_RTL_LOGIN)));
        // The ids come from the login answer, so this can't be sent before that answer is read.
        await Send(ProtocolType.N_ENTER_GAME, new NEnterGame { uid = login.uid, playerid = login.playerid });
        await Wait(ProtocolType.SC_USER);

        var waits = new List<double>();
        // Answers carry nothing here that ties them to a request, so they are matched by order:
        // the oldest time sent belongs to the next answer. The lock is needed because sending and
        // reading run side by side.
        var sent = new Queue<long>();
        var sending = SendAll();
        for (var answer = 0; answer < PerSecond * Seconds; answer++)
        {
            await Wait(ProtocolType.SC_RESERVED_ASSET);
            lock (sent)
            {
                waits.Add(Stopwatch.GetElapsedTime(sent.Dequeue()).TotalMilliseconds);
            }
        }

        await sending;
        return waits;

        async Task SendAll()
        {
            using var pace = new PeriodicTimer(TimeSpan.FromSeconds(1.0 / PerSecond));
            for (var request = 0; request < PerSecond * Seconds; request++)
            {
                await pace.WaitForNextTickAsync();
                lock (sent)
                {
                    // The time is queued before the request goes out, so an answer finds its entry
                    // however fast it comes.
                    sent.Enqueue(Stopwatch.GetTimestamp());
                }

                // Alternates between 0 and 1, so that successive requests differ.
                await Send(ProtocolType.CS_CHALLENGE_TOGGLE, new GameEvent { intparam = [request % 2] });
            }
        }

        async Task Send(ProtocolType id, object record) =>
            await stream.WriteAsync(FrameCodec.Encode((int)id, 0, new velmorSerializer().Serialize(record)));

        // Returns the body of the next frame with the awaited id and drops the frames before it.
        // Frames behind it stay in the buffer for the next call, so two calls must not run at
        // once.
        async Task<byte[]> Wait(ProtocolType awaited)
        {
            while (true)
            {
                while (FrameCodec.Peek(input.AsSpan(0, filled), out var length, out var id) == FrameState.Complete)
                {
                    var body = input.AsSpan(FrameCodec.HeaderLength, length - FrameCodec.HeaderLength).ToArray();
                    // Moves the rest to the front of the buffer. With 100 bytes filled and a frame
                    // of 30, the last 70 move to the start; CopyTo allows the overlap.
                    input.AsSpan(length, filled - length).CopyTo(input);
                    filled -= length;
                    if (id == (int)awaited)
                    {
                        return body;
                    }
                }

                filled += await stream.ReadAsync(input.AsMemory(filled)) is > 0 and var read
                    ? read
                    : throw new EndOfStreamException();
            }
        }
    }

    /// <summary>
    /// Shifts the time of day alone; the timestamps of TimeProvider stay as they are.
    /// </summary>
    private sealed class LaterClock(TimeSpan later) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + later;
    }
}
