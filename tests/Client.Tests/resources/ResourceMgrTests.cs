using Engine;
using TVG;
using Xunit;

namespace Client.Tests.resources;

public sealed class ResourceMgrTests : IDisposable
{
    private readonly ResourceFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void FindsAssetsByPathAndKind()
    {
        _folder.Add("ui", "ui/", AssetType.UI, ("ui/login.txt", Text("wide")), ("ui/icon/coin.png", Picture("coin")));
        _folder.Add("icons", "ui/icon/", AssetType.Texture, ("ui/icon/gold.png", Picture("gold")),
            ("ui/icon/gold.txt", Text("a text")));
        _folder.Add("any", "", AssetType.Fallback, ("ui/icon/coin.png", Picture("fallback")));
        Assert.Equal(ResourceMgr.InitStatus.InitSucceed, _folder.Init());

        Assert.Equal("gold", ResourceMgr.SyncLoadTexture("UI/Icon/Gold", true)!.Name);
        Assert.Equal("a text", ResourceMgr.SyncLoadText("UI/Icon/Gold"));
        Assert.Equal("wide", ResourceMgr.SyncLoadText("ui/LOGIN"));

        // The build with the longer path is asked alone, then the fallback.
        Assert.Equal("fallback", ResourceMgr.SyncLoadTexture("UI/Icon/Coin", false)!.Name);
        Assert.Empty(_folder.Errors);

        Assert.Null(ResourceMgr.SyncLoadTexture("UI/Icon/none", false));
        Assert.Equal("", ResourceMgr.SyncLoadText("nowhere/at/all"));
        Assert.Equal(["SyncLoadResource failed: UI/Icon/none", "SyncLoadResource failed: nowhere/at/all"], _folder.Errors);
    }

    [Fact]
    public void CachesOnlyWhatIsAskedForAndLetsItGoByType()
    {
        _folder.Add("ui", "ui/", AssetType.UI, ("ui/a.png", Picture("a")), ("ui/a.txt", Text("a")));
        _folder.Init();
        var kept = ResourceMgr.SyncLoadTexture("ui/a", true);
        Assert.Same(kept, ResourceMgr.SyncLoadTexture("UI/A", false));

        // The cached picture doesn't hide the text of the same path.
        Assert.Equal("a", ResourceMgr.SyncLoadText("ui/a"));
        Assert.Same(kept, ResourceMgr.SyncLoadTexture("ui/a", false));

        ResourceMgr.Release(CacheType.Always);
        File.WriteAllBytes(_folder.Bundle("ui_0.uab"), ResourceFolder.Pack(("ui/a.png", Picture("new"))));
        Assert.Equal("new", ResourceMgr.SyncLoadTexture("ui/a", true)!.Name);
    }

    [Fact]
    public void MakesObjectsFromTemplatesWithAssetsOfOtherBundles()
    {
        var node = new TemplateNode("Window");
        node.Add(nameof(SoundSource)).Set(nameof(SoundSource.Clip), new AssetName("Audio/Horn"));
        _folder.Add("prefab", "prefab/", AssetType.Prefab, ("prefab/window.layout", new Template(node)));
        _folder.Add("audio", "audio/", AssetType.Audio,
            ("audio/horn.opus", new SoundClip(new byte[] { 1 }, 2) { Name = "horn" }));
        _folder.Init();

        var template = ResourceMgr.SyncLoadResource("Prefab/Window", false, true)!;
        var copy = ResourceMgr.SyncLoadResource("Prefab/Window", true, true)!;
        Assert.Equal(("Window", "Window(Clone)"), (template.Name, copy.Name));
        Assert.Equal("horn", copy.Get<SoundSource>()!.Clip!.Name);
    }

    [Fact]
    public void LoadsAScene()
    {
        var root = new TemplateNode("city");
        root.Add(new TemplateNode("Gate"));
        _folder.AddScene("city", ResourceFolder.Pack(("scenes/city.scene", new Template(root))));
        _folder.Init();

        var load = ResourceMgr.AsyncLoadScene("City");
        for (var frame = 0; frame < 10 && !load.Over; frame++)
        {
            GameLoop.Tick(0.1f);
        }

        Assert.True(load.Succeeded);
        Assert.NotNull(Scenes.Find("Gate"));
    }

