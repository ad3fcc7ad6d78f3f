using System.Collections;
using System.Text;
using Engine;
using TVG;
using TVG.Game;
using Xunit;

namespace Client.Tests.resources;

/// <summary>Plays updates from one version of the content to the next, as the boot drives them.</summary>
public sealed class HotUpdateTests : IDisposable
{
    private readonly ResourceFolder _device = new();
    private readonly FileServer _server = new(isSecure: true);
    private readonly GameData data = new();

    public HotUpdateTests()
    {
        HttpDownloader2.RetryPause = TimeSpan.FromMilliseconds(1);
        WebCall.Handler = _server.Trusting();
        data.AssetBundleUrl = _server.Url;
        data.ServerStamp = "1";
        _device.Add("ui", "ui/", AssetType.UI, ("ui/a.txt", Text("old")));
        _device.AddTexts("csv.uab", ("CSVCard.csv", "old"));
        _device.Init();
    }

    public void Dispose()
    {
        HttpDownloader2.RetryPause = TimeSpan.FromSeconds(3);
        WebCall.Handler = null;
        _server.Dispose();
        _device.Dispose();
    }

    [Fact]
    public void BringsTheNewVersionAndThenNothingMore()
    {
        Publish("2", ("ui_0.uab", Pack("new")), ("icons_0.uab", Pack("icons")));
        Assert.Equal("old", ResourceMgr.SyncLoadText("ui/a"));

        var update = Update();
        Assert.True(update.IsSuccess, update.Error);
        Assert.Equal((3, 3), (update.TotalDownloadableCount, update.DownloadedCount));
        Assert.Equal(update.TotalDownloadableSize, update.CurrentDownloadSize);
        Assert.True(ResourceMgr.OnUpdated());
        Assert.Equal("new", ResourceMgr.SyncLoadText("ui/a"));
        Assert.Equal("2", ResourceMgr.GetUabResourceMap()!.ResVersion);

        Assert.Equal(0, Update().TotalDownloadableCount);

        // A code file is looked at on the disk, not only in the list.
        File.WriteAllText(_device.Bundle("csv.uab"), "damaged");
        Assert.Equal(1, Update().DownloadedCount);
        Assert.Equal(_server.Files["dlcs/csv.uab"], File.ReadAllBytes(_device.Bundle("csv.uab")));
    }

    [Fact]
    public void AnUpdateCutAnywhereGoesOnAndNeverLeavesHalfAFile()
    {
        Publish("2", ("ui_0.uab", Pack("new")), ("icons_0.uab", Pack("icons")), ("more_0.uab", Pack("more")));
        var old = File.ReadAllBytes(_device.Bundle("ui_0.uab"));
        for (var cut = 0; cut <= _server.Files["dlcs/more_0.uab"].Length + 40; cut += 5)
        {
            _server.CutAfter = cut;
            var update = Update(onlyFilesAreCut: true);
            var ui = File.ReadAllBytes(_device.Bundle("ui_0.uab"));
            Assert.True(ui.SequenceEqual(old) || ui.SequenceEqual(_server.Files["dlcs/ui_0.uab"]));
            Assert.True(new UabInfoFile().Load(Path.Combine(_device.Root, "uab.list")));
            if (update.IsSuccess)
            {
                Assert.True(cut > 0);
                break;
            }
        }

        _server.CutAfter = int.MaxValue;
        Assert.True(Update().IsSuccess);
        ResourceMgr.BundleListUpdated = true;
        Assert.True(ResourceMgr.OnUpdated());
        Assert.Equal("new", ResourceMgr.SyncLoadText("ui/a"));
    }

    [Fact]
    public void AFailedFileEndsTheUpdateAndKeepsWhatIsFinished()
    {
        Publish("2", ("one_0.uab", Pack("1")), ("two_0.uab", Pack("2")), ("three_0.uab", Pack("3")));
        _server.Files["dlcs/two_0.uab"] = new byte[_server.Files["dlcs/two_0.uab"].Length];
        var update = Update();

        Assert.Equal("download failed. file: two_0.uab, error code: FailedToDownloadCheckSumError", update.Error);
        Assert.Equal(CLIENT_INIT_ERROR_STATE.FailedToDownloadCheckSumError, update.HotBytesError);
        Assert.DoesNotContain(_server.Asked, asked => asked.Path == "dlcs/three_0.uab");
        var local = new UabInfoFile();
        local.Load(Path.Combine(_device.Root, "uab.list"));
        Assert.Equal(["one_0.uab"], local.UabList.Select(item => item.Name));
        Assert.Equal("1", local.Header.Version);
    }

    /// <summary>Each checkout has a key of its own, so this is what an honest friend's server sends.</summary>
    [Fact]
    public void TextsWithAnotherKeyTakeNothingsPlace()
    {
        Publish("another key", "2", ("one_0.uab", Pack("1")));
        Assert.Equal(CLIENT_INIT_ERROR_STATE.FailedToDownloadCheckSumError, Update().HotBytesError);
        Assert.Contains(_device.Errors, static line => line.Contains("another key", StringComparison.Ordinal));
        Assert.Equal("old"u8, ResourceMgr.SyncLoadAssetFromTextBundle("csv.uab", "CSVCard.csv")!);

        Publish("2", ("one_0.uab", Pack("1")));
        Assert.True(Update().IsSuccess);
    }

