using System.Net;
using System.Text;
using Client;
using Engine;
using Server;
using Server.Tests;
using TVG.Game;
using Widgets;
using Xunit;

namespace Workshop.Tests.start;

/// <summary>
/// Client and server in one process, the client's layouts, texts and tables as built,
/// and a web side that a test can spoil.
/// </summary>
public abstract class RoadTest : IDisposable
{
    private static readonly Lazy<string> Content = new(Build);

    private readonly (string Persistent, string Package) _before = (Device.PersistentFolder, Device.PackageFolder);
    private readonly string _saves = Directory.CreateTempSubdirectory("saves").FullName;
    private ServerOptions _options = new()
    {
        GamePort = 0,
        WebPort = 0,
        Seed = 1,
        Bots = 0,
        Log = static _ => { },
        Clock = new SteadyClock(),
        ZoneHours = 8,
        Limits = SessionLimits.InStep,
    };

    private static Host? _server;

    protected RoadTest()
    {
        GameLoop.Reset();
        Device.Clock = _options.Clock;
        Milestones.Clear();
        Prefs.InMemory = true;
        Prefs.DeleteAll();
        Prefs.Set("EXTRACTED", 1);
        Prefs.Set("CURRENT_LOCALE", (int)ELanguage.en);
        Environment.SetEnvironmentVariable(Shared.TextKey.Variable, build.PlayableContentTests.Key);
        Device.PersistentFolder = Device.PackageFolder = Content.Value;
        NativeBridge.Current = Accounts;
        SYSServerSystem.ms_kInstance = null;
        UIManager.Release();
        Client.ConfigSystem.Release();
        WebCall.Handler = new Interceptor(this);
        DeveloperLog.Level = (int)DebugEx.LogType.Error;

        // The content is made without pictures and figures and with the fewest settings, and the server comes and goes.
        Errors.Expect("SyncLoadResource failed", "There is no figure", "Key: Login_Days", "Key: CupTeamUrl");
        Errors.Expect("server closed", "The connection to the game server is lost");
        _options = _options with { Tables = ServerTables.Read, Fault = Errors.Add };
        StartServer();
    }

    protected static Client.Game Game => Client.Game.Instance()!;

    /// <summary>An error that it doesn't expect fails the test.</summary>
    protected ErrorWatch Errors { get; } = new();

    protected LocalAccounts Accounts { get; } = new() { Picked = "demo" };

    /// <summary>Answers a path in the server's place; null lets the question through.</summary>
    protected Func<string, Task<HttpResponseMessage?>?> Web { get; set; } = static _ => null;

    public void Dispose()
    {
        Errors.Dispose();
        Client.Game.Instance()?.Disconnect();
        Client.Game.Instance()?.ReleaseGameSystem();
        GameLoop.Reset();
        StopServer();
        WebCall.Handler = null;
        Device.Clock = TimeProvider.System;
        Environment.SetEnvironmentVariable(Shared.TextKey.Variable, null);
        (Device.PersistentFolder, Device.PackageFolder) = _before;
        Directory.Delete(_saves, recursive: true);
        GC.SuppressFinalize(this);
        Assert.True(Errors.Unexpected.Count == 0, $"Errors that the test didn't expect:\n{string.Join('\n', Errors.Unexpected)}");
    }

    protected static Task<HttpResponseMessage?> Answer(string text, HttpStatusCode status = HttpStatusCode.OK) =>
        Task.FromResult<HttpResponseMessage?>(new(status) { Content = new StringContent(text) });

    protected static void Start() => new SceneObject("GameEntry").Add<GameEntry>();

    /// <summary>Waits for the login screen and puts the announcement away.</summary>
    protected void PassAnnouncement()
    {
        Reach("login");
        Tap("UIAnn.m_kBtnClose");
    }

    protected void EnterCity()
    {
        PassAnnouncement();
        Tap("m_kBtnLogin");
        Reach("city");
    }

    protected static void Reach(string place) => Until(place, () => Milestones.Take(place));

    protected static bool Says(string text) =>
        Scenes.All<UILabel>().Any(label => label.text.Contains(text, StringComparison.Ordinal));

    protected static void Read(string text) => Until($"the words \"{text}\"", () => Says(text));

    /// <summary>What has just come flies in first and takes no taps.</summary>
    protected static void Tap(string name)
    {
        Until(name, () => UIFinger.CanTap(name));
        Wait(1);
        Until("a tap on " + name, () => UIFinger.Tap(name) is null);
    }

    protected static void Fill(string name, string text) => UIFinger.Find(name)!.Get<UITextInput>()!.value = text;

