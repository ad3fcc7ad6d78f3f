using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The panel with what the places of a ranking earn.</summary>
public partial class UITopRank
{
    [Layout] public SceneObject m_kRewardBt;
    [Layout] public SceneObject m_kRewardPanel;
    [Layout] public SceneObject m_kRewardCloseBt;
    [Layout] public SceneObject m_kRewardCloseBg;
    [Layout] public UT_UIScrollView m_kRewardDragPanel;
    [Layout] public UIFierceBattleRankItem m_kFierceBattleItem;
    [Layout] public UILabel m_kTitleLabel;

    private List<FierceBattleRankRewardData>? m_kFiereceBattleList;
    private int _rewardsShown;

    public void OnShowReward(SceneObject? _)
    {
        if (Row is not { } kind)
        {
            return;
        }

        m_kRewardPanel.SetActive(true);
        m_kTitleLabel.text = kind.strRewardImg;
        if (m_kFiereceBattleList is not null && _rewardsShown == kind.nRewardType)
        {
            return;
        }

        _rewardsShown = kind.nRewardType;
        m_kFiereceBattleList = [.. CSVTopListAward.Instance().m_kItems.Values.Where(tier => tier.nAwardType == kind.nRewardType)
            .Select(static tier =>
                new FierceBattleRankRewardData
                {
                    title = PlacesOf(tier),
                    datas = SYSInfoSystem.Instance().FillMailAttachment(tier.nMailAward),
                })];
        m_kRewardDragPanel.SetSelectMode(1, null);
        m_kRewardDragPanel.SetCloneItemData(m_kFierceBattleItem.Owner, m_kFiereceBattleList);
        m_kRewardDragPanel.ResetItemsData(true);
    }

    public void OnHideReward(SceneObject? _) => m_kRewardPanel.SetActive(false);

    /// <summary>A tier begins behind the one before it.</summary>
    private static string PlacesOf(CSVTopListAward.Item tier)
    {
        var before = tier.nRank == 1 ? 0 : CSVTopListAward.Instance().GetItem(tier.id - 1)?.nRank;
        return before + 1 == tier.nRank
            ? ConstString.LanFormat("UI_Answer_Reward_Num1", tier.nRank)
            : ConstString.LanFormat("UI_Rank_Title", (before ?? 0) + 1, tier.nRank);
    }

    private void WireRewards()
    {
        UIEventListener.Get(m_kRewardBt).onClick = OnShowReward;
        UIEventListener.Get(m_kRewardCloseBt).onClick = OnHideReward;
        UIEventListener.Get(m_kRewardCloseBg).onClick = OnHideReward;
    }
}
