using Shared;

namespace velmorprotocol;

/// <summary>One market.</summary>
[Message(452)]
public sealed class SCSMarket
{
    [Field(1)] public int iMarketCsvId; // id of the market's row in CSVSMarket
    [Field(2)] public int iItemCount;
    [Field(3)] public int iDiscount; // price factor in ten-thousandths
    [Field(4)] public int iOpen;
    [Field(5)] public List<MarketItem>? items; // the goods positions
    [Field(6)] public int iTriggerType;
    [Field(7)] public int iLockPositionMask; // bit i (value 1 shifted left by i) set = position i is locked
    [Field(8)] public int iDayRefreshCount; // refreshes made today
    [Field(9)] public int iDayBuyCount; // buy-alls made today
}
