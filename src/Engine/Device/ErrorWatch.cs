namespace Engine;

/// <summary>
/// Gathers the errors and exceptions that are logged while it lives,
/// so that a test or a route can fail on them.
/// </summary>
public sealed class ErrorWatch : IDisposable
{
    private readonly Lock _lock = new();
    private readonly List<string> _errors = [];
    private readonly List<string> _expected = [];

    public ErrorWatch() => EngineLog.Logged += Hear;

    /// <summary>Each once, in the order in which they came.</summary>
    public IReadOnlyList<string> Unexpected
    {
        get
        {
            lock (_lock)
            {
                return [.. _errors.Where(error => !_expected.Any(part => error.Contains(part, StringComparison.Ordinal)))];
            }
        }
    }

    /// <summary>Errors that contain one of these texts are expected, whether they came already or are still to come.</summary>
    public void Expect(params ReadOnlySpan<string> parts)
    {
        lock (_lock)
        {
            _expected.AddRange(parts);
        }
    }

    /// <summary>For an error that doesn't go through the log. May be called from any thread.</summary>
    public void Add(string error)
    {
        lock (_lock)
        {
            if (!_errors.Contains(error))
            {
                _errors.Add(error);
            }
        }
    }

    public void Dispose() => EngineLog.Logged -= Hear;

    private void Hear(string text, string stack, LogKind kind)
    {
        if (kind is LogKind.Error or LogKind.Assert or LogKind.Exception)
        {
            Add(stack.Length > 0 ? $"{text}\n{stack}" : text);
        }
    }
}
