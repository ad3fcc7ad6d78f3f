using Engine;
using Widgets;

namespace Client;

/// <summary>Locks a button for some seconds after each tap.</summary>
public class UIButtonClickController : Component
{
    [Layout] public float m_fClickRepeatTime = 6;

    /// <summary>Grey while locked.</summary>
    [Layout] public bool m_bColorTween;

    private float m_fClickTime;
    private BoxCollider? m_kBoxCollider;

    protected override void OnCreated() => m_kBoxCollider = Owner.Get<BoxCollider>();

    protected internal void OnClick()
    {
        if (m_kBoxCollider != null)
        {
            m_fClickTime = 0;
            Lock(true);
        }
    }

    protected override void OnEveryFrame()
    {
        if (m_kBoxCollider != null && !m_kBoxCollider.Enabled && (m_fClickTime += FrameTime.Delta) >= m_fClickRepeatTime)
        {
            Lock(false);
        }
    }

    private void Lock(bool on)
    {
        m_kBoxCollider!.Enabled = !on;
        if (m_bColorTween)
        {
            UIManager.Instance().SetGray(Owner, on);
        }
    }
}
