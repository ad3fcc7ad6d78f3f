using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Stands beside the camera that draws the windows and turns touches into events of the object in front; nothing passes
/// through it and nothing goes on to its parents. Switched off, it stops all touches.
/// </summary>
public sealed partial class UITouchCamera : Component
{
    /// <summary>Seconds after which a resting touch is a long press and no click any more, on what knows long presses.</summary>
    public const float LongPressDelay = 0.8f;

    /// <summary>Design pixels that a touch may move before it drags.</summary>
    public const float DragThreshold = 10;

    /// <summary>Seconds within which a second click makes a double click.</summary>
    public const float DoubleClickTime = 0.35f;

    /// <summary>Seconds in which nobody has read what a tap has opened.</summary>
    private const float TimeToSee = 0.5f;

    private readonly List<UITouch> _touches = [];

    /// <summary>Quick taps in one place that began with a button, or those of a key.</summary>
    private Row? _row;
    private SceneObject? _lastClicked;
    private float _lastClickAt = -1;

    /// <summary>The one in use, even while it is switched off.</summary>
    public static UITouchCamera? main { get; private set; }

    /// <summary>The touch whose event is being delivered, or the last one.</summary>
    public static UITouch? current { get; private set; }

    /// <summary>Gets what touches no window: the city and the maps live on it.</summary>
    public static SceneObject? Catcher { get; set; }

    /// <summary>The object pressed last, which gets keys and typed text while nothing covers it.</summary>
    public static SceneObject? Selection { get; private set; }

    public Camera camera => Owner.Get<Camera>()!;

    /// <summary>Makes an object with a camera as windows need it: flat, half height 1, drawn over the scene.</summary>
    public static UITouchCamera Make(string name)
    {
        var made = new SceneObject(name) { Layer = Layers.NewUI };
        var camera = made.Add<Camera>();
        camera.Flat = true;
        camera.FlatSize = 1;
        camera.Near = -10;
        camera.Far = 10;
        camera.Depth = 10;
        camera.Clear = ClearKind.Depth;
        camera.LayerMask = (1 << Layers.NewUI) | (1 << Layers.BlackFrame) | (1 << Layers.NewUI1);
        return made.Add<UITouchCamera>();
    }

    /// <summary>Gives an object the focus for typing, or takes it from all.</summary>
    public static void Select(SceneObject? go)
    {
        go = go.OrNull();
        if (ReferenceEquals(Selection, go))
        {
            return;
        }

        var before = Selection.OrNull();
        Selection = go;
        if (before is not null)
        {
            Deliver(before, "OnSelect", false);
        }

        if (go is not null && ReferenceEquals(Selection, go))
        {
            Deliver(go, "OnSelect", true);
        }
    }

    /// <summary>Tells an object's listener and then its other components, by the name of the event.</summary>
    public static void Deliver(SceneObject go, string message, object? argument = null)
    {
        if (go == null)
        {
            return;
        }

        var parts = go.GetAll<Component>();
        foreach (var part in parts)
        {
            if (part is UIEventListener)
            {
                Messages.Deliver(part, message, argument);
            }
        }

        foreach (var part in parts)
        {
            if (part is not UIEventListener)
            {
                Messages.Deliver(part, message, argument);
            }
        }
    }

    protected override void OnCreated() => Owner.GetOrAdd<Afterimages>();

    /// <summary>A window that brings a camera of its own doesn't take over.</summary>
    protected override void OnSwitchedOn() => main = main.OrNull() ?? this;

