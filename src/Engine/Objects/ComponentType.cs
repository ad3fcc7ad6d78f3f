using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// How to make a component class, or a class marked [LayoutData], and reach what [Layout] marks in it, base classes first.
/// Each project's generated list holds its classes; others are read by reflection at their first use.
/// </summary>
public sealed class ComponentType
{
    private static readonly ConcurrentDictionary<Type, ComponentType> _all = new();
    private readonly Func<object> _make;
    private readonly Func<object, int, object?> _get;
    private readonly Action<object, int, object?> _set;
    private readonly Action<object, object, CopyMap> _copy;

    public ComponentType(Type type, Func<object> make, (string Name, Type Type, bool Optional)[] fields,
        Func<object, int, object?> get, Action<object, int, object?> set, Action<object, object, CopyMap> copy)
    {
        Type = type;
        _make = make;
        (_get, _set, _copy) = (get, set, copy);
        Fields = new LayoutField[fields.Length];
        for (var i = 0; i < fields.Length; i++)
        {
            Fields[i] = new LayoutField(this, i, fields[i].Name, fields[i].Type, fields[i].Optional);
        }
    }

    public Type Type { get; }

    public string Name => Type.Name;

    public LayoutField[] Fields { get; }

    public static ComponentType Of(Type type) =>
        _all.GetOrAdd(type, static t => ComponentTypes.Listed(t) ?? ReflectedType.Read(t));

    public Component Make() => (Component)_make();

    public LayoutField? Field(string name) => Array.Find(Fields, f => f.Name == name);

    internal object MakeObject() => _make();

    internal object? Get(object from, int field) => _get(from, field);

    internal void Set(object to, int field, object? value) => _set(to, field, value);

    internal void Copy(object from, object to, CopyMap map) => _copy(from, to, map);
}

/// <summary>A field or property that layouts fill and copies take over. Underscores before its name are left out.</summary>
public sealed class LayoutField
{
    private readonly ComponentType _owner;
    private readonly int _place;

    internal LayoutField(ComponentType owner, int place, string name, Type type, bool optional)
    {
        (_owner, _place) = (owner, place);
        (Name, Type, Optional) = (name.TrimStart('_'), type, optional);
    }

    public string Name { get; }

    public Type Type { get; }

    /// <summary>A layout may leave it empty.</summary>
    public bool Optional { get; }

    public object? Get(object from) => _owner.Get(from, _place);

    public void Set(object to, object? value) => _owner.Set(to, _place, value);
}
