using System.Numerics;
using Engine;

namespace Client;

/// <summary>One of the goods that an accumulation activity gives, to be picked where there is a choice.</summary>
public class UIActivityPanelItem2 : UIDragBaseItem
{
    private const float IconScale = 0.8f;
    private const int WithTip = 1;

    [Layout] public UIActivityPanel2 m_kMainPanel;

    public UIResIcon? m_kIcon;
    public ActivityItemData? m_kData;

    public override void RefreshData()
    {
        m_kData = Data as ActivityItemData;
        if (m_kIcon == null && SYSInfoSystem.Instance().GetResIcon() is { } icon)
        {
            m_kIcon = icon;
            UIManager.Instance().AddChild(Owner, icon.Owner);
            icon.Transform.LocalPosition = Vector3.Zero;
            icon.Transform.LocalScale = new Vector3(IconScale, IconScale, 1);
            icon.SetTip(WithTip, ETipPosititon.ETC_Nomarl);
        }

        m_kIcon.OrNull()?.ResetTex();
        m_kIcon.OrNull()?.SetResData(m_kData?.m_kResData);
    }

    public override void OnDragSelect(bool bSelect)
    {
        if (m_kIcon == null)
        {
            return;
        }

        if (!m_kMainPanel.GetSelectFlag())
        {
            m_kIcon.SetSelect(false, true);
        }
        else if (m_kData is not null)
        {
            m_kIcon.SetSelect(bSelect, true);
        }

        m_kIcon.SetEnable(m_kMainPanel.GetEnableFlag(bSelect));
    }

    public void OnClickSelect(bool selected)
    {
        if (m_kMainPanel.GetSelectFlag())
        {
            if (m_kData is null)
            {
                return;
            }

            m_kMainPanel.SelectReward(m_kData.m_nIndex, selected);
        }

        m_kIcon.OrNull()?.OnClick();
    }
}
