using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>The scripts' own listener: as <see cref="UIEventListener"/>, with a long press that has a beginning and an end.</summary>
public sealed class EventListener : Component
{
    public delegate void VoidDelegate(SceneObject go);

    public delegate void BoolDelegate(SceneObject go, bool state);

    public delegate void FloatDelegate(SceneObject go, float delta);

    public delegate void VectorDelegate(SceneObject go, Vector2 delta);

    public delegate void ObjectDelegate(SceneObject go, SceneObject other);

    public delegate void StringDelegate(SceneObject go, string text);

    public delegate void KeyCodeDelegate(SceneObject go, Key key);

    public enum PressState
    {
        Release,
        Press,
        LongPress,
    }

    /// <summary>Seconds after which a press becomes a long one.</summary>
    public const float m_fLongPressTime = 0.5f;

    /// <summary>Free value for the caller.</summary>
    public object? parameter;

    public VoidDelegate? onSubmit, onClick, onDoubleClick;
    public BoolDelegate? onHover, onPress, onSelect;

    /// <summary>True when a long press begins, false when it ends.</summary>
    public BoolDelegate? onLongPress;

    public FloatDelegate? onScroll;
    public VectorDelegate? onDrag;
    public ObjectDelegate? onDrop;
    public StringDelegate? onInput;
    public KeyCodeDelegate? onKey;

    public PressState m_PressState { get; private set; }

    public float m_fPressTime { get; private set; }

    public static EventListener Get(SceneObject go) => go.GetOrAdd<EventListener>();

    public void OnSubmit() => onSubmit?.Invoke(Owner);

    public void OnClick() => onClick?.Invoke(Owner);

    public void OnDoubleClick() => onDoubleClick?.Invoke(Owner);

    public void OnHover(bool over) => onHover?.Invoke(Owner, over);

    public void OnSelect(bool selected) => onSelect?.Invoke(Owner, selected);

    public void OnScroll(float delta) => onScroll?.Invoke(Owner, delta);

    public void OnDrop(SceneObject dropped) => onDrop?.Invoke(Owner, dropped);

    public void OnInput(string text) => onInput?.Invoke(Owner, text);

    public void OnKey(Key key) => onKey?.Invoke(Owner, key);

    public void OnPress(bool pressed)
    {
        onPress?.Invoke(Owner, pressed);
        if (onLongPress is null)
        {
            return;
        }

        m_fPressTime = 0;
        if (pressed)
        {
            m_PressState = PressState.Press;
        }
        else
        {
            EndPress();
        }
    }

    public void OnDrag(Vector2 delta)
    {
        onDrag?.Invoke(Owner, delta);
        if (onLongPress is not null)
        {
            EndPress();
        }
    }

    protected override void OnEveryFrame()
    {
        if (m_PressState != PressState.Press || onLongPress is null)
        {
            return;
        }

        m_fPressTime += FrameTime.Delta;
        if (m_fPressTime > m_fLongPressTime)
        {
            m_PressState = PressState.LongPress;
            onLongPress(Owner, true);
        }
    }

    private void EndPress()
    {
        var wasLong = m_PressState == PressState.LongPress;
        m_PressState = PressState.Release;
        if (wasLong)
        {
            onLongPress?.Invoke(Owner, false);
        }
    }
}
