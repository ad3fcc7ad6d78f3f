using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.EFriendListType;

namespace Client;

/// <summary>Where the parts of a row stand, and what only some lists show.</summary>
public partial class UIFriendItem
{
    /// <param name="Buttons">As many as have a place of their own.</param>
    private sealed record Places(
        Vector2 Frame, Vector2 Head, Vector2 Name, Vector2 Power, Vector2 Card, params Vector2[] Buttons);

    private static readonly Dictionary<EFriendListType, Places> _places = new()
    {
        [EFLT_AllFriend] = new(new(710, 105), new(-285, -4), new(-225, 25), new(-225, -5), new(-225, -27), new(315, -17), new(245, -17), new(175, -17)),
        [EFLT_RemotePlayer] = new(new(380, 105), new(-120, -4), new(-65, 25), new(-65, -5), new(-65, -25), new Vector2(150, 0)),
        [EFLT_ReqFriend] = new(new(330, 105), new(-110, -4), new(-52, 25), new(-52, -25), new(-40, -31), new(125, -25), new(65, -25)),
        [EFLT_AllyPlayer] = new(new(755, 105), new(-300, -4), new(-230, 20), new(-230, -20), new(-50, 30)),
    };

    private static readonly Vector2 _loginTime = new(340, 25), _loginTimeOfRemote = new(195, -30);
    private static readonly Vector2 _server = new(-15, 25), _id = new(-15, 5), _belowId = new(-15, -27);

    // The words of this language are longer.
    private static readonly (Vector2 Place, int Size) _skill = (new(-50, -10), 20), _skillInJapanese = (new(-50, 0), 16);

    private UILabel[] Labels =>
        [m_kLabLoginTime, m_kLabName, m_kLabCardName, m_kLabPlayerID, m_kLabZhanli, m_kLabGuildName, m_kLabGuildNameStatic];

    private static void Put(Component part, Vector2 place) =>
        part.Transform.LocalPosition = new Vector3(place, part.Transform.LocalPosition.Z);

    private void LayOut(FriendData player)
    {
        var type = m_kPanelMain.m_eType;
        Put(m_kLabLoginTime, _loginTime);
        if (_places.TryGetValue(type, out var places))
        {
            SetPicSize(m_kSpriteFrame, places.Frame);
            m_kHeadRoot.Transform.LocalPosition = new Vector3(places.Head, 0);
            Put(m_kLabName, places.Name);
            Put(m_kLabZhanli, places.Power);
            Put(m_kLabCardName, places.Card);
            foreach (var (button, place) in m_kTexButtons.Zip(places.Buttons))
            {
                Put(button, place);
            }
        }

        m_kLabTitle.Owner.SetActive(type == EFLT_RemotePlayer);
        m_kLabGuildNameStatic.Owner.SetActive(type is EFLT_AllFriend or EFLT_OnLineFriend);
        switch (type)
        {
            case EFLT_AllFriend:
                ShowFriend(player);
                break;
            case EFLT_RemotePlayer:
                (m_kLabPlayerID.text, m_kLabLoginTime.text) = ("", "");
                Put(m_kLabLoginTime, _loginTimeOfRemote);
                m_kLabTitle.text = SYSFriendSystem.Instance().GetRemotePlayerTitle(player);
                if (SYSFriendSystem.Instance().IsFriend(player.iPlayerID)
                    || m_kPanelMain.GetAddFriendList().Contains(player.iPlayerID))
                {
                    m_kTexButtons[0].Owner.SetActive(false);
                }

                break;
            case EFLT_ReqFriend:
                (m_kLabPlayerID.text, m_kLabLoginTime.text, m_kLabCardName.text) = ("", "", "");
                Array.ForEach(m_kTexButtons, static button => button.Owner.GetOrAdd<SingleClick>());
                break;
            case EFLT_AllyPlayer:
                (m_kLabPlayerID.text, m_kLabLoginTime.text) = ("", "");
                ShowAlly(player);
                break;
        }
    }

    private void ShowFriend(FriendData friend)
    {
        var isHere = friend.bOnLine >= 1;
        Put(m_kLabPlayerID, _server);
        Put(m_kLabGuildNameStatic, _id);
        Put(m_kLabGuildName, _belowId);
        m_kLabButton3Content.text = $"{friend.iReciveGiftCount}/{SYSFriendSystem.Max_Get_Gift_Count}";
        m_kLabLoginTime.text = friend.LastSeen;
        Array.ForEach(Labels, label => label.color = isHere ? Color.White : colorGray);
        UIManager.Instance().SetGray(m_kHeadIcon.OrNull()?.Owner, !isHere);
        m_kBtnDetail.SetActive(isHere);
    }

    private void ShowAlly(FriendData lender)
    {
        m_kBtnDetail.SetActive(false);
        if (lender.iCardID != 0)
        {
            // A later form's name is long, and this line has as much room as that of his skill.
            m_kLabCardName.width = m_kLabGuildName.width;
            m_kLabCardName.text = ConstString.LanFormat(
                "UI_Store_Notice05", ConstString.Lan("UI_Title_Friend06"),
                SYSCardSystem.Instance().GetCardNameByCSVId(lender.iCardID));
        }

        if (CSVSkill.Instance().GetItem(lender.iSkill) is not { } skill)
        {
            SYSInfoSystem.Instance().ShowDebugInfo($"error skilld id = {lender.iSkill}");
            return;
        }

        var (place, size) = CardLook.Language == ELanguage.ja ? _skillInJapanese : _skill;
        Put(m_kLabGuildName, place);
        m_kLabGuildName.fontSize = size;
        m_kLabGuildName.text = ConstString.LanFormat("UI_Store_Notice05", skill.strName, skill.strBrife);
        m_kBtnBase.SetActive(true);
    }
}
