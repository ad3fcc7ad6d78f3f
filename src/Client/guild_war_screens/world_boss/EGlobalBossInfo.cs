namespace Client;

/// <summary>What the small panel over the map of the world boss lists.</summary>
public enum EGlobalBossInfo
{
    Buffs = 1,
    Reports = 2,
}
