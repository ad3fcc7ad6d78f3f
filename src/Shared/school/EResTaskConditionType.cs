namespace Shared;

/// <summary>What a production task asks of the generals sent.</summary>
public enum EResTaskConditionType
{
    ERTCT_Id = 1,
    ERTCT_Zhanli = 2,
    ERTCT_Gender = 3,
    ERTCT_Quality = 4,
    ERTCT_Nation = 5,
    ERTCT_Militype = 6,
    ERTCT_Passive = 7,
    ERTCT_SpecialCard = 8,
}
