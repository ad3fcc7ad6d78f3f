using Engine;

namespace Client;

/// <summary>Calls the platform's SDK object by the names of its methods. Where there is none, each answers its default.</summary>
public class AndroidSdkInterface
{
    private const string SdkClass = "zad.id.ere.DarODE";

    public static void TestAARSDK()
    {
    }

    public bool HasLogout() => Ask("HasLogout", false);
    public void SdkInit() => CallSdkMethod("SdkInit");
    public void SdkLogin() => CallSdkMethod("SdkLogin");
    public void SdkLogout() => CallSdkMethod("SdkLogout");
    public void SdkResumeGame() => CallSdkMethod("SdkResumeGame");
    public bool SdkHasExit() => Ask("SdkHasExit", true);
    public void SdkExit() => CallSdkMethod("SdkExit");
    public void SdkShowOrHideFloatingIcon(bool visible) => CallSdkMethod("SdkShowOrHideFloatingIcon", visible);
    public void OpenGmStore(string type) => CallSdkMethod("OpenGmStore", type);
    public bool ShouldUseDefaultUpgradingDialog() => Ask("ShouldUseDefaultUpgradingDialog", true);
    public int SdkGetChannelType() => Ask("SdkGetChannelType", -1);
    public int SdkGetGameID() => Ask("SdkGetGameID", -1);

    public void SdkEnterGame(string serverId, string serverName, string playerId, string playerName, string level) =>
        CallSdkMethod("SdkEnterGame", serverId, serverName, playerId, playerName, level);

    public void CallSdkMethod(string methodName, params object[] args) => Ask<object?>(methodName, null, args);

    private static T Ask<T>(string method, T otherwise, params object[] args)
    {
        DebugEx.Log("Calling Android method: " + method);
        return NativeBridge.Current.TryCall(SdkClass, method, args, out var answer) && answer is T known ? known : otherwise;
    }
}
