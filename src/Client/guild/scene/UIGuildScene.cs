using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The controls over the guild's yard: a button for each of its screens, and the way out.</summary>
public class UIGuildScene : UIScriptBase
{
    /// <summary>Whom the player talks to when he presses the shop's button.</summary>
    public const int GUILDSHOPNPC = 999;

    private const string FxPath = "Fx/Ghz/Fx_GongHui_Icon_002";
    private const string NoticeBoard = "Fx_NoticeBoard_01";

    [Layout] public SceneObject m_kBtnInfo;
    [Layout] public SceneObject m_kBtnMember;
    [Layout] public SceneObject m_kBtnActivity;
    [Layout] public SceneObject m_kBtnTech;
    [Layout] public SceneObject m_kBtnShop;
    [Layout] public SceneObject m_kBtnQuit;
    [Layout] public SceneObject m_kBtnNotice;

    /// <summary>Lights the notice board of the scene while there is something new on it.</summary>
    [Layout(Optional = true)] public SceneObject? m_kFxNewInfo;

    [Layout] public SceneObject m_kFxRoot;
    [Layout] public UIPicture[] m_kTexWords;

    public bool bGuildWarFxFlag;

    private SceneObject? _warFx;

    private static UIManager Windows => UIManager.Instance();

    /// <summary>Back to where the player came from.</summary>
    public static void Leave()
    {
        Game.Instance()!.LoadScene(SYSInfoSystem.Instance().GetLastScene(), false, false, 0);
        AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Stop(AUDIO_TYPE.AT_Guild);
    }

    public void OnQuit() => Leave();

    public void OnCloseAskUI() => Windows.OnCloseConfirmAskUI();

    public void OnOpenUI(SceneObject button)
    {
        if (button == m_kBtnShop)
        {
            TalkToKeeper();
        }
        else if (button == m_kBtnQuit)
        {
            Windows.ShowConfirmAskUI(ConstString.Lan("UI_Guild_LeaveScene"), OnQuit, OnCloseAskUI);
        }
        else if (WindowOf(button) is { } window && Windows.ShowUI(window, 0, 0) is { } screen)
        {
            screen.Transform.LocalPosition = default;
            Windows.SetDepth(screen, Windows.GetDepth(screen) + 1);
        }
    }

    /// <summary>Opens the screen for which the player was sent here.</summary>
    public void ShowGuildUI()
    {
        var wanted = SYSGuild.Instance().m_eGuildUI;
        if (wanted == FULLSCREENUI.UI_Guild_Scene)
        {
            return;
        }

        SYSGuild.Instance().m_eGuildUI = FULLSCREENUI.UI_Guild_Scene;
        SceneObject[] buttons = [m_kBtnInfo, m_kBtnTech, m_kBtnActivity, m_kBtnMember, m_kBtnNotice];
        if (Array.Find(buttons, button => WindowOf(button) == wanted) is { } button)
        {
            OnOpenUI(button);
        }
    }

    /// <summary>A light over the yard while the guild takes part in a war.</summary>
    public void SetGuildWarFx()
    {
        bGuildWarFxFlag = SYSGuildBattleSystem.Instance().GetGuildWarStage()?.season_info
            is { in_guild_war: not 0, stage_idx: not (uint)guild_war_stage.STAGE_IDLE };
        _warFx.OrNull()?.SetActive(bGuildWarFxFlag);
    }

    public void LoadWords()
    {
        foreach (var (place, word) in m_kTexWords.Index())
        {
            RenderUtility.LoadUITextureColored(word, $"UI/_Word/guild0{place + 1}_Tex", true);
        }
    }

    protected override void OnCreated()
    {
        this.WhenChanged(
            () => PlayerData.Changes(DataTypeIndex.DTI_GuildMsgUpdateFlag),
            () => m_kFxNewInfo.OrNull()?.SetActive(SYSGuild.Instance().GetGuildInfoUpdateFlag()));
        if (Game.Instance()?.UiCamera.OrNull() is { } camera)
        {
            // Ends touches that began in the scene before.
            camera.SetActive(false);
            camera.SetActive(true);
        }
        else
        {
            DebugEx.LogError("fatal issue: UI_CAMERA_Prefab isn't found!");
        }

        m_kFxNewInfo = m_kFxNewInfo.OrNull() ?? Scenes.Find(NoticeBoard);
        if (m_kFxNewInfo == null)
        {
            return;
        }

        m_kFxNewInfo.SetActive(false);
        _warFx = UIEffects.Add(m_kFxRoot, FxPath, UIEffects.InFront);
        if (_warFx != null)
        {
            LoadWords();
        }
    }

    protected override void OnSwitchedOn() => SYSGuild.Instance().OnReqGuildInfoUpdate();

    protected override void OnFirstFrame()
    {
        // The window of the guild war's map, from which the player may come, has stopped it.
        AudioPlayer.Resume(AUDIO_TYPE.AT_Guild);
        foreach (var button in new[]
        {
            m_kBtnInfo, m_kBtnMember, m_kBtnActivity, m_kBtnTech, m_kBtnShop, m_kBtnQuit, m_kBtnNotice,
        })
        {
            UIEventListener.Get(button).onClick += OnOpenUI;
        }

        this.Watch(static () => SYSGuild.Instance().HasApplicants,
            () => UIPromptManager.BindPromptForButton(m_kBtnInfo, SYSGuild.Instance().HasApplicants, false));
        SetGuildWarFx();
        ShowGuildUI();
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnOpenUI(m_kBtnQuit);

    private FULLSCREENUI? WindowOf(SceneObject button) =>
        button == m_kBtnInfo ? FULLSCREENUI.UI_Guild_Info
        : button == m_kBtnMember ? FULLSCREENUI.UI_Guild_Member
        : button == m_kBtnActivity ? FULLSCREENUI.UI_Guild_Activity
        : button == m_kBtnTech ? FULLSCREENUI.UI_Guild_Tech
        : button == m_kBtnNotice ? FULLSCREENUI.UI_GuildNotice
        : null;

    private void TalkToKeeper()
    {
        if (Windows.ShowUI(FULLSCREENUI.UI_CONVERSATION, 0, 0) is not { } talk)
        {
            return;
        }

        if (talk.Get<UIScript>() is not { } script)
        {
            Windows.CloseUI(FULLSCREENUI.UI_CONVERSATION);
            return;
        }

        script.CallMethod("SetParam", GUILDSHOPNPC);
        talk.Transform.LocalPosition = default;
        Windows.SetDepth(talk, Windows.GetDepth(Owner) + 1);
    }
}
