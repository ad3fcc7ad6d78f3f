using System.Reflection;

namespace Client;

/// <summary>The life of a <see cref="GameSystem{T}"/>, whatever its class.</summary>
internal interface IGameSystem
{
    void Init();

    void Update();

    void End();
}

/// <summary>Every class that derives from <see cref="GameSystem{T}"/>, in the order of their names.</summary>
public static class GameSystems
{
    private static readonly Func<IGameSystem>[] _instances =
    [
        .. typeof(GameSystems).Assembly.GetTypes()
            .Where(static type => !type.IsAbstract && type.IsAssignableTo(typeof(IGameSystem)))
            .OrderBy(static type => type.Name, StringComparer.Ordinal)
            .Select(static type => type.GetMethod(nameof(Singleton<>.Instance),
                BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!.CreateDelegate<Func<IGameSystem>>()),
    ];

    private static readonly HashSet<IGameSystem> _startedEarly = [];

    /// <summary>Starts those that had no place in the boot's fixed order.</summary>
    public static void Init()
    {
        foreach (var system in _instances.Select(static instance => instance()).Except(_startedEarly))
        {
            system.Init();
        }

        _startedEarly.Clear();
    }

    /// <summary>For one that has a place there.</summary>
    internal static void InitNow(IGameSystem system)
    {
        _startedEarly.Add(system);
        system.Init();
    }

    public static void Update() => Array.ForEach(_instances, static instance => instance().Update());

    public static void Release() => Array.ForEach(_instances, static instance => instance().End());
}
