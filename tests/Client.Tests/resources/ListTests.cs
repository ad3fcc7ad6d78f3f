using TVG;
using Xunit;

namespace Client.Tests.resources;

public sealed class ListTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("lists").FullName;
    private readonly List<string> _errors = [];

    public ListTests() => Log.LogErrorCallback = message => _errors.Add($"{message}");

    public void Dispose()
    {
        Log.LogErrorCallback = null;
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData("1.2.3", 1, 2, 3, 102003)]
    [InlineData("", 0, 0, 0, 0)]
    [InlineData("2", 2, 0, 0, 200000)]
    [InlineData(" 1.2.1500.9", 1, 2, 1500, 103500)]
    public void ReadsVersions(string text, int major, int minor, int build, int code)
    {
        var version = new GameVersion(text);
        Assert.Equal((major, minor, build, code),
            (version.MajorVersion, version.MinorVersion, version.BuildVersion, version.VersionCode));
    }

    [Fact]
    public void ComparesVersionsWithoutTheirBuild()
    {
        static GameVersion V(string text) => new(text);
        Assert.True(V("1.10.0") > V("1.9.0"));
        Assert.True(V("1.99.99") < V("2.0.0"));
        Assert.False(V("1.2.3") < V("1.2.9") || V("1.2.3") > V("1.2.9"));
        Assert.Throws<FormatException>(() => V("1..0"));
    }

    [Fact]
    public void NamesFilesByLanguageAndConfiguration()
    {
        var paths = new PathProvider(_folder, null, null);
        Assert.Equal(Path.Combine(_folder, "uab.list"), paths.UabListPath);
        Assert.Equal(Path.Combine(_folder, "dlcs"), paths.UabRootPath);

        paths.Reload(_folder, "", "zh_CN");
        Assert.Equal(("uab_zh_CN.list", "code_zh_CN.list"), (paths.UabListFileName, paths.CodeListFileName));

        var config = Path.Combine(_folder, "config.json");
        File.WriteAllText(config, """{"UabExtension":".pack","Other":1}""");
        paths.Reload(_folder, config, "en");
        Assert.Equal((".pack", "uab_en.list"), (paths.UabExt, paths.UabListFileName));

        File.WriteAllText(config, "[]");
        paths.Reload(_folder, config, null);
        Assert.Equal(".uab", paths.UabExt);
        Assert.Equal([$"Decode {config} Failed!"], _errors);
    }

    [Fact]
    public void ACodeListSurvivesItsFile()
    {
        var path = Path.Combine(_folder, "code.list");
        new CodeInfoFile { Version = "3" }.SaveAs(path, [Code("a.bytes", "0f1"), Code("b.bytes", "9ce")]);
        Assert.Equal("3,a.bytes|0f1|10|1,b.bytes|9ce|10|1", File.ReadAllText(path));

        var list = new CodeInfoFile();
        Assert.True(list.Load(path));
        list.UpdateAndSave(Code("B.BYTES", "new"), null);
        list.RemoveAndSave(Code("A.bytes", ""), path);
        Assert.True(new CodeInfoFile().Load(path));
        Assert.Equal("3,B.BYTES|new|10|1", File.ReadAllText(path));
    }

    [Theory]
    [InlineData("3,")]
    [InlineData("3,a|1|2|3,b|1|2|3|4")]
    [InlineData("3,a|1|x|3")]
    [InlineData("3,../a|1|2|3")]
    [InlineData("3,/etc/a|1|2|3")]
    [InlineData("3,a/../../b|1|2|3")]
    [InlineData("3,..\\a|1|2|3")]
    [InlineData("3,C:a|1|2|3")]
    public void ABadCodeLineRejectsTheList(string text)
    {
        Assert.False(new CodeInfoFile().Decode(text));
        Assert.Single(_errors);
    }

    [Fact]
    public void ComparesAndMergesCodeLists()
    {
        var local = new CodeInfoFile { CodeItems = [Code("A.BYTES", "1"), Code("gone", "1"), Code("changed", "ab")] };
        var online =
            new CodeInfoFile { Version = "9", CodeItems = [Code("a.bytes", "1"), Code("changed", "AB"), Code("new", "1")] };
        Assert.Equal(["gone"], Names(CodeInfoFile.DiffToRemove(local, online)));
        Assert.Equal(["changed", "new"], Names(CodeInfoFile.DiffToDownload(local, online)));
        Assert.Equal(["a.bytes", "changed", "new"], Names(CodeInfoFile.DiffToDownload(null, online)));
        Assert.Equal(["a.bytes", "changed", "new", "gone"], Names(CodeInfoFile.Merge(online, local).CodeItems));
    }

    [Fact]
    public void ABundleListSurvivesItsFile()
    {
        var path = Path.Combine(_folder, "uab.list");
        var list = new UabInfoFile
        {
            UabList = [Uab("ui_0.uab", "1"), Uab("font_0.uab", "2")],
            UsedFonts = [0, 4],
            SceneUabMap = { ["start"] = "scene-start.uab" },
            Batches = { ["ui_0.uab"] = 1 },
        };
        list.UabMap["ui"] = new UabBuildBatch { Name = "ui", SourcePath = "ui/", UabCount = 1, AssetType = (uint)AssetType.UI };
        list.SaveAs(path);

        var read = new UabInfoFile();
        Assert.True(read.Load(path));
        Assert.Equal(list.UabList.Select(item => item.ToString()), read.UabList.Select(item => item.ToString()));
        Assert.Equal(UabBuildBatch.Save(list.UabMap["ui"]), UabBuildBatch.Save(read.UabMap["ui"]));
        Assert.Equal(list.UsedFonts, read.UsedFonts);
        Assert.Equal(list.SceneUabMap, read.SceneUabMap);
        Assert.Equal(list.Batches, read.Batches);
        Assert.Equal("", read.Header.Version);

        read.UpdateAndSave(Uab("UI_0.uab", "3"), path);
        Assert.Equal(["UI_0.uab", "font_0.uab"], Names(read.UabList));
    }

    [Theory]
    [InlineData("[]", false)]
    [InlineData("""{"Header":{},"Builds":[]}""", false)]
    [InlineData("""{"Header":{},"Builds":["a|a|1|0|0|0"],"Files":[]}""", false)]
    [InlineData("""{"Header":{},"Builds":[],"Files":["../a|1|2|3|4"]}""", false)]
    [InlineData("""{"Header":{},"Builds":[],"Files":[],"Scenes":{"city":"../../secret"}}""", false)]
    [InlineData("""{"Header":{},"Builds":[],"Files":["a|1|2|3","b|1|2|3|4"]}""", true)]
    public void ABadBundleListIsRefusedAndABadLineSkipped(string text, bool loads)
    {
        var list = new UabInfoFile();
        Assert.Equal(loads, list.Decode(text));
        Assert.Equal(loads ? ["b"] : [], Names(list.UabList));
        Assert.NotEmpty(_errors);
    }

    [Fact]
    public void ComparesAndMergesBundleLists()
    {
        var local = new UabInfoFile { UabList = [Uab("same", "1"), Uab("A", "1"), Uab("crc", "1", crc: 2)] };
        var online = new UabInfoFile
        {
            UabList = [Uab("same", "1"), Uab("a", "1"), Uab("crc", "1")],
            Batches = { ["a"] = 1, ["crc"] = 2 },
            UsedFonts = [1],
        };
        Assert.Equal(["a", "crc"], Names(UabInfoFile.DiffToDownload(local, online)));
        Assert.Equal(["A"], Names(UabInfoFile.DiffToRemove(local, online)));

        List<string> Chosen(UabInfoFile.BatchCompare compare) => Names(online.GetUabsWithBatch(online.UabList, 1, compare));
        Assert.Equal(["a"], Chosen(UabInfoFile.BatchCompare.BeforeBatch));
        Assert.Equal(["crc"], Chosen(UabInfoFile.BatchCompare.NextBatch));
        Assert.Equal(["crc"], Chosen(UabInfoFile.BatchCompare.AfterBatch));
        Assert.Equal(["a", "crc"], Chosen(UabInfoFile.BatchCompare.BeforeNextBatch));
        Assert.Same(local.UabList, local.GetUabsBeforeBatch(local.UabList, 0));

        var merged = UabInfoFile.Merge(online, local);
        Assert.Equal(["same", "a", "crc", "A"], Names(merged.UabList));
        Assert.Empty(merged.Batches);
        Assert.Empty(merged.UsedFonts);
    }

    [Fact]
    public void TellsWhetherTheFontsDiffer()
    {
        static UabInfoFile Fonts(string checksum, uint crc) => new()
        {
            UabList = [Uab("Font_0.uab", checksum, crc), Uab("ui_0.uab", checksum)],
            UabMap = { ["font"] = new UabBuildBatch { Name = "font", AssetType = (uint)AssetType.Font } },
        };
        Assert.False(UabInfoFile.IsDifferent(Fonts("1", 1), Fonts("1", 2), AssetType.Font));
        Assert.True(UabInfoFile.IsDifferent(Fonts("1", 1), Fonts("2", 1), AssetType.Font));
        Assert.True(UabInfoFile.IsDifferent(new UabInfoFile(), Fonts("1", 1), AssetType.Font));
        Assert.False(UabInfoFile.IsDifferent(Fonts("1", 1), Fonts("2", 1), AssetType.Shader));
    }

    private static CodeItem Code(string name, string checksum) =>
        new() { Name = name, Checksum = checksum, Size = 10, Version = 1 };

    private static UabItem Uab(string name, string checksum, uint crc = 1) =>
        new() { Name = name, Checksum = checksum, Size = 10, Version = 1, CRC = crc };

    private static List<string> Names(IEnumerable<CodeItem> items) => [.. items.Select(item => item.Name)];
}