    [Fact]
    public void ReadsTextBundlesOfTheLanguage()
    {
        _folder.AddTexts("csv.uab", ("CSVCard.csv", "English"));
        _folder.AddTexts("csv@zh_cn.uab", ("CSVCard.csv", "中文"));
        _folder.Init();
        ResourceMgr.CurrentLanguage = ELanguage.zh_CN;
        string Read(string name) =>
            System.Text.Encoding.UTF8.GetString(ResourceMgr.SyncLoadAssetFromTextBundle("csv.uab", name) ?? []);
        Assert.Equal("中文", Read("csvcard.CSV"));
        Assert.Equal("中文", Read("CSVCard.csv"));

        _folder.ListTexts("csv.uab");
        ResourceMgr.UnloadTextBundle("csv.uab");
        Assert.Equal("English", Read("CSVCard.csv"));

        _folder.ListTexts("csv.uab", "csv@zh_cn.uab");
        ResourceMgr.CurrentLanguage = ELanguage.en;
        ResourceMgr.UnloadTextBundle("csv.uab");
        Assert.Equal("English", Read("CSVCard.csv"));

        Assert.Equal("", Read("CSVNone.csv"));
        Assert.Null(ResourceMgr.SyncLoadAssetFromTextBundle("lua.uab", "bootstrap.lua"));
        Assert.Contains(_folder.Errors, error => error.StartsWith("TextBundle not exist ", StringComparison.Ordinal));
    }

    [Fact]
    public void FindsShadersAndFontsByTheirNames()
    {
        _folder.Add("shaders", "shaders/", AssetType.Shader, ("shaders/unlit-text 1.shader", new Shader { Name = "Own" }));
        _folder.Add("fonts", "fonts/", AssetType.Font, ("fonts/main.ttf", new Font(new byte[] { 1, 2 }) { Name = "Main" }));
        _folder.Init();

        Assert.Equal("Own", ResourceMgr.FindShader("Hidden/Unlit/Text 1")!.Name);
        Assert.NotNull(ResourceMgr.FindShader("Unlit/Texture"));
        Assert.NotNull(ResourceMgr.FindFont("Main"));
        Assert.Null(ResourceMgr.FindFont("main"));
    }

    [Fact]
    public void ADamagedListIsTakenFromThePackageOnce()
    {
        _folder.Add("ui", "ui/", AssetType.UI, ("ui/a.png", Picture("a")));
        _folder.Init();
        var paths = new PathProvider(_folder.Root, null, null);
        Directory.CreateDirectory(Device.PackageFolder);
        File.Copy(paths.UabListPath, Path.Combine(Device.PackageFolder, "uab.list"));
        File.WriteAllText(paths.UabListPath, "{ half a li");

        Assert.Equal(ResourceMgr.InitStatus.InitRecoverSucceed, ResourceMgr.Init(paths, null, false));
        Assert.Equal(-1, Prefs.Int("EXTRACTED"));

        File.Delete(Path.Combine(Device.PackageFolder, "uab.list"));
        File.WriteAllText(paths.UabListPath, "");
        Assert.Equal(ResourceMgr.InitStatus.InitLoadListFail, ResourceMgr.Init(paths, null, false));
        Assert.Equal(ResourceMgr.InitStatus.InitMissListFail, ResourceMgr.Init(paths, null, false));
    }

    [Fact]
    public void TakesUpAnUpdateOnlyWhenThereWasOne()
    {
        _folder.Add("ui", "ui/", AssetType.UI, ("ui/a.png", Picture("old")));
        _folder.Init();
        ResourceMgr.SyncLoadTexture("ui/a", true);
        ResourceMgr.ClearCachedBundle(CacheType.Always);
        File.WriteAllBytes(_folder.Bundle("ui_0.uab"), ResourceFolder.Pack(("ui/a.png", Picture("new"))));

        Assert.True(ResourceMgr.OnUpdated());
        Assert.Equal("old", ResourceMgr.SyncLoadTexture("ui/a", true)!.Name);
        ResourceMgr.BundleListUpdated = true;
        Assert.True(ResourceMgr.OnUpdated());
        Assert.Equal("new", ResourceMgr.SyncLoadTexture("ui/a", true)!.Name);
        Assert.False(ResourceMgr.BundleListUpdated);

        ResourceMgr.BundleListUpdated = true;
        File.WriteAllText(Path.Combine(_folder.Root, "uab.list"), "[]");
        Assert.False(ResourceMgr.OnUpdated());
    }

    private static TextAsset Text(string text) => new(System.Text.Encoding.UTF8.GetBytes(text));

    private static Texture Picture(string name) => new(1, 1, [new Color32(1, 2, 3, 4)]) { Name = name };
}
