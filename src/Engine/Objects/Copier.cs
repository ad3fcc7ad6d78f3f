namespace Engine;

/// <summary>Copies a branch: builds it silently, fills all fields, attaches it, and only then lets the hooks run.</summary>
internal static class Copier
{
    public static SceneObject Copy(SceneObject from, Transform? parent)
    {
        var top = CopySilently(from);
        top.Name = from.Name + "(Clone)";
        top.Transform.Attach(parent);
        top.RenewActive();
        return top;
    }

    /// <summary>Copies what stands below, to the top level. All of it stands before the first hook runs.</summary>
    public static void CopyChildren(SceneObject from)
    {
        var copy = CopySilently(from);
        var tops = new List<SceneObject>();
        foreach (var child in copy.Transform)
        {
            child.Detach();
            child.Attach(null);
            child.Owner.MarkActive();
            tops.Add(child.Owner);
        }
        foreach (var top in tops)
        {
            top.RenewActive();
        }
    }

    /// <summary>A copy that stands nowhere and never runs until it is attached.</summary>
    public static SceneObject CopySilently(SceneObject from)
    {
        var copies = new CopyMap();
        var parts = new List<(Component From, Component To)>();
        var top = CopyObject(from, copies, parts);
        foreach (var (source, target) in parts)
        {
            ComponentType.Of(source.GetType()).Copy(source, target, copies);
        }
        return top;
    }

    private static SceneObject CopyObject(SceneObject from, CopyMap copies, List<(Component, Component)> parts)
    {
        var to = new SceneObject(from.Name, from.Active) { Tag = from.Tag, Layer = from.Layer };
        to.Transform.TakePlace(from.Transform);
        copies.Add(from, to);
        copies.Add(from.Transform, to.Transform);
        foreach (var part in from.Parts)
        {
            if (!part.IsDestroyed)
            {
                var copy = ComponentType.Of(part.GetType()).Make();
                copy.PresetEnabled(part.Enabled);
                to.AttachSilently(copy);
                copies.Add(part, copy);
                parts.Add((part, copy));
            }
        }
        for (var i = 0; i < from.Transform.ChildCount; i++)
        {
            CopyObject(from.Transform.Child(i).Owner, copies, parts).Transform.Attach(to.Transform);
        }
        return to;
    }
}
