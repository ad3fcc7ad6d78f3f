using Engine;
using Widgets;

namespace Client;

/// <summary>How far docked widgets move outwards on screens wider than the design.</summary>
public static class UIUtility
{
    private const float DesignAspect = 1.775f;

    /// <summary>From the edge of the design to that of the screen, less the cut-out.</summary>
    public static float GetDockOffsetX()
    {
        var (wide, high) = (View.Width / (float)UIScreenRoot.DesignWidth, View.Height / (float)UIScreenRoot.DesignHeight);
        return wide > high ? (wide - high) / high * UIScreenRoot.DesignWidth * 0.5f - UISafeAreaControl.NCutOutHeight : 0;
    }

    /// <summary>For backgrounds, which don't follow the edge beyond the design.</summary>
    public static float GetDockOffsetXForBG()
    {
        var aspect = View.Width / (float)View.Height;
        return aspect > DesignAspect
            ? (MathF.Min(aspect, DesignAspect) * UIScreenRoot.DesignHeight - UIScreenRoot.DesignWidth) * 0.5f
            : 0;
    }

    public static float GetDockOffsetY() => 0;
}
