namespace Engine;

/// <summary>The walkers of the scene.</summary>
public static class WalkAgents
{
    internal static readonly LiveList<WalkAgent> Live = new(Hooks.Walk);

    /// <summary>The current scene's ground; a scene change clears it.</summary>
    public static WalkMap? Map { get; set; }

    internal static void Move(float seconds)
    {
        foreach (var agent in Live.Read())
        {
            agent.Move(seconds, Map);
        }
    }
}
