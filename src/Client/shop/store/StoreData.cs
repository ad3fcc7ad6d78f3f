namespace Client;

/// <summary>One entry of the store's list.</summary>
public class StoreData
{
    public EStoreType eType;

    /// <summary>A row of CSVShopMoney, CSVCashGiftBag or CSVShop, as the tab wants.</summary>
    public int nGoodsCSVIndex;

    /// <summary>What the rows of the same goods share.</summary>
    public int nItemIndex;
    public int nRegionBuyCount;
    public int nRewardRecord;
}
