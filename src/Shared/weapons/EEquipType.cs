namespace Shared;

/// <summary>The kinds of weapon; a common one suits every general.</summary>
public enum EEquipType
{
    EQUIP_COMMON = 0,
    EQUIP_KNIFE = 1,
    EQUIP_SWORD = 2,
    EQUIP_SPEAR = 3,
    EQUIP_BOW = 4,
    EQUIP_FD_FAN = 5,
}
