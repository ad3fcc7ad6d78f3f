using System.Collections;
using Engine;

namespace TVG.Game;

public partial class HotBytesDownloader
{
    /// <summary>Compares the lists, counts what is to come, and has the resource manager release what will be replaced.</summary>
    public virtual void BuildRemoveAndDownloadList()
    {
        CompareCode();
        Count(_downloadableCodeList);
        if (ResourceMgr.BundleListUpdated)
        {
            CompareUabs();
            Count(_downloadableList);
        }
        else
        {
            EngineLog.Info("No Res Item To Update");
        }

        DebugOutput();
    }

    /// <summary>Downloads every listed file, code first, then puts the server's lists in place of the local ones.</summary>
    public IEnumerator DownloadHotBytes()
    {
        CurrentDownloadSize = DownloadedSize = DownloadedCount = 0;
        foreach (var item in _downloadableCodeList.Concat(_downloadableList))
        {
            yield return Download(item);
            if (Error is not null)
            {
                yield break;
            }
        }

        CurrentDownloadSize = DownloadedSize;
        FinishCurrentDownload = Keep(SaveLists);
    }

    public virtual IEnumerator Download(CodeItem hotBytes)
    {
        var url = UrlOf(hotBytes);
        using var download = Prepare(hotBytes, url,
            () => new HttpDownloader2(url, hotBytes.Name, hotBytes.Checksum, hotBytes.Size, false));
        if (download is null)
        {
            yield break;
        }

        download.DownloadAsync(Paths.UabRootPath);
        var seen = 0L;
        while (!download.IsDone)
        {
            CountProgress(download.DownloadedLength, ref seen);
            yield return null;
        }

        Finish(hotBytes, url, download.Success, download.DownloadError);
        DownloadingObjects.Remove(download);
    }

    public void DebugOutput()
    {
        static void Write<T>(string what, string whenEmpty, List<T> items) => EngineLog.Info(items.Count == 0
            ? $"{whenEmpty} Count: 0"
            : $"{what} Count: {items.Count}. -----{string.Concat(items.Select(item => $"{item}\n"))}");

        Write("To Remove Code item", "To Remove Code item", _removeCodeList);
        Write("To Download Code item", "To Download Code item", _downloadableCodeList);
        Write("To Remove Res item", "To Remove Res item", _removeList);
        Write("To Download Res item", "To Download Res Item", _downloadableList);
    }

    private protected string UrlOf(CodeItem item)
    {
        var url = $"{_resourceRootUrl}{Paths.UabFilesDirName}/{item.Name}?v={item.Version}";
        EngineLog.Info($"start download {url}, size {item.Size}.");
        return url;
    }

    /// <summary>
    /// Null, with the update failed, when the list leaves out how long the file is and the server doesn't tell either.
    /// </summary>
    private protected T? Prepare<T>(CodeItem item, string url, Func<T> make) where T : class, IHttpDownloader
    {
        try
        {
            var download = make();
            DownloadingObjects.Add(download);
            return download;
        }
        catch (Exception failure) when (failure is HttpRequestException or OperationCanceledException)
        {
            Finish(item, url, false, CLIENT_INIT_ERROR_STATE.WebExceptionToDownload);
            return null;
        }
    }

    private protected void CountProgress(long length, ref long seen)
    {
        CurrentDownloadSize += length - seen;
        seen = length;
    }

    private protected void Finish(CodeItem item, string url, bool success, CLIENT_INIT_ERROR_STATE error)
    {
        if (!success)
        {
            Fail(error, $"download failed. file: {item.Name}, error code: {error}");
            EngineLog.Error(Error!);
            WrappedDataSDK.DownloadUabFiles(false, item.Name, (int)error);
            return;
        }

        DownloadedCount++;
        DownloadedSize += item.Size;
        CurrentDownloadSize = Math.Max(CurrentDownloadSize, DownloadedSize);
        if (Keep(Enter))
        {
            EngineLog.Info($"download {url} success.");
        }

        void Enter()
        {
            if (item is UabItem bundle)
            {
                _localHotBytesInfo.UpdateAndSave(bundle, Paths.UabListPath);
            }
            else
            {
                _localCodeInfo.UpdateAndSave(item, Paths.CodeListPath);
            }
        }
    }

