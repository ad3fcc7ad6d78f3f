using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;

namespace Widgets;

/// <summary>
/// Finds what comes onto the screen and can't be used there, since it lies under what was there before it or outside the
/// screen. To be asked again and again.
/// </summary>
/// <param name="mayCover">Whether what has come may lie under the panel: it passes by itself, or the player reads it first.</param>
public sealed class ReachWatch(Func<SceneObject, SceneObject, bool>? mayCover = null)
{
    /// <summary>Seconds that a window may take to fly in, and a curtain to go.</summary>
    private const float Arriving = 2;

    /// <summary>Seconds until the first of what falls or drives into a window is on the screen.</summary>
    private const float ArrivingFromOutside = 5;

    /// <summary>As a part of the screen; anything larger is the background of a window.</summary>
    private const float LargestButton = 0.4f;

    /// <summary>
    /// What lay over a panel when it was hidden, and has stayed since. It may cover the panel when that comes back.
    /// </summary>
    private readonly ConditionalWeakTable<UIDrawPanel, HashSet<UIDrawPanel>> _over = [];

    private readonly List<Arrival> _arrivals = [];
    private List<UIDrawPanel> _shown = [];

    /// <summary>What has come to rest since the last time and can't be used.</summary>
    public List<string> Look()
    {
        var before = _shown;
        _shown = [.. UIDrawPanel.All];
        foreach (var hidden in before.Except(_shown).Where(static panel => panel != null))
        {
            _over.AddOrUpdate(hidden, [.. before.SkipWhile(panel => !ReferenceEquals(panel, hidden))]);
        }

        foreach (var (_, over) in _over)
        {
            over.IntersectWith(_shown);
        }

        // What has come with another panel around it is looked at together with that.
        _arrivals.AddRange(_shown.Except(before)
            .Where(panel => panel.PanelAbove is not { } above || before.Contains(above))
            .Select(panel => new Arrival(
                panel, [.. _over.TryGetValue(panel, out var over) ? before.Except(over) : before], FrameTime.RealNow)));
        var settled = _arrivals.FindAll(static arrival => FrameTime.RealNow - arrival.When is var age && age >= Arriving
            && (age >= ArrivingFromOutside || !LiesOutside(ButtonsOf(arrival))));
        _arrivals.RemoveAll(settled.Contains);
        return [.. settled.Where(arrival => _shown.Contains(arrival.Panel)).Select(FaultOf).OfType<string>()];
    }

    private string? FaultOf(Arrival arrival)
    {
        var (name, buttons) = (arrival.Panel.Owner.Name, ButtonsOf(arrival));
        if (LiesOutside(buttons))
        {
            return $"{name} has come and lies outside the screen";
        }

        // A part of a window may change while a dialog lies over it.
        return arrival.Panel.PanelAbove == null
            ? buttons.Where(IsOnScreen).Select(button => UITouchCamera.main!.Front(button.At, out _) is { } front
                && Covers(front, arrival)
                    ? $"{name} has come and lies under what was there: {button.Name} under {Path(front)}"
                    : null).FirstOrDefault(static fault => fault is not null)
            : null;
    }

    /// <summary>The names of its buttons, and where they lie on the screen; none while all touches are stopped.</summary>
    private static List<(string Name, Vector2 At)> ButtonsOf(Arrival arrival) =>
        arrival.Panel != null && UITouchCamera.main.OrNull() is { Enabled: true, Owner.ActiveInScene: true } touches
            ? [.. arrival.Panel.Owner.GetAllBelow<BoxCollider>().Where(IsButton)
                .Select(area => (area.Owner.Name, touches.camera.WorldToScreen(Middle(area)).AsVector2()))]
            : [];

    private static bool LiesOutside(List<(string, Vector2)> buttons) => buttons.Count > 0 && !buttons.Exists(IsOnScreen);

    private static bool IsOnScreen((string Name, Vector2 At) button) =>
        button.At.X >= 0 && button.At.Y >= 0 && button.At.X < View.Width && button.At.Y < View.Height;

    private bool Covers(SceneObject front, Arrival arrival) =>
        UIDrawPanel.Find(front.Transform, false) is { } over && arrival.Before.Contains(over)
        && !ReferenceEquals(WindowOf(over), arrival.Panel.Owner) && mayCover?.Invoke(arrival.Panel.Owner, over.Owner) != true;

    /// <summary>A button that is scrolled out of its list doesn't count.</summary>
    private static bool IsButton(BoxCollider area)
    {
        var size = area.Size * area.Transform.WorldScale / UIScreenRoot.WorldPerUnit;
        return area.Enabled && size.X * size.Y is > 0 and var extent
            && extent < UIScreenRoot.ScreenWidth * UIScreenRoot.ScreenHeight * LargestButton
            && UIDrawPanel.Find(area.Transform, false)?.IsVisible(Middle(area)) == true;
    }

    private static Vector3 Middle(BoxCollider area) => area.Transform.PointToWorld(area.Centre);

    private static SceneObject WindowOf(UIDrawPanel panel) => panel.PanelAbove is { } above ? WindowOf(above) : panel.Owner;

    private static string Path(SceneObject thing) =>
        thing.Transform.Parent is { } above ? $"{Path(above.Owner)}/{thing.Name}" : thing.Name;

    private sealed record Arrival(UIDrawPanel Panel, HashSet<UIDrawPanel> Before, float When);
}
