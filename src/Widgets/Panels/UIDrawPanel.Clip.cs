using System.Numerics;
using Engine;

namespace Widgets;

public sealed partial class UIDrawPanel
{
    /// <summary>How a panel cuts off what lies outside its region.</summary>
    public enum Clip
    {
        None = 0,

        /// <summary>By a picture. The region cuts, the picture itself isn't used.</summary>
        TextureMask = 1,

        /// <summary>By a rectangle with soft edges.</summary>
        Soft = 3,
    }

    private const float EdgeTolerance = 5;
    private const float FadeOfMore = 22;

    // How far the frames and shadows of the last row may reach beyond the region.
    private const float Overhang = 12;

    [Layout] private Clip _clipKind;
    [Layout] private Vector4 _clipArea = new(0, 0, 300, 200);
    [Layout] private Vector2 _clipShift;
    [Layout] private Vector2 _softEdge = new(4, 4);

    /// <summary>Content comes to rest inside the soft edges, not under them.</summary>
    [Layout] public bool KeepsOffSoftEdge = true;

    /// <summary>The content rectangle and the clip area of the last <see cref="OffsetToFit"/>.</summary>
    public Vector2 minRect, maxRect, minArea, maxArea;

    /// <summary>
    /// How far content goes on beyond the left, lower, right and upper side. It fades out there: a row that ends with the
    /// region would look like the last one.
    /// </summary>
    public Func<Vector4>? Beyond;

    /// <summary>The clip region has moved: lists put their rows in order.</summary>
    public Action<UIDrawPanel>? ClipMoved;

    public Clip ClipKind
    {
        get => _clipKind;
        set
        {
            if (_clipKind != value)
            {
                _clipKind = value;
                RebuildAllDrawCalls();
            }
        }
    }

    /// <summary>Centre x and y, width and height, before the offset.</summary>
    public Vector4 ClipArea
    {
        get => _clipArea;
        set
        {
            if (_clipArea != value)
            {
                _clipArea = value;
                TellOfMove();
            }
        }
    }

    /// <summary>Moves against the panel's object when its content scrolls, so the region stays on the screen.</summary>
    public Vector2 ClipShift
    {
        get => _clipShift;
        set
        {
            if (_clipShift != value)
            {
                _clipShift = value;
                TellOfMove();
            }
        }
    }

    public Vector2 SoftEdge
    {
        get => _softEdge;
        set => _softEdge = value;
    }

    /// <summary>The soft edge of the left, lower, right and upper side.</summary>
    public Vector4 Softness
    {
        get
        {
            var soft = _clipKind == Clip.Soft ? new Vector4(_softEdge, _softEdge.X, _softEdge.Y) : default;
            if (Beyond?.Invoke() is { } more)
            {
                for (var side = 0; side < 4; side++)
                {
                    soft[side] = more[side] > Overhang ? MathF.Max(soft[side], FadeOfMore) : soft[side];
                }
            }

            return soft;
        }
    }

    public bool IsClipping => _clipKind != Clip.None;

    /// <summary>The clip region with its offset; the whole screen for a panel that doesn't clip.</summary>
    public Vector4 ShiftedClipArea => IsClipping
        ? _clipArea with { X = _clipArea.X + _clipShift.X, Y = _clipArea.Y + _clipShift.Y }
        : new Vector4(0, 0, UIScreenRoot.ScreenWidth, UIScreenRoot.ScreenHeight);

    /// <summary>The number of clipping panels from this one upwards.</summary>
    public int ClipLevels
    {
        get
        {
            var count = 0;
            for (var panel = this; panel is not null; panel = panel.PanelAbove)
            {
                count += panel.IsClipping ? 1 : 0;
            }

            return count;
        }
    }

    /// <summary>Bottom left, top left, top right, bottom right of the region, in the space of the panel.</summary>
    public Vector3[] CornersInside
    {
        get
        {
            var r = ShiftedClipArea;
            var (w, h) = (r.Z / 2, r.W / 2);
            return [new(r.X - w, r.Y - h, 0), new(r.X - w, r.Y + h, 0), new(r.X + w, r.Y + h, 0), new(r.X + w, r.Y - h, 0)];
        }
    }

    /// <summary>The same corners in the world.</summary>
    public Vector3[] CornersInWorld => Array.ConvertAll(CornersInside, Transform.PointToWorld);

