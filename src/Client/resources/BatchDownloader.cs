using Engine;

namespace TVG.Game;

/// <summary>Takes over bundles that a background download fetched batch by batch.</summary>
public static class BatchDownloader
{
    private const string FinishedKey = "UabBatch";
    private const string ListName = "batchlist";
    private const int LastBatch = 2;

    public static int GetFinishedBatchNum() => Prefs.Int(FinishedKey);

    public static void SetFinishedBatchNum(int batchNum)
    {
        Prefs.Set(FinishedKey, batchNum);
        Prefs.Save();
    }

    public static bool FinishAllDownload() => GetFinishedBatchNum() >= LastBatch;

    /// <summary>The bundles of the batch that have been fetched so far.</summary>
    public static List<UabItem> GetDownloadedBatchFiles(int batchNum)
    {
        var path = Path.Combine(Device.PersistentFolder, $"{ListName}{batchNum}");
        return File.Exists(path)
            ? [.. File.ReadLines(path).Select(UabItem.ParseLine).OfType<UabItem>().DistinctBy(item => item.Name)]
            : [];
    }

    /// <summary>Whether the batch after the last finished one is complete.</summary>
    public static bool IsNextBatchDownloadFinish(UabInfoFile localUabInfo, UabInfoFile onlineUabInfo)
    {
        var finished = GetFinishedBatchNum();
        if (finished >= LastBatch)
        {
            return false;
        }

        var wanted = onlineUabInfo.GetUabsNextBatch(UabInfoFile.DiffToDownload(localUabInfo, onlineUabInfo), finished);
        return UabInfoFile.Diff(wanted, GetDownloadedBatchFiles(finished + 1), cmpCheckSum: false).Count == 0;
    }

    /// <summary>Puts the next batch in place when it is complete, and enters it in the local list.</summary>
    public static bool TryMergeFinishedBatch(UabInfoFile localHotBytesInfo, UabInfoFile onlineHotBytesInfo)
    {
        if (!IsNextBatchDownloadFinish(localHotBytesInfo, onlineHotBytesInfo))
        {
            return false;
        }

        var batch = GetFinishedBatchNum() + 1;
        var added = new List<UabItem>();

        // An entry whose file is gone keeps its old values, so the update that follows fetches it.
        foreach (var fetched in GetDownloadedBatchFiles(batch).Where(item => Replace(item.Name)))
        {
            if (localHotBytesInfo.UabList.Find(item => item.Name.Equals(fetched.Name, StringComparison.OrdinalIgnoreCase))
                is { } known)
            {
                known.CopyFrom(fetched);
            }
            else
            {
                added.Add(fetched);
            }
        }

        localHotBytesInfo.UabList.AddRange(added);
        localHotBytesInfo.SaveAs(localHotBytesInfo.FilePath.Length > 0
            ? localHotBytesInfo.FilePath
            : ResourceMgr.GetPathProvider()!.UabListPath);
        SetFinishedBatchNum(batch);
        return true;
    }

    /// <summary>Moves a fetched bundle from its temporary name into place.</summary>
    public static void ReplaceFile(string fileName) => Replace(fileName);

    private static bool Replace(string fileName)
    {
        var target = Path.Combine(ResourceMgr.GetPathProvider()!.UabRootPath, fileName);
        var source = target + DownloadedFile.TemporaryExtension;
        if (!File.Exists(source))
        {
            EngineLog.Error($"Copy File {source} to {target} Error, {source} Not Exist");
            return false;
        }

        File.Move(source, target, overwrite: true);
        return true;
    }
}
