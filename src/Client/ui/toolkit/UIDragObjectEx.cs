using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// Drags a target with the finger, lets it coast and brings it back into its panel.
/// A receiver hears when it starts and when it has come to rest.
/// </summary>
public class UIDragObjectEx : Component
{
    public enum DragEffect
    {
        None = 0,
        Momentum = 1,
        MomentumAndSpring = 2,
    }

    private const float AtRest = 0.0001f;
    private const float Slowing = 9;
    private const float WheelSlowing = 20;

    [Layout(Optional = true)] public Transform? target;

    /// <summary>Factor for each axis: (1, 0, 0) drags sideways only.</summary>
    [Layout] public Vector3 scale = Vector3.One;

    [Layout] public float scrollWheelFactor;
    [Layout] public bool restrictWithinPanel;
    [Layout] public DragEffect dragEffect = DragEffect.MomentumAndSpring;
    [Layout] public float momentumAmount = 35;
    [Layout(Optional = true)] public SceneObject? eventReceiver;
    [Layout] public string functionNameOnDragStart = "OnDragStart";
    [Layout] public string functionNameOnDragEnd = "OnDragEnd";

    private (Vector3 Point, Vector3 Normal) mPlane;
    private Vector3 mLastPos;
    private UIDrawPanel? mPanel;
    private bool mPressed;
    private Vector3 mMomentum;
    private float mScroll;
    private bool mDraging;

    private bool IsOn => Enabled && Owner.ActiveInScene && target != null;

    public void FindPanel()
    {
        mPanel = target == null ? null : UIDrawPanel.Find(target, false);
        restrictWithinPanel &= mPanel != null;
    }

    internal void OnPress(bool pressed)
    {
        if (!IsOn || UITouchCamera.current is not { } touch)
        {
            return;
        }

        mPressed = pressed;
        if (!pressed)
        {
            if (restrictWithinPanel && mPanel.OrNull() is { IsClipping: true } panel
                && dragEffect == DragEffect.MomentumAndSpring)
            {
                panel.PushInside(target!, false);
            }

            return;
        }

        if (restrictWithinPanel && mPanel == null)
        {
            FindPanel();
        }

        (mMomentum, mScroll) = (default, 0);
        StopSpring();
        mLastPos = touch.HitPoint;
        mPlane = (mLastPos, (mPanel.OrNull()?.Transform ?? touch.camera.Transform).DirectionToWorld(-Vector3.UnitZ));
    }

    internal void OnDrag(Vector2 _)
    {
        if (!IsOn || UITouchCamera.current is not { } touch || !touch.MeetsPlane(mPlane.Point, mPlane.Normal, out var hit))
        {
            return;
        }

        var offset = hit - mLastPos;
        mLastPos = hit;
        if (offset.X != 0 || offset.Y != 0)
        {
            var turn = target!.Rotation;
            offset = Vector3.Transform(Vector3.Transform(offset, Quaternion.Inverse(turn)) * scale, turn);
        }

        if (dragEffect != DragEffect.None)
        {
            mMomentum = Vector3.Lerp(mMomentum, mMomentum + offset * (0.01f * momentumAmount), 0.67f);
        }

        target!.Position += offset;
        if (restrictWithinPanel && dragEffect != DragEffect.MomentumAndSpring && mPanel.OrNull() is { IsClipping: true } panel
            && panel.PushInside(target, true))
        {
            (mMomentum, mScroll) = (default, 0);
        }

        if (!mDraging && offset != default)
        {
            mDraging = true;
            Tell(functionNameOnDragStart, "drag start");
        }
    }

    internal void OnScroll(float delta)
    {
        if (!IsOn)
        {
            return;
        }

        if (MathF.Sign(mScroll) != MathF.Sign(delta))
        {
            mScroll = 0;
        }

        mScroll += delta * scrollWheelFactor;
    }

    protected override void OnAfterFrame()
    {
        if (target == null)
        {
            return;
        }

        var dt = FrameTime.RealDelta;
        if (mPressed)
        {
            StopSpring();
            mScroll = 0;
        }
        else
        {
            mMomentum += scale * (-0.05f * mScroll);
            mScroll -= mScroll * Springs.Part(WheelSlowing, dt);
            if (mMomentum.Length() <= AtRest)
            {
                mScroll = 0;
            }
            else if (Coast(dt))
            {
                return;
            }

            if (mDraging)
            {
                mDraging = false;
                Tell(functionNameOnDragEnd, "drag end");
            }
        }

        Springs.Dampen(ref mMomentum, Slowing, dt);
    }

    /// <summary>Answers false without a panel to move in.</summary>
    private bool Coast(float dt)
    {
        if (mPanel == null)
        {
            FindPanel();
        }

        if (mPanel == null)
        {
            return false;
        }

        target!.Position += Springs.Dampen(ref mMomentum, Slowing, dt);
        if (restrictWithinPanel && mPanel.IsClipping && !mPanel.PushInside(target, dragEffect == DragEffect.None))
        {
            StopSpring();
        }

        return true;
    }

    private void StopSpring()
    {
        if (target.OrNull()?.Owner.Get<SpringPosition>() is { } spring)
        {
            spring.Enabled = false;
        }
    }

    private void Tell(string message, string note)
    {
        if (eventReceiver.OrNull() is { } receiver && message.Length > 0)
        {
            receiver.SendHere(message);
            DebugEx.Log(note);
        }
    }
}

/// <summary>Shows only those rows of a dragged panel that lie in the visible rectangle and within a count.</summary>
public class UIDragPanelMonitor : Component
{
    [Layout] public bool m_bHorizontal = true;

    /// <summary>Half the size of the visible rectangle.</summary>
    [Layout] public Vector2 m_kRect;

    /// <summary>-1 for no limit.</summary>
    [Layout] public int m_kValidCount = -1;

    private Transform? m_kDragPanel;

    /// <summary>Also takes the panel back to its start.</summary>
    public void SetValidCount(int count)
    {
        m_kValidCount = count;
        if (m_kDragPanel.OrNull() is not { } dragged)
        {
            return;
        }

        var at = dragged.LocalPosition;
        dragged.LocalPosition = m_bHorizontal ? at with { X = 0 } : at with { Y = 0 };
        if (dragged.Owner.Get<UIDrawPanel>() is { } panel)
        {
            var (region, offset) = (panel.ClipArea, panel.ClipShift);
            panel.ClipShift = m_bHorizontal ? offset with { X = 0 } : offset with { Y = 0 };
            panel.ClipArea = m_bHorizontal ? region with { X = 0 } : region with { Y = 0 };
        }
    }

    protected override void OnCreated() => m_kDragPanel = Transform.Parent;

    protected override void OnEveryFrame()
    {
        var grid = Owner.Get<UIGridBox>();
        var room = (m_bHorizontal ? grid?.CellWidth : grid?.cellHeight) * m_kValidCount;
        foreach (var child in Transform)
        {
            var at = child.LocalPosition + (m_kDragPanel.OrNull()?.LocalPosition ?? default) + Transform.LocalPosition;
            var own = MathF.Abs(m_bHorizontal ? child.LocalPosition.X : child.LocalPosition.Y);
            var isSeen = m_bHorizontal ? MathF.Abs(at.X) < m_kRect.X : MathF.Abs(at.Y) < m_kRect.Y;
            child.Owner.SetActive(isSeen && (m_kValidCount == -1 || own < (room ?? float.MaxValue)));
        }
    }
}
