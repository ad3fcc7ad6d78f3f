using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Asks how many to buy of goods without a limit. They may come in packs; then these are counted.</summary>
public class UIBuyPluralGoods : UIBuyCount
{
    private static readonly Vector3 _iconAt = new(-146, 108, 0);

    [Layout] public UILabel m_kLabGoodsUse;

    private UIResIcon? m_kResIcon;
    private CSVShop.Item? m_kItem;

    /// <param name="nBuyCount">How many pieces the player needs; what he has already is taken off.</param>
    public void SetData(ERewardType eGoodsType, int nParam1, int nParam2, int nParam3, int nPrice, ERewardType ePirceType,
        int nBuyCount, int tenstep)
    {
        m_kItem = SYSShopSystem.Instance().GetShopCSVItemByRewardType(eGoodsType, nParam1);
        if (m_kItem is null)
        {
            return;
        }

        var hub = SYSInfoSystem.Instance();
        RenderUtility.LoadUITextureColoredORDefult(
            m_kTexPrice, hub.GetResourceTextureName(ePirceType, SYSInfoSystem.IconTexture, nParam2, nParam3),
            "UI/Bg/Transparent", true);
        var owned = hub.GetResourceNum(eGoodsType, nParam1);
        Offer(hub.GetResourceName(eGoodsType, nParam1, nParam2, nParam3), owned, nPrice, ePirceType);
        m_kLabGoodsUse.text =
            hub.GetResourceDesc((int)eGoodsType, nParam1) + TextMarks.Remove(hub.GetResourceUse(eGoodsType, nParam1));
        var missing = nBuyCount <= 0 ? 1 : owned <= nBuyCount ? nBuyCount - owned : nBuyCount;
        m_nBuyCount = (missing + m_kItem.nCount - 1) / m_kItem.nCount;
        m_nTenStep = tenstep;
        if (m_kResIcon == null)
        {
            m_kResIcon = UIIcons.Make(m_kAnchor, 0.8f);
            m_kResIcon.OrNull()?.Transform.LocalPosition = _iconAt;
        }

        m_kResIcon.OrNull()?.SetResData(hub.SetNewResData(eGoodsType, nParam1, nParam2, m_kItem.nCount > 1 ? m_kItem.nCount : 0));
        RefreshUI();
        Owner.SetActive(true);
    }

    public void OnBuyResources()
    {
        if (m_kItem is not null && m_nBuyCount > 0 && IsChosen() && SYSShopSystem.Instance().Buy(m_kItem, m_nBuyCount))
        {
            OnCancel();
        }
    }

    public void OnCancel() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_BuyPluralGoods);

    /// <summary>A step that the player can't pay isn't made in part.</summary>
    protected override void Add(int step)
    {
        if (m_nBuyCount + step > m_nLimitBuyCount)
        {
            SayTooDear();
        }
        else
        {
            m_nBuyCount += step;
        }
    }

    protected void OnReturn() => OnCancel();
}