    protected static void PressBack()
    {
        Wait(0.5f);
        GameLoop.Input.KeyDown(Key.Escape);
        Wait(0.1f);
        GameLoop.Input.KeyUp(Key.Escape);
        Wait(0.5f);
    }

    protected static void Wait(float seconds)
    {
        for (; seconds > 0; seconds -= 0.05f)
        {
            GameLoop.Tick(0.05f);
        }
    }

    protected static void Until(string what, Func<bool> holds)
    {
        var end = DateTime.UtcNow.AddMinutes(3);
        while (!holds())
        {
            if (DateTime.UtcNow > end)
            {
                Assert.Fail(
                    $"waited too long for {what}; the screen says: {string.Join(" / ", Scenes.All<UILabel>().Select(label => label.text))}");
            }

            GameLoop.Tick(0.05f);
            Thread.Sleep(1);

            // The game gives up a line on which nothing comes for 20 s. Here they pass in half a second,
            // and a login may take longer.
            _server?.RunDue();
        }

        // The touch comes down and up in the frames after it.
        Wait(0.1f);
    }

    /// <summary>After a stop it comes back with its ports and its players.</summary>
    protected void StartServer()
    {
        _server = new Host(_options with { DataFolder = _saves });
        _options = _options with { GamePort = _server.GamePort, WebPort = _server.WebPort };
    }

    protected void StopServer()
    {
        _server?.Dispose();
        _server = null;
    }

    /// <summary>As when the same player logs in elsewhere.</summary>
    protected void SendAway() => _server!.World.Ask(static turn =>
    {
        var player = turn.World.Players.Online.Single();
        turn.For(player).Send(Shared.ProtocolType.SC_KICK);
        turn.World.Close(player.Session!);
    });

    private static string Build()
    {
        var folder = Directory.CreateTempSubdirectory("road").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
        var content = new ContentBuild(folder, new AssetCache(Path.Combine(folder, "cache")), Languages.Supported);
        content.Run([new StringTables(), new TableMaker(), new LayoutMaker(), new Plain()]);
        Assert.True(content.Errors.Count == 0, string.Join("\n", content.Errors));
        return folder;
    }

    private sealed class Interceptor(RoadTest test) : DelegatingHandler(new SocketsHttpHandler { UseProxy = false })
    {
        protected override async Task<HttpResponseMessage> SendAsync(
            HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (test.Web(request.RequestUri!.AbsolutePath) is { } own && await own.WaitAsync(cancellationToken) is { } answer)
            {
                return answer;
            }

            request.RequestUri = new UriBuilder(request.RequestUri) { Port = test._options.WebPort }.Uri;
            return await base.SendAsync(request, cancellationToken);
        }
    }

    /// <summary>Scenes with nothing but what the game looks for, and settings without other servers.</summary>
    private sealed class Plain : IAssetMaker
    {
        private const string LaunchData = """
            {"EntranceUrl":"http://127.0.0.1/entrance","GetCharList":"http://127.0.0.1/characters","GameVersion":"1.2.9","SvnVersion":1,"Locales":["en","zh_CN"]}
            """;

        public IEnumerable<string> Sources => [];

        public IEnumerable<Asset> Assets() =>
        [
            Scene("00Login", nameof(GameEntry)),
            Scene("01CharCreate", nameof(CharCreateLevel)),
            Scene("98ScenesTransition", nameof(ScenesTransitionLevel)),
            Scene("99Disconnection", nameof(SceneWindow), "UI_Disconnection_Prefab"),
            .. new[]
            {
                ELevel.LVL_Town, ELevel.LVL_Jinzhou, ELevel.LVL_Junying,
                ELevel.LVL_Town_Night, ELevel.LVL_Jinzhou_Night, ELevel.LVL_Junying_Night,
            }
                .Select(city => Scene(SYSSceneHelp.Instance().GetSceneName(city)!, nameof(City))),
            Text("builtin/LocalData.json", LaunchData),
            Text("ini.uab/config.ini",
                "[Misc]\nENTRANCE_BAKE_URL=http://127.0.0.1/spare\n[Url]\nCharInfo=http://127.0.0.1/charinfo?channel=\n"),
            Text("lua.uab/bootstrap.lua", "return { init = function() end }"),
        ];

        private static Asset Scene(string name, string part, string? holder = null)
        {
            var root = new TemplateNode(name);
            root.Add(new TemplateNode(holder ?? part)).Add(part);
            return Asset.Of($"Scenes/{name}.scene", () => new Template(root)) with { Recipe = part };
        }

        private static Asset Text(string path, string text) => new(path, () => Encoding.UTF8.GetBytes(text)) { Recipe = text };
    }
}
