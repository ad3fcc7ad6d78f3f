namespace Shared;

/// <summary>What an award of the world boss is given for.</summary>
public enum EGlobalBossAwardType
{
    EAward_City = 1,
    EAward_AddCity = 2,
    EAward_BossCity = 3,
    EAward_Rank = 4,
    EAward_Kill = 5,
}
