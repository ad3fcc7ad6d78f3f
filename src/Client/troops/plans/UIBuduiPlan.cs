using Engine;
using Widgets;

namespace Client;

/// <summary>The window of the ten troop plans, and of those that defend.</summary>
public class UIBuduiPlan : UIScriptBase
{
    private const int Depth = 8;

    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIBuduiPlanItem m_kItem;
    [Layout] public UIGridBox m_kDefendGrid;
    [Layout] public UIBuduiDefendPlanItem m_kDefendItem;

    /// <summary>Ends the choice of a defending plan.</summary>
    [Layout] public SceneObject m_kCloseChange;

    private readonly List<UIBuduiDefendPlanItem> kDefendList = [];
    private bool isFormation;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    /// <summary>The window of the battle formations is told when this one closes.</summary>
    public void SetIsFormation() => isFormation = true;

    public void OnCloseUI()
    {
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_ChangeTroop);
        if (isFormation)
        {
            ScriptMgr.Instance().CallLuaFunction(
                SYSBuduiSystem.FormationScript, "OnTroopChanged", Army.GetTroopData(Army.GetUsingPlan()));
        }
    }

    public void OnReturn() => OnCloseUI();

    public void StartChangeDefendPlan(bool bFlag, int nBattleType)
    {
        Army.SetDefendPlanChangingFlag(bFlag);
        m_kCloseChange.SetActive(bFlag);
        kDefendList.ForEach(row => row.SetConfigState(bFlag, nBattleType));
    }

    public void RefreshDefendPlan()
    {
        var types = Army.GetDefendPlanBattleTypeList(true);
        UIRows.Fill(kDefendList, m_kDefendItem, m_kDefendGrid.Owner, types.Count, (row, i) => row.SetData(types[i]));
        m_kDefendGrid.Reposition();
    }

    protected void OnCloseChange() => StartChangeDefendPlan(false, 0);

    protected override void OnFirstFrame()
    {
        UIRows.Fill([], m_kItem, m_kGrid.Owner, Army.GetAllTroopPlanMaxCount(), (row, plan) => row.SetData(plan));
        m_kGrid.Reposition();
        RefreshDefendPlan();
        UIManager.Instance().SetDepth(Owner, Depth);

        // A choice that was left open when the window last closed is over.
        OnCloseChange();
        this.Listen<bool, int>(MessageName.MN_DoChangeDefendPlan, StartChangeDefendPlan);
        this.Listen(MessageName.MN_RefresfDefendPlan, RefreshDefendPlan);
    }
}
