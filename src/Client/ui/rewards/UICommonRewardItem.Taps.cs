using Engine;
using Shared;

namespace Client;

/// <summary>What the player does with the row.</summary>
public partial class UICommonRewardItem
{
    private string PriceName => SYSInfoSystem.Instance().GetResourceName(m_kData.ePriceType, -1, 0, 0);

    /// <summary>Picks a reward, or gives it back.</summary>
    public void SelectReward(int nIndex)
    {
        if (m_kData.nMaxChooseCount == 1)
        {
            m_kListChooseIndex = [nIndex];
        }
        else if (m_kListChooseIndex.Count < m_kData.nMaxChooseCount)
        {
            if (!m_kListChooseIndex.Remove(nIndex))
            {
                m_kListChooseIndex.Add(nIndex);
            }
        }
        else
        {
            if (!m_kListChooseIndex.Remove(nIndex))
            {
                SYSInfoSystem.ToastKey("UI_ActivityNotice13");
            }

            RefreshUI();
            return;
        }

        if (UIManager.Instance().ShowTip(false, false)?.Get<UITip>() is { } tip)
        {
            tip.SetCommonTip(m_kData.kListData[nIndex]);
            tip.SetCommonTipPos(tip.PlaceBeside(m_kListReward[nIndex].Transform));
        }

        RefreshUI();
    }

    public void OnGetReward()
    {
        if (SYSInfoSystem.Instance().bBuyWithoutCheckOfClient)
        {
            m_kData.eState = EActivityrRewardState.EABT_Enable;
        }

        if (m_kData.eState == EActivityrRewardState.EABT_Disable)
        {
            SYSInfoSystem.Toast(m_kData.strWhyNot.Length > 0 ? m_kData.strWhyNot
                : IsPriced
                ? ConstString.LanFormat("UI_ResourceNotEnough", PriceName)
                : ConstString.Lan("UI_CardShop_AutoFill"));
        }
        else if (m_kData.eState == EActivityrRewardState.EABT_Finish)
        {
            SYSInfoSystem.ToastKey("AlreadyRewarded");
        }
        else if (m_kData.eCanChoose == EGetRewardType.ERT_Choose)
        {
            if (m_kListChooseIndex.Count < m_kData.nMaxChooseCount)
            {
                SYSInfoSystem.ToastKey("UI_ActivityNotice02");
            }
            else
            {
                Ask(ConstString.Lan("UI_ActivityNotice01"), OnSelectRewardConfirm);
            }
        }
        else if (m_kData.nPriceNum == 0 && m_kData.kListIntParams.Count > 0)
        {
            m_kData.m_kEventClickButton?.Invoke(Param(0), Param(1), [Param(2)]);
        }
        else
        {
            // By the time the player answers, the row may show another offer.
            var offer = m_kData;
            Ask(ConstString.LanFormat("UT_Gift_Notice02", PriceName, offer.nPriceNum), () => Take(offer));
        }
    }

    public void OnConfirmGetReward() => Take(m_kData);

    public void OnSelectRewardConfirm() => OnChooseReward();

    public void OnChooseReward() => OnConfirmGetReward();

    public void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();

    private void Take(ComRewardData offer)
    {
        if (offer.kListIntParams is [var first, var second, ..])
        {
            offer.m_kEventClickButton?.Invoke(first, second, m_kListChooseIndex);
        }
    }

    private void Ask(string question, UIMessageBoxConfirm.OnConfirm confirm) =>
        UIManager.Instance().ShowConfirmAskUI(question, confirm, OnCloseAskUI);

    private int Param(int place) => m_kData.kListIntParams.ElementAtOrDefault(place);
}
