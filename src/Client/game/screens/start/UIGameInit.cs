using Engine;
using TVG;
using Widgets;

namespace Client;

/// <summary>
/// The start screen: the progress of the boot with tips and what went wrong, then the start movie, and at last the login view
/// with its music.
/// </summary>
public partial class UIGameInit : Component
{
    private const int SceenWidtih = 1136;
    private const int SceenHeight = 640;
    private const int InfoDepth = 5;
    private const float VersionGap = 5;

    [Layout] public SceneObject m_kInitView;
    [Layout] public SceneObject m_kPanelTalk;
    [Layout] public SceneObject m_kTalkBgL;
    [Layout] public UILabel m_kLabContent;
    [Layout] public SceneObject m_kProgressObj;
    [Layout] public UISprite m_kProgress;
    [Layout] public UILabel m_kProgressLabel;
    [Layout] public SceneObject m_kContinueBtn;
    [Layout] public SceneObject m_kHeroes;
    [Layout] public SceneObject m_kICPBtn;
    [Layout] public SceneObject m_kBtnAnn;
    [Layout] public SceneObject m_kBtnAge;
    [Layout] public UIPicture m_kTexSound;
    [Layout] public UILabel m_kLabLanguage;
    [Layout] public SceneObject m_kLoginView;
    [Layout] public UILabel m_kLblPkgVer;
    [Layout] public UILabel m_kLblRevision;
    [Layout(Optional = true)] public SceneObject? m_kObjFunny;

    /// <summary>Seconds before the tips begin.</summary>
    [Layout] public float m_fDelayTime;

    private bool m_bEndFlag;
    private bool m_bIsAutoAnnoucementShowed;
    private bool bConnect;
    private string? _localCodeVersion;
    private string? _localResVersion;

    private static string RecordPage => UT_IniConfigSystem.Instance().GetText("Url", "RegistrationRecord");

    private static ELanguage NextLanguage
    {
        get
        {
            var (current, all) = (Game.Instance()!.Language, Game.Instance()!.Data!.SupportedLanguages);
            return all.Count == 0 ? current : all[(all.IndexOf(current) + 1) % all.Count];
        }
    }

    public void ShowUIGAMEINIT(bool show) => Owner.SetActive(show);

    /// <summary>Ends the boot display; also called when the start movie is over.</summary>
    public void SetEndFlag()
    {
        Game.Instance()!.MovieIsPlaying = false;
        ShowUIGAMEINIT(true);
        m_bEndFlag = true;
        m_bProgressBarShowed = false;
        AudioPlayer.Play(AUDIO_TYPE.AT_Login, "ForceBuildIn/Login", true, 1, "");
        m_kInitView.SetActive(false);
        m_kProgressObj.SetActive(false);
        m_kLabContent.Owner.SetActive(false);
        m_kTalkBgL.SetActive(false);
        MoveBackground(!Quality.InSoftware);
        m_kLoginView.SetActive(true);
        m_kICPBtn.SetActive(RecordPage.Length > 0);
        m_kLabLanguage.text = Game.LanguageName(NextLanguage);
        m_kTexSound.Greyed = !Game.IsMusicOn;
        Milestones.Reach("login");
    }

    public void UpdateVersion()
    {
        var data = Game.Instance()!.Data!;
        var lists = ResourceMgr.GetUabResourceMap();
        m_kLblPkgVer.text = ConstString.LanFormat("UI_Login_Version", data.GameVersion.VersionString);
        m_kLblRevision.text =
            $"{ConstString.Lan("UI_Login_Notice02")}{data.BuildInVersion}-{_localCodeVersion}({lists?.CodeVersion})-{_localResVersion}({lists?.ResVersion})";
        m_kLblRevision.Transform.LocalPosition = new(m_kLblPkgVer.width + VersionGap, -VersionGap, 0);
    }

    public void ShowAnnoucement() => UIManager.Instance().GetUIAnn();

    public void ShowAgeContent()
    {
        if (UI_Game_Permission_Desc.ChannelAgreements is not { } texts
            || ResourceMgr.SyncLoadResource("ForceBuildIn/UI_Agreement_Info_Panel", true, false) is not { } panel)
        {
            return;
        }

        UIManager.Instance().SetDepth(panel, InfoDepth);
        var info = panel.Get<UIAgreementInfo>()!;
        info.SetData(texts.strAgeName, texts.strAgeAgreement, ConstString.Lan("Accept"));
        info.SetCheck(true);
    }

