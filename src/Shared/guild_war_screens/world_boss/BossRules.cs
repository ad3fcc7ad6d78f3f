namespace Shared;

/// <summary>What the world boss's tables don't say.</summary>
public static class BossRules
{
    /// <summary>
    /// How often a wound of the boss counts. An attack on him costs two orders, and while his altars stand he bleeds half as
    /// much as their guards.
    /// </summary>
    public const int WorthOfTheBoss = 3;
}
