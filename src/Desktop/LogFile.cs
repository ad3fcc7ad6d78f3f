using Engine;
using Shared;

namespace Desktop;

/// <summary>Keeps the log of game and server off the console of somebody who just plays.</summary>
public sealed class LogFile : IDisposable
{
    private readonly TextWriter _writer;

    public LogFile()
    {
        // A second game on this machine finds the first file taken.
        string path = Path.Combine(Directory.CreateDirectory(PlayFolder.Path).FullName, "game.log");
        StreamWriter file;
        try
        {
            file = Open(path);
        }
        catch (IOException)
        {
            file = Open(path = Path.ChangeExtension(path, $"{Environment.ProcessId}.log"));
        }

        EngineLog.File = _writer = TextWriter.Synchronized(file);
        Console.WriteLine($"The log is in {path}");
    }

    public void Dispose()
    {
        EngineLog.File = null;
        _writer.Dispose();
    }

    private static StreamWriter Open(string path) =>
        new(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None)) { AutoFlush = true };
}
