using System.Collections;
using Engine;
using TVG;
using velmorprotocol;

namespace Client;

/// <summary>From the accepted login to the logout, with lost connections in between.</summary>
public partial class Game
{
    private const int WaitStepSeconds = 5;
    private const int LastWaitStep = 4;

    private ELevel? _wayOut;
    private bool _lossIsUntold;
    private string _farewell = "";
    private SceneObject? _waitingSign;

    /// <summary>The server that was lost is there again: the player needn't wait for it, and is logged in without being asked.</summary>
    public bool ComesBackByItself { get; set; }

    public void OnLoginSuccessed()
    {
        if (PlayerData.Instance().GetCharAvatarID() == VelmorDef.INVALID_CHARID)
        {
            LoadScene(ELevel.LVL_CharCreate, false, true, 0);
            GetFullscreenBlackFrame()?.SetActive(false);
            return;
        }

        var position = PlayerData.Instance().GetDataObject<SCPositionAsset>(DataTypeIndex.DTI_PositionAsset);
        var level = position is null ? ELevel.LVL_Jinzhou : (ELevel)position.iMapID;
        if (position is null || level != m_eCurScene)
        {
            LoadScene(level, false, false, 0);
        }

        RunRoutine(ApplyAward());
    }

    public void PostLogout()
    {
        GetSdk()?.CallSdkMethod(nameof(SdkExtensionMethod.RefreshLaunchTicket));
        Disconnect();
        if (m_eCurScene == ELevel.LVL_Start)
        {
            return;
        }

        ScriptMgr.Instance().initialized = false;
        ClearData();
        MessageHelper.Broadcast(MessageName.MN_DestroyLoading);
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        LeaveFor(ELevel.LVL_Start);
    }

    /// <summary>Says why once the login screen is there: what would be shown now goes with its scene.</summary>
    public void PostLogout(string why)
    {
        if (m_eCurScene == ELevel.LVL_Start)
        {
            SYSLogin.TellRefusal(why);
        }
        else
        {
            _farewell = why;
        }

        PostLogout();
    }

    public void ApplyChannelAward() => RunRoutine(ApplyAward());

    public void ClearData() => SYSSchool.Instance().Clear();

    /// <summary>Runs the boot again, with new client systems.</summary>
    public void UpdateServerInfoAgain()
    {
        ReleaseGameSystem();
        ScriptMgr.Instance().initialized = false;
        ResourceMgr.Release(CacheType.Always);
        if (m_kCoroutine is { } running)
        {
            StopRoutine(running);
        }

        Data!.AnnouncementContent = "";
        Data.ChannelAnnouncementContent = "";
        m_kCoroutine = RunRoutine(_Initialize_New());
    }

    public void ReleaseGameSystem()
    {
        SYSClearData();
        foreach (var release in GameSystemInitializer.Releases)
        {
            release();
        }
    }

    /// <summary>Ends what belongs to the player who was logged in.</summary>
    public void SYSClearData()
    {
        Scenes.Destroy(m_kShadowPool);
        m_kShadowPool = null;
        m_kShadowPoolScript = null;
        MessageHelper.RemoveListener(MessageName.MN_ExitBattlefield, OnExitBattlefield);
        SYSTaskSystem.Instance().Exit();
        SYSAreaPathSystem.Instance().Exit();
        SYSBuduiSystem.Instance().Exit();
        SYSInfoSystem.Instance().Exit();
        SYSBroadcastSystem.Instance().Exit();
        PlayerData.Instance().Exit();
        MessageDispatcher.Exit();
        MessageHelper.Exit();
        OSSLog.Player.GameEnd();
        SYSFriendSystem.Instance().SetLastBattleFriendID(0);
        SYSBanditSystem.Instance().SetBanditInfoData(null);
        UIMain.firstStrengthen = false;
        UIManager.Instance().ForgetLastShowUI();
    }

    /// <summary>Where the gifts of a channel would be handed out; none has any.</summary>
    private static IEnumerator ApplyAward()
    {
        yield return null;
    }

    /// <summary>
    /// To a scene that needs no server. A load that is under way would refuse it and leave the player without a connection;
    /// and a loading screen whose scene waits for the server would stay in front for ever.
    /// </summary>
    private void LeaveFor(ELevel level)
    {
        var isLeaving = _wayOut is not null;
        _wayOut = level;
        if (!isLeaving)
        {
            RunRoutine(Leave());
        }
    }

    private IEnumerator Leave()
    {
        while (m_bLoadingScene)
        {
            yield return null;
        }

        Scenes.Destroy(_uiLoading);
        _uiLoading = null;
        var level = _wayOut!.Value;
        _wayOut = null;
        LoadScene(level, false, true, 0);
    }

    private void TellFarewell()
    {
        if (_farewell.Length > 0)
        {
            UIManager.Instance().ShowConfirmAskUI(_farewell, "", null);
            _farewell = "";
        }
    }

    private void WatchConnection()
    {
        if (_resetRequested)
        {
            _resetRequested = false;
            _lossIsUntold = true;
            _OnDisconncet();
        }

        // The question would go with the scene that is being left.
        if (_lossIsUntold && !m_bLoadingScene)
        {
            _lossIsUntold = false;
            ShowInfo();
            return;
        }

        var waits = IsPlayerEnter && m_iWaitTime != 0 && m_eCurScene != ELevel.LVL_Disconnection && !m_kConnector!.IsConnected();
        ShowWaiting(waits);
        if (!waits)
        {
            return;
        }

        if (ComesBackByItself)
        {
            m_iWaitStep = LastWaitStep;
        }
        else if (m_iWaitStep < LastWaitStep
            && UT_TimeSystem.Instance().GetServerTime() >= m_iWaitTime + (WaitStepSeconds * m_iWaitStep))
        {
            m_iWaitStep++;
        }

        if (m_iWaitStep == LastWaitStep)
        {
            m_iWaitTime = 0;
            m_iWaitStep = 0;
            _lossIsUntold = false;
            _ShowDisconnectUI();
        }
    }

    private void ShowWaiting(bool isWaiting)
    {
        if (!isWaiting)
        {
            Scenes.Destroy(_waitingSign);
            _waitingSign = null;
        }
        else if (_waitingSign.OrNull() is null)
        {
            _waitingSign = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Waiting_Sign_Prefab", true, false);
        }
    }

    private void _OnDisconncet()
    {
        DebugEx.LogError("The connection to the game server is lost");

        // No answer comes any more, and the question would lie under the wait for it.
        SYSMsgWaitSystem.Instance().DestroyOpenedBaffle();
        SYSGuildBattleSystem.Instance().NoteLoss();
        m_iWaitStep = 1;
        m_iWaitTime = UT_TimeSystem.Instance().GetServerTime();
    }

    private void _ShowDisconnectUI()
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        LeaveFor(ELevel.LVL_Disconnection);
    }

    private void ShowInfo()
    {
        if (switchAccount)
        {
            switchAccount = false;
            return;
        }

        var text = ConstString.Lan("UI_SWITH_ACCOUNT");
        if (string.IsNullOrEmpty(text) || text == "utf8 not found:UI_SWITH_ACCOUNT")
        {
            text = "网络异常，请重新登录";
        }

        UIManager.Instance().AskBeforeLoss(text, OnRequestQuitGame, null, ConstString.Lan("ConfirmExitYes"),
            ConstString.Lan("UI_Disconnect_Wait"));
    }
}
