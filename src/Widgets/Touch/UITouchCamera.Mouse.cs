using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>A mouse without a pressed button, its wheel, and how things react to it: by a lighter face and the hand.</summary>
public sealed partial class UITouchCamera
{
    /// <summary>Seconds after which a resting mouse looks again: something may have opened under it.</summary>
    private const float LookAgain = 0.25f;

    /// <summary>Larger parts of the screen are backgrounds that can be tapped, not buttons.</summary>
    private const float LargestButton = 0.4f;

    /// <summary>How far a face may reach from the middle of its tap area, in sizes of the area: a little over its edge.</summary>
    private const float LargestFace = 0.7f;

    private readonly List<UIWidget> _lit = [];
    private SceneObject? _hovered;
    private SceneObject? _pointed;
    private Vector2 _hoveredAt = new(-1);
    private float _hoveredWhen;

    private void Hover()
    {
        var rests = Pointer.Position == _hoveredAt && Pointer.Wheel == 0;
        if (!rests || (!GameLoop.Unseen && FrameTime.RealNow - _hoveredWhen > LookAgain))
        {
            (_hoveredAt, _hoveredWhen) = (Pointer.Position, FrameTime.RealNow);
            var under = Front(_hoveredAt, out _);
            if (!ReferenceEquals(under, _hovered))
            {
                var before = _hovered.OrNull();
                _hovered = under;
                if (before is not null) { Deliver(before, "OnHover", false); }
                if (under is not null) { Deliver(under, "OnHover", true); }
            }
        }

        if (Pointer.Wheel != 0 && _hovered.OrNull() is { } go)
        {
            Deliver(go, "OnScroll", Pointer.Wheel);
            ScrolledBy(go)?.Scroll(Pointer.Wheel);
        }
    }

    /// <summary>A pressed button stays lit only while letting go would count.</summary>
    private void AnswerMouse()
    {
        var pointed = _touches.Count == 0
            ? _hovered
            : _touches.Find(static touch => touch.Id == 0 && ReferenceEquals(touch.current, touch.pressed))?.pressed;
        pointed = pointed.OrNull() is { ActiveInScene: true } ? pointed : null;
        if (!ReferenceEquals(pointed, _pointed))
        {
            Light(pointed);
        }
    }

    /// <summary>A method of its own, so that its caller makes no garbage while the pointer rests.</summary>
    private void Light(SceneObject? pointed)
    {
        _pointed = pointed;
        _lit.ForEach(static widget => widget.Lit = false);
        _lit.Clear();
        GameLoop.Window.Pointer = pointed is null ? PointerShape.Arrow : ShapeOver(pointed);
        if (GameLoop.Window.Pointer == PointerShape.Hand)
        {
            // Many tap areas lie beside the picture that they belong to.
            Collect(pointed!.Transform);
            if (_lit.Count == 0 && pointed.Transform.Parent is { } around && around.Owner.Get<UIDrawPanel>() is null)
            {
                Collect(around);
                _lit.RemoveAll(widget => !LiesIn(pointed.Get<BoxCollider>()!, widget));
            }

            _lit.ForEach(static widget => widget.Lit = true);
        }
    }

    /// <summary>Leaves out inner buttons, which react to the mouse themselves.</summary>
    private void Collect(Transform part)
    {
        if (part.Owner.Get<UIWidget>() is { } widget and not UILabel)
        {
            _lit.Add(widget);
        }

        foreach (var child in part)
        {
            if (child.Owner is { ActiveInScene: true } inner && inner.Get<BoxCollider>() is not { Enabled: true })
            {
                Collect(child);
            }
        }
    }

    private static bool LiesIn(BoxCollider area, UIWidget widget)
    {
        var face = widget.LocalRect;
        var from = area.Transform.PointToLocal(widget.Transform.PointToWorld(new Vector3(face.X, face.Y, 0)));
        var to = area.Transform.PointToLocal(widget.Transform.PointToWorld(new Vector3(face.Right, face.Top, 0)));
        var (low, high) = (area.Centre - area.Size * LargestFace, area.Centre + area.Size * LargestFace);
        return from.X > low.X && from.Y > low.Y && to.X < high.X && to.Y < high.Y;
    }

    private static PointerShape ShapeOver(SceneObject go)
    {
        if (ReferenceEquals(go, Catcher) || go.Get<BoxCollider>() is not { } area)
        {
            return PointerShape.Arrow;
        }

        if (go.Get<UITextInput>() is not null)
        {
            return PointerShape.Text;
        }

        var size = area.Size * go.Transform.WorldScale / UIScreenRoot.WorldPerUnit;
        return size.X * size.Y < UIScreenRoot.ScreenWidth * UIScreenRoot.ScreenHeight * LargestButton
            && (Takes(go, "OnClick", null, static listener => listener.TakesTaps)
                || Takes(go, "OnPress", true, static listener => listener.TakesTaps))
            ? PointerShape.Hand
            : PointerShape.Arrow;
    }
}
