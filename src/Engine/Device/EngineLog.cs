namespace Engine;

/// <summary>The numbers stand in log reports.</summary>
public enum LogKind { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 }

/// <summary>
/// Everything that is worth a log line goes through here.
/// Lines from other threads reach the listeners in the next frame.
/// </summary>
public static class EngineLog
{
    private static bool _telling;
    private static Action<string, string, LogKind>? _logged;

    /// <summary>
    /// Text, stack (empty for plain lines) and kind.
    /// What a listener throws or logs itself doesn't come back to it.
    /// </summary>
    public static event Action<string, string, LogKind>? Logged
    {
        add
        {
            // Listeners subscribe on the main thread, which is thus known even before the first frame.
            MainThread = Environment.CurrentManagedThreadId;
            _logged += value;
        }
        remove => _logged -= value;
    }

    /// <summary>Also writes to the console: warnings and worse to its error side.</summary>
    public static bool ToConsole { get; set; }

    /// <summary>Gets the console's lines; the console then shows only exceptions.</summary>
    public static TextWriter? File { get; set; }

    public static void Info(string text) => Write(text, "", LogKind.Log);

    public static void Warning(string text) => Write(text, "", LogKind.Warning);

    public static void Error(string text) => Write(text, "", LogKind.Error);

    public static void Exception(Exception e) => Write($"{e.GetType().Name}: {e.Message}", e.ToString(), LogKind.Exception);

    public static void Write(string text, string stack, LogKind kind)
    {
        if (ToConsole)
        {
            ConsoleLog.Write(stack.Length > 0 ? stack : text, kind);
        }
        if (Environment.CurrentManagedThreadId == MainThread)
        {
            Tell(text, stack, kind);
        }
        else
        {
            GameLoop.Post(() => Tell(text, stack, kind));
        }
    }

    internal static int MainThread { get; set; }

    private static void Tell(string text, string stack, LogKind kind)
    {
        if (_telling)
        {
            return;
        }
        _telling = true;
        foreach (var listener in _logged?.GetInvocationList() ?? [])
        {
            try
            {
                ((Action<string, string, LogKind>)listener)(text, stack, kind);
            }
            catch (Exception e)
            {
                Console.Error.WriteLine($"A log listener failed: {e}");
            }
        }
        _telling = false;
    }
}