    /// <summary>The boot waits for one or the other.</summary>
    [Theory]
    [InlineData("code.list")]
    [InlineData("uab.list")]
    public void AListThatCannotBeWrittenEndsTheUpdate(string list)
    {
        Publish("2", ("one_0.uab", Pack("1")));
        var blocked = Directory.CreateDirectory(Path.Combine(_device.Root, list + ".part"));
        var update = Update();
        Assert.Equal((false, CLIENT_INIT_ERROR_STATE.WriteExceptionToDownload),
            (update.FinishCurrentDownload, update.HotBytesError));

        blocked.Delete();
        Assert.True(Update().IsSuccess);
    }

    [Fact]
    public void AFileOfUnknownLengthThatIsNotThereEndsTheUpdate()
    {
        Publish("2");
        _server.Files["code.list"] = "2,gone.uab|0|0|1"u8.ToArray();
        var update = Update();
        Assert.Equal(("download failed. file: gone.uab, error code: WebExceptionToDownload", false),
            (update.Error, update.IsSuccess));
        Assert.Empty(update.DownloadingObjects);
    }

    [Theory]
    [InlineData("code.list", "3,../../evil|1|2|3", CLIENT_INIT_ERROR_STATE.FailedToDecodeCodeList)]
    [InlineData("code.list", null, CLIENT_INIT_ERROR_STATE.FailedToDownLoadCodeList)]
    [InlineData("uabVersion.txt", "", CLIENT_INIT_ERROR_STATE.NullOrEmptyUabVersion)]
    [InlineData("uab.list", """{"Header":{},"Builds":[],"Files":["../evil|1|2|3|4"]}""", CLIENT_INIT_ERROR_STATE.FailedToDownloadUabList)]
    public void BadListsEndTheUpdate(string file, string? content, CLIENT_INIT_ERROR_STATE error)
    {
        Publish("2");
        _server.Files.Remove(file);
        if (content is not null)
        {
            _server.Files[file] = Encoding.UTF8.GetBytes(content);
        }

        var update = Update();
        Assert.Equal(error, update.HotBytesError);
        Assert.NotNull(update.Error);
        Assert.Equal("old", ResourceMgr.SyncLoadText("ui/a"));
    }

    [Fact]
    public void ListsComeOnlyFromAServerThatProvesItsName()
    {
        Publish("2");
        WebCall.Handler = null;
        Assert.Equal(CLIENT_INIT_ERROR_STATE.FailedToDownLoadCodeList, Update().HotBytesError);
        data.AssetBundleUrl = "http://example.com/";
        Assert.Equal(CLIENT_INIT_ERROR_STATE.FailedToDownLoadCodeList, Update().HotBytesError);
        Assert.Empty(_server.Asked);
    }

    private static TextAsset Text(string text) => new(Encoding.UTF8.GetBytes(text));

    private static byte[] Pack(string text) => ResourceFolder.Pack(("ui/a.txt", Text(text)));

    /// <summary>Puts lists and files on the server, and a new table bundle.</summary>
    private void Publish(string version, params (string Name, byte[] Content)[] uabs) => Publish(ResourceFolder.Key, version, uabs);

    private void Publish(string key, string version, params (string Name, byte[] Content)[] uabs)
    {
        _server.Files["dlcs/csv.uab"] = ResourceFolder.PackTexts(key, ("CSVCard.csv", "tables of " + version));
        foreach (var (name, content) in uabs)
        {
            _server.Files["dlcs/" + name] = content;
        }

        T Item<T>(string name) where T : CodeItem, new()
        {
            var content = _server.Files["dlcs/" + name];
            return new T
            {
                Name = name,
                Size = content.Length,
                Version = 1,
                Checksum = Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(content)),
            };
        }

        var folder = Directory.CreateTempSubdirectory("publish").FullName;
        var list = new UabInfoFile
        {
            Header = new UabInfoHeader { Version = version },
            UabList = [.. uabs.Select(uab => Item<UabItem>(uab.Name))],
        };
        list.UabMap["ui"] = new UabBuildBatch { Name = "ui", SourcePath = "ui/", UabCount = 1 };
        list.SaveAs(Path.Combine(folder, "uab.list"));
        new CodeInfoFile { Version = version }.SaveAs(Path.Combine(folder, "code.list"), [Item<CodeItem>("csv.uab")]);
        File.WriteAllText(Path.Combine(folder, "uabVersion.txt"), version);
        foreach (var file in Directory.EnumerateFiles(folder))
        {
            _server.Files[Path.GetFileName(file)] = File.ReadAllBytes(file);
        }

        Directory.Delete(folder, recursive: true);
    }

    private HotBytesDownloader Update(bool onlyFilesAreCut = false)
    {
        var update = new HotBytesDownloader(data);
        var cut = _server.CutAfter;
        _server.CutAfter = onlyFilesAreCut ? int.MaxValue : cut;
        var routine = new SceneObject("boot").Add<Boot>().RunRoutine(Steps())!;
        for (var frame = 0; frame < 20_000 && !routine.Ended; frame++)
        {
            // Long frames: the pauses between two requests pass in game time.
            GameLoop.Tick(0.3f);
            Thread.Sleep(1);
        }

        Assert.True(routine.Ended);
        Assert.Null(routine.Failure);
        return update;

        IEnumerator Steps()
        {
            yield return update.DownloadCodeList();
            if (update.Error is null)
            {
                yield return update.DownloadResVersion();
            }

            if (update.Error is null)
            {
                ResourceMgr.BundleListUpdated = update.ShouldDownloadHotbytesList();
                if (ResourceMgr.BundleListUpdated)
                {
                    yield return update.DownloadHotBytesList();
                }
            }

            if (update.Error is null)
            {
                update.BuildRemoveAndDownloadList();
                _server.CutAfter = cut;
                yield return update.DownloadHotBytes();
            }
        }
    }

    private sealed class Boot : Component;
}
