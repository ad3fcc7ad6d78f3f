using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Puts its object at the left or right edge of a widget.</summary>
public class UIAlign : Component
{
    public enum Alignment
    {
        Left = 0,
        Center = 1,
        Right = 2,
    }

    [Layout] public Transform? m_kTarget;
    [Layout] public Alignment m_kAlignment;
    [Layout] public float m_kOffset;

    protected override void OnSwitchedOn()
    {
        var half = (m_kTarget!.Owner.Get<UIWidget>()?.width ?? 0) / 2;
        var shift = m_kAlignment switch
        {
            Alignment.Left => m_kOffset - half,
            Alignment.Right => half - m_kOffset,
            _ => 0,
        };
        Transform.LocalPosition = m_kTarget.LocalPosition + new Vector3(shift, 0, 0);
    }
}
