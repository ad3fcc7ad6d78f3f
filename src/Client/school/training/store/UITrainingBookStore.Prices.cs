using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Prices, which are written in digits of their own.</summary>
public partial class UITrainingBookStore
{
    private const float CountingTime = 0.15f;
    private const int AlwaysShown = 3;

    [Layout] public UILabel m_kLabMoney;
    [Layout] public UILabel m_kLabPendant;
    [Layout] public UILabel m_kLabRefreshTimes;
    [Layout] public SceneObject m_kLabRefreshPrice;
    [Layout] public UIPicture m_kTextureBuyPrice;
    [Layout] public SceneObject m_kLabBuyDiscount;
    [Layout] public UISprite[] m_kRefreshCost;
    [Layout] public UISprite[] m_kSpriteRefreshNum;
    [Layout] public UISprite[] m_kSpriteBuyNum;
    [Layout] public UISprite[] m_kSpriteBuyDiscount;

    private int _countedFrom;
    private float? _countingSince;

    private static int Tickets => SYSInfoSystem.Instance().GetResourceNum(ERewardType.RT_Yupai, 0);

    private static string MoneyName => SYSInfoSystem.Instance().GetResourceName(ERewardType.RT_Money, 0, 0, 0);

    private static bool CanPay(int price) =>
        UICost.Suffices(new Reward(ERewardType.RT_Money, 0, price), $"{MoneyName}{ConstString.Lan("UI_NOT_ENOUGH")}!");

    // What doesn't fit is cut off; digits that aren't needed are hidden.
    private static void Write(UISprite[] places, string number)
    {
        foreach (var (place, sprite) in places.Index())
        {
            sprite.Owner.SetActive(place < number.Length && number[place] != ' ');
            sprite.Sprite = place < number.Length && number[place] != ' ' ? $"A{number[place]}" : sprite.Sprite;
        }
    }

    private void SetPrices(SCSMarket market, CSVSMarket.Item row)
    {
        m_bHasFreeRefresh = market.iDayRefreshCount < row.nFreeRefreshCount;
        var price = m_bHasFreeRefresh ? 0 : row.attPriceCount[0] + (LockedCount * m_iLockCost);
        m_kLabRefreshTimes.Owner.SetActive(m_bHasFreeRefresh);
        m_kLabRefreshPrice.SetActive(!m_bHasFreeRefresh);
        m_kLabRefreshTimes.text =
            $"{ConstString.Lan("UI_TrainingBookStoreFreeRefresh")}{row.nFreeRefreshCount - market.iDayRefreshCount}";
        if (price != m_iTotalRefreshMoney)
        {
            (_countedFrom, _countingSince, m_iTotalRefreshMoney) = (m_iTotalRefreshMoney, FrameTime.Now, price);
        }

        (m_iPreBuyMoney, m_iTotalBuyMoney) =
            (m_iTotalBuyMoney, CSVTrainingBookRefreshCost.Instance().PriceAfter(market.iDayBuyCount));
    }

    private void ShowMoney()
    {
        m_kLabMoney.text = $"{SYSInfoSystem.Instance().GetResourceNum(ERewardType.RT_Money, 0):N0}";
        m_kLabPendant.text = $"{Tickets}";
        var (hasTicket, isCheaper) = (Tickets > 0, m_iTotalBuyMoney < m_iBaseBuyMoney);
        RenderUtility.LoadUITextureColored(m_kTextureBuyPrice,
            $"UI/Icon/icon_{(hasTicket ? "bookticket" : "small_diamond")}_Tex", true);
        m_kLabBuyDiscount.SetActive(!hasTicket && isCheaper);
        Write(m_kSpriteBuyNum, hasTicket ? " 1" : $"{(isCheaper ? m_iBaseBuyMoney : m_iTotalBuyMoney)}".PadRight(AlwaysShown));
        Write(m_kSpriteBuyDiscount, $"{m_iTotalBuyMoney}");
        Write(m_kRefreshCost, $"{m_iLockCost}");
    }

    /// <summary>The price of a refresh runs to its new value.</summary>
    private void CountRefreshPrice()
    {
        if (_countingSince is { } since)
        {
            var part = Math.Min(1, (FrameTime.Now - since) / CountingTime);
            Write(m_kSpriteRefreshNum,
                $"{_countedFrom + (int)(part * (m_iTotalRefreshMoney - _countedFrom))}".PadLeft(m_kSpriteRefreshNum.Length));
            _countingSince = part < 1 ? since : null;
        }
    }
}
