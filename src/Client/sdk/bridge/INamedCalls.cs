namespace Client;

/// <summary>
/// A platform that belongs to the game and also takes calls by a method's name.
/// A phone's SDK gets none of them.
/// </summary>
public interface INamedCalls
{
    /// <summary>Null for a name that the platform doesn't know, and for one without an answer.</summary>
    object? Hear(string method, object?[] arguments);
}
