/*
 * Runs one hook over its components in rising order of Sequence. Newcomers wait in _joining until
 * TakeNew merges them, so Passes calls TakeNew before each Run, and a component that joins during
 * a run is first reached in a later one. Run also weeds out those that no longer belong.
 */
namespace Engine;

/// <summary>
/// Components in the order in which one hook reaches them.
/// Walks by index and re-tests, so hooks may switch, add and destroy freely.
/// </summary>
internal sealed class PassList(Hooks hook, Action<Component> call)
{
    private static readonly Comparison<Component> _bySequence = (a, b) => a.Sequence.CompareTo(b.Sequence);
    private readonly List<Component> _items = [];
    private readonly List<Component> _joining = [];

    public Hooks Hook => hook;

    public void Join(Component c) => _joining.Add(c);

    public void TakeNew()
    {
        if (_joining.Count == 0)
        {
            return;
        }
        // Newcomers that carry on the rising order need no sort: after 7, joiners 8 and 9 are just
        // appended, but 9 and 8, or a lone 5, force one.
        var sorted = _items.Count == 0 || _joining[0].Sequence > _items[^1].Sequence;
        for (var i = 1; i < _joining.Count && sorted; i++)
        {
            sorted = _joining[i].Sequence > _joining[i - 1].Sequence;
        }
        _items.AddRange(_joining);
        _joining.Clear();
        if (!sorted)
        {
            _items.Sort(_bySequence);
        }
    }

    public bool Run(int pass)
    {
        var ran = false;
        var left = 0;
        var next = 0;
        var count = _items.Count;
        while (next < count)
        {
            try
            {
                for (; next < count;)
                {
                    // Stepping on before the call means that a component that throws is passed
                    // over when the outer loop goes on.
                    var c = _items[next++];
                    if (!c.Running || (hook == Hooks.FirstFrame && c.Started))
                    {
                        // Only counted here, because removing now would shift the indexes still to
                        // be walked.
                        left++;
                    }
                    else if (c.OnPass != pass && (c.Started || hook is Hooks.FirstFrame or Hooks.Move))
                    {
                        ran = true;
                        call(c);
                    }
                }
            }
            catch (Exception e)
            {
                EngineLog.Exception(e);
            }
        }
        // First-frame components become started during the call, after the count was taken, so
        // having run any also calls for a clean-up.
        if (left > 0 || (hook == Hooks.FirstFrame && ran))
        {
            _items.RemoveAll(Leave);
        }
        return ran;
    }

    public void Clear()
    {
        _items.Clear();
        _joining.Clear();
    }

    private bool Leave(Component c)
    {
        if (c.Running && !(hook == Hooks.FirstFrame && c.Started))
        {
            return false;
        }
        // Without clearing the bit, Passes.Join would take the component for listed and not add it
        // again.
        c.Listed &= ~hook;
        return true;
    }
}
