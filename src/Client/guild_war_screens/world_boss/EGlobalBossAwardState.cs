namespace Client;

/// <summary>Whether an award of the world boss can be claimed, in the order of its list.</summary>
public enum EGlobalBossAwardState
{
    Claimable = 1,
    NotEarned = 2,
    Claimed = 3,
}
