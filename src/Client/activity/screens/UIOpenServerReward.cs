using Engine;
using Shared;
using Widgets;
using static Client.SYSOpenServerRewardSystem;

namespace Client;

/// <summary>The goals of one of the rankings of a server's first weeks.</summary>
public class UIOpenServerReward : UIScriptBase
{
    [Layout(Optional = true)] public UILabel? m_kTitleLabel;
    [Layout(Optional = true)] public UT_UIScrollView? m_kUIDragPanel;
    [Layout(Optional = true)] public UIOpenServerRewardItem? m_kRewardItem;
    [Layout] public SceneObject m_kBtnClose;

    public int m_iCurrentTopType = (int)ERankType.ERT_OpenServerStage;

    private static SYSOpenServerRewardSystem Goals => SYSOpenServerRewardSystem.Instance();

    protected override void OnFirstFrame()
    {
        if (m_kTitleLabel != null)
        {
            m_iCurrentTopType = m_nParam1 >= 1 ? m_nParam1 : m_iCurrentTopType;
            m_kTitleLabel.text = ConstString.Lan((ERankType)m_iCurrentTopType switch
            {
                ERankType.ERT_OpenServerOccupation => "OpenServer_Title4",
                ERankType.ERT_OpenServerPower => "OpenServer_Title5",
                ERankType.ERT_OpenServerStage => "OpenServer_Title6",
                _ => "OpenServer_Title",
            });
        }

        UIEventListener.Get(m_kBtnClose).onClick = _ => OnReturn();
        this.Listen<int>(MessageName.MN_OpenServerRewardData, _ => ShowRows(true));
        Goals.RequestOpenServerRewards();
        ShowRows(false);
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_OpenServerReward_Panel);

    private void ShowRows(bool withServerData)
    {
        var known = withServerData ? Goals.GetRewardInfo(m_iCurrentTopType)?.rewardItems ?? [] : [];
        List<object> rows = [.. CSVTopListFistReward.Instance().m_kItems.Values.Where(row => row.nToptype == m_iCurrentTopType)
            .Select(row => Merge(row, known))];
        if (m_kUIDragPanel != null && m_kRewardItem != null)
        {
            m_kUIDragPanel.SetSelectMode(1, null);
            m_kUIDragPanel.SetCloneItemData(m_kRewardItem.Owner, rows);
            m_kUIDragPanel.ResetItemsData(true);
        }
    }

    private static OpenServerRewardItem Merge(CSVTopListFistReward.Item row, List<OpenServerRewardItem> known)
    {
        var goal = new OpenServerRewardItem
        {
            rewardId = row.id,
            gear = row.nGear,
            rewards = Parse(row.strReward1) is { } first ? [first] : [],
        };
        if (known.Find(item => item.rewardId == row.id) is { } told)
        {
            (goal.playerId, goal.playerName, goal.avatarId, goal.head, goal.avatarInfo) =
                (told.playerId, told.playerName, told.avatarId, told.head, told.avatarInfo);
            (goal.intparam, goal.isAchieved, goal.isClaimed, goal.hasPlayerInfo) =
                (told.intparam, told.isAchieved, told.isClaimed, told.hasPlayerInfo);
        }

        return goal;
    }
}
