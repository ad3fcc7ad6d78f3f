namespace Shared;

/// <summary>Which reward of a recharge marathon is claimed.</summary>
public enum EMarathonReward
{
    Day = 0,
    DailySurprise = 1,
    FinalSurprise = 2,
}
