using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>One side of an anchored rectangle.</summary>
[LayoutData]
public sealed class AnchorSide
{
    /// <summary>An object with a widget or panel; null for the screen.</summary>
    public Transform? target;

    /// <summary>Place on the target, from 0 (left or bottom) to 1.</summary>
    public float Share;

    /// <summary>Design pixels from there.</summary>
    public int Offset;
}

/// <summary>
/// Hangs the sides of the widget or panel on its object on the screen, a panel or another widget.
/// Sides without an entry stay.
/// </summary>
public sealed class UIAnchor : Component
{
    /// <summary>When the sides are brought into place.</summary>
    public enum Update
    {
        OnEnable = 0,
        EachFrame = 1,
        OnStart = 2,
    }

    /// <summary>
    /// The part of the screen's half width and height that the cut-out of the display leaves free;
    /// 1 when there is none.
    /// </summary>
    public static Vector2 SafePart { get; set; } = Vector2.One;

    [Layout] public Update Follows;
    [Layout(Optional = true)] public AnchorSide? left, right, bottom, top;

    public void UpdateAnchors()
    {
        var widget = Owner.Get<UIWidget>();
        var panel = widget is null ? Owner.Get<UIDrawPanel>() : null;
        if (widget is null && panel is null)
        {
            return;
        }

        var safe = widget?.inSafeArea ?? panel!.inSafeArea;
        var (min, max) = Corners(widget, panel);
        min = new Vector2(Place(left, 0, safe) ?? min.X, Place(bottom, 1, safe) ?? min.Y);
        max = new Vector2(Place(right, 0, safe) ?? max.X, Place(top, 1, safe) ?? max.Y);
        if (panel is not null)
        {
            var offset = Transform.LocalPosition;
            panel.ClipArea = new Vector4((min.X + max.X) / 2 - offset.X, (min.Y + max.Y) / 2 - offset.Y, max.X - min.X,
                max.Y - min.Y);
            return;
        }

        widget!.SetSize((int)MathF.Round(max.X - min.X), (int)MathF.Round(max.Y - min.Y));
        var pivot = UIWidget.PivotPoint(widget.pivot) + new Vector2(0.5f);
        Transform.LocalPosition = new Vector3(min + (max - min) * pivot, Transform.LocalPosition.Z);
    }

    protected override void OnSwitchedOn()
    {
        View.Resized += UpdateAnchors;
        if (Follows != Update.OnStart)
        {
            UpdateAnchors();
        }
    }

    protected override void OnSwitchedOff() => View.Resized -= UpdateAnchors;

    protected override void OnFirstFrame() => UpdateAnchors();

    protected override void OnEveryFrame()
    {
        if (Follows == Update.EachFrame)
        {
            UpdateAnchors();
        }
    }

    /// <summary>The present corners, in the space of the parent.</summary>
    private (Vector2 Min, Vector2 Max) Corners(UIWidget? widget, UIDrawPanel? panel)
    {
        var corners = widget?.CornersInside ?? panel!.CornersInside;
        var at = Transform.LocalPosition;
        return (new Vector2(corners[0].X + at.X, corners[0].Y + at.Y), new Vector2(corners[2].X + at.X, corners[2].Y + at.Y));
    }

    /// <summary>Where a side belongs on its axis, in the space of the parent; null when it isn't anchored.</summary>
    private float? Place(AnchorSide? side, int axis, bool safe)
    {
        if (side is null)
        {
            return null;
        }

        var target = side.target.OrNull()?.Owner;
        var panel = target?.Get<UIDrawPanel>();
        var corners = target?.Get<UIWidget>()?.CornersInWorld
            ?? (panel is { IsClipping: true } ? panel.CornersInWorld : Screen(safe));
        var parent = Transform.Parent;
        if (parent is not null)
        {
            corners = Array.ConvertAll(corners, parent.PointToLocal);
        }

        var (low, high) = axis == 0 ? (corners[0].X, corners[2].X) : (corners[0].Y, corners[2].Y);
        return float.Lerp(low, high, side.Share) + side.Offset;
    }

    /// <summary>The corners of what the camera sees.</summary>
    private static Vector3[] Screen(bool safe)
    {
        var half = new Vector2(UIScreenRoot.ScreenWidth, UIScreenRoot.ScreenHeight) / 2 * UIScreenRoot.WorldPerUnit
            * (safe ? SafePart : Vector2.One);
        var centre = UITouchCamera.main.OrNull()?.Transform.Position ?? default;
        return
        [
            new(centre.X - half.X, centre.Y - half.Y, 0), new(centre.X - half.X, centre.Y + half.Y, 0),
            new(centre.X + half.X, centre.Y + half.Y, 0), new(centre.X + half.X, centre.Y - half.Y, 0),
        ];
    }
}
