using Engine;
using Shared;
using Widgets;
using static Client.ECardLotteryType;
using static Shared.ERewardType;

namespace Client;

/// <summary>
/// What stands around the cards of a draw: its money, heaven's favour,
/// the lock switch and the way to the store.
/// </summary>
public abstract class UICardDrawWindow : Component
{
    private const int BuyButtons = 1000;
    private const float FullBarScale = 120;

    [Layout] public UILabel m_kLabelGodValue1;
    [Layout] public UILabel m_kLabelGodValue2;
    [Layout] public UISlider luckyPro;

    /// <summary>A light along the filled part of the bar.</summary>
    [Layout] public SceneObject m_kFx;
    [Layout] public SceneObject m_AutoYes;
    [Layout] public SceneObject m_AutoNo;
    [Layout] public SceneObject m_kBtnBuy;
    [Layout] public SceneObject m_kBtnChangeMode;

    /// <summary>What the button for another draw takes.</summary>
    [Layout] public UILabel m_kLabNextPrice;

    /// <summary>The strip below the cards with all of the above.</summary>
    [Layout] public SceneObject m_kFooter;

    private UITitle? m_kTitle;

    protected static SYSLotteryCard Draws => SYSLotteryCard.Instance();

    protected static ECardLotteryType DrawType => (ECardLotteryType)Draws.GetLotType();

    /// <summary>The tally that the draw takes, if it takes one.</summary>
    protected static ERewardType Tally => DrawType switch
    {
        CLT_RMB => RT_SilverCoin,
        >= CLT_Wei and <= CLT_Qun => RT_GoldCoin,
        _ => RT_None,
    };

    public abstract void OnTitleReturn();

    public void OnLotteryCardChange()
    {
        OnTitleReturn();
        UIManager.Instance().ShowCardShopUI(ECardShopType.EST_NormalCard);
    }

    public void refreshUI()
    {
        var (draws, points) = Math.DivRem(SYSInfoSystem.Instance().GetGodLotteryValue(), SYSLotteryCard.PointsPerDraw);
        m_kLabelGodValue1.text = ConstString.LanFormat("CardLotteryGodValue", draws);
        m_kLabelGodValue2.text = $"{points:N0}/{SYSLotteryCard.PointsPerDraw:N0} ";
        luckyPro.value = (float)points / SYSLotteryCard.PointsPerDraw;
        var price = SYSLotteryCard.PriceOf(DrawType);
        m_kLabNextPrice.text = (price with { Count = price.Count * Draws.GetLotTimes() }).Written();
        m_kFx.Transform.LocalScale = m_kFx.Transform.LocalScale with { X = luckyPro.value * FullBarScale };
        OnShowCoin();
    }

    public void OnShowCoin()
    {
        var (second, third) = DrawType switch
        {
            CLT_Normal or CLT_GOD => (RT_GodValue, RT_None),
            CLT_GodTicket => (RT_GodTicket, RT_None),
            _ => (Tally == RT_None ? RT_Junling : Tally, RT_CardSoul),
        };
        m_kTitle.OrNull()?.SetTitleType(RT_Money, second, third, 0, false, false, 0, 0, 0, false);
        m_kBtnBuy.SetActive(Tally == RT_None || SYSInfoSystem.Instance().IsOpened(BuyButtons, false));
    }

    public void OnClickAutoLock()
    {
        SYSLotteryCard.m_CardIsAutoLock = !SYSLotteryCard.m_CardIsAutoLock;
        ShowAutoLock();
    }

    public void OnShowBuyGoodsUI() => UIManager.Instance().ShowBuyGoodsUI(Owner, Tally, 0, Draws.GetLotTimes());

    public void OnShowShopUI() => DrawSteps.Open(FULLSCREENUI.UI_SHOP, (int)EStoreType.EST_Resource);

    /// <summary>The tallies for another draw are there; otherwise the player may buy them.</summary>
    protected bool HoldsTallies()
    {
        var holds = Tally == RT_None || DrawSteps.Holds(Draws.GetLotTimes(), Tally);
        if (!holds)
        {
            DrawSteps.TellLack(Tally, 0, OnShowBuyGoodsUI);
        }

        return holds;
    }

    protected void AddBars(SceneObject panel)
    {
        m_kTitle = UIManager.Instance().AddTitleToPanel(panel, RT_Money, RT_Junling, RT_CardSoul, false);
        m_kTitle.OrNull()?.SetTitleName("UI/_Word/icon_Title_CardShop_Tex");
        Owner.Add<UT_CaptureCamera>();
        ShowAutoLock();
        this.Watch(DrawSteps.AssetsChange, refreshUI);
    }

    private void ShowAutoLock()
    {
        m_AutoYes.SetActive(SYSLotteryCard.m_CardIsAutoLock);
        m_AutoNo.SetActive(!SYSLotteryCard.m_CardIsAutoLock);
    }
}
