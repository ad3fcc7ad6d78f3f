namespace Client;

/// <summary>Stands in where a build has no platform SDK; being asked is a fault.</summary>
public class NullSdkInterface
{
    public bool HasLogout() => Answer(true);
    public bool Logout() => Answer(true);
    public bool HasExit() => Answer(true);
    public bool ShouldUseDefaultUpgradingDialog() => Answer(false);
    public int GetChannelType() => Answer(-1);
    public int GetGameId() => Game.DefaultGameId;
    public void InitSdk() => Answer(0);
    public void ShowLoginView() => Answer(0);
    public void EnterGame() => Answer(0);
    public void ShowOrHideFloatingIcon() => Answer(0);
    public void PostResumeGame() => Answer(0);
    public void PreExit() => Answer(0);
    public void InstallNewGame() => Answer(0);
    public void SubmitPlayerInfo() => Answer(0);

    public void OpenGmStore()
    {
    }

    private static T Answer<T>(T answer)
    {
        DebugEx.LogError("Call NullSdkInterface, This should not happen");
        return answer;
    }
}
