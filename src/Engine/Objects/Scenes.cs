namespace Engine;

/// <summary>The live scene: finding, copying, keeping and ending its objects.</summary>
public static partial class Scenes
{
    internal static readonly List<SceneObject> Roots = [];

    /// <summary>The objects without a parent.</summary>
    public static IReadOnlyList<SceneObject> TopLevel => Roots;

    /// <summary>The first active object of that name. "doors/left_door" finds a left_door directly below any "doors".</summary>
    public static SceneObject? Find(string nameOrPath)
    {
        var path = nameOrPath.Trim('/').Split('/');
        foreach (var root in Roots)
        {
            if (Find(root, path) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    public static SceneObject? FindTagged(string tag)
    {
        foreach (var root in Roots)
        {
            if (FindTagged(root, tag) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    public static SceneObject[] AllTagged(string tag)
    {
        var found = new List<SceneObject>();
        foreach (var root in Roots)
        {
            CollectTagged(root, tag, found);
        }
        return [.. found];
    }

    /// <summary>All components of that class on active objects.</summary>
    public static T[] All<T>() where T : class
    {
        var found = new List<T>();
        foreach (var root in Roots)
        {
            root.Collect(found, false);
        }
        return [.. found];
    }

    /// <summary>The component class of that name, without its namespace.</summary>
    public static Type? ComponentType(string shortName) => ComponentTypes.Find(shortName)?.Type;

    /// <summary>
    /// A copy of a live object with all below it.
    /// References inside the branch point into the copy, others stay.
    /// </summary>
    public static SceneObject Copy(SceneObject live, Transform? parent = null) => Copier.Copy(live, parent.OrNull());

    /// <summary>
    /// Ends a scene object with its branch, a component or an asset at the end of this frame,
    /// or after that many seconds of game time. Until then it is found, counts as a child and gets its hooks.
    /// </summary>
    public static void Destroy(EngineObject? o, float after = 0)
    {
        if (o.OrNull() is { } live)
        {
            Doomed.Add(live is Transform t ? t.Owner : live, after);
        }
    }

    /// <summary>For tests and tools: the game uses <see cref="Destroy"/>.</summary>
    public static void DestroyNow(EngineObject? o)
    {
        switch (o.OrNull())
        {
            case null:
                return;
            case SceneObject branch:
                End(branch);
                branch.Transform.Detach();
                return;
            case Component part:
                part.End();
                part.Owner.Parts.Remove(part);
                return;
            case Asset asset:
                asset.End();
                return;
        }
    }

    /// <summary>The object survives scene changes, with its branch.</summary>
    public static void Keep(SceneObject top) => top.Transform.Root.Owner.Kept = true;

    internal static void EndAll()
    {
        // Ending may make new objects (a single instance that is asked for once more), so go over them a few times.
        for (var round = 0; round < 5 && Roots.Count > 0; round++)
        {
            foreach (var root in Roots.ToArray())
            {
                DestroyNow(root);
            }
        }
        Roots.Clear();
    }

    private static void End(SceneObject o)
    {
        for (var i = 0; i < o.Parts.Count; i++)
        {
            o.Parts[i].End();
        }
        while (o.Transform.ChildCount > 0)
        {
            var child = o.Transform.Child(0);
            End(child.Owner);
            child.Detach();
        }
        o.IsDestroyed = o.Transform.IsDestroyed = true;
    }

    private static SceneObject? Find(SceneObject o, string[] path)
    {
        if (!o.ActiveInScene)
        {
            return null;
        }
        if (o.Name == path[0] && FindActive(o, path, 1) is { } whole)
        {
            return whole;
        }
        for (var i = 0; i < o.Transform.ChildCount; i++)
        {
            if (Find(o.Transform.Child(i).Owner, path) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    private static SceneObject? FindActive(SceneObject o, string[] path, int depth)
    {
        if (depth == path.Length)
        {
            return o;
        }
        for (var i = 0; i < o.Transform.ChildCount; i++)
        {
            var child = o.Transform.Child(i).Owner;
            if (child.Active && child.Name == path[depth] && FindActive(child, path, depth + 1) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    private static SceneObject? FindTagged(SceneObject o, string tag)
    {
        if (!o.ActiveInScene || o.Tag == tag)
        {
            return o.ActiveInScene ? o : null;
        }
        for (var i = 0; i < o.Transform.ChildCount; i++)
        {
            if (FindTagged(o.Transform.Child(i).Owner, tag) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    private static void CollectTagged(SceneObject o, string tag, List<SceneObject> found)
    {
        if (!o.ActiveInScene)
        {
            return;
        }
        if (o.Tag == tag)
        {
            found.Add(o);
        }
        for (var i = 0; i < o.Transform.ChildCount; i++)
        {
            CollectTagged(o.Transform.Child(i).Owner, tag, found);
        }
    }
}
