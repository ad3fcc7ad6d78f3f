using System.Numerics;
using Engine;
using Widgets;

namespace Client;

public partial class UT_UIScrollView
{
    private enum OutOfRange
    {
        None = 0,
        BeforeStart = 1,
        PastEnd = 2,
    }

    private OutOfRange mOutOfRange;

    /// <summary>How far the content has moved: the panel object's own position.</summary>
    private Vector3 Scrolled => mPanel.OrNull()?.Transform.LocalPosition ?? default;

    public void ResetPosition()
    {
        StopMoving();
        if (mPanel != null && Scrolled != default)
        {
            Move(-Scrolled);
        }
    }

    /// <summary>Moves the content by an offset.</summary>
    public void DragMove(Vector3 offset) => Move(offset);

    /// <summary>Moves the content to a position.</summary>
    public void DragMoveTo(Vector3 position)
    {
        if (mPanel == null)
        {
            return;
        }

        position = cancelDragIfFits ? KeepInside(position) : position;
        onDragMoveTo?.Invoke(position);
        mPanel.Transform.LocalPosition = position;
        mPanel.ClipShift = new Vector2(-position.X, -position.Y);
        WrapContent();
    }

    private void Move(Vector3 offset)
    {
        if (mPanel == null)
        {
            return;
        }

        if (cancelDragIfFits)
        {
            offset = KeepInside(Scrolled + offset) - Scrolled;
        }

        onDragMove?.Invoke(offset);
        mPanel.Transform.LocalPosition += offset;
        mPanel.ClipShift -= new Vector2(offset.X, offset.Y);
        WrapContent();
    }

    /// <summary>The scroll range holds on the list's own axis.</summary>
    private Vector3 KeepInside(Vector3 position) => mHorizontal
        ? position with { X = MathF.Min(0, MathF.Max(position.X, mLimitScroll.X)) }
        : position with { Y = MathF.Max(0, MathF.Min(position.Y, mLimitScroll.Y)) };

    private void FindLimits()
    {
        var (c, r, n) = (mColumn, mRow, mItemCount);
        mAllItemInView = n <= c * r;
        if (mHorizontal)
        {
            mLimitScroll.X = mAllItemInView
                ? -mItemWidth * c
                : -(mItemWidth * MathF.Ceiling((float)n / r - c) - mExtraClipSpace - mCenterOffset);
            mLimitItem.X = mItemWidth * (mAllItemInView ? c : MathF.Ceiling((float)n / r));
        }
        else
        {
            mLimitScroll.Y = mAllItemInView
                ? mItemHeight * r
                : mItemHeight * MathF.Ceiling((float)n / c - r) - mExtraClipSpace - mCenterOffset;
            mLimitItem.Y = -mItemHeight * (mAllItemInView ? r : MathF.Ceiling((float)n / c));
        }
    }

    private Vector4 Beyond() => mAllItemInView ? default
        : mHorizontal
        ? new Vector4(-Scrolled.X, 0, Scrolled.X - mLimitScroll.X, 0)
        : new Vector4(0, mLimitScroll.Y - Scrolled.Y, 0, Scrolled.Y);

    private void CheckOutOfRange()
    {
        var p = Scrolled;
        mOutOfRange = mHorizontal
            ? p.X > 0 ? OutOfRange.BeforeStart : p.X < mLimitScroll.X ? OutOfRange.PastEnd : OutOfRange.None
            : p.Y < 0 ? OutOfRange.BeforeStart : p.Y > mLimitScroll.Y ? OutOfRange.PastEnd : OutOfRange.None;
    }

    private void WrapContent(UIDrawPanel _) => WrapContent();

    /// <summary>
    /// Moves slots that have left the band around the view by whole periods to its other end,
    /// and fills them again.
    /// </summary>
    private void WrapContent()
    {
        if (!mItemLoaded)
        {
            return;
        }

        CheckOutOfRange();
        if (mDragging && mOutOfRange != OutOfRange.None)
        {
            return;
        }

        var half = mExtent / 2;
        var centre = mHorizontal ? -Scrolled.X : -Scrolled.Y;
        for (var i = 0; i < mSlots.Count; i++)
        {
            var place = mSlots[i].Transform.LocalPosition;
            var a = mHorizontal ? place.X : place.Y;
            var d = a - centre;
            if (d >= -half && d <= half)
            {
                continue;
            }

            a = KeepInData(Period(a, d, centre, half));
            mSlots[i].Transform.LocalPosition = mHorizontal ? place with { X = a } : place with { Y = a };
            Bind(i);
        }
    }

    private float Period(float a, float d, float centre, float half)
    {
        a += d < -half ? mExtent * MathF.Ceiling(-d / mExtent) : -mExtent * MathF.Ceiling(d / mExtent);
        return a - centre < -half ? a + mExtent : a - centre > half ? a - mExtent : a;
    }

    private float KeepInData(float a) => mHorizontal
        ? a > mLimitItem.X + mInitItemOffset.X ? a - mExtent : a < mInitItemOffset.X ? a + mExtent : a
        : a < mLimitItem.Y - mInitItemOffset.Y ? a + mExtent : a > mInitItemOffset.Y ? a - mExtent : a;
}
