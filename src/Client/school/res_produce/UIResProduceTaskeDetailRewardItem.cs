using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A reward of an errand, over the number of conditions that it asks for.</summary>
public class UIResProduceTaskeDetailRewardItem : Component
{
    private const float IconScale = 0.57f;
    private const int Reached = 1;
    private const int Lost = 2;

    [Layout] public UILabel m_kLabDesc;
    [Layout] public SceneObject m_kObjLost;

    private UIResIcon? m_kResIcon;

    public void SetData(ResData data, int nCount)
    {
        if (m_kResIcon == null)
        {
            m_kResIcon = SYSInfoSystem.Instance().GetResIcon()!;
            UIManager.Instance().AddChild(Owner, m_kResIcon.Owner);
            m_kResIcon.Transform.LocalScale = new Vector3(IconScale);
        }

        m_kResIcon.SetResData(data);
        m_kLabDesc.text = $"{nCount:N0}";
        Owner.SetActive(true);
    }

    /// <param name="nType">0 out of reach, 1 reached, 2 lost to a robber.</param>
    public void SetType(int nType)
    {
        if (nType is >= 0 and <= Lost)
        {
            m_kResIcon.OrNull()?.SetEnable(nType == Reached);
            m_kObjLost.SetActive(nType == Lost);
        }
    }
}
