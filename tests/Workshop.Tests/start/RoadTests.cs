using System.Text;
using Client;
using Engine;
using Server;
using TVG.Game;
using Widgets;
using Xunit;

namespace Workshop.Tests.start;

/// <summary>Client and server in one process, the client's layouts, texts and tables as built: from the start scene into the city.</summary>
public sealed class RoadTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("road").FullName;
    private readonly (string Persistent, string Package) before = (Device.PersistentFolder, Device.PackageFolder);
    private readonly LocalAccounts _accounts = new() { Picked = "new" };
    private Host? _server;

    public RoadTests()
    {
        GameLoop.Reset();
        Milestones.Clear();
        Prefs.InMemory = true;
        Prefs.DeleteAll();
        Prefs.Set("EXTRACTED", 1);
        Prefs.Set("CURRENT_LOCALE", (int)ELanguage.en);
        (Device.PersistentFolder, Device.PackageFolder) = (_folder, _folder);
        Environment.SetEnvironmentVariable(Shared.TextKey.Variable, build.PlayableContentTests.Key);
        NativeBridge.Current = _accounts;
    }

    private static Client.Game Game => Client.Game.Instance()!;

    public void Dispose()
    {
        Client.Game.Instance()?.ReleaseGameSystem();
        GameLoop.Reset();
        _server?.Dispose();
        Environment.SetEnvironmentVariable(Shared.TextKey.Variable, null);
        (Device.PersistentFolder, Device.PackageFolder) = before;
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void ANewPlayerFindsTheCityAndComesBack()
    {
        var content = new ContentBuild(_folder, new AssetCache(Path.Combine(_folder, "cache")), Languages.Supported);
        content.Run([new StringTables(), new TableMaker(), new LayoutMaker(), new Plain()]);
        Assert.Empty(content.Errors);
        new SceneObject("GameEntry").Add<GameEntry>();

        // Nobody answers at first: the player is told and tries again.
        Until("the error", () => UIManager.Instance().IsConfirmAskUIOpen());
        _server = new Host(new ServerOptions { GamePort = 0, WebPort = 0, Seed = 1, Bots = 0, Log = static _ => { } });
        Game.Data!.EntranceUrl = $"http://127.0.0.1:{_server.WebPort}/entrance";
        Tap("m_confirmBtn");
        Until("the login screen", () => Milestones.Has("login"));

        Tap("m_kBtnSelectServer");
        Tap("UIServerItem[0].m_kBg");
        Tap("m_kBtnLogin");
        Tap("m_kBtnChar[4]");
        Tap("m_kBtnNameInputOK");
        Until("the city", () => Milestones.Has("city"));
        Assert.Equal(4, PlayerData.Instance().GetCharAvatarID());

        // Out and in again: what the server sends once is heard once.
        Milestones.Clear();
        _accounts.Picked = "demo";
        Game.GetSdk()!.Logout();
        Until("the login screen again", () => Milestones.Has("login"));
        Tap("m_kBtnLogin");
        Until("the city again", () => Milestones.Has("city"));
        Assert.Equal("Demo", PlayerData.Instance().GetPlayerName());
        Assert.Equal(1, PlayerData.Instance().GetDataDirtyFlag(DataTypeIndex.DTI_User));
    }

    /// <summary>What has just come flies in first and takes no taps.</summary>
    private static void Tap(string name)
    {
        Until(name, () => UIFinger.CanTap(name));
        for (var frame = 0; frame < 40; frame++)
        {
            GameLoop.Tick(0.05f);
        }

        Until("a tap on " + name, () => UIFinger.Tap(name) is null);
    }

    private static void Until(string what, Func<bool> holds)
    {
        var end = DateTime.UtcNow.AddSeconds(60);
        while (!holds())
        {
            Assert.True(DateTime.UtcNow < end, "waited too long for " + what);
            GameLoop.Tick(0.05f);
            Thread.Sleep(1);
        }

        // The touch comes down and up in the frames after it.
        GameLoop.Tick(0.05f);
        GameLoop.Tick(0.05f);
    }

    /// <summary>Scenes with nothing but what the game looks for, and settings without other servers.</summary>
    private sealed class Plain : IAssetMaker
    {
        private static readonly Dictionary<string, string?> Scenes = new()
        {
            ["00Login"] = nameof(GameEntry),
            ["01CharCreate"] = nameof(CharCreateLevel),
            ["98ScenesTransition"] = null,
        };

        public IEnumerable<string> Sources => [];

        public IEnumerable<Asset> Assets() =>
        [
            .. Scenes.Select(scene => Scene(scene.Key, scene.Value)),
            .. new[] { ELevel.LVL_Town, ELevel.LVL_Jinzhou, ELevel.LVL_Junying, ELevel.LVL_Town_Night, ELevel.LVL_Jinzhou_Night, ELevel.LVL_Junying_Night }
                .Select(city => Scene(SYSSceneHelp.Instance().GetSceneName(city)!, nameof(City))),
            Text("builtin/LocalData.json", """{"EntranceUrl":"http://127.0.0.1:1/entrance","GameVersion":"1.0.0","SvnVersion":1,"Locales":["en","zh_CN"],"LanGameServerDefaultIp":"127.0.0.1"}"""),
            Text("ini.uab/config.ini", "[Misc]\nRegionID=0\n"),
            Text("lua.uab/bootstrap.lua", "return { init = function() end }"),
        ];

        private static Asset Scene(string name, string? part)
        {
            var root = new TemplateNode(name);
            if (part is not null)
            {
                root.Add(new TemplateNode(part)).Add(part);
            }

            return Asset.Of($"Scenes/{name}.scene", () => new Template(root)) with { Recipe = part ?? "" };
        }

        private static Asset Text(string path, string text) => new(path, () => Encoding.UTF8.GetBytes(text)) { Recipe = text };
    }
}
