using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;
using static Client.SYSBroadcastSystem;
using static Client.UIBroadcastBackstage;

namespace Client;

/// <summary>The lobby of the kungfu mode: the day's theme and list, the player's own wins, and the ways into a run.</summary>
public partial class UIKungfuScene : Component
{
    private const int AlignLeft = 1, AlignRight = 3;
    private const int ThemeDepth = 9;

    // What the records are opened with: only those of this mode.
    private const int OwnRecords = 4, OwnPage = 5;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kLeftAlign;
    [Layout] public SceneObject m_kRightAlign;
    [Layout] public UIPicture m_kTexBg;

    /// <summary>Burns while the fight panel is away.</summary>
    [Layout] public SceneObject m_kFx;

    [Layout] public UIPicture m_kTexHead;
    [Layout] public UIPicture m_kTexZhanJi;
    [Layout] public UIPicture m_kTexWin;
    [Layout] public UILabel m_kLabWinCount;
    [Layout] public UILabel m_kLabMemberCount;
    [Layout] public SceneObject m_kBtnRank;
    [Layout] public SceneObject m_kBtnBuzhen;
    [Layout] public SceneObject m_kBtnRecord;
    [Layout] public SceneObject m_kBtnReward;
    [Layout] public SceneObject m_kBtnFight;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIPicture m_kTexThemeIcon;
    [Layout] public UILabel m_kLabThemeTitle;
    [Layout] public SceneObject m_kBtnThemeDetail;
    [Layout] public SceneObject m_kBroadcast;
    [Layout] public SceneObject m_kPanelChat;

    public int m_nBroadcastActiveDirtyflag = -1;

    /// <summary>The player has read that the mode is closed.</summary>
    public bool m_bShowCloseTip;

    /// <summary>Made when it is first needed.</summary>
    public SceneObject? m_kFightUI;

    /// <summary>What was drawn last.</summary>
    public KungfuMySelfData? m_kMySelf;

    private static SYSKungfuSystem Kungfu => SYSKungfuSystem.Instance();

    private static UIManager Windows => UIManager.Instance();

    private bool IsFightShown => m_kFightUI != null && m_kFightUI.Active;

    public void RefreshUI()
    {
        DrawOwn();
        if (m_kMySelf is null)
        {
            return;
        }

        if (Kungfu.m_bFirstEnter)
        {
            Kungfu.SetFirstEnterFlag(false);
            ShowThemeDetail(null);
        }

        RefreshRank(0);
    }

    public void ChangeBroadcastToKungfu()
    {
        BroadcastDataSingleton.OnChangeBroadcastType(EBroadcastSceneType.Kungfu);
        FollowBroadcast();
    }

    /// <param name="kGo">The button that was tapped; null for a player who comes back from his troops.</param>
    public void ShowFightUI(SceneObject? kGo)
    {
        if (!Kungfu.GetOpenFlag())
        {
            Notice("UI_Kungfu_Tip01");
            return;
        }

        if (kGo != null && !Kungfu.GetCanChallFlag())
        {
            Notice("UI_Kungfu_EnterCountOut_Tip");
            return;
        }

        if (m_kFightUI == null)
        {
            m_kFightUI = ResourceMgr.SyncLoadResource("Prefab/UI_Kungfu_Fight_Prefab", true, false);

            // As a part of the lobby it needs no screen of its own.
            m_kFightUI.OrNull()?.Get<UIScreenRoot>()?.Enabled = false;
            Windows.AddChild(m_kAnchor, m_kFightUI);
        }

        m_kFx.SetActive(false);
        m_kFightUI.OrNull()?.SetActive(true);
    }

    public void ShowBuzhenUI(SceneObject? kGo)
    {
        if (Kungfu.GetOpenFlag())
        {
            Kungfu.ShowBuduiUI((int)FULLSCREENUI.UI_Kungfu_Lobby);
        }
        else
        {
            Notice("UI_Kungfu_Tip01");
        }
    }

    public void ShowRankUI(SceneObject? kGo)
    {
        if (Windows.ShowUI(FULLSCREENUI.UI_Ranking, false, 0, (int)ERankUIType.ERUT_Kungfu, null, null) is { } ranking)
        {
            ranking.Transform.LocalPosition = Vector3.Zero;
            Windows.AddDepth(Owner, ranking);
        }
    }

    public void ShowRecordUI(SceneObject? kGo) => Windows.ShowUI(FULLSCREENUI.UI_BattleRecord_Center, OwnRecords, OwnPage);

    public void ShowThemeDetail(SceneObject? kGo) => ShowInFront(FULLSCREENUI.UI_Kungfu_Theme, 0);

    public void OnHelp(SceneObject? kGo) => ShowInFront(FULLSCREENUI.UI_HELP, (int)UIHelp.HelpItem.HI_Kungfu);

