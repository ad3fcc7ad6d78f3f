namespace Shared;

/// <summary>The types of campaign level.</summary>
public enum EGuanQiaType
{
    GQ_Normal = 0,
    GQ_Hell = 1,
    CQ_Holiday = 2,
    GQ_Rune = 3,
    GQ_GlobalBoss = 5,
    GQ_Bandit = 6,
    GQ_Challenge = 7,
    GQ_Master = 9,
    GQ_Speed = 10,
    GQ_Anniver_Bandit = 11,
    GQ_Count = GQ_Anniver_Bandit,
}
