using Engine;
using Widgets;

namespace Client;

/// <summary>A saved rune plan in the list.</summary>
public class UIRunePlanItem : Component
{
    [Layout] public UILabel m_kLabTitle;
    [Layout] public SceneObject m_kBtnApply;
    [Layout] public SceneObject m_kBtnDelete;
    [Layout] public SceneObject m_kObjUsing;

    private RunePlanData _data = new();

    private static SYSRunePlan PlanManager => SYSRunePlan.Instance();

    public void ShowData(RunePlanData data)
    {
        _data = data;
        m_kLabTitle.text = data.planName;
        var isInUse = data.troopID == SYSBuduiSystem.Instance().GetUsingPlan();
        m_kObjUsing.SetActive(isInUse);
        m_kBtnApply.SetActive(!isInUse);
        Owner.SetActive(true);
    }

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnApply).onClick = _ => PlanManager.ApplyPlan(_data);
        UIEventListener.Get(m_kBtnDelete).onClick = _ =>
            UIManager.Instance().AskBeforeLoss(ConstString.Lan("UI_Rune_Plan_Delete"),
                () => PlanManager.DeletePlan(_data), null);
    }
}
