using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The way into the war between the servers: look for opponents alone, join a room or found one.</summary>
public class UITeamBattle : Component
{
    private const int Help = 56;

    [Layout] public SceneObject m_kPanelBase;
    [Layout] public UITeamBattleList m_kPanelList;
    [Layout] public UITeamBattleTeamInfo m_kPanelInfo;
    [Layout] public SceneObject m_kBtnApply;
    [Layout] public UIPicture m_kTexApply;
    [Layout] public SceneObject m_kBtnJoin;
    [Layout] public UIPicture m_kTexJoin;
    [Layout] public SceneObject m_kBtnCreate;
    [Layout] public UIPicture m_kTexCreate;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnList;
    [Layout] public SceneObject m_kPrompt;
    [Layout] public SceneObject m_kBg;

    public int m_nInviteListFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTeamBattle_MyInviteList);
    public int m_nTeamInfoFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTeamBattle_TeamInfo);
    public int m_nTeamListFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTeamBattle_List);

    private static SYSGuildTeamBattleSystem Teams => SYSGuildTeamBattleSystem.Instance();

    /// <summary>Ends the window, whatever page it shows.</summary>
    public void Close()
    {
        UIManager.Instance().CloseTeamBattleUI();
        Scenes.Destroy(Owner);
    }

    public void OnShowBasePanel() => ShowPage(m_kPanelBase);

    protected override void OnFirstFrame()
    {
        RenderUtility.LoadUITextureColored(m_kTexApply, "UI/_Word/icon_TeamBattle_Mode01", true);
        RenderUtility.LoadUITextureColored(m_kTexJoin, "UI/_Word/icon_TeamBattle_Mode03", true);
        RenderUtility.LoadUITextureColored(m_kTexCreate, "UI/_Word/icon_TeamBattle_Mode02", true);
        ShowPage(null);
        UIEventListener.Get(m_kBtnApply).onClick += static _ => TeamRooms.Ask("UI_TeamBattle_Notice02", Teams.OnReqApply);
        UIEventListener.Get(m_kBtnJoin).onClick += static _ => Teams.OnReqTeamList();
        UIEventListener.Get(m_kBtnCreate).onClick += static _ => TeamRooms.Ask("UI_TeamBattle_Notice01", Teams.OnReqCreateTeam);
        UIEventListener.Get(m_kBtnClose).onClick += _ => Close();
        UIEventListener.Get(m_kBtnHelp).onClick += static _ => TeamRooms.ShowHelp(Help);
        UIEventListener.Get(m_kBtnList).onClick += _ => ShowInvitations();
        Teams.OnReqTeamBattleWarInfo();
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nInviteListFlag, DataTypeIndex.DTI_GuildTeamBattle_MyInviteList))
        {
            var invited = Teams.GetMyInviteList()?.room_list?.room_list is { Count: > 0 };
            m_kBtnList.SetActive(invited);
            m_kPrompt.SetActive(invited);
        }

        if (PlayerData.Moved(ref m_nTeamListFlag, DataTypeIndex.DTI_GuildTeamBattle_List))
        {
            if (Teams.GetTeamList() is not { } rooms)
            {
                return;
            }

            ShowPage(null);
            m_kPanelList.SetData(rooms);
        }

        if (PlayerData.Moved(ref m_nTeamInfoFlag, DataTypeIndex.DTI_GuildTeamBattle_TeamInfo) && Teams.GetTeamInfo() is { } room)
        {
            Follow(room);
        }
    }

    protected override void OnDestroyed() => UIManager.Instance().CloseTeamBattleUI();

    private void Follow(velmorprotocol.SCNotifyGlobalRoomInfo room)
    {
        switch (Teams.GetTeamInfoState())
        {
            case ERoomState.ERS_NoTeam:
                ShowPage(m_kPanelBase);
                m_kBg.SetActive(true);
                Teams.OnReqMyInviteList();
                break;
            case ERoomState.ERS_TeamReady:
                ShowPage(null);
                m_kPanelInfo.SetData(room);
                m_kBg.SetActive(true);
                break;
            case ERoomState.ERS_TeamJoin:
                ShowPage(null);
                UITeamBattleWaitTime.Open(room.start_match_time, UITeamBattleWaitTime.ENoticeType.ENT_Waiting);
                Close();
                break;
            case ERoomState.ERS_TeamFight:
                TeamRooms.EnterWar();
                break;
        }
    }

    private void ShowInvitations()
    {
        if (Teams.GetMyInviteList() is { room_list.room_list: not null } invitations)
        {
            ShowPage(null);
            m_kPanelList.SetData(invitations);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_TeamBattle_Notice17");
        }
    }

    private void ShowPage(SceneObject? page)
    {
        foreach (var other in new[] { m_kPanelBase, m_kPanelList.Owner, m_kPanelInfo.Owner })
        {
            other.SetActive(other == page);
        }
    }
}

/// <summary>Marks the page with the ways into the war.</summary>
public class UITeamBattleInfo : Component
{
}
