using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Hands the touches of its object to whoever has added a handler.</summary>
public abstract class TouchListener : Component
{
    public delegate void VoidDelegate(SceneObject go);

    public delegate void BoolDelegate(SceneObject go, bool state);

    public delegate void FloatDelegate(SceneObject go, float delta);

    public delegate void VectorDelegate(SceneObject go, Vector2 delta);

    public delegate void ObjectDelegate(SceneObject go, SceneObject other);

    public delegate void StringDelegate(SceneObject go, string text);

    public delegate void KeyCodeDelegate(SceneObject go, Key key);

    /// <summary>Free value for whoever added the listener.</summary>
    public object? parameter;

    public VoidDelegate? onSubmit, onClick, onDoubleClick;
    public BoolDelegate? onHover, onPress, onSelect;
    public FloatDelegate? onScroll;
    public VectorDelegate? onDrag;
    public ObjectDelegate? onDrop;
    public StringDelegate? onInput;
    public KeyCodeDelegate? onKey;

    /// <summary>Takes drags for itself, so that they don't scroll the list around it.</summary>
    internal virtual bool TakesDrags => onDrag is not null;

    internal virtual bool TakesHolds => false;

    internal bool TakesTaps => onClick is not null || onPress is not null || onDoubleClick is not null;

    internal void OnSubmit() => onSubmit?.Invoke(Owner);

    internal void OnClick() => onClick?.Invoke(Owner);

    internal void OnDoubleClick() => onDoubleClick?.Invoke(Owner);

    internal void OnHover(bool over) => onHover?.Invoke(Owner, over);

    internal virtual void OnPress(bool pressed) => onPress?.Invoke(Owner, pressed);

    internal void OnSelect(bool selected) => onSelect?.Invoke(Owner, selected);

    internal void OnScroll(float delta) => onScroll?.Invoke(Owner, delta);

    internal virtual void OnDrag(Vector2 delta) => onDrag?.Invoke(Owner, delta);

    internal void OnDrop(SceneObject dropped) => onDrop?.Invoke(Owner, dropped);

    internal void OnInput(string text) => onInput?.Invoke(Owner, text);

    internal void OnKey(Key key) => onKey?.Invoke(Owner, key);
}
