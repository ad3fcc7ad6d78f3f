using System.Text;
using Engine;
using Shared;

namespace Client;

/// <summary>Writes every message of the engine's log to a file of its own.</summary>
[ClosedToScripts]
public class PrintLogToFile : Component
{
    private FileInfo? file;
    private TextWriter? writer;

    protected override void OnCreated()
    {
        file = new FileInfo(Path.Combine(Device.PersistentFolder, $"mrvm_log_{DateTimeEx.ToTimestamp(DateTime.Now)}.txt"));
        // A second one in the same second starts the file over. Other threads log too.
        file.Delete();
        writer = TextWriter.Synchronized(new StreamWriter(file.FullName, false, new UTF8Encoding(false)) { AutoFlush = true });
        EngineLog.Logged += PrintLog;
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
