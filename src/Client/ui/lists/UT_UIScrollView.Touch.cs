using System.Numerics;
using Engine;
using Widgets;

namespace Client;

public partial class UT_UIScrollView
{
    private const float mSlowStrength = 9;
    private const float mMomentumAmount = 0.4f;
    private const float Tolerance = 0.1f;

    private Vector3 mMomentum;
    private Vector3 mLastHitPosition;
    private (Vector3 Point, Vector3 Normal) mPlane;

    /// <summary>The last drag was accepted.</summary>
    private bool mCanMove;

    private bool mDragging;
    private bool mSpringMoving;

    private bool IsAtRest => mMomentum.LengthSquared() < Zero;

    /// <summary>Brings the cell of a data index fully into view.</summary>
    public void MoveTo(int realIndex, bool spring)
    {
        if (realIndex < 0 || !mItemLoaded || mPanel == null)
        {
            return;
        }

        var centre = mHorizontal
            ? new Vector2(mInitItemOffset.X + mItemWidth * (realIndex / mRow), mInitItemOffset.Y)
            : new Vector2(mInitItemOffset.X, mInitItemOffset.Y - mItemHeight * (realIndex / mColumn));
        var offset = OffsetIntoView(centre);
        if (offset == default)
        {
            return;
        }

        offset = mHorizontal ? offset with { Y = 0 } : offset with { X = 0 };
        if (!spring)
        {
            Move(offset);
            return;
        }

        SpringMove(offset);
        onSpringMove?.Invoke(offset);
    }

    /// <summary>Springs by an offset without reporting it: a second list follows the first one.</summary>
    public void SpringMove(Vector3 offset) => SpringTo(Scrolled + offset);

    protected override void OnAfterFrame()
    {
        if (!IsAtRest)
        {
            var way = Springs.Dampen(ref mMomentum, mSlowStrength, FrameTime.RealDelta);
            if (!mDragging && mCanMove)
            {
                if (mOutOfRange != OutOfRange.None)
                {
                    mMomentum = default;
                }
                else
                {
                    MoveInWorld(way);
                }
            }
        }

        if (!mDragging && !mSpringMoving && mOutOfRange != OutOfRange.None && IsAtRest)
        {
            var target = mOutOfRange == OutOfRange.PastEnd ? mLimitScroll : default;
            onSpringMove?.Invoke(target - Scrolled);
            SpringTo(target);
        }
    }

