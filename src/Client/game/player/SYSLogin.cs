using Engine;
using Shared;
using TVG.Game;
using velmorprotocol;

namespace Client;

/// <summary>Logs in to the chosen game server.</summary>
public class SYSLogin : Singleton<SYSLogin>
{
    private const int VersionId = 0x4E06AC05;

    /// <summary>0 from the login screen, 1 after a lost connection.</summary>
    public int m_nLoginType;
    public bool IsAutoLogin;

    public bool NeedToLogin { get; set; }

    /// <summary>The platform's login is measured from here.</summary>
    public DateTime LoginBeginTime { get; } = DateTime.Now;

    /// <summary>No city will follow, so the login screen is free for another try.</summary>
    public static void TellRefusal(string why)
    {
        SYSMsgWaitSystem.Instance().DestroyOpenedBaffle();
        SYSInfoSystem.Toast(why);
    }

    /// <summary>For a server that lets nobody in. It closes next, which is no lost connection.</summary>
    public static void Refuse(string why)
    {
        TellRefusal(why);
        Game.Instance()?.Disconnect();
    }

    public void Login(int nType)
    {
        var start = FrameTime.RealNow;
        var game = Game.Instance()!;
        var sdk = game.GetSdk()!;
        DebugEx.Log($"Login {nType}");
        DebugEx.Log($"是否登录：{sdk.IsLogined()}");
        if (!sdk.IsLogined())
        {
            NeedToLogin = true;
            game.ShowSdkLoginView();
            DebugEx.Log("NeedToLogin, ShowLoginView");
            return;
        }

        Milestones.Reach("entering");
        NeedToLogin = false;

        // This login already goes to the server that is back.
        game.ComesBackByItself = false;
        IsAutoLogin = false;
        var settings = ConfigSystem.Instance();
        var servers = SYSServerSystem.Instance();
        var chosen = servers.GetSelectConnectInfo();
        settings.SetInt(ConfigSystem.ConfigType.Account_GameServerID, chosen.m_iGameServerID);
        settings.SetString(ConfigSystem.ConfigType.Account_IP, chosen.m_strIP);
        settings.SetInt(ConfigSystem.ConfigType.Account_port, chosen.m_iPort);
        settings.SetString(ConfigSystem.ConfigType.Account_ConnectName, chosen.m_strConnectName);
        settings.SetInt(ConfigSystem.ConfigType.Account_ConnectType, chosen.m_iType);

        var request = new NCSLogin
        {
            aid = sdk.Data.ChannelType,
            strMac = settings.GetString(ConfigSystem.ConfigType.Account_MacID),
            serverid = chosen.m_iGameServerID,
            vesionid = VersionId,
            strAID = sdk.Data.SdkUId,
            strSesionID = sdk.Data.SdkSessionId,
        };

        servers.UpdateSelectConnectInfo();
        if (!servers.ConnectServer())
        {
            game.OnEnterGameFailed((int)CLIENT_INIT_ERROR_STATE.EnterGameNoConnection, start, null);
            if (nType == 0)
            {
                TellRefusal(ConstString.LanFormat("GetServerInfoFail", (int)CLIENT_INIT_ERROR_STATE.EnterGameNoConnection));
            }
        }

        // The id of another account must not travel with this one.
        if (settings.GetString(ConfigSystem.ConfigType.Account_SDKAID) != sdk.Data.SdkUId)
        {
            request.strMac = "";
            settings.SetString(ConfigSystem.ConfigType.Account_SDKAID, sdk.Data.SdkUId);
        }

        m_nLoginType = nType;
        game.GetNetMsgSender()!.Send(request, ProtocolType.N_CS_LOGIN);
        DebugEx.Log(
            $"NEW_CSLogin UID {request.uid} AID {request.aid} ServerID {request.serverid} VID {request.vesionid} strAID {request.strAID}");
    }
}
