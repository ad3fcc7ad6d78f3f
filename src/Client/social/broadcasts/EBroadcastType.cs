/*
 * Names the ids that arrive as the first number of a broadcast event and select its parse
 * function, so the values must match those the server sends.
 */
namespace Client;

/// <summary>The broadcasts that the marquee shows.</summary>
public enum EBroadcastType
{
    EB_GetGoldCard = 2001,
    EB_CardAdvanced = 2002,
    EB_CardAdvStar = 2003,
    EB_Challenge = 3001,
    EB_Level = 4001,
    EB_ZhanLi = 5001,
    EB_ResProduct_Open = 6001,
    EB_ResProduct_LevelUp = 6002,
    EB_ResProduct_Plunder_Win = 6003,
    EB_Toplist_Champion = 7005,
    EB_ROBOT_HAMMER_BEAT = 7101,
    EB_Kungfu_ShengLi = 7201,
    EB_Kungfu_LianSheng = 7202,
    /// <summary>
    /// Unlike the two above, this goes to the common queue.
    /// </summary>
    EB_Kungfu_JinJie = 7204,
    EB_RUNE_UPGRADE = 7300,
    EB_LUCKY_BAG = 7511,
}
