using velmorprotocol;

namespace Server;

/// <summary>Reads requests that carry their values by position.</summary>
internal static class Requests
{
    /// <summary>The number at a place; 0 where the client sent none.</summary>
    public static int Number(this GameEvent request, int place) => place < request.intparam?.Count ? request.intparam[place] : 0;

    public static string Text(this GameEvent request, int place) =>
        place < request.strparam?.Count ? request.strparam[place] : "";
}
