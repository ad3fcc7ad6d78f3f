using System.Collections;

namespace Client;

/// <summary>What the game asks of every platform SDK; without a platform it answers no.</summary>
public class GameSdkInterfaceBase : TVG.Game.SdkInterfaceBase
{
    public override bool HasLogout() => false;

    public override bool InitSdk()
    {
        Data.IsSdkInited = true;
        return true;
    }

    public override bool ShowLoginView()
    {
        Unfinished.Request();
        return false;
    }

    public override void EnterGame(int serverId, string playerId, string playerName) => Unfinished.Request();

    public override void ShowOrHideFloatingIcon(bool visible)
    {
    }

    public override void PostResumeGame()
    {
    }

    public override bool Logout() => false;
    public override bool HasExit() => false;
    public override void PreExit() => Unfinished.Request();
    public override void InstallNewGame() => Unfinished.Request();
    public override bool ShouldUseDefaultUpgradingDialog() => true;
    public override bool HasObb() => false;

    public override void CallSdkMethod(string methodName, params object[] args)
    {
    }

    public override bool CallSdkMethodReturnBool(string methodName, params object[] args) => false;
    public override int CallSdkMethodReturnInt(string methodName, params object[] args) => -1;
    public override string CallSdkMethodReturnString(string methodName, params object[] args) => "";

    public override IEnumerator CallEnumerableSdkMethod()
    {
        yield return null;
    }

    public override void SubmitPlayerInfo(string uId, string playerId, string playerName, string playerLevel, string playerVipLevel, string playerMoney, string serverId, string serverName, string guildId, string guildName, int playerCreateTime, int playerLevelUpTime, int playerloginTime, int gameEvent) => Unfinished.Request();
    public override int GetChannelType() => -1;
    public virtual int GetGameId() => -1;
    public void OpenGmStore(string type) => Unfinished.Request();
}
