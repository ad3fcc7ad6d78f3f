using Engine;
using Widgets;

namespace Client;

/// <summary>Marks the button that the back key stands for, in a view that the window manager doesn't know of.</summary>
public class UIBackKey : Component
{
    /// <summary>Taps the marked button that nothing covers; false when there is none.</summary>
    public static bool TapFront() => Scenes.All<UIBackKey>().Any(button => UIFinger.Tap(button.Owner) is null);
}
