using System.Reflection;

namespace Server;

internal enum StartStep
{
    Clock,
    Bots,
    Accounts,
    Features,
}

/// <summary>Finds the features.</summary>
internal static class Features
{
    private static readonly Action<Routes>[] _features =
    [
        .. typeof(Features).Assembly.GetTypes()
            .Where(static type => type != typeof(Features))
            .OrderBy(static type => type.Name, StringComparer.Ordinal)
            .Select(static type => type.GetMethod(nameof(Register), BindingFlags.Public | BindingFlags.Static, [typeof(Routes)]))
            .OfType<MethodInfo>()
            .Select(static register => register.CreateDelegate<Action<Routes>>()),
    ];

    /// <summary>Nothing lists the features: one is any class of the server that has a method like this one.</summary>
    public static void Register(Routes routes) => Array.ForEach(_features, register => register(routes));
}
