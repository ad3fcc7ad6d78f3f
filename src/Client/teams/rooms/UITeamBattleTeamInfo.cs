using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The player's room before the war: who has come, and what the master may do about it.</summary>
public class UITeamBattleTeamInfo : Component
{
    // Masters stand above everybody, the others by their power.
    private const uint TitleWeight = 10_000_000;

    private const int Help = 58;
    private const int ChatDepth = 5;

    [Layout] public UITeamBattle m_kBasePanel;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnReturn;
    [Layout] public SceneObject m_kBtnChat;
    [Layout] public UILabel m_kLabTeamCount;
    [Layout] public SceneObject m_kBtnJoin;
    [Layout] public SceneObject m_kBtnInvite;
    [Layout] public SceneObject m_kBtnQuit;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UITeamBattleTeamInfoItem m_kItem;

    public readonly List<UITeamBattleTeamInfoItem> m_kItemList = [];
    public uint m_nTeamLeaderId;
    public EMemberState eState;
    public int m_nTeamInfoFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTeamBattle_TeamInfo);
    public int m_nLeaveFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTeamBattle_LeaveTeam);
    public int m_nFriendFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTeamBattleInviteFriend);

    /// <summary>Whose details were asked for last.</summary>
    public uint m_nPlayerId;

    public enum EMemberState
    {
        EMS_Normal = 0,
        EMS_Master = 1,
    }

    private static SYSGuildTeamBattleSystem Teams => SYSGuildTeamBattleSystem.Instance();

    public uint GetMasterID() => m_nTeamLeaderId;

    public EMemberState GetMasterState() => eState;

    /// <summary>The friends that were chosen from the list.</summary>
    public void InviteFriend(List<int> list) => Teams.OnReqInviteMember(list);

    public void SetData(SCNotifyGlobalRoomInfo? data)
    {
        if (data is null || TeamRooms.Size is not (> 0 and var size))
        {
            return;
        }

        var members = data.player_list?.member_list ?? [];
        members.Sort(static (one, other) => Rank(other).CompareTo(Rank(one)));
        m_nTeamLeaderId = data.master_id;
        eState = PlayerData.Instance().GetPlayerID() == data.master_id ? EMemberState.EMS_Master : EMemberState.EMS_Normal;
        m_kLabTeamCount.text = ConstString.LanFormat("UI_TeamBattle_MemberCount", members.Count, size);
        m_kLabTitle.text = ConstString.LanFormat("UI_TeamBattle_Notice12", data.room_id);
        m_kBtnJoin.SetActive(eState == EMemberState.EMS_Master);
        m_kBtnInvite.SetActive(eState == EMemberState.EMS_Master);
        m_kBtnQuit.SetActive(true);
        UIRows.Fill(m_kItemList, m_kItem, m_kGrid.Owner, members.Count, (row, place) => row.SetData(members[place]));
        m_kGrid.Reposition();
        Owner.SetActive(true);
    }

    public void OnReqDetail(uint nId)
    {
        m_nPlayerId = nId;
        SYSRemotePlayerSystem.Instance().ReqRemotePlayerDetailedInfo(nId);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_REMOTEPLAYER_DETAILEDINFO, 0.1f, 3);
    }

    /// <summary>Shows a player over the room.</summary>
    public void ShowPlayer(uint id)
    {
        if (UIManager.Instance().ShowUI(FULLSCREENUI.UI_CHAR_INFO, false, (int)id, 0, null, null) is { } page)
        {
            page.Transform.SetParent(m_kBasePanel.Transform, false);
        }
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnReturn).onClick += _ => m_kBasePanel.Close();
        UIEventListener.Get(m_kBtnQuit).onClick += static _ => TeamRooms.Ask("UI_TeamBattle_Notice03", Teams.OnReqLeaveTeam);
        UIEventListener.Get(m_kBtnInvite).onClick += static _ => Teams.OnReqFriendList();
        UIEventListener.Get(m_kBtnJoin).onClick += static _ => TeamRooms.Ask("UI_TeamBattle_Notice02", Teams.OnReqApply);
        UIEventListener.Get(m_kBtnChat).onClick += static _ => Chat();
        UIEventListener.Get(m_kBtnHelp).onClick += static _ => TeamRooms.ShowHelp(Help);
        this.Listen<uint>(MessageName.MN_Rec_RemotePlayerInfo, id =>
        {
            if (id != 0 && !UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_CHAR_INFO, true))
            {
                ShowPlayer(id);
            }
        });
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nTeamInfoFlag, DataTypeIndex.DTI_GuildTeamBattle_TeamInfo))
        {
            SetData(Teams.GetTeamInfo());
        }

        if (PlayerData.Moved(ref m_nLeaveFlag, DataTypeIndex.DTI_GuildTeamBattle_LeaveTeam))
        {
            SYSInfoSystem.ToastKey("UI_TeamBattle_Notice04");
            m_kBasePanel.Close();
        }

        if (PlayerData.Moved(ref m_nFriendFlag, DataTypeIndex.DTI_GuildTeamBattleInviteFriend))
        {
            ShowFriends();
        }
    }

    private static uint Rank(GlobalWarRoomMemberInfo member) => unchecked((member.title * TitleWeight) + member.fighting);

    private static void Chat()
    {
        var chat = UIManager.Instance().ShowUI(FULLSCREENUI.UI_CHAT, false, 0, 0, null, null);
        UIManager.Instance().SetDepth(chat, ChatDepth);
        chat?.Get<UIChat>()?.SetDefaultChannel(EChatMsgType.CMT_Team, null);
    }

    private void ShowFriends()
    {
        if (Teams.GetFriendList()?.friend_list is not { Count: > 0 } friends)
        {
            SYSInfoSystem.ToastKey("NoOnlineFriend");
        }
        else if (UIManager.Instance().ShowFriendList() is { } list)
        {
            list.Transform.SetParent(Transform, false);
            list.Transform.LocalScale = System.Numerics.Vector3.One;
            list.Get<UIFriendList>()!.SetData(friends);
        }
    }
}

