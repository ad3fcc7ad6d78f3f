using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Asks whether to buy one good. The caller does the buying.</summary>
public class UITipBuyGoods : Component
{
    [Layout] public UITip m_kTip;
    [Layout] public SceneObject m_kObjMain;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UILabel m_kLabNum;

    private UICommonButton? m_kBtnConfirm;
    private UICommonButton? m_kBtnClose;
    private UIResIcon? m_kIcon;

    public delegate void OnConfirm();

    public event OnConfirm? m_eventOnConfirm;

    /// <summary>Without a callback the panel just describes the good.</summary>
    /// <param name="price">Stands on the button.</param>
    public void SetData(ResData? kData, OnConfirm? kFuncConfirm, int nSmarketCSVID, Reward? price = null)
    {
        if (kData?.resIconData is not { } texts)
        {
            m_kTip.CloseUI();
            return;
        }

        Owner.SetActive(true);
        m_kLabName.text = texts.strName;
        var count = SYSInfoSystem.Instance().GetResourceNum(kData.eType, kData.kParam.Count > 0 ? kData.kParam[0] : 0);
        m_kLabNum.text = ConstString.Lan("UI_GuildWar_Notice04") + StringHelper.NumberShorthand(count);
        m_kLabDesc.text = (nSmarketCSVID != 0 ? CSVSMarketItem.Instance().GetItem(nSmarketCSVID)?.strDesc ?? "" : texts.strDesc)
            + TextMarks.Remove(SYSInfoSystem.Instance().GetResourceUse(kData.eType, kData.kParam.FirstOrDefault()));
        if (UIIcons.Show(ref m_kIcon, m_kObjMain, kData) is { } icon)
        {
            icon.Transform.LocalPosition = new Vector3(-135, 33, 0);
        }

        m_eventOnConfirm = kFuncConfirm;
        if (m_kBtnConfirm == null)
        {
            m_kBtnConfirm = UIManager.Instance().GetCommonButton(m_kObjMain, new Vector3(105, -92, 0));
            m_kBtnClose = UIManager.Instance().GetCommonButton(m_kObjMain, new Vector3(-105, -92, 0));
        }

        if (kFuncConfirm is not null)
        {
            m_kBtnClose.OrNull()?.SetStaticData(EButtonBgType.EBBT_NormalBlue, OnCloseUI,
                ConstString.Lan("UI_Arena_PurchaseCancel"), "", "", false, false);
            m_kBtnConfirm.OrNull()?.SetStaticData(EButtonBgType.EBBT_NormalYellow, OnConfirmBuy,
                ConstString.Lan("UT_Gift_Notice03"), "", "", false, false);
            m_kBtnConfirm.OrNull()?.Owner.Name = "BuyOffered";

            // A click has opened this question, so a key may answer it, although the button has a price.
            m_kBtnConfirm.OrNull()?.Owner.GetOrAdd<UIGoKey>();
            if (price is { } paid)
            {
                m_kBtnConfirm.OrNull()?.SetButtonState(paid.Count, paid.Kind, paid.Parameter);
            }
        }
        else
        {
            m_kBtnClose.OrNull()?.Owner.SetActive(false);
            m_kBtnConfirm.OrNull()?.Owner.SetActive(false);
        }
    }

    public void OnConfirmBuy()
    {
        m_eventOnConfirm?.Invoke();
        m_kTip.CloseUI();
    }

    public void OnCloseUI() => m_kTip.CloseUI();

    public void OnTitleReturn() => m_kTip.CloseUI();
}
