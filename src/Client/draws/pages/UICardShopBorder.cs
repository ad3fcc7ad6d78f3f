using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// One page for two tabs: the draw at the border with its wish, and the invitations of an activity with their ladder.
/// </summary>
public class UICardShopBorder : UIScriptBase
{
    private const int LargeDraw = 10;
    private const float m_kShowAwardTime = 0.8f;
    private const float Swollen = 1.5f;
    private const float EffectStartsAfter = 0.5f;
    private const float m_kShowOnceEffectTime = 1.5f;

    [Layout] public UICardShop m_kCardShopObj;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public SceneObject m_kCallingCardsLand;
    [Layout] public UIPrizeList m_kPrizes;
    [Layout] public SceneObject m_kBgRoot;
    [Layout] public UICommonButton m_kBorderBtnBuyOne;
    [Layout] public UICommonButton m_kBorderBtnBuyTen;
    [Layout] public SceneObject m_kOnClickBlock;
    [Layout] public SceneObject m_kBtnDirectedLottery;
    [Layout] public SceneObject m_kFxDirLotRoot;
    [Layout] public UILabel m_kLabDirLotteryProgress;
    [Layout] public UISlider m_kMeshProgress;
    [Layout] public UIStageProgress m_kRecruitRoot;
    [Layout] public SceneObject m_kBtnRecruitRank;
    [Layout] public SceneObject m_kBtnGotoAct;

    /// <summary>None at the border.</summary>
    private SYSFALottery? recruitActivityData;
    private int m_kcurrentTimes;
    private bool m_kLock;

    private static SYSActivitySystem Activities => SYSActivitySystem.Instance();

    private static string gotoCmd =>
        Activities.GetActivityCfgByType(EActivityType.EAT_FALottery).FirstOrDefault()?.strParam3 ?? "";

    private ERewardType showRewardType =>
        recruitActivityData is null ? ERewardType.RG_REBEL_FATE_RESOUCE : ERewardType.RG_ACTIVITY_LIMIT;

    private int subRewardType => recruitActivityData is null ? DrawGoods.BorderPass : DrawGoods.RecruitTicket;

    private int Ranking =>
        recruitActivityData is null ? 0 : SYSRankingSystem.Instance().GetRankIdByActivity(recruitActivityData.m_iAcivityID);

    public void ShowStageByShopType(ECardShopType eType)
    {
        if (eType == ECardShopType.EST_Recruit)
        {
            ShowRecruit();
        }
        else if (eType == ECardShopType.EST_Border)
        {
            ShowBorder();
        }
    }

    public void ShowBorder() => Show(null, ConstString.Lan("Draw_Border"), BorderPrizes.All());

    /// <summary>Once the activity is over this is the border's page, and says so.</summary>
    public void ShowRecruit()
    {
        if (Activities.GetCurrentRecruitActivityData() is { } activity
            && CSVActivity.Instance().GetItem(activity.m_iAcivityID) is { } row)
        {
            Show(activity, row.strDefaultTitle, DrawPools.Bag(row.nParam5));
        }
        else
        {
            ShowBorder();
        }
    }

    public void RefreshBorder()
    {
        var price = new Reward(showRewardType, subRewardType,
            SYSLotteryCard.Instance().GetLotteryCost(ECardLotteryType.CLT_Border));
        m_kBorderBtnBuyOne.Offer(
            ConstString.Lan("UI_CardShop_LotteryOnce"), price, OnBorderBtnBuyOne,
            ConstString.Lan("UI_CardShop_LotteryOnceNotice"));
        m_kBorderBtnBuyTen.Offer(ConstString.Lan("UI_CardShop_Notice10"), price with { Count = price.Count * LargeDraw },
            OnBorderBtnBuyTen, ConstString.Lan("UI_CardShop_LotteryTenNotice"));
        UpdateBtnDirectedLottery();
    }

    public void UpdateBtnDirectedLottery()
    {
        var info = SYSInfoSystem.Instance();
        m_kBtnDirectedLottery.SetActive(recruitActivityData is null && ELimitIndex.LI_DirectedLottery.IsOpen());
        var limit = BorderPrizes.WishRules()?.nWishLimit ?? 0;

        // Points for further wishes are kept.
        var percent = limit == 0 ? 0
            : Math.Min(100, info.GetResourceNum(ERewardType.RG_NORMAL, DrawGoods.WishPoints) * 100L / limit);
        m_kLabDirLotteryProgress.text = ConstString.LanFormat("FinishDescFormat", percent);
        m_kMeshProgress.value = percent / 100f;
        m_kFxDirLotRoot.SetActive(percent >= 100);
    }

    public void RefreshRecruitProcess()
    {
        m_kRecruitRoot.Owner.SetActive(recruitActivityData is not null);
        if (recruitActivityData is not null)
        {
            m_kRecruitRoot.Show(recruitActivityData);
        }
    }

