using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Asks how many attempts at a quiz to buy.</summary>
public class UIBuyAnswerCount : UIScriptBase
{
    private const int TenSteps = 10;

    /// <summary>A ten-button that is held longer repeats in every frame.</summary>
    private const float RepeatsAfter = 1;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UILabel m_kLabGoodsName;
    [Layout] public UILabel m_kLabOwnCount;
    [Layout] public SceneObject m_kBtnAddOne;
    [Layout] public SceneObject m_kBtnAddTen;
    [Layout] public SceneObject m_kBtnDelOne;
    [Layout] public SceneObject m_kBtnDelTen;
    [Layout] public UILabel m_kLabBuyCount;
    [Layout] public UIPicture m_kTexPrice;
    [Layout] public UILabel m_kLabPrice;

    public VoidDelegate? OnBuyClicked;

    /// <summary>For a step beyond what can be bought.</summary>
    public VoidDelegateVoid? OnAddClicked;

    private UICommonButton? m_kComBtnOK;
    private UICommonButton? m_kComBtnCancel;
    private int m_nBuyCount = 1;
    private int m_nLimitBuyCount;
    private int m_nPrice;
    private bool m_bPressAdd;
    private bool m_bPressDel;
    private float m_fPressTime;
    private int m_nLeftBuyCount;

    public delegate void VoidDelegate(int nCount);

    public delegate void VoidDelegateVoid();

    private static UIManager Screens => UIManager.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    public void SetLeftBuyCount(int nLeft) => m_nLeftBuyCount = nLeft;

    public void SetData(int nCurCount, int nPrice, int nPriceSubType, ERewardType ePriceType)
    {
        RenderUtility.LoadUITextureColored(m_kTexPrice, Hub.GetResourceTextureName(ePriceType, SYSInfoSystem.IconTexture, nPriceSubType, 0), true);
        m_kLabGoodsName.text = ConstString.Lan("Answer_Count");
        m_kLabOwnCount.text = $"{ConstString.Lan("SmritiReelDesc")}: {nCurCount}";
        (m_nBuyCount, m_nPrice) = (0, nPrice);
        m_nLimitBuyCount = nPrice == 0 ? 0 : Hub.GetResourceNum(ePriceType, 0) / nPrice;
        m_kComBtnOK = m_kComBtnOK.OrNull() ?? Button(nameof(m_kComBtnOK), new Vector3(-110, -130, 0), EButtonBgType.EBBT_NormalGreen, "OK", OnConfirm);
        m_kComBtnCancel = m_kComBtnCancel.OrNull() ?? Button(nameof(m_kComBtnCancel), new Vector3(110, -130, 0), EButtonBgType.EBBT_NormalRed, "CardBrowse_Cancel", Close);
        Draw();
        Owner.SetActive(true);
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnAddOne).onClick = _ => Add(1);
        UIEventListener.Get(m_kBtnDelOne).onClick = _ => Take(1);
        UIEventListener.Get(m_kBtnAddTen).onPress = (_, isPressed) => Hold(ref m_bPressAdd, isPressed, () => Add(TenSteps));
        UIEventListener.Get(m_kBtnDelTen).onPress = (_, isPressed) => Hold(ref m_bPressDel, isPressed, () => Take(TenSteps));
    }

    protected override void OnEveryFrame()
    {
        if (FrameTime.Now <= m_fPressTime + RepeatsAfter)
        {
            return;
        }

        if (m_bPressAdd)
        {
            Add(TenSteps);
        }

        if (m_bPressDel)
        {
            Take(TenSteps);
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => Close();

    private UICommonButton? Button(string name, Vector3 place, EButtonBgType look, string key, UICommonButton.OnClickButton tap)
    {
        var button = Screens.GetCommonButton(m_kAnchor, place);
        button?.Owner.Name = name;
        button?.SetStaticData(look, tap, ConstString.Lan(key), "", "", false, false);
        return button;
    }

    private void Hold(ref bool isHeld, bool isPressed, Action step)
    {
        isHeld = isPressed;
        if (isPressed)
        {
            m_fPressTime = FrameTime.Now;
        }
        else
        {
            step();
        }
    }

    private void Add(int step)
    {
        if (m_nBuyCount >= m_nLeftBuyCount)
        {
            OnAddClicked?.Invoke();
            return;
        }

        m_nBuyCount += Math.Min(step, m_nLeftBuyCount - m_nBuyCount);
        if (m_nBuyCount > m_nLimitBuyCount)
        {
            SYSInfoSystem.ToastKey("UI_CupCountry_ZhuChengResourceNotEnough");
            m_nBuyCount = m_nLimitBuyCount;
        }

        Draw();
    }

    private void Take(int step)
    {
        m_nBuyCount = Math.Max(0, m_nBuyCount - step);
        Draw();
    }

    private void Draw()
    {
        m_kLabBuyCount.text = m_nBuyCount.ToString(CultureInfo.InvariantCulture);
        m_kLabPrice.text = ((long)m_nBuyCount * m_nPrice).ToString(CultureInfo.InvariantCulture);
    }

    private void OnConfirm()
    {
        if (m_nBuyCount <= 0)
        {
            return;
        }

        if (Hub.GetMoney() < (long)m_nPrice * m_nBuyCount)
        {
            SYSInfoSystem.ToastKey("MoneyNotEnough");
            return;
        }

        OnBuyClicked?.Invoke(m_nBuyCount);
        Close();
    }

    private void Close() => Screens.CloseUI(FULLSCREENUI.UI_BuyAnswerCount);
}
