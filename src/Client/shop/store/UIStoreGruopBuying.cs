using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A gift bag that the whole region buys together: everyone's purchases open the chests on its bar.</summary>
public class UIStoreGruopBuying : Component
{
    private const int BarLook = 3;
    private const float BarLength = 680;
    private const int NoEnd = -1;
    private const int HoursPerDay = 24;

    private static readonly Vector3 _barAt = new(-280, 177, -5);

    [Layout] public UILabel m_kLabRegionCount;
    [Layout] public UITextureNumber m_kTexPrice;
    [Layout] public UIPicture m_kTexPriceIcon;
    [Layout] public UILabel m_kLabPrice;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UILabel m_kLabOriginalPrice;
    [Layout] public UILabel m_kLabLimitCount;
    [Layout] public UILabel m_kLabTime;
    [Layout] public SceneObject m_kBtnBuy;
    [Layout] public SceneObject m_kObjBgCard;

    public ulong EndTime;

    private readonly List<UIResIcon> m_kListResIcon = [];
    private UINormalSliderBox? m_kSliderBox;
    private List<CashGiftBagItem> m_kData = [];
    private List<int> m_kListRegionItem = [];
    private int m_nCurBuyCount;
    private int m_nMaxLimitaion;

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static SYSShopSystem Shop => SYSShopSystem.Instance();

    public void RefreshUI()
    {
        m_kData = Shop.GetGroupBuyingGiftData();
        if (m_kData is not [var bag, ..])
        {
            Hub.ShowDebugInfo("GroupGift not exist!");
            Owner.SetActive(false);
            return;
        }

        m_kListRegionItem = Hub.GetPhaseRewardCsvItem(ERewardBoxType.ERB_GROUPBUY_BOX, bag.id);
        RefreshBuyCount(bag);
        if (CSVCashGiftBag.Instance().GetItem(bag.id) is { } row)
        {
            RefreshGift(row);
            RefreshPrice(bag, row);
        }
    }

    public void OnBuy(SceneObject? go)
    {
        if (m_kData.Count == 0)
        {
            Hub.ShowDebugInfo("Data is null!");
        }
        else if (m_nCurBuyCount < m_nMaxLimitaion)
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_StorConfirm"), Payments.Begin,
                UIManager.Instance().OnCloseConfirmAskUI);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_Title_Store11");
        }
    }

    /// <summary>The two largest units.</summary>
    internal static string TimeLeft(ulong seconds)
    {
        var (hours, minutes) = (seconds / 3600, seconds / 60 % 60);
        return hours >= HoursPerDay ? $"{hours / HoursPerDay}{Unit("Day")}{hours % HoursPerDay}{Unit("Hour")}"
            : hours > 0 ? $"{hours}{Unit("Hour")}{minutes}{Unit("Minute")}"
            : $"{minutes}{Unit("Minute")}{seconds % 60}{Unit("Second")}";

        static string Unit(string name) => ConstString.Lan("UI_" + name);
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnBuy).onClick = OnBuy;
        m_kObjBgCard.Transform.LocalPosition += new Vector3(Hub.GetComOffsetX(true), 0, 0);
        this.Watch(
            static () => (PlayerData.Changes(DataTypeIndex.DTI_ShopGameGoods),
                PlayerData.Changes(DataTypeIndex.DTI_CashGiftBag)),
            RefreshUI);
    }

    protected override void OnEveryFrame()
    {
        var now = UT_TimeSystem.Instance().GetServerTime();
        if (now < EndTime)
        {
            m_kLabTime.text = TimeLeft(EndTime - now);
        }
    }

    private void RefreshBuyCount(CashGiftBagItem bag)
    {
        m_kLabRegionCount.text = ConstString.LanFormat("UI_Title_Store09", bag.iRegionBuyCount);
        if (m_kSliderBox == null)
        {
            m_kSliderBox = UIManager.Instance().GetNormalSliderBoxUI(Owner);
            m_kSliderBox.OrNull()?.SetSliderType(BarLook, "ProgressBar04_Tex", "ProgressBarFg24", true);
        }

        var claimed = bag.iRewardRecord.ToString("b", CultureInfo.InvariantCulture);
        m_kSliderBox.OrNull()?.SetData(m_kListRegionItem, bag.iRegionBuyCount, claimed, _barAt, BarLength,
            Shop.OnReqGroupBuyingReward);
        m_kSliderBox.OrNull()?.SetRewardData(bag.id);
    }

    private void RefreshGift(CSVCashGiftBag.Item row)
    {
        var rewards = Shop.GetGiftRewardList(row);
        UIRows.Fill(m_kListResIcon, () => UIIcons.Make(m_kGrid.Owner, 0.8f), rewards.Count, (icon, i) =>
        {
            icon.SetResData(rewards[i]);
            icon.SetTip(1, ETipPosititon.ETC_Zero);
        });
        m_kGrid.Reposition();
    }

    private void RefreshPrice(CashGiftBagItem bag, CSVCashGiftBag.Item row)
    {
        var priceRow = Shop.GetCashGiftBagIdToShopMoneyIdMap().GetValueOrDefault(bag.id, -1);
        if (CSVShopMoney.Instance().GetItem(priceRow) is not { } price)
        {
            Hub.ShowDebugInfo($"nGiftId {bag.id}not exist!! csvid = {priceRow}");
            return;
        }

        m_kLabOriginalPrice.text = UIStoreItem.OriginalPrice(row);
        (m_nCurBuyCount, m_nMaxLimitaion) = (bag.buyCount, row.nLimitedGiftBuyCount);
        if (row.nRefreshType is CSVShop.Daily or CSVShop.Forever)
        {
            m_kLabLimitCount.text = UIStoreItem.LimitText(row.nRefreshType, m_nCurBuyCount, m_nMaxLimitaion);
        }

        m_kLabTime.Owner.SetActive(bag.finishTime != NoEnd);
        EndTime = bag.finishTime == NoEnd ? 0 : (ulong)bag.finishTime;
        RenderUtility.LoadUITextureColoredORDefult(m_kTexPriceIcon, Shop.GetRealMoneyTex(), "UI/Bg/Transparent", true);
        ShowPrice(price);
    }

    private void ShowPrice(CSVShopMoney.Item price)
    {
        var isText = Game.Instance()?.Language is ELanguage.zh_TW or ELanguage.ko;
        m_kLabPrice.Owner.SetActive(isText);
        if (isText)
        {
            m_kLabPrice.text = price.fActualPrice.ToString(CultureInfo.InvariantCulture);
            UIStoreItem.PlaceLeftOf(m_kTexPriceIcon, m_kLabPrice);
        }
        else
        {
            m_kTexPrice.SetNumber(price.nRMBValue, UIStoreItem.TitleGap);
            var icon = m_kTexPriceIcon.Transform;
            icon.LocalPosition =
                icon.LocalPosition with { X = m_kTexPrice.Transform.LocalPosition.X - UIStoreItem.IconBesideDigits };
        }

        m_kTexPrice.Owner.SetActive(!isText);
    }
}
