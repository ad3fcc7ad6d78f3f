using Shared;
using static Client.ECardLotteryType;
using static Shared.ECardLotteryCountType;

namespace Client;

/// <summary>Where the purchases of a board lead.</summary>
public partial class UICardShopListItem
{
    private bool m_bFirstBuyWeapon = true;
    private bool m_bFirstBuyRune = true;
    private int m_nMsgTimes = 1;
    private Reward _needed;

    public void OnBuyBoardType1(int nCount, int nBtnIndex) => OnBuyGoods(nCount, nBtnIndex, 1);

    public void OnBuyBoardType2(int nCount, int nBtnIndex) => OnBuyGoods(nCount, nBtnIndex, 1);

    public void OnBuyBoardType3(int nCount, int times, int nBtnIndex) => OnBuyGoods(nCount, nBtnIndex, times);

    public void OnBuySingleBtn() => OnBuyGoods((int)m_kLotteryCountType, 1, 1);

    /// <param name="nTimes">How many things one request draws.</param>
    /// <param name="nBtnIndex">Which of the prices, from 1.</param>
    /// <param name="msgTimes">How many requests.</param>
    public void OnBuyGoods(int nTimes, int nBtnIndex, int msgTimes)
    {
        var price = Price(nBtnIndex);
        (m_nMsgTimes, _needed) = (msgTimes, price with { Count = price.Count * msgTimes });

        if (!Info.CheckResourceSpace(MainReward, nTimes * msgTimes))
        {
            return;
        }

        if (_needed.Kind != ERewardType.RT_None && !DrawSteps.Holds(_needed.Count, _needed.Kind, _needed.Parameter))
        {
            DrawSteps.TellLack(_needed.Kind, _needed.Parameter, OnShowBuyGoodsUI);
        }
        else if (DrawsCards)
        {
            DrawCards(nTimes);
        }
        else if (m_eLotteryType == CLT_Weapon)
        {
            AskIf(m_bFirstBuyWeapon, "UI_CardShop01", OnConfirmBuyWeapon);
        }
        else if (m_eLotteryType == CLT_Rune)
        {
            AskIf(m_bFirstBuyRune, "UI_CardShop03", OnConfirmBuyRune);
        }
        else if (m_bLuckyBag && Bags.GetLeftBuyCount(BagId) < 1)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Lucky_Bag_Not_Enough", Bags.GetLuckyBagName(BagId)));
        }
        else if (m_bLuckyBag)
        {
            OnConfirmBuyLuckyBag();
        }
    }

    public void OnConfirmBuyWeapon()
    {
        m_bFirstBuyWeapon = false;
        if (m_nMsgTimes == 1 && m_kLotteryCountType == CLCT_Once)
        {
            OpenOneBox(ERewardType.RT_Weapon);
        }
        else
        {
            DrawSteps.OpenOver<UILotteryWeaponMulti>(FULLSCREENUI.UI_LotteryWeaponMulti)
                ?.SetData(m_eLotteryType, (int)m_kLotteryCountType, DecomposeFlag(ERewardType.RT_Weapon), m_nMsgTimes);
        }
    }

    public void OnConfirmBuyRune()
    {
        m_bFirstBuyRune = false;
        OpenOneBox(ERewardType.RT_Rune);
    }

    public void OnConfirmBuyLuckyBag() => Bags.OnBuyLuckyBagById(BagId);

    public void OnShowBuyGoodsUI() =>
        UIManager.Instance().ShowBuyGoodsUI(m_kCardShop.Owner, _needed.Kind, _needed.Parameter, _needed.Count);

    public FULLSCREENUI GetNextStep() =>
        m_eLotteryType == CLT_Weapon ? FULLSCREENUI.UI_LotteryResOrWeapon
        : DrawsCards ? FULLSCREENUI.UI_LOTTERY_CARD
        : FULLSCREENUI.UI_NONE;

    private static int DecomposeFlag(ERewardType kind) => Info.GetDecomposeFlag(kind, FULLSCREENUI.UI_CARD_SHOP) ? 1 : 0;

    private void AskIf(bool isFirst, string question, UIMessageBoxConfirm.OnConfirm draw)
    {
        if (isFirst)
        {
            DrawSteps.Ask(UICost.Question(ConstString.Lan(question), _needed), draw);
        }
        else
        {
            draw();
        }
    }

    private void OpenOneBox(ERewardType kind) => DrawSteps.OpenOver<UILotteryResOrWeapon>(FULLSCREENUI.UI_LotteryResOrWeapon)
        ?.SetData(m_eLotteryType, (int)m_kLotteryCountType, DecomposeFlag(kind));

    private void DrawCards(int times)
    {
        DrawSteps.Choose(m_eLotteryType);
        if (times == 1)
        {
            DrawSteps.DrawOne();
        }
        else
        {
            DrawSteps.Ask(UICost.Question(ConstString.Lan("BUY_FIVE_CARDS"), _needed), m_kCardShop.OnConfirm);
        }
    }
}
