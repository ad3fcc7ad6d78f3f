using Engine;
using Widgets;

namespace Client;

/// <summary>The runes of the troop plan in use: their board, their sets and what they add up to.</summary>
public partial class UIRuneMain
{
    // Positions within their common background.
    private const int SumsTop = 176, SumHeight = 17, SetsBelowSums = 6, SetsBottom = -178;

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
        PlaceSets();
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
        m_kObjAttrs.SetActive(true);
        m_kObjSuits.SetActive(true);
        PlaceSets();

        if (m_kSuits == null)
        {
            m_kSuits = MakeBoard(m_kObjTroop);
        }

        m_kSuits.OrNull()?.SetData(worn.RuneList, true, false);
    }

    // Below the sums; without them all room is theirs.
    private void PlaceSets()
    {
        var top = SumsTop - (m_kObjAttrs.Active ? (m_kLabAttrs.Length * SumHeight) + SetsBelowSums : 0);
        m_kLabSuits.Transform.LocalPosition = m_kLabSuits.Transform.LocalPosition with { Y = top };
        m_kLabSuits.height = top - SetsBottom;
    }

    private void ShowPlanName() => m_kLabPlan.text = SYSRunePlan.Instance().GetTroopPlanName(Army.GetUsingPlan());
}
