using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// On a screen that is higher than the design, keeps its object as far from the top or the bottom as it is in the design.
/// </summary>
public sealed class UIVerticalEdge : Component
{
    [Layout] public bool top;

    private float _moved;

    protected override void OnFirstFrame()
    {
        Dock();
        View.Resized += Dock;
    }

    protected override void OnDestroyed() => View.Resized -= Dock;

    private void Dock()
    {
        var wanted = (top ? 1 : -1) * (UIScreenRoot.ScreenHeight - UIScreenRoot.DesignHeight) / 2;
        Transform.LocalPosition += new Vector3(0, wanted - _moved, 0);
        _moved = wanted;
    }
}
