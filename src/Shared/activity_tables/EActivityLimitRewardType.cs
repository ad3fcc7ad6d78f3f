namespace Shared;

/// <summary>Resources that belong to one activity.</summary>
public enum EActivityLimitRewardType
{
    RLT_Promotion_Normal_Dice = 1,
    RLT_Promotion_Special_Dice = 2,
}
