using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The sheet: each draw brings a general and one of nine cells, and a full diagonal a lucky draw.</summary>
public class UICardShopSheetLottery : Component
{
    private const int Max_Notice_Num = 5;
    private const int PaperWidth = 380, PaperMargin = 15;

    [Layout] public UISheetBoard m_kBoard;
    [Layout] public UICommonButton m_kBtnFreshSheet;
    [Layout] public UICommonButton m_kBtnConfirm;
    [Layout] public UILabel m_kLabTip;
    [Layout] public UISprite m_kSprTipBg;
    [Layout] public UILabel m_kLabOdds;
    [Layout] public UILabel m_kLabRewardCount;
    [Layout] public UIPicture m_kTexReward;
    [Layout] public UILabel m_kLabExReward;

    private CSVActivity.Item? _activity;
    private bool m_bFreshFlag;
    private int m_kLuckyPoint;

    private static SYSLotteryCard Draws => SYSLotteryCard.Instance();

    private static Reward DrawPrice => SYSLotteryCard.PriceOf(ECardLotteryType.CLT_Sheet);

    private Reward FreshPrice => Reward.TryParse(_activity?.strParam3 ?? "", out var price) ? price : default;

    public void OnSheetInfoReceive(int nSheetId, List<int> kWon, int nLuckyCount)
    {
        if (kWon.Count == 0 && m_bFreshFlag)
        {
            SYSInfoSystem.ToastKey("Refresh_Success");
        }

        (m_bFreshFlag, m_kLuckyPoint) = (false, nLuckyCount);
        m_kBoard.Show(nSheetId, kWon, []);
        var (kind, count) = (0, 0);
        Draws.GetSheetLotteryLineReward(ref kind, ref count);
        RenderUtility.LoadUITextureColored(m_kTexReward,
            SYSInfoSystem.Instance().GetResourceTextureName((ERewardType)kind, 0, -1, 0), true);
        m_kLabRewardCount.text = StringHelper.Times(count);
        m_kLabExReward.text = $"({ConstString.Lan("UI_CardSheetShop_SpecialCount")}x1)";
        RefreshTipContent();
        OnRefreshButton();
    }

    /// <summary>What the last draws have brought, on paper as large as the text.</summary>
    public void RefreshTipContent()
    {
        m_kLabTip.text = string.Join('\n', Draws.GetSheetLotteryTipList().TakeLast(Max_Notice_Num));
        m_kSprTipBg.Owner.SetActive(m_kLabTip.text.Length > 0);
        m_kSprTipBg.SetSize(PaperWidth, (int)(m_kLabTip.height * m_kLabTip.Transform.LocalScale.Y) + PaperMargin);
    }

    public void OnRefreshButton()
    {
        var isLucky = m_kLuckyPoint > 0;
        m_kLabOdds.text = DrawSteps.Odds(isLucky ? ECardLotteryType.CLT_SheetSpecial : ECardLotteryType.CLT_Sheet);
        m_kBtnFreshSheet.Offer(ConstString.Lan("UI_CupCountryNotice50"), FreshPrice, OnFresh, ConstString.Lan("MoneyNotEnough"));
        m_kBtnConfirm.Offer(ConstString.Lan(isLucky ? "UI_CardSheetShop_Tip05" : "UI_CardShop_LotteryOnce"),
            DrawPrice, OnConfirm);
        m_kBtnConfirm.SetFxShow(isLucky);
    }

    public void OnConfirm()
    {
        if (IsOpen() && Draws.CheckCard(true) && DrawSteps.CanPay(DrawPrice.Count, DrawPrice.Kind, DrawPrice.Parameter))
        {
            DrawSteps.Choose(ECardLotteryType.CLT_Sheet);
            DrawSteps.DrawOne();
        }
    }

    public void OnFresh()
    {
        if (IsOpen())
        {
            var money = SYSInfoSystem.Instance().GetResourceName(FreshPrice.Kind, -1, 0, 0);
            DrawSteps.Ask(ConstString.LanFormat("UI_CardShop_SheetFreshConfirm", money, FreshPrice.Count), OnReqFreshSheet);
        }
    }

    public void OnReqFreshSheet()
    {
        if (Draws.CheckCard(true) && DrawSteps.CanPay(FreshPrice.Count, FreshPrice.Kind, FreshPrice.Parameter))
        {
            m_bFreshFlag = true;
            Draws.OnRequesGetSheetInfo(true);
        }
    }

    protected override void OnCreated() =>
        this.Listen<int, List<int>, int>(MessageName.MN_LotterySheetGetSheetInfo, OnSheetInfoReceive);

    protected override void OnFirstFrame() => this.Watch(DrawSteps.AssetsChange, OnRefreshButton);

    protected override void OnSwitchedOn()
    {
        // A refused refresh must not count as done when the sheet is read again.
        m_bFreshFlag = false;
        _activity = SYSActivitySystem.Instance().OpenRow(EActivityType.EAT_LotterySheet);
        Draws.SetLotSheetId(new CSReqSheetLottery { activity_id = _activity?.id ?? 0 });
        Draws.OnRequesGetSheetInfo(false);
    }

    private bool IsOpen()
    {
        if (_activity is null)
        {
            SYSInfoSystem.ToastKey("out_of_buy_period");
        }

        return _activity is not null;
    }
}
