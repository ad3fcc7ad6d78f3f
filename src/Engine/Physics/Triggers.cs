using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Notices at each fixed step what enters, stays in and leaves the triggers. One side must have a body.</summary>
internal static class Triggers
{
    private static readonly HashSet<(Collider Trigger, Collider Visitor)> _inside = [];
    private static readonly List<(Collider Trigger, Collider Visitor)> _now = [];
    private static readonly List<(Collider Trigger, Collider Visitor)> _left = [];
    private static readonly List<Shape> _shapes = [];

    private readonly record struct Shape(Collider Collider, Bounds Bounds, bool HasBody);

    public static void Report()
    {
        FindNow();
        foreach (var pair in _inside)
        {
            if (!_now.Contains(pair))
            {
                _left.Add(pair);
            }
        }
        foreach (var pair in _left)
        {
            _inside.Remove(pair);
            Tell(pair, VisitChange.Left);
        }
        _left.Clear();
        foreach (var pair in _now)
        {
            Tell(pair, _inside.Add(pair) ? VisitChange.Entered : VisitChange.Inside);
        }
        _now.Clear();
    }

    public static void Clear() => _inside.Clear();

    private static void FindNow()
    {
        if (Body.Live.Read().IsEmpty)
        {
            return;
        }
        _shapes.Clear();
        foreach (var collider in Collider.Live.Read())
        {
            _shapes.Add(new Shape(collider, collider.WorldBounds, collider.Body != null));
        }
        var all = CollectionsMarshal.AsSpan(_shapes);
        for (var i = 0; i < all.Length; i++)
        {
            if (!all[i].Collider.IsTrigger)
            {
                continue;
            }
            for (var j = 0; j < all.Length; j++)
            {
                // Two triggers meet once.
                if (i != j && !(j < i && all[j].Collider.IsTrigger) && (all[i].HasBody || all[j].HasBody)
                    && all[i].Bounds.Overlaps(all[j].Bounds) && all[i].Collider.Owner != all[j].Collider.Owner
                    && Overlap.Test(all[i].Collider, all[j].Collider))
                {
                    _now.Add((all[i].Collider, all[j].Collider));
                }
            }
        }
        _shapes.Clear();
    }

    /// <summary>Both sides hear of it, each about the other.</summary>
    private static void Tell((Collider Trigger, Collider Visitor) pair, VisitChange change)
    {
        Tell(pair.Trigger, pair.Visitor, change);
        Tell(pair.Visitor, pair.Trigger, change);
    }

    private static void Tell(Collider to, Collider about, VisitChange change)
    {
        if (to == null)
        {
            return;
        }
        var parts = to.Owner.Parts;
        for (var i = 0; i < parts.Count; i++)
        {
            if (!parts[i].IsDestroyed)
            {
                parts[i].Visit(about, change);
            }
        }
    }
}
