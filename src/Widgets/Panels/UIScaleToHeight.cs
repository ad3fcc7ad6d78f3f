using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Enlarges a backdrop of the design's height until it covers a higher screen;
/// its sides are cut off, nothing is stretched.
/// </summary>
public sealed class UIScaleToHeight : Component
{
    protected override void OnSwitchedOn()
    {
        Fit();
        View.Resized += Fit;
    }

    protected override void OnSwitchedOff() => View.Resized -= Fit;

    private void Fit() => Transform.LocalScale = new Vector3(UIScreenRoot.ScreenHeight / UIScreenRoot.DesignHeight);
}
