namespace Client;

/// <summary>The size and look of a reward row and its panel.</summary>
public enum ECommonRewardItemType
{
    ECRIT_Small_1 = 1,
    ECRIT_Small_2 = 2,
    ECRIT_Small_3 = 3,
    ECRIT_Big = 4,
    ECRIT_Empty = 5,
    ECRIT_Advertising = 6,
}
