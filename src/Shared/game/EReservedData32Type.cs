/*
 * Names positions in an integer list, so the numbers are the layout of the data: renumbering a
 * name makes it read another's value, and new names belong after the last.
 */
namespace Shared;

/// <summary>The places in ReservedDataAsset.Int32Data.</summary>
public enum EReservedData32Type
{
    RDT32_Zhanli_Max = 0,
    RDT32_Indentify_Flag = 1,
    RDT32_Evalute_Flag = 2,
    RDT32_Invite_Flag = 3,
    RDT32_Challenge_Toggle_Flag = 4,
    RDT32_StaticsRmb = 5,
    RDT32_LotteryRecord = 6,
    RDT32_CALLER_TIMES = 7,
    RDT32_CreateRole_Time = 8,
    RDT32_BattleArrayRefreshDate = 9,
    RDT32_AnniversaryRewaredTimestamp = 10,
    RDT32_MovingServerTime = 11,
}
