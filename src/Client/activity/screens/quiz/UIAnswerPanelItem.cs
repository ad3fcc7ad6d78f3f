using Engine;

namespace Client;

/// <summary>One reward of a question.</summary>
public class UIAnswerPanelItem : UIDragBaseItem
{
    private const float IconScale = 0.6f;

    [Layout] public SceneObject m_kMainPanel;

    private UIResIcon? m_kResIcon;
    private ResData? m_kResData;

    public override void RefreshData()
    {
        m_kResData = Data as ResData;
        if (m_kResData is null)
        {
            return;
        }

        if (m_kResIcon == null)
        {
            m_kResIcon = SYSInfoSystem.Instance().GetResIcon().PlaceUnder(m_kMainPanel, default, IconScale);
            m_kResIcon.OrNull()?.SetTip(1, ETipPosititon.ETC_Nomarl);
        }

        m_kResIcon.OrNull()?.SetResData(m_kResData);
    }
}
