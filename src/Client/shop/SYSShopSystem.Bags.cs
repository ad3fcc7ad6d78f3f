using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Gift bags for real money: which are on offer, what is in them, and what they cost.</summary>
public partial class SYSShopSystem
{
    private const int ChannelWithoutBags = 198;
    private const int NotCounted = -1;

    /// <summary>
    /// Bags that the whole region buys together.
    /// Opening the store ends the count, and with it the shop's red dot.
    /// </summary>
    public int m_nHasGroupGift = NotCounted;

    private SCCashGiftBagList kSCGiftBagList = new();

    private static int Channel => Game.Instance()?.GetSdk()?.Data.ChannelType ?? 0;

    public void OnSCGiftBagList(int iMsgType, Stream kStream)
    {
        kSCGiftBagList = Wire.Read<SCCashGiftBagList>(kStream) ?? new SCCashGiftBagList();
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_CashGiftBag);
    }

    public void OnReqCashGiftBagList()
    {
        Send(new GameEvent(), ProtocolType.CS_CASH_GIFT_BAG_QUERY);
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_CashGiftBag);
    }

    public SCCashGiftBagList? GetSCGiftBagList() => Channel == ChannelWithoutBags ? null : kSCGiftBagList;

    public CashGiftBagItem? GetGiftBagItemByIndex(int nId) => kSCGiftBagList.list?.Find(bag => bag.id == nId);

    public bool IsDailyFirstLogin() => kSCGiftBagList.isDayFirstLogin;

    public void SetIsDayFirstLogin(bool bFlag) => kSCGiftBagList.isDayFirstLogin = bFlag;

    public bool IsShowGiftBagReminder() =>
        UT_IniConfigSystem.Instance().GetIntValue("Audit", "HideFlag", 0) != 1
        && ELimitIndex.LI_Troop.IsOpen()
        && GetSCGiftBagList()?.list is { Count: > 0 }
        && GetFirstLoginCashGiftBagItem() is not null;

    /// <summary>The bag that the reminder shows.</summary>
    public CSVCashGiftBag.Item? GetFirstLoginCashGiftBagItem()
    {
        List<CSVCashGiftBag.Item> shown = [];
        foreach (var bag in kSCGiftBagList.list ??= [])
        {
            if (CSVCashGiftBag.Instance().GetItem(bag.id) is not { } row)
            {
                DebugEx.LogError($"CSVCashGiftBag not find id:{bag.id}");
            }
            else if (row.nDisplaySwitch == CSVCashGiftBag.Advertised)
            {
                shown.Add(row);
            }
        }

        return shown.MinBy(static row => row.nReminderPriority);
    }

    /// <summary>For each bag the row that has its price on this channel.</summary>
    public Dictionary<int, int> GetCashGiftBagIdToShopMoneyIdMap()
    {
        Dictionary<int, int> prices = [];
        var channel = Channel;
        foreach (var row in CSVShopMoney.Instance().On(channel))
        {
            foreach (var bag in row.Bags.Where(bag => !prices.TryAdd(bag, row.id)))
            {
                DebugEx.LogError($"重复的配置nPlatformType---{channel}strGifts---{bag}");
            }
        }

        return prices;
    }

    public List<ResData> GetGiftRewardList(CSVCashGiftBag.Item kItem) =>
        [.. kItem.Rewards.Select(SYSInfoSystem.Instance().FillResData)];

    public string GetRealMoneyTex() =>
        UT_IniConfigSystem.Instance().GetText("DLXFacebook", "MoneyTexAndroid") is { Length: > 0 } own
            ? own
            : "UI/Icon/icon_realmoney_tex";

    public List<CashGiftBagItem> GetGroupBuyingGiftData()
    {
        if (kSCGiftBagList.list is not { } bags)
        {
            return [];
        }

        var shared = bags.FindAll(static bag =>
            CSVCashGiftBag.Instance().GetItem(bag.id)?.Kind == ECashGiftBagType.ECGBT_GroupBuying);
        if (m_nHasGroupGift == NotCounted)
        {
            m_nHasGroupGift = shared.Count;
        }

        return shared;
    }

    public int HasGroupGift() => m_nHasGroupGift;

    public void OnReqGroupBuyingReward(int nGiftId, int nStepId) =>
        Send(Wire.Numbers(nGiftId, nStepId), ProtocolType.CS_CASH_GIFT_GET_REWARD);
}
