using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Places its children in lines like a text: columns are as wide and rows as high as their largest child.</summary>
public class UITableBox : UIChildBox
{
    /// <summary>Children in a row; 0 puts all into one.</summary>
    [Layout] public int Columns;

    /// <summary>Space around every child.</summary>
    [Layout] public Vector2 Padding;

    /// <summary>Rows go upwards.</summary>
    [Layout] public bool Upwards;

    /// <summary>Brings the table back into the clip region of its panel after placing.</summary>
    [Layout] public bool StaysInPanel;

    protected override void Place(List<Transform> children)
    {
        LayOut(children);
        if (StaysInPanel && UIDrawPanel.Find(Transform, false) is { } panel)
        {
            panel.PushInside(Transform, true);
            panel.Owner.Get<UIScrollArea>()?.UpdateBars();
        }
    }

    /// <summary>Not at once: the texts inside may still be on their way.</summary>
    protected override void OnSwitchedOn() => RepositionSoon();

    private void LayOut(List<Transform> children)
    {
        if (children.Count == 0)
        {
            return;
        }

        var line = Columns > 0 ? Math.Min(Columns, children.Count) : children.Count;
        var boxes = children.ConvertAll(BoxOf);
        var widths = new float[line];
        var heights = new float[(children.Count + line - 1) / line];
        for (var i = 0; i < boxes.Count; i++)
        {
            widths[i % line] = MathF.Max(widths[i % line], boxes[i].Size.X + Padding.X * 2);
            heights[i / line] = MathF.Max(heights[i / line], boxes[i].Size.Y + Padding.Y * 2);
        }

        var point = UIWidget.PivotPoint(pivot);
        var lefts = StartsOf(widths, -(point.X + 0.5f) * widths.Sum());
        if (Upwards)
        {
            Array.Reverse(heights);
        }

        var below = StartsOf(heights, -(0.5f - point.Y) * heights.Sum());
        for (var i = 0; i < boxes.Count; i++)
        {
            var row = Upwards ? heights.Length - 1 - i / line : i / line;
            // The box hangs on the child's own origin.
            children[i].LocalPosition = new Vector3(
                lefts[i % line] + Padding.X - boxes[i].Min.X,
                -below[row] - Padding.Y - boxes[i].Max.Y,
                children[i].LocalPosition.Z);
        }
    }

    /// <summary>Where each of several lengths begins when they follow one another.</summary>
    private static float[] StartsOf(float[] lengths, float start)
    {
        var starts = new float[lengths.Length];
        for (var i = 0; i < lengths.Length; i++)
        {
            starts[i] = start;
            start += lengths[i];
        }

        return starts;
    }

    /// <summary>The child's box as its parent sees it, around the child's own origin.</summary>
    private static Bounds BoxOf(Transform child)
    {
        var box = ContentBounds.Of(child);
        var scale = child.LocalScale;
        return new Bounds(box.Centre * scale, box.Size * scale);
    }
}
