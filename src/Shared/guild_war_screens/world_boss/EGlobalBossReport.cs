namespace Shared;

/// <summary>What the news of the world boss tells.</summary>
public enum EGlobalBossReport
{
    CityTaken = 1,

    /// <summary>With the name of whoever struck last.</summary>
    CityBeaten = 2,

    /// <summary>Somebody has come to a high place of the day's ranking.</summary>
    Ranked = 3,
}
