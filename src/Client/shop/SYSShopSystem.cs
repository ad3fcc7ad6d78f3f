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
    public string GetGoodsLimitText(ERewardType eType) => "";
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
