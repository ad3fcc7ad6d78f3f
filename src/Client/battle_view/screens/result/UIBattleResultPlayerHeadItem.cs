using System.Numerics;
using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>One player of a team after its battle; a stranger can be asked to be a friend.</summary>
public class UIBattleResultPlayerHeadItem : Component
{
    private const float AvatarScale = 0.9f;

    private static readonly string[] _seats = ["UI_GeneralTeam_Tip14", "UI_GeneralTeam_Tip15", "UI_GeneralTeam_Tip16"];

    [Layout] public UILabel m_kLable;
    [Layout] public SceneObject m_kTexAdd;

    private UIPlayerAvatarIcon? m_kHeadIcon;
    private TeamMember? m_kTeamMember;

    public int Seat => m_kTeamMember?.iPos ?? 0;

    public static bool IsPlayer(TeamMember member) => member.kPlayerBase?.iPlayerId == PlayerData.Instance().GetPlayerID();

    public void SetData(TeamMember member)
    {
        m_kTeamMember = member;
        ShowPlayerAvatarIcon(member.kPlayerBase?.avatarInfo);
        m_kLable.text = _seats.ElementAtOrDefault(member.iPos) is { } seat ? ConstString.Lan(seat) : "";
        m_kTexAdd.SetActive(member.kPlayerBase?.strName is not null && !IsPlayer(member));
    }

    public void ShowPlayerAvatarIcon(SelfAvatar? avatar)
    {
        m_kHeadIcon = m_kHeadIcon.OrNull() ?? UIManager.Instance().GetPlayerAvatarIcon(Owner);
        if (m_kHeadIcon.OrNull() is { } icon)
        {
            icon.Transform.LocalScale = new Vector3(AvatarScale, AvatarScale, 1);
            icon.Owner.SetActive(true);
            icon.SetData(avatar);
            icon.EnableCollider(false);
        }
    }

    public void OnAdd(SceneObject? go)
    {
        if (m_kTeamMember?.kPlayerBase is not { } mate)
        {
            return;
        }

        if (SYSFriendSystem.Instance().CheckFriend(mate.iPlayerId) is { Length: > 0 } why)
        {
            SYSInfoSystem.Toast(why);
            return;
        }

        UIManager.Instance().ShowConfirmAskUI(
            ConstString.LanFormat("UI_GeneralTeam_Tip24", mate.strName),
            () => SYSFriendSystem.Instance().ReqAddByFriendID(mate.iPlayerId, mate.iServerId),
            UIManager.Instance().OnCloseConfirmAskUI);
    }
}
