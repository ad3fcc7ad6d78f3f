using Engine;
using Widgets;

namespace Client;

/// <summary>The runes of the troop plan in use: their board, their sets and what they add up to.</summary>
public partial class UIRuneMain
{
    [Layout] public UILabel m_kLabTroop;
    [Layout] public UILabel m_kLabPlan;
    [Layout] public SceneObject m_kObjAttrs;
    [Layout] public SceneObject m_kObjSuits;
    [Layout] public UILabel m_kLabSuits;
    [Layout] public UILabel[] m_kLabAttrs = [];
    [Layout] public int labSuitsNum = 3;

    private UIRuneSuits? m_kSuits;

    /// <summary>Shows the sets in place of the sums, or the other way round.</summary>
    public void OnChangeType()
    {
        var shown = m_kObjAttrs.Active;
        m_kObjAttrs.SetActive(!shown);
        m_kObjSuits.SetActive(shown);
    }

    private void RefreshTroop()
    {
        var troop = Army.GetUsingPlan();
        m_kLabTroop.text = Army.GetTroopPlanName(troop, 0);
        SYSRunePlan.Instance().RevisedListData(troop);
        ShowPlanName();
        if (Runes.GetRuneTroopInfo(troop) is not { } worn)
        {
            return;
        }

        m_kLabSuits.text = worn.GetSuits().Exists(static id => id != SYSRuneSystem.INVALID_SETID)
            ? UIRunePlan.SetTexts(worn, labSuitsNum).TrimEnd()
            : ConstString.Lan("UI_Rune_SetTip07");
        Runes.ShowSums(m_kLabAttrs, worn);

        if (m_kSuits == null)
        {
            m_kSuits = MakeBoard(m_kObjTroop);
        }

        m_kSuits.OrNull()?.SetData(worn.RuneList, true, false);
    }

    private void ShowPlanName() => m_kLabPlan.text = SYSRunePlan.Instance().GetTroopPlanName(Army.GetUsingPlan());
}
