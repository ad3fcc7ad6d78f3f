using Engine;
using Widgets;

namespace Client;

/// <summary>Marks the button that the back key stands for, in a view that the window manager doesn't know of.</summary>
public class UIBackKey : Component
{
    /// <summary>Closes what has no button of its own; false when there was nothing, and the button is tapped.</summary>
    public Func<bool>? ClosesFirst { get; set; }

    /// <summary>Taps the marked button that nothing covers; false when there is none.</summary>
    /// <param name="above">Only what lies over this one.</param>
    public static bool TapFront(SceneObject? above = null) => Scenes.All<UIBackKey>()
        .Select(static button => (Button: button, Depth: Depth(button.Owner)))
        .Where(each => above is null || each.Depth > Depth(above))
        .OrderByDescending(static each => each.Depth).Select(static each => each.Button).Any(static button =>
            UIFinger.WhyNot(button.Owner) is null && (button.ClosesFirst?.Invoke() == true || UIFinger.Tap(button.Owner) is null));

    private static float Depth(SceneObject thing) => UIDrawPanel.Find(thing.Transform, false)?.mRealDepth ?? 0;
}
