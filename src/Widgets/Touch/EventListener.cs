using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// The scripts' own listener: as <see cref="UIEventListener"/>, with a long press that has a beginning and an end.
/// </summary>
public sealed class EventListener : TouchListener
{
    public enum PressState
    {
        Release,
        Press,
        LongPress,
    }

    /// <summary>Seconds after which a press becomes a long one.</summary>
    public const float m_fLongPressTime = 0.5f;

    /// <summary>True when a long press begins, false when it ends.</summary>
    public BoolDelegate? onLongPress;

    public PressState m_PressState { get; private set; }

    public float m_fPressTime { get; private set; }

    public static EventListener Get(SceneObject go) => go.GetOrAdd<EventListener>();

    internal override void OnPress(bool pressed)
    {
        base.OnPress(pressed);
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

    internal override void OnDrag(Vector2 delta)
    {
        base.OnDrag(delta);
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
