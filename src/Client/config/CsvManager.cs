using Engine;
using Shared;

namespace Client;

/// <summary>Puts the bytes of every game-design table into its class, and releases all tables before a restart.</summary>
public static class CsvManager
{
    public const int CSV_COUNT = TableList.Count;

    public static int PreloadedCSVs { get; set; }

    public static void PreloadAssets()
    {
        // What a table complains about when it is first read belongs in the game's log.
        TableLoader.LogError = EngineLog.Error;
        PreloadedCSVs = 0;
        TableList.Preload(TVG.ResourceMgr.SyncLoadAssetFromTextBundle, () => PreloadedCSVs++);
    }

    public static void Release() => TableList.Release();
}