    /// <summary>From the first corner of the cell that the view cuts off to the view's own.</summary>
    private Vector3 OffsetIntoView(Vector2 cell)
    {
        var region = mPanel!.ClipArea;
        var view = new Vector2(-Scrolled.X, -Scrolled.Y);
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)])
        {
            var wanted = view + corner * new Vector2(region.Z, region.W) / 2;
            var place = cell + corner * new Vector2(mItemWidth, mItemHeight) / 2;
            if ((place.X - wanted.X) * corner.X > Tolerance || (place.Y - wanted.Y) * corner.Y > Tolerance)
            {
                return new Vector3(wanted - place, 0);
            }
        }

        return default;
    }

    private void SpringTo(Vector3 target)
    {
        if (mSpring == null || mPanel == null)
        {
            return;
        }

        mSpring.target = target;
        mSpring.Enabled = true;
        mSpringMoving = true;
        mPanel.ClipMoved -= WrapContent;
        mPanel.ClipMoved += WrapContent;
    }

    /// <summary>What a wheel or a finger has set going would carry the next data out of sight.</summary>
    private void StopMoving()
    {
        mMomentum = default;
        if (mSpringMoving)
        {
            mSpring!.Enabled = false;
            OnSpringFinished();
        }
    }

    private void OnSpringFinished()
    {
        mPanel!.ClipMoved -= WrapContent;
        mSpringMoving = false;
        mOutOfRange = OutOfRange.None;
    }

    private void ListenToDrags(SceneObject go)
    {
        var listener = UIEventListener.Get(go);
        listener.onDragStart += OnDragBegan;
        listener.onDrag += OnDragged;
        listener.onDragEnd += OnDragEnded;
        listener.onScroll += OnWheel;
    }

    /// <summary>Every tap area of a row drags the list; only that of the row itself answers taps.</summary>
    private void ListenToRow(SceneObject row)
    {
        foreach (var area in row.GetAllBelow<BoxCollider>(true))
        {
            ListenToDrags(area.Owner);
        }

        if (row.Get<BoxCollider>() is null)
        {
            return;
        }

        var listener = UIEventListener.Get(row);
        listener.onClick += OnRowClicked;
        if (onPressItem is not null)
        {
            listener.onPress += OnRowPressed;
        }

        if (onLongPressItem is not null)
        {
            listener.onLongPress += OnRowHeld;
        }
    }

    private void OnDragBegan(SceneObject _)
    {
        if (!mItemLoaded || UITouchCamera.current is not { } touch)
        {
            return;
        }

        mCanMove = !mAllItemInView && !mSpringMoving && mOutOfRange == OutOfRange.None;
        if (mCanMove)
        {
            mDragging = true;
            mLastHitPosition = touch.HitPoint;
            mPlane = (mLastHitPosition, mDragObject!.Transform.DirectionToWorld(-Vector3.UnitZ));
        }
    }

    private void OnDragged(SceneObject _, Vector2 delta)
    {
        if (!mCanMove || !mItemLoaded || UITouchCamera.current is not { } touch
            || !touch.MeetsPlane(mPlane.Point, mPlane.Normal, out var hit))
        {
            return;
        }

        var way = hit - mLastHitPosition;
        way = mHorizontal ? way with { Y = 0 } : way with { X = 0 };
        mMomentum += way * mMomentumAmount;
        mLastHitPosition = hit;
        MoveInWorld(way);
    }

    private void OnDragEnded(SceneObject _)
    {
        if (mItemLoaded)
        {
            mDragging = false;
        }
    }

    /// <summary>A line for each notch, and never past an end.</summary>
    private void OnWheel(SceneObject _, float notches)
    {
        if (mItemLoaded && !mAllItemInView && !mDragging)
        {
            var from = mSpringMoving ? mSpring!.target : Scrolled;
            var target = KeepInside(
                from + (mHorizontal ? new Vector3(notches * mItemWidth, 0, 0) : new Vector3(0, -notches * mItemHeight, 0)));
            mMomentum = default;
            onSpringMove?.Invoke(target - Scrolled);
            SpringTo(target);
        }
    }

    private void MoveInWorld(Vector3 way)
    {
        var space = mDragObject!.Transform;
        Move(space.PointToLocal(way) - space.PointToLocal(default));
    }

    /// <summary>The data index that a row shows, or -1.</summary>
    private int IndexOf(SceneObject row)
    {
        var slot = mItemLoaded ? mChildren.IndexOf(row) : -1;
        return slot >= 0 && GetRealIndex(mSlots[slot]) is var index && IsValid(index) ? index : -1;
    }

    private void OnRowClicked(SceneObject row)
    {
        var index = IndexOf(row);
        if (index < 0)
        {
            return;
        }

        if (mSelectList is not null)
        {
            Choose(index, false);
            if (mSlots.Count > 1)
            {
                mItemBaseList.ForEach(item => item.OrNull()?.Select(mSelectList));
            }
        }

        onClickItem?.Invoke(row, index);
    }

    private void OnRowPressed(SceneObject row, bool pressed)
    {
        if (IndexOf(row) is >= 0 and var index)
        {
            onPressItem?.Invoke(row, pressed, index);
        }
    }

    private void OnRowHeld(SceneObject row)
    {
        if (IndexOf(row) is >= 0 and var index)
        {
            onLongPressItem?.Invoke(row, index);
        }
    }
}
