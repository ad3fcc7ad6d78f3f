using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>A line of a layout file.</summary>
public readonly record struct LayoutPlace(string File, int Line)
{
    public override string ToString() => $"{File}({Line})";
}

/// <summary>Something wrong in a layout, with the line to mend.</summary>
public sealed record LayoutProblem(LayoutPlace Place, string Text)
{
    public override string ToString() => $"{Place}: {Text}";
}

/// <summary>One element of a layout, after shared pieces have been put in.</summary>
public sealed class LayoutNode(string tag, LayoutNode? parent, LayoutPlace place)
{
    public string Tag { get; } = tag;

    public LayoutNode? Parent { get; } = parent;

    public LayoutPlace Place { get; } = place;

    public Dictionary<string, string> Attributes { get; } = [];

    public List<LayoutNode> Children { get; } = [];

    /// <summary>Stands only in previews.</summary>
    public bool IsExample { get; init; }

    /// <summary>The object it becomes. Null until it is compiled.</summary>
    public TemplateNode? Made { get; internal set; }

    /// <summary>Where its children stand; the same object, but for lists that scroll.</summary>
    public TemplateNode? Holder { get; internal set; }

    /// <summary>Its own component class, if it names one.</summary>
    public ComponentType? Class { get; internal set; }

    /// <summary>The ids that its script gets.</summary>
    public HashSet<string> Injected { get; } = [];

    /// <summary>Width and height in design pixels; 0 when it has none.</summary>
    public Vector2 Size { get; internal set; }

    /// <summary>Size of its tap area; 0 when it has none.</summary>
    public Vector2 Tap { get; internal set; }

    /// <summary>The tap area covers the screen and may lie under others.</summary>
    public bool IsBackdrop { get; internal set; }

    /// <summary>Its own origin, from the root's.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The product of all scales from the root on.</summary>
    public float Scale { get; internal set; } = 1;

    public string? this[string attribute] => Attributes.GetValueOrDefault(attribute);

    public IEnumerable<LayoutNode> All => Children.SelectMany(child => child.All).Prepend(this);

    /// <summary>Itself, its parent and so on.</summary>
    public IEnumerable<LayoutNode> Upwards
    {
        get
        {
            for (var node = this; node is not null; node = node.Parent)
            {
                yield return node;
            }
        }
    }

    /// <summary>A rectangle of this size around the pivot, from the root's origin.</summary>
    public Rect Around(Vector2 size)
    {
        var pivot = LayoutText.Point(this["pivot"]);
        return new Rect(Position.X - size.X * Scale * (pivot.X + 0.5f), Position.Y - size.Y * Scale * (pivot.Y + 0.5f),
            size.X * Scale, size.Y * Scale);
    }
}