/// <summary>Somebody in the room.</summary>
public class UITeamBattleTeamInfoItem : Component
{
    private const string Own = "[fedc6f]";
    private const string Other = "[FFFFFF]";

    [Layout] public UITeamBattleTeamInfo m_kPanelInfo;
    [Layout] public SceneObject m_kLeaderIcon;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public SceneObject m_kBtnDeliver;
    [Layout] public SceneObject m_kBtnPick;
    [Layout] public SceneObject m_kBtnCheckInfo;

    public UITeamBattleTeamInfo.EMemberState eState;
    public GlobalWarRoomMemberInfo? m_kData;

    public void SetData(GlobalWarRoomMemberInfo data)
    {
        (m_kData, eState) = (data, m_kPanelInfo.GetMasterState());
        var isLeader = data.player_id == m_kPanelInfo.GetMasterID();
        var mayRule = eState == UITeamBattleTeamInfo.EMemberState.EMS_Master && !isLeader;
        var colour = data.player_id == PlayerData.Instance().GetPlayerID() ? Own : Other;
        m_kLeaderIcon.SetActive(isLeader);
        m_kBtnDeliver.SetActive(mayRule);
        m_kBtnPick.SetActive(mayRule);
        m_kBtnCheckInfo.SetActive(true);
        m_kLabName.text = colour + data.name;
        m_kLabZhanli.text = $"{colour}{data.fighting:N0}";
        Owner.SetActive(true);
    }

    protected override void OnCreated()
    {
        foreach (var button in new[] { m_kBtnDeliver, m_kBtnPick, m_kBtnCheckInfo })
        {
            UIEventListener.Get(button).onClick = OnClickButton;
        }
    }

    private void OnClickButton(SceneObject button)
    {
        if (m_kData is not { } member)
        {
            return;
        }

        var teams = SYSGuildTeamBattleSystem.Instance();
        if (button == m_kBtnDeliver)
        {
            TeamRooms.AskText(ConstString.LanFormat("UI_TeamBattle_Notice11", member.name),
                () => teams.OnReqDeliverMaster((int)member.player_id));
        }
        else if (button == m_kBtnPick)
        {
            TeamRooms.AskText(ConstString.LanFormat("UI_TeamBattle_Notice10", member.name),
                () => teams.OnReqPickMember((int)member.player_id));
        }
        else if (member.player_id == PlayerData.Instance().GetPlayerID())
        {
            m_kPanelInfo.ShowPlayer(member.player_id);
        }
        else
        {
            m_kPanelInfo.OnReqDetail(member.player_id);
        }
    }
}
