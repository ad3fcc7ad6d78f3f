using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>One field that layouts fill and copies take over. <paramref name="Get"/> and <paramref name="Set"/> take the component, or the data object.</summary>
public sealed record LayoutField(string Name, Type Type, Func<object, object?> Get, Action<object, object?> Set, bool Optional = false);

/// <summary>
/// How to make a component class and fill its fields, base classes first. Each project's generated list registers its classes,
/// so that this needs no reflection; a class that isn't registered is read by reflection at its first use.
/// </summary>
public sealed class ComponentType(Type type, Func<Component> make, LayoutField[] fields)
{
    private static readonly ConcurrentDictionary<Type, ComponentType> _all = new();

    public Type Type { get; } = type;

    public string Name => Type.Name;

    public Func<Component> Make { get; } = make;

    public LayoutField[] Fields { get; } = fields;

    public static ComponentType Of(Type type) => _all.GetOrAdd(type, static t => new ComponentType(t, () => (Component)Activator.CreateInstance(t, true)!, ReadFields(t)));

    public LayoutField? Field(string name) => Array.Find(Fields, f => f.Name == name);

    internal static void Register(ComponentType type) => _all[type.Type] = type;

    internal static LayoutField[] ReadFields(Type type)
    {
        var isData = type.IsDefined(typeof(LayoutDataAttribute));
        var fields = new List<LayoutField>();
        for (var t = type; t != typeof(Component) && t != typeof(object) && t is not null; t = t.BaseType)
        {
            var own = new List<LayoutField>();
            foreach (var member in t.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                var mark = member.GetCustomAttribute<LayoutAttribute>();
                if (member is FieldInfo field && (mark is not null || (isData && field.IsPublic)))
                {
                    own.Add(new LayoutField(field.Name, field.FieldType, field.GetValue!, field.SetValue, mark is { Optional: true }));
                }
                else if (member is PropertyInfo property && mark is not null)
                {
                    own.Add(new LayoutField(property.Name, property.PropertyType, property.GetValue, property.SetValue, mark.Optional));
                }
            }
            fields.InsertRange(0, own);
        }
        return [.. fields];
    }
}
