using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A road between two cities of the world boss. Its picture lies along the object's forward axis.</summary>
public class UIGlobalBossCityLineItem : Component
{
    [Layout] public UIWidget m_kWidget;

    private static readonly Vector3 _level = new(0, 90, 0);
    private static readonly Vector3 _upright = new(90, 90, 0);
    private static readonly Vector3 _alongForward = new(0, -90, 0);

    public void SetPositionAndRotion(Vector3 point1, Vector3 point2)
    {
        Transform.LocalPosition = (point1 + point2) / 2;
        m_kWidget.width = (int)Vector3.Distance(point1, point2);
        m_kWidget.Transform.LocalEuler = _alongForward;
        if (point1.X == point2.X)
        {
            Transform.LocalEuler = _upright;
        }
        else if (point1.Y == point2.Y)
        {
            Transform.LocalEuler = _level;
        }
        else
        {
            // Windows are so small in the world that the point lies in the road's direction, wherever they stand.
            Transform.LookAt(point1 - Transform.LocalPosition);
        }
    }
}
