using System.Collections;
using System.Globalization;
using System.Text.Json;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>The login screen: the chosen server, the way into the game, and what the platform of each region adds.</summary>
public partial class UILoginReciever : Component
{
    private const int xiaomiChannelID = 206;
    private const int LineChannel = 1300;
    private const int FirstKakaoChannel = 1000;
    private const string FirstLogin = "IsFirstLoginOnTheDevice";
    private const float AnnouncementSeconds = 1.5f;
    private const int EffectDepth = 5;
    private const int LoginEvent = 2;
    private const float LoginSeconds = 15;
    private const int SceenWidtih = 1136;
    private const int SceenHeight = 640;
    private const int LogoMargin = 40;

    /// <summary>Sparks and petals drift as in a drawn film.</summary>
    private const float CalmSeconds = 1 / 10f;

    [Layout] public SceneObject m_kBtnLogin;
    [Layout] public SceneObject m_kBtnLogout;
    [Layout] public UILabel m_kLabAccount;
    [Layout] public UIPicture m_kBtnSelectServer;
    [Layout] public UILabel m_kLabelSelectPlat;
    [Layout] public UILabel m_kLabelSelectPartion;
    [Layout] public UILabel m_kLabelSelectState;
    [Layout] public UIServerList m_kServerSelect;
    [Layout] public SceneObject m_kServerpanel;
    [Layout] public SceneObject m_kBtns;
    [Layout] public UIPicture m_kTexLogo;
    [Layout] public UILabel m_kLabText;
    [Layout] public SceneObject m_kFxBg;
    [Layout] public UIPrivacyCheck m_kPrivacy;

    private string _account = "";
    private bool m_bInitialed;
    private bool m_bReadAnn;
    private bool m_bLogin;
    private bool m_bSDKHasPlayerCenterView;
    public bool m_bSDKHasLogoutInPlayerCenterView;
    private bool m_sdkHasLogoutFunction;
    private Dictionary<string, string> m_kServerList = [];
    private Dictionary<string, int>? m_kServerState;
    private readonly Dictionary<string, string> m_charInfo = [];

    private static SdkInterface Sdk => Game.Instance()!.GetSdk()!;

    private static ELanguage Language => Game.Instance()!.Language;

    public void InitPublish()
    {
        DebugEx.Log("InitPublish");
        m_kLabText.Owner.SetActive(Language == ELanguage.zh_CN);
        if (Language == ELanguage.zh_CN)
        {
            m_kLabText.text = ConstString.Lan("UI_Login_Text");
        }

        ShowLoginBtn();
    }

    /// <summary>The player has read the announcement, or had the time to.</summary>
    public void HasReardAnn() => m_bReadAnn = true;

    public void LoadFx()
    {
        if (ResourceMgr.SyncLoadResource("ForceBuildIn/fx_ui_NewLogin", true, false) is { } effect)
        {
            UIManager.Instance().SetUICustomWidget(effect, EffectDepth);
            effect.Transform.SetParent(m_kFxBg.Transform, false);
            effect.Transform.ResetLocal();
            effect.SetLayerBelow(m_kFxBg.Layer);
        }
    }

    public void OnBtnLogin(SceneObject go) => Game.Instance()!.ShowSdkLoginView();

    public void OnLogout(SceneObject go) => Sdk.Logout();

    public void OnShowServerList(SceneObject go)
    {
        m_kServerSelect.SetData();
        ShowBtnServer(false);
    }

    public void ShowBtnServer(bool show) => m_kBtnSelectServer.Owner.SetActive(show);

    /// <summary>Takes the player into the game, unless the server rests or he has not agreed to the terms yet.</summary>
    public void OnLogin(SceneObject go)
    {
        if (!m_bInitialed || !m_bReadAnn)
        {
            return;
        }

        var server = SYSServerSystem.Instance().GetEntryServerID().ToString(CultureInfo.InvariantCulture);
        if (SYSServerSystem.Instance().GetServerState()?.GetValueOrDefault(server) == (int)EServerState.SERVER_STATE_MANTAINANCE)
        {
            SYSInfoSystem.ToastKey("NetMantainance");
            return;
        }

        if (IsConsentMissing())
        {
            UI_Game_Permission_Desc.Open(m_kPrivacy);
            return;
        }

        ConfigSystem.Instance().SetString(ConfigSystem.ConfigType.Account_Version,
            Game.Instance()!.Data!.GameVersion.VersionString);
        if (Prefs.Int(FirstLogin) == 0)
        {
            Prefs.Set(FirstLogin, 1);
        }

        EnterGame();
    }

