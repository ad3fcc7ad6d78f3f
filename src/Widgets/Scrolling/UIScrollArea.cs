using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Lets the player move the content of the clipping panel on its object. A drag that begins on anything inside moves it,
/// unless that object takes drags itself.
/// </summary>
public sealed partial class UIScrollArea : Component
{
    public enum Movement
    {
        Horizontal,
        Vertical,
        Free,

        /// <summary>Along <see cref="FreeDirection"/>.</summary>
        Custom,
    }

    public enum DragEffect
    {
        None,
        Momentum,

        /// <summary>Content may be pulled past its ends and springs back.</summary>
        MomentumAndSpring,
    }

    private const float AtRest = 0.0001f;
    private const float Slowing = 9;
    private const float SpringStrength = 13;

    [Layout] public Movement Direction = Movement.Vertical;
    [Layout] public Vector2 FreeDirection = new(1, 0);
    [Layout] public DragEffect dragEffect = DragEffect.MomentumAndSpring;
    [Layout] public bool restrictWithinPanel = true;

    /// <summary>Content that fits into the view can't be moved.</summary>
    [Layout] public bool StillWhenFits = true;

    /// <summary>Where the content starts.</summary>
    [Layout] public UIWidget.Pivot RestsAt = UIWidget.Pivot.TopLeft;

    [Layout] public float momentumAmount = 35;

    /// <summary>Momentum for each notch of the wheel.</summary>
    [Layout] public float scrollWheelFactor = 0.25f;

    [Layout(Optional = true)] public UISlider? SideBar, UprightBar;

    public Action? DragStarted, DragEnded, CameToRest;

    /// <summary>Raised on every step of the momentum after the release.</summary>
    public Action? Coasting;

    /// <summary>Raised on every drag step that moves the content.</summary>
    public Action? onDraging;

    /// <summary>The content has to spring back: true from its right or upper end.</summary>
    public Action<bool>? onMove2Bounds;

    private UIDrawPanel? _panel;
    private Vector3 _momentum;
    private Vector3 _lastHit;
    private bool _held;
    private bool _dragging;
    private bool _coasts;

    /// <summary>
    /// Where the content last stood on each axis:
    /// -1 at its start, 1 at its end, else how far it was from fitting.
    /// </summary>
    public Vector3 mConstraint { get; private set; }

    public UIDrawPanel panel => _panel ??= Owner.GetOrAdd<UIDrawPanel>();

    public Vector3 Speed
    {
        get => _momentum;
        set => _momentum = value;
    }

    /// <summary>The box around the content, in the space of the panel.</summary>
    public Bounds bounds
    {
        get
        {
            var all = default(Bounds);
            var any = false;
            foreach (var child in Transform)
            {
                if (child.Owner.Active && ContentBounds.Of(Transform, child) is { Size: var size } b && size != default)
                {
                    all = any ? all.With(b) : b;
                    any = true;
                }
            }

            return all;
        }
    }

    /// <summary>Whether the content may be moved along an axis (0 x, 1 y).</summary>
    public bool CanMove(int axis) => Direction switch
    {
        Movement.Horizontal => axis == 0,
        Movement.Vertical => axis == 1,
        Movement.Custom => (axis == 0 ? FreeDirection.X : FreeDirection.Y) != 0,
        _ => true,
    };

    /// <summary>Whether the content is larger than the view along an axis.</summary>
    public bool NeedsMove(int axis)
    {
        var (content, r) = (bounds.Size, panel.ShiftedClipArea);
        return axis == 0 ? content.X > r.Z + 0.5f : content.Y > r.W + 0.5f;
    }

    /// <summary>Moves the content by design pixels.</summary>
    public void MoveBy(Vector3 step)
    {
        if (step != default)
        {
            Transform.LocalPosition += step;
            panel.ClipShift -= new Vector2(step.X, step.Y);
        }
    }

    /// <summary>Moves the start edge of the content to the start edge of the view.</summary>
    public void ResetPosition()
    {
        var start = UIWidget.PivotPoint(RestsAt);
        SetDragAmount(start.X + 0.5f, 0.5f - start.Y);
        mConstraint = new Vector3(-1, -1, 0);
    }

    public void ResetPositionToBottom()
    {
        if (!Owner.ActiveInScene || !Enabled)
        {
            return;
        }

        var start = UIWidget.PivotPoint(RestsAt);
        SetDragAmount(0.5f - start.X, start.Y + 0.5f);
        mConstraint = new Vector3(1, 1, 0);
    }

