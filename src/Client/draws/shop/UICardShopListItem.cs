using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.ECardLotteryType;
using static Shared.ECardLotteryCountType;

namespace Client;

/// <summary>A board of the card shop: one draw with its picture, its prices and the activities that concern it.</summary>
public partial class UICardShopListItem : Component
{
    private const int Milt_Weapon = 10;
    private const float ButtonsY = -198;
    private const float ButtonsApart = 72;
    private const float BoxesApart = 65;
    private const int SecondsAnHour = 3600;

    private static readonly (int Width, int Height) _boardSize = (316, 488), _bagBoardSize = (380, 530);

    [Layout] public UICardShop m_kCardShop;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabOdds;
    [Layout] public UIPicture m_kTexTop;
    [Layout] public UIPicture m_kTexCard;
    [Layout] public UIPicture m_kTexBg;
    [Layout] public SceneObject m_kBtnCardPool;
    [Layout] public SceneObject m_kBtnResPool;
    [Layout] public SceneObject m_kObjExtra;
    [Layout] public SceneObject[] m_kObjActivities = [];
    [Layout] public UILabel[] m_kLabActivities = [];
    [Layout] public UICommonButton m_kComButton1;
    [Layout] public UICommonButton m_kComButton2;
    [Layout] public SceneObject m_kBtnBuySingleType;
    [Layout] public UIPicture m_kTexBox;
    [Layout] public UIPicture m_kTexWeaponPrice;
    [Layout] public UILabel m_kLabWeaponPrice;
    [Layout] public SceneObject m_kBtnBuyMultiType;
    [Layout] public UIPicture m_kTexBoxMulti;
    [Layout] public UIPicture m_kTexWeaponPriceMulti;
    [Layout] public UILabel m_kLabWeaponPriceMulti;
    [Layout] public SceneObject m_kObjTips;
    [Layout] public UILabel m_kLabTip01;
    [Layout] public UILabel m_kLabTip02;

    private ECardLotteryType m_eLotteryType;
    private ECardLotteryCountType m_kLotteryCountType;
    private CSVLotteryType.Item m_kItem = new();
    private List<int> m_lOpenActIds = [];
    private UITip? m_kTip;

    private static SYSInfoSystem Info => SYSInfoSystem.Instance();

    private static SYSLuckyBag Bags => SYSLuckyBag.Instance();

    private bool m_bLuckyBag => m_eLotteryType is >= CLT_Lucky_Begin and <= CLT_Lucky_End;

    private int BagId => m_eLotteryType - CLT_Lucky_Begin;

    private bool DrawsCards => m_eLotteryType is >= CLT_Normal and <= CLT_Qun;

    private ERewardType MainReward => (ERewardType)CellNumbers.All(m_kItem.strRewardMainType).At(0);

    public static EDrawBoard BoardOf(ECardLotteryType type)
    {
        var board = 0;
        if (CSVLotteryType.Instance().GetItem((int)type) is { } row
            && !int.TryParse(row.strBoardType, CultureInfo.InvariantCulture, out board))
        {
            DebugEx.LogError("CSVLotteryType strBoardType error");
        }

        return (EDrawBoard)board;
    }

    public void SetInitData(ECardLotteryType eLotType, ECardLotteryCountType eLotCountType)
    {
        if (CSVLotteryType.Instance().GetItem((int)eLotType) is not { } row)
        {
            return;
        }

        (m_eLotteryType, m_kLotteryCountType, m_kItem) = (eLotType, eLotCountType, row);
        Owner.Name = $"DrawRow{row.id}";
        m_kLabTitle.text = GetStrContentByType(row.strTitle, eLotType, eLotCountType);
        m_kLabOdds.text = DrawsCards ? DrawSteps.Odds(eLotType)
            : m_bLuckyBag ? ""
            : GetStrContentByType(row.nDesc, eLotType, eLotCountType);
        ShowPictures();
        UpdateCurLotteryBoardType(eLotType);
        UpdateActivityParam();
        ShowPoolBtn();
        RefreshLuckyBagTip();
    }

    /// <summary>Of "one|other" the large draw of weapons or runes takes the second.</summary>
    public string GetStrContentByType(string sourceStr, ECardLotteryType eLotType, ECardLotteryCountType eLotCountType) =>
        sourceStr.Split('|') is var variants && eLotCountType == CLCT_Multiple && eLotType is CLT_Weapon or CLT_Rune
            ? variants[Math.Min(1, variants.Length - 1)]
            : variants[0];

    public void UpdateCurLotteryBoardType(ECardLotteryType eLotType)
    {
        var board = BoardOf(eLotType);
        UIPromptManager.BindPromptForButton(m_kComButton1.Owner, false, false);
        m_kComButton1.Owner.SetActive(board is EDrawBoard.OneButton or EDrawBoard.TwoButtons);
        m_kComButton2.Owner.SetActive(board == EDrawBoard.TwoButtons);
        m_kBtnBuySingleType.SetActive(board == EDrawBoard.Boxes);
        m_kBtnBuyMultiType.SetActive(board == EDrawBoard.Boxes && MainReward == ERewardType.RT_Weapon);
        switch (board)
        {
            case EDrawBoard.OneButton:
                UpdateCurLotteryBoardType1();
                break;
            case EDrawBoard.TwoButtons:
                UpdateCurLotteryBoardType2();
                break;
            case EDrawBoard.Boxes:
                UpdateCurLotteryBoardType3();
                break;
        }
    }

