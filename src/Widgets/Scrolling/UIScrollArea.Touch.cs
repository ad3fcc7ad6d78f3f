using System.Numerics;
using Engine;

namespace Widgets;

public sealed partial class UIScrollArea
{
    public bool IsPressed => _held;

    /// <summary>The finger has lifted, whether it dragged or only stopped the content.</summary>
    internal event Action? Released;

    /// <summary>A finger on the content stops it.</summary>
    internal void Hold(UITouch touch)
    {
        _held = true;
        _coasts = false;
        StopMoving();
        _lastHit = touch.HitPoint;
    }

    internal void StartDrag(UITouch touch)
    {
        _dragging = true;
        touch.MeetsPlane(Transform.Position, Transform.Forward, out _lastHit);
        DragStarted?.Invoke();
    }

    internal void Drag(UITouch touch)
    {
        if (!_dragging || !Enabled || !touch.MeetsPlane(Transform.Position, Transform.Forward, out var hit))
        {
            return;
        }

        var step = Along(hit - _lastHit);
        _lastHit = hit;
        if (step == default)
        {
            return;
        }

        _momentum = dragEffect == DragEffect.None
            ? default
            : Vector3.Lerp(_momentum, _momentum + step * (0.01f * momentumAmount), 0.67f);
        if (dragEffect == DragEffect.MomentumAndSpring && restrictWithinPanel && IsPastEnd())
        {
            // Past its end the content follows the finger half as far.
            step /= 2;
            _momentum /= 2;
        }

        MoveInWorld(step);
        if (restrictWithinPanel && dragEffect != DragEffect.MomentumAndSpring)
        {
            KeepInside(true, CanMove(0), CanMove(1));
        }

        UpdateBars();
        onDraging?.Invoke();
    }

    internal void EndDrag()
    {
        _dragging = false;
        _coasts = true;
        DragEnded?.Invoke();
    }

    internal void Release()
    {
        _held = false;
        if (restrictWithinPanel)
        {
            _coasts |= KeepInside(false, CanMove(0), CanMove(1));
        }

        Released?.Invoke();
    }

    /// <summary>By notches of the wheel; up shows what is further up.</summary>
    internal void Scroll(float notches)
    {
        var push = -notches * scrollWheelFactor * 0.2f;
        var way = Along(Direction == Movement.Horizontal ? new Vector3(-push, 0, 0) : new Vector3(0, push, 0));
        if (Owner.Get<SpringPanel>() is { Enabled: true } spring
            && Vector3.Dot(way, spring.target - Transform.LocalPosition) > 0)
        {
            // A list on its way back from beyond its end would take no notice of the wheel until it is there.
            _ = restrictWithinPanel && KeepInside(true, CanMove(0), CanMove(1));
            StopMoving();
        }

        _momentum += way;
        _coasts = true;
    }

    protected override void OnSwitchedOff() => (_held, _dragging, _coasts, _momentum) = (false, false, false, default);

    protected override void OnAfterFrame()
    {
        if (_held || !_coasts)
        {
            if (_held && !_dragging)
            {
                _momentum = default;
            }
            else if (_held)
            {
                // A finger that rests before it lifts leaves no momentum.
                Springs.Dampen(ref _momentum, Slowing, FrameTime.RealDelta);
            }

            return;
        }

        if (_momentum.Length() > AtRest)
        {
            MoveInWorld(Springs.Dampen(ref _momentum, Slowing, FrameTime.RealDelta));
            if (restrictWithinPanel && KeepInside(false, CanMove(0), CanMove(1)))
            {
                _momentum = default;
            }

            UpdateBars();
            Coasting?.Invoke();
            return;
        }

        if (Owner.Get<SpringPanel>() is { Enabled: true })
        {
            UpdateBars();
            return;
        }

        _momentum = default;
        _coasts = false;
        // What was noted before the spring is the way back, whose sign would mean the opposite end.
        FindEnds(CanMove(0), CanMove(1));
        CameToRest?.Invoke();
    }

    /// <summary>The part of a way in the world that the content may go.</summary>
    private Vector3 Along(Vector3 way)
    {
        way = Vector3.Transform(way, Quaternion.Inverse(Transform.Rotation));
        if (Direction == Movement.Custom)
        {
            way *= new Vector3(FreeDirection, 0);
        }

        way = new Vector3(MayMove(0) ? way.X : 0, MayMove(1) ? way.Y : 0, 0);
        return Transform.DirectionToWorld(way);
    }

    private bool MayMove(int axis) => CanMove(axis) && (!StillWhenFits || !restrictWithinPanel || NeedsMove(axis));

    private void MoveInWorld(Vector3 way)
    {
        var parent = Transform.Parent;
        var local = parent is null ? way : Vector3.TransformNormal(way, parent.ToLocal);
        MoveBy(local with { Z = 0 });
    }

    private bool IsPastEnd()
    {
        var b = bounds;
        var step = panel.OffsetToFit(new Vector2(b.Min.X, b.Min.Y), new Vector2(b.Max.X, b.Max.Y));
        return (CanMove(0) && MathF.Abs(step.X) > 1) || (CanMove(1) && MathF.Abs(step.Y) > 1);
    }
}
