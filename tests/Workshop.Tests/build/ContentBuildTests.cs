using System.Text;
using Engine;
using Shared;
using TVG;
using Xunit;

namespace Workshop.Tests.build;

public sealed class ContentBuildTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("content-build").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void TheClientsRuleFindsEveryAssetInItsBundle()
    {
        var paths = Enumerable.Range(0, 600).Select(i => $"UI/Icon/Icon{i}_Tex.txt").Append("ForceBuildIn/Lan/Strings_en.txt")
            .Append("Loose.txt").ToList();
        Build(new Maker([.. paths.Select(path => Text(path, path))]));

        var list = new UabInfoFile();
        Assert.True(list.Load(Path.Combine(_folder, "uab_en.list")));
        foreach (var path in paths.Select(path => path.ToLowerInvariant()))
        {
            var batch = list.UabMap.Values.Single(build =>
                build.SourcePath.Length > 0 ? path.StartsWith(build.SourcePath, StringComparison.Ordinal) : !path.Contains('/'));
            var index = HashCollection.BkdrHash(path[..path.LastIndexOf('.')]) % (int)batch.UabCount;
            Assert.Contains(path, Names($"{batch.Name}_{index}.uab"));
        }

        Assert.Equal(3u, list.UabMap["ui-icon"].UabCount);
        Assert.Equal(list.Header.Version, File.ReadAllText(Path.Combine(_folder, "uabVersion.txt")));
        Assert.All(list.UabList,
            item => Assert.Equal(item.Checksum, Checksum.Calculate(Path.Combine(_folder, "dlcs", item.Name))));
    }

    [Fact]
    public void OnlyWhatChangedIsMadeAgain()
    {
        var made = new List<string>();
        Asset Counted(string path, string recipe) => new(path, () =>
        {
            lock (made)
            {
                made.Add(path);
            }

            return Encoding.UTF8.GetBytes(recipe);
        })
        { Recipe = recipe };

        Build(new Maker([Counted("a/one.txt", "1"), Counted("a/two.txt", "2"), Counted("b/three.txt", "3")]));
        var untouched = File.GetLastWriteTimeUtc(Path.Combine(_folder, "dlcs", "b_0.uab"));
        made.Clear();
        Build(new Maker([Counted("a/one.txt", "1"), Counted("a/two.txt", "changed"), Counted("b/three.txt", "3")]));

        Assert.Equal(["a/two.txt"], made);
        Assert.Equal(untouched, File.GetLastWriteTimeUtc(Path.Combine(_folder, "dlcs", "b_0.uab")));

        // The same sources give the same bytes, also from an empty folder.
        var first = Snapshot();
        Directory.Delete(Path.Combine(_folder, "dlcs"), recursive: true);
        Directory.Delete(Path.Combine(_folder, "cache"), recursive: true);
        Build(new Maker([Counted("b/three.txt", "3"), Counted("a/two.txt", "changed"), Counted("a/one.txt", "1")]));
        Assert.Equal(first, Snapshot());
    }

    [Fact]
    public void ALanguageHasItsOwnTextBundleOnlyWhereItsEntriesDiffer()
    {
        Build(new Maker(
        [
            Text("csv.uab/CSVCard.csv", "English"),
            Text("csv.uab/CSVCard.csv", "中文") with { Language = "zh_CN" },
            Text("csv.uab/CSVLevel.csv", "same"),
            Text("ini.uab/config.ini", "[Misc]"),
        ]));

        string Read(string bundle, string language, string entry)
        {
            using var cipher = TextKey.OpenCipher(Path.Combine(_folder, "builtin"));
            using var reader = new TextBundleReader(TextBundles.FileOf(Path.Combine(_folder, "dlcs"), bundle, language), cipher);
            return Encoding.UTF8.GetString(reader.Read(entry)!);
        }

        Assert.Equal("English", Read("csv.uab", "en", "CSVCard.csv"));
        Assert.Equal("中文", Read("csv.uab", "zh_CN", "csvcard.CSV"));
        Assert.Equal("中文", Read("csv.uab", "zh_TW", "CSVCard.csv"));
        Assert.Equal("same", Read("csv.uab", "zh_CN", "CSVLevel.csv"));
        Assert.Equal("[Misc]", Read("ini.uab", "zh_CN", "config.ini"));
        Assert.Equal(["csv.uab", "csv@zh_cn.uab", "ini.uab", "lua.uab"],
            Directory.EnumerateFiles(Path.Combine(_folder, "dlcs")).Select(Path.GetFileName).Order(StringComparer.Ordinal));
        var code = new CodeInfoFile();
        Assert.True(code.Load(Path.Combine(_folder, "code_zh_CN.list")));
        Assert.Equal(["lua.uab", "ini.uab", "csv@zh_cn.uab"],
            code.CodeItems.Select(item => item.Name).OrderDescending(StringComparer.Ordinal));
    }

    [Fact]
    public void AFailingAssetLeavesTheOthersAndIsTriedAgain()
    {
        var broken = new Asset("a/broken.txt", () => throw new InvalidDataException("no colour"));
        var build = Build(new Maker([broken, Text("a/fine.txt", "fine")]),
            new Maker([Text("a/Fine.txt", "stand-in") with { IsStandIn = true }]));
        Assert.Equal(["a/broken.txt: no colour"], build.Errors);

        build = Build(new Maker([Text("a/broken.txt", "mended"), Text("a/fine.txt", "fine")]));
        Assert.Empty(build.Errors);
        Assert.Equal(["a/broken.txt", "a/fine.txt"], Names("a_0.uab"));
    }

    [Fact]
    public void WhatAnotherCheckoutDropsFromASharedCacheIsMadeAgain()
    {
        Build(new Maker([Text("a/one.txt", "one")]));
        var build = Build(new Maker([Text("a/one.txt", "one"), new Asset("a/two.txt", () =>
        {
            Directory.Delete(Path.Combine(_folder, "cache"), recursive: true);
            return [];
        })]));

        Assert.Empty(build.Errors);
        Assert.Equal(["a/one.txt", "a/two.txt"], Names("a_0.uab"));
    }

    [Fact]
    public void TheCacheLosesWhatNoBuildHasUsedForLong()
    {
        string cache = Path.Combine(_folder, "cache");
        string[] Kept() => [.. Directory.GetDirectories(cache).SelectMany(Directory.GetFiles).Select(File.ReadAllText)
            .Order(StringComparer.Ordinal)];
        Build(new Maker([Text("a/one.txt", "used"), Text("a/two.txt", "old")]));
        File.WriteAllText(
            Path.Combine(Directory.CreateDirectory(Path.Combine(cache, "art-packages")).FullName, "font"), "package");
        foreach (string file in Directory.GetFiles(cache, "*", SearchOption.AllDirectories))
        {
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddDays(-30));
        }

        Build(new Maker([Text("a/one.txt", "used")]));
        Assert.Equal(["package", "used"], Kept());
    }

    private static Asset Text(string path, string text) => new(path, () => Encoding.UTF8.GetBytes(text)) { Recipe = text };

    private ContentBuild Build(params IAssetMaker[] makers)
    {
        var build = new ContentBuild(_folder, new AssetCache(Path.Combine(_folder, "cache")), ["en", "zh_CN"]);
        build.Run(makers);
        return build;
    }

    private string[] Names(string bundle)
    {
        var pack = AssetPack.Open(Path.Combine(_folder, "dlcs", bundle))!;
        pack.Close(withLoaded: true);
        return pack.Names;
    }

    private Dictionary<string, string> Snapshot() => Directory.EnumerateFiles(Path.Combine(_folder, "dlcs"))
        .Concat(Directory.EnumerateFiles(_folder, "*.list"))
        .ToDictionary(file => Path.GetFileName(file), Checksum.Calculate);

    private sealed class Maker(Asset[] assets) : IAssetMaker
    {
        public IEnumerable<Asset> Assets() => assets;
    }
}
