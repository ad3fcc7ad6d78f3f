using System.Collections;
using System.Numerics;
using Engine;
using TVG;
using Widgets;

namespace Client;

/// <summary>
/// The screen over the war's map. The map and the views themselves open and close its views;
/// the war is asked again in every frame, so nothing is kept here but what is drawn.
/// </summary>
public partial class UIGuildWar : UIScriptBase
{
    public const string FxWinPath = "Fx/UI/Guild/Fx_Win";
    public const string FxLosePath = "Fx/UI/Guild/Fx_Fail";

    /// <summary>Buildings, and names of them.</summary>
    public static int m_siCityCount = WarSystem.m_siCityCount;

    private const uint NotStarted = 111;
    private const float DeployNoticeStays = 7;
    private const float TitleNoticeStays = 4;
    private const float LongestNotice = 5;
    private const float ClosingTakes = 0.3f;
    private const float BeforeTheCount = 2;
    private const float ResultStands = 1.5f;
    private const int ResultDepth = 40;
    private const string Once = "Audio/GuildWar/";
    private const string Music = "Audio/GuildWar/GuildWar_";

    [Layout] public UIBroadcastEx m_kNotice;

    /// <summary>The views, in the order of <see cref="Shown"/>.</summary>
    [Layout] public SceneObject[] m_kOpenUIgos = [];

    [Layout] public UIGuildWarCityNameItem[] m_kCityName = [];
    [Layout] public SceneObject m_kBtnFinish;
    [Layout] public SceneObject m_kWinRoot;
    [Layout] public SceneObject m_kLoseRoot;
    [Layout] public SceneObject m_kNoticeTitle;
    [Layout] public UILabel m_kNoticeTitleText;

    /// <summary>A player of a building, for whoever wants to know more about him.</summary>
    [Layout] public UIPlayerFightDetail m_kPanelPlayer;

    public SceneObject? m_kWin;
    public SceneObject? m_kLose;
    public uint m_iStage = NotStarted;
    public readonly List<string> m_Msgs = [];
    public bool m_bPromptWin;
    public float m_fWinTime;

    private bool _bShowTitleNotice;
    private float _fShowTitleNoticeTime;
    private bool _bDeploy;
    private bool _bDeployStart;
    private Routine? _notice;

    /// <summary>What opens or closes a view, so that the next order can take its place.</summary>
    private readonly Routine?[] _changes = new Routine?[Enum.GetValues<Shown>().Length];

    private readonly HashSet<SceneObject> _leavingViews = [];
    private bool _countsInLater;

    private enum Shown
    {
        Info,
        Rank,
        Normal,
        Global,
        Detail,
    }

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    private static EGuildWarState Stage => (EGuildWarState)War.GetStageFlag(EBattleSytem.EVT_None);

    public void ShowInfoView(bool bShow) => Show(Shown.Info, bShow);

    public void ShowRankView(bool bShow) => Show(Shown.Rank, bShow);

    public void ShowNormalView(bool bShow) => Show(Shown.Normal, bShow);

    public void ShowGlobalView(bool bShow) => Show(Shown.Global, bShow);

    public void ShowDetailView(bool bShow) => Show(Shown.Detail, bShow);

    public bool IsInfoViewShow() => ViewOf(Shown.Info).Active;

    public bool IsRankViewShow() => ViewOf(Shown.Rank).Active;

    /// <inheritdoc cref="UIGuildWarNormal.ShowActionButton"/>
    public void ShowActionButton(bool bShow, int iCityID, List<uint>? path) =>
        ViewOf(Shown.Normal).Get<UIGuildWarNormal>()?.ShowActionButton(bShow, iCityID, path);

    /// <summary>Places the names of the buildings for the near view or the whole map.</summary>
    public void SetNamePos(bool bShow, bool bNormal)
    {
        foreach (var name in m_kCityName)
        {
            if (name != null)
            {
                name.SetData(bNormal);
                name.Owner.SetActive(bShow);
            }
        }
    }

    /// <summary>Counts the battle in. A player who looks at something else is brought back first.</summary>
    public void ShowCoolDown(int iTime)
    {
        if (War.m_eCurrentView == EViewType.EVT_Normal)
        {
            CountIn();
        }
        else
        {
            War.m_eCurrentView = EViewType.EVT_Normal;
            RunRoutine(CountInLater());
        }
    }

    public void OnChangeBGM(bool flag)
    {
        if (flag)
        {
            AudioPlayer.Resume(AUDIO_TYPE.AT_Guild);
        }
        else
        {
            AudioPlayer.Stop(AUDIO_TYPE.AT_Guild);
        }
    }

    /// <summary>The next line of the marquee; empty for none.</summary>
    public string PopMsg()
    {
        if (m_Msgs is not [var line, ..])
        {
            return "";
        }

        m_Msgs.RemoveAt(0);
        return line;
    }

    /// <summary>Back to where the player came from.</summary>
    internal static void LeaveMap()
    {
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_War_Battle);
        War.m_eCurrentView = EViewType.EVT_None;

