using Shared;

namespace Client;

/// <summary>Asks how many attempts at a quiz to buy.</summary>
public class UIBuyAnswerCount : UIBuyCount
{
    public delegate void VoidDelegate(int nCount);

    public delegate void VoidDelegateVoid();

    public VoidDelegate? OnBuyClicked;

    /// <summary>For a step beyond what can be bought.</summary>
    public VoidDelegateVoid? OnAddClicked;

    private int m_nLeftBuyCount;

    public void SetLeftBuyCount(int nLeft) => m_nLeftBuyCount = nLeft;

    public void SetData(int nCurCount, int nPrice, int nPriceSubType, ERewardType ePriceType)
    {
        var icon = SYSInfoSystem.Instance().GetResourceTextureName(ePriceType, SYSInfoSystem.IconTexture, nPriceSubType, 0);
        RenderUtility.LoadUITextureColored(m_kTexPrice, icon, true);
        Offer(ConstString.Lan("Answer_Count"), nCurCount, nPrice, ePriceType);
        m_nBuyCount = 0;
        RefreshUI();
        Owner.SetActive(true);
    }

    /// <summary>As far as can be bought and paid.</summary>
    protected override void Add(int step)
    {
        if (m_nBuyCount >= m_nLeftBuyCount)
        {
            OnAddClicked?.Invoke();
            return;
        }

        m_nBuyCount += Math.Min(step, m_nLeftBuyCount - m_nBuyCount);
        if (m_nBuyCount > m_nLimitBuyCount)
        {
            SayTooDear();
            m_nBuyCount = m_nLimitBuyCount;
        }
    }

    protected void OnConfirm()
    {
        if (IsChosen())
        {
            OnBuyClicked?.Invoke(m_nBuyCount);
            OnReturn();
        }
    }

    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_BuyAnswerCount);
}
