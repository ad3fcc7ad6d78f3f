using System.Collections;
using Engine;

namespace TVG.Game;

/// <summary>The boot queue: runs the steps from the first frame to the initialized client systems.</summary>
public abstract class GameInitializer(SystemInitializer sysInit, SdkInterfaceBase? sdk)
{
    protected SystemInitializer _systemInitializer = sysInit;
    protected SdkInterfaceBase? _sdk = sdk;

    public CLIENT_INIT_STATE State { get; set; }
    public CLIENT_INIT_ERROR_STATE ErrorState { get; set; }
    public int ExtractPercent { get; set; }
    public int AnalyzeError { get; set; }
    public string? ScriptErrorMsg { get; set; }
    public bool IsAskingToConfirmDownload { get; set; }

    public virtual IEnumerator Init()
    {
        Unfinished.Request();
        yield break;
    }

    public void SetScriptError(CLIENT_INIT_ERROR_STATE type, string reason) => Unfinished.Request();

    public virtual void Dispose()
    {
    }
}
