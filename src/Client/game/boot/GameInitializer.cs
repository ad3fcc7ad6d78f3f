using System.Collections;
using Engine;
using Shared;

namespace TVG.Game;

/// <summary>
/// The boot queue: runs the steps from the first frame to the initialized client systems and stops at the first error.
/// </summary>
[ClosedToScripts]
public partial class GameInitializer(SystemInitializer sysInit, SdkInterfaceBase? sdk)
{
    protected Queue<InitMethodMember> _initQueue = new();
    protected SystemInitializer _systemInitializer = sysInit;
    protected SdkInterfaceBase? _sdk = sdk;
    protected HotBytesExtractor? _extractor = new();
    protected HotBytesDownloader? _downloader;
    protected DownloadProgress _downloadProgress;

    public CLIENT_INIT_STATE State { get; set; }
    public CLIENT_INIT_ERROR_STATE ErrorState { get; set; }

    /// <summary>How much of the built-in assets is unpacked, in percent.</summary>
    public int ExtractPercent { get; set; }
    public int AnalyzeError { get; private set; }
    public string? ScriptErrorMsg { get; set; }

    /// <summary>The hot update waits for the player's consent to a download over a mobile network.</summary>
    public bool IsAskingToConfirmDownload { get; set; }
    public int LastDownloadStep { get; set; }

    public virtual IEnumerator Init()
    {
        Log.LogDebug("game initializing.");
        State = CLIENT_INIT_STATE.CIS_Start;
        ErrorState = CLIENT_INIT_ERROR_STATE.None;
        AnalyzeError = 0;
        ScriptErrorMsg = null;
        CreateInitQueue();
        while (ErrorState == CLIENT_INIT_ERROR_STATE.None && _initQueue.TryDequeue(out var step))
        {
            WrappedDataSDK.Tick();
            var run = IGame.Instance()!.RunRoutine(step.method());
            if (!step.blocked || run is null)
            {
                continue;
            }

            yield return run;
            if (run.Failure is { } failure && ErrorState == CLIENT_INIT_ERROR_STATE.None)
            {
                // A broken step must not look like a finished one.
                SetScriptError((int)CLIENT_INIT_ERROR_STATE.FailedToAnalyzeLua, failure.Message);
            }
        }

        ResourceMgr.LoadFromStreamingFolder = false;
        ResourceMgr.BundleCacheEnabled = true;
        if (ErrorState != CLIENT_INIT_ERROR_STATE.None)
        {
            Log.LogError($"game initialize failed! last init state {State}, caught error {ErrorState}");
            yield break;
        }

        if (ResourceMgr.OnUpdated())
        {
            State = CLIENT_INIT_STATE.CIS_Init_Finish;
            Log.LogDebug("game initialized.");
        }
        else
        {
            ErrorState = CLIENT_INIT_ERROR_STATE.FailedToDecodeUabList;
            WrappedDataSDK.DownloadUabFiles(false, "onFinish", (int)ErrorState);
        }
    }

    public virtual void CreateInitQueue() => _initQueue = new();

    public virtual IEnumerator CheckIntranet()
    {
        yield return null;
    }

    public virtual IEnumerator InitSystem()
    {
        State = CLIENT_INIT_STATE.InitSystem;
        return _systemInitializer.InitSystem();
    }

    public void SetScriptError(int errorCode, string? errorMsg)
    {
        AnalyzeError = errorCode;
        ScriptErrorMsg = errorMsg;
        if (errorCode != 0)
        {
            ErrorState = CLIENT_INIT_ERROR_STATE.FailedToAnalyzeLua;
            WrappedDataSDK.InitSystem(false, errorCode, errorMsg);
        }
    }

    public DownloadProgress GetDownloadProgress() => _downloadProgress;

    public void DoDispose()
    {
        _downloader?.Stop();
        _downloader = null;
        _extractor = null;
    }
}
