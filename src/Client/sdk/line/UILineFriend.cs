using Engine;
using Widgets;

namespace Client;

/// <summary>The player's friends on the Line platform: those who play, and those who can be invited.</summary>
public class UILineFriend : UIScriptBase
{
    private const int Unseen = -1;

    [Layout] public UT_UIScrollView m_kUIDragFriend;
    [Layout] public UT_UIScrollView m_kUIDragInvite;
    [Layout] public UIKakaoRankingItem m_kFriendItem;
    [Layout] public UIKakaoFriendFiller m_kInviteItem;
    [Layout] public CP_ButtonControl m_kBtnFriend;
    [Layout] public CP_ButtonControl m_kBtnInvite;
    [Layout] public SceneObject m_kPanelFriend;
    [Layout] public SceneObject m_kPanelInvite;
    [Layout] public UILabel m_kFriendCount;
    [Layout] public UILabel m_kReceiveCount;
    [Layout] public UILabel m_kInviteCount;
    [Layout] public SceneObject m_kClose;

    private readonly List<UIKakaoRankingItem.UIData> m_kFriendDataList = [];
    private readonly List<UIKakaoFriendFiller.UIData> m_kInviteDataList = [];
    private int m_nFriendDirty = Unseen;
    private int m_nInviteDirty = Unseen;
    private int m_nFriendInitDirty = Unseen;
    private int m_nInviteInitDirty = Unseen;

    private static SYSFriendSystem_Line Line => SYSFriendSystem_Line.Instance();

    public void RefreshFriendInfo()
    {
        if (Moved(ref m_nFriendDirty, Line.GetFriendInfoDirty()))
        {
            var friends = Line.GetFriend();
            m_kFriendCount.text =
                $"{ConstString.Lan("FriendCountWithoutParam")}{ConstString.Lan("Colon")}{friends.friends.Count}";
            m_kReceiveCount.text = ConstString.LanFormat("DayReceiveCount", friends.day_received_num,
                friends.day_total_receive_num);
        }
    }

    public void RefreshInviteInfo()
    {
        if (Moved(ref m_nInviteDirty, Line.GetInviteInfoDirty()))
        {
            m_kInviteCount.text =
                $"{ConstString.Lan("InviteFriendCountWithoutParam")}{ConstString.Lan("Colon")}{Line.GetInvite().friends.Count}";
        }
    }

    public void RefreshFriend()
    {
        if (Moved(ref m_nFriendInitDirty, Line.GetFriendInitDirty()))
        {
            m_kFriendDataList.Clear();
            m_kFriendDataList.AddRange(Line.GetFriend().friends.Values.Select(static friend => new UIKakaoRankingItem.UIData
            {
                account = friend.line_id,
                name = friend.line_name,
                headurl = friend.line_profile_url,
                sameserver = true,
                sendcd = friend.send_cooldown,
                times = friend.receive_cooldown,
            }));
            Hand(m_kUIDragFriend, m_kFriendItem, m_kFriendDataList);
        }
    }

    public void RefreshInvite()
    {
        if (Moved(ref m_nInviteInitDirty, Line.GetInviteInitDirty()))
        {
            m_kInviteDataList.Clear();
            m_kInviteDataList.AddRange(Line.GetInvite().friends.Values.Select(static friend => new UIKakaoFriendFiller.UIData
            {
                account = friend.line_id,
                name = friend.line_name,
                headUrl = friend.line_profile_url,
                cdTime = friend.invite_cooldown,
            }));
            Hand(m_kUIDragInvite, m_kInviteItem, m_kInviteDataList);
        }
    }

    public void OnTabClick(SceneObject go)
    {
        Show(m_kBtnInvite, m_kPanelInvite, go == m_kBtnInvite.Owner);
        Show(m_kBtnFriend, m_kPanelFriend, go == m_kBtnFriend.Owner);
    }

    public void OnClose(SceneObject go) => OnReturn();

    /// <summary>The back key.</summary>
    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Line);

    protected override void OnFirstFrame()
    {
        Refresh();
        m_kPanelInvite.SetActive(false);
        m_kPanelFriend.SetActive(true);
        UIEventListener.Get(m_kBtnFriend.Owner).onClick += OnTabClick;
        UIEventListener.Get(m_kBtnInvite.Owner).onClick += OnTabClick;
        UIEventListener.Get(m_kClose).onClick += OnClose;
    }

    protected override void OnEveryFrame() => Refresh();

    private static bool Moved(ref int seen, int counter)
    {
        var moved = seen != counter;
        seen = counter;
        return moved;
    }

    private static void Show(CP_ButtonControl tab, SceneObject page, bool shown)
    {
        tab.SetBgActive(shown);
        page.SetActive(shown);
    }

    // A list that has its rows already takes the new data in them.
    private static void Hand(UT_UIScrollView list, Component row, System.Collections.IList data)
    {
        list.SetCloneItemData(row.Owner, data);
        list.ResetItemsData(true);
    }

    private void Refresh()
    {
        RefreshFriendInfo();
        RefreshInviteInfo();
        RefreshFriend();
        RefreshInvite();
    }
}
