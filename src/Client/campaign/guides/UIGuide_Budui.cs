using Engine;
using Shared;

namespace Client;

/// <summary>Raises the second troop with the player: each of his taps presses a button of the screen below.</summary>
public class UIGuide_Budui : UIGuideBase
{
    [Layout] public SceneObject[] m_kGoList = [];
    [Layout] public SceneObject m_kBtn;

    public int m_nCurStep;

    /// <summary>Taps beside the hint. A player who goes on with them wants to be left alone.</summary>
    public int m_nTestStep;

    private const int SecondSlot = 1;

    private UIMain? m_kUIMain;
    private UIBudui? m_kUIBudui;
    private UICardSelect? m_kUICardSelect;

    /// <summary>A copy of the troop button, which stands above the veil.</summary>
    private SceneObject? cloneT;

    private enum Step { OpenTroops, OpenPicker, Choose, Confirm }

    private SceneObject? Target => (Step)m_nCurStep switch
    {
        Step.OpenTroops => m_kUIMain.OrNull()?.m_kBtnTroop,
        Step.OpenPicker => m_kUIBudui.OrNull()?.m_kBtnWarriorSelectList[SecondSlot],
        Step.Choose => MotorTools.FindRecursive(m_kUICardSelect.OrNull()?.Owner,
            $"Choice{m_kUICardSelect.OrNull()?.GetCardList().FirstOrDefault()}"),
        _ => MotorTools.FindRecursive(m_kUICardSelect.OrNull()?.Owner, "PickerConfirm"),
    };

    public override void Show(SceneObject? kParent) => Begin(kParent);

    protected override void OnEveryFrame()
    {
        if (m_kUIMain == null && cloneT == null && (m_kUIMain = Find<UIMain>()) is not null)
        {
            cloneT = Scenes.Copy(m_kUIMain.m_kBtnTroop, m_kGoList[0].Transform);
            Array.ForEach(cloneT.GetAllBelow<BoxCollider>(true), static area => area.Enabled = false);
            ShowOnly(m_kGoList, m_nCurStep);
        }

        m_kUIBudui = m_kUIBudui.OrNull() ?? Find<UIBudui>();
        m_kUICardSelect = m_kUICardSelect.OrNull() ?? Find<UICardSelect>();
        if (m_nCurStep < m_kGoList.Length && cloneT != null)
        {
            PutOver(cloneT, m_kUIMain.OrNull()?.m_kBtnTroop);
            PointAt(m_kGoList[m_nCurStep], Target);
        }
    }

    protected void OnStep()
    {
        Action? press = (Step)m_nCurStep switch
        {
            Step.OpenTroops when m_kUIMain != null => m_kUIMain.GuideBudui,
            Step.OpenPicker when m_kUIBudui != null => () => m_kUIBudui.GuideBuduiSelect(m_nCurStep),
            Step.Choose or Step.Confirm when m_kUICardSelect != null => () => m_kUICardSelect.GuideBuduiSelect(m_nCurStep),
            _ => null,
        };
        if (press is null)
        {
            return;
        }

        press();
        ShowOnly(m_kGoList, ++m_nCurStep);
        if (m_nCurStep == m_kGoList.Length)
        {
            UIGuideManager.Finish(GUIDE_TYPE.GT_BUDUI);
        }
    }

    protected void OnBeside()
    {
        if (++m_nTestStep > 2 * m_kGoList.Length)
        {
            UIGuideManager.Finish(GUIDE_TYPE.GT_BUDUI);
        }
    }
}
