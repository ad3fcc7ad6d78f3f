namespace Shared;

/// <summary>At which minute of every hour the great events begin.</summary>
public static class EventMinutes
{
    public const int WorldBoss = 15;

    /// <summary>The election goes before it.</summary>
    public const int CountryWar = 36;
}
