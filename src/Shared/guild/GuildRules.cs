namespace Shared;

/// <summary>What members of a guild may do.</summary>
public static class GuildRules
{
    public const int ViceMasters = 2;
    public const int VisitsADay = 3;
    public const int OrdersAVisit = 2;

    /// <summary>How long a player who leaves a guild has to wait before he joins the next.</summary>
    public const int MinutesBetweenGuilds = 10;

    /// <summary>What a member puts into the bowl.</summary>
    public const int OrdersForTheBowl = 2;
}
