using Engine;
using Widgets;

namespace Client;

/// <summary>A reward to choose.</summary>
public class UIChooseRewardItem : Component
{
    [Layout] public UIChooseReward? m_kPanelMain;
    [Layout] public SceneObject? m_kObjSelect;

    private UIResIcon? m_kIcon;
    private int m_nIndex;

    public void SetData(ResData data, int nIndex)
    {
        m_nIndex = nIndex;
        if (m_kIcon == null)
        {
            m_kIcon = SYSInfoSystem.Instance().GetResIcon();
            UIManager.Instance().AddChild(Owner, m_kIcon.OrNull()?.Owner);
        }

        m_kIcon.OrNull()?.SetResData(data);
        Owner.SetActive(true);
    }

    public void SetSelected(bool flag) => m_kObjSelect!.SetActive(flag);

    protected override void OnFirstFrame() => UIEventListener.Get(Owner).onClick = _ => m_kPanelMain!.SelectItem(m_nIndex);
}
