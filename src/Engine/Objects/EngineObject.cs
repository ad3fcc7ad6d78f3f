namespace Engine;

/// <summary>
/// Anything the engine can destroy. A destroyed object equals null, so compare with == and never with "is null",
/// "?." or "??" (see <see cref="EngineObjects.OrNull"/>).
/// </summary>
public abstract class EngineObject
{
    private static int _lastId;

    /// <summary>Grows with each object made, so it tells which of two came first.</summary>
    public int Id { get; } = Interlocked.Increment(ref _lastId);

    public bool IsDestroyed { get; internal set; }

    private protected abstract string ObjectName { get; }

    public static bool operator ==(EngineObject? a, EngineObject? b)
    {
        var noA = a is null || a.IsDestroyed;
        var noB = b is null || b.IsDestroyed;
        return noA || noB ? noA && noB : ReferenceEquals(a, b);
    }

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public override int GetHashCode() => Id;

    public override string ToString() => IsDestroyed ? "null" : ObjectName;
}

public static class EngineObjects
{
    /// <summary>The object, or a real null once it is destroyed: makes "?." and "??" safe.</summary>
    public static T? OrNull<T>(this T? o) where T : EngineObject => o is null || o.IsDestroyed ? null : o;
}