    private protected virtual void BeforeBatchFilter()
    {
    }

    private void SaveLists()
    {
        _onlineCodeInfo.SaveAs(Paths.CodeListPath, null);
        if (!ResourceMgr.BundleListUpdated)
        {
            return;
        }

        if (_data.BatchDownload && !BatchDownloader.FinishAllDownload())
        {
            _localHotBytesInfo.UabMap = _onlineHotBytesInfo.UabMap;
            _localHotBytesInfo.SceneUabMap = _onlineHotBytesInfo.SceneUabMap;
            _localHotBytesInfo.SaveAs(Paths.UabListPath);
        }
        else
        {
            _onlineHotBytesInfo.SaveAs(Paths.UabListPath);
        }
    }

    /// <summary>Writes lists. Where that fails, so does the update, or the boot would wait for its end for ever.</summary>
    private bool Keep(Action save)
    {
        try
        {
            save();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Fail(CLIENT_INIT_ERROR_STATE.WriteExceptionToDownload, $"The update's list can't be written: {failure.Message}");
            EngineLog.Error(Error!);
            WrappedDataSDK.DownloadUabFiles(false, Paths.UabListFileName, (int)HotBytesError);
            return false;
        }
    }

    private void Count(IEnumerable<CodeItem> items)
    {
        foreach (var item in items)
        {
            TotalDownloadableCount++;
            TotalDownloadableSize += item.Size;
        }
    }

    private void CompareCode()
    {
        if (File.Exists(Paths.CodeListPath) && !_localCodeInfo.Load(Paths.CodeListPath))
        {
            _localCodeInfo.CodeItems.Clear();
            EngineLog.Error("Local Code list collapse, download all codes");
        }

        _removeCodeList = CodeInfoFile.DiffToRemove(_localCodeInfo, _onlineCodeInfo);

        // What lies on the disk counts, not what the list says of it: a damaged code file is fetched again.
        foreach (var item in _localCodeInfo.CodeItems)
        {
            var path = Path.Combine(Paths.UabRootPath, item.Name);
            item.Checksum = File.Exists(path) ? Checksum.Calculate(path) : "none";
            EngineLog.Info($"{path} {item.Checksum}");
        }

        _downloadableCodeList = CodeInfoFile.DiffToDownload(_localCodeInfo, _onlineCodeInfo);
    }

    private void CompareUabs()
    {
        var isMerged = _data.BatchDownload && BatchDownloader.TryMergeFinishedBatch(_localHotBytesInfo, _onlineHotBytesInfo);
        _removeList = UabInfoFile.DiffToRemove(_localHotBytesInfo, _onlineHotBytesInfo);
        _downloadableList = UabInfoFile.DiffToDownload(_localHotBytesInfo, _onlineHotBytesInfo);
        BeforeBatchFilter();
        if (_data.BatchDownload)
        {
            // Later batches come in the background.
            var finished = BatchDownloader.GetFinishedBatchNum();
            _downloadableList = finished == 0 ? [] : _onlineHotBytesInfo.GetUabsBeforeBatch(_downloadableList, finished);
        }

        ResourceMgr.FontUpdated = isMerged || UabInfoFile.IsDifferent(_localHotBytesInfo, _onlineHotBytesInfo, AssetType.Font);
        ResourceMgr.ShaderUpdated = isMerged
            || UabInfoFile.IsDifferent(_localHotBytesInfo, _onlineHotBytesInfo, AssetType.Shader);
        ResourceMgr.ClearCachedBundle(ResourceMgr.ShaderUpdated ? CacheType.Persistent : CacheType.Always);
        Memory.DropUnused();
        ResourceMgr.BundleCacheEnabled = false;
        ResourceMgr.LoadFromStreamingFolder = false;
    }
}
