using System.Collections;

namespace TVG.Game;

/// <summary>The platform SDK as the framework calls it.</summary>
public abstract class SdkInterfaceBase
{
    public TVG.SdkDataBase Data { get; set; } = new(1);
    public bool InSdkView { get; set; }

    public bool IsLogined() => Data.IsSdkLogined;
    public abstract bool HasLogout();
    public abstract bool InitSdk();
    public abstract bool ShowLoginView();
    public abstract void EnterGame(int serverId, string playerId, string playerName);
    public abstract void ShowOrHideFloatingIcon(bool visible);
    public abstract void PostResumeGame();
    public abstract bool Logout();
    public abstract bool HasExit();
    public abstract void PreExit();
    public abstract void InstallNewGame();
    public abstract bool ShouldUseDefaultUpgradingDialog();
    public abstract bool HasObb();
    public abstract void CallSdkMethod(string methodName, params object[] args);
    public abstract bool CallSdkMethodReturnBool(string methodName, params object[] args);
    public abstract int CallSdkMethodReturnInt(string methodName, params object[] args);
    public abstract string CallSdkMethodReturnString(string methodName, params object[] args);
    public abstract IEnumerator CallEnumerableSdkMethod();
    public abstract void SubmitPlayerInfo(
        string uId, string playerId, string playerName, string playerLevel, string playerVipLevel, string playerMoney,
        string serverId, string serverName, string guildId, string guildName,
        int playerCreateTime, int playerLevelUpTime, int playerloginTime, int gameEvent);
    public abstract int GetChannelType();
}