    public void UpdateCurLotteryBoardType1()
    {
        var text = m_bLuckyBag
            ? ConstString.LanFormat(Price(1).Kind == ERewardType.RT_None ? "UI_CardShop_Free" : "UI_CardShop_Buy",
                Bags.GetLeftBuyCount(BagId), Bags.GetUpperLimitCount(BagId))
            : m_eLotteryType == CLT_Normal ? ConstString.LanFormat("UI_CardShop_Free", Info.GetFreeLotteryCount(),
                SYSLotteryCard.Max_FreeLottery_Count)
            : "";
        var isFree = !m_bLuckyBag && m_eLotteryType == CLT_Normal;

        // Above the button stands when the bag is filled again: "Not yet" would say that it's empty until then.
        m_kComButton1.Offer(text, Price(1), () => OnBuyBoardType1(Count(1), 1), m_bLuckyBag ? text : null, shines: true);
        m_kComButton1.Transform.LocalPosition = new Vector3(0, ButtonsY, 0);
        UIPromptManager.BindPromptForButton(m_kComButton1.Owner,
            isFree && SYSLotteryCard.Instance().HasFreeDraw(ECardShopType.EST_NormalCard), false);
    }

    public void UpdateCurLotteryBoardType2()
    {
        m_kComButton1.Offer(ConstString.LanFormat("UI_CardShop_LotteryCount", Count(1)), Price(1),
            () => OnBuyBoardType2(Count(1), 1));
        m_kComButton2.Offer(ConstString.LanFormat("UI_CardShop_LotteryCount", Count(2)), Price(2),
            () => OnBuyBoardType2(Count(2), 2));
        m_kComButton1.Transform.LocalPosition = new Vector3(-ButtonsApart, ButtonsY, 0);
    }

    public void UpdateCurLotteryBoardType3()
    {
        var entry = m_kLotteryCountType == CLCT_Multiple ? 2 : 1;
        ShowBox(m_kBtnBuySingleType, m_kTexBox, m_kTexWeaponPrice, m_kLabWeaponPrice, 1);
        ShowBox(m_kBtnBuyMultiType, m_kTexBoxMulti, m_kTexWeaponPriceMulti, m_kLabWeaponPriceMulti, Milt_Weapon);
        var single = m_kBtnBuySingleType.Transform;
        single.LocalPosition = single.LocalPosition with { X = m_kBtnBuyMultiType.Active ? -BoxesApart : 0 };

        void ShowBox(SceneObject button, UIPicture box, UIPicture money, UILabel label, int times)
        {
            var (kind, _, each) = Price(entry);
            RenderUtility.LoadUITextureColored(box, m_kItem.strBtnTex.Split('|').ElementAtOrDefault(entry - 1), true);
            RenderUtility.LoadUITextureColored(money, Info.GetResourceTextureName(kind, 0, -1, 0), true);
            label.text = Info.SetColor($"{each * times:N0}",
                DrawSteps.Holds(each * times, kind) ? ETextColor.ETC_White : ETextColor.ETC_Red);
            UIEventListener.Get(button).onClick = _ => OnBuyBoardType3(Count(entry), times, entry);
        }
    }

    public void UpdateActivityParam()
    {
        var (draws, activities) = (SYSLotteryCard.Instance(), SYSActivitySystem.Instance());
        m_lOpenActIds = [.. draws.OpenActivityIdsFilter(m_eLotteryType, draws.m_lActivityType)
            .OrderBy(activities.GetActivityTypeByID)];
        m_kObjExtra.SetActive(m_lOpenActIds.Count > 0);
        foreach (var (place, badge) in m_kObjActivities.Index())
        {
            badge.SetActive(place < m_lOpenActIds.Count);
            m_kLabActivities[place].text = activities.GetActivityTypeByID(m_lOpenActIds.ElementAtOrDefault(place)) switch
            {
                EActivityType.EAT_ExtraReward => ConstString.Lan("UI_CardShop_ActivityExtra"),
                EActivityType.EAT_Accumulation => ConstString.Lan("UI_CardShop_ActivityAccunmu"),
                EActivityType.EAT_MagicWeaponLottery => ConstString.Lan("UI_CardShop_ActivityWeapon1"),
                EActivityType.EAT_RuneLottery => ConstString.Lan("UI_CardShop_Activity_Rune"),
                _ => "",
            };
        }
    }

    public void ShowPoolBtn()
    {
        m_kBtnCardPool.SetActive(DrawsCards);
        m_kBtnResPool.SetActive(m_bLuckyBag);
    }

