namespace Client;

/// <summary>Lists of callbacks that are replaced as a whole when they change.</summary>
internal static class HandlerLists
{
    /// <summary>The list without the last callback that equals the given one; the same list when none does.</summary>
    public static T[] Without<T>(this T[] handlers, T handler) where T : Delegate
    {
        int index = Array.LastIndexOf(handlers, handler);
        return index < 0 ? handlers : [.. handlers[..index], .. handlers[(index + 1)..]];
    }
}
