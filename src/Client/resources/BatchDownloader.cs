namespace TVG;

/// <summary>Downloads the batches of bundles that may come while the game runs.</summary>
public static class BatchDownloader
{
    public static bool FinishAllDownload() => false;
}
