using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A battle type in the plan window, with the plan that defends it.</summary>
public class UIBuduiDefendPlanItem : Component
{
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabPlanName;
    [Layout] public UIPicture m_kTexNum;
    [Layout] public UIPicture m_kTexTenNum;
    [Layout] public SceneObject m_kBtnChange;
    [Layout] public SceneObject m_kHighLight;
    [Layout] public SceneObject m_kFxSuccess;

    private DefendTroopInfo? m_kData;
    private int? m_nPlanIndex;

    private bool IsOpen => m_kData is not null && SYSInfoSystem.Instance().IsOpened(m_kData.nSyslimt, false);

    public void SetData(int nBattleType)
    {
        m_kData = SYSBuduiSystem.Instance().GetDefendTroopInfo(nBattleType);
        RefreshUI();
    }

    public void RefreshUI()
    {
        SetConfigState(false, 0);
        m_kFxSuccess.SetActive(false);
        if (m_kData is null)
        {
            return;
        }

        m_kFxSuccess.SetActive(m_nPlanIndex is { } shown && shown != m_kData.nUsingPlan);
        m_nPlanIndex = m_kData.nUsingPlan;
        m_kLabName.text = m_kData.strName;
        m_kLabPlanName.text = SYSBuduiSystem.Instance().GetTroopPlanName(m_kData.nUsingPlan, EBattleType.EBT_None);
        TroopPlans.ShowNumber(m_kData.nUsingPlan, TroopPlans.WindowDigits, m_kTexTenNum, m_kTexNum);
    }

    /// <summary>While the plan of one battle type is being chosen, the others are grey and can't be tapped.</summary>
    public void SetConfigState(bool bDoChangeDefendPlan, int nBattleType)
    {
        var isChosenFor = bDoChangeDefendPlan && nBattleType == m_kData?.nBattleType;
        var canChange = isChosenFor || !bDoChangeDefendPlan;
        m_kHighLight.SetActive(isChosenFor);
        m_kBtnChange.Get<BoxCollider>()!.Enabled = canChange;
        Array.ForEach(Owner.GetAllBelow<UIWidget>(true), widget => widget.Greyed = !canChange || !IsOpen);
    }

    protected void OnChangePlan()
    {
        if (m_kData is null)
        {
            return;
        }

        if (!IsOpen)
        {
            SYSInfoSystem.Toast(SYSInfoSystem.Instance().GetSystemOpenDesc(m_kData.nSyslimt));
            return;
        }

        SYSInfoSystem.ToastKey("UI_Budui_Plan_Tip018");
        MessageHelper.Broadcast(MessageName.MN_DoChangeDefendPlan, true, m_kData.nBattleType);
        SYSBuduiSystem.Instance().SetCurChangeDefendBatteType(m_kData.nBattleType);
    }
}
