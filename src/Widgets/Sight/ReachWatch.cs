using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Finds what comes onto the screen and can't be used there, since it lies under what was there before it or outside the
/// screen. To be asked again and again.
/// </summary>
/// <param name="mayCover">Windows that pass by themselves, or that the player reads first.</param>
public sealed class ReachWatch(Predicate<SceneObject>? mayCover = null)
{
    /// <summary>Seconds that the slowest window takes to fly in.</summary>
    private const float Arriving = 1;

    /// <summary>Of the screen; what takes more of it is the ground of a window.</summary>
    private const float LargestButton = 0.4f;

    private readonly List<Arrival> _arrivals = [];
    private HashSet<UIDrawPanel> _shown = [];

    /// <summary>What has come to rest since the last time and can't be used.</summary>
    public List<string> Look()
    {
        var before = _shown;
        _shown = [.. UIDrawPanel.All];
        _arrivals.AddRange(_shown.Where(panel => !before.Contains(panel) && (panel.PanelAbove is not { } above || before.Contains(above)))
            .Select(panel => new Arrival(panel, before, FrameTime.RealNow)));
        var settled = _arrivals.FindAll(static arrival => FrameTime.RealNow - arrival.When >= Arriving);
        _arrivals.RemoveAll(settled.Contains);
        return [.. settled.Where(arrival => _shown.Contains(arrival.Panel)).Select(arrival => arrival.Fault(mayCover)).OfType<string>()];
    }

    private sealed record Arrival(UIDrawPanel Panel, HashSet<UIDrawPanel> Before, float When)
    {
        public string? Fault(Predicate<SceneObject>? mayCover)
        {
            if (UITouchCamera.main.OrNull() is not { Enabled: true, Owner.ActiveInScene: true } touches)
            {
                return null;
            }

            bool isOnScreen = false, hasButtons = false;
            foreach (var area in Panel.Owner.GetAllBelow<BoxCollider>().Where(static area => area.Enabled && area.Size != default))
            {
                var middle = area.Transform.PointToWorld(area.Centre);
                var at = touches.camera.WorldToScreen(middle).AsVector2();
                if (UIDrawPanel.Find(area.Transform, false) is not { } panel || !panel.IsVisible(middle))
                {
                    continue;
                }

                var size = area.Size * area.Transform.WorldScale / UIScreenRoot.WorldPerUnit;
                if (size.X * size.Y > UIScreenRoot.ScreenWidth * UIScreenRoot.ScreenHeight * LargestButton)
                {
                    continue;
                }

                hasButtons = true;
                if (at.X < 0 || at.Y < 0 || at.X >= View.Width || at.Y >= View.Height)
                {
                    continue;
                }

                // A part of a window may change while a dialog lies over it.
                isOnScreen = true;
                if (Panel.PanelAbove == null && touches.Front(at, out _) is { } front && UIDrawPanel.Find(front.Transform, false) is { } over
                    && Before.Contains(over) && !IsInside(over) && mayCover?.Invoke(WindowOf(over)) != true)
                {
                    return $"{Panel.Owner.Name} has come and lies under what was there: {area.Owner.Name} under {Path(front)}";
                }
            }

            return hasButtons && !isOnScreen ? $"{Panel.Owner.Name} has come and lies outside the screen" : null;
        }

        private bool IsInside(UIDrawPanel panel) =>
            ReferenceEquals(panel, Panel) || (panel.PanelAbove is { } above && IsInside(above));

        private static SceneObject WindowOf(UIDrawPanel panel) =>
            panel.PanelAbove is { } above ? WindowOf(above) : panel.Owner;

        private static string Path(SceneObject thing) =>
            thing.Transform.Parent is { } above ? $"{Path(above.Owner)}/{thing.Name}" : thing.Name;
    }
}
