using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The open rooms, or those that have invited the player, five to a page.</summary>
public class UITeamBattleList : Component
{
    public const int Max_ItemNum_EachPage = 5;

    private const int Help = 57;

    [Layout] public UITeamBattle m_kPanelBase;
    [Layout] public UITeamBattleSearch m_kPanelSearch;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnSearch;
    [Layout] public SceneObject m_kBtnLArrow;
    [Layout] public SceneObject m_kBtnRArrow;
    [Layout] public UILabel m_kLabPage;
    [Layout] public UITeamBattleListItem m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public ClipPlayer m_kAni;

    public readonly List<UITeamBattleListItem> m_kItemList = [];
    public EListType eType;
    public int m_nPageNum;
    public int m_nMaxPage;
    public SCGlobalGetAllPreparingRooms m_kTeamList = new();
    public SCGlobalGetAllInviteList m_kInviteTeamList = new();
    public int m_nErrorFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTeamBattle_OpreationError);

    public enum EListType
    {
        ELT_Invite = 0,
        ELT_All = 1,
    }

    private List<GlobalWarRoomInfo> Rooms =>
        (eType == EListType.ELT_All ? m_kTeamList.room_list : m_kInviteTeamList.room_list)?.room_list ?? [];

    public void SetData(SCGlobalGetAllPreparingRooms data)
    {
        m_kTeamList = data;
        Open(EListType.ELT_All, "UI_TeamBattle_Notice14");
        RefreshUI(m_nPageNum);
    }

    public void SetData(SCGlobalGetAllInviteList data)
    {
        m_kInviteTeamList = data;
        Open(EListType.ELT_Invite, "UI_TeamBattle_Notice15");
        RefreshUI(m_nPageNum);
    }

    public void RefreshUI(int nPageNum)
    {
        var (rooms, first) = (Rooms, (nPageNum - 1) * Max_ItemNum_EachPage);
        UIRows.Fill(m_kItemList, m_kItem, m_kGrid.Owner, Math.Clamp(rooms.Count - first, 0, Max_ItemNum_EachPage),
            (row, place) => row.SetData(rooms[first + place]));
        m_kGrid.Reposition();
        m_kLabPage.text = $"{nPageNum}/{m_nMaxPage}";
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick += _ => m_kPanelBase.OnShowBasePanel();
        UIEventListener.Get(m_kBtnHelp).onClick += static _ => TeamRooms.ShowHelp(Help);
        UIEventListener.Get(m_kBtnSearch).onClick += _ => m_kPanelSearch.Owner.SetActive(true);
        UIEventListener.Get(m_kBtnLArrow).onClick += _ => Turn(-1);
        UIEventListener.Get(m_kBtnRArrow).onClick += _ => Turn(1);
        m_kAni.Play();
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nErrorFlag, DataTypeIndex.DTI_GuildTeamBattle_OpreationError))
        {
            SYSInfoSystem.ToastKey("UI_TeamBattle_Notice13");
            if (m_nPageNum != 0)
            {
                RefreshUI(m_nPageNum);
            }
        }
    }

    private void Open(EListType type, string title)
    {
        eType = type;
        m_nMaxPage = Math.Max(1, (Rooms.Count + Max_ItemNum_EachPage - 1) / Max_ItemNum_EachPage);
        m_nPageNum = Math.Clamp(m_nPageNum, 1, m_nMaxPage);
        m_kBtnSearch.SetActive(type == EListType.ELT_All);
        m_kLabTitle.text = ConstString.Lan(title);
        Owner.SetActive(true);
    }

    private void Turn(int step)
    {
        if (step < 0 ? m_nPageNum >= 2 : m_nPageNum < m_nMaxPage)
        {
            m_nPageNum += step;
            RefreshUI(m_nPageNum);
        }
    }
}

/// <summary>An open room, and the button to join it.</summary>
public class UITeamBattleListItem : Component
{
    [Layout] public UILabel m_kLabId;
    [Layout] public UILabel m_kLabLeaderName;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UILabel m_kLabMemberCount;
    [Layout] public SceneObject m_kBtnJoin;

    public uint m_nTeamId;

    public void SetData(GlobalWarRoomInfo? data)
    {
        if (data is null || TeamRooms.Size is not (> 0 and var size))
        {
            return;
        }

        m_nTeamId = data.room_id;
        m_kLabId.text = $"{data.room_id}";
        m_kLabLeaderName.text = data.master_name ?? "";
        m_kLabZhanli.text = $"{data.avg_fighting:N0}";
        m_kLabMemberCount.text = $"{data.mem_count}/{size}";
        m_kBtnJoin.SetActive(data.mem_count < size);
        UIEventListener.Get(m_kBtnJoin).onClick = _ => SYSGuildTeamBattleSystem.Instance().OnReqJoinTeam(m_nTeamId);
        Owner.SetActive(true);
    }
}

/// <summary>Joins the room whose number the player types.</summary>
public class UITeamBattleSearch : Component
{
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public UITextInput m_kLabInput;

    protected override void OnSwitchedOn() => m_kLabInput.Focused = true;

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick += _ =>
        {
            m_kLabInput.value = "";
            Owner.SetActive(false);
        };
        UIEventListener.Get(m_kBtnConfirm).onClick += _ => Join();
        m_kLabInput.Submitted.Add(Join);
    }

    private void Join()
    {
        if (int.TryParse(m_kLabInput.value, System.Globalization.CultureInfo.InvariantCulture, out var room) && room > 0)
        {
            SYSGuildTeamBattleSystem.Instance().OnReqJoinTeam((uint)room);
        }
    }
}
