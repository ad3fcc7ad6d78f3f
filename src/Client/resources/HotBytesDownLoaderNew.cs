using System.Collections;
using Engine;
using Shared;
using TVG;
using TVG.Game;

namespace Client;

/// <summary>The hot update with its lists open to others, and a step that deletes what the server no longer names.</summary>
[ClosedToScripts]
public class HotBytesDownLoaderNew : HotBytesDownloader
{
    public override bool ShouldDownloadHotbytesList()
    {
        DebugEx.Log("热更：本地uab路径:" + ResourceMgr.GetPathProvider()!.UabListPath);
        return base.ShouldDownloadHotbytesList();
    }

    public override IEnumerator DownloadHotBytesList()
    {
        EngineLog.Info("热更：远程uab资源地址: " + ListUrl);
        return base.DownloadHotBytesList();
    }

    /// <summary>Deletes the files that the server's lists lack, and takes them out of the local lists.</summary>
    public void RemoveOutdateHotBytes()
    {
        var paths = ResourceMgr.GetPathProvider()!;
        foreach (var item in OutdatedCode)
        {
            Delete(Path.Combine(paths.UabRootPath, item.Name), "Delete outdate code uab file ");
            LocalCode.RemoveAndSave(item, paths.CodeListPath);
        }

        foreach (var item in OutdatedUabs)
        {
            Delete(Path.Combine(paths.UabRootPath, item.Name), "Delete outdate uab file ");
            LocalUabs.RemoveAndSave(item, paths.UabListPath);
        }
    }

    public List<UabItem> GetDownloadableList() => UabsToDownload;

    public void GetUabInfo(out UabInfoFile local, out UabInfoFile online) => (local, online) = (LocalUabs, OnlineUabs);

    public void GetCodeInfo(out CodeInfoFile local, out CodeInfoFile online) => (local, online) = (LocalCode, OnlineCode);

    private protected override void BeforeBatchFilter()
    {
        DebugEx.Log($"热更：本地资源数量({LocalUabs.Batches.Count})");
        DebugEx.Log($"热更：远程资源数量({OnlineUabs.Batches.Count})");
        DebugEx.Log($"热更：需要下载资源数量({UabsToDownload.Count})");
    }

    private static void Delete(string path, string message)
    {
        if (File.Exists(path))
        {
            File.Delete(path);
            EngineLog.Info(message + path);
        }
    }
}
