using Engine;
using Shared;

namespace TVG.Game;

/// <summary>
/// What every download of a listed file does with the bytes it got:
/// check them, then put the file in its place.
/// </summary>
internal static class DownloadedFile
{
    public const string TemporaryExtension = ".download";

    private static volatile bool _hadOtherKey;

    /// <summary>
    /// Checks length and digest, and whether the game can read its texts: those of a server with another key would take the place
    /// of what works. A file that fails is deleted, so that the next try starts clean; an error that is known already stays.
    /// </summary>
    public static CLIENT_INIT_ERROR_STATE Verify(
        string path, long length, long expectedLength, string? checksum, CLIENT_INIT_ERROR_STATE known)
    {
        if (length != expectedLength)
        {
            File.Delete(path);
            EngineLog.Error("delete length mismatch temp file: " + path);
            return known == CLIENT_INIT_ERROR_STATE.None ? CLIENT_INIT_ERROR_STATE.FailedToDownloadFileLengthError : known;
        }

        if (checksum is not null && checksum != Checksum.Calculate(path))
        {
            File.Delete(path);
            EngineLog.Error("delete illegal file: " + path);
            return CLIENT_INIT_ERROR_STATE.FailedToDownloadCheckSumError;
        }

        if (TextBundles.Names(Path.GetFileNameWithoutExtension(path)) && !ResourceMgr.CanReadTextBundle(path))
        {
            File.Delete(path);
            _hadOtherKey = true;
            EngineLog.Error($"{path} is damaged or was made with another key than this game's, which keeps its own texts");
            return CLIENT_INIT_ERROR_STATE.FailedToDownloadCheckSumError;
        }

        return CLIENT_INIT_ERROR_STATE.None;
    }

    /// <summary>Whether texts that the game can't read were among the downloads since this was last asked.</summary>
    public static bool TakeOtherKey()
    {
        var had = _hadOtherKey;
        _hadOtherKey = false;
        return had;
    }

    /// <summary>Replaces the file in one step, so that a stop in the middle leaves the old one whole.</summary>
    public static bool Move(string path, string target, string message)
    {
        try
        {
            File.Move(path, target, overwrite: true);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Report(message, "caught move file exception", failure);
            return false;
        }
    }

    public static void Report(string message, string what, Exception failure) =>
        EngineLog.Error($"{message} failed, {what}. Message -> {failure.Message}\n, StackTrace -> {failure.StackTrace}\n");

    /// <summary>Asks the server how long the file is. The game waits for the answer, so there is a time-out.</summary>
    public static long GetLength(string url)
    {
        using var patience = new CancellationTokenSource(HttpDownloader2.Patience);
        using var request = new HttpRequestMessage(HttpMethod.Head, url);
        using var response = WebCall.Client.Send(request, patience.Token);
        return response.EnsureSuccessStatusCode().Content.Headers.ContentLength ?? 0;
    }
}
