using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// The pictures of a row: a player, a team or a guild, and what the place earns.
/// They are made when a row first needs them.
/// </summary>
public partial class UITopRankItem
{
    private const float HeadScale = 0.5f;
    private const int TipOfReward = 1;

    private static readonly Vector3 _headPlace = new(-244, 0, 0), _nextHead = new(77, 0, 0), _guildPlace = _headPlace,
        _rewardPlace = new(250, 0, 0);

    [Layout] public UIGridBox m_kRewardGrid;

    public bool m_bShowHead = true;
    public bool m_bShowRewardsGrid;
    public bool m_bShowTeamHead;
    public bool m_bShowRewards;
    public bool m_bShowGuildIcon;

    public readonly List<UIPlayerAvatarIcon> m_kHeadIconList = [];
    public readonly List<UIResIcon> m_kResIconList = [];
    private UIGuildIcon? m_kGuildIcon;
    private UIPlayerAvatarIcon? m_kHeadIcon;
    private UIResIcon? m_kResIcon;

    public void ShowPlayerAvatarIcon()
    {
        if (m_bShowHead)
        {
            m_kHeadIcon = PlayerHeads.Show(m_kHeadIcon, Owner, m_kData.avatarInfo, m_kData.head).PlaceAt(_headPlace, HeadScale);
            m_kHeadIcon.OrNull()?.EnableCollider(false);
        }

        m_kHeadIcon.OrNull()?.Owner.SetActive(m_bShowHead);
    }

    public void ShowGuildIcon()
    {
        if (m_bShowGuildIcon && m_kData.rewardList is [var emblem, ..])
        {
            m_kGuildIcon = m_kGuildIcon.OrNull() ?? SYSGuild.Instance().GetGuildIcon().PlaceUnder(m_kObjMain, _guildPlace, 0.4f);
            m_kGuildIcon.OrNull()?.SetData((uint)emblem.nType, (uint)emblem.nCount, true);
        }

        m_kGuildIcon.OrNull()?.Owner.SetActive(m_bShowGuildIcon);
    }

    public void ShowTeamPlayersAvatarIcon(List<GlobalPlayer> kTeam) =>
        UIRows.Fill(m_kHeadIconList, () => UIManager.Instance().GetPlayerAvatarIcon(Owner), m_bShowTeamHead ? kTeam.Count : 0,
            (icon, place) =>
            {
                PlayerHeads.Show(icon, Owner, kTeam[place].avatarInfo, m_kData.head)
                    .PlaceAt(_headPlace + (place * _nextHead), HeadScale);
                icon.EnableCollider(false);
            });

    /// <summary>Only where it is a single one: several need the grid, or a window of their own.</summary>
    public void ShowReward()
    {
        var isShown = m_bShowRewards && m_kData.eType != ERankType.ERT_Guild && m_kData.rewardList is [_];
        if (isShown)
        {
            var reward = m_kData.rewardList![0];
            m_kResIcon = m_kResIcon.OrNull() ?? SYSInfoSystem.Instance().GetResIcon().PlaceUnder(m_kObjMain, _rewardPlace, 0.65f);
            m_kResIcon.OrNull()?.SetResData(SYSInfoSystem.Instance().SetNewResData((ERewardType)reward.nType, reward.nParam1, 0,
                reward.nCount));
            m_kResIcon.OrNull()?.SetTip(TipOfReward, ETipPosititon.ETC_Zero);
        }

        m_kResIcon.OrNull()?.Owner.SetActive(isShown);
    }

    public void ShowRewardsGrid()
    {
        m_kRewardGrid.Owner.SetActive(m_bShowRewardsGrid);
        var rewards = m_bShowRewardsGrid ? m_kData.rewardList ?? [] : [];
        UIRows.Fill(m_kResIconList, () => SYSInfoSystem.Instance().GetResIcon().PlaceUnder(m_kRewardGrid.Owner), rewards.Count,
            (icon, place) =>
                icon.SetResData(SYSInfoSystem.Instance().FillResData(rewards[place].nType, rewards[place].nParam1,
                    rewards[place].nCount)));
        m_kRewardGrid.Reposition();
    }
}