    /// <summary>The server of the last login, else the default one, else the last of the list.</summary>
    public void SetDefaultServer()
    {
        var servers = SYSServerSystem.Instance();
        m_kServerState = servers.GetServerState();
        m_kServerList = servers.GetServerName();
        var last = servers.GetEntryServerID().ToString(CultureInfo.InvariantCulture);
        if (m_kServerList.ContainsKey(last))
        {
            SetSelectItem(last);
            return;
        }

        var ids = m_kServerList.ContainsKey(servers.DefaultServerId) ? [servers.DefaultServerId] : m_kServerList.Keys.ToArray();
        foreach (var id in ids)
        {
            servers.SetSelectConnectInfo(id);
            SetSelectItem(id);
        }
    }

    public void SetSelectItem(string strServerID)
    {
        if (m_kServerList.TryGetValue(strServerID, out var name))
        {
            m_kLabelSelectPlat.text = CSVChannelName.Instance().GetItem(Game.Instance()!.GetGameId())?.sName ?? "";
            m_kLabelSelectPartion.text = name;
            m_kLabelSelectState.text = $"[00FF00]{ConstString.Lan("NetNormal")}[-]";
        }
    }

    public int _GetServerState(string strServerId) =>
        m_kServerState is null ? 0 : m_kServerState.GetValueOrDefault(strServerId, -1);

    public void Initialized()
    {
        m_bInitialed = true;
        SetDefaultServer();
        ShowBtnServer(true);
    }

    /// <summary>For a drop-down of connection names.</summary>
    public void OnSelectionChange(string selectedItemName)
    {
        DebugEx.Log("OnSelect" + selectedItemName);
        var servers = SYSServerSystem.Instance();
        for (var i = 0; i < servers.m_ConnectList.Count; i++)
        {
            if (servers.m_ConnectList[i].m_strConnectName == selectedItemName)
            {
                servers.SetSelectConnectInfo(i);
            }
        }
    }

    public void OnChooseServerClick(bool show)
    {
        if (Sdk.Data.ChannelType != FirstKakaoChannel || Sdk.Data.IsSdkLogined)
        {
            m_kBtnLogin.SetActive(show);
        }
    }

    public string getDeviceID()
    {
        if (ConfigSystem.Instance().GetString(ConfigSystem.ConfigType.Account_DeviceID).Length == 0)
        {
            genRandomDeviceID();
        }

        return ConfigSystem.Instance().GetString(ConfigSystem.ConfigType.Account_DeviceID);
    }

    public void genRandomDeviceID() => ConfigSystem.Instance().SetString(ConfigSystem.ConfigType.Account_MacID, "");

    public void OnResetUserID() => genRandomDeviceID();

    public void RefreshCheckState(int state) => m_kPrivacy.OrNull()?.RefreshCheckState(state);

    /// <summary>Does nothing; kept for scripts and platforms that know it by name.</summary>
    public void CheckDownLoadInfo()
    {
    }

    public bool _IsLogin() => Sdk.Data.SdkUId.Length > 0;

    public string GetCharInfoUrl() => UT_IniConfigSystem.Instance().GetUrl("CharInfo");

    /// <summary>Asks once on which servers the account has characters.</summary>
    public IEnumerator DownLoadCharInfo()
    {
        var user = Sdk.Data.SdkUId;
        using var call = WebCall.Get($"{GetCharInfoUrl()}{Sdk.Data.ChannelType}&account={Uri.EscapeDataString(user)}");
        yield return call;
        if (user != Sdk.Data.SdkUId || call.Error.Length > 0 || ReadCharInfo(call.Text) is not { } info)
        {
            yield break;
        }

        foreach (var (server, text) in info)
        {
            m_charInfo[server] = text;
        }

        m_kServerSelect.InitCharInfo(m_charInfo);
    }

    /// <summary>For layouts: scales a background to the screen, or keeps the logo's size and moves it.</summary>
    public void _AdjustBackgroundImage(SceneObject go, float bOriScale, bool bLogo)
    {
        var width = Math.Max(View.Width * SceenHeight / View.Height, SceenWidtih);
        var place = go.Transform;
        place.LocalScale = new(width + 1, width * SceenHeight / SceenWidtih, 1);
        if (bOriScale == 0)
        {
            return;
        }

        var scale = place.LocalScale.X / bOriScale;
        place.LocalScale = new(scale, scale, 1);
        if (scale > 1 && bLogo)
        {
            place.LocalScale = System.Numerics.Vector3.One;
            place.LocalPosition -= new System.Numerics.Vector3((scale - 1) * (SceenWidtih - LogoMargin) * 0.5f, 0, 0);
        }
    }

    protected override void OnCreated()
    {
        ShowPrivacy();
        InitPublish();
        this.Listen(MessageName.MN_ReadAnn, HasReardAnn);
        LoadFx();
        m_bSDKHasPlayerCenterView = Sdk.CallSdkMethodReturnBool("HasPlayerCenterView");
        m_bSDKHasLogoutInPlayerCenterView = Sdk.CallSdkMethodReturnBool("HasLogoutInPlayerCenterView");
        m_sdkHasLogoutFunction = Sdk.HasLogout();
    }

