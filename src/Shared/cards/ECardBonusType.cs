namespace Shared;

/// <summary>The sources of a card's abilities.</summary>
public enum ECardBonusType
{
    CBT_Level = 1,
    CBT_Advanced = 2,
    CBT_Stone = 3,
    CBT_Tech = 4,
    CBT_Retinue = 5,
    CBT_Coop = 6,
    CBT_MagicWeapon = 7,
    CBT_Training = 8,
    CBT_Juexing = 9,
    CBT_Rune = 10,
    CBT_BattleArray = 11,
    CBT_School = 12,
    CBT_RebelFate = 13,
    CBT_CardSkin = 14,
    CBT_BattleFormation = 15,
    CBT_TianMing = 16,
    CBT_ExAttr_End = 17,
    CBT_Group_Base = 1000,
    CBT_Group_Retinue = 1001,
    CBT_Group_End = 1002,
}
