using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The running components of one engine kind. They join when switched on and drop out when the list is next read.</summary>
internal sealed class LiveList<T>(Hooks flag) where T : Component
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

    public void Clear() => _items.Clear();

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
