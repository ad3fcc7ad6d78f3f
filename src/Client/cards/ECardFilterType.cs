namespace Client;

/// <summary>The column by which the album's list is narrowed.</summary>
public enum ECardFilterType
{
    ECFT_DiamondSubQuailty = 1,
    ECFT_Quailty = 2,
    ECFT_MiliType = 3,
    ECFT_Gender = 4,
    ECFT_Country = 5,
}
