using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>A flat rectangle that its panel draws. Sizes are in design pixels; the object's origin lies at the pivot.</summary>
public abstract partial class UIWidget : Component
{
    public enum Pivot
    {
        TopLeft,
        Top,
        TopRight,
        Left,
        Center,
        Right,
        BottomLeft,
        Bottom,
        BottomRight,
    }

    private const int MinSize = 2;

    [Layout] private int _width = 100;
    [Layout] private int _height = 100;
    [Layout] private int _depth;
    [Layout] private Pivot _pivot = Pivot.Center;
    [Layout] private Color _color = Color.White;
    [Layout] private bool _greyed;
    private bool _lit;

    /// <summary>Anchored to the sides that the cut-out of the display leaves free.</summary>
    [Layout] public bool inSafeArea;

    /// <summary>The tap area on the same object keeps the size of the widget.</summary>
    [Layout] public bool TapFollows;

    public int width
    {
        get
        {
            Settle();
            return _width;
        }
        set => SetSize(value, _height);
    }

    public int height
    {
        get
        {
            Settle();
            return _height;
        }
        set => SetSize(_width, value);
    }

    /// <summary>Low numbers are drawn first; equal ones in the order of the hierarchy.</summary>
    public int depth
    {
        get => _depth;
        set
        {
            if (_depth != value)
            {
                _depth = value;
                _panel?.MarkOrder();
            }
        }
    }

    /// <summary>Changing it leaves the widget where it is on the screen and moves the object's origin.</summary>
    public Pivot pivot
    {
        get => _pivot;
        set
        {
            if (_pivot == value)
            {
                return;
            }

            Settle();
            var moved = PivotPoint(value) - PivotPoint(_pivot);
            _pivot = value;
            var step = Vector3.Transform(new Vector3(moved.X * _width, moved.Y * _height, 0) * Transform.LocalScale,
                Transform.LocalRotation);
            Transform.LocalPosition += step;
            Resized();
        }
    }

    /// <summary>Not inherited, unlike its alpha.</summary>
    public Color color
    {
        get => _color;
        set
        {
            if (_color == value)
            {
                return;
            }

            var alphaStays = _color.A == value.A;
            _color = value;
            MarkChanged();
            if (!alphaStays)
            {
                _panel?.MarkOrder();
            }
        }
    }

    public float Alpha
    {
        get => _color.A;
        set => color = _color with { A = value };
    }

    /// <summary>Drawn without its colours. Neither its colour nor touches change.</summary>
    public bool Greyed
    {
        get => _greyed;
        set
        {
            if (_greyed != value)
            {
                _greyed = value;
                MarkChanged();
                _panel?.RebuildAllDrawCalls();
            }
        }
    }

    /// <summary>Drawn a little lighter: the mouse points at what it belongs to.</summary>
    internal bool Lit
    {
        get => _lit;
        set => SetLook(ref _lit, value);
    }

    public Vector2 localSize
    {
        get
        {
            Settle();
            return new Vector2(_width, _height);
        }
    }

    /// <summary>Bottom left, top left, top right, bottom right, in the space of the object.</summary>
    public Vector3[] CornersInside
    {
        get
        {
            var r = LocalRect;
            return [new(r.X, r.Y, 0), new(r.X, r.Top, 0), new(r.Right, r.Top, 0), new(r.Right, r.Y, 0)];
        }
    }

    /// <summary>Bottom left, top left, top right, bottom right, in the world.</summary>
    public Vector3[] CornersInWorld => Array.ConvertAll(CornersInside, Transform.PointToWorld);

    /// <summary>Inside the clip of its panels and not fully transparent.</summary>
    public bool IsShown => panel.OrNull() is { } p && p.IsVisible(this);

    /// <summary>The natural size of what it shows.</summary>
    public virtual Vector2 OwnSize => new(_width, _height);

    internal Rect LocalRect
    {
        get
        {
            Settle();
            var p = PivotPoint(_pivot);
            return new Rect(-_width * (p.X + 0.5f), -_height * (p.Y + 0.5f), _width, _height);
        }
    }

    /// <summary>Takes the natural size of the shown sprite, picture or text.</summary>
    public virtual void TakeOwnSize()
    {
        var own = OwnSize;
        SetSize((int)MathF.Round(own.X), (int)MathF.Round(own.Y));
    }

    /// <summary>Has the widget redrawn; its setters do this by themselves.</summary>
    public void MarkChanged()
    {
        _stale = true;
        UIDrawPanel.MarkPass();
    }

    public void SetSize(int newWidth, int newHeight)
    {
        newWidth = Math.Max(newWidth, MinSize);
        newHeight = Math.Max(newHeight, MinSize);
        if (_width != newWidth || _height != newHeight)
        {
            _width = newWidth;
            _height = newHeight;
            Resized();
        }
    }

    /// <summary>From -0.5 (left, bottom) to 0.5 (right, top).</summary>
    public static Vector2 PivotPoint(Pivot pivot) => new(((int)pivot % 3 - 1) * 0.5f, (1 - (int)pivot / 3) * 0.5f);

    /// <summary>Brings the size up to date where it follows the contents.</summary>
    protected virtual void Settle() { }

    /// <summary>The size or the pivot has changed.</summary>
    protected virtual void Resized()
    {
        MarkChanged();
        if (TapFollows && Owner is not null && Owner.Get<BoxCollider>() is { } area)
        {
            FitTapArea(area);
        }
    }

    /// <summary>Gives a tap area the place and size of the widget.</summary>
    public void FitTapArea(BoxCollider area)
    {
        var r = LocalRect;
        area.Centre = new Vector3(r.Centre, 0);
        area.Size = new Vector3(r.Width, r.Height, 0);
    }
}
