using System.Numerics;
using Engine;

namespace Client;

public static partial class Tk
{
    private const float SamePlace = 1e-5f;

    public static void Destroy(EngineObject? obj)
    {
        if (obj == null)
        {
            return;
        }

        (obj as SceneObject)?.Transform.SetParent(null);
        Scenes.Destroy(obj);
    }

    public static void DestroyAllChildren(SceneObject? o) => DestroyAllChildren(o.OrNull()?.Transform);

    public static void DestroyAllChildren(Transform? t)
    {
        foreach (SceneObject child in Children(t))
        {
            Destroy(child);
        }
    }

    /// <summary>The names from the top of the scene down.</summary>
    public static string Fullname(SceneObject? o)
    {
        if (o == null)
        {
            return "null";
        }

        return o.Transform.Parent is { } parent ? Fullname(parent.Owner) + "/" + o.Name : o.Name;
    }

    public static string Fullname(Component? c) => c == null ? "null" : Fullname(c.Owner) + "." + c.GetType().Name;

    public static void SetPos(Transform? t, Vector3 p)
    {
        if (t != null && !IsSamePlace(t.Position, p))
        {
            t.Position = p;
        }
    }

    public static void SetLocalPos(Transform? t, Vector3 p)
    {
        if (t != null && !IsSamePlace(t.LocalPosition, p))
        {
            t.LocalPosition = p;
        }
    }

    public static void SetParent(SceneObject? t, SceneObject? parent, bool keepWorldPos) =>
        SetParent(t.OrNull()?.Transform, parent.OrNull()?.Transform, keepWorldPos);

    public static void SetParent(Transform? t, Transform? parent, bool keepWorldPos) =>
        t.OrNull()?.SetParent(parent.OrNull(), keepWorldPos);

    public static SceneObject? FindChild(SceneObject? root, string name, bool ignoreCase, bool recursive) =>
        Find(root, Named(name, ignoreCase), recursive).FirstOrDefault();

    public static SceneObject? FindChildWithPrefix(SceneObject? root, string name, bool ignoreCase, bool recursive) =>
        Find(root, Prefixed(name, ignoreCase), recursive).FirstOrDefault();

    public static SceneObject? FindChildWithSuffix(SceneObject? root, string name, bool ignoreCase, bool recursive) =>
        Find(root, o => o.Name.EndsWith(name, TkString.Comparison(ignoreCase)), recursive).FirstOrDefault();

    public static SceneObject[] FindAllChild(SceneObject? root, string name, bool ignoreCase, bool recursive) =>
        [.. Find(root, Named(name, ignoreCase), recursive)];

    public static SceneObject[] FindAllChildWithPrefix(SceneObject? root, string prefix, bool ignoreCase, bool recursive) =>
        [.. Find(root, Prefixed(prefix, ignoreCase), recursive)];

    public static T? FindChildOfType<T>(SceneObject? root, bool recursive) where T : class =>
        Find(root, static o => o.Get<T>() is not null, recursive).FirstOrDefault()?.Get<T>();

    public static T GetOrAddComponent<T>(SceneObject o) where T : Component, new() => o.GetOrAdd<T>();

    public static SceneObject? GetOrAddSceneObject(SceneObject? o, string name) =>
        o == null ? null : o.Transform.FindChild(name)?.Owner ?? new SceneObject(name, o.Transform);

    public static void ResetLocalTransform(SceneObject o) => o.Transform.ResetLocal();

    public static void ResetLocalTransform(Transform t) => t.ResetLocal();

    public static int LayerId(string name) => EnumDefines.LayerNumber(name);

    /// <summary>An unknown name sets the highest bit.</summary>
    public static int LayerBits(params string[] names) => names.Aggregate(0, static (bits, name) => bits | 1 << LayerId(name));

    public static void SetLayerRecursively(SceneObject? o, string layer) => SetLayerRecursively(o, LayerId(layer));

    public static void SetLayerRecursively(SceneObject? o, int layer) => o.OrNull()?.SetLayerBelow(layer);

    /// <summary>The object and all below it by name; a name met twice is an error.</summary>
    public static Dictionary<string, SceneObject>? IterateTransformHierarchy(
        SceneObject? o, Dictionary<string, SceneObject>? objDict, bool ignoreCase)
    {
        if (o == null)
        {
            return null;
        }

        objDict ??= [];
        objDict.Add(ignoreCase ? o.Name.ToUpperInvariant() : o.Name, o);
        foreach (SceneObject child in Children(o.Transform))
        {
            IterateTransformHierarchy(child, objDict, ignoreCase);
        }

        return objDict;
    }

    /// <summary>
    /// The pieces of the path from just below the root, such as "a", "/b", "/c";
    /// the given list gets them from the target up.
    /// </summary>
    public static List<string>? GetTransformPath(Transform? root, Transform? target, List<string>? texts)
    {
        if (root == null || target == null)
        {
            return null;
        }

        texts ??= [];
        texts.Clear();
        for (Transform? at = target; at is not null && (at == target || at != root); at = at.Parent)
        {
            texts.Add("/" + at.Owner.Name);
        }

        texts[^1] = texts[^1][1..];
        return [.. Enumerable.Reverse(texts)];
    }

    private static bool IsSamePlace(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < SamePlace * SamePlace;

    private static Func<SceneObject, bool> Named(string name, bool ignoreCase) =>
        o => o.Name.Equals(name, ignoreCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal);

    private static Func<SceneObject, bool> Prefixed(string prefix, bool ignoreCase) =>
        o => o.Name.StartsWith(prefix, TkString.Comparison(ignoreCase));

    /// <summary>Each object comes before what lies below it.</summary>
    private static IEnumerable<SceneObject> Find(SceneObject? root, Func<SceneObject, bool> fits, bool deep)
    {
        foreach (SceneObject child in Children(root.OrNull()?.Transform))
        {
            if (fits(child))
            {
                yield return child;
            }

            foreach (SceneObject below in deep ? Find(child, fits, true) : [])
            {
                yield return below;
            }
        }
    }

    private static SceneObject[] Children(Transform? t)
    {
        if (t == null)
        {
            return [];
        }

        SceneObject[] all = new SceneObject[t.ChildCount];
        for (int i = 0; i < all.Length; i++)
        {
            all[i] = t.Child(i).Owner;
        }

        return all;
    }
}
