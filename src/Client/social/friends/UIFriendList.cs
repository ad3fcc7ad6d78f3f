using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Friends to be invited, several at once. The chosen ones are sent up by "InviteFriend".</summary>
public class UIFriendList : Component
{
    [Layout] public UITeamBattleFriendItem m_kItem;
    [Layout] public UIGridBox m_kGrid;

    public readonly List<UITeamBattleFriendItem> kFriendList = [];
    public readonly List<int> kListSelectFriend = [];

    public void SetData(List<FriendData>? kList)
    {
        m_kItem.Owner.SetActive(false);
        if (kList is not null)
        {
            UIRows.Fill(kFriendList, m_kItem, m_kGrid.Owner, kList.Count, (row, place) => row.SetData(kList[place]));
            m_kGrid.Reposition();
            Owner.SetActive(true);
        }
    }

    public void SelectFriend(int nId)
    {
        if (!kListSelectFriend.Remove(nId))
        {
            kListSelectFriend.Add(nId);
        }

        kFriendList.ForEach(row => row.SetSelect(kListSelectFriend.Contains(row.GetFriendID())));
    }

    public void OnConfirm()
    {
        if (kListSelectFriend.Count == 0)
        {
            SYSInfoSystem.ToastKey("UI_Friend_SelectOneFriend");
            return;
        }

        Owner.SendUp("InviteFriend", kListSelectFriend);
        OnClose();
    }

    public void OnClose()
    {
        UIManager.Instance().OnCloseFriendList();
        Scenes.Destroy(Owner);
    }
}
