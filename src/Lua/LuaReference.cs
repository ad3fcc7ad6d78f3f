namespace Lua;

/// <summary>
/// A script value held by host code. It may be dropped on any thread;
/// the state lets go of it at its next tick.
/// </summary>
public abstract class LuaReference : IDisposable
{
    private int _reference;

    internal LuaReference(LuaState owner, int reference)
    {
        Owner = owner;
        _reference = reference;
    }

    ~LuaReference() => Drop();

    /// <summary>False once it was released or its state closed.</summary>
    public bool IsAlive => Reference > 0 && Owner.IsOpen;

    internal LuaState Owner { get; }

    internal int Reference => Volatile.Read(ref _reference);

    public void Dispose()
    {
        Drop();
        GC.SuppressFinalize(this);
    }

    private void Drop()
    {
        if (Interlocked.Exchange(ref _reference, 0) is var held and > 0)
        {
            Owner.QueueRelease(held);
        }
    }
}

public sealed class LuaFunction : LuaReference
{
    internal LuaFunction(LuaState owner, int reference)
        : base(owner, reference)
    {
    }

    /// <summary>The results in order, or null when the call failed; the failure is reported by the state.</summary>
    public object?[]? Call(params ReadOnlySpan<object?> arguments) => Owner.Call(this, arguments);

    /// <summary>Calls with four numbers and drops the results, without garbage.</summary>
    public bool Tick(double a, double b, double c, double d) => Owner.Tick(this, a, b, c, d);
}

public sealed class LuaTable : LuaReference
{
    internal LuaTable(LuaState owner, int reference)
        : base(owner, reference)
    {
    }

    public int Length => Owner.Length(this);

    public object? this[object key]
    {
        get => Owner.GetField(this, key);
        set => Owner.SetField(this, key, value);
    }

    /// <summary>Keys and values as they stand now; the table may change meanwhile.</summary>
    public IReadOnlyList<KeyValuePair<object, object?>> Pairs() => Owner.Pairs(this);

    /// <summary>The items 1, 2, 3, ... up to the first that is missing.</summary>
    public IEnumerable<object> Items()
    {
        for (var i = 1; this[i] is { } item; i++)
        {
            yield return item;
        }
    }
}
