/*
 * Shows one stage as a chest whose picture, number and glow follow from its state and its place in
 * the list. The bar calls SetData on each refresh; a tap goes back to the bar, which opens the tip
 * or passes on the claim. The chest asks the bar for the number of stages, so the bar's list must
 * be filled before SetData runs.
 */
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A chest on the progress bar.</summary>
public class UINormalSliderBoxItem : Component
{
    [Layout] public UINormalSliderBox m_kMainPanel;
    [Layout] public UIPicture m_kTexBox;
    [Layout] public UILabel m_kLabNum;

    private CSVPhaseReward.Item? m_kItem;
    private EActivityrRewardState m_eState;
    private int m_nIndex;
    private SceneObject? m_kFxEnable;

    /// <summary>It glows.</summary>
    public bool CanBeOpened => m_eState == EActivityrRewardState.EABT_Enable;

    private bool IsLast => m_nIndex == m_kMainPanel.GetMaxRewardCount() - 1;

    public void SetData(CSVPhaseReward.Item kItem, EActivityrRewardState eState, int nIndex)
    {
        (m_kItem, m_eState, m_nIndex) = (kItem, eState, nIndex);
        Owner.SetActive(true);
        m_kLabNum.text = $"{kItem.nLimit:N0}";
        // Made once and kept for later refreshes; if it couldn't be made, the next SetData tries
        // again.
        if (m_kFxEnable == null)
        {
            m_kFxEnable = UIEffects.Add(Owner, "Fx/UI/TuiTu/BoxEdge", 1);
            if (m_kFxEnable != null)
            {
                m_kFxEnable.Transform.LocalPosition = new Vector3(31.5f, 3.8f, 0);
            }
        }

        m_kFxEnable.OrNull()?.SetActive(CanBeOpened);
        RenderUtility.LoadUITextureColored(m_kTexBox, GetBoxTexName(), true);
    }

    /// <summary>The last chest is golden, the one before it silver, the others copper.</summary>
    public string GetBoxTexName()
    {
        // Of four stages, places 0 and 1 are copper, 2 is silver and 3 is gold.
        var metal = (m_kMainPanel.GetMaxRewardCount() - m_nIndex) switch { 1 => "gold", 2 => "silver", _ => "copper" };
        return m_eState == EActivityrRewardState.EABT_Finish ? $"UI/Icon/icon_{metal}_open_tex" : $"UI/Icon/icon_{metal}_tex";
    }

    protected override void OnFirstFrame() => UIEventListener.Get(Owner).onClick = _ => Tapped();

    private void Tapped()
    {
        switch (m_eState)
        {
            case EActivityrRewardState.EABT_Finish or EActivityrRewardState.EABT_Disable:
                m_kMainPanel.ShowReward(m_kItem, Transform.LocalPosition, IsLast);
                break;
            case EActivityrRewardState.EABT_Enable:
                // The state doesn't change here; the chest stays openable until SetData brings a
                // new one.
                m_kMainPanel.OnGetReward(m_kItem!.id);
                break;
        }
    }
}
