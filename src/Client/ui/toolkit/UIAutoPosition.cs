using System.Numerics;
using Engine;

namespace Client;

public enum EPosType
{
    None = 0,
    Left = 1,
    Right = 2,
    Up = 3,
    Down = 4,
    LeftUP = 5,
    LeftDown = 6,
    RightUp = 7,
    RightDown = 8,
}

/// <summary>Moves its object once to the real edge of the screen, and a little inwards.</summary>
public class UIAutoPosition : Component
{
    [Layout] public EPosType m_eTYpe;
    [Layout] public float OffsetX = 6;
    [Layout] public float OffsetY = 3;

    protected override void OnFirstFrame()
    {
        var x = UIUtility.GetDockOffsetX() - OffsetX;
        var y = UIUtility.GetDockOffsetY() - OffsetY;
        // Straight up and down, the inset is the one of the sides.
        var straight = UIUtility.GetDockOffsetY() - OffsetX;
        var (dx, dy) = m_eTYpe switch
        {
            EPosType.Left => (-x, 0),
            EPosType.Right => (x, 0),
            EPosType.Up => (0, straight),
            EPosType.Down => (0, -straight),
            EPosType.LeftUP => (-x, y),
            EPosType.LeftDown => (-x, -y),
            EPosType.RightUp => (x, y),
            EPosType.RightDown => (x, -y),
            _ => (0f, 0f),
        };
        Transform.LocalPosition += new Vector3(dx, dy, 0);
    }
}
