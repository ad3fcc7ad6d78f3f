namespace Shared;

/// <summary>The kinds of gift bag.</summary>
public enum ECashGiftBagType
{
    ECGBT_Daily = 1,
    ECGBT_Festival = 2,
    ECGBT_ZhanLi = 3,
    ECGBT_TiaoZhan = 4,
    ECGBT_Return = 5,
    ECGBT_GroupBuying = 6,
    ECGBT_ActivityGift = 7,
}
