using Shared;
using static Client.EStoreType;

namespace Client;

/// <summary>What a tap on the goods leads to.</summary>
public partial class UIStoreItem
{
    private const int TenSteps = 10;

    private static UIManager Windows => UIManager.Instance();

    public void OnClick()
    {
        if (!m_bEnable)
        {
            if (m_kSoldOut.Active)
            {
                SYSInfoSystem.ToastKey("UI_Store_Notice03");
            }

            return;
        }

        switch (m_eStoreType)
        {
            case EST_CashGiftBag or EST_ActBag:
                OfferBag();
                break;
            case EST_Resource:
                OfferResource();
                break;
            default:
                Windows.OnCloseConfirmAskUI();
                Windows.ShowConfirmAskUI(Question(), Payments.Begin, OnCloseAskUI);
                break;
        }
    }

    public void OnCloseAskUI() => Windows.OnCloseConfirmAskUI();

    public void OnBuyResources(int nCount)
    {
        if (Shop.GetCSVShopItemByIndex(m_nResIndex) is { } row)
        {
            Shop.Buy(row, nCount);
        }
    }

    private string Question()
    {
        var goods = CSVShopMoney.Instance().GetItem(m_nIndex)!;
        var name = goods.sGoodsName.Length > 0
            ? goods.sGoodsName
            : $"{goods.nMoneyValue:N0} {Hub.GetResourceName(ERewardType.RT_Money, 0, 0, 0)}";
        return ConstString.LanFormat("UI_Store_Comfirm", name, $"{ConstString.Lan("UI_Currency")}{goods.fActualPrice}");
    }

    /// <summary>A bag that must be earned can be bought only in the time that it then has.</summary>
    private void OfferBag()
    {
        var end = SYSGiftPackageSystem.Instance().expireCashGiftDic.GetValueOrDefault((uint)m_nIndex);
        if (CSVCashGiftBag.Instance().GetItem(m_nIndex) is { strGetWay.Length: > 0 }
            && UT_TimeSystem.Instance().GetServerTime() >= end)
        {
            SYSInfoSystem.ToastKey("UI_Not_Acitve_Gift");
            return;
        }

        OpenTip()?.SetBuyRewardsTip(m_kTipCashGiftBagData, Payments.Begin, true);
    }

    private void OfferResource()
    {
        if (Shop.GetCSVShopItemByIndex(m_nResIndex) is not { } row)
        {
            return;
        }

        if (row.nDaily != CSVShop.Unlimited)
        {
            OpenTip()?.SetBuyGoodsTip(m_kResData, () => OnBuyResources(1), 0,
                new Reward(ERewardType.RT_Money, 0, row.nPrice));
        }
        else if (Windows.ShowUI(FULLSCREENUI.UI_BuyPluralGoods, false, 0, 0, null, null) is { } dialog)
        {
            dialog.Transform.LocalPosition = m_kObjParent.Transform.LocalPosition;
            dialog.Get<UIBuyPluralGoods>()?.SetData((ERewardType)row.nType, row.nSubType, 0, 0, row.nPrice,
                ERewardType.RT_Money, 0, TenSteps);
        }
    }

    /// <summary>One lower than other tips, so that those of its rewards lie over it.</summary>
    private static UITip? OpenTip()
    {
        var tip = Windows.ShowTip(false, false);
        var store = Windows.GetDepth(Windows.GetUIObject(FULLSCREENUI.UI_SHOP));
        Windows.SetDepth(tip, Math.Max(Windows.GetDepth(tip) - 1, store + 1));
        return tip?.Get<UITip>();
    }
}
