using Engine;

namespace Widgets;

public sealed partial class UIDrawPanel
{
    private static readonly Comparison<UIWidget> _byDepth = (a, b) =>
        a.depth != b.depth ? a.depth.CompareTo(b.depth) : a.Place.CompareTo(b.Place);
    private readonly List<UIWidget> _widgets = [];
    private bool _orderStale = true;
    private float _seenAbove = -1;

    /// <summary>The widgets of this panel in the order of drawing.</summary>
    public IReadOnlyList<UIWidget> widgets
    {
        get
        {
            Arrange();
            return _widgets;
        }
    }

    /// <summary>Widgets have come, gone or changed their depth or alpha.</summary>
    internal void MarkOrder()
    {
        _orderStale = true;
        MarkPass();
    }

    /// <summary>
    /// Widgets that are shown but were left out of the last drawing, or drawn though they are hidden: nobody told their panel.
    /// </summary>
    public IReadOnlyList<UIWidget> Forgotten()
    {
        if (_orderStale)
        {
            return [];
        }

        UIWidget[] drawn = [.. _widgets];
        MarkOrder();
        Arrange();
        return [.. drawn.Except(_widgets), .. _widgets.Except(drawn)];
    }

    private void Arrange()
    {
        if (!_orderStale)
        {
            return;
        }

        _orderStale = false;
        _buildStale = true;
        _widgets.Clear();
        var above = Transform.Parent is { } parent ? AlphaAbove(parent) * (parent.Owner.Get<UIWidget>()?.color.A ?? 1) : 1;
        _seenAbove = above;
        Gather(Transform, above * _alpha);
        var sorted = true;
        for (var i = 1; i < _widgets.Count && sorted; i++)
        {
            sorted = _widgets[i - 1].depth <= _widgets[i].depth;
        }

        if (!sorted)
        {
            _widgets.Sort(_byDepth);
        }
    }

    private void Gather(Transform t, float alphaAbove)
    {
        if (t.Owner.Get<UIWidget>() is { } widget)
        {
            if (widget.Enabled)
            {
                widget.Place = _widgets.Count;
                widget.AlphaAbove = alphaAbove;
                _widgets.Add(widget);
            }

            alphaAbove *= widget.color.A;
        }

        for (var i = 0; i < t.ChildCount; i++)
        {
            var child = t.Child(i);
            if (!child.Owner.Active)
            {
                continue;
            }

            if (child.Owner.Get<UIDrawPanel>() is { Enabled: true } inner)
            {
                if (inner._seenAbove != alphaAbove)
                {
                    inner._orderStale = true;
                }
            }
            else
            {
                Gather(child, alphaAbove);
            }
        }
    }
}
