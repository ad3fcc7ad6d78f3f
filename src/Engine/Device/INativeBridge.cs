namespace Engine;

/// <summary>Calls into the phone's own classes by name. On other machines nothing answers.</summary>
public interface INativeBridge
{
    /// <summary>Answers false when there is no such class or method.</summary>
    bool TryCall(string className, string method, object?[] arguments, out object? result);
}

/// <summary>The bridge in use.</summary>
public static class NativeBridge
{
    public static INativeBridge Current { get; set; } = new NoBridge();

    private sealed class NoBridge : INativeBridge
    {
        public bool TryCall(string className, string method, object?[] arguments, out object? result)
        {
            result = null;
            return false;
        }
    }
}
