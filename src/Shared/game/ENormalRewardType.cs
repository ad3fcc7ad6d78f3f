namespace Shared;

/// <summary>The kinds of the normal resources that the code knows by name.</summary>
public enum ENormalRewardType
{
    RNT_None = 0,
    RNT_SMELT_STONE = 58,
    RNT_SMELT_TICKET = 59,
    RNT_EQUIP_RESET_TICKET = 64,
    RNT_BATTLE_ARRAY_EXP = 65,
    RNT_TOPARENA_CHANCE = 71,
    RNT_SCHOOL_TRAIN = 72,
    RNT_SCHOOL_UPGRADE = 73,
    RNT_SCHOOL_SPEED = 74,
    RNT_FRIENDSHIP = 75,
    RNT_GLOBALBOSS_ZHANLING = 80,
    RNT_ACTIVETASK_PASSCONTRIBUTE = 82,
    RNT_ACTIVETASK_DAILYCONTRIBUTE = 83,
}
