using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Shows a part of a picture, or wipes it away.</summary>
public class UITexCutoff : Component
{
    [Layout] public UIPicture m_kTex;

    /// <summary>Where the picture burns, on its way up.</summary>
    [Layout] public SceneObject m_kEdge;

    private float m_kTime;
    private float m_fSpeed;
    private float m_lastAlpha = -1;

    /// <summary>Shows this much of the picture.</summary>
    public void SetPercent(float fPercent)
    {
        CutOff(1 - fPercent);
        (m_kTime, m_fSpeed) = (0, 0);
        m_kTex.Owner.SetActive(1 - fPercent < 1);
    }

    /// <param name="fSpeed">Pictures a second.</param>
    public void PlayAnimation(float fSpeed)
    {
        (m_kTime, m_fSpeed) = (0, fSpeed);
        m_kTex.Owner.SetActive(true);
    }

    protected override void OnCreated() =>
        m_kTex.material = m_kTex.material.OrNull() is { } material
            ? new Material(material)
            : RenderUtility.CreateMaterial(RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED);

    protected override void OnEveryFrame()
    {
        if (m_fSpeed != 0)
        {
            m_kTime += FrameTime.Delta;
            CutOff(m_kTime * m_fSpeed);
        }
    }

    private void CutOff(float part)
    {
        part = Math.Clamp(part, 0, 1);
        if (part != m_lastAlpha)
        {
            m_kTex.Filled = 1 - part;
            m_lastAlpha = part;
            m_kEdge.SetActive(part is > 0 and < 1);
            m_kEdge.Transform.LocalPosition = new Vector3(0, (part - 0.5f) * m_kTex.height, 0);
        }
    }
}
