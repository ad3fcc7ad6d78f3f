using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A place in the player's own team.</summary>
public class UIWorldCupCreateTeamMemberItem : Component
{
    private const int MAX_WARRIORS_COUNT = 5;

    private static readonly Vector3 _headPlace = new(0, 30, 0);
    private static readonly Vector3 _portraitScale = new(0.55f, 0.55f, 1);

    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabZhanli;

    /// <summary>Until there is a portrait.</summary>
    [Layout] public SceneObject m_kTexPlayer;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kObjPlayer;
    [Layout] public SceneObject m_kObjNone;

    public UIPlayerAvatarIcon? m_kHeadIcon;
    public List<UIPortraitById> m_kHeadList = [];
    public CompetitorTeamMember? m_kMemberData;

    public void SetData(CompetitorTeamMember? member)
    {
        m_kMemberData = member;
        var isTaken = member is { playerID: > 0 };
        m_kObjNone.SetActive(!isTaken);
        m_kObjPlayer.SetActive(isTaken);
        if (!isTaken)
        {
            return;
        }

        m_kLabName.text = member!.playerName ?? "";
        m_kLabZhanli.text = ConstString.Before("PowerWithColon", member.zhanli, "[fed655]");
        ShowPlayerAvatarIcon();
        ShowWarriors(member);
    }

    public void ShowPlayerAvatarIcon()
    {
        var avatars = SYSPlayerAvatarIconSystem.Instance();
        if (m_kHeadIcon == null && UIManager.Instance().GetPlayerAvatarIcon(m_kObjPlayer) is { } made)
        {
            (made.Transform.LocalPosition, m_kHeadIcon) = (_headPlace, made);
            made.Owner.SetActive(true);
            m_kTexPlayer.SetActive(false);
        }

        if (m_kMemberData is { } member)
        {
            m_kHeadIcon.OrNull()?.SetData(avatars.ValidSelfAvatar(member.avatarInfo)
                ? member.avatarInfo : avatars.GetDefultAvatar(member.avatarID, (int)EAvatarIconType.EAIT_CARD));
        }
    }

    private void ShowWarriors(CompetitorTeamMember member)
    {
        while (m_kHeadList.Count < MAX_WARRIORS_COUNT)
        {
            var portrait = UICardFactory.PortraitIn(m_kGrid.Owner);
            portrait.Transform.LocalScale = _portraitScale;
            m_kHeadList.Add(portrait);
        }

        m_kGrid.Reposition();

        // Also those that another member's longer list has left here.
        foreach (var (place, portrait) in m_kHeadList.Index())
        {
            var card = member.cardCsvList?.ElementAtOrDefault(place) ?? 0;
            portrait.Owner.SetActive(card > 0);
            if (card > 0)
            {
                portrait.SetId(card, 0, null, member.cardSkinList?.ElementAtOrDefault(place) ?? 0);
            }
        }
    }
}