        // The fight that was about to be shown isn't any more, and the next formation doesn't lead back here.
        War.m_bFighting = false;
        if (War.isInGuildBattle && SYSGuild.Instance().Own is not null)
        {
            SYSGuild.Instance().EnterGuildScene(true);
        }
        else
        {
            Game.Instance()?.LoadScene(SYSInfoSystem.Instance().GetLastScene(), false, false, 0);
        }
    }

    protected override void OnCreated()
    {
        m_kWin = m_kWin.OrNull() ?? Result(m_kWinRoot, FxWinPath);
        if (m_kWin != null)
        {
            m_kLose = m_kLose.OrNull() ?? Result(m_kLoseRoot, FxLosePath);
        }
    }

    protected override void OnFirstFrame()
    {
        m_iStage = (uint)Stage;
        m_kNotice.m_kPopMessage = PopMsg;
        m_kNoticeTitle.SetActive(false);
        AudioPlayer.Play(AUDIO_TYPE.AT_Guild, Music + (Stage == EGuildWarState.ES_Deploy ? "prepare" : "fight"), true, 1, null);
        UIEventListener.Get(m_kBtnFinish).onClick = OnFinish;
        m_kWin.OrNull()?.SetActive(false);
        m_kLose.OrNull()?.SetActive(false);
        LoadMeeting();
    }

    /// <summary>Whatever was playing when another window hid this one has been cut off.</summary>
    protected override void OnSwitchedOn()
    {
        HideTitleNotice();
        m_kPanelFindTarget.SetActive(false);
        m_kOBJMeetEnemyFX.OrNull()?.SetActive(false);
        foreach (var view in _leavingViews.ToList())
        {
            HideView(view);
        }

        if (_countsInLater)
        {
            CountIn();
        }
    }

    protected override void OnEveryFrame()
    {
        if (War.GetIDWin() != 0)
        {
            if (!m_bPromptWin)
            {
                TellResult();
            }

            return;
        }

        if ((EGuildWarState)m_iStage == EGuildWarState.ES_Deploy && Stage == EGuildWarState.ES_Battle)
        {
            AudioPlayer.Stop(AUDIO_TYPE.AT_Guild);
            ShowCoolDown(0);
        }

        m_iStage = (uint)Stage;
        UpdateTitleNotice();
    }

    protected override void OnDestroyed()
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_Guild);
        Scenes.Destroy(m_kOBJMeetEnemyFX);
    }

    private static SceneObject? Result(SceneObject root, string path)
    {
        var effect = UIEffects.Add(root, path, ResultDepth);
        effect?.Transform.LocalPosition = Vector3.Zero;
        effect?.Transform.LocalScale = Vector3.One;
        effect?.SetActive(false);
        return effect;
    }

    private SceneObject ViewOf(Shown view) => m_kOpenUIgos[(int)view];

    private void Show(Shown view, bool open) =>
        Replace(ref _changes[(int)view], open ? Opening(ViewOf(view)) : Closing(ViewOf(view)));

    private void Replace(ref Routine? running, IEnumerator next)
    {
        if (running is not null)
        {
            StopRoutine(running);
        }

        running = RunRoutine(next);
    }

    private IEnumerator Opening(SceneObject view)
    {
        _leavingViews.Remove(view);
        view.SetActive(true);
        view.SendHere("OnOpen");
        yield return null;
        m_kNotice.Owner.SetActive(true);
    }

    private IEnumerator Closing(SceneObject view)
    {
        _leavingViews.Add(view);
        view.SendHere("OnClose");
        yield return new WaitSeconds(ClosingTakes);
        HideView(view);
    }

    private void HideView(SceneObject view)
    {
        _leavingViews.Remove(view);
        view.SetActive(false);
        m_kNotice.Owner.SetActive(false);
    }

    private void CountIn()
    {
        _countsInLater = false;
        ViewOf(Shown.Normal).SetActive(true);
        ViewOf(Shown.Normal).SendHere(nameof(ShowCoolDown));
    }

    private IEnumerator CountInLater()
    {
        _countsInLater = true;
        yield return new WaitSeconds(BeforeTheCount);
        CountIn();
    }

    private static void PlayOnce(string sound) => AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, Once + sound, false, 1, null);

    private void UpdateTitleNotice()
    {
        if (Stage == EGuildWarState.ES_Deploy)
        {
            TellOfDeployment();
            return;
        }

        // A notice whose routine was cut off with its window goes all the same.
        if (_bShowTitleNotice && FrameTime.Now - _fShowTitleNoticeTime > LongestNotice)
        {
            HideTitleNotice();
        }

        if (!_bShowTitleNotice && (ViewOf(Shown.Normal).Active || ViewOf(Shown.Global).Active)
            && War.GetTitleNotice() is { Length: > 0 } text)
        {
            _fShowTitleNoticeTime = FrameTime.Now;
            Replace(ref _notice, ShowTitleNotice(text, TitleNoticeStays));
        }
    }

    private void TellOfDeployment()
    {
        if (War.GetMoveFlag())
        {
            return;
        }

        if (War.m_bStageDeploy && !_bDeploy)
        {
            _bDeploy = true;
            Replace(ref _notice, ShowTitleNotice(ConstString.Lan("UI_GuildWar_Game_Begin_Time"), DeployNoticeStays));
        }
        else if (!War.m_bStageDeploy && !_bDeployStart)
        {
            _bDeployStart = true;
            Replace(ref _notice, ShowTitleNotice(ConstString.Lan("UI_GuildWar_Deploy_Start"), DeployNoticeStays));
        }
    }

    private IEnumerator ShowTitleNotice(string text, float seconds)
    {
        _bShowTitleNotice = true;
        m_kNoticeTitleText.text = text;
        m_kNoticeTitle.SetActive(true);
        PlayOnce("GuildWar_notice");
        yield return new WaitSeconds(seconds);
        HideTitleNotice();
    }

    private void HideTitleNotice()
    {
        m_kNoticeTitle.SetActive(false);
        _bShowTitleNotice = false;
    }

    private void OnFinish(SceneObject go)
    {
        if (m_fWinTime <= 0 || FrameTime.Now - m_fWinTime >= ResultStands)
        {
            LeaveMap();
        }
    }
}
