using System.Collections;
using Engine;
using Shared;

namespace TVG.Game;

/// <summary>
/// Fetches one file whole through the engine's web call, looked after once a frame,
/// where threads of our own aren't wanted.
/// </summary>
[ClosedToScripts]
public class UWPHttpDownloader : IHttpDownloader, IDisposable
{
    // A file that is longer than announced by up to this much is reported as one of the wrong length.
    private const int Surplus = 1 << 20;
    private const int MaxTries = 3;

    // In seconds.
    private const int Timeout = 15;

    private readonly string _url;
    private WebCall? _motorWebRequest;
    private FileStream? _fs;
    private string _downloadingFilePath = "";
    private long _FileWrittenLength;

    public UWPHttpDownloader(string url, string downloadFileName, string? checksum, long totalLength)
    {
        _url = url;
        DownloadFileName = downloadFileName;
        FileChecksum = checksum;
        TotalLength = totalLength == 0 ? GetLength(url) : totalLength;
    }

    /// <summary>Tries that were started.</summary>
    public int _tryCount { get; set; }

    public string DownloadFileName { get; set; }
    public string DownloadFileFullPath { get; set; } = "";
    public long TotalLength { get; set; }
    public long DownloadedLength { get; set; }
    public string? FileChecksum { get; set; }
    public bool Success { get; set; }
    public bool IsDone { get; set; }
    public bool IsStop { get; set; }
    public CLIENT_INIT_ERROR_STATE DownloadError { get; set; }

    private string Message => $"CheckDownloadstate file [{DownloadFileName}]";

    public static long GetLength(string url) => DownloadedFile.GetLength(url);

    public static WebCall CreateRequest(string urlString, long longest = int.MaxValue) =>
        WebCall.Get(urlString, Timeout, longest);

    public bool CanRetry() => !IsDone && _tryCount < MaxTries;

    public void Reset() => _tryCount = 0;

    /// <summary>Starts one try.</summary>
    public void CreateDownload(string directory)
    {
        IsStop = Success = IsDone = false;
        Directory.CreateDirectory(directory);
        DownloadFileFullPath = Path.Combine(directory, DownloadFileName);
        DownloadError = CLIENT_INIT_ERROR_STATE.None;
        _tryCount++;
        _motorWebRequest?.Dispose();
        _motorWebRequest = CreateRequest(_url, TotalLength + Surplus);
        DownloadedLength = _FileWrittenLength = 0;
        _downloadingFilePath = DownloadFileFullPath + DownloadedFile.TemporaryExtension;
        _fs?.Dispose();
        _fs = new FileStream(_downloadingFilePath, FileMode.OpenOrCreate, FileAccess.ReadWrite);
    }

    /// <summary>Follows the try for one step; runs every frame until it is done.</summary>
    public IEnumerator CheckDownloadstate()
    {
        if (IsStop)
        {
            IsDone = true;
            Success = false;
            yield break;
        }

        yield return WaitForDownloadedAndWriteFileStream(_motorWebRequest!, _fs!, _downloadingFilePath);
    }

    public virtual void Stop() => IsStop = true;

    public virtual void Dispose()
    {
        CloseFile();
        _motorWebRequest?.Dispose();
        _motorWebRequest = null;
        GC.SuppressFinalize(this);
    }

    private IEnumerator WaitForDownloadedAndWriteFileStream(WebCall request, FileStream fs, string downloadingFilePath)
    {
        if (!request.Over)
        {
            DownloadedLength = (long)(request.Progress * TotalLength);
            yield return null;
            yield break;
        }

        if (request.NetworkError)
        {
            CloseFile();
            DownloadError = CLIENT_INIT_ERROR_STATE.OtherExceptionToDownload;
            EngineLog.Error($"{Message} failed, error -> {(request.Error.Length > 0 ? request.Error : "unknown")}");
            IsDone = true;
            yield return null;
            yield break;
        }

        var writing = fs.WriteAsync(request.Bytes).AsTask();
        while (!writing.IsCompleted)
        {
            yield return null;
        }

        CloseFile();
        _FileWrittenLength = request.Bytes.Length;
        EngineLog.Info($"[UWPHttpDownloader] downloaded length: {_FileWrittenLength}");
        Finish(downloadingFilePath);
        IsDone = true;
        yield return null;
    }

    private void Finish(string temporary)
    {
        DownloadError = DownloadedFile.Verify(temporary, _FileWrittenLength, TotalLength, FileChecksum, DownloadError);
        if (DownloadError != CLIENT_INIT_ERROR_STATE.None)
        {
            EngineLog.Error("error code: " + DownloadError);
            EngineLog.Info($"CheckDownloadstate file {_url} failed, try time: {_tryCount}.");
            return;
        }

        Success = DownloadedFile.Move(temporary, DownloadFileFullPath, Message);
        DownloadError = Success ? CLIENT_INIT_ERROR_STATE.None : CLIENT_INIT_ERROR_STATE.MoveFileException;
    }

    private void CloseFile()
    {
        _fs?.Dispose();
        _fs = null;
    }
}
