namespace Client;

/// <summary>The game's platform SDK. It needs no start of its own and nothing when the game comes back to the front.</summary>
public class SdkInterface : GameSdkInterfaceBase
{
    public override bool InitSdk()
    {
        Data.IsSdkInited = true;
        return true;
    }

    public override void PostResumeGame()
    {
    }

    public override void SubmitPlayerInfo(
        string uId, string playerId, string playerName, string playerLevel, string playerVipLevel, string playerMoney,
        string serverId, string serverName, string guildId, string guildName,
        int playerCreateTime, int playerLevelUpTime, int playerloginTime, int gameEvent)
    {
        DebugEx.Log($"SubmitPlayerInfo {gameEvent}");
        base.SubmitPlayerInfo(
            uId, playerId, playerName, playerLevel, playerVipLevel, playerMoney,
            serverId, serverName, guildId, guildName, playerCreateTime, playerLevelUpTime, playerloginTime, gameEvent);
    }
}
