using Shared;

namespace Server;

/// <summary>What those who run the server tell everybody.</summary>
internal static class Notices
{
    public static void Register(Routes routes) => routes.Command("notice TEXT", static (turn, words) =>
        ServerClock.ToAll(turn, listener => listener.Event(EGameEvent.GE_Notice, [], [words.All])));
}
