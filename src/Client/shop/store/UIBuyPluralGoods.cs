using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Asks how many to buy of goods without a limit.</summary>
public class UIBuyPluralGoods : UIScriptBase
{
    /// <summary>A ten-button that is held longer repeats in every frame.</summary>
    private const float RepeatsAfter = 1;

    private static readonly Vector3 _iconAt = new(-146, 62, 0);

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UILabel m_kLabGoodsName;
    [Layout] public UILabel m_kLabGoodsOwnCount;
    [Layout] public SceneObject m_kBtnAddOne;
    [Layout] public SceneObject m_kBtnAddTen;
    [Layout] public SceneObject m_kBtnDelOne;
    [Layout] public SceneObject m_kBtnDelTen;
    [Layout] public UILabel m_kLabBuyCount;
    [Layout] public UIPicture m_kTexPrice;
    [Layout] public UILabel m_kLabNeedPrice;
    [Layout] public UICommonButton m_kComBtnOK;
    [Layout] public UICommonButton m_kComBtnCancel;

    private int m_nLimitBuyCount;
    private int m_nPrice;
    private int m_nTenStep = 10;
    private UIResIcon? m_kResIcon;
    private bool m_bPressAdd;
    private bool m_bPressDel;
    private float m_nRecordTime;
    private CSVShop.Item? m_kItem;

    public int m_nBuyCount { get; private set; } = 1;

    /// <param name="nBuyCount">How many the player needs; what he has already is taken off.</param>
    public void SetData(ERewardType eGoodsType, int nParam1, int nParam2, int nParam3, int nPrice, ERewardType ePirceType, int nBuyCount, int tenstep)
    {
        m_kItem = SYSShopSystem.Instance().GetShopCSVItemByRewardType(eGoodsType, nParam1);
        if (m_kItem is null)
        {
            return;
        }

        var hub = SYSInfoSystem.Instance();
        RenderUtility.LoadUITextureColoredORDefult(
            m_kTexPrice, hub.GetResourceTextureName(ePirceType, SYSInfoSystem.IconTexture, nParam2, nParam3), "UI/Bg/Transparent", true);
        m_kLabGoodsName.text = hub.GetResourceName(eGoodsType, nParam1, nParam2, nParam3);
        var owned = hub.GetResourceNum(eGoodsType, nParam1);
        m_kLabGoodsOwnCount.text = $"{ConstString.Lan("SmritiReelDesc")}: {owned}";
        m_nBuyCount = nBuyCount <= 0 ? 1 : owned <= nBuyCount ? nBuyCount - owned : nBuyCount;
        (m_nPrice, m_nTenStep) = (nPrice, tenstep);
        m_nLimitBuyCount = nPrice == 0 ? 0 : hub.GetResourceNum(ePirceType, 0) / nPrice;
        if (m_kResIcon == null)
        {
            m_kResIcon = UIIcons.Make(m_kAnchor, 0.8f);
            m_kResIcon.OrNull()?.Transform.LocalPosition = _iconAt;
        }

        m_kResIcon.OrNull()?.SetResData(hub.SetNewResData(eGoodsType, nParam1, nParam2, 0));
        RefreshUI();
        Owner.SetActive(true);
    }

    public void RefreshUI()
    {
        m_kLabBuyCount.text = m_nBuyCount.ToString(CultureInfo.InvariantCulture);
        m_kLabNeedPrice.text = ((long)m_nBuyCount * m_nPrice).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>A step that the player can't pay isn't made in part.</summary>
    public void OnAdd(SceneObject? go)
    {
        var step = go == m_kBtnAddTen ? m_nTenStep : 1;
        if (m_nBuyCount + step > m_nLimitBuyCount)
        {
            SYSInfoSystem.ToastKey("UI_CupCountry_ZhuChengResourceNotEnough");
        }
        else
        {
            m_nBuyCount += step;
        }

        RefreshUI();
    }

    public void OnDel(SceneObject? go)
    {
        m_nBuyCount = Math.Max(0, m_nBuyCount - (go == m_kBtnDelTen ? m_nTenStep : 1));
        RefreshUI();
    }

    public void OnPressAdd(SceneObject? go, bool bPressed) => Press(ref m_bPressAdd, bPressed, () => OnAdd(go));

    public void OnPressDel(SceneObject? go, bool bPressed) => Press(ref m_bPressDel, bPressed, () => OnDel(go));

    public void OnBuyResources()
    {
        if (m_kItem is not null && m_nBuyCount > 0 && SYSShopSystem.Instance().Buy(m_kItem, m_nBuyCount))
        {
            OnCancel();
        }
    }

    public void OnCancel() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_BuyPluralGoods);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnAddOne).onClick = OnAdd;
        UIEventListener.Get(m_kBtnDelOne).onClick = OnDel;
        UIEventListener.Get(m_kBtnAddTen).onPress = OnPressAdd;
        UIEventListener.Get(m_kBtnDelTen).onPress = OnPressDel;
    }

    protected override void OnEveryFrame()
    {
        if (FrameTime.Now <= m_nRecordTime + RepeatsAfter)
        {
            return;
        }

        if (m_bPressAdd)
        {
            OnAdd(m_kBtnAddTen);
        }

        if (m_bPressDel)
        {
            OnDel(m_kBtnDelTen);
        }
    }

    protected void OnReturn() => OnCancel();

    private void Press(ref bool isHeld, bool isPressed, Action step)
    {
        isHeld = isPressed;
        if (isPressed)
        {
            m_nRecordTime = FrameTime.Now;
        }
        else
        {
            step();
        }
    }
}
