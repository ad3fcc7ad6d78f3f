using Engine;
using Widgets;

namespace Client;

/// <summary>Marks the button that the back key stands for, in a view that the window manager doesn't know of.</summary>
public class UIBackKey : Component
{
    /// <summary>Closes what has no button of its own; false when there was nothing, and the button is tapped.</summary>
    public Func<bool>? ClosesFirst { get; set; }

    /// <summary>Taps the marked button that nothing covers; false when there is none.</summary>
    public static bool TapFront() => Scenes.All<UIBackKey>().Any(button =>
        UIFinger.WhyNot(button.Owner) is null && (button.ClosesFirst?.Invoke() == true || UIFinger.Tap(button.Owner) is null));
}
