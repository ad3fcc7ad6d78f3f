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

/// <summary>Keeps its object at the real edge of the screen, a little inwards; also when the player resizes the window.</summary>
public class UIAutoPosition : Component
{
    [Layout] public EPosType m_eTYpe;
    [Layout] public float OffsetX = 6;
    [Layout] public float OffsetY = 3;

    private Vector3 _moved;

    protected override void OnFirstFrame()
    {
        Dock();
        View.Resized += Dock;
    }

    protected override void OnDestroyed() => View.Resized -= Dock;

    private void Dock()
    {
        var x = UIUtility.GetDockOffsetX() - OffsetX;
        var y = UIUtility.GetDockOffsetY() - OffsetY;
        // At the top and the bottom, the inset is that of the sides.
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
        var wanted = new Vector3(dx, dy, 0);
        Transform.LocalPosition += wanted - _moved;
        _moved = wanted;
    }
}
