namespace Shared;

/// <summary>The guides. A value is also the bit by which the server remembers that the guide was finished.</summary>
public enum GUIDE_TYPE
{
    GT_STORY = 0,
    GT_TECH = 1,
    GT_BUZHEN = 2,
    GT_RESTRAINT = 3,
    GT_BUDUI = 4,
    GT_SKILL = 5,
    GT_RES_PROD = 6,
    GT_PLUNDER = 7,
    GT_BUDUI2 = 8,
    GT_WEAPON = 9,
    GT_EquipmentUpgrade = 10,
    GT_EquipmentSet = 11,
    GT_Training = 12,
    GT_TrainingBookStore = 13,
    GT_Formation = 14,
    GT_GuildAgree = 15,
    GT_GuildWeaponOperation = 16,
    GT_GuildSpiritUnit = 17,
}
