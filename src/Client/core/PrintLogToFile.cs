using System.Text;
using Engine;

namespace Client;

/// <summary>Writes every message of the engine's log to a file of its own.</summary>
public class PrintLogToFile : Component
{
    private FileInfo? file;
    private StreamWriter? writer;

    protected override void OnCreated()
    {
        file = new FileInfo(Path.Combine(Device.PersistentFolder, $"mrvm_log_{DateTimeEx.ToTimestamp(DateTime.Now)}.txt"));
        EngineLog.Logged += PrintLog;
        writer = new StreamWriter(file.FullName, false, new UTF8Encoding(false)) { AutoFlush = true };
    }

    protected override void OnDestroyed()
    {
        EngineLog.Logged -= PrintLog;
        writer?.Dispose();
        writer = null;
    }

    public void PrintLog(string logString, string stackTrace, LogKind type) =>
        writer?.WriteLine($"content:{logString}\n,logType={type}\n,stackTrace={stackTrace}\n\r");
}
