using System.Diagnostics;
using System.Globalization;

namespace Server.Tests;

/// <summary>The standalone server, in a process of its own.</summary>
internal sealed class ServerProcess : IDisposable
{
    private readonly Process _process;

    public ServerProcess(string folder)
    {
        _process = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Server"), ["--port", "0", "--web", "0", "--bots", "0", "--data", folder]) { RedirectStandardOutput = true })!;
        var announced = _process.StandardOutput.ReadLine()!;
        Port = int.Parse(announced.Split(' ', ',').First(word => word.Length > 0 && char.IsDigit(word[0])), CultureInfo.InvariantCulture);
    }

    public int Port { get; }

    /// <summary>As kill -9 does it: the server gets no word.</summary>
    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        _process.Dispose();
    }
}
