using Engine;
using Shared;

namespace Desktop;

/// <summary>Keeps the log of game and server off the console of somebody who just plays.</summary>
public sealed class LogFile : IDisposable
{
    private readonly TextWriter _writer;

    public LogFile()
    {
        // A second game on this machine finds the first file taken, and a folder can be closed to writing.
        string[] paths = [Path.Combine(PlayFolder.Path, "game.log"), Path.Combine(PlayFolder.Path, "game.2.log"),
            Path.Combine(Path.GetTempPath(), $"game.{Environment.ProcessId}.log")];
        _writer = TextWriter.Synchronized(paths.Select(TryOpen).FirstOrDefault(static file => file is not null)
            ?? TextWriter.Null);
        EngineLog.File = _writer;
    }

    public void Dispose()
    {
        EngineLog.File = null;
        _writer.Dispose();
    }

    // Without a buffer nothing is left to be written, and to fail, when it closes.
    private static StreamWriter? TryOpen(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            var file = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
            Console.WriteLine($"The log is in {path}");
            return new StreamWriter(file) { AutoFlush = true };
        }
        catch (Exception closed) when (closed is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
