using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The draw for heavenly tickets, and the way to the market that takes them.</summary>
public class UICardShopGodTicket : Component
{
    private const ECardLotteryType Draw = ECardLotteryType.CLT_GodTicket;
    private const int NoticeMargins = 65;

    [Layout] public UICommonButton m_kBtnBuy;
    [Layout] public UILabel m_kLabNotice;
    [Layout] public UILabel m_kLabOdds;
    [Layout] public UISprite m_kSprBg;

    private static int m_nNeedCount => SYSLotteryCard.Instance().GetLotteryCost(Draw);

    public void RefreshUI()
    {
        m_kLabOdds.text = DrawSteps.Odds(Draw);
        m_kBtnBuy.Offer(ConstString.Lan("UI_CardShop_LotteryOnce"), new Reward(ERewardType.RT_GodTicket, 0, m_nNeedCount), OnBuy);
        UIPromptManager.BindPromptForButton(m_kBtnBuy.Owner,
            SYSLotteryCard.Instance().HasFreeDraw(ECardShopType.EST_GodTicket), false);
    }

    public void OnBuy()
    {
        if (DrawSteps.CanPay(m_nNeedCount, ERewardType.RT_GodTicket) && SYSLotteryCard.Instance().CheckCard(true))
        {
            DrawSteps.Choose(Draw);
            DrawSteps.DrawOne();
        }
    }

    public void OnBuyCard()
    {
        if (SYSSMarket.Instance().GetSmarketList().Contains((int)EMarket.Heavenly))
        {
            DrawSteps.Open(FULLSCREENUI.UI_SMarket, (int)EMarket.Heavenly);
        }
        else
        {
            SYSInfoSystem.ToastKey("UT_ResProduce6");
        }
    }

    public void OnShowLotteryTips() => DrawSteps.ShowPool(Draw);

    protected override void OnFirstFrame()
    {
        m_kLabNotice.text = ConstString.Lan("UI_CardSheetShop_Tip17");
        m_kSprBg.width = (int)m_kLabNotice.Measure(m_kLabNotice.text).X + NoticeMargins;
        this.Watch(DrawSteps.AssetsChange, RefreshUI);
    }
}
