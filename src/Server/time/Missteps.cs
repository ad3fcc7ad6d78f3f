namespace Server;

/// <summary>
/// Steps of modes that have failed. The turn in which one fails is undone whole, and whoever looks next makes up for the same
/// time: without this it would fail again, and nobody would ever get into that mode any more.
/// </summary>
internal sealed class Missteps
{
    private readonly HashSet<string> _steps = [];
    private readonly Queue<Action<Turn>> _halted = [];
    private Exception? _last;

    /// <summary>A turn that does nothing else makes up for missed time, so that each step which goes well is kept.</summary>
    public bool KeepsEach { get; set; }

    public bool Has(string step) => _steps.Contains(step);

    /// <param name="goOn">Makes up for the rest.</param>
    public void Note(string step, Exception fault, Action<Turn> goOn)
    {
        // It passes through the steps around the one that has failed, too. A failing disk is no step's fault.
        if (fault != _last && StoreException.TroubleOf(fault) is null)
        {
            _last = fault;
            _steps.Add(step);
            _halted.Enqueue(goOn);
        }
    }

    public Action<Turn>? Next() => _halted.TryDequeue(out var goOn) ? goOn : null;
}
