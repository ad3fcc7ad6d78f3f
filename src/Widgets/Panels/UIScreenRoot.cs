using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Stands on the root of a window and keeps its scale, so that the design picture of 1136 x 640 fits inside the screen.
/// A wider or higher screen shows more; nothing is stretched.
/// </summary>
public sealed class UIScreenRoot : Component
{
    public const int DesignWidth = 1136;
    public const int DesignHeight = 640;

    /// <summary>Leaves its last picture to <see cref="Afterimages"/> when it is closed or hidden.</summary>
    [Layout] public bool FadesOut;

    /// <summary>Pixels of the screen that one design pixel covers.</summary>
    public static float PixelsPerUnit => MathF.Min((float)View.Width / DesignWidth, (float)View.Height / DesignHeight);

    /// <summary>Width of the whole screen in design pixels.</summary>
    public static float ScreenWidth => View.Width / PixelsPerUnit;

    public static float ScreenHeight => View.Height / PixelsPerUnit;

    /// <summary>Length in the world of one design pixel, under a UI camera of half height 1.</summary>
    public static float WorldPerUnit => 2 * PixelsPerUnit / View.Height;

    /// <summary>Design pixels that one pixel of the screen covers.</summary>
    public float UnitsPerPixel => 1 / PixelsPerUnit;

    /// <summary>It hears of another screen size before the anchors below it, which measure in its scale.</summary>
    protected override void OnSwitchedOn()
    {
        Fit();
        View.Resized += Fit;
    }

    protected override void OnSwitchedOff() => View.Resized -= Fit;

    protected override void OnEveryFrame() => Fit();

    /// <summary>Inside another window the parent gives the scale already.</summary>
    private void Fit()
    {
        var above = Transform.Parent?.WorldScale.X ?? 1;
        var scale = WorldPerUnit / (above == 0 ? 1 : above);
        var now = Transform.LocalScale;
        if (MathF.Abs(now.X - scale) > scale * 1e-4f || now.X != now.Y || now.X != now.Z)
        {
            Transform.LocalScale = new Vector3(scale);
        }
    }
}
