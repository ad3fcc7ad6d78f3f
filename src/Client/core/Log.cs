namespace TVG;

/// <summary>The framework's log. Its outputs lead to the engine's log once the game object is made.</summary>
public static class Log
{
    public delegate void LogOut(object message);

    public static LogOut? LogDebugCallback { get; set; }
    public static LogOut? LogErrorCallback { get; set; }
    public static LogOut? LogWarningCallback { get; set; }

    public static void LogDebug(object msg) => Write(LogDebugCallback, msg);

    public static void LogWarning(object msg) => Write(LogWarningCallback, msg);

    public static void LogError(object msg) => Write(LogErrorCallback, msg);

    private static void Write(LogOut? callback, object message)
    {
        if (callback is null)
        {
            Console.WriteLine(message);
        }
        else
        {
            callback(message);
        }
    }
}
