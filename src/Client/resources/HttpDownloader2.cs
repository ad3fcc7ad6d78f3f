using System.Net.Http.Headers;
using Engine;
using Shared;

namespace TVG.Game;

/// <summary>
/// Fetches one file on a thread of its own: goes on where an earlier run stopped, checks length and digest,
/// and puts the file in its place. The main thread looks at <see cref="IsDone"/>, which turns true last.
/// </summary>
[ClosedToScripts]
public class HttpDownloader2 : IHttpDownloader, IDisposable
{
    private const int MaxTries = 3;
    private const int BlockSize = 4096;

    private readonly string _url;
    private readonly bool _isBatchDownload;
    private readonly CancellationTokenSource _abandoned = new();
    private Thread? _thread;
    private long _downloadedLength;
    private volatile bool _success;
    private volatile bool _isDone;
    private volatile bool _isStop;
    private volatile int _downloadError;

    /// <summary>
    /// In batch mode a verified file stays under its temporary name.
    /// Without a length the server is asked for it.
    /// </summary>
    public HttpDownloader2(string url, string downloadFileName, string? checksum, long totalLength, bool batchDownload)
    {
        _url = url;
        DownloadFileName = downloadFileName;
        FileChecksum = checksum;
        _isBatchDownload = batchDownload;
        TotalLength = totalLength == 0 ? GetLength(url) : totalLength;
    }

    /// <summary>Time-outs of a connection that gives nothing, and the pause between two tries.</summary>
    public static TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(15);
    public static TimeSpan RetryPause { get; set; } = TimeSpan.FromSeconds(3);

    public string DownloadFileName { get; set; }
    public string DownloadFileFullPath { get; set; } = "";
    public long TotalLength { get; set; }
    public string? FileChecksum { get; set; }
    public long DownloadedLength
    {
        get => Interlocked.Read(ref _downloadedLength);
        set => Interlocked.Exchange(ref _downloadedLength, value);
    }
    public bool Success { get => _success; set => _success = value; }
    public bool IsDone { get => _isDone; set => _isDone = value; }
    public bool IsStop { get => _isStop; set => _isStop = value; }
    public CLIENT_INIT_ERROR_STATE DownloadError
    {
        get => (CLIENT_INIT_ERROR_STATE)_downloadError;
        set => _downloadError = (int)value;
    }

    private string Message => $"Download file [{DownloadFileName}]";

    public static long GetLength(string url) => DownloadedFile.GetLength(url);

    public void DownloadAsync(string directory)
    {
        // Not on the thread: a stop that is asked for before it runs counts too.
        IsStop = Success = IsDone = false;
        _thread = new Thread(() =>
        {
            try
            {
                Run(directory);
            }
            catch (Exception failure)
            {
                DownloadError = CLIENT_INIT_ERROR_STATE.DownloadAsyncException;
                EngineLog.Error(
                    $"DownloadAsync file [{DownloadFileName}] failed, caught exception. Message -> {failure.Message}\n, StackTrace -> {failure.StackTrace}\n");
                IsDone = true;
            }
        })
        { IsBackground = true, Name = "download" };
        _thread.Start();
    }

    public void Download(string directory)
    {
        IsStop = Success = IsDone = false;
        Run(directory);
    }

    public virtual void Stop() => IsStop = true;

    /// <summary>Gives up a transfer that still runs: nothing of it is verified or moved.</summary>
    public virtual void Dispose()
    {
        _abandoned.Cancel();
        _thread = null;
        GC.SuppressFinalize(this);
    }

    private void Run(string directory)
    {
        Directory.CreateDirectory(directory);
        DownloadFileFullPath = Path.Combine(directory, DownloadFileName);
        var temporary = DownloadFileFullPath + DownloadedFile.TemporaryExtension;
        for (var attempt = 1; attempt <= MaxTries && !Success && !_abandoned.IsCancellationRequested; attempt++)
        {
            DownloadError = CLIENT_INIT_ERROR_STATE.None;
            Fill(temporary);
            if (_abandoned.IsCancellationRequested)
            {
                return;
            }

            if (IsStop)
            {
                // What has come stays, so that a later download goes on from there.
                DownloadError = CLIENT_INIT_ERROR_STATE.AbortDownload;
                break;
            }

            DownloadError = DownloadedFile.Verify(temporary, DownloadedLength, TotalLength, FileChecksum, DownloadError);
            if (DownloadError != CLIENT_INIT_ERROR_STATE.None)
            {
                EngineLog.Error("error code: " + DownloadError);
                EngineLog.Info($"Download file {_url} failed, try time: {attempt}.");
                _abandoned.Token.WaitHandle.WaitOne(RetryPause);
            }
            else if (_isBatchDownload || DownloadedFile.Move(temporary, DownloadFileFullPath, Message))
            {
                Success = true;
            }
            else
            {
                DownloadError = CLIENT_INIT_ERROR_STATE.MoveFileException;
            }
        }

        IsDone = true;
    }

    private void Fill(string temporary)
    {
        // Unbuffered: what is counted is in the file.
        using var file = new FileStream(temporary, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read, 0);
        DownloadedLength = file.Length;
        if (DownloadedLength >= TotalLength)
        {
            return;
        }

        try
        {
            Transfer(file);
        }
        catch (Exception failure)
        {
            if (_abandoned.IsCancellationRequested)
            {
                return;
            }

            (DownloadError, var what) = failure switch
            {
                HttpRequestException or OperationCanceledException =>
                    (CLIENT_INIT_ERROR_STATE.WebExceptionToDownload, "caught web exception"),
                IOException => (CLIENT_INIT_ERROR_STATE.WriteExceptionToDownload, "caught io exception"),
                _ => (CLIENT_INIT_ERROR_STATE.OtherExceptionToDownload, "caught exception"),
            };
            DownloadedFile.Report(Message, what, failure);
        }
    }

    private void Transfer(FileStream file)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(_abandoned.Token);
        patience.CancelAfter(Patience);
        using var request = new HttpRequestMessage(HttpMethod.Get, _url);
        request.Headers.Range = new RangeHeaderValue(DownloadedLength, null);
        using var response = WebCall.Client.Send(request, HttpCompletionOption.ResponseHeadersRead, patience.Token);
        response.EnsureSuccessStatusCode();
        using var body = response.Content.ReadAsStream(patience.Token);
        file.Position = DownloadedLength;
        var block = new byte[BlockSize];

        // Reads no further once the server has sent more than it announced.
        while (DownloadedLength <= TotalLength)
        {
            patience.CancelAfter(Patience);
            var count = body.ReadAsync(block, patience.Token).AsTask().GetAwaiter().GetResult();
            if (count == 0 || IsStop)
            {
                return;
            }

            file.Write(block, 0, count);
            DownloadedLength += count;
        }
    }
}