    public void OnClose(SceneObject? kGo)
    {
        Windows.CloseUI(FULLSCREENUI.UI_Kungfu_Lobby);
        Kungfu.SendLobbyUIRequest((int)KUNGFU_UI_TYPE.EK_UI_CLOSE);
        var music = Game.Instance()?.GetCurScene() switch
        {
            ELevel.LVL_Town or ELevel.LVL_Town_Night => "Audio/City/cityBG/city03",
            ELevel.LVL_Junying or ELevel.LVL_Junying_Night => "Audio/City/cityBG/city02",
            _ => "Audio/cityBG/city01",
        };
        AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, music, true, 1, null);
        if (Windows.GetUIObject(FULLSCREENUI.UI_Play_Daily) == null)
        {
            Windows.ShowUI(FULLSCREENUI.UI_Play_Daily, 1, 0);
        }
    }

    /// <summary>The back key.</summary>
    public void OnReturn() => OnClose(null);

    protected override void OnCreated()
    {
        this.Listen<int>(MessageName.MN_Get_RankData, RefreshRank);
        UIEventListener.Get(m_kBtnRank).onClick = ShowRankUI;
        UIEventListener.Get(m_kBtnBuzhen).onClick = ShowBuzhenUI;
        UIEventListener.Get(m_kBtnRecord).onClick = ShowRecordUI;
        UIEventListener.Get(m_kBtnFight).onClick = ShowFightUI;
        UIEventListener.Get(m_kBtnClose).onClick = OnClose;
        UIEventListener.Get(m_kBtnHelp).onClick += OnHelp;
        UIEventListener.Get(m_kBtnThemeDetail).onClick += ShowThemeDetail;
        m_kBtnReward.SetActive(false);
        ChangeBroadcastToKungfu();
        RenderUtility.LoadUITextureColored(m_kTexZhanJi, "UI/_Word/icon_YanWu06_Tex", true);
        RenderUtility.LoadUITextureColored(m_kTexWin, "UI/GuildWar/icon_win_tex", true);
    }

    protected override void OnSwitchedOn()
    {
        if (!AudioPlayer.IsPlaying(AUDIO_TYPE.AT_Kungfu_Main))
        {
            AudioPlayer.Resume(AUDIO_TYPE.AT_Kungfu_Main);
        }

        Kungfu.SendLobbyUIRequest((int)KUNGFU_UI_TYPE.EK_UI_OPEN);
        RefreshUI();
    }

    protected override void OnFirstFrame()
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Play(AUDIO_TYPE.AT_Kungfu_Main, "Audio/Kungfu/KungfuMain", true, 1, null);
        var info = SYSInfoSystem.Instance();
        info.SetAnchorAlign(m_kLeftAlign, AlignLeft, true);
        info.SetAnchorAlign(m_kPanelChat, AlignLeft, true);
        info.SetAnchorAlign(m_kRightAlign, AlignRight, true);
        if (Kungfu.m_bShowUIKungfuFight)
        {
            ShowFightUI(null);
        }

        Kungfu.SetShowUIKungfuFight(false);
        RequestRank();
        m_kBtnRecord.SetActive(ELimitIndex.LI_BattleRecordCenter.IsOpen());
    }

    protected override void OnEveryFrame()
    {
        if (!IsFightShown)
        {
            CheckRankRefreshTime();
            m_kFx.SetActive(true);
        }

        if (m_kMySelf != Kungfu.GetMySelfData())
        {
            DrawOwn();
        }

        if (!Kungfu.GetOpenFlag() && !m_bShowCloseTip)
        {
            if (IsFightShown)
            {
                Scenes.Destroy(m_kFightUI);
                m_kFightUI = null;
            }

            Notice("UI_Kungfu_Tip01");
            m_bShowCloseTip = true;
        }
    }

    protected override void OnAfterFrame()
    {
        if (m_nBroadcastActiveDirtyflag != BroadcastDataSingleton.GetActiveDirtyflag())
        {
            FollowBroadcast();
        }
    }

    protected override void OnDestroyed()
    {
        AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Stop(AUDIO_TYPE.AT_Kungfu_Main);
        AudioPlayer.Stop(AUDIO_TYPE.AT_Kungfu_Fight);
    }

    private static void Notice(string key) =>
        SYSInfoSystem.Instance().AddUIMessageNotice(ConstString.Lan(key, true), MessageBoxType.Normal);

    private static void ShowInFront(FULLSCREENUI window, int first) =>
        Windows.ShowUI(window, false, first, 0, null, null).OrNull()?.Get<UIDrawPanel>()?.depth = ThemeDepth;

    private void DrawOwn()
    {
        m_kMySelf = Kungfu.GetMySelfData();
        if (m_kMySelf is not { } own)
        {
            return;
        }

        var head = SYSInfoSystem.Instance().GetCharBigHeadTexName(PlayerData.Instance().GetCharAvatarID());
        RenderUtility.LoadUITextureColored(m_kTexHead, head, true);
        m_kLabMemberCount.text = ConstString.LanFormat("UI_Kungfu_Online", own.nOnline);
        if (CSVKungfuTheme.Instance().GetItem(own.nTheme) is { } theme)
        {
            m_kLabThemeTitle.text = theme.strTitle;
            RenderUtility.LoadUITextureColored(m_kTexThemeIcon, theme.strIcon, true);
        }
    }

    private void FollowBroadcast()
    {
        m_nBroadcastActiveDirtyflag = BroadcastDataSingleton.GetActiveDirtyflag();
        m_kBroadcast.SetActive(BroadcastDataSingleton.GetActive());
    }
}
