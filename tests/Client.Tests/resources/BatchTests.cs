using Engine;
using TVG;
using TVG.Game;
using Xunit;

namespace Client.Tests.resources;

public sealed class BatchTests : IDisposable
{
    private readonly ResourceFolder _device = new();

    public void Dispose()
    {
        CdnStrategy.Forget();
        _device.Dispose();
    }

    [Fact]
    public void TakesOverACompleteBatch()
    {
        _device.Init();
        var local = new UabInfoFile { UabList = [Item("A.uab", "old"), Item("gone.uab", "old")] };
        var online = new UabInfoFile
        {
            UabList = [Item("a.uab", "new"), Item("b.uab", "new"), Item("gone.uab", "new"), Item("late.uab", "new")],
            Batches = { ["a.uab"] = 1, ["b.uab"] = 1, ["gone.uab"] = 1, ["late.uab"] = 2 },
        };
        File.WriteAllLines(Path.Combine(_device.Root, "batchlist1"),
            [$"{Item("a.uab", "new")}", "a bad line", $"{Item("b.uab", "new")}"]);
        Assert.False(BatchDownloader.TryMergeFinishedBatch(local, online));

        File.AppendAllLines(Path.Combine(_device.Root, "batchlist1"), [$"{Item("gone.uab", "new")}"]);
        File.WriteAllText(_device.Bundle("a.uab.download"), "a");
        File.WriteAllText(_device.Bundle("b.uab.download"), "b");
        Assert.True(BatchDownloader.TryMergeFinishedBatch(local, online));

        // What isn't on the disk keeps its old entry, so the update fetches it.
        Assert.Equal(["a.uab new", "gone.uab old", "b.uab new"], local.UabList.Select(item => $"{item.Name} {item.Checksum}"));
        Assert.Equal("b", File.ReadAllText(_device.Bundle("b.uab")));
        Assert.Equal((1, false), (BatchDownloader.GetFinishedBatchNum(), BatchDownloader.FinishAllDownload()));

        // Nothing is wanted of a batch that is up to date already.
        Assert.True(BatchDownloader.TryMergeFinishedBatch(online, online));
        Assert.True(BatchDownloader.FinishAllDownload());
        Assert.False(BatchDownloader.TryMergeFinishedBatch(online, online));
    }

    [Fact]
    public void MovesOnThroughTheHostsAndStartsOverWhenAllHaveFailed()
    {
        Assert.Equal("", CdnStrategy.SwitchCdn());
        Assert.Null(CdnStrategy.GetCdn(true));
        string[] hosts = ["a", "b"];
        CdnStrategy.SetCdn(hosts);
        Assert.Equal("a", CdnStrategy.GetCdn(false));
        Assert.Equal("b", CdnStrategy.SwitchCdn());

        CdnStrategy.Forget();
        CdnStrategy.SetCdn(hosts);
        Assert.Equal("b", CdnStrategy.GetCdn(false));
        Assert.Equal("b", CdnStrategy.SwitchCdn());

        CdnStrategy.Forget();
        CdnStrategy.SetCdn(hosts);
        Assert.Equal("a", CdnStrategy.GetCdn(false));
    }

    [Fact]
    public void KeepsTheStateOfBatchesInAFile()
    {
        var state = new HotBytesVersionController();
        Assert.True(File.Exists(HotBytesVersionController.VersionFilePath));
        state.UpdateChange(BatchDownloadMode.Essential, 3, 5, "sum", false);
        state.UpdateChange(BatchDownloadMode.Deffered, 4, 5, "other", true);
        state.UpdateChange(BatchDownloadMode.Deffered, 4, 6, "other", true);
        state.Save(null);

        var read = new HotBytesVersionController();
        Assert.Equal([5], read.GetCurrentDownloadableBatchList());
        Assert.False(read.IsBatchProcessed(5));
        Assert.True(read.IsBatchProcessed(6));
        read.Clear();
        Assert.Equal(0, read.GetVersion(BatchDownloadMode.Deffered));
        read.Reload();
        Assert.Equal(4, read.GetVersion(BatchDownloadMode.Deffered));
        Assert.Equal("sum", read.GetCurrentBatchItem(5)!.md5);

        File.WriteAllText(HotBytesVersionController.VersionFilePath, "{ half");
        Assert.Empty(new HotBytesVersionController().GetCurrentDownloadableBatchList());
    }

    [Fact]
    public void PlacesWhatTheSceneLists()
    {
        var node = new TemplateNode("Tree");
        _device.Add("models", "models/", AssetType.Model, ("models/tree.model", new Template(node)));
        _device.Init();
        var loader = new SceneObject("loader");
        loader.SetActive(false);
        loader.Add<CP_DynamicLoader>().m_resources =
        [
            new DynamicResouce { sourcePath = "models/none" },
            new DynamicResouce { sourcePath = "models/tree", worldPosition = new(1, 2, 3), scale = new(2) },
        ];
        loader.SetActive(true);
        GameLoop.Tick(0.1f);

        Assert.Equal(1, loader.Transform.ChildCount);
        Assert.Equal((new(1, 2, 3), new(2)), (loader.Transform.Child(0).Position, loader.Transform.Child(0).LocalScale));
    }

    private static UabItem Item(string name, string checksum) =>
        new() { Name = name, Checksum = checksum, Size = 1, Version = 1 };
}
