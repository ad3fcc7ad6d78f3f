namespace Shared;

/// <summary>What a battle is fought for.</summary>
public enum EBattleType
{
    EBT_None = 0,
    EBT_RES_PRODUCE_PVP = 1,
    EBT_PVE = 2,
    EBT_Activity = 3,
    EBT_Arena_PVP = 4,
    EBT_Arena_PVE = 5,
    EBT_Casual_Fight = 6,
    EBT_Challenge = 7,
    EBT_Competitor = 8,
    EBT_CupTeam = 9,
    EBT_Kakao = 10,
    EBT_Guild = 11,
    EBT_Global = 12,
    EBT_PVP_CASUALFIGHT_AUTO = 13,
    EBT_Cupcountry_PVP = 14,
    EBT_GongFang = 15,
    EBT_RichCard = 16,
    EBT_TuiTu = 17,
    EBT_TopTeam = 18,
    EBT_TopTeam_Statue = 19,
    EBT_Kungfu = 20,
    EBT_PlunderPVEBattle = 21,
    EBT_RuneLevel = 22,
    EBT_Date = 23,
    EBT_TopArena = 24,
    EBT_Bandit = 25,
    EBT_MERCENARY = 26,
    EBT_GLOBAL_ARENA = 27,
    EBT_GLOBAL_ARENA_2 = 28,
    EBT_GLOBAL_ARENA_3 = 29,
    EBT_MASTER_LEVEL = 30,
    EBT_MASTER_MIRROR = 31,
    EBT_GLOBALBOSS_PVE = 32,
    EBT_ANNIVER_Bandit = 33,
    EBT_FierceBattle_Level = 34,
    EBT_Kyushue_Level = 35,
    EBT_Count = 36,
}

public static class BattleTypes
{
    /// <summary>The player casts his generals' skills himself, if he likes. In all other fights both armies look after themselves.</summary>
    public static bool TakesCommands(this EBattleType type) => type is EBattleType.EBT_PVE or EBattleType.EBT_TuiTu
        or EBattleType.EBT_Activity or EBattleType.EBT_GongFang or EBattleType.EBT_RichCard or EBattleType.EBT_Challenge
        or EBattleType.EBT_MASTER_LEVEL or EBattleType.EBT_MASTER_MIRROR or EBattleType.EBT_GLOBALBOSS_PVE
        or EBattleType.EBT_PlunderPVEBattle or EBattleType.EBT_Casual_Fight or EBattleType.EBT_Kakao;
}
