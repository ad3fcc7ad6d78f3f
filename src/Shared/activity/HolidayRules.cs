namespace Shared;

/// <summary>How the points of the lantern week come about.</summary>
public static class HolidayRules
{
    /// <summary>For the player, his guild and the server alike.</summary>
    public const int PointsABattle = 20;
}
