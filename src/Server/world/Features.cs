using System.Reflection;

namespace Server;

/// <summary>Every feature that answers messages, and what begins with the world.</summary>
internal static class Features
{
    private static readonly Action<Routes>[] _features =
    [
        .. typeof(Features).Assembly.GetTypes()
            .Where(static type => type != typeof(Features))
            .Select(static type => type.GetMethod(nameof(Register), BindingFlags.Public | BindingFlags.Static, [typeof(Routes)]))
            .OfType<MethodInfo>()
            .Select(static register => register.CreateDelegate<Action<Routes>>()),
    ];

    /// <summary>Nothing lists the features: one is any class of the server that has a method like this one.</summary>
    public static void Register(Routes routes) => Array.ForEach(_features, register => register(routes));

    public static void Start(Turn turn)
    {
        turn.World.Players.Load(turn.World.Options.Log);
        ServerClock.Start(turn);
        Orders.Start(turn);
        Bots.Start(turn);
        if (turn.World.Options.IsLocal)
        {
            DemoAccounts.Make(turn);
        }
    }
}
