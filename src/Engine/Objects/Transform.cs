using System.Numerics;

namespace Engine;

/// <summary>
/// Where an object stands, and the tree of objects. y is up, z forward, x right;
/// angles are in degrees and turn about z, then x, then y. A foreach goes over the children as they were at its start.
/// </summary>
public sealed partial class Transform : EngineObject
{
    private readonly List<Transform> _children = new(0);

    internal Transform(SceneObject owner) => Owner = owner;

    /// <summary>A branch has got another parent or another place among its siblings. Copies aren't reported.</summary>
    public static event Action<Transform>? Rehung;

    public SceneObject Owner { get; }

    public Transform? Parent { get; private set; }

    public int ChildCount => _children.Count;

    public Transform Root => Parent?.Root ?? this;

    /// <summary>Place among the children of the parent, or among the top-level objects.</summary>
    public int SiblingIndex
    {
        get => Parent is null ? Scenes.Roots.IndexOf(Owner) : Parent._children.IndexOf(this);
        set
        {
            if (Parent is null)
            {
                Place(Scenes.Roots, Owner, value);
            }
            else
            {
                Place(Parent._children, this, value);
            }
            Rehung?.Invoke(this);
        }
    }

    private protected override string ObjectName => Owner.Name;

    public Transform Child(int i) => _children[i];

    public ChildWalk GetEnumerator() => new(_children);

    /// <summary>Moves this branch below another parent, or to the top level.</summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        parent = parent.OrNull();
        if (ReferenceEquals(parent, Parent) || IsDestroyed)
        {
            return;
        }
        for (var t = parent; t is not null; t = t.Parent)
        {
            if (ReferenceEquals(t, this))
            {
                EngineLog.Error($"\"{this}\" can't stand below itself.");
                return;
            }
        }
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        Detach();
        Attach(parent);
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            var by = parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Divide(scale.X, by.X), Divide(scale.Y, by.Y), Divide(scale.Z, by.Z));
        }
        Owner.RenewActive();
        Rehung?.Invoke(this);
    }

    /// <summary>A direct child, or names joined by "/". Inactive ones count, and so does letter case.</summary>
    public Transform? FindChild(string path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path.AsSpan() : path.AsSpan(0, slash);
        foreach (var child in _children)
        {
            if (name.SequenceEqual(child.Owner.Name) && (slash < 0 ? child : child.FindChild(path[(slash + 1)..])) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>Takes its place in the tree without any hook.</summary>
    internal void Attach(Transform? parent)
    {
        Parent = parent;
        Owner.Standing = parent is null;
        if (parent is null)
        {
            Scenes.Roots.Add(Owner);
        }
        else
        {
            parent._children.Add(this);
        }
        Moved();
    }

    internal void Detach()
    {
        if (Parent is null)
        {
            Scenes.Roots.Remove(Owner);
        }
        else
        {
            Parent._children.Remove(this);
        }
        Parent = null;
    }

    private static float Divide(float a, float b) => b == 0 ? 0 : a / b;

    private static void Place<T>(List<T> list, T item, int index)
    {
        if (list.Remove(item))
        {
            list.Insert(Math.Clamp(index, 0, list.Count), item);
        }
    }

    /// <summary>Goes over a copy only when there is anything to go over.</summary>
    public struct ChildWalk
    {
        private readonly Transform[] _children;
        private int _next;

        internal ChildWalk(List<Transform> children) => _children = children.Count == 0 ? [] : [.. children];

        public readonly Transform Current => _children[_next - 1];

        public bool MoveNext() => _next++ < _children.Length;
    }
}