    protected override void OnSwitchedOff() => GameLoop.CalmSeconds = 0;

    protected override void OnFirstFrame()
    {
        m_nPipeline = CSVUtility.IsKakao() || Sdk.Data.ChannelType == LineChannel ? 1 : 0;
        InitSDKUI();
        UIEventListener.Get(m_kBtnLogin).onClick += OnLogin;
        UIEventListener.Get(m_kBtnLogout).onClick += OnLogout;
        UIEventListener.Get(m_kBtnSelectServer.Owner).onClick += OnShowServerList;
        AskForKoreanAgreement();
        RenderUtility.LoadUITextureColored(m_kBtnSelectServer, "ForceBuildIn/Lan/ServerBg_Tex", true);
        if (RenderUtility.LoadUITextureColored(m_kTexLogo, "ForceBuildIn/Lan/icon_Logo_Tex", true))
        {
            m_kTexLogo.TakeOwnSize();
        }
    }

    protected override void OnEveryFrame()
    {
        if (m_nPipeline == 1)
        {
            UpdateKakao();
        }
        else
        {
            UpdateUsual();
        }

        Drift(!UIReading.IsOpen);

        // Boot and login take a step in each frame.
        GameLoop.CalmSeconds = m_bInitialed && SYSMsgWaitSystem.Instance().CanShow() ? CalmSeconds : 0;
    }

    protected override void OnDestroyed()
    {
        if (AudioPlayer.IsPlaying(AUDIO_TYPE.AT_Login))
        {
            AudioPlayer.Stop(AUDIO_TYPE.AT_Login);
            AudioPlayer.Release("ForceBuildIn/Login");
        }
    }

    private static Dictionary<string, string>? ReadCharInfo(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static bool IsConsentMissing() => Sdk.Data.ChannelType == xiaomiChannelID
        ? Prefs.Int(UIPrivacyCheck.xiaomiSpecialCheck) == 0
        : Language == ELanguage.zh_CN && Prefs.Int(UIPrivacyCheck.strPrivacyKey) == 0;

    // Effects that nobody looks at would be all that moves, and have the whole screen drawn again and again.
    private void Drift(bool drifts)
    {
        foreach (var petals in m_kFxBg.GetAllBelow<Emitter>())
        {
            if (petals.Emitting && !drifts)
            {
                petals.Stop();
            }
            else if (!petals.Emitting && drifts)
            {
                petals.Play();
            }
        }
    }

    private static void EnterGame()
    {
        // Without an account the platform's login view comes first, and nothing may lie over that.
        if (Sdk.IsLogined())
        {
            SYSMsgWaitSystem.Instance().DisableScreenWaitForEvent(LoginEvent, 0, LoginSeconds);
        }

        SYSLogin.Instance().IsAutoLogin = false;
        SYSLogin.Instance().Login(0);
    }

    private void ShowPrivacy() => m_kPrivacy.Owner.SetActive(Language == ELanguage.zh_CN);

    private void ShowLoginBtn()
    {
        m_kBtns.SetActive(true);
        CallLater(nameof(HasReardAnn), AnnouncementSeconds);
    }

    private void AskForKoreanAgreement()
    {
        var agreed = ConfigSystem.Instance().GetString(ConfigSystem.ConfigType.Account_Version);
        if (Language == ELanguage.ko && Game.Instance()!.Data!.StatusCode != 0
            && Game.Instance()!.Data!.GameVersion.VersionString != agreed)
        {
            OnBtnSDK01(m_kBtnSDK01);
        }
    }

    private void UpdateUsual()
    {
        m_kBtnLogout.SetActive(Sdk.IsLogined() && m_sdkHasLogoutFunction);
        FollowAccount();
        AskForCharacters();
        if (!Game.Instance()!.IsInitialized)
        {
            return;
        }

        if (!m_bInitialed)
        {
            Initialized();
        }

        if (SYSLogin.Instance().IsAutoLogin && Sdk.IsLogined())
        {
            EnterGame();
        }
    }

    // Another account's characters stand on other servers.
    private void FollowAccount()
    {
        if (HasOtherAccount())
        {
            m_kLabAccount.text = ConstString.LanFormat("UI_Start_SwitchAccount", _account);
        }
    }

    private bool HasOtherAccount()
    {
        if (_account == Sdk.Data.SdkUId)
        {
            return false;
        }

        _account = Sdk.Data.SdkUId;
        m_bLogin = false;
        m_charInfo.Clear();
        return true;
    }

    private void AskForCharacters()
    {
        if (m_bLogin || !_IsLogin())
        {
            return;
        }

        m_bLogin = true;
        if (GetCharInfoUrl().Length > 0)
        {
            RunRoutine(DownLoadCharInfo());
        }
    }
}
