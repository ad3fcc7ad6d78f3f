namespace Engine;

/// <summary>
/// Log lines for whoever runs the program from a shell.
/// A line that comes again and again, as from a hook that fails in every frame, is counted instead.
/// </summary>
internal static class ConsoleLog
{
    private static readonly Lock _lock = new();
    private static string _last = "";
    private static LogKind _lastKind;
    private static int _times;

    public static void Write(string text, LogKind kind)
    {
        lock (_lock)
        {
            if (text == _last)
            {
                _times++;
                return;
            }
            if (_times > 0)
            {
                Put($"(the last line came {_times} more times)", _lastKind);
            }
            (_last, _lastKind, _times) = (text, kind, 0);
            Put(text, kind);
        }
    }

    private static void Put(string text, LogKind kind)
    {
        try
        {
            EngineLog.File?.WriteLine(text);
            if (EngineLog.File is null || kind == LogKind.Exception)
            {
                (kind == LogKind.Log ? Console.Out : Console.Error).WriteLine(text);
            }
        }
        catch (Exception failure) when (failure is IOException or ObjectDisposedException)
        {
            // On a full disk the line is lost, and the game goes on.
        }
    }
}
