using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>The box around the widgets of a branch.</summary>
public static class ContentBounds
{
    /// <summary>In the space of <paramref name="space"/>; around its origin and without size when there is nothing.</summary>
    /// <param name="space">Whose coordinates are wanted.</param>
    /// <param name="content">The branch; its own widget counts.</param>
    /// <param name="inactiveToo">Whether hidden widgets count.</param>
    public static Bounds Of(Transform space, Transform content, bool inactiveToo = false)
    {
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        Add(content, content.ToWorld * space.ToLocal, inactiveToo, ref min, ref max);
        return min.X > max.X ? default : Bounds.Between(min, max);
    }

    public static Bounds Of(Transform content) => Of(content, content);

    private static void Add(Transform t, in Matrix4x4 toSpace, bool inactiveToo, ref Vector3 min, ref Vector3 max)
    {
        if (t.Owner.Get<UIWidget>() is { Enabled: true } widget)
        {
            var r = widget.LocalRect;
            foreach (var corner in (ReadOnlySpan<Vector3>)[new(r.X, r.Y, 0), new(r.X, r.Top, 0), new(r.Right, r.Top, 0),
                new(r.Right, r.Y, 0)])
            {
                var p = Vector3.Transform(corner, toSpace);
                min = Vector3.Min(min, p);
                max = Vector3.Max(max, p);
            }
        }

        for (var i = 0; i < t.ChildCount; i++)
        {
            var child = t.Child(i);
            if (!inactiveToo && !child.Owner.Active)
            {
                continue;
            }

            // Content inside a clipping panel can be any size; what is seen of it is the region.
            if (child.Owner.Get<UIDrawPanel>() is { Enabled: true, IsClipping: true } panel)
            {
                foreach (var corner in panel.CornersInside)
                {
                    var p = Vector3.Transform(corner,
                        Geo.Place(child.LocalPosition, child.LocalRotation, child.LocalScale) * toSpace);
                    min = Vector3.Min(min, p);
                    max = Vector3.Max(max, p);
                }

                continue;
            }

            Add(child, Geo.Place(child.LocalPosition, child.LocalRotation, child.LocalScale) * toSpace, inactiveToo,
                ref min, ref max);
        }
    }
}
