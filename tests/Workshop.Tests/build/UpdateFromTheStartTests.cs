using System.Text;
using Client;
using Client.Tests.resources;
using Engine;
using TVG;
using TVG.Game;
using Xunit;

namespace Workshop.Tests.build;

/// <summary>Starts the game with one version of the content while a server holds the next.</summary>
public sealed class UpdateFromTheStartTests : IDisposable
{
    private readonly string _device = Directory.CreateTempSubdirectory("device").FullName;
    private readonly string _published = Directory.CreateTempSubdirectory("published").FullName;
    private readonly (string Persistent, string Package) before = (Device.PersistentFolder, Device.PackageFolder);
    private readonly FileServer _server = new();

    public UpdateFromTheStartTests()
    {
        GameLoop.Reset();
        Prefs.InMemory = true;
        Prefs.DeleteAll();
        Prefs.Set("EXTRACTED", 1);
        Prefs.Set("CURRENT_LOCALE", (int)ELanguage.en);
        (Device.PersistentFolder, Device.PackageFolder) = (_device, _device);
        Environment.SetEnvironmentVariable(Shared.TextKey.Variable, PlayableContentTests.Key);
    }

    public void Dispose()
    {
        Quit();
        _server.Dispose();
        Environment.SetEnvironmentVariable(Shared.TextKey.Variable, null);
        (Device.PersistentFolder, Device.PackageFolder) = before;
        Directory.Delete(_device, recursive: true);
        Directory.Delete(_published, recursive: true);
    }

    [Fact]
    public void TheGameStartsWithWhatTheServerPublished()
    {
        Build(_device, "first");
        Build(_published, "second");
        Publish();

        Start("first");
        Assert.Equal("second", ResourceMgr.SyncLoadText("Notice/hello"));

        // Only what had changed was fetched.
        Assert.Equal(["res/Android/dlcs/notice_0.uab"],
            _server.Asked.Select(asked => asked.Path).Where(path => path.Contains("/dlcs/", StringComparison.Ordinal)));
    }

    [Fact]
    public void AListDamagedAfterAnUpdateIsReplacedAndTheUpdateKept()
    {
        Build(_device, "first");
        Build(_published, "second");
        Publish();
        Start("first");

        Quit();
        var list = new PathProvider(_device, null, $"{ELanguage.en}").UabListPath;
        var updated = File.ReadAllText(list);
        File.WriteAllText(list, updated[..(updated.Length / 2)]);

        Start("second");
        Assert.Equal("second", ResourceMgr.SyncLoadText("Notice/hello"));
        Assert.Equal(updated, File.ReadAllText(list));
    }

    /// <summary>From the start screen to the end of the update.</summary>
    private static void Start(string notice)
    {
        var game = new SceneObject("Game").Add<Game>();
        Assert.Equal(notice, ResourceMgr.SyncLoadText("Notice/hello"));
        game.InitStartFlag = true;
        var end = DateTime.UtcNow.AddMinutes(3);
        while (!game.IsInitialized && DateTime.UtcNow < end)
        {
            GameLoop.Tick(0.03f);
            Thread.Sleep(1);
        }

        Assert.Equal((CLIENT_INIT_STATE.CIS_Init_Finish, CLIENT_INIT_ERROR_STATE.None, null),
            (game.GetInitializer()!.State, game.GetInitializer()!.ErrorState, game.GetInitializer()!.ScriptErrorMsg));
    }

    private static void Quit()
    {
        Game.Instance()?.ReleaseGameSystem();
        GameLoop.Reset();
    }

    private void Build(string folder, string notice)
    {
        var build = new ContentBuild(folder, new AssetCache(Path.Combine(_published, "cache")), Languages.Supported);
        build.Run([new StringTables(), new TableMaker(), new Version(_server.Url, notice)]);
        Assert.Empty(build.Errors);
    }

    private void Publish()
    {
        foreach (var file in Directory.EnumerateFiles(_published, "*", SearchOption.AllDirectories))
        {
            _server.Files["res/Android/" + Path.GetRelativePath(_published, file)] = File.ReadAllBytes(file);
        }

        _server.Files["res/V.txt"] = File.ReadAllBytes(Path.Combine(_published, "V.txt"));
        _server.Files["ann/ol_-1_ann.txt"] = "[Content]1|1[Title]News[/Title]None.[/Content]"u8.ToArray();
        _server.Files["entrance"] = Encoding.UTF8.GetBytes($$"""
            {"ServerGroupList":{"Array":[{"GroupID":1,"GameServer":[{"ID":1,"StartTime":"2024-01-01 00:00:00","Area":1}],"CMMServer":[{"IP":"127.0.0.1","Port":1,"State":0}]}]},
            "ServerNames":{"1":"Local"},"ServerStates":{"1":0},"ResourceUrlList":{"1":"{{_server.Url}}res"},"DefaultServerId":"1","cdn_list":"","run_mode":"",
            "AnnouncementUrl":"{{_server.Url}}ann/ann.txt","InstallationDownloadUrl":""}
            """);
    }

    /// <summary>Launch data for this server, scripts that do nothing, and a text that differs from version to version.</summary>
    private sealed class Version(string url, string notice) : IAssetMaker
    {
        public IEnumerable<string> Sources => [];

        public IEnumerable<Asset> Assets() =>
        [
            Text("Notice/hello.txt", notice),
            Text("builtin/LocalData.json",
                $$"""{"EntranceUrl":"{{url}}entrance","GameVersion":"{{LaunchData.GameVersion}}","SvnVersion":1,"Locales":["en","zh_CN"],"UpdateUab":true,"LanGameServerDefaultIp":"127.0.0.1"}"""),
            Text("ini.uab/config.ini", "[Misc]\nRegionID=0\n"),
            Text("lua.uab/bootstrap.lua", "local none = function() end return { init = none, enter = none, update = none }"),
        ];

        private static Asset Text(string path, string text) => new(path, () => Encoding.UTF8.GetBytes(text)) { Recipe = text };
    }
}