    /// <summary>The time until the bag is filled again, and how often it still will be if its sale ends.</summary>
    public void RefreshLuckyBagTip()
    {
        if (!m_bLuckyBag || CSVLuckyBag.Instance().GetItem(BagId) is not { } bag)
        {
            return;
        }

        var clock = UT_TimeSystem.Instance();
        var open = clock.GetServerTimeSpan(Bags.GetDicLuckyBagInfo().GetValueOrDefault(BagId)?.m_nOpenTime ?? 0);
        var period = bag.iRefreshTime * SecondsAnHour;
        if (bag.iHoldTime == 0 && period > 0)
        {
            m_kLabTip01.text = ConstString.Lan("UI_LuckyBug_Tip001") + clock.FormatCountdown(period - (open % period), true);
            m_kLabTip02.text = "";
            return;
        }

        var left = (bag.iHoldTime * SecondsAnHour) - open;
        var refills = period == 0 ? 0 : Math.Max(0, (left - 1) / period);
        m_kLabTip01.text = ConstString.Lan("UI_LuckyBug_Tip001")
            + clock.FormatCountdown(refills > 0 ? left - refills * period : 0, true);
        m_kLabTip02.text = $"{ConstString.Lan("UI_LuckyBug_Tip002")}{refills}";
    }

    public void OnLuckyBagLeftCountChange(int nId)
    {
        if (m_bLuckyBag && nId == BagId)
        {
            UpdateCurLotteryBoardType1();
        }
    }

    public void OnShowLotteryPool() => DrawSteps.ShowPool(m_eLotteryType);

    public void OnShowResPool()
    {
        var rewards = Bags.GetLuckyBagDropBags(BagId).SelectMany(static bag => Info.GetDropBagReward(bag, 0));
        UIManager.Instance().ShowTip(false, false).OrNull()?.Get<UITip>()?.SetRewardsTip(
            Info.GetNormalRewardsData(ConstString.Lan("Lucky_Bag_Reward_Title"), ConstString.Lan("Lucky_Bag_Reward_Des"),
                rewards.ToList()));
    }

    /// <summary>An activity's badge explains itself while it is held.</summary>
    public void OnShowLotteryTips(SceneObject badge, bool isPressed)
    {
        m_kTip.OrNull()?.CloseTip(null);
        var activity = CSVActivity.Instance().GetItem(m_lOpenActIds.ElementAtOrDefault(Array.IndexOf(m_kObjActivities, badge)));
        m_kTip = isPressed && activity is not null ? UIManager.Instance().ShowTip(false, false).OrNull()?.Get<UITip>() : null;
        if (m_kTip != null)
        {
            var taken = SYSActivitySystem.Instance().IsRewardActivityFinish(activity!.id)
                ? $"\n{ConstString.Lan("UI_CardShop_ActivityTaken")}" : "";
            m_kTip.SetCommonText(Info.GetNormalTextData(activity.strDefaultTitle,
                (UIActivityPanel3.ExtraReward(activity) ?? activity.strTip) + taken), false);
            m_kTip.PlaceCommonTextBelow(badge.Transform);
        }
    }

    protected override void OnFirstFrame()
    {
        Array.ForEach(m_kObjActivities, badge => UIEventListener.Get(badge).onPress = OnShowLotteryTips);
        this.Listen<int>(MessageName.MN_LuckyBagLeftCountChange, OnLuckyBagLeftCountChange);
        this.Watch(DrawSteps.AssetsChange, () => UpdateCurLotteryBoardType(m_eLotteryType));
        this.Watch(static () => UT_TimeSystem.Instance().GetServerTime(), RefreshLuckyBagTip);
    }

    /// <param name="entry">From 1.</param>
    private Reward Price(int entry) =>
        Reward.TryParse(m_kItem.strCost.Split(' ').ElementAtOrDefault(entry - 1) ?? "", out var price) ? price : default;

    private int Count(int entry) => CellNumbers.All(m_kItem.strBuyCount).At(entry - 1);

    private void ShowPictures()
    {
        RenderUtility.LoadUITextureColored(m_kTexBg,
            GetStrContentByType(m_kItem.strBg, m_eLotteryType, m_kLotteryCountType), true);
        (m_kTexBg.width, m_kTexBg.height) = m_bLuckyBag ? _bagBoardSize : _boardSize;
        m_kTexCard.Owner.SetActive(!m_bLuckyBag);
        m_kTexTop.Owner.SetActive(m_bLuckyBag);
        m_kObjTips.SetActive(m_bLuckyBag);
        var featured = CellNumbers.All(GetStrContentByType(m_kItem.strCardDesc, m_eLotteryType, m_kLotteryCountType)).At(0);
        if (m_bLuckyBag)
        {
            Show(m_kTexTop, CSVLuckyBag.Instance().GetItem(BagId)?.strLuckyBagTex,
                $"Do not Find luckybag bg, luckybag id: {BagId}");
        }
        else if (featured != 0)
        {
            Show(m_kTexCard, CSVCard.Instance().GetItem(featured)?.strCard, $"Do not Find Card : {m_kItem.strCardDesc}");
        }

        static void Show(UIPicture picture, string? path, string complaint)
        {
            if (path is null or "" or "null" or "NULL")
            {
                Info.ShowDebugInfo(complaint);
            }
            else
            {
                RenderUtility.LoadUITextureColored(picture, path, true);
            }
        }
    }
}
