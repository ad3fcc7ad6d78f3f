using System.Collections;
using Engine;

namespace TVG.Game;

/// <summary>The steps that unpack what came with the package and bring it up to date.</summary>
public partial class GameInitializer
{
    private const string ExtractedKey = "EXTRACTED";
    private const int FirstReportStep = 2; // 4 MiB

    public virtual IEnumerator UnpackBuildInAssets()
    {
        using var watch = new TimeWatcher("Unpack Assets");
        State = CLIENT_INIT_STATE.ExtractAssets;
        ExtractPercent = 0;
        yield return _extractor!.ExtractBuildInAssets();
        ResourceMgr.LoadFromStreamingFolder = false;
        if (!_extractor.IsDone || _extractor.Error is not null
            || !Merge(MergeCodeList, CLIENT_INIT_ERROR_STATE.MergeExtractCodeListError,
                CLIENT_INIT_ERROR_STATE.MergeExtractCodeListException)
            || !Merge(MergeUabList, CLIENT_INIT_ERROR_STATE.MergeExtractUabListError,
                CLIENT_INIT_ERROR_STATE.MergeExtractUabListException))
        {
            yield break;
        }

        var unpacked = ResourceMgr.GetPathProvider()!.ListFileExtractDir;
        if (Directory.Exists(unpacked))
        {
            Directory.Delete(unpacked, true);
        }

        Prefs.Set(ExtractedKey, IGame.Instance()!.Data!.BuildInVersion);
        WrappedDataSDK.ExtractBuildInAssets(true, 0, null);
    }

    public virtual bool MergeCodeList()
    {
        var provider = ResourceMgr.GetPathProvider()!;
        return MergeList(
            Path.Combine(provider.ListFileExtractDir, provider.CodeListFileName),
            provider.CodeListPath,
            path => new CodeInfoFile() is var list && list.Load(path) ? list : null,
            (stored, unpacked) =>
            {
                Log.LogDebug("Merge code list");
                CodeInfoFile.Merge(unpacked, stored).SaveAs(provider.CodeListPath, null);
            });
    }

    public virtual bool MergeUabList()
    {
        var provider = ResourceMgr.GetPathProvider()!;
        return MergeList(
            Path.Combine(provider.ListFileExtractDir, provider.UabListFileName),
            provider.UabListPath,
            path => new UabInfoFile() is var list && list.Load(path) ? list : null,
            (stored, unpacked) =>
            {
                Log.LogDebug("Merge uab list");
                UabInfoFile.Merge(unpacked, stored).SaveAs(provider.UabListPath);
            });
    }

    public virtual IEnumerator DownloadHotBytesList() =>
        DownloadLists(
            () => (int)Device.Platform is >= 18 and <= 20 ? new UWPHotBytesDownloader() : new HotBytesDownloader(),
            downloader => !downloader.ShouldDownloadHotbytesList());

    public virtual IEnumerator DownloadHotBytes()
    {
        State = CLIENT_INIT_STATE.DownloadUab;
        if (!IGame.Instance()!.Data!.UpdateUab)
        {
            yield break;
        }

        var downloader = _downloader!;
        LastDownloadStep = FirstReportStep;
        IGame.Instance()!.RunRoutine(downloader.DownloadHotBytes());
        while (true)
        {
            _downloadProgress.DownloadedCount = downloader.DownloadedCount;
            _downloadProgress.CurrentDownloadSize = downloader.CurrentDownloadSize;
            if (downloader.CurrentDownloadSize > 1L << (20 + LastDownloadStep))
            {
                LastDownloadStep++;
                WrappedDataSDK.DownloadingUabs(downloader.CurrentDownloadSize);
            }

            if (downloader.Error is not null)
            {
                ErrorState = downloader.HotBytesError;
                yield break;
            }

            if (downloader.FinishCurrentDownload)
            {
                WrappedDataSDK.DownloadingUabs(downloader.CurrentDownloadSize);
                WrappedDataSDK.DownloadUabFiles(true, "", 0);
                yield break;
            }

            yield return null;
        }
    }

