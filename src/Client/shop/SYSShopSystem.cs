using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The store. Rows of one index are the same goods, and each purchase uses up one of them.</summary>
public partial class SYSShopSystem : Singleton<SYSShopSystem>
{
    private const int UnlistedGoods = 4;
    private const int SweepOrder = 76;
    private const int StoreDepth = 4;
    private const float WaitEndsAfter = 5;

    public int m_nShopGoodsType = -1;

    private readonly List<int> m_lUsedGoods = [];
    private EStoreType m_eStoreType;

    private static IEnumerable<CSVShop.Item> Rows => CSVShop.Instance().m_kItems.Values;

    private static GameEvent? GoodsSlot => PlayerData.Instance().GetDataObject<GameEvent>(DataTypeIndex.DTI_ShopGameGoods);

    private (ProtocolType Id, MessageDispatcher.GameMsgFunc Handle)[] Messages =>
    [
        (ProtocolType.SC_MWEAPON_LOTTERY, OnWeaponLottery), (ProtocolType.SC_LOTTERY_RUNE, OnRuneLottery),
        (ProtocolType.SC_CARD_REBEL_FATE_LOTTERY_RESOURCE, OnBorderShop),
        (ProtocolType.SC_BATTLE_FORMATION, OnReceiveDivinationData), (ProtocolType.SC_CASH_GIFT_BAG_INFO, OnSCGiftBagList),
    ];

    public void Init()
    {
        var dispatcher = MessageDispatcher.Instance();
        Array.ForEach(Messages, message => dispatcher.RegeditMsgFunc((int)message.Id, message.Handle));
        dispatcher.RegeditEventFunc((int)EGameEvent.GE_ShopGameGoods, OnBuyOneGood);
        dispatcher.RegeditEventFunc((int)EGameEvent.GE_ShopRedeem, OnRedeemGoods);
        InitDaily();
    }

    public void Exit()
    {
        var dispatcher = MessageDispatcher.Instance();
        Array.ForEach(Messages, message => dispatcher.UnRegeditMsgFunc((int)message.Id, message.Handle));
        dispatcher.UnRegeditEventFunc((int)EGameEvent.GE_ShopGameGoods, OnBuyOneGood);
        dispatcher.UnRegeditEventFunc((int)EGameEvent.GE_ShopRedeem, OnRedeemGoods);
    }

    public void OnBuyGameGoodsUpdate()
    {
        if (GoodsSlot is { } slot)
        {
            m_lUsedGoods.Clear();
            m_lUsedGoods.AddRange(slot.intparam ?? []);
        }
    }

    public void OnBuyOneGood()
    {
        if (PlayerData.Instance().GetGameEvent()
            is not { eventtype: (int)EGameEvent.GE_ShopGameGoods, intparam: [var row, var type, ..] })
        {
            return;
        }

        m_nShopGoodsType = type;
        if (GoodsSlot is not { } slot || (slot.intparam ??= []).Contains(row))
        {
            return;
        }

        slot.intparam.Add(row);
        if (type != UnlistedGoods)
        {
            m_lUsedGoods.Add(row);
            PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_ShopGameGoods);
        }
    }

    public void OnRedeemGoods()
    {
        if (PlayerData.Instance().GetGameEvent()?.intparam is [var result, ..])
        {
            SYSInfoSystem.ToastKey((ECodeResult)result switch
            {
                ECodeResult.Accepted => "ExchangeSuccess",
                ECodeResult.UsedBefore => "UsedAlready",
                _ => "VerificationCodeError",
            });
        }
    }

    public List<int> GetUsedGoods() => m_lUsedGoods;

    /// <summary>The row of the next purchase; of goods that are sold out, the last.</summary>
    public CSVShop.Item? GetCSVShopItemByIndex(int nIndex) =>
        Group(nIndex).FirstOrDefault(row => !IsUsed(row)) ?? Group(nIndex).LastOrDefault();

    public int GetCSVShopItemCountByIndex(int nIndex) => Group(nIndex).Count();

    public int GetCurCSVShopItemByIndex(int nIndex) => Group(nIndex).Count(IsUsed);

    public bool GetGoodsStateByType(int nIndex) => !Group(nIndex).All(IsUsed);

    /// <summary>How often the goods were bought and how often they can be, as in "1/3".</summary>
    public string GetGoodsLimitText(ERewardType eType) =>
        Rows.FirstOrDefault(row => row.nType == (int)eType) is { nIndex: >= 0 } first
            ? $"{GetCurCSVShopItemByIndex(first.nIndex)}/{GetCSVShopItemCountByIndex(first.nIndex)}"
            : "";

    /// <summary>Only goods without a limit are sold outside the store.</summary>
    public CSVShop.Item? GetShopCSVItemByRewardType(ERewardType eType, int nSubType)
    {
        var subType = SYSInfoSystem.Instance().IsSpecialResource(eType) ? nSubType : 0;
        return Rows.FirstOrDefault(row => row.nDaily == CSVShop.Unlimited && row.nType == (int)eType && row.nSubType == subType);
    }

    public void SetStoreType(EStoreType eType) =>
        m_eStoreType = eType is >= 0 and < EStoreType.EST_Count ? eType : EStoreType.EST_Diamond;

    public EStoreType GetStoreType() => m_eStoreType;

    /// <summary>The answer is an event that says what became of the code.</summary>
    public void Redeem(string strCode)
    {
        Send(new GameEvent { strparam = [strCode] }, ProtocolType.CS_REDEEM);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForEvent((int)EGameEvent.GE_ShopRedeem, 0, WaitEndsAfter);
    }

    /// <summary>Uses up a sweep order; a player without one is led to the store, which sells them.</summary>
    public void OnResetRaidCount(SceneObject? kParent)
    {
        if (SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_NORMAL, SweepOrder) < 1)
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_SHOP, (int)EStoreType.EST_Resource, StoreDepth);
        }
        else
        {
            UIManager.Instance().ShowUseGoodsPanelUI(kParent, ConstString.Lan("RaidCountReset"), ERewardType.RG_NORMAL,
                SweepOrder, 1);
        }
    }

    /// <summary>False when the player lacks the diamonds; he is then told where to get more.</summary>
    public bool Buy(CSVShop.Item kItem, int nCount)
    {
        if (!UICost.HasMoney((long)kItem.nPrice * nCount))
        {
            return false;
        }

        Send(Wire.Numbers(nCount > 1 ? [kItem.id, kItem.nType, nCount] : [kItem.id, kItem.nType]), ProtocolType.CS_REQ_SHOP_BUY);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForEvent((int)EGameEvent.GE_ShopGameGoods, 0, WaitEndsAfter);
        return true;
    }

    private static IEnumerable<CSVShop.Item> Group(int index) => CSVShop.Instance().Group(index);

    private bool IsUsed(CSVShop.Item row) => m_lUsedGoods.Contains(row.id);
}
