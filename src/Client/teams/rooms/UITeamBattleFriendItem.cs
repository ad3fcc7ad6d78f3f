using System.Numerics;
using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A friend who can be invited to a team.</summary>
public class UITeamBattleFriendItem : Component
{
    private const float HeadScale = 0.8f;

    private static readonly Vector3 _headPlace = new(-123, 0, 0);

    [Layout] public UIFriendList m_kPanelFriend;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UISprite m_kSprBg;

    private UIPlayerAvatarIcon? m_kHeadIcon;
    private int m_nPlayerId = -1;

    public void SetData(FriendData? data)
    {
        if (data is null)
        {
            return;
        }

        m_kLabName.text = data.strName ?? "";
        m_kLabZhanli.text = ConstString.Before("UI_Friend_ZhanliLv", data.iZhanli);
        m_kHeadIcon = PlayerHeads.Show(m_kHeadIcon, Owner, data.avatarInfo, data.iCardID).PlaceAt(_headPlace, HeadScale);
        m_nPlayerId = data.iPlayerID;
        Owner.SetActive(true);
    }

    public int GetFriendID() => m_nPlayerId;

    public void SetSelect(bool flag) => m_kSprBg.Sprite = flag ? "friend_btm_bg_03" : "friend_btm_bg_04";

    protected void OnClick() => m_kPanelFriend.SelectFriend(m_nPlayerId);
}