    /// <summary>Whether a part of the widget lies inside the regions of this panel and of all above.</summary>
    public bool IsVisible(UIWidget w)
    {
        if (w == null || !w.Owner.ActiveInScene || !w.Enabled || w.ShownAlpha < 0.001f)
        {
            return false;
        }

        var corners = w.CornersInWorld;
        for (var panel = this; panel is not null; panel = panel.PanelAbove)
        {
            if (panel.IsClipping && !panel.Touches(corners))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Whether a point of the world lies inside the regions of this panel and of all above.</summary>
    public bool IsVisible(Vector3 worldPoint)
    {
        for (var panel = this; panel is not null; panel = panel.PanelAbove)
        {
            if (panel.IsClipping)
            {
                var p = panel.Transform.PointToLocal(worldPoint);
                var r = panel.ShiftedClipArea;
                if (MathF.Abs(p.X - r.X) > r.Z / 2 || MathF.Abs(p.Y - r.Y) > r.W / 2)
                {
                    return false;
                }
            }
        }

        return true;
    }

    /// <summary>
    /// How far content between these corners has to move to stay inside the region;
    /// larger content stays without a gap.
    /// </summary>
    public Vector3 OffsetToFit(Vector2 min, Vector2 max)
    {
        var r = ShiftedClipArea;
        var half = new Vector2(r.Z, r.W) / 2;
        if (KeepsOffSoftEdge && _clipKind == Clip.Soft)
        {
            half -= _softEdge;
        }

        (minRect, maxRect) = (min, max);
        (minArea, maxArea) = (new Vector2(r.X, r.Y) - half, new Vector2(r.X, r.Y) + half);
        return new Vector3(Fit(min.X, max.X, minArea.X, maxArea.X), Fit(min.Y, max.Y, minArea.Y, maxArea.Y), 0);
    }

    /// <summary>At which edges of the region the content stood at the last <see cref="OffsetToFit"/>.</summary>
    public void CheckPanelScrollState(out bool isLeft, out bool isRight, out bool isTop, out bool isBottom)
    {
        isLeft = MathF.Abs(minRect.X - minArea.X) <= EdgeTolerance;
        isRight = MathF.Abs(maxRect.X - maxArea.X) <= EdgeTolerance;
        isTop = MathF.Abs(maxRect.Y - maxArea.Y) <= EdgeTolerance;
        isBottom = MathF.Abs(minRect.Y - minArea.Y) <= EdgeTolerance;
    }

    /// <summary>
    /// Moves an object below the panel back into the region, at once or by a spring.
    /// Answers whether it had to move.
    /// </summary>
    public bool PushInside(Transform t, bool atOnce)
    {
        var bounds = ContentBounds.Of(Transform, t);
        var step = OffsetToFit(new Vector2(bounds.Min.X, bounds.Min.Y), new Vector2(bounds.Max.X, bounds.Max.Y));
        if (step.LengthSquared() <= 0)
        {
            return false;
        }

        if (atOnce)
        {
            t.LocalPosition += step;
            if (t.Owner.Get<SpringPosition>() is { } spring)
            {
                spring.Enabled = false;
            }
        }
        else
        {
            SpringPosition.Begin(t.Owner, t.LocalPosition + step, 13);
        }

        return true;
    }

    private static float Fit(float min, float max, float low, float high)
    {
        var spare = max - min - (high - low);
        if (spare > 0)
        {
            low -= spare;
            high += spare;
        }

        return min < low ? low - min : max > high ? high - max : 0;
    }

    private bool Touches(Vector3[] worldCorners)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        foreach (var corner in worldCorners)
        {
            var p = Transform.PointToLocal(corner);
            min = Vector2.Min(min, new Vector2(p.X, p.Y));
            max = Vector2.Max(max, new Vector2(p.X, p.Y));
        }

        var r = ShiftedClipArea;
        return min.X <= r.X + r.Z / 2 && max.X >= r.X - r.Z / 2 && min.Y <= r.Y + r.W / 2 && max.Y >= r.Y - r.W / 2;
    }

    private void TellOfMove() => ClipMoved?.Invoke(this);

    /// <summary>
    /// The regions of this panel and of all above as one rectangle in the space of this panel, with the softness of each
    /// side (left, bottom, right, top). False when nothing is left to see.
    /// </summary>
    private bool FoldClips(out Vector4 clip, out Vector4 soft)
    {
        var (min, max) = (new Vector2(float.MinValue), new Vector2(float.MaxValue));
        soft = default;
        var any = false;
        for (var panel = this; panel is not null; panel = panel.PanelAbove)
        {
            if (!panel.IsClipping)
            {
                continue;
            }

            any = true;
            var r = panel.ShiftedClipArea;
            var edge = panel.Softness;
            var (low, high) = (new Vector2(r.X - r.Z / 2, r.Y - r.W / 2), new Vector2(r.X + r.Z / 2, r.Y + r.W / 2));
            if (!ReferenceEquals(panel, this))
            {
                var way = panel.Transform.ToWorld * Transform.ToLocal;
                var (a, b) = (Vector3.Transform(new Vector3(low, 0), way), Vector3.Transform(new Vector3(high, 0), way));
                var scale = new Vector2(MathF.Abs(b.X - a.X) / MathF.Max(r.Z, 1e-6f), MathF.Abs(b.Y - a.Y) / MathF.Max(r.W, 1e-6f));
                edge *= new Vector4(scale, scale.X, scale.Y);
                low = new Vector2(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y));
                high = new Vector2(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y));
            }

            if (low.X > min.X) { (min.X, soft.X) = (low.X, edge.X); }
            if (low.Y > min.Y) { (min.Y, soft.Y) = (low.Y, edge.Y); }
            if (high.X < max.X) { (max.X, soft.Z) = (high.X, edge.Z); }
            if (high.Y < max.Y) { (max.Y, soft.W) = (high.Y, edge.W); }
        }

        clip = any ? new Vector4((min + max) / 2, (max.X - min.X) / 2, (max.Y - min.Y) / 2) : default;
        return !any || (max.X > min.X && max.Y > min.Y);
    }
}
