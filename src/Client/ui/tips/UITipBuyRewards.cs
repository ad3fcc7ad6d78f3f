using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Asks whether to buy a gift bag, with what is in it. The caller does the buying.</summary>
public class UITipBuyRewards : Component
{
    [Layout] public UILabel m_kTitle;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UITip m_kTip;
    [Layout] public SceneObject m_kObjMain;

    private readonly List<UIResIcon> m_kListReward = [];
    private UICommonButton? m_kBtnConfirm;
    private UICommonButton? m_kBtnClose;
    private TipBuyRewardsData? m_kData;

    public delegate void OnConfirm();

    public event OnConfirm? m_eventOnConfirm;

    /// <param name="setButtonActive">False greys the confirm button, which confirms all the same.</param>
    public void SetData(TipBuyRewardsData? data, OnConfirm? kFuncConfirm, bool setButtonActive)
    {
        (m_kData, m_eventOnConfirm) = (data, kFuncConfirm);
        if (data?.kListData is null)
        {
            return;
        }

        Owner.SetActive(true);
        IntiUI();
        UIManager.Instance().SetGray(m_kBtnConfirm.OrNull()?.Owner, !setButtonActive);
    }

    /// <summary>Makes icons and buttons, once.</summary>
    public void IntiUI()
    {
        if (m_kBtnConfirm != null || m_kData?.kListData is not { } rewards)
        {
            return;
        }

        m_kTitle.text = m_kData.strTitle;
        UIRows.Fill(m_kListReward, () => UIIcons.Make(m_kGrid.Owner, 0.7f), rewards.Count, (icon, i) =>
        {
            icon.SetResData(rewards[i]);
            icon.SetBorderResIconName();
            icon.SetTip(1, ETipPosititon.ETC_Nomarl);
        });
        m_kGrid.Owner.SetActive(true);
        m_kBtnConfirm = UIManager.Instance().GetCommonButton(m_kObjMain, new Vector3(120, -130, 0));
        m_kBtnConfirm.OrNull()?.SetStaticData(EButtonBgType.EBBT_NormalYellow, OnConfirmBuy, ConstString.Lan("UT_Gift_Notice03"),
            "", "", false, false);
        m_kBtnConfirm.OrNull()?.Owner.Name = "BuyOffered";
        m_kBtnClose = UIManager.Instance().GetCommonButton(m_kObjMain, new Vector3(-120, -130, 0));
        m_kBtnClose.OrNull()?.SetStaticData(EButtonBgType.EBBT_NormalBlue, OnCloseUI, ConstString.Lan("UI_Arena_PurchaseCancel"),
            "", "", false, false);
        m_kGrid.Reposition();
    }

    public void OnConfirmBuy()
    {
        m_eventOnConfirm?.Invoke();
        m_kTip.CloseUI();
    }

    public void OnCloseUI() => m_kTip.CloseUI();
}
