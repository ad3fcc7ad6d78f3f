using System.Numerics;
using Engine;

namespace Client;

/// <summary>
/// Helpers over scene objects: the tree, layers and bounds here;
/// motion, picking and type lookup in the other files.
/// </summary>
public static partial class MotorTools
{
    public static SceneObject AddChild(SceneObject? parent) => AddChild(parent, new SceneObject("New Game Object"))!;

    /// <summary>Moves the object itself, no copy.</summary>
    public static SceneObject? AddChild(SceneObject? parent, SceneObject? child)
    {
        if (parent != null && child != null)
        {
            child.Transform.SetParent(parent.Transform, false);
            child.Transform.ResetLocal();
            child.Layer = parent.Layer;
        }

        return child;
    }

    /// <summary>Goes down name by name; both "/" and "." separate the names.</summary>
    public static SceneObject? FindChild(SceneObject? go, string? path)
    {
        if (go == null || path is null)
        {
            return null;
        }

        Transform? at = go.Transform;
        foreach (string name in path.Split('/', '.'))
        {
            at = at.FindChild(name);
            if (at is null)
            {
                return null;
            }
        }

        return at.Owner;
    }

    /// <summary>A direct child comes before any deeper object of that name.</summary>
    public static SceneObject? FindRecursive(SceneObject? go, string name)
    {
        if (go == null)
        {
            return null;
        }

        if (go.Transform.FindChild(name) is { } direct)
        {
            return direct.Owner;
        }

        foreach (Transform child in go.Transform)
        {
            if (FindRecursive(child.Owner, name) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    public static void SetLayerRecursively(SceneObject? go, int layer) => go.OrNull()?.SetLayerBelow(layer);

    /// <summary>What the object and everything active below it fill in the world.</summary>
    public static Bounds CalcWorldBound(SceneObject go) => Union(go.GetAllBelow<Drawable>().Select(static d => d.WorldBounds));

    /// <summary>Each mesh counts in its own coordinates.</summary>
    public static Bounds CalcLocalBound(SceneObject go) =>
        Union(go.GetAllBelow<MeshDrawable>().Where(static m => m.Mesh != null).Select(static m => m.Mesh!.Bounds));

    private static Bounds Union(IEnumerable<Bounds> all) =>
        all.Aggregate((Bounds?)null, static (sum, next) => sum?.With(next) ?? next) ?? new Bounds(Vector3.Zero, Vector3.Zero);
}
