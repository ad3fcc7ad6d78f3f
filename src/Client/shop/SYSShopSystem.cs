using Engine;
using Shared;

namespace Client;

/// <summary>The store.</summary>
public class SYSShopSystem : Singleton<SYSShopSystem>
{
    public void Init()
    {
    }

    public void Exit()
    {
    }

    public Shared.CSVShop.Item? GetShopCSVItemByRewardType(ERewardType eType, int nSubType) => null;

    /// <summary>How often the goods were bought and how often they can be, as in "1/3".</summary>
    public string GetGoodsLimitText(ERewardType eType)
    {
        var rows = CSVShop.Instance().m_kItems.Values;
        if (rows.FirstOrDefault(row => row.nType == (int)eType) is not { nIndex: >= 0 } first)
        {
            return "";
        }

        var group = rows.Where(row => row.nIndex == first.nIndex).ToList();
        var bought = PlayerData.Instance().GetDataObject<velmorprotocol.GameEvent>(DataTypeIndex.DTI_ShopGameGoods)?.intparam ?? [];
        return $"{group.Count(row => bought.Contains(row.id))}/{group.Count}";
    }

    public void SetStoreType(EStoreType eType) => Unfinished.Request();
    public string GetRealMoneyTex() => "UI/Icon/icon_realmoney_tex";
    public Dictionary<int, int> GetCashGiftBagIdToShopMoneyIdMap() => [];
    public List<velmorprotocol.CashGiftBagItem> GetGroupBuyingGiftData() => [];
    public int HasGroupGift() => -1;
    public void OnGetDivinationAwards(velmorprotocol.SCNormalRewardInfo? data) => Unfinished.Request();
    public void OnResetRaidCount(SceneObject? kParent) => Unfinished.Request();

    public void OnBuyGameGoodsUpdate()
    {
    }

    public void ClearWeaponListAndResDataList() => Unfinished.Request();
    public void ClearRuneListAndResDataList() => Unfinished.Request();

    public bool SendLotteryBorder(int nCount)
    {
        Unfinished.Request();
        return false;
    }

    public int[]? GetCurDivinationCost() => null;
}
