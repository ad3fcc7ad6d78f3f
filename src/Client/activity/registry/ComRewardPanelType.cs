namespace Client;

/// <summary>The panels of the common reward window.</summary>
public enum ComRewardPanelType
{
    ECRPT_StageReward = 1,
    ECRPT_SingleReward = 2,
    ECRPT_SpecialReward = 3,
    ECRPT_CDKeyReward = 4,
    ECRPT_Rank = 5,
    ECRPT_Advertising = 6,
    ECRPT_PersonalScore = 7,
    ECRPT_GroupScore = 8,
}
