using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One level of a technique: the books that it asks for, and what it gives.</summary>
public class UICardWarriorsDetailItem : Component
{
    private const int Gap = 10;
    private const int GapAboveLine = 5;

    private static readonly Vector3 _home = new(-80, 135, 0);

    [Layout] public UILabel m_kLabLevel;
    [Layout] public UILabel m_kLabLimit;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public SceneObject m_kLine;

    /// <summary>How far below this row the next one begins.</summary>
    public float m_fOffset { get; private set; }

    public void SetData(CSVSoldireTech.Item kItem, bool bReached)
    {
        m_kLabLevel.text = ConstString.LanFormat("UI_NameWithKuang", kItem.strLevel);
        (m_kLabLimit.text, m_kLabDesc.text) = (kItem.strLimitDesc, kItem.strWarriroSkillDesc);
        m_kLabLevel.color = m_kLabLimit.color = m_kLabDesc.color = bReached ? Color.White : TrainingLook.Quiet;

        m_kLabLimit.Transform.LocalPosition = _home;
        m_kLabDesc.Transform.LocalPosition = _home with { Y = Foot(m_kLabLimit) - Gap };
        m_kLine.Transform.LocalPosition = m_kLine.Transform.LocalPosition with { Y = Foot(m_kLabDesc) - GapAboveLine };
        m_fOffset = m_kLabLevel.Transform.LocalPosition.Y - m_kLine.Transform.LocalPosition.Y + Gap;
    }

    private static float Foot(UILabel label) => label.Transform.LocalPosition.Y - label.height * label.Transform.LocalScale.Y;
}
