using System.Runtime.InteropServices;

namespace Engine;

internal abstract class LiveList
{
    private static readonly List<LiveList> _all = [];

    protected LiveList() => _all.Add(this);

    /// <summary>Lets go of what has ended in lists that nobody reads, such as drawables without a camera.</summary>
    public static void TidyAll()
    {
        foreach (var list in _all)
        {
            list.Tidy();
        }
    }

    protected abstract void Tidy();
}

/// <summary>
/// The running components of one engine kind. They join when switched on and drop out when the list is next read.
/// </summary>
internal sealed class LiveList<T>(Hooks flag) : LiveList where T : Component
{
    private readonly List<T> _items = [];

    public void Join(T c)
    {
        if ((c.Listed & flag) == 0)
        {
            c.Listed |= flag;
            _items.Add(c);
        }
    }

    /// <summary>Don't switch components while using it.</summary>
    public ReadOnlySpan<T> Read()
    {
        foreach (var c in _items)
        {
            if (!c.Running)
            {
                _items.RemoveAll(Leaves);
                break;
            }
        }
        return CollectionsMarshal.AsSpan(_items);
    }

    protected override void Tidy() => Read();

    private bool Leaves(T c)
    {
        if (c.Running)
        {
            return false;
        }
        c.Listed &= ~flag;
        return true;
    }
}
