using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Text.Json;
using Shared;
using Xunit;

namespace Server.Tests.web;

public sealed class WebTests
{
    [Fact]
    public async Task AnswersWhatTheGameAsksBeforeItConnects()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var client = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{host.WebPort}") };

        using var entrance = JsonDocument.Parse(await client.GetStringAsync("/entrance?gameId=1&platformId=0",
            TestContext.Current.CancellationToken));
        var gateway = entrance.RootElement.GetProperty("ServerGroupList").GetProperty("Array")[0].GetProperty("CMMServer")[0];
        Assert.Equal(host.GamePort, gateway.GetProperty("Port").GetInt32());
        Assert.Contains("[Title]", await client.GetStringAsync("/ann/ol_-1_ann.txt", TestContext.Current.CancellationToken),
            StringComparison.Ordinal);
        client.DefaultRequestHeaders.AcceptLanguage.ParseAdd("zh-TW");
        Assert.Contains("渡船复航", await client.GetStringAsync("/ann/ol_-1_ann.txt", TestContext.Current.CancellationToken),
            StringComparison.Ordinal);
        Assert.Matches("""^\[\["demo",1,"Demo",\d{5}\]\]$""",
            await Post("/characters", """{"userid":"demo","channelid":"0","sign":""}"""));
        Assert.Equal("none", await Post("/records", "m=GETBRECORD&battleid=1"));

