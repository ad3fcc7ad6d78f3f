using System.Collections;
using System.Globalization;
using Engine;

namespace Client;

/// <summary>
/// The platform SDK as the game uses it. Its results come later, through <see cref="SdkCallback"/>. A call by a method's name is
/// never sent to the SDK and returns false, -1 or "", unless the machine's own platform knows that name.
/// </summary>
public class GameSdkInterfaceBase : TVG.Game.SdkInterfaceBase
{
    private readonly AndroidSdkInterface _platformInterface = new();

    private static INamedCalls? OwnPlatform => NativeBridge.Current as INamedCalls;

    public GameSdkInterfaceBase()
    {
        Data = new(1);
        var channel = GetChannelType();
        Data = new(channel);
        DebugEx.Log($"The SDK's channel is {channel}");
    }

    public override bool HasLogout() => _platformInterface.HasLogout();

    public override bool InitSdk()
    {
        if (Data.IsSdkInited)
        {
            return false;
        }

        _platformInterface.SdkInit();
        InSdkView = false;
        Data.IsSdkInited = true;
        return true;
    }

    public override bool ShowLoginView()
    {
        InSdkView = true;
        _platformInterface.SdkLogin();
        return true;
    }

    public override void EnterGame(int serverId, string playerId, string playerName) =>
        _platformInterface.SdkEnterGame(serverId.ToString(CultureInfo.InvariantCulture),
            SYSServerSystem.Instance().GetServerNameByID(serverId), playerId, playerName, "1");

    public override void ShowOrHideFloatingIcon(bool visible)
    {
        if (Data.IsSdkInited)
        {
            _platformInterface.SdkShowOrHideFloatingIcon(visible);
        }
    }

    /// <summary>Opens the platform's store page of a kind.</summary>
    public void OpenGmStore(string type)
    {
        if (Data.IsSdkInited)
        {
            _platformInterface.OpenGmStore(type);
        }
    }

    public override void PostResumeGame() => _platformInterface.SdkResumeGame();

    public override bool Logout()
    {
        if (!Data.IsSdkLogined)
        {
            return false;
        }

        _platformInterface.SdkLogout();
        return true;
    }

    public override bool HasExit() => _platformInterface.SdkHasExit();

    public override void PreExit() => _platformInterface.SdkExit();

    public override void InstallNewGame()
    {
        if (!ShouldUseDefaultUpgradingDialog())
        {
            DebugEx.LogError("The Channel should not call InstallNewGame function, but it called");
        }

        if (Game.Instance()?.Data?.InstallationUrl is { Length: > 0 } url)
        {
            Device.OpenUrl(url);
            DebugEx.Log(url);
        }
        else
        {
            DebugEx.LogError("use our own mechnism of upgrading, however, the downloadUrl is null or empty");
        }

        GameLoop.Quit();
    }

    /// <summary>The platform is told, but the game always asks by itself.</summary>
    public override bool ShouldUseDefaultUpgradingDialog()
    {
        _platformInterface.ShouldUseDefaultUpgradingDialog();
        return true;
    }

    public override bool HasObb() => false;

    public override void CallSdkMethod(string methodName, params object[] args) => OwnPlatform?.Hear(methodName, args);
    public override bool CallSdkMethodReturnBool(string methodName, params object[] args) =>
        OwnPlatform?.Hear(methodName, args) is true;
    public override int CallSdkMethodReturnInt(string methodName, params object[] args) =>
        OwnPlatform?.Hear(methodName, args) as int? ?? -1;
    public override string CallSdkMethodReturnString(string methodName, params object[] args) =>
        OwnPlatform?.Hear(methodName, args) as string ?? "";

    public override IEnumerator CallEnumerableSdkMethod()
    {
        yield return null;
    }

    // In place of the guild's id the game gives the combat power.
    public override void SubmitPlayerInfo(
        string uId, string playerId, string playerName, string playerLevel, string playerVipLevel, string playerMoney,
        string serverId, string serverName, string guildId, string guildName,
        int playerCreateTime, int playerLevelUpTime, int playerloginTime, int gameEvent) =>
        _platformInterface.CallSdkMethod(
            "SubmitPlayerInfo", uId, playerId, playerName, playerLevel, playerVipLevel, playerMoney,
            serverId, serverName, guildId, guildName, playerCreateTime, playerLevelUpTime, playerloginTime, gameEvent);

    public override int GetChannelType()
    {
        var channel = _platformInterface.SdkGetChannelType();
        DebugEx.Log($"SdkGetChannelType {channel}");
        return channel;
    }

    public int GetGameId() => _platformInterface.SdkGetGameID();
}
