namespace TVG.Game;

/// <summary>How far the hot update is, in files and bytes.</summary>
public struct DownloadProgress
{
    public int TotalDownloadableCount;
    public long TotalDownloadableSize;
    public int DownloadedCount;
    public long CurrentDownloadSize;
}
