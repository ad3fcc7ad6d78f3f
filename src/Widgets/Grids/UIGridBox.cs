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

        /// <summary>By <see cref="Comparison"/>.</summary>
        Custom,
    }

    [Layout] public float CellWidth = 100;
    [Layout] public float cellHeight = 100;

    /// <summary>Cells in a line; 0 puts all into one.</summary>
    [Layout] public int PerLine;

    [Layout] public Arrangement arrangement;

    [Layout] public Sorting SortBy;

    public Comparison<Transform>? Comparison;

    public override List<Transform> Children
    {
        get
        {
            var children = base.Children;
            if (Order is { } compare)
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
        var line = PerLine > 0 ? PerLine : Math.Max(children.Count, 1);
        var lines = (children.Count + line - 1) / line;
        var shift = Shift(down ? lines : Math.Min(line, children.Count), down ? Math.Min(line, children.Count) : lines);
        for (var i = 0; i < children.Count; i++)
        {
            var (along, across) = (i % line, i / line);
            var (column, row) = down ? (across, along) : (along, across);
            children[i].LocalPosition = new Vector3(column * CellWidth + shift.X, -row * cellHeight + shift.Y,
                children[i].LocalPosition.Z);
        }
    }

    protected override void OnSwitchedOn() => Reposition();

    private Comparison<Transform>? Order => SortBy switch
    {
        Sorting.ByName => static (a, b) => string.CompareOrdinal(a.Owner.Name, b.Owner.Name),
        Sorting.ByX => static (a, b) => a.LocalPosition.X.CompareTo(b.LocalPosition.X),
        Sorting.ByY => static (a, b) => b.LocalPosition.Y.CompareTo(a.LocalPosition.Y),
        Sorting.Custom => Comparison,
        _ => null,
    };

    private Vector2 Shift(int columns, int rows)
    {
        var point = UIWidget.PivotPoint(pivot);
        return new Vector2(-(point.X + 0.5f) * Math.Max(columns - 1, 0) * CellWidth,
            (0.5f - point.Y) * Math.Max(rows - 1, 0) * cellHeight);
    }
}
