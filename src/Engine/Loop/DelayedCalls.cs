namespace Engine;

internal sealed class DelayedCall(Component host, string method, double every)
{
    public readonly Component Host = host;
    public readonly string Method = method;
    public readonly double Every = every;
    public bool Cancelled;
}

/// <summary>Waiting calls by due time, then order of asking.</summary>
internal static class DelayedCalls
{
    private static readonly PriorityQueue<DelayedCall, (double Due, long Order)> _waiting = new();
    private static readonly List<(DelayedCall Call, double Due)> _due = [];
    private static long _order;

    public static void Add(Component host, string method, double first, double every)
    {
        if (host.IsDestroyed)
        {
            return;
        }
        var call = new DelayedCall(host, method, every);
        (host.Calls ??= []).Add(call);
        _waiting.Enqueue(call, (FrameTime.Exact + first, _order++));
    }

    public static void Run()
    {
        // Taken out first: a call asked for from within a call waits for the next frame, and a repeated one runs once.
        while (_waiting.TryPeek(out var call, out var at) && at.Due <= FrameTime.Exact)
        {
            _waiting.Dequeue();
            _due.Add((call, at.Due));
        }
        foreach (var (call, due) in _due)
        {
            if (call.Cancelled)
            {
                continue;
            }
            if (call.Every > 0)
            {
                _waiting.Enqueue(call, (due + call.Every, _order++));
            }
            else
            {
                call.Host.Calls!.Remove(call);
            }
            Messages.Deliver(call.Host, call.Method, null);
        }
        _due.Clear();
    }

    public static void Clear()
    {
        _waiting.Clear();
        _order = 0;
    }
}
