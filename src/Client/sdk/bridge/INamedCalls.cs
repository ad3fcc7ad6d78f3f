namespace Client;

/// <summary>
/// A platform that belongs to the game and also hears what is asked by a method's name.
/// A phone's SDK is sent none of it.
/// </summary>
public interface INamedCalls
{
    /// <summary>Null for a name that the platform doesn't know, and for one without an answer.</summary>
    object? Hear(string method, object?[] arguments);
}