        async Task<string> Post(string path, string body)
        {
            using var content = new StringContent(body);
            using var reply = await client.PostAsync(path, content, TestContext.Current.CancellationToken);
            return await reply.Content.ReadAsStringAsync();
        }
    }

    /// <summary>A game on another machine needs all of them.</summary>
    [Fact]
    public void EveryAddressOfTheServerIsToldToWhoeverSetsAGameUp()
    {
        var settings = Path.Combine(PlayFolder.Checkout, "content", "settings");
        var told = WebEndpoints.Settings("http://127.0.0.1:7080", 8).Split('\n', StringSplitOptions.TrimEntries);
        var launch = JsonDocument.Parse(File.ReadAllText(Path.Combine(settings, "LocalData.json"))).RootElement.EnumerateObject()
            .Where(value => value.Name.Contains("Url", StringComparison.Ordinal) && value.Value.ValueKind == JsonValueKind.String)
            .Select(value => $"\"{value.Name}\": \"{value.Value}\",");
        var forPlayers = File.ReadLines(Path.Combine(settings, "config.ini")).TakeWhile(line => line != "[Developer]")
            .Where(line => line.Contains("=http://127.0.0.1:7080", StringComparison.Ordinal));

        Assert.Empty(launch.Concat(forPlayers).Except(told));
    }

    /// <summary>Whoever pastes them has the world's days, wherever it was made and whether or not it runs.</summary>
    [Fact]
    public void TheAddressesTellTheZoneOfTheWorld()
    {
        var folder = Directory.CreateTempSubdirectory("moved").FullName;
        using (TestHost.Start(options => options with { Bots = 0, DataFolder = folder, ZoneHours = 5.5 }))
        {
            Assert.Contains("\nzone=5.5\n", ServerProcess.Answer("urls", folder), StringComparison.Ordinal);
        }

        Assert.Contains("\nzone=5.5\n", ServerProcess.Answer("urls", folder), StringComparison.Ordinal);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task WhoNamesNoHostIsToldAnAddressAllTheSame()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var line = new TcpClient("127.0.0.1", host.WebPort);
        await line.GetStream().WriteAsync("GET /entrance HTTP/1.0\r\n\r\n"u8.ToArray(), TestContext.Current.CancellationToken);
        using var reply = new StreamReader(line.GetStream());

        Assert.Contains($"\"http://127.0.0.1:{host.WebPort}/ann/", await reply.ReadToEndAsync(TestContext.Current.CancellationToken),
            StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("", HttpStatusCode.BadRequest)]
    [InlineData("[1]", HttpStatusCode.BadRequest)]
    [InlineData("{\"userid\":\"demo\"}", HttpStatusCode.BadRequest)]
    [InlineData("{\"userid\":\"demo\",\"userid\":\"demo\",\"channelid\":\"0\"}", HttpStatusCode.BadRequest)]
    [InlineData("{\"userid\":\"\\ud800\",\"channelid\":\"0\"}", HttpStatusCode.BadRequest)]
    [InlineData("{\"userid\":\"demo\",\"channelid\":\"x\"}", HttpStatusCode.Forbidden)]
    public async Task AQuestionThatNobodyUnderstandsIsNotAnswered(string body, HttpStatusCode status)
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var client = new HttpClient();
        using var content = new StringContent(body);
        using var reply = await client.PostAsync(new Uri($"http://127.0.0.1:{host.WebPort}/characters"), content,
            TestContext.Current.CancellationToken);

        Assert.Equal(status, reply.StatusCode);
    }

    [Fact]
    public async Task ADownloadGoesOnWhereItWasCut()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var client = new HttpClient();
        var bundle = Path.Combine(Directory.CreateDirectory(PlayFolder.Bundles).FullName, $"cut-{Guid.NewGuid():N}.uab");
        await File.WriteAllTextAsync(bundle, "0123456789", TestContext.Current.CancellationToken);
        try
        {
            var url = $"http://127.0.0.1:{host.WebPort}/res/Android/dlcs/{Path.GetFileName(bundle)}?v=1";
            using var rest = new HttpRequestMessage(HttpMethod.Get, url) { Headers = { Range = new(3, null) } };
            using var reply = await client.SendAsync(rest, TestContext.Current.CancellationToken);
            Assert.Equal((HttpStatusCode.PartialContent, "3456789"),
                (reply.StatusCode, await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken)));

            using var missing = new HttpRequestMessage(HttpMethod.Get, url.Replace("cut-", "gone-", StringComparison.Ordinal))
            {
                Headers = { Range = new(3, null) },
            };
            using var refusal = await client.SendAsync(missing, TestContext.Current.CancellationToken);
            Assert.Equal(HttpStatusCode.NotFound, refusal.StatusCode);

            using var question = new HttpRequestMessage(HttpMethod.Head, url);
            using var length = await client.SendAsync(question, TestContext.Current.CancellationToken);
            Assert.Equal((HttpStatusCode.OK, 10L), (length.StatusCode, length.Content.Headers.ContentLength));
        }
        finally
        {
            File.Delete(bundle);
        }
    }

    [Fact]
    public async Task DownloadsThatNobodyReadsTakeNoRoom()
    {
        const int Downloads = 20, Length = 100_000_000;
        using var host = TestHost.Start(options => options with { Bots = 0 });
        var bundle = Path.Combine(Directory.CreateDirectory(PlayFolder.Bundles).FullName, $"long-{Guid.NewGuid():N}.uab");
        await using (var file = File.Create(bundle))
        {
            file.SetLength(Length);
        }

        var lines = new List<TcpClient>();
        try
        {
            var before = GC.GetTotalMemory(forceFullCollection: true);
            for (var number = 0; number < Downloads; number++)
            {
                var line = new TcpClient("127.0.0.1", host.WebPort);
                lines.Add(line);
                await line.GetStream().WriteAsync(System.Text.Encoding.ASCII.GetBytes(
                    $"GET /res/Android/dlcs/{Path.GetFileName(bundle)} HTTP/1.1\r\nHost: 127.0.0.1:{host.WebPort}\r\n\r\n"),
                    TestContext.Current.CancellationToken);
                Assert.Equal('H', line.GetStream().ReadByte());
            }

            Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 2 * Length);
        }
        finally
        {
            lines.ForEach(static line => line.Dispose());
            File.Delete(bundle);
        }
    }

    /// <summary>The owner plays there, too, and his game finds the ports in the data folder.</summary>
    [Fact]
    public async Task AServerOnOneAddressAlsoServesItsOwnMachine()
    {
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Address = OfThisMachine(), LoginSecret = "lantern" });
        using var client = new HttpClient();

        var entrance = await client.GetStringAsync(new Uri($"http://127.0.0.1:{host.WebPort}/entrance"),
            TestContext.Current.CancellationToken);

        Assert.Contains("\"IP\":\"127.0.0.1\"", entrance, StringComparison.Ordinal);
        using var game = new TcpClient("127.0.0.1", host.GamePort);
    }

    [Fact]
    public async Task StrangersFillNoLogAndWriteToNoTerminal()
    {
        var lines = new System.Collections.Concurrent.ConcurrentQueue<string>();
        using var host = TestHost.Start(options =>
            options with { Bots = 0, Address = IPAddress.Any, LoginSecret = "lantern", Log = lines.Enqueue });
        using var client = new HttpClient();
        for (var number = 0; number < 600; number++)
        {
            using var report = new StringContent("\u001b[2J\nall is well");
            using var reply = await client.PostAsync(new Uri($"http://127.0.0.1:{host.WebPort}/crash"), report,
                TestContext.Current.CancellationToken);
        }

        Assert.InRange(lines.Count, 400, 520);
        Assert.Contains("/crash [2J all is well", lines);
        Assert.DoesNotContain(lines, static line => line.Any(char.IsControl));
    }

    [Theory]
    [InlineData("/res/Android/dlcs/../server/game.db")]
    [InlineData("/res/Android/dlcs/..%2Fserver%2Fgame.db")]
    [InlineData("/res/Android/resources/TextKey.txt")]
    [InlineData("/nothing")]
    public async Task ServesNothingElse(string path)
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var client = new HttpClient();

        using var reply = await client.GetAsync(new Uri($"http://127.0.0.1:{host.WebPort}{path}"),
            TestContext.Current.CancellationToken);

        Assert.Equal(HttpStatusCode.NotFound, reply.StatusCode);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task BehindAProxyTheEntranceNamesTheAddressThatWasAskedFor(bool listensOnOneAddress)
    {
        var own = listensOnOneAddress ? OfThisMachine() : IPAddress.Any;
        using var host = TestHost.Start(options => options with { Bots = 0, Address = own, LoginSecret = "lantern" });
        using var client = new HttpClient();
        var reached = own.Equals(IPAddress.Any) ? IPAddress.Loopback : own;
        using var request = new HttpRequestMessage(HttpMethod.Get, $"http://{reached}:{host.WebPort}/entrance");
        request.Headers.Host = "play.example:8080";

        using var reply = await client.SendAsync(request, TestContext.Current.CancellationToken);

        var answer = await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken);
        Assert.Contains("\"IP\":\"play.example\"", answer, StringComparison.Ordinal);
        Assert.Contains("http://play.example:8080/res", answer, StringComparison.Ordinal);
    }

    /// <summary>All of them on a machine without a network.</summary>
    private static IPAddress OfThisMachine() => NetworkInterface.GetAllNetworkInterfaces()
        .SelectMany(static card => card.GetIPProperties().UnicastAddresses).Select(static entry => entry.Address)
        .FirstOrDefault(static address => address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(address))
            ?? IPAddress.Any;

    // A page in a browser can make any name lead to this machine, and can ask it as if it were the game.
    [Theory]
    [InlineData("Host", "evil.example")]
    [InlineData("Origin", "http://evil.example")]
    public async Task RefusesPagesOfOthers(string header, string value)
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var client = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Get, $"http://127.0.0.1:{host.WebPort}/entrance");
        request.Headers.Add(header, value);

        using var reply = await client.SendAsync(request, TestContext.Current.CancellationToken);

        Assert.False(reply.IsSuccessStatusCode);
    }
}
