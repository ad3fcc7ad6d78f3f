using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Rolls texts that its screen hands out, one after the other.</summary>
public class UIBroadcastEx : Component
{
    public delegate string PopMessage();

    [Layout] public UIDrawPanel m_kClip;
    [Layout] public UILabel m_kText;

    /// <summary>Widths of the text a second.</summary>
    [Layout] public float m_fSpeed = 3;

    /// <summary>The next text, or an empty one.</summary>
    public PopMessage? m_kPopMessage;

    public string m_sRollmsg = "";
    public bool m_bRolling;
    public Vector3 m_vStartPos;

    protected override void OnFirstFrame() => m_vStartPos = m_kText.Transform.LocalPosition;

    protected override void OnEveryFrame()
    {
        var place = m_kText.Transform;
        if (!m_bRolling)
        {
            m_sRollmsg = m_kPopMessage?.Invoke() ?? m_sRollmsg;
            m_bRolling = m_sRollmsg.Length > 0;
            m_kText.text = m_sRollmsg;
            m_kClip.Owner.SetActive(m_bRolling);
        }
        else if (place.LocalPosition.X + m_kText.width * place.LocalScale.X < -m_kClip.ClipArea.Z / 2)
        {
            m_bRolling = false;
            m_kText.text = m_sRollmsg = "";
            place.LocalPosition = m_vStartPos;
        }
        else
        {
            place.LocalPosition = new Vector3(place.LocalPosition.X - m_fSpeed * FrameTime.ReadingDelta * m_kText.width, 0, 0);
        }
    }
}
