using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Places its children in cells, the first one centred on its own origin. Only their positions change.</summary>
public class UIGridBox : UIChildBox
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

    [Layout] public Sorting sorting;

    public Comparison<Transform>? comparison;

    public override List<Transform> Children
    {
        get
        {
            var children = base.Children;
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

    protected override void Place(List<Transform> children)
    {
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
    }

    protected override void OnSwitchedOn() => Reposition();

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
