using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The guild's members, and what the player may do with one of them.</summary>
public class UIGuildMember : UIScriptBase
{
    /// <summary>The buttons in their order.</summary>
    public enum EButtonType
    {
        EBT_Visit = 0,
        EBT_Exile = 1,
        EBT_Promote = 2,
        EBT_Demotion = 3,
        EBT_Abdicate = 4,
    }

    /// <summary>Where the buttons stand that the player's post shows him.</summary>
    public static readonly float[] fPos_X = [-135, -5, 125, 255, 385];

    private const float ButtonsY = -195;
    private const float VisitShows = 1.5f;

    [Layout] public SceneObject[] m_kBtn;
    [Layout] public SceneObject m_kBtnAddFriend;
    [Layout] public SceneObject m_kHelp;
    [Layout] public SceneObject m_kClose;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIGuildMemberItem m_kItem;
    [Layout] public SceneObject m_kPanelVisit;
    [Layout] public UILabel m_kLabVisitDesc;

    /// <summary>The chosen member; 0 for none.</summary>
    public int m_nPlayerId;

    public string strPlayerName = "";
    public EGuildChangeViceMasterTitleType m_eType;
    public int m_nSGuildMemberFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildMember);
    public int m_nSVisitFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildVisit);
    public int m_nSMasterFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildMemberChange);

    private readonly List<UIGuildMemberItem> _rows = [];

    private static SYSGuild Guild => GuildLook.Guild;

    private static uint OwnId => PlayerData.Instance().GetPlayerID();

    public void SetPlayerID(int id) => m_nPlayerId = id;

    public void SetPlayerName(string name) => strPlayerName = name;

    /// <summary>For a row that was tapped.</summary>
    public void Choose(UIGuildMemberItem row)
    {
        _rows.ForEach(other => other.m_kChecked.SetActive(other == row));
        SetPlayerID(row.nPlayerID);
        SetPlayerName(row.m_kLabName.text);
    }

    protected override void OnCreated()
    {
        m_kPanelVisit.SetActive(false);
        Array.ForEach(m_kBtn, static button => button.SetActive(false));
    }

    protected override void OnFirstFrame()
    {
        Guild.OnReqGuildMember();
        foreach (var (kind, button) in m_kBtn.Index())
        {
            GuildLook.Listen(button, () => Act((EButtonType)kind));
        }

        GuildLook.Listen(m_kBtnAddFriend, Befriend);
        GuildLook.Listen(m_kHelp, () => GuildLook.Help(this, UIHelp.HelpItem.HI_GuildMember));
        GuildLook.Listen(m_kClose, OnReturn);
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nSGuildMemberFlag, DataTypeIndex.DTI_GuildMember))
        {
            ShowMembers();
            return;
        }

        if (PlayerData.Moved(ref m_nSVisitFlag, DataTypeIndex.DTI_GuildVisit))
        {
            ShowVisit();
        }

        if (PlayerData.Moved(ref m_nSMasterFlag, DataTypeIndex.DTI_GuildMemberChange))
        {
            ShowMembers();
        }
    }

    /// <summary>Also the back key.</summary>
    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_Member);

    protected void HideVisit() => m_kPanelVisit.SetActive(false);

    private static bool IsShownTo(EGuildTitleType post, EButtonType button) => post switch
    {
        EGuildTitleType.GUILD_TITLE_COMMON => button == EButtonType.EBT_Visit,
        EGuildTitleType.GUILD_TITLE_VICE_MASTER => button <= EButtonType.EBT_Exile,
        _ => true,
    };

    private void ShowMembers()
    {
        _rows.ForEach(static row => row.m_kChecked.SetActive(false));
        if (Guild.GetGuildMember()?.members is not { } members)
        {
            _rows.ForEach(static row => row.Owner.SetActive(false));
            return;
        }

        UIRows.Fill(_rows, m_kItem, m_kGrid.Owner, members.Count, (row, place) => row.SetParam(members[place]));
        if (members.Find(static member => member.uid == OwnId) is { } own)
        {
            ShowButtons((EGuildTitleType)own.title);
        }

        m_kItem.Owner.SetActive(false);
        m_kGrid.Reposition();
        (m_nPlayerId, strPlayerName) = (0, "");
    }

    private void ShowButtons(EGuildTitleType post)
    {
        if (!Enum.IsDefined(post))
        {
            return;
        }

        var place = 0;
        foreach (var (kind, button) in m_kBtn.Index())
        {
            button.SetActive(IsShownTo(post, (EButtonType)kind));
            if (button.Active)
            {
                button.Transform.LocalPosition = new Vector3(fPos_X[place++], ButtonsY, 0);
            }
        }
    }

    private void Act(EButtonType button)
    {
        if (m_nPlayerId == 0)
        {
            SYSInfoSystem.ToastKey("UI_Guild_PickFirst");
            return;
        }

        if (m_nPlayerId == OwnId)
        {
            SYSInfoSystem.ToastKey(button == EButtonType.EBT_Visit ? "UI_Guild_DontVisitYourSelf" : "UI_Guild_CannotBeSelf");
            return;
        }

        // The list may be redrawn while the question stands, which drops the choice.
        var member = m_nPlayerId;
        switch (button)
        {
            case EButtonType.EBT_Visit:
                Ask("UI_Guild_MemberNotice01", () => Guild.OnReqVisit(member));
                break;
            case EButtonType.EBT_Exile:
                UIManager.Instance().AskBeforeLoss(ConstString.LanFormat("UI_Guild_MemberNotice02", strPlayerName),
                    () => Guild.OnReqExile(member));
                break;
            case EButtonType.EBT_Promote:
                ChangePost(member, EGuildChangeViceMasterTitleType.CHANGE_UP_TO_VICE_MASTER, "UI_Guild_MemberNotice03");
                break;
            case EButtonType.EBT_Demotion:
                ChangePost(member, EGuildChangeViceMasterTitleType.CHANGE_DOWN_FROM_VICE_MASTER, "UI_Guild_MemberNotice04");
                break;
            case EButtonType.EBT_Abdicate:
                m_eType = EGuildChangeViceMasterTitleType.CHANGE_UP_FROM_VICE_MASTER;
                UIManager.Instance().AskBeforeLoss(ConstString.LanFormat("UI_Guild_MemberNotice05", strPlayerName),
                    () => Guild.OnReqPromote((int)m_eType, member));
                break;
        }
    }

    private void ChangePost(int member, EGuildChangeViceMasterTitleType change, string question)
    {
        m_eType = change;
        Ask(question, () => Guild.OnReqPromote((int)m_eType, member));
    }

    private void Ask(string question, UIMessageBoxConfirm.OnConfirm confirm) =>
        GuildLook.Ask(ConstString.LanFormat(question, strPlayerName), confirm);

    private void ShowVisit()
    {
        if (Guild.GetVisit() is { } visit)
        {
            m_kLabVisitDesc.text = ConstString.LanFormat("UI_GuildVisitDesc", visit.visited_name, visit.obtained_junling);
            m_kPanelVisit.SetActive(true);
            CancelCalls(nameof(HideVisit));
            CallLater(nameof(HideVisit), VisitShows);
        }
    }

    private void Befriend()
    {
        if (m_nPlayerId == 0)
        {
            SYSInfoSystem.ToastKey("UI_Guild_PickFirst");
        }
        else
        {
            SYSFriendSystem.Instance().AskForFriendship(m_nPlayerId, SYSServerSystem.Instance().GetRealServerID());
        }
    }
}