    /// <summary>
    /// Fetches the server's lists and works out what to download;
    /// the bundle list is left out where the stored one will do.
    /// </summary>
    protected IEnumerator DownloadLists(Func<HotBytesDownloader> create, Func<HotBytesDownloader, bool> isBundleListCurrent)
    {
        State = CLIENT_INIT_STATE.DownloadUabList;
        var data = IGame.Instance()!.Data!;
        if (!data.UpdateUab)
        {
            ResourceMgr.BundleListUpdated = false;
            yield break;
        }

        var provider = ResourceMgr.GetPathProvider()!;
        var downloader = _downloader = create();
        yield return downloader.DownloadCodeList();
        if (HasFailed(provider.CodeListFileName))
        {
            yield break;
        }

        yield return downloader.DownloadResVersion();
        if (HasFailed(provider.ResVersionFileName))
        {
            yield break;
        }

        var current = isBundleListCurrent(downloader);
        if (!current)
        {
            yield return downloader.DownloadHotBytesList();
            if (HasFailed(provider.UabListFileName))
            {
                yield break;
            }
        }

        ResourceMgr.BundleListUpdated = !current;
        downloader.BuildRemoveAndDownloadList();
        _downloadProgress = new DownloadProgress
        {
            TotalDownloadableCount = downloader.TotalDownloadableCount,
            TotalDownloadableSize = downloader.TotalDownloadableSize,
            DownloadedCount = downloader.DownloadedCount,
            CurrentDownloadSize = downloader.CurrentDownloadSize,
        };
        if (_downloadProgress.TotalDownloadableCount > _downloadProgress.DownloadedCount
            && Device.Reachability == Reachability.ReachableViaCarrierDataNetwork && data.ShowDownloadConfirmDialog)
        {
            IsAskingToConfirmDownload = true;
            while (IsAskingToConfirmDownload)
            {
                yield return null;
            }
        }

        WrappedDataSDK.DownloadListFile(true, provider.UabListFileName, 0);

        bool HasFailed(string fileName)
        {
            if (downloader.Error is null)
            {
                return false;
            }

            ErrorState = downloader.HotBytesError;
            WrappedDataSDK.DownloadListFile(false, fileName, (int)ErrorState);
            return true;
        }
    }

    private static bool MergeList<T>(string unpackedPath, string storedPath, Func<string, T?> load, Action<T, T> merge)
        where T : class
    {
        if (!File.Exists(storedPath))
        {
            if (File.Exists(unpackedPath))
            {
                File.Copy(unpackedPath, storedPath);
            }

            return true;
        }

        if (load(storedPath) is not { } stored)
        {
            if (!File.Exists(unpackedPath))
            {
                return false;
            }

            File.Copy(unpackedPath, storedPath, true);
            return true;
        }

        if (load(unpackedPath) is not { } unpacked)
        {
            return false;
        }

        merge(stored, unpacked);
        return true;
    }

    private bool Merge(Func<bool> merge, CLIENT_INIT_ERROR_STATE refused, CLIENT_INIT_ERROR_STATE broken)
    {
        try
        {
            if (merge())
            {
                return true;
            }

            ErrorState = refused;
            WrappedDataSDK.ExtractBuildInAssets(false, (int)refused, null);
        }
#pragma warning disable CA1031 // Whatever is wrong with a list, the boot tells which one it was.
        catch (Exception failure)
#pragma warning restore CA1031
        {
            Log.LogError(
                $"{merge.Method.Name} Failed, caught exception. Message -> {failure.Message}\n, StackTrace -> {failure.StackTrace}\n");
            ErrorState = broken;
            WrappedDataSDK.ExtractBuildInAssets(false, (int)broken, failure.ToString());
        }

        return false;
    }
}
