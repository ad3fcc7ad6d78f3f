using Shared;
using static Client.EStoreType;

namespace Client;

/// <summary>What a tab lists, and in which order.</summary>
public partial class UIStore
{
    /// <summary>The iIsLunaCard of the card that only returning players see.</summary>
    private const int ForReturningPlayers = 2;

    private static int Power => PlayerData.Instance().GetReservedInt32Value((int)EReservedData32Type.RDT32_Zhanli_Max);

    public List<StoreData> GetStoreDataList() => m_eStoreType switch
    {
        EST_Diamond => DiamondGoods(),
        EST_CashGiftBag =>
            Bags(static kind => kind is not (ECashGiftBagType.ECGBT_GroupBuying or ECashGiftBagType.ECGBT_ActivityGift)),
        EST_ActBag => Bags(static kind => kind == ECashGiftBagType.ECGBT_ActivityGift),
        EST_Resource => ResourceGoods(),
        _ => [],
    };

    internal static bool Offers(CSVShop.Item row) => row.nShowInShop != 0 && IsOnSale(row) && Power >= row.nLimitPower;

    private static List<StoreData> DiamondGoods()
    {
        DebugEx.Log($"当前渠道：{Channel}");
        var isReview = UT_IniConfigSystem.Instance().GetIntValue("Audit", "HideFlag", 0) == 1;
        var isReturning = SYSPlayerReturn.Instance().isReturnPlayer();
        return
        [
            .. CSVShopMoney.Instance().On(Channel)
                .Where(static row => row.strGifts is "" or "NULL" && Power >= row.powerLimit)
                .Where(row => !(row.IsMonthCard && isReview) && (isReturning || row.iIsLunaCard != ForReturningPlayers))
                .Select(static row => new StoreData { eType = EST_Diamond, nGoodsCSVIndex = row.id }),
        ];
    }

    private static bool IsOnSale(CSVShop.Item row)
    {
        if (Array.TrueForAll(row.arrStartTime, static part => part == 0))
        {
            return true;
        }

        var time = row.arrStartTime;
        var start = DateTimeEx.ToTimestamp(new DateTime(time[0], time[1], time[2], time[3], time[4], 0, DateTimeKind.Local));
        var now = UT_TimeSystem.Instance().GetServerTime();
        return now >= start && (row.nExpireMinutes < 1 || start + ((ulong)row.nExpireMinutes * 60) >= now);
    }

    private static List<StoreData> ResourceGoods() =>
    [
        .. CSVShop.Instance().m_kItems.Values
            .Where(Offers)
            .Distinct(shopItemIndexComparer)
            .OrderBy(static row => row.nSortID)
            .Select(static row => new StoreData { eType = EST_Resource, nGoodsCSVIndex = row.id, nItemIndex = row.nIndex }),
    ];

    private List<StoreData> Bags(Func<ECashGiftBagType, bool> isHere) =>
    [
        .. (Shop.GetSCGiftBagList()?.list ?? [])
            .Select(static bag => CSVCashGiftBag.Instance().GetItem(bag.id)).OfType<CSVCashGiftBag.Item>()
            .Where(row => row.nDisplaySwitch != 0 && isHere(row.Kind))
            .OrderBy(static row => row.nSortID)
            .Select(row => new StoreData { eType = m_eStoreType, nGoodsCSVIndex = row.id }),
    ];
}