    /// <summary>Scrolls to a part of the way, each axis from 0 (left, top) to 1.</summary>
    public void SetDragAmount(float x, float y)
    {
        StopMoving();
        var (b, r) = (bounds, panel.ShiftedClipArea);
        var edge = panel.ClipKind == UIDrawPanel.Clip.Soft && panel.KeepsOffSoftEdge ? panel.SoftEdge : default;
        var half = new Vector2(r.Z / 2, r.W / 2) - edge;
        var to = new Vector2(
            float.Lerp(b.Min.X + half.X, b.Max.X - half.X, x),
            float.Lerp(b.Max.Y - half.Y, b.Min.Y + half.Y, y));
        MoveBy(new Vector3(CanMove(0) ? r.X - to.X : 0, CanMove(1) ? r.Y - to.Y : 0, 0));
        UpdateBars();
    }

    /// <summary>How far the content is scrolled, each axis from 0 to 1.</summary>
    public void GetDragAmount(out float x, out float y)
    {
        var (b, r) = (bounds, panel.ShiftedClipArea);
        x = Amount(r.X - (b.Min.X + r.Z / 2), b.Max.X - r.Z / 2 - (b.Min.X + r.Z / 2));
        y = Amount(b.Max.Y - r.W / 2 - r.Y, b.Max.Y - r.W / 2 - (b.Min.Y + r.W / 2));
    }

    public void StopMoving()
    {
        _momentum = default;
        if (Owner.Get<SpringPanel>() is { } spring)
        {
            spring.Enabled = false;
        }
    }

    /// <summary>Brings content that lies past its ends back, at once or by a spring. Answers whether it had to move.</summary>
    public bool KeepInside(bool atOnce, bool horizontal = true, bool vertical = true)
    {
        var step = FindEnds(horizontal, vertical);
        if (step.LengthSquared() <= 0.1f)
        {
            return false;
        }

        if (horizontal) { onMove2Bounds?.Invoke(step.X <= 0); }
        if (vertical) { onMove2Bounds?.Invoke(step.Y > 0); }
        if (atOnce || dragEffect != DragEffect.MomentumAndSpring)
        {
            MoveBy(step);
            StopMoving();
        }
        else
        {
            var to = Transform.LocalPosition + step;
            SpringPanel.Start(Owner, new Vector3(MathF.Round(to.X), MathF.Round(to.Y), to.Z), SpringStrength);
        }

        return true;
    }

    public bool isStartPos => Constraint < 0;

    public bool isEndPos => Constraint > 0;

    /// <summary>Moves the scroll bars to where the content stands.</summary>
    public void UpdateBars()
    {
        if (SideBar is null && UprightBar is null)
        {
            return;
        }

        GetDragAmount(out var x, out var y);
        SideBar.OrNull()?.Show(x);
        UprightBar.OrNull()?.Show(y);
    }

    protected override void OnFirstFrame() => panel.Beyond = Beyond;

    private Vector4 Beyond()
    {
        var ((min, max), r) = (panel.Extent, panel.ShiftedClipArea);
        var (low, high) = (new Vector2(r.X - r.Z / 2, r.Y - r.W / 2), new Vector2(r.X + r.Z / 2, r.Y + r.W / 2));
        var moves = new Vector2(CanMove(0) ? 1 : 0, CanMove(1) ? 1 : 0);
        return new Vector4((low - min) * moves, (max.X - high.X) * moves.X, (max.Y - high.Y) * moves.Y);
    }

    /// <summary>Notes at which ends the content stands, and answers how far it has to go to fit.</summary>
    private Vector3 FindEnds(bool horizontal, bool vertical)
    {
        var b = bounds;
        var step = panel.OffsetToFit(new Vector2(b.Min.X, b.Min.Y), new Vector2(b.Max.X, b.Max.Y));
        step = new Vector3(horizontal ? step.X : 0, vertical ? step.Y : 0, 0);
        panel.CheckPanelScrollState(out var isLeft, out var isRight, out var isTop, out var isBottom);
        mConstraint = new Vector3(
            !horizontal ? 0 : isLeft ? -1 : isRight ? 1 : step.X,
            !vertical ? 0 : isBottom ? 1 : isTop ? -1 : step.Y, 0);
        return step;
    }

    private float Constraint =>
        Direction is Movement.Horizontal or Movement.Free || (Direction == Movement.Custom && FreeDirection.X != 0)
            ? mConstraint.X
            : mConstraint.Y;

    private static float Amount(float way, float whole)
    {
        var part = whole == 0 ? 0 : MathF.Round(way / whole, 2);
        return float.IsNaN(part) ? 0 : Math.Clamp(part, 0, 1);
    }
}
