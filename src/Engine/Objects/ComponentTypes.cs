using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// The component classes that layouts, templates and scripts name by text. Every project's generated list adds its own when
/// the project is first used.
/// </summary>
public static class ComponentTypes
{
    private static readonly List<(string[] Names, Func<string, ComponentType?> Find)> _lists = [];
    private static readonly Dictionary<string, ComponentType?> _byName = [];

    public static IEnumerable<ComponentType> All
    {
        get
        {
            lock (_lists)
            {
                return [.. _lists.ToArray().SelectMany(list => list.Names).Distinct().Select(Find).OfType<ComponentType>()];
            }
        }
    }

    public static void Add(string[] names, Func<string, ComponentType?> find)
    {
        lock (_lists)
        {
            _lists.Add((names, find));
            _byName.Clear();
        }
    }

    /// <summary>A single class that no generated list holds.</summary>
    public static void Add(ComponentType type) => Add([type.Name], name => name == type.Name ? type : null);

    /// <summary>By the name of the class without its namespace.</summary>
    public static ComponentType? Find(string name)
    {
        lock (_lists)
        {
            if (!_byName.TryGetValue(name, out var type))
            {
                // By index: looking may load another project, whose list then joins at the end.
                for (var i = 0; i < _lists.Count && type is null; i++)
                {
                    type = _lists[i].Find(name);
                }

                _byName[name] = type;
            }

            return type;
        }
    }

    internal static ComponentType? Listed(Type type)
    {
        RuntimeHelpers.RunModuleConstructor(type.Module.ModuleHandle);
        return Find(type.Name) is { } found && found.Type == type ? found : null;
    }
}
