namespace Engine;

/// <summary>Calls the game's code so that what it throws is logged and the frame goes on.</summary>
internal static class Safely
{
    public static void Run(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }

    public static void Run<T>(Action<T> action, T value)
    {
        try
        {
            action(value);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }

    /// <summary>One listener's failure doesn't keep the event from the others.</summary>
    public static void Raise(Action? listeners)
    {
        foreach (var listener in listeners?.GetInvocationList() ?? [])
        {
            Run((Action)listener);
        }
    }

    public static void Raise<T>(Action<T>? listeners, T value)
    {
        foreach (var listener in listeners?.GetInvocationList() ?? [])
        {
            Run((Action<T>)listener, value);
        }
    }
}
