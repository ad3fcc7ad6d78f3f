namespace Shared;

/// <summary>News of what players did: most go through the marquee, some are lines of the chat.</summary>
public enum EBroadcastType
{
    EB_Tech = 1001,
    EB_GetGoldCard = 2001,
    EB_CardAdvanced = 2002,
    EB_CardAdvStar = 2003,
    EB_Challenge = 3001,
    EB_Level = 4001,
    EB_ZhanLi = 5001,
    EB_ResProduct_Open = 6001,
    EB_ResProduct_LevelUp = 6002,
    EB_ResProduct_Plunder_Win = 6003,
    EB_Arena_Streak_Win = 7001,
    EB_Arena_Total_Win = 7002,
    EB_Arena_Level_Up = 7003,
    EB_Arena_Total_Level_Up = 7004,
    EB_Toplist_Champion = 7005,
    EB_ROBOT_HAMMER_BEAT = 7101,
    EB_Kungfu_ShengLi = 7201,
    EB_Kungfu_LianSheng = 7202,
    EB_Kungfu_JinJie = 7204,
    EB_CC_ShanZeiAppear = 7205,
    EB_RUNE_UPGRADE = 7300,
    EB_CC_PlayerEnter = 7400,
    EB_DATE_SEND_LINK = 7500,
    EB_LUCKY_BAG = 7511,
    EB_BANQUET = 75001,
    EB_BANQUET_RED = 75002,
}
