using System.Runtime.InteropServices;
using Engine;

namespace Desktop;

/// <summary>
/// Ctrl+C, a closed terminal and the system's shut-down end the game as closing its window does,
/// so that everything is saved.
/// </summary>
internal sealed class Interruption : IDisposable
{
    /// <summary>What shells report for an interrupted program.</summary>
    public const int ExitCode = 130;

    /// <summary>A game that hangs is ended after this time.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(8);

    private readonly PosixSignalRegistration[] _signals;
    private volatile bool _happened;

    public Interruption() => _signals = Array.ConvertAll([PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP],
        signal => PosixSignalRegistration.Create(signal, Take));

    public bool Happened => _happened;

    public void Dispose() => Array.ForEach(_signals, signal => signal.Dispose());

    private void Take(PosixSignalContext signal)
    {
        signal.Cancel = _happened = true;
        GameLoop.Post(GameLoop.Quit);
        Task.Delay(_patience).ContinueWith(static _ => Environment.Exit(ExitCode), TaskScheduler.Default);
    }
}
