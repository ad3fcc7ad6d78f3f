using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A banner with a list of reward rows below it, or a ranking.</summary>
public partial class UICommonRewardPanel1 : Component
{
    private const float GlideStrength = 13;

    [Layout] public UIPicture m_kTexTitle;
    [Layout] public UITexCommonLoad m_kScriptTexLoad;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIDrawPanel m_kDraggable;
    [Layout] public UIDrawPanel m_kDraggableTex;
    [Layout] public SceneObject m_kColliderTex;
    [Layout] public SceneObject m_kBtParent;
    [Layout] public SceneObject m_kObjRoot;

    private readonly List<UICommonRewardItem> m_kListReward = [];
    private UICommonButtonIcon? m_kBtnJoin1;
    private UICommonButtonIcon? m_kBtnJoin2;
    private ComRewardPanelData m_kData = new();
    private ComRewardData? m_kRewardData;
    private ECommonRewardItemType m_eItemType;
    private UIComRank? m_kComRank;

    /// <summary>What can be claimed comes first, in the record too.</summary>
    public void SetData(ComRewardPanelData kData, ECommonRewardItemType eType, bool bReposition)
    {
        kData.kListReward = [.. kData.kListReward.OrderByDescending(static row => row.eState)];
        Keep(kData, eType);
        RefreshSize();
        UIRows.Fill(m_kListReward, () => UIManager.Instance().GetCommonRewardItem(m_kGrid.Owner), kData.kListReward.Count,
            (row, i) => row.SetData(kData.kListReward[i], eType));
        m_kGrid.Reposition();
        Owner.SetActive(true);
        m_kObjRoot.SetActive(true);
        m_kComRank.OrNull()?.Owner.SetActive(false);
        if (bReposition)
        {
            GlideBack(m_kDraggable);
            GlideBack(m_kDraggableTex);
            for (var i = 0; i < Math.Min(kData.kListReward.Count, m_kListReward.Count); i++)
            {
                UIMotion.RaiseRow(m_kListReward[i].Owner, i);
            }
        }
    }

    public void SetRankData(ERankType eType, ComRewardPanelData kData, ECommonRewardItemType eSizeType)
    {
        Keep(kData, eSizeType);
        var manager = UIManager.Instance();
        if (m_kComRank == null)
        {
            m_kComRank = manager.GetComRankUI(Owner);
        }

        if (m_kComRank != null)
        {
            m_kComRank.Owner.SetActive(true);
            m_kComRank.SetData(eType, default, kData.kListReward, kData.kListIntParams.FirstOrDefault());
            m_kComRank.Transform.LocalPosition = new Vector3(115, 20, 0);
            manager.SetDepth(m_kComRank.Owner, manager.GetDepth(Owner) + 1);
        }

        Owner.SetActive(true);
        RefreshSize();
        PlaceTitle(UIWidget.Pivot.Right, new Vector3(355, -250, 0));
        m_kObjRoot.SetActive(false);
    }

    public void ItemEventClick() => Call(0);

    public void ItemEventClick2() => Call(3);

    private static void GlideBack(UIDrawPanel view)
    {
        view.Owner.Get<UIScrollArea>()?.StopMoving();
        SpringPanel.Start(view.Owner, view.Transform.LocalPosition with { Y = 0 }, GlideStrength);
    }

    private void Keep(ComRewardPanelData data, ECommonRewardItemType type)
    {
        (m_kData, m_eItemType) = (data, type);
        m_kRewardData = data.kListReward.FirstOrDefault() ?? m_kRewardData;
    }

    private void Call(int first)
    {
        if (m_kRewardData is { } lead && lead.kListIntParams.Count >= first + 2)
        {
            lead.m_kEventClickButton?.Invoke(lead.kListIntParams[first], lead.kListIntParams[first + 1],
                [lead.kListIntParams.ElementAtOrDefault(first + 2)]);
        }
    }
}
