using System.Collections.Concurrent;

namespace Engine;

/// <summary>The component classes that layouts, templates and scripts name by text. Every project's generated list adds its own.</summary>
public static class ComponentTypes
{
    private static readonly ConcurrentDictionary<string, ComponentType> _byName = new();

    static ComponentTypes()
    {
        foreach (var type in typeof(Component).Assembly.GetTypes())
        {
            if (type.IsPublic && !type.IsAbstract && type.IsSubclassOf(typeof(Component)))
            {
                Add(ComponentType.Of(type));
            }
        }
    }

    public static IEnumerable<ComponentType> All => _byName.Values;

    public static void Add(ComponentType type)
    {
        ComponentType.Register(type);
        _byName[type.Name] = type;
    }

    /// <summary>By the name of the class without its namespace.</summary>
    public static ComponentType? Find(string name) => _byName.GetValueOrDefault(name);
}
