namespace Engine;

/// <summary>Places that the game has come to, by name: "title", "login", "city". Runs without a player wait for one.</summary>
public static class Milestones
{
    private static readonly HashSet<string> _reached = [];

    /// <summary>Comes when a place is reached that wasn't before.</summary>
    public static event Action<string>? Reached;

    public static void Reach(string name)
    {
        if (_reached.Add(name))
        {
            Reached?.Invoke(name);
        }
    }

    public static bool Has(string name) => _reached.Contains(name);

    /// <summary>Whether it was reached since it was last taken.</summary>
    public static bool Take(string name) => _reached.Remove(name);

    public static void Clear() => _reached.Clear();
}