    public void ShowFunnyLogoAndWord()
    {
        if (ResourceMgr.SyncLoadResource("Prefab/UI_Loading_Funny", true, false) is { } funny)
        {
            m_kObjFunny = UIManager.Instance().AddChild(Owner, funny);
            m_kObjFunny!.SetActive(true);
            UIManager.Instance().SetDepth(m_kObjFunny, InfoDepth);
        }
    }

    public void ShowMiniGame() => DebugEx.Log("ShowMiniGame");

    public void OnBtnPress(SceneObject go, bool state) => m_kObjFunny.OrNull()?.Get<UILoadingFunny>()?.OnPressBG(go, state);

    /// <summary>The government's record of the game.</summary>
    public void OnICPBtnClick(SceneObject go) => Device.OpenUrl(RecordPage);

    public void OnSoundClick()
    {
        Game.IsMusicOn = !Game.IsMusicOn;
        m_kTexSound.Greyed = !Game.IsMusicOn;
    }

    public void OnLanguageClick() => Game.Instance()!.RestartIn(NextLanguage);

    public void OnConnectToLan()
    {
        if (!Game.Instance()!.MovieIsPlaying && SYSServerSystem.Instance().BeConnectLan && !bConnect)
        {
            bConnect = true;
            ResourceMgr.SyncLoadResource("ForceBuildIn/UI_DebugBtn_Prefab", true, false);
        }
    }

    public void OnShowAnn()
    {
        if (Game.Instance()!.MovieIsPlaying)
        {
            return;
        }

        m_kBtnAnn.SetActive(true);
        if (!m_bIsAutoAnnoucementShowed)
        {
            m_bIsAutoAnnoucementShowed = true;
            ShowAnnoucement();
        }
    }

    /// <summary>For layouts: sizes a background widget to the screen.</summary>
    public void _AdjustBackgroundImage(SceneObject bg)
    {
        var width = Math.Max(View.Width * SceenHeight / View.Height, SceenWidtih);
        bg.Get<UIWidget>()?.SetSize(width + 1, width * SceenHeight / SceenWidtih);
    }

    protected override void OnCreated()
    {
        DebugEx.Log($"Build {Game.Instance()?.Data?.BuildInVersion}");
        ConstString.InitLocalStrings();
        RenderUtility.LoadUITextureColored(m_kContinueBtn.Get<UIPicture>(), "ForceBuildIn/Lan/InitTalkingBg", true);
        MoveBackground(false);
        m_kProgressObj.SetActive(false);
        if (Game.Instance()!.Language == ELanguage.ja && m_kTalkBgL.Get<UIPicture>() is { } bubble)
        {
            bubble.Enabled = true;
        }
    }

    protected override void OnFirstFrame()
    {
        m_kInitView.SetActive(false);
        m_kLoginView.SetActive(false);
        m_kBtnAnn.SetActive(false);
        m_kBtnAge.SetActive(true);
        SYSInfoSystem.Instance().AdjustBackgroundImage(m_kContinueBtn);
        if (m_fDelayTime <= 0)
        {
            Init();
        }

        UIEventListener.Get(m_kContinueBtn).onClick += OnBtnClick;
        UIEventListener.Get(m_kContinueBtn).onPress += OnBtnPress;
        UIEventListener.Get(m_kICPBtn).onClick += OnICPBtnClick;
        UIEventListener.Get(m_kBtnAnn).onClick += _ => ShowAnnoucement();
        UIEventListener.Get(m_kBtnAge).onClick += _ => ShowAgeContent();
        _localCodeVersion = ResourceMgr.GetUabResourceMap()?.CodeVersion;
        _localResVersion = ResourceMgr.GetUabResourceMap()?.ResVersion;
    }

    protected override void OnEveryFrame()
    {
        if (!m_bInit)
        {
            m_fInitTime += FrameTime.Delta;
            if (m_fInitTime < m_fDelayTime)
            {
                return;
            }

            Init();
        }

        if (m_bEndFlag)
        {
            OnConnectToLan();
            OnShowAnn();
        }
        else
        {
            _UpdateProccess();
        }

        OpenBubble();
        WatchTyping();
    }

    // The picture stands still until there is nothing else to look at.
    // Where the processor draws, moving it would take all its time; a picture that stands still is only copied.
    private void MoveBackground(bool on)
    {
        foreach (var motion in m_kContinueBtn.GetAll<UITween>().Concat(m_kHeroes.GetAll<UITween>()))
        {
            motion.Enabled = on;
        }
    }
}
