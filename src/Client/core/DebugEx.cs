using Engine;

namespace Client;

/// <summary>The game's log, filtered by one level for the whole process.</summary>
public class DebugEx : Component
{
    public enum LogType { None, Error, Warning, Log }

    [Layout] public int m_NLogLevel = (int)LogType.Log;
    private static int _logLevel;

    public static void SetLogLevel(int nLevel) => _logLevel = nLevel;

    public static void Log(object? message) => Log(message, null);

    public static void Log(object? message, EngineObject? args)
    {
        if (_logLevel >= (int)LogType.Log)
        {
            EngineLog.Info(Text(message, args));
        }
    }

    public static void LogWarning(object? message) => LogWarning(message, null);

    public static void LogWarning(object? message, EngineObject? args)
    {
        if (_logLevel >= (int)LogType.Warning)
        {
            EngineLog.Warning(Text(message, args));
        }
    }

    public static void LogError(object? message) => LogError(message, null);

    public static void LogError(object? message, EngineObject? args)
    {
        if (_logLevel >= (int)LogType.Error)
        {
            EngineLog.Error(Text(message, args));
        }
    }

    protected override void OnCreated() => _logLevel = m_NLogLevel;

    private static string Text(object? message, EngineObject? context) =>
        context == null ? $"{message}" : $"{message} ({context})";
}
