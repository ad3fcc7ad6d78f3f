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
    private ERankType? _rewardsShown;

    public void OnShowReward(SceneObject? _)
    {
        if (Row is not { } kind)
        {
            return;
        }

        m_kRewardPanel.SetActive(true);
        m_kTitleLabel.text = kind.strRewardImg;
        if (m_kFiereceBattleList is not null && _rewardsShown == m_eType)
        {
            return;
        }

        _rewardsShown = m_eType;
        var (tiers, before) = (TiersOf(kind).OrderBy(static tier => tier.Last).ToList(), 0);
        m_kFiereceBattleList = tiers.ConvertAll(tier =>
        {
            var first = before + 1;
            before = tier.Last;
            return new FierceBattleRankRewardData
            {
                title = first == tier.Last
                    ? ConstString.LanFormat("UI_Answer_Reward_Num1", first)
                    : ConstString.LanFormat("UI_Rank_Title", first, tier.Last),
                datas = SYSInfoSystem.Instance().FillMailAttachment(tier.Letter),
            };
        });
        m_kRewardDragPanel.SetSelectMode(1, null);
        m_kRewardDragPanel.SetCloneItemData(m_kFierceBattleItem.Owner, m_kFiereceBattleList);
        m_kRewardDragPanel.ResetItemsData(true);
    }

    public void OnHideReward(SceneObject? _) => m_kRewardPanel.SetActive(false);

    /// <summary>
    /// The last place of each tier, and the letter that it gets. The bandits and the Speed Trial have tables of their own.
    /// </summary>
    private static IEnumerable<(int Last, int Letter)> TiersOf(CSVTopList.Item kind) => (ERankType)kind.id switch
    {
        ERankType.ERT_Bandit =>
            CSVBanditRankReward.Instance().m_kItems.Values.Select(static tier => (tier.nRank, tier.nRewardMail)),
        ERankType.ERT_SpeedLevel => CSVMasterLevelConf.Instance().m_kItems.Values.Take(1)
            .SelectMany(static season => new[] { (1, season.nChampionMail), (season.nRewardCount, season.nRewardMail) }),
        _ => CSVTopListAward.Instance().m_kItems.Values.Where(tier => tier.nAwardType == kind.nRewardType)
            .Select(static tier => (tier.nRank, tier.nMailAward)),
    };

    private void WireRewards()
    {
        UIEventListener.Get(m_kRewardBt).onClick = OnShowReward;
        UIEventListener.Get(m_kRewardCloseBt).onClick = OnHideReward;
        UIEventListener.Get(m_kRewardCloseBg).onClick = OnHideReward;
    }
}
