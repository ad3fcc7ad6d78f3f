using System.Collections;

namespace TVG.Game;

/// <summary>Brings the stored lists and every file they name up to the server's.</summary>
public class HotBytesDownloader
{
    public long TotalDownloadableSize { get; private set; }
    public int TotalDownloadableCount { get; private set; }
    public long DownloadedSize { get; private set; }
    public int DownloadedCount { get; private set; }
    public long CurrentDownloadSize { get; private set; }
    public bool FinishCurrentDownload { get; private set; }
    public string? Error { get; private set; }
    public CLIENT_INIT_ERROR_STATE HotBytesError { get; private set; }

    public IEnumerator DownloadCodeList() => NotYet();
    public IEnumerator DownloadResVersion() => NotYet();
    public IEnumerator DownloadHotBytesList() => NotYet();
    public IEnumerator DownloadHotBytes() => NotYet();
    public bool ShouldDownloadHotbytesList() => false;
    public virtual void BuildRemoveAndDownloadList() => Unfinished.Request();
    public void Stop() => Unfinished.Request();

    private IEnumerator NotYet()
    {
        Error = "updates are not built yet";
        HotBytesError = CLIENT_INIT_ERROR_STATE.OtherExceptionToDownload;
        yield break;
    }
}
