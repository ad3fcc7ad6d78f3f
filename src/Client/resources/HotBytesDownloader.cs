using System.Collections;
using System.Text;
using Engine;
using Shared;

namespace TVG.Game;

/// <summary>
/// Brings the device's lists, and every file they name, up to the server's. The boot runs its steps one after another and
/// looks at <see cref="Error"/> after each; every finished file is entered in the local list at once, so an update that
/// was cut off goes on from there.
/// </summary>
[ClosedToScripts]
public partial class HotBytesDownloader
{
    // In seconds, for each of the three lists.
    private const int ListTimeout = 10;

    private readonly UabInfoFile _localHotBytesInfo = new();
    private readonly UabInfoFile _onlineHotBytesInfo = new();
    private readonly CodeInfoFile _localCodeInfo = new();
    private readonly CodeInfoFile _onlineCodeInfo = new();
    private readonly IGameData _data;
    private readonly string _resourceRootUrl;
    private readonly string _versionUrl;
    private List<CodeItem> _downloadableCodeList = [];
    private List<CodeItem> _removeCodeList = [];
    private List<UabItem> _downloadableList = [];
    private List<UabItem> _removeList = [];
    private string _uabVersion = "";

    public HotBytesDownloader() : this(IGame.Instance()!.Data!)
    {
    }

    public HotBytesDownloader(IGameData data)
    {
        _data = data;
        _resourceRootUrl = data.AssetBundleUrl ?? "";
        _versionUrl = "?v=" + data.ServerStamp;
    }

    /// <summary>The downloads that run now.</summary>
    public List<IHttpDownloader> DownloadingObjects { get; } = [];

    public long TotalDownloadableSize { get; private set; }
    public int TotalDownloadableCount { get; private set; }
    public long DownloadedSize { get; private set; }
    public int DownloadedCount { get; private set; }
    public long CurrentDownloadSize { get; private set; }

    /// <summary>Every file is in.</summary>
    public bool FinishCurrentDownload { get; private set; }

    /// <summary>The first failure, or null.</summary>
    public string? Error { get; private set; }

    public CLIENT_INIT_ERROR_STATE HotBytesError { get; private set; }

    public bool IsSuccess => FinishCurrentDownload && Error is null;

    private protected UabInfoFile LocalUabs => _localHotBytesInfo;
    private protected UabInfoFile OnlineUabs => _onlineHotBytesInfo;
    private protected CodeInfoFile LocalCode => _localCodeInfo;
    private protected CodeInfoFile OnlineCode => _onlineCodeInfo;
    private protected IReadOnlyList<CodeItem> OutdatedCode => _removeCodeList;
    private protected IReadOnlyList<UabItem> OutdatedUabs => _removeList;
    private protected List<UabItem> UabsToDownload => _downloadableList;

    private protected string ListUrl => _resourceRootUrl + Paths.UabListFileName + _versionUrl;

    private static PathProvider Paths => ResourceMgr.GetPathProvider()!;

    public IEnumerator DownloadCodeList() => Request(Paths.CodeListFileName, "download code list: ", new ListErrors(
        CLIENT_INIT_ERROR_STATE.FailedToDownLoadCodeList, "download code list file failed: ",
        CLIENT_INIT_ERROR_STATE.FailedToDecodeCodeList, "Decode downloaded code List failed",
        CLIENT_INIT_ERROR_STATE.ExceptionToDecodeCodeList, "Decode downloaded code list info failed. Catch exception: "), reply =>
    {
        if (!_onlineCodeInfo.Load(reply))
        {
            return false;
        }

        ResourceMgr.GetUabResourceMap()!.CodeVersion = _onlineCodeInfo.Version;
        return true;
    });

    public IEnumerator DownloadResVersion() => Request(Paths.ResVersionFileName, "download Res version: ", new ListErrors(
        CLIENT_INIT_ERROR_STATE.FailedToDownLoadUabVersionFile, "download uab version file failed: ",
        CLIENT_INIT_ERROR_STATE.NullOrEmptyUabVersion, "Res Version is empty or null",
        CLIENT_INIT_ERROR_STATE.ExceptionToDecodeUabVersionFile, "Decode downloaded Res Version info failed. Catch exception: "),
        reply =>
    {
        _uabVersion = Encoding.UTF8.GetString(reply);
        if (_uabVersion.Length == 0)
        {
            return false;
        }

        ResourceMgr.GetUabResourceMap()!.ResVersion = _uabVersion;
        return true;
    });

    public virtual IEnumerator DownloadHotBytesList()
    {
        yield return Request(Paths.UabListFileName, "download uab list: ", new ListErrors(
            CLIENT_INIT_ERROR_STATE.FailedToDownloadUabList, "Download uab list file failed: ",
            CLIENT_INIT_ERROR_STATE.FailedToDownloadUabList, "Decode downloaded uab List failed",
            CLIENT_INIT_ERROR_STATE.ExceptionToDecodeResList, "Decode downloaded uab list info failed. Catch exception: "),
            _onlineHotBytesInfo.Load);
        if (Error is not null)
        {
            EngineLog.Error(Error);
        }
    }

    /// <summary>Whether the bundle list has to be fetched. Loads the local one, which the comparison needs.</summary>
    public virtual bool ShouldDownloadHotbytesList()
    {
        if (!File.Exists(Paths.UabListPath))
        {
            return true;
        }

        if (_localHotBytesInfo.Load(Paths.UabListPath))
        {
            return !string.Equals(_localHotBytesInfo.Header.Version, _uabVersion, StringComparison.OrdinalIgnoreCase);
        }

        // The boot goes on: the list is fetched again, and nothing of the damaged one counts.
        _localHotBytesInfo.Clear();
        EngineLog.Error("Loal Res list collapse, Failed to load local res list file: " + Paths.UabListPath);
        HotBytesError = CLIENT_INIT_ERROR_STATE.LocalUabListCollapse;
        return true;
    }

    /// <summary>Asks the running download to stop; it then ends like a failed one.</summary>
    public void Stop() => DownloadingObjects.ForEach(download => download.Stop());

    // Nothing but the lists vouches for what is downloaded, so they and the files come over a channel that proves who sends.
    private static bool IsAuthenticated(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || address.IsLoopback);

    private IEnumerator Request(string fileName, string log, ListErrors errors, Func<byte[], bool> decode)
    {
        var url = _resourceRootUrl + fileName + _versionUrl;
        EngineLog.Info(log + url);
        using var request = new HttpRequest(url, HttpRequest.RequestMethod.GET, null, ListTimeout);
        if (IsAuthenticated(url))
        {
            yield return request.Send();
        }
        else
        {
            EngineLog.Error($"Updates come only from https addresses or this machine, not from {url}");
        }

        if (!request.Success)
        {
            Fail(errors.Request, errors.RequestText + url);
            yield break;
        }

        try
        {
            if (!decode(request.Data!))
            {
                Fail(errors.Decode, errors.DecodeText);
            }
        }
        catch (Exception failure)
        {
            Fail(errors.Exception, errors.ExceptionText + failure.Message);
        }
    }

    private void Fail(CLIENT_INIT_ERROR_STATE code, string text)
    {
        HotBytesError = code;
        Error = text;
    }

    /// <summary>The code and text of each way in which a list can fail.</summary>
    private sealed record ListErrors(
        CLIENT_INIT_ERROR_STATE Request,
        string RequestText,
        CLIENT_INIT_ERROR_STATE Decode,
        string DecodeText,
        CLIENT_INIT_ERROR_STATE Exception,
        string ExceptionText);
}
