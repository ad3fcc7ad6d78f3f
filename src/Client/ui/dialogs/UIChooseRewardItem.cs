using Engine;
using Widgets;

namespace Client;

/// <summary>A reward to choose.</summary>
public class UIChooseRewardItem : Component
{
    [Layout] public UIChooseReward m_kPanelMain;
    [Layout] public SceneObject m_kObjSelect;

    private UIResIcon? m_kIcon;
    private int m_nIndex;

    public void SetData(ResData data, int nIndex)
    {
        m_nIndex = nIndex;
        // The row takes the taps, also for a made-up reward.
        UIIcons.Show(ref m_kIcon, Owner, data)?.SetTip(0, ETipPosititon.ETC_Nomarl);
        Owner.SetActive(true);
    }

    public void SetSelected(bool flag) => m_kObjSelect.SetActive(flag);

    protected override void OnFirstFrame() => UIEventListener.Get(Owner).onClick = _ => m_kPanelMain.SelectItem(m_nIndex);
}