    protected override void OnSwitchedOff()
    {
        // Pressed objects are told of the release.
        foreach (var touch in _touches.ToArray())
        {
            Release(touch, false);
        }

        _touches.Clear();
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(main, this))
        {
            main = null;
        }
    }

    protected override void OnEveryFrame()
    {
        if (main.OrNull() is not { Enabled: true, Owner.ActiveInScene: true })
        {
            main = this;
        }

        foreach (var info in Pointer.Touches.ToArray())
        {
            Follow(info);
        }

        if (_touches.Count == 0)
        {
            Hover();
        }

        AnswerMouse();
        SendKeys();
    }

    private void Follow(TouchInfo info)
    {
        var touch = _touches.Find(t => t.Id == info.Id);
        if (touch is null)
        {
            // A touch that began while touches were stopped stays without effect.
            if (info.Phase != TouchPhase.Began)
            {
                return;
            }

            touch = new UITouch(info.Id, camera) { position = info.Position };
            _touches.Add(touch);
            current = touch;
            Press(touch);
            return;
        }

        current = touch;
        touch.delta = info.Position - touch.position;
        touch.position = info.Position;
        touch.Travelled += touch.delta;
        Look(touch);
        if (touch.delta != default)
        {
            Move(touch);
        }
        else if (info.Phase != TouchPhase.Ended && touch.MayClick && !touch.DragStarted
            && FrameTime.RealNow - touch.PressedAt > LongPressDelay && touch.pressed.OrNull() is { } held
            && Takes(held, "OnLongPress", null, static listener => listener.TakesHolds))
        {
            // Only a finger that is still down: one slow frame must not turn a tap into a long press.
            touch.MayClick = false;
            Deliver(held, "OnLongPress");
        }

        if (info.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
        {
            _touches.Remove(touch);
            Release(touch, info.Phase == TouchPhase.Ended);
        }
    }

    private void Press(UITouch touch)
    {
        Look(touch);
        touch.MayClick = true;
        touch.PressedAt = FrameTime.RealNow;
        touch.Scrolled = ScrolledBy(touch.current.OrNull());
        touch.Scrolled?.Hold(touch);
        if (IsMeantForWhatLayThere(touch))
        {
            return;
        }

        touch.pressed = touch.current;
        Select(touch.pressed);
        if (touch.pressed.OrNull() is { } go)
        {
            Deliver(go, "OnPress", true);
        }
    }

    /// <summary>A key was hit that taps nothing, such as Enter in a text. Quick ones after it tap no button.</summary>
    public void BeginRow(int finger) => _row =
        new Row(finger, default, null, false, FrameTime.RealNow, FrameTime.RealNow, FrameTime.RealNow);

    /// <summary>
    /// Quick taps in one place are meant for the panel of the button with which they began. They would otherwise buy what lies
    /// behind a window that has closed, or answer a question that nobody has read.
    /// </summary>
    private bool IsMeantForWhatLayThere(UITouch touch)
    {
        var go = touch.current.OrNull();
        var isButton = go is not null && ShapeOver(go) == PointerShape.Hand;
        var panel = go is null ? null : UIDrawPanel.Find(go.Transform, false);
        var isSingle = go?.Get<SingleClick>() is not null;
        var closes = go?.Get<ClosesWindow>() is not null;
        var now = touch.PressedAt;
        if (_row is { } row && row.Finger == touch.Id
            && IsWithin(panel?.ShownAt > row.Since ? TimeToSee : DoubleClickTime, row.At)
            && (touch.Id == UIFinger.OfKeys
                || (touch.position - row.Place).Length() < DragThreshold * UIScreenRoot.PixelsPerUnit)
            && (isSingle || row.Panel is null || !ReferenceEquals(row.Panel, panel)) && !(row.Closes && closes))
        {
            // What is tapped away anywhere, like a box of rewards, only waits for the end of a double click.
            _row = row with { At = now, ButtonAt = isButton ? now : row.ButtonAt };
            return isButton || IsWithin(DoubleClickTime, row.ButtonAt);
        }

        // A key has no place: a player who hammers on it through a talk would begin whatever comes next.
        _row = isButton || touch.Id == UIFinger.OfKeys
            ? new Row(touch.Id, touch.position, isSingle ? null : panel, closes, now, now, isButton ? now : float.MinValue)
            : null;
        return false;
    }

    /// <summary>The tap may have come at any time since the last frame, which was long if a window has opened in it.</summary>
    private static bool IsWithin(float seconds, float last) => FrameTime.RealNow - FrameTime.RealDelta - last < seconds;

    private static void Move(UITouch touch)
    {
        var go = touch.pressed.OrNull();
        if (!touch.DragStarted)
        {
            if (touch.Travelled.Length() < DragThreshold * UIScreenRoot.PixelsPerUnit)
            {
                return;
            }

            // A small drag on a button still counts as a click: the hand may tremble.
            touch.DragStarted = true;
            touch.MayClick &= touch.Scrolled is null && go is not null && !ReferenceEquals(go, Catcher) && !TakesDrags(go);
            touch.Scrolled?.StartDrag(touch);
            if (go is not null)
            {
                Deliver(go, "OnDragStart");
            }
        }

        touch.Scrolled?.Drag(touch);
        if (go is not null)
        {
            // In design pixels: what is dragged keeps up with the pointer on every screen.
            Deliver(go, "OnDrag", touch.delta / UIScreenRoot.PixelsPerUnit);
        }
    }

    private void Release(UITouch touch, bool mayClick)
    {
        current = touch;
        touch.IsDown = false;
        touch.current = mayClick ? touch.current : null;
        var go = touch.pressed.OrNull();
        if (touch.DragStarted)
        {
            _row = null;
            touch.Scrolled?.EndDrag();
            if (go is not null)
            {
                Deliver(go, "OnDragEnd");
            }
        }

        touch.Scrolled?.Release();
        if (go is null)
        {
            return;
        }

        Deliver(go, "OnPress", false);
        var under = touch.current.OrNull();
        if (mayClick && touch.MayClick && ReferenceEquals(under, go))
        {
            Click(go);
        }
        else if (mayClick && touch.DragStarted && under is not null && !ReferenceEquals(under, go))
        {
            Deliver(under, "OnDrop", go);
        }
    }

    private void Click(SceneObject go)
    {
        var now = FrameTime.RealNow;
        var isSecond = ReferenceEquals(_lastClicked, go) && now - _lastClickAt < DoubleClickTime;
        (_lastClicked, _lastClickAt) = isSecond ? (null, -1) : (go, now);
        Deliver(go, "OnClick");
        if (isSecond)
        {
            Deliver(go, "OnDoubleClick");
        }
    }

    private void Look(UITouch touch)
    {
        touch.current = Front(touch.position, out var hit);
        touch.HitPoint = hit;
    }

    private static void SendKeys()
    {
        if (Selection.OrNull() is not { ActiveInScene: true } go)
        {
            return;
        }

        if (Keys.Composed is { } composed && !IsCovered(go))
        {
            Deliver(go, "OnCompose", composed);
        }

        if (Keys.Typed.Length > 0 && !IsCovered(go))
        {
            Deliver(go, "OnInput", Keys.Typed);
        }

        foreach (var key in _allKeys)
        {
            // Asked for each key, because the one before may have opened something.
            if (Keys.Pressed(key) && !IsCovered(go))
            {
                Deliver(go, "OnKey", key);
            }
        }
    }

    /// <summary>
    /// What no finger can reach gets no keys either.
    /// It keeps the focus, for when the question over it has gone.
    /// </summary>
    private static bool IsCovered(SceneObject go) =>
        go.Get<BoxCollider>() is { Enabled: true } && UIFinger.WhyNot(go) is not null;

    private static readonly Key[] _allKeys = Enum.GetValues<Key>();

    /// <summary>The list that a drag on this object moves: the nearest above, unless the object takes drags itself.</summary>
    private static UIScrollArea? ScrolledBy(SceneObject? go)
    {
        if (go is null || ReferenceEquals(go, Catcher))
        {
            return null;
        }

        if (go.Get<DragScroll>() is { } chosen)
        {
            return chosen.Area.OrNull();
        }

        return !TakesDrags(go) && go.GetAbove<UIScrollArea>() is { Enabled: true } area ? area : null;
    }

    private static bool TakesDrags(SceneObject go) => Takes(go, "OnDrag", Vector2.Zero, static listener => listener.TakesDrags);

    /// <summary>A listener takes every event, but only hands on those for which it has a handler.</summary>
    private static bool Takes(SceneObject go, string message, object? argument, Func<TouchListener, bool> hasHandler) =>
        go.GetAll<Component>().Any(part =>
            part is TouchListener listener ? hasHandler(listener) : Messages.Reaches(part, message, argument));

    /// <param name="Panel">Null if the taps after the first one are meant for nothing.</param>
    /// <param name="Since">The first tap.</param>
    /// <param name="At">The last tap, whatever it hit.</param>
    /// <param name="ButtonAt">The last tap on a button.</param>
    private sealed record Row(int Finger, Vector2 Place, UIDrawPanel? Panel, bool Closes, float Since, float At, float ButtonAt);
}
