using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The draw for hero summons, with its ladder of rewards.</summary>
public class UICardShopWorldHero : UIScriptBase
{
    private const ECardLotteryType Draw = ECardLotteryType.CLT_WorldHero;
    private const ERewardType showRewardType = ERewardType.RG_ACTIVITY_LIMIT;
    private const int subRewardType = DrawGoods.HeroTicket;
    private const float m_kShowAwardTime = 0.8f;

    [Layout] public UICardShop m_kCardShopObj;
    [Layout] public SceneObject[] m_kListGodCardObj_worldHero = [];
    [Layout] public UICommonButton m_kGodValueBtnBuyOne_worldHero;
    [Layout] public UICommonButton m_kGodValueBtnBuyFive_worldHero;
    [Layout] public UIStageProgress m_kRecruitRoot;
    [Layout] public UILabel m_kLabOdds;

    private int m_kcurrentTimes;

    private static SYSFALottery? recruitActivityData => SYSActivitySystem.Instance().GetCurrentWorldHeroActivityData();

    private static int Price => SYSLotteryCard.Instance().GetLotteryCost(Draw);

    public void RefreshGodCard_WorldHero()
    {
        RefreshRecruitProcess();
        DrawSteps.ShowGodCards(m_kListGodCardObj_worldHero);
        var generals = DrawPools.Bag((int)Draw).Where(static prize => prize.Reward.Kind == ERewardType.RT_Card);
        m_kLabOdds.text = ConstString.LanFormat("Draw_HeroOdds",
            DrawSteps.Percent(generals.Sum(static prize => prize.Chance) * 100));
        m_kGodValueBtnBuyOne_worldHero.Offer(
            ConstString.Lan("UI_CardShop_LotteryOnce"), new Reward(showRewardType, subRewardType, Price), OnWorldHeroBtnBuyOne);
        m_kGodValueBtnBuyFive_worldHero.Offer(ConstString.Lan("UI_CardShop_LotteryFifth"),
            new Reward(showRewardType, subRewardType, Price * SYSLotteryCard.CardsOfLargeDraw), OnWorldHeroBtnBuyFive);
    }

    public void RefreshRecruitProcess()
    {
        if (recruitActivityData is { } activity)
        {
            m_kRecruitRoot.Show(activity);
        }
    }

    public void OnWorldHeroBtnBuyOne() => Buy(1);

    public void OnWorldHeroBtnBuyFive() => Buy(SYSLotteryCard.CardsOfLargeDraw);

    public void OnBorderBtnBuy(int times)
    {
        m_kcurrentTimes = times;
        if (DrawSteps.Holds(times, showRewardType, subRewardType))
        {
            recruitActivityData?.OnRecruitDrawWorldHero(times);
        }
        else
        {
            DrawSteps.AskToBuy(showRewardType, subRewardType, OnShowBuyGoodsUI);
        }
    }

    public void OnShowBuyGoodsUI() => DrawSteps.Buy(m_kCardShopObj.Owner, showRewardType, subRewardType, m_kcurrentTimes);

    public void OnBorderBuyHandle() => CallLater(nameof(OpenAwardUI), m_kShowAwardTime);

    public void OpenAwardUI()
    {
        if (recruitActivityData is { } activity)
        {
            DrawSteps.OpenOver<UILotteryBorder>(FULLSCREENUI.UI_LotteryBorder, m_kcurrentTimes == 1 ? 1 : 0)
                ?.SetResdata(true, activity.GetLastDrawResult, activity.m_iAcivityID);
        }
    }

    public void OnShowLotteryTips() => DrawSteps.ShowPool(Draw);

    protected override void OnFirstFrame() => this.Watch(DrawSteps.AssetsChange, RefreshGodCard_WorldHero);

    protected override void OnSwitchedOn()
    {
        MessageHelper.AddListener(MessageName.MN_BorderShopAward, OnBorderBuyHandle);
        MessageHelper.AddListener(MessageName.MN_FaLotteryResult, RefreshRecruitProcess);
    }

    protected override void OnSwitchedOff()
    {
        MessageHelper.RemoveListener(MessageName.MN_BorderShopAward, OnBorderBuyHandle);
        MessageHelper.RemoveListener(MessageName.MN_FaLotteryResult, RefreshRecruitProcess);
        if (IsCallPending(nameof(OpenAwardUI)))
        {
            CancelCalls(nameof(OpenAwardUI));
            DrawSteps.Tell(recruitActivityData?.GetLastDrawResult ?? []);
        }
    }

    /// <summary>Not while the last draw waits to be shown, which this one would replace.</summary>
    private void Buy(int times)
    {
        DrawSteps.Choose(Draw);
        if (!IsCallPending(nameof(OpenAwardUI)) && DrawSteps.CanPay(Price * times, showRewardType, subRewardType))
        {
            DrawSteps.ChooseTimes(times);
            OnBorderBtnBuy(times);
        }
    }
}
