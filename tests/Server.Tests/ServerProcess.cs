using System.Diagnostics;
using System.Globalization;

namespace Server.Tests;

/// <summary>The standalone server, in a process of its own.</summary>
internal sealed class ServerProcess : IDisposable
{
    private readonly Process _process;

    public ServerProcess(string folder, params string[] more)
    {
        _process = Start("run", folder, more);
        var announced = _process.StandardOutput.ReadLine()!;
        Port = int.Parse(announced.Split(' ', ',').First(word => word.Length > 0 && char.IsDigit(word[0])),
            CultureInfo.InvariantCulture);
    }

    public int Port { get; }

    /// <summary>Runs a command of the program to its end, and gives its exit code.</summary>
    public static int Run(string command, string folder)
    {
        using var process = Start(command, folder);
        process.WaitForExit();
        return process.ExitCode;
    }

    /// <summary>What a command of the program prints.</summary>
    public static string Answer(string command, string folder)
    {
        using var process = Start(command, folder);
        return process.StandardOutput.ReadToEnd();
    }

    /// <summary>What the program says of a command line that it doesn't take.</summary>
    public static string Complaint(params string[] words)
    {
        using var process = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Server"), words)
        { RedirectStandardError = true })!;
        var complaint = process.StandardError.ReadToEnd();
        process.WaitForExit();
        return $"{process.ExitCode} {complaint.TrimEnd()}";
    }

    /// <summary>As kill -9 does it: the server gets no signal that it could handle.</summary>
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

    private static Process Start(string command, string folder, params string[] more) =>
        Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Server"),
            [command, "--port", "0", "--web", "0", "--bots", "0", "--data", folder, .. more])
        { RedirectStandardOutput = true })!;
}
