using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The numbered buttons at the edge of the formation screen that switch between the troop plans.</summary>
public class UIChangePlan : Component
{
    private const float RowHeight = 70;
    private const float FarthestScroll = 395;
    private const float SpringStrength = 8;

    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIChangePlanItem m_kItem;
    [Layout] public UIScrollArea m_kDraggablePanel;

    private readonly List<UIChangePlanItem> m_kListChangePlanItems = [];
    private UIBuzhenNew? m_kUIMain;
    private int m_nTargetPlanIndex;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static int DefendingPlan => SYSTopArenaSystem.Instance().GetUsingDefendPlanIndex();

    public void SetData(UIBuzhenNew kMainUI)
    {
        m_kUIMain = kMainUI;
        Owner.SetActive(true);
        UIRows.Fill(m_kListChangePlanItems, m_kItem, m_kGrid.Owner, Army.GetAllTroopPlanMaxCount(), (row, index) =>
        {
            row.SetData(index);
            UIEventListener.Get(row.Owner).onClick = _ => OnChangePlan(index);
        });
        m_kGrid.Reposition();
    }

    public bool IsDefendMode() => SYSBuzhen.Instance().IsArrangingTopArenaDefence;

    public bool IsDraggablePanelPressed() => m_kDraggablePanel.IsPressed;

    public void OnChangePlan(int index)
    {
        if (IsDefendMode())
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_TopArena22", DefendingPlan + 1));
        }
        else if (index >= Army.GetCurPlanTroopsCount())
        {
            SYSInfoSystem.Toast(TroopPlans.WhyClosed(index) ?? ConstString.Lan("UI_Budui_Plan_Tip006"));
        }
        else
        {
            m_nTargetPlanIndex = index;
            var warning = Army.GetDefendTroopInfoByUsingPlan(index) is { } defence
                ? ConstString.LanFormat("UI_Budui_Plan_Tip004", index + 1, defence.strName)
                : "";
            if (m_kUIMain.OrNull()?.HasUnsaved == true)
            {
                warning += ConstString.Lan("Formation_Unsaved");
            }

            UIManager.Instance().ShowConfirmAskUI(
                warning + ConstString.LanFormat("UI_Budui_ChangePlan_Confirm", index + 1), OnConfimChangePlan, null);
        }
    }

    public void OnConfimChangePlan()
    {
        m_kUIMain.OrNull()?.Reset();
        Army.OnReqChangePlan(m_nTargetPlanIndex);
    }

    protected override void OnFirstFrame()
    {
        if (IsDefendMode())
        {
            var list = m_kDraggablePanel.Transform;
            SpringPanel.Start(list.Owner,
                list.LocalPosition + new Vector3(0, MathF.Min(RowHeight * DefendingPlan, FarthestScroll), 0),
                SpringStrength);
        }
    }
}