    public void OnBorderBtnBuyOne() => OnBorderBtnBuy(1);

    public void OnBorderBtnBuyTen() => OnBorderBtnBuy(LargeDraw);

    public void OnBorderBtnBuy(int times)
    {
        if (m_kLock)
        {
            return;
        }

        m_kcurrentTimes = times;
        m_kLock = recruitActivityData?.OnRecruitDraw(times, OnRefused) ?? SYSShopSystem.Instance().SendLotteryBorder(times, OnRefused);
        if (!m_kLock)
        {
            DrawSteps.AskToBuy(showRewardType, subRewardType, OnShowBuyGoodsUI);
            return;
        }

        m_kOnClickBlock.SetActive(true);
        CallLater(nameof(Unblock), m_kShowAwardTime);

        void OnRefused()
        {
            if (this != null)
            {
                ResetPanel();
            }
        }
    }

    public void OnShowBuyGoodsUI() => DrawSteps.Buy(m_kCardShopObj.Owner, showRewardType, subRewardType, m_kcurrentTimes);

    public void OnBorderBuyHandle()
    {
        PlayAnimator(false);
        CallLater(nameof(OpenAwardUI), m_kShowAwardTime);
    }

    public void OpenAwardUI()
    {
        CallLater(nameof(ShowEfffect), EffectStartsAfter);
        CallLater(nameof(ResetEfffect), m_kShowOnceEffectTime);
        if (DrawSteps.OpenOver<UILotteryBorder>(FULLSCREENUI.UI_LotteryBorder, m_kcurrentTimes == 1 ? 1 : 0) is not { } result)
        {
            return;
        }

        if (recruitActivityData is not null)
        {
            result.SetResdata(true, recruitActivityData.GetLastDrawResult, recruitActivityData.m_iAcivityID);
        }

        result.NextPrice = new Reward(showRewardType, subRewardType, m_kcurrentTimes);
        result.SetCloseCallBack = ResetPanel;
        result.SetAgainCallBack = () =>
        {
            ResetPanel();
            OnBorderBtnBuy(m_kcurrentTimes);
        };
    }

    /// <summary>The light behind the prizes swells for a draw, and sinks back.</summary>
    public void PlayAnimator(bool isOrder) =>
        TweenScale.Begin(m_kBgRoot, m_kShowAwardTime, Vector3.One * (isOrder ? 1 : Swollen));

    public void ShowEfffect() => MessageHelper.Broadcast(MessageName.MN_BorderShopFx, true);

    public void ResetEfffect() => MessageHelper.Broadcast(MessageName.MN_BorderShopFx, false);

    public void ResetPanel()
    {
        m_kLock = false;
        PlayAnimator(true);
        ResetEfffect();
    }

    public void Unblock() => m_kOnClickBlock.SetActive(false);

    public void OnClickDirectedLotteryBtn() => DrawSteps.OpenOver<UIDirectedLottery>(FULLSCREENUI.UI_Directed_Lottery);

    public void OnRecruitRank() => DrawSteps.Open(FULLSCREENUI.UI_Ranking, Ranking);

    public void OnClickGotoAct()
    {
        if (Activities.GetActivityByType(EActivityType.EAT_Promotion) is { } promotion && promotion.IsOpen()
            && promotion.TimeOpened())
        {
            ScriptMgr.Instance().CallLuaFunction("system_command", "call_func", 1, gotoCmd);
        }
    }

    protected override void OnFirstFrame()
    {
        if (BorderPrizes.WishRules() is null)
        {
            DebugEx.LogError("无定向招募设置数据");
        }

        m_kBtnGotoAct.SetActive(gotoCmd is not ("" or "NULL"));
        this.Listen(MessageName.MN_FaLotteryResult, RefreshRecruitProcess);
        this.Watch(DrawSteps.AssetsChange, RefreshBorder);
    }

    protected override void OnSwitchedOn()
    {
        m_kLock = false;
        Unblock();
        MessageHelper.AddListener(MessageName.MN_BorderShopAward, OnBorderBuyHandle);
    }

    protected override void OnSwitchedOff()
    {
        MessageHelper.RemoveListener(MessageName.MN_BorderShopAward, OnBorderBuyHandle);
        if (IsCallPending(nameof(OpenAwardUI)))
        {
            CancelCalls(nameof(OpenAwardUI));
            DrawSteps.Tell(recruitActivityData?.GetLastDrawResult ?? SYSShopSystem.Instance().GetBorderResData());
        }
    }

    private void Show(SYSFALottery? activity, string title, List<DrawPools.Prize> prizes)
    {
        (recruitActivityData, m_kLabTitle.text) = (activity, title);
        m_kCallingCardsLand.SetActive(activity is not null);
        m_kPrizes.Show(prizes);
        m_kBtnRecruitRank.SetActive(Ranking != 0);
        RefreshRecruitProcess();
        RefreshBorder();
    }
}
