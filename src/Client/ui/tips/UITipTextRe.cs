using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A small text beside a place.</summary>
public class UITipTextRe : Component
{
    [Layout] public UILabel m_kLab;

    /// <param name="offset">In the label's own units.</param>
    public void SetData(string data, Transform? trans, Vector3 offset)
    {
        Owner.SetActive(true);
        m_kLab.text = data;
        if (trans != null)
        {
            m_kLab.Transform.Position = trans.Position + offset * m_kLab.Transform.WorldScale;
        }
    }
}
