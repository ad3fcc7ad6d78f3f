using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>A bar that shows a value from 0 to 1 by the size of its foreground. With a thumb, the player can drag it.</summary>
public class UISlider : Component
{
    public enum Fill
    {
        LeftToRight,
        RightToLeft,
        BottomToTop,
        TopToBottom,
    }

    /// <summary>The bar whose handlers run.</summary>
    private static UISlider? _reporting;

    [Layout] private float _value = 1;
    [Layout] private float _fullSize;

    /// <summary>Sized by the value, or filled when it is a filled sprite or a picture.</summary>
    [Layout(Optional = true)] public UIWidget? Bar;

    [Layout(Optional = true)] public Transform? Knob;
    [Layout] public Fill FillsFrom;

    /// <summary>The number of places that the thumb can take; 0 or 1 for any.</summary>
    [Layout] public int steps;

    public List<Action> changed { get; } = [];

    public Action? DragEnded;

    public float value
    {
        get => steps > 1 ? MathF.Round(_value * (steps - 1)) / (steps - 1) : _value;
        set => Change(value, true);
    }

    private bool IsUpright => FillsFrom is Fill.BottomToTop or Fill.TopToBottom;

    /// <summary>Sets the value without telling anybody, and draws it in any case.</summary>
    public void Show(float to) => Change(to, false);

    protected override void OnCreated() => Draw();

    private void Change(float to, bool tell)
    {
        var before = value;
        _value = Math.Clamp(float.IsNaN(to) ? 0 : to, 0, 1);
        Draw();
        if (!tell || before == value || _reporting is not null)
        {
            return;
        }

        _reporting = this;
        try
        {
            foreach (var handler in changed.ToArray())
            {
                handler();
            }
        }
        finally
        {
            _reporting = null;
        }
    }

    private void Draw()
    {
        var shown = value;
        if (Bar.OrNull() is { } bar)
        {
            var size = bar.localSize;
            if (_fullSize <= 0)
            {
                _fullSize = IsUpright ? size.Y : size.X;
            }

            if (bar is UISprite { DrawAs: UISprite.Draw.Filled } sprite)
            {
                sprite.Filled = shown;
            }
            else if (bar is UIPicture picture)
            {
                picture.Filled = shown;
            }
            else
            {
                var length = (int)MathF.Round(_fullSize * shown);
                // The smallest widget is still a mark on the bar, and 0 shows none.
                bar.Enabled = length > 0;
                bar.SetSize(IsUpright ? (int)size.X : length, IsUpright ? length : (int)size.Y);
            }
        }

        if (Knob.OrNull() is { } mark)
        {
            var (start, way) = Track;
            var at = start + way * shown;
            mark.LocalPosition = IsUpright ? mark.LocalPosition with { Y = at } : mark.LocalPosition with { X = at };
        }
    }

    /// <summary>Where the bar starts and how far it goes, along its axis and in the space of this object.</summary>
    private (float Start, float Way) Track
    {
        get
        {
            var length = _fullSize > 0 ? _fullSize : IsUpright ? Bar.OrNull()?.height ?? 0 : Bar.OrNull()?.width ?? 0;
            var start = 0f;
            if (Bar.OrNull() is { } bar)
            {
                var pivot = UIWidget.PivotPoint(bar.pivot);
                start = IsUpright
                    ? bar.Transform.LocalPosition.Y - length * (pivot.Y + 0.5f)
                    : bar.Transform.LocalPosition.X - length * (pivot.X + 0.5f);
            }

            return FillsFrom is Fill.RightToLeft or Fill.TopToBottom ? (start + length, -length) : (start, length);
        }
    }

    internal void OnPress(bool pressed)
    {
        if (pressed)
        {
            FollowTouch();
        }
        else
        {
            DragEnded?.Invoke();
        }
    }

    internal void OnDrag(Vector2 _) => FollowTouch();

    private void FollowTouch()
    {
        if (Knob == null || !Enabled || UITouchCamera.current is not { } touch
            || !touch.MeetsPlane(Transform.Position, Transform.Forward, out var hit))
        {
            return;
        }

        var (start, way) = Track;
        var at = Transform.PointToLocal(hit);
        value = way == 0 ? 0 : ((IsUpright ? at.Y : at.X) - start) / way;
    }
}
