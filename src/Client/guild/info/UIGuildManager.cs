using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What only the guild's leaders do: its description, its applicants, its name and its end.</summary>
public class UIGuildManager : Component
{
    private const float BeforeTheSecondQuestion = 0.5f;

    [Layout] public SceneObject m_kBtnDesc;
    [Layout] public SceneObject m_kPanelDesc;
    [Layout] public UITextInput m_kLabDesc;
    [Layout] public SceneObject m_kDescConfirm;
    [Layout] public SceneObject m_kDescCancel;
    [Layout] public SceneObject m_kBtnAudit;
    [Layout] public SceneObject m_kPanelAudit;
    [Layout] public SceneObject m_kBtnChangeName;
    [Layout] public UIGuildChangeName m_kPanelChangeName;
    [Layout] public SceneObject m_kBtnDissolve;

    /// <summary>The guild's description as it was last drawn or sent.</summary>
    public string m_kCurLabDesc = "";

    public int m_nSGuildDissFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildDissolve);

    private int _seenApplicants = PlayerData.Changes(DataTypeIndex.DTI_GuildApplyList);

    public void OpenAudit() => m_kPanelAudit.SetActive(true);

    protected override void OnSwitchedOn()
    {
        if (GuildLook.Guild.Post is { } post)
        {
            m_kBtnChangeName.SetActive(post == EGuildTitleType.GUILD_TITLE_MASTER);
            m_kBtnDissolve.SetActive(post == EGuildTitleType.GUILD_TITLE_MASTER);
        }

        ShowWaiting();
    }

    protected override void OnFirstFrame()
    {
        m_kPanelChangeName.Owner.SetActive(false);
        GuildLook.Listen(m_kBtnDesc, () =>
        {
            m_kLabDesc.value = m_kCurLabDesc;
            m_kPanelDesc.SetActive(true);
            m_kLabDesc.Focused = true;
        });
        GuildLook.Listen(m_kDescCancel, () => m_kPanelDesc.SetActive(false));
        GuildLook.Listen(m_kDescConfirm, Describe);
        m_kLabDesc.Submitted.Add(Describe);
        GuildLook.Listen(m_kBtnAudit, OpenAudit);
        GuildLook.Listen(m_kBtnChangeName, () => m_kPanelChangeName.SetData(EChangeNameType.ECNT_GuildName));
        GuildLook.Listen(m_kBtnDissolve, () =>
            UIManager.Instance().AskBeforeLoss(ConstString.Lan("UI_Guild_DisConfirm01"),
                () => CallLater(nameof(AskAgain), BeforeTheSecondQuestion)));
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref _seenApplicants, DataTypeIndex.DTI_GuildApplyList))
        {
            ShowWaiting();
        }

        if (PlayerData.Moved(ref m_nSGuildDissFlag, DataTypeIndex.DTI_GuildDissolve))
        {
            SYSInfoSystem.ToastKey("UI_Guild_DissolveSuccess");
            SYSChat.Instance().ClearGuildChat();
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_Info);
        }
    }

    protected void AskAgain()
    {
        UIManager.Instance().OnCloseConfirmAskUI();
        UIManager.Instance().AskBeforeLoss(ConstString.Lan("UI_Guild_DisConfirm02"), Dissolve);
    }

    // The player doesn't wait for the answer in a place that is no longer his.
    private static void Dissolve()
    {
        GuildLook.Guild.OnReqDissolveGuild();
        SYSChat.Instance().ClearGuildChat();
        AudioPlayer.Stop(AUDIO_TYPE.AT_Guild);
        Game.Instance()!.LoadScene(SYSInfoSystem.Instance().GetLastScene(), false, false, 0);
    }

    private void Describe()
    {
        var text = m_kLabDesc.value;
        if (!GuildLook.Refuse(GuildLook.Guild.OnCheckContent(text, (int)EGuildContentType.EGCT_Desc)))
        {
            GuildLook.Guild.OnReqModifDesc(text);
            m_kCurLabDesc = text;
            m_kPanelDesc.SetActive(false);
        }
    }

    private void ShowWaiting() => UIPromptManager.BindPromptForButton(m_kBtnAudit, GuildLook.Guild.HasApplicants, false);
}
