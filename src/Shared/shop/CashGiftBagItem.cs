using Shared;

namespace velmorprotocol;

/// <summary>An entry of the list.</summary>
[Message(458)]
public sealed class CashGiftBagItem
{
    [Field(1)] public int id; // bag id (CSVCashGiftBag.id)
    [Field(2)] public int finishTime; // end of the bag's offer in server seconds
    [Field(3)] public int buyCount; // the player's purchases of the bag, compared with nLimitedGiftBuyCount
    [Field(4)] public int iRegionBuyCount; // purchases of the bag by the whole region (group buying)
    [Field(5)] public int iRewardRecord;
}
