using Client;
using Engine;
using TVG;
using Xunit;

namespace Workshop.Tests.build;

/// <summary>Builds texts, settings and tables, and reads them as the game does.</summary>
public sealed class PlayableContentTests : IDisposable
{
    /// <summary>The game reads its key once in a process, so all tests share one.</summary>
    public const string Key = "a key for tests";

    private readonly string _folder = Directory.CreateTempSubdirectory("playable").FullName;
    private readonly string package = Device.PackageFolder;
    private readonly List<string> _errors = [];

    public PlayableContentTests()
    {
        Device.PackageFolder = _folder;
        Environment.SetEnvironmentVariable(Shared.TextKey.Variable, Key);
        EngineLog.Logged += Keep;
    }

    public void Dispose()
    {
        ResourceMgr.DoDispose();
        EngineLog.Logged -= Keep;
        Device.PackageFolder = package;
        Environment.SetEnvironmentVariable(Shared.TextKey.Variable, null);
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData(ELanguage.en, "The gates are open. The kettle is on.", "Drillmaster Hao")]
    [InlineData(ELanguage.zh_CN, "城门已开，水也烧上了。", "郝教头")]
    public void TheGameReadsWhatWasBuilt(ELanguage language, string greeting, string person)
    {
        var build = new ContentBuild(_folder, new AssetCache(Path.Combine(_folder, "cache")), Languages.Supported);
        build.Run([new StringTables(), new SettingsMaker(), new TableMaker()]);
        Assert.Empty(build.Errors);

        ResourceMgr.CurrentLanguage = language;
        ResourceMgr.SetRunTimeDecryptFunc(Encrpytion.tvgdecrypt);
        Assert.Equal(ResourceMgr.InitStatus.InitSucceed,
            ResourceMgr.Init(new PathProvider(_folder, "", $"{language}"), null, false));

        Assert.Contains($",UI_Start_Motto,{greeting}\n", ResourceMgr.SyncLoadText($"ForceBuildIn/Lan/Strings_{language}"),
            StringComparison.Ordinal);

        UT_IniConfigSystem.Instance().Load("config");
        Assert.Equal(5, UT_IniConfigSystem.Instance().GetIntValue("Misc", "MaxLoadingCount", 0));
        Assert.True(File.Exists(Path.Combine(_folder, "builtin", "LocalData.json")));

        var people = System.Text.Encoding.UTF8.GetString(ResourceMgr.SyncLoadAssetFromTextBundle("csv.uab", "CSVNPC.csv")!);
        Assert.Contains(person, people, StringComparison.Ordinal);
        Assert.Empty(_errors);
    }

    private void Keep(string text, string stack, LogKind kind)
    {
        if (kind is LogKind.Error or LogKind.Exception)
        {
            _errors.Add(text);
        }
    }
}
