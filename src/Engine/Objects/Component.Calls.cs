namespace Engine;

public abstract partial class Component
{
    internal List<DelayedCall>? Calls;

    /// <summary>
    /// Calls the parameterless method of that name after that many seconds of game time, even while this is switched off.
    /// The call is dropped when this component ends.
    /// </summary>
    public void CallLater(string method, float seconds) => DelayedCalls.Add(this, method, seconds, 0);

    /// <summary>As <see cref="CallLater"/>, then again and again, at most once a frame.</summary>
    public void CallEvery(string method, float first, float every) => DelayedCalls.Add(this, method, first, every);

    /// <summary>Drops all waiting calls of that method, or all calls.</summary>
    public void CancelCalls(string? method = null)
    {
        for (var i = (Calls?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (method is null || Calls![i].Method == method)
            {
                Calls![i].Cancelled = true;
                Calls.RemoveAt(i);
            }
        }
    }

    public bool IsCallPending(string method)
    {
        foreach (var call in Calls ?? [])
        {
            if (call.Method == method)
            {
                return true;
            }
        }
        return false;
    }
}
