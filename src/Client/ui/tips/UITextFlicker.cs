using Engine;
using Widgets;

namespace Client;

/// <summary>Shows two texts in turn, changing while the label is faded out.</summary>
public class UITextFlicker : Component
{
    [Layout] public UILabel m_kLabText;
    [Layout(Optional = true)] public TweenFade? m_kAlpha;

    private string m_strNormal = "";
    private string m_strAdvance = "";
    private bool m_bStart;
    private bool m_bFinishOnceTween;

    /// <summary>With one text alone nothing changes.</summary>
    public void SetData(string strNormal, string strAdvance)
    {
        (m_strNormal, m_strAdvance, m_bFinishOnceTween) = (strNormal, strAdvance, false);
        m_kLabText.text = strNormal;
        m_kLabText.Alpha = 1;
        m_bStart = strNormal.Length > 0 && strAdvance.Length > 0 && m_kAlpha != null;
        if (m_kAlpha != null)
        {
            m_kAlpha.Enabled = m_bStart;
        }
    }

    public void ChangeLabel() => m_kLabText.text = m_kLabText.text == m_strNormal ? m_strAdvance : m_strNormal;

    protected override void OnCreated()
    {
        if (m_kAlpha == null)
        {
            m_kAlpha = Owner.Get<TweenFade>();
        }
    }

    protected override void OnEveryFrame()
    {
        if (!m_bStart)
        {
            return;
        }

        if (m_kLabText.Alpha > 0.9f)
        {
            m_bFinishOnceTween = true;
        }
        else if (m_kLabText.Alpha < 0.05f && m_bFinishOnceTween)
        {
            m_bFinishOnceTween = false;
            ChangeLabel();
        }
    }
}
