using Engine;

namespace Client;

/// <summary>Puts its object at a distance from the side of the screen.</summary>
public class UICommonOffset : Component
{
    [Layout] public EAnchorType m_eAnchorType;
    [Layout] public float m_fOffset;
    [Layout] public bool m_bLimit;

    protected override void OnFirstFrame()
    {
        var side = m_eAnchorType is EAnchorType.EAT_Left or EAnchorType.EAT_Right
            ? SYSInfoSystem.Instance().GetCommOffset(m_eAnchorType == EAnchorType.EAT_Left, m_bLimit)
            : 0;
        Transform.LocalPosition = Transform.LocalPosition with { X = side + m_fOffset };
    }
}
