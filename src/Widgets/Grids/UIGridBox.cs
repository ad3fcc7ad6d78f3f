using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Places its children in cells, the first one centred on its own origin. Only their positions change.</summary>
public class UIGridBox : Component
{
    /// <summary>Where a line of cells runs.</summary>
    public enum Arrangement
    {
        /// <summary>To the right, the next line below.</summary>
        Right,

        /// <summary>Downwards, the next line to the right.</summary>
        Down,
    }

    public enum Sorting
    {
        None,
        ByName,
        ByX,
        ByY,

        /// <summary>By <see cref="comparison"/>.</summary>
        Custom,
    }

    [Layout] public float cellWidth = 100;
    [Layout] public float cellHeight = 100;

    /// <summary>Cells in a line; 0 puts all into one.</summary>
    [Layout] public int perLine;

    [Layout] public Arrangement arrangement;

    /// <summary>Which point of the whole block lies on the origin.</summary>
    [Layout] public UIWidget.Pivot pivot = UIWidget.Pivot.TopLeft;

    /// <summary>Inactive children take no place.</summary>
    [Layout] public bool skipInactive = true;

    [Layout] public Sorting sorting;

    public Comparison<Transform>? comparison;

    /// <summary>The children have been placed.</summary>
    public Action? repositioned;

    private bool _wanted;

    /// <summary>The children that take a place, in order.</summary>
    public List<Transform> Children
    {
        get
        {
            var children = new List<Transform>();
            foreach (var child in Transform)
            {
                if ((!skipInactive || child.Owner.Active) && !child.Owner.IsDestroyed)
                {
                    children.Add(child);
                }
            }

            if (Comparison is { } compare)
            {
                // Equal ones keep their order.
                var places = children.Select((child, i) => (child, i)).ToList();
                places.Sort((a, b) => compare(a.child, b.child) is not 0 and var order ? order : a.i.CompareTo(b.i));
                children = places.ConvertAll(p => p.child);
            }

            return children;
        }
    }

    /// <summary>Places the children at once.</summary>
    public virtual void Reposition()
    {
        _wanted = false;
        var children = Children;
        var down = arrangement == Arrangement.Down;
        var line = perLine > 0 ? perLine : Math.Max(children.Count, 1);
        var lines = (children.Count + line - 1) / line;
        var shift = Shift(down ? lines : Math.Min(line, children.Count), down ? Math.Min(line, children.Count) : lines);
        for (var i = 0; i < children.Count; i++)
        {
            var (along, across) = (i % line, i / line);
            var (column, row) = down ? (across, along) : (along, across);
            children[i].LocalPosition = new Vector3(column * cellWidth + shift.X, -row * cellHeight + shift.Y, children[i].LocalPosition.Z);
        }

        repositioned?.Invoke();
    }

    /// <summary>Places the children at the next update.</summary>
    public void RepositionSoon() => _wanted = true;

    protected override void OnSwitchedOn() => Reposition();

    protected override void OnEveryFrame()
    {
        if (_wanted)
        {
            Reposition();
        }
    }

    private Comparison<Transform>? Comparison => sorting switch
    {
        Sorting.ByName => static (a, b) => string.CompareOrdinal(a.Owner.Name, b.Owner.Name),
        Sorting.ByX => static (a, b) => a.LocalPosition.X.CompareTo(b.LocalPosition.X),
        Sorting.ByY => static (a, b) => b.LocalPosition.Y.CompareTo(a.LocalPosition.Y),
        Sorting.Custom => comparison,
        _ => null,
    };

    private Vector2 Shift(int columns, int rows)
    {
        var point = UIWidget.PivotPoint(pivot);
        return new Vector2(-(point.X + 0.5f) * Math.Max(columns - 1, 0) * cellWidth, (0.5f - point.Y) * Math.Max(rows - 1, 0) * cellHeight);
    }
}
