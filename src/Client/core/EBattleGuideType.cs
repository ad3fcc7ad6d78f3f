namespace Client;

/// <summary>What the advice after a lost battle is about.</summary>
public enum EBattleGuideType
{
    BGT_CardSoul = 0,
    BGT_TechPower = 1,
    BGT_FreeCard = 2,
    BGT_Retinue = 3,
    BGT_Warrior = 4,
    BGT_Strategy = 5,
    BGT_AdvStar = 6,
    BGT_Count = 7,
}
