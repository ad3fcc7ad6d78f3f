namespace Engine;

/// <summary>Notices at each fixed step what enters, stays in and leaves the triggers. One side must have a body.</summary>
internal static class Triggers
{
    private static readonly HashSet<(Collider Trigger, Collider Visitor)> _inside = [];
    private static readonly List<(Collider Trigger, Collider Visitor)> _now = [];
    private static readonly List<(Collider Trigger, Collider Visitor)> _left = [];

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
        var all = Collider.Live.Read();
        for (var i = 0; i < all.Length; i++)
        {
            if (!all[i].IsTrigger)
            {
                continue;
            }
            for (var j = 0; j < all.Length; j++)
            {
                // Two triggers meet once.
                if (i == j || (all[j].IsTrigger && j < i) || all[i].Owner == all[j].Owner)
                {
                    continue;
                }
                if (all[i].WorldBounds.Overlaps(all[j].WorldBounds) && (all[i].Body != null || all[j].Body != null) && Overlap.Test(all[i], all[j]))
                {
                    _now.Add((all[i], all[j]));
                }
            }
        }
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
