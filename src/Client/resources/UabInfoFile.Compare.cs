namespace TVG;

public partial class UabInfoFile
{
    /// <summary>How a bundle's batch number is compared with a given one.</summary>
    public enum BatchCompare
    {
        BeforeBatch,
        CurrentBatch,
        NextBatch,
        AfterBatch,
        BeforeNextBatch,
    }

    /// <summary>The base items that the compared ones lack.</summary>
    public static List<UabItem> Diff(List<UabItem> baseItems, List<UabItem> cmpItems, bool cmpCheckSum)
    {
        if (cmpItems.Count == 0)
        {
            return baseItems;
        }

        var known = cmpItems.ToLookup(item => item.Name);
        return [.. baseItems.Where(item => !known[item.Name].Any(other => !cmpCheckSum || other.Checksum == item.Checksum))];
    }

    /// <summary>The online bundles that are new or changed.</summary>
    public static List<UabItem> DiffToDownload(UabInfoFile? localItem, UabInfoFile onlineItem)
    {
        if (localItem is null || localItem.UabList.Count == 0)
        {
            return [.. onlineItem.UabList];
        }

        var local = localItem.ToDictionary();
        return [.. onlineItem.UabList.Where(item =>
            !local.TryGetValue(item.Name, out var own) || own.CRC != item.CRC || own.Checksum != item.Checksum)];
    }

    /// <summary>The local bundles that the online list no longer names.</summary>
    public static List<UabItem> DiffToRemove(UabInfoFile? localItem, UabInfoFile onlineItem)
    {
        if (localItem is null || localItem.UabList.Count == 0)
        {
            return [];
        }

        var online = onlineItem.ToDictionary();
        return [.. localItem.UabList.Where(item => !online.ContainsKey(item.Name))];
    }

    /// <summary>Whether the bundles of the builds of one asset type differ.</summary>
    public static bool IsDifferent(UabInfoFile localItem, UabInfoFile onlineItem, AssetType assetType)
    {
        var local = localItem.UabsOfType(assetType).Select(item => (item.Name, item.Checksum)).ToHashSet();
        return !local.SetEquals(onlineItem.UabsOfType(assetType).Select(item => (item.Name, item.Checksum)));
    }

    /// <summary>All that latest holds and what only old has. The merged list names no batches and no used fonts.</summary>
    public static UabInfoFile Merge(UabInfoFile latest, UabInfoFile old)
    {
        var known = latest.ToDictionary();
        foreach (var (scene, uab) in old.SceneUabMap)
        {
            latest.SceneUabMap.TryAdd(scene, uab);
        }

        foreach (var (name, build) in old.UabMap)
        {
            latest.UabMap.TryAdd(name, build);
        }

        return new UabInfoFile
        {
            Header = latest.Header,
            UabList = [.. latest.UabList, .. old.UabList.Where(item => !known.ContainsKey(item.Name))],
            SceneUabMap = latest.SceneUabMap,
            UabMap = latest.UabMap,
        };
    }

    public Dictionary<string, UabItem> ToDictionary() => UabList.ToDictionary(item => item.Name);

    public List<UabItem> GetUabsWithBatch(List<UabItem> items, int batchNum, BatchCompare cmp) => Batches.Count == 0
        ? items
        : [.. items.Where(item => Batches.TryGetValue(item.Name, out var batch) && Fits(batch, batchNum, cmp))];

    public List<UabItem> GetUabsBeforeBatch(List<UabItem> items, int batchNum) =>
        GetUabsWithBatch(items, batchNum, BatchCompare.BeforeBatch);

    public List<UabItem> GetUabsNextBatch(List<UabItem> items, int batchNum) =>
        GetUabsWithBatch(items, batchNum, BatchCompare.NextBatch);

    // In 64 bits, so that neither side wraps around.
    private static bool Fits(long batch, long number, BatchCompare cmp) => cmp switch
    {
        BatchCompare.BeforeBatch => batch <= number,
        BatchCompare.CurrentBatch => batch == number,
        BatchCompare.NextBatch => batch == number + 1,
        BatchCompare.AfterBatch => batch > number,
        BatchCompare.BeforeNextBatch => batch <= number + 1,
        _ => false,
    };

    private IEnumerable<UabItem> UabsOfType(AssetType assetType) =>
        from build in UabMap.Values
        where build.AssetType == (uint)assetType
        from item in UabList
        where item.Name.StartsWith(build.Name + "_", StringComparison.OrdinalIgnoreCase)
        select item;
}
