using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The notice board: on one side what the guild's leaders have written,
/// on the other who has visited the player.
/// </summary>
public class UIGuildNotice : UIScriptBase
{
    public const int Max_Msg_Count = 20;

    /// <summary>Of the chosen tab, and of the other.</summary>
    public static readonly string[] strBtnBgColor = ["UI/Guild/tabOn_Tex", "UI/Guild/tab_Tex"];

    [Layout] public UILabel m_kLabTitle;
    [Layout] public SceneObject m_kBtnGuildInfo;
    [Layout] public SceneObject m_kBtnPersonalInfo;
    [Layout] public UIPicture m_kTexGuildInfo;
    [Layout] public UIPicture m_kTexPersonalInfo;
    [Layout] public SceneObject m_kPanelGuild;
    [Layout] public SceneObject m_kPanelPersonal;
    [Layout] public UILabel m_kLabMsg;
    [Layout] public SceneObject m_kBtnModifyMsg;
    [Layout] public SceneObject m_kPanelModifyMsg;
    [Layout] public UITextInput m_kLabMsgInput;
    [Layout] public SceneObject m_kBtnModifyMsgConfirm;
    [Layout] public SceneObject m_kBtnModifyMsgCancel;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIGuildMemberMsgItem m_kGuildNoticeItem;
    [Layout] public SceneObject m_kObjNone;

    public List<UIGuildMemberMsgItem> m_kGuildMemberMsgList = [];
    public int m_nSGuildMemberFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildMember);
    public int m_nSGuildMsgFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildMsgUpdateFlag);
    public int m_nSMemberMsgFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildMemberMsg);

    private static SYSGuild Guild => GuildLook.Guild;

    protected override void OnFirstFrame()
    {
        GuildLook.Listen(m_kBtnGuildInfo, ShowGuildSide);
        GuildLook.Listen(m_kBtnPersonalInfo, ShowPersonalSide);
        GuildLook.Listen(m_kBtnModifyMsg, () =>
        {
            m_kLabMsgInput.value = Guild.GetGuildMsg()?.guild_msg ?? "";
            m_kPanelModifyMsg.SetActive(true);
            m_kLabMsgInput.Focused = true;
        });
        GuildLook.Listen(m_kBtnModifyMsgCancel, () => m_kPanelModifyMsg.SetActive(false));
        GuildLook.Listen(m_kBtnModifyMsgConfirm, Write);
        m_kLabMsgInput.Submitted.Add(Write);
        GuildLook.Listen(m_kBtnHelp, () => GuildLook.Help(this, UIHelp.HelpItem.HI_GuildNotice));
        GuildLook.Listen(m_kBtnClose, Close);

        m_kBtnModifyMsg.SetActive(false);
        m_kGuildNoticeItem.Owner.SetActive(false);
        SetTabs(null);
        UIPromptManager.BindPromptForButton(m_kBtnGuildInfo, true, false);
        ShowGuildSide();
        Guild.OnReqGuildMember();
        while (m_kGuildMemberMsgList.Count < Max_Msg_Count)
        {
            m_kGuildMemberMsgList.Add(UITree.Copy(m_kGrid.Owner, m_kGuildNoticeItem.Owner).Get<UIGuildMemberMsgItem>()!);
        }

        m_kGrid.Reposition();
        Guild.OnReqGetGuildMsg();
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Changes(DataTypeIndex.DTI_GuildMember) != m_nSGuildMemberFlag)
        {
            if (Guild.GetGuildMember()?.members is not { } members)
            {
                return;
            }

            m_nSGuildMemberFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildMember);
            if (members.FindLast(static member => member.uid == PlayerData.Instance().GetPlayerID()) is { title: > 0 })
            {
                m_kBtnModifyMsg.SetActive(true);
            }
        }

        if (PlayerData.Moved(ref m_nSGuildMsgFlag, DataTypeIndex.DTI_GuildMsgUpdateFlag))
        {
            // Reading them puts out the board's light.
            UIPromptManager.BindPromptForButton(m_kBtnPersonalInfo, Guild.HasNewVisits, false);
            m_kLabMsg.text = Guild.GetGuildMsg()?.guild_msg is { Length: > 0 } message
                ? message
                : ConstString.Lan("UI_Guild_Notice04");
        }

        if (PlayerData.Moved(ref m_nSMemberMsgFlag, DataTypeIndex.DTI_GuildMemberMsg))
        {
            ShowMessages();
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn()
    {
        if (!UIBackKey.TapFront())
        {
            Close();
        }
    }

    private static void Close() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_GuildNotice);

    private void SetTabs(SceneObject? chosen)
    {
        RenderUtility.LoadUITextureColored(m_kTexGuildInfo, strBtnBgColor[chosen == m_kBtnGuildInfo ? 0 : 1], true);
        RenderUtility.LoadUITextureColored(m_kTexPersonalInfo, strBtnBgColor[chosen == m_kBtnPersonalInfo ? 0 : 1], true);
    }

    private void Turn(SceneObject tab, string title)
    {
        UIPromptManager.BindPromptForButton(tab, false, false);
        m_kLabTitle.text = ConstString.Lan(title);
        SetTabs(tab);
        m_kPanelGuild.SetActive(tab == m_kBtnGuildInfo);
        m_kPanelPersonal.SetActive(tab == m_kBtnPersonalInfo);
    }

    private void ShowGuildSide() => Turn(m_kBtnGuildInfo, "UI_Guild_Notice02");

    private void ShowPersonalSide()
    {
        Turn(m_kBtnPersonalInfo, "UI_Guild_Notice03");
        Guild.OnReqMemberMsg();
    }

    private void ShowMessages()
    {
        var messages = Guild.GetMemberMsg()?.msg_list ?? [];
        foreach (var (place, row) in m_kGuildMemberMsgList.Index())
        {
            row.Owner.SetActive(place < messages.Count);
            row.SetData(messages.ElementAtOrDefault(place));
        }

        m_kObjNone.SetActive(messages.Count == 0);
        m_kGrid.Reposition();
    }

    private void Write()
    {
        var text = m_kLabMsgInput.value;
        if (!GuildLook.Refuse(Guild.OnCheckContent(text, (int)EGuildContentType.EGCT_Msg)))
        {
            Guild.OnReqModifyGuildMsg(text);
            m_kLabMsgInput.value = "";
            m_kPanelModifyMsg.SetActive(false);
        }
    }
}
