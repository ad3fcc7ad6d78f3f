using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The wish list: the player names a general, and a full wish brings that general's threads.</summary>
public class UIDirectedLottery : UIScriptBase
{
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIWishItem m_kItem;
    [Layout] public UICommonButton m_kBtnRedeem;

    private readonly List<UIWishItem> _rows = [];

    private static SYSLotteryCard Draws => SYSLotteryCard.Instance();

    private static Reward Price => new(ERewardType.RG_NORMAL, DrawGoods.WishPoints, BorderPrizes.WishRules()?.nWishLimit ?? 0);

    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Directed_Lottery);

    protected override void OnFirstFrame()
    {
        this.Listen<GameEvent>(ProtocolType.SC_CARD_REBEL_FATE_INDICATED_LOTTERY, ShowResult);
        this.Watch(static () => (Draws.Wish, DrawSteps.AssetsChange()), Draw);
    }

    private static void Redeem()
    {
        if (Draws.Wish == 0)
        {
            SYSInfoSystem.ToastKey("Draw_WishFirst");
        }
        else if (DrawSteps.CanPay(Price.Count, Price.Kind, Price.Parameter))
        {
            Draws.RedeemWish();
        }
    }

    private void ShowResult(GameEvent result)
    {
        if (CSVRebelFateIndicatedLotteryList.Instance().GetItem(result.intparam?.FirstOrDefault() ?? 0) is { } row)
        {
            OnReturn();
            DrawSteps.OpenOver<UILotteryBorder>(FULLSCREENUI.UI_LotteryBorder, 1)
                ?.SetResdata(true, [BorderPrizes.Wished(row).Shown()], 0);
        }
    }

    private void Draw()
    {
        var wishes = CSVRebelFateIndicatedLotteryList.Instance().m_kItems.Values.ToList();
        UIRows.Fill(_rows, m_kItem, m_kGrid.Owner, wishes.Count, (row, place) => row.Show(wishes[place]));
        m_kGrid.Reposition();
        var text = ConstString.Lan("Draw_Redeem");
        m_kBtnRedeem.Offer(text, Price, Redeem, text);
    }
}

/// <summary>A general of the wish list.</summary>
public class UIWishItem : Component
{
    private const float CardScale = 0.44f;

    [Layout] public SceneObject m_kCard;
    [Layout] public UILabel m_kLabReward;
    [Layout] public SceneObject m_kChosen;
    [Layout] public SceneObject m_kNew;

    private int _id;

    public void Show(CSVRebelFateIndicatedLotteryList.Item wish)
    {
        _id = wish.id;
        new Card(wish.id, 1, 0, 0, 0, 0).ShowIn(m_kCard, CardScale);
        m_kLabReward.text = ConstString.LanFormat("Draw_Threads", wish.nProductAmount);
        m_kChosen.SetActive(SYSLotteryCard.Instance().Wish == wish.id);
        m_kNew.SetActive(wish.bNew);
    }

    protected void Choose() => SYSLotteryCard.Instance().ChooseWish(_id);
}
