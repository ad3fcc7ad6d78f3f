using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Shared;
using TVG.Game;
using velmorprotocol;

namespace Client;

/// <summary>From the login reply to a player in the game.</summary>
public partial class PlayerData
{
    private const int BarredErrorCode = 9;
    private const int SharedFriendChannel = 1000;

    private bool _updateClientInfoDone;

    public void OnRecieve_NEW_SCLogin(int iMsgType, Stream kStream)
    {
        var start = FrameTime.RealNow;
        var game = Game.Instance()!;
        var settings = ConfigSystem.Instance();
        var lastPlayer = settings.GetInt(ConfigSystem.ConfigType.Account_PID, 0);
        var reply = (NSCLogin)NetReciever.Serializer.Deserialize(kStream, null, typeof(NSCLogin));
        if (reply.playerid == 0)
        {
            game.OnEnterGameFailed(BarredErrorCode, start, null);
            SYSLogin.Refuse(ConstString.Lan("UI_LOGIN_PLAYER_BANNED"));
            return;
        }

        if (reply.uid == 0)
        {
            return;
        }

        game.OnEnterGameSucceed(start);
        game.m_iUID = reply.uid;
        DebugEx.Log($"玩家uid：{reply.uid}");
        if (reply.strMac != "")
        {
            settings.SetInt(ConfigSystem.ConfigType.Accout_UID, reply.uid);
            settings.SetInt(ConfigSystem.ConfigType.Account_AID, reply.aid);
            settings.SetInt(ConfigSystem.ConfigType.Account_PID, reply.playerid);
            settings.SetString(ConfigSystem.ConfigType.Account_MacID, reply.strMac ?? "");
        }

        DebugEx.Log($"save account id:{reply.accountID}");
        settings.SetString(ConfigSystem.ConfigType.Account_AccountID, reply.accountID ?? "");
        DebugEx.Log($"NEW_SCLogin UID {reply.uid} AID {reply.aid} PID {reply.playerid} Json {reply.jsonParam} End");

        SendEnterGame(game, reply);
        if (reply.playerid != lastPlayer || settings.GetString(ConfigSystem.ConfigType.HashedPushToken).Length == 0)
        {
            game.RunRoutine(_SendPushData(reply.accountID ?? "", reply.serverid, reply.playerid));
        }

        SYSRemotePlayerSystem.Instance().ResetPlayerInfo();
        SYSTaskSystem.Instance().OnPlayerEnter();
        SYSMailSystem.Instance().OnPlayerEnter();
        SYSMagicWeapon.Instance().OnPlayerEnter();
        SYSRuneSystem.Instance().OnPlayerEnter();
        SYSGlobalBossSystem.Instance().OnPlayerEnter();
        SYSBuduiSystem.Instance().SetNeedUpdateZhanliFlag(true);
        if (!SYSServerSystem.Instance().BeConnectLan)
        {
            DebugEx.SetLogLevel(DeveloperLog.Level);
        }

        game.IsPlayerEnter = true;

        // A logout that closed cleanly leaves this set, and it would swallow the notice of a real loss.
        game.switchAccount = false;
    }

    public void OnUserDataUpdate()
    {
        DebugEx.Log(" ================ PlayerData.OnUserDataUpdate() Start!");
        var game = Game.Instance()!;
        game.OnLoginSuccessed();
        if (User is { } user)
        {
            SYSServerSystem.Instance().SetRealServerID(user.realServerID);
        }

        SendClientInfo(game);
        SYSAnniversary.Instance().ReqAnniversaryCheckState();
        SYSGuildTeamBattleSystem.Instance().Clear();
        SYSPlayerAvatarIconSystem.Instance().Clear();
        GetPlayerLoginDays();
        DebugEx.Log(" ================ PlayerData.OnUserDataUpdate() End!");
    }

    private static void SendEnterGame(Game game, NSCLogin reply)
    {
        var sdk = game.GetSdk()!.Data;
        var channel = CSVUtility.IsKakao() ? SharedFriendChannel : sdk.ChannelType;
        var parameters = string.IsNullOrEmpty(reply.jsonParam) ? [] : JsonNode.Parse(reply.jsonParam) as JsonObject ?? [];
        parameters["IP"] = sdk.SdkIpv4;
        parameters["UName"] = sdk.SdkUname;
        parameters["LoginType"] = SYSLogin.Instance().m_nLoginType;
        parameters["ClientVersion"] = game.Data!.GameVersion.ToString();
        var text = parameters.ToJsonString(
            new JsonSerializerOptions { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping });
        DebugEx.Log("jsonData ToString " + text);

        DebugEx.Log("Sent_EnterGame UID Begin");
        var message = new NEnterGame
        {
            uid = reply.uid,
            playerid = reply.playerid,
            accountID = $"{channel}:{reply.accountID}",
            jsonParam = text,
        };
        game.GetNetMsgSender()!.Send(message, ProtocolType.N_ENTER_GAME);
        DebugEx.Log($"Sent_EnterGame UID {reply.uid} AID {reply.aid} PID {reply.playerid}");
    }

    private void SendClientInfo(Game game)
    {
        var sdk = game.GetSdk()!.Data;
        var info = new ClientInfo
        {
            deviceUniqueIdentifier = Device.UniqueId,
            deviceModel = Device.Model,
            deviceName = Device.Name,
            operatingSystem = Device.SystemText,
            processorCount = Device.ProcessorCount,
            processorType = Device.ProcessorType,
            supportedRenderTargetCount = 1,
            systemMemorySize = Device.MemorySize,
            iChannelType = sdk.ChannelType,
            network = Device.Reachability.ToString(),
            QualityLevel = $"{ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.Effect_Quality)}",
            sdkuid = sdk.SdkUId.Length > 0 ? sdk.SdkUId : "unknown",
            sdkuname = sdk.SdkUname.Length > 0 ? sdk.SdkUname : "unknown",
            sdkipv4 = sdk.SdkIpv4.Length > 0 ? sdk.SdkIpv4 : "127.0.0.1",
        };

        DebugEx.Log($" ================ PlayerData.OnUserDataUpdate() ClientInfo Start! {_updateClientInfoDone}");
        if (!_updateClientInfoDone)
        {
            DebugEx.Log(" ================ PlayerData.OnUserDataUpdate() ClientInfo!");
            if (game.LoginCheck)
            {
                info.deviceUniqueIdentifier = "__LOGIN_CHECKER__" + info.deviceUniqueIdentifier;
            }

            game.GetNetMsgSender()!.Send(info, ProtocolType.CS_CLIENT_INFO);
            _updateClientInfoDone = true;
        }

        DebugEx.Log($" ================ PlayerData.OnUserDataUpdate() ClientInfo Start! {_updateClientInfoDone}");
        DebugEx.Log(
            $"System Info deviceUniqueIdentifier {info.deviceUniqueIdentifier} ChannelType {info.iChannelType} deviceModel {info.deviceModel}"
                + $" deviceName {info.deviceName} operatingSystem {info.operatingSystem} processorCount {info.processorCount}"
                + $" processorType {info.processorType} systemMemorySize {info.systemMemorySize}");
    }
}
