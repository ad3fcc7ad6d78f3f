namespace Shared;

/// <summary>What a warrior does in a round of battle.</summary>
public enum ActionType
{
    AT_NONE = 0,
    AT_MOVE = 1,
    AT_ATTACK = 2,
    AT_SKILLCAST = 3,
    AT_SKILLAFFECT = 4,
    AT_DEAD = 5,
    AT_CURE = 6,
    AT_WIN = 7,
    AT_PK_START = 8,
    AT_PK_END = 9,
    AT_PASSIVE_SKILL = 10,
    AT_IDLE = 11,
    AT_TIMEOUT = 12,
    AT_EQUIPMENT = 13,
    AT_EQUIPMENTEFFECT_TIGGER = 14,
    AT_EQUIPMENTEFFECT_EFFECT = 15,
    AT_JIANGHUN_PRODUCE = 16,
    AT_SHIELD_POINT = 17,
    AT_SUMMON = 18,
    AT_FX_ONLY = 19,
    AT_CHARGE_STATUS = 20,
    AT_CAST_RAGE_SKILL = 21,
    AT_RAGE_CHANGE = 22,
    AT_REPEL = 23,
    AT_RAGE_DAMAGE_CHANGE = 24,
    AT_RAGE_JIANGLI_CHANGE = 25,
    AT_RAGE_CRI_CHANGE = 26,
}
