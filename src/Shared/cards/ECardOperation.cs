namespace Shared;

/// <summary>What happened to a general.</summary>
public enum ECardOperation
{
    CO_Add = 0,
    CO_Delete = 1,
    CO_Upgrade = 2,
    CO_Advanced = 3,
    CO_Collect = 4,
    CO_StoneLevel = 5,
    CO_StoneStar = 6,
    CO_StoneCount = 7,
    CO_AdvStar = 8,
    CO_Compound = 9,
    CO_SkinCol = 10,
}
