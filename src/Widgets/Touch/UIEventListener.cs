using Engine;

namespace Widgets;

/// <summary>
/// The game's own listener. Its handlers run in the order added, before the object's other components hear of the touch.
/// </summary>
public sealed class UIEventListener : TouchListener
{
    public VoidDelegate? onLongPress, onDragStart, onDragEnd;

    /// <summary>The listener of an object, added when there is none.</summary>
    public static UIEventListener Get(SceneObject go) => go.GetOrAdd<UIEventListener>();

    internal override bool TakesDrags => base.TakesDrags || onDragStart is not null || onDragEnd is not null;

    internal override bool TakesHolds => onLongPress is not null;

    internal void OnLongPress() => onLongPress?.Invoke(Owner);

    internal void OnDragStart() => onDragStart?.Invoke(Owner);

    internal void OnDragEnd() => onDragEnd?.Invoke(Owner);
}
