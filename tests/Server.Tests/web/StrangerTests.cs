using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Shared;
using Xunit;

namespace Server.Tests.web;

/// <summary>Whoever reaches the web port without knowing the server's secret.</summary>
public sealed class StrangerTests
{
    private const string Question = "GET /entrance HTTP/1.0\r\n\r\n";
    private const string HalfABody = "POST /crash HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: 5000\r\n\r\nabc";

    private static readonly IPAddress _elsewhere = IPAddress.Parse("127.0.0.9");

    [Fact]
    public async Task TakesNoPlaceOfOtherAddresses()
    {
        const int Silent = 60;
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Limits = options.Limits with { SessionsPerAddress = 1 } });
        var lines = Enumerable.Range(0, Silent).Select(_ => Reach(host, _elsewhere)).ToList();

        // Those for whom there is no room are cut off at once, and a player is answered.
        var ends = lines.ConvertAll(static line => line.ReadAsync(new byte[1]).AsTask());
        Assert.True(SpinWait.SpinUntil(() => ends.Count(static end => end.IsCompleted) >= Silent / 3, TimeSpan.FromSeconds(30)));
        Assert.Contains("200 OK", await Ask(host, IPAddress.Loopback, Question), StringComparison.Ordinal);
        Assert.Contains(ends, static end => !end.IsCompleted);
        lines.ForEach(static line => line.Dispose());
    }

    [Fact]
    public async Task HoldsNotAllPlacesFromManyAddresses()
    {
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Limits = options.Limits with { Sessions = 1, SessionsPerAddress = 1 } });
        var lines = Enumerable.Range(0, 60)
            .Select(number => Reach(host, IPAddress.Parse($"127.0.0.{10 + (number % 3)}"))).ToList();

        var answer = await Ask(host, IPAddress.Loopback, "GET /entrance HTTP/1.0\r\n\r\n");
        Assert.Contains("200 OK", answer, StringComparison.Ordinal);
        lines.ForEach(static line => line.Dispose());
    }

    [Theory]
    [InlineData("")]
    [InlineData("GET /entrance HTTP/1.1\r\nHost: 127.")]
    [InlineData(HalfABody)]
    public async Task SaysAllInTimeOrIsCutOff(string beginning)
    {
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Limits = options.Limits with { ToAsk = TimeSpan.FromSeconds(2) } });

        var wait = Ask(host, _elsewhere, beginning);

        Assert.Same(wait, await Task.WhenAny(wait, Task.Delay(TimeSpan.FromSeconds(30), TestContext.Current.CancellationToken)));
    }

    [Fact]
    public async Task HoldsNoStopUp()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        var lines = Enumerable.Range(0, 12).Select(_ => Reach(host, _elsewhere)).ToList();
        foreach (var line in lines)
        {
            await line.WriteAsync(Encoding.ASCII.GetBytes(HalfABody), TestContext.Current.CancellationToken);
        }

        // It answers those who came before.
        await Ask(host, _elsewhere, Question);
        var port = host.WebPort;
        var watch = Stopwatch.StartNew();
        host.Restart();

        Assert.InRange(watch.Elapsed, TimeSpan.Zero, TimeSpan.FromSeconds(8));
        Assert.Equal(port, host.WebPort);
        Assert.Contains("200 OK", await Ask(host, _elsewhere, Question), StringComparison.Ordinal);
        lines.ForEach(static line => line.Dispose());
    }

    [Fact]
    public async Task KeepsNoRightSecretWaitingByWrongOnes()
    {
        const int Guesses = 24;
        using var host = TestHost.Start(options => options with
        {
            Bots = 0,
            Address = IPAddress.Any,
            LoginSecret = "lantern",
            Limits = options.Limits with { SessionsPerAddress = 1 },
        });
        var guesses = Enumerable.Range(0, Guesses).Select(_ => Ask(host, _elsewhere, Platform("guess"))).ToList();
        await Task.WhenAny(guesses);

        Assert.Contains("200 OK", await Ask(host, IPAddress.Loopback, Platform("lantern")), StringComparison.Ordinal);

        Assert.InRange(guesses.Count(static guess => guess.IsCompleted), 1, Guesses / 2);
    }

    /// <summary>Otherwise all that waits for its answer would lie in the memory.</summary>
    [Fact]
    public async Task SendsLongReportsOneAfterTheOther()
    {
        var over = TestContext.Current.CancellationToken;
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Limits = options.Limits with { SessionsPerAddress = 1 } });
        await using var slow = Reach(host, _elsewhere);
        await slow.WriteAsync(Encoding.ASCII.GetBytes(
            "POST /crash HTTP/1.1\r\nHost: 127.0.0.1\r\nExpect: 100-continue\r\nContent-Length: 30000\r\n\r\n"), over);

        // The server says so once it begins to read.
        await slow.ReadExactlyAsync(new byte["HTTP/1.1 100 Continue\r\n\r\n".Length], over);
        var next = Ask(host, _elsewhere, "POST /crash HTTP/1.0\r\nContent-Length: 30000\r\n\r\n" + new string('a', 30_000));

        Assert.Contains("200 OK", await Ask(host, _elsewhere, Question), StringComparison.Ordinal);
        await Task.WhenAny(next, Task.Delay(TimeSpan.FromSeconds(1), over));
        Assert.False(next.IsCompleted);
        await slow.WriteAsync(new byte[30_000], over);
        Assert.Contains("200 OK", await next, StringComparison.Ordinal);
    }

    /// <summary>However many questions wait, few of them come to the world before a player's.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(20, 4)]
    public async Task LetsPlayersGoFirst(int addresses, int most)
    {
        var (answered, over) = (0, TestContext.Current.CancellationToken);
        using var host = TestHost.Start(options => options with
        {
            Bots = 0,
            Address = IPAddress.Any,
            LoginSecret = "lantern",
            Log = line => answered += line.Contains("wrong signature", StringComparison.Ordinal) ? 1 : 0,
        });
        using var isBusy = new ManualResetEventSlim();
        using var goesOn = new ManualResetEventSlim();
        var work = Task.Run(() => host.World.Ask(_ =>
        {
            isBusy.Set();
            goesOn.Wait(over);
        }), over);
        isBusy.Wait(over);
        var questions = Enumerable.Range(0, 20)
            .Select(number => Ask(host, IPAddress.Parse($"127.0.0.{10 + (number % addresses)}"), Platform("guess"))).ToList();
        await Task.Delay(TimeSpan.FromSeconds(1), over);

        var before = -1;
        var player = new Thread(() => host.World.Ask(_ => before = answered));
        player.Start();
        SpinWait.SpinUntil(() => player.ThreadState.HasFlag(System.Threading.ThreadState.WaitSleepJoin));
        goesOn.Set();
        player.Join();

        Assert.InRange(before, 0, most);
        await work;
        await Task.WhenAll(questions);
    }

    [Theory]
    [InlineData("127.0.0.1:99999")]
    [InlineData("foo..bar")]
    [InlineData("xn--a")]
    public async Task FillsNoLogByHostsThatCannotBe(string name)
    {
        var lines = new System.Collections.Concurrent.ConcurrentQueue<string>();
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Address = IPAddress.Any, LoginSecret = "lantern", Log = lines.Enqueue });

        var answer = await Ask(host, _elsewhere, $"GET /entrance HTTP/1.1\r\nHost: {name}\r\nConnection: close\r\n\r\n");

        Assert.Empty(lines);
        Assert.StartsWith("HTTP/1.1 200", answer, StringComparison.Ordinal);
    }

    /// <summary>On Windows such a name leads out of the folder.</summary>
    [Fact]
    public async Task GetsNoFileOfAnotherDrive()
    {
        var name = $"C:{Guid.NewGuid():N}";
        var file = Path.Combine(Directory.CreateDirectory(PlayFolder.Bundles).FullName, name);
        await File.WriteAllTextAsync(file, "private", TestContext.Current.CancellationToken);
        try
        {
            using var host = TestHost.Start(options => options with { Bots = 0 });

            Assert.StartsWith("HTTP/1.1 404", await Ask(host, _elsewhere, $"GET /res/Android/dlcs/{name} HTTP/1.0\r\n\r\n"),
                StringComparison.Ordinal);
        }
        finally
        {
            File.Delete(file);
        }
    }

    private static string Platform(string secret)
    {
        var form = $"account=somebody&channel=0&session={secret}";
        return $"POST /platform HTTP/1.1\r\nHost: 127.0.0.1\r\nConnection: close\r\nContent-Length: {form.Length}\r\n\r\n{form}";
    }

    private static NetworkStream Reach(Host host, IPAddress from)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, System.Net.Sockets.ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(from, 0));
        socket.Connect(IPAddress.Loopback, host.WebPort);
        return new NetworkStream(socket, ownsSocket: true);
    }

    /// <summary>All that comes until the server ends the connection.</summary>
    private static async Task<string> Ask(Host host, IPAddress from, string request)
    {
        await using var line = Reach(host, from);
        var answer = new MemoryStream();
        try
        {
            await line.WriteAsync(Encoding.ASCII.GetBytes(request));
            await line.CopyToAsync(answer);
        }
        catch (IOException)
        {
            // Cut off.
        }

        return Encoding.UTF8.GetString(answer.ToArray());
    }
}
