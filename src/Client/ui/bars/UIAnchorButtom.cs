using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The strip at the foot of a window: a line of text, and the way to help.</summary>
public class UIAnchorButtom : Component
{
    [Layout] public SceneObject m_kBg;
    [Layout] public SceneObject m_kObjContent;
    [Layout] public UILabel m_kLabContent;
    [Layout] public SceneObject m_kBtnHelp;

    private UIHelp.HelpItem m_eHelpType;

    public void SetData(UIHelp.HelpItem eType)
    {
        m_eHelpType = eType;
        m_kObjContent.SetActive(eType != UIHelp.HelpItem.HI_None);
        if (eType != UIHelp.HelpItem.HI_None)
        {
            UIEventListener.Get(m_kBtnHelp).onClick = OnHelp;
        }

        UpdateBtnPosition();
    }

    public void SetContent(string strContent)
    {
        m_kLabContent.text = strContent;
        UpdateBtnPosition();
    }

    /// <summary>Left of the text, or in the middle when there is none.</summary>
    public void UpdateBtnPosition()
    {
        var x = 0;
        if (m_kLabContent.text.Length > 0)
        {
            m_kLabContent.Transform.LocalPosition = m_kLabContent.Transform.LocalPosition with { X = 23 };
            x = 23 - m_kLabContent.width / 2 - 30;
        }

        m_kBtnHelp.Transform.LocalPosition = m_kBtnHelp.Transform.LocalPosition with { X = x };
    }

    public void OnHelp(SceneObject? go) =>
        UIManager.Instance().SetDepth(
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, (int)m_eHelpType, 0, null, null), 9);

    protected override void OnFirstFrame()
    {
        Stretch();
        View.Resized += Stretch;
    }

    protected override void OnDestroyed() => View.Resized -= Stretch;

    private void Stretch() =>
        m_kBg.Transform.LocalScale = m_kBg.Transform.LocalScale with { X = UIScreenRoot.ScreenWidth / UIScreenRoot.DesignWidth };
}
