using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The player's friends, to begin a private conversation.</summary>
public class UIChatFriendSelectPanel : Component
{
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIChatFriendItem m_kFriendItem;

    private readonly List<UIChatFriendItem> kList = [];

    private static List<FriendData>? Friends =>
        PlayerData.Instance().GetDataObject<FriendAesst>(DataTypeIndex.DTI_FriendAsset)?.kFriendAesst;

    public void SetData()
    {
        if (Friends is not [_, ..])
        {
            SYSInfoSystem.ToastKey("UI_Chat_Error01");
            return;
        }

        SYSFriendSystem.Instance().ReqFriendInfo(unchecked((int)PlayerData.Instance().GetPlayerID()), false);
        Owner.SetActive(true);
    }

    public void RefreshUI()
    {
        var friends = Friends ?? [];
        UIRows.Fill(kList, m_kFriendItem, m_kGrid.Owner, friends.Count, (row, place) => row.SetData(friends[place]));
        m_kGrid.Reposition();
    }

    public void OnClose() => Owner.SetActive(false);

    protected override void OnFirstFrame() =>
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_FriendAsset), RefreshUI);
}

/// <summary>A friend to talk to.</summary>
public class UIChatFriendItem : Component
{
    [Layout] public UIChat m_kPanelChat;
    [Layout] public UIChatFriendSelectPanel m_kFriendPanel;
    [Layout] public SceneObject m_kHeadRoot;
    [Layout] public UILabel m_kNameLabel;
    [Layout] public UILabel m_kZhanliLabel;

    private UIPlayerAvatarIcon? m_kHeadIcon;
    private FriendData? m_kData;

    public void SetData(FriendData friend)
    {
        m_kData = friend;
        m_kNameLabel.text = friend.strName ?? "";
        m_kZhanliLabel.text = SYSInfoSystem.Instance().GetZhanliTitle(friend.iZhanli);
        m_kHeadIcon = PlayerHeads.Show(m_kHeadIcon, m_kHeadRoot, friend.avatarInfo, friend.iCardID);
    }

    protected void OnTalk()
    {
        m_kPanelChat.AddChannel(SYSChat.ConversationWith(m_kData!), false);
        m_kFriendPanel.OnClose();
    }
}
