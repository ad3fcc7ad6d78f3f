using System.Collections;
using Shared;

namespace TVG.Game;

/// <summary>The hot update where files come through the engine's web calls.</summary>
[ClosedToScripts]
public class UWPHotBytesDownloader : HotBytesDownloader
{
    public override IEnumerator Download(CodeItem hotBytes)
    {
        var url = UrlOf(hotBytes);
        using var download = Prepare(hotBytes, url,
            () => new UWPHttpDownloader(url, hotBytes.Name, hotBytes.Checksum, hotBytes.Size));
        if (download is null)
        {
            yield break;
        }

        download.Reset();
        var seen = 0L;
        while (download.CanRetry())
        {
            download.CreateDownload(ResourceMgr.GetPathProvider()!.UabRootPath);
            while (!download.IsDone)
            {
                CountProgress(download.DownloadedLength, ref seen);
                yield return download.CheckDownloadstate();
            }
        }

        Finish(hotBytes, url, download.Success, download.DownloadError);
        DownloadingObjects.Remove(download);
    }
}
