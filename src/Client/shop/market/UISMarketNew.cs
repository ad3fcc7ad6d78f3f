using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.UISMarketItemBig;
using static Client.UISMarketItemBig.EPanelType;

namespace Client;

/// <summary>
/// The secret markets, one at a time. The first parameter is the market,
/// the second an activity that it belongs to.
/// </summary>
public partial class UISMarketNew : UIScriptBase
{
    private const int FirstMarket = 1;
    private const float FullPrice = 10000;
    private const int TalksOnceIn = 4;
    private const int RefreshButtons = 2, ListButton = 2;
    private const int QuestionDepth = 9;
    private const int HelpOfMarkets = 25;

    private static readonly Vector3 _talkAt = new(0, 194, 0);

    [Layout] public SceneObject[] m_kListButton = [];
    [Layout] public UILabel[] m_kListButtonLabel = [];
    [Layout] public UIPicture[] m_kListButtonIcon = [];
    [Layout] public UIGridBox m_kGridButton;
    [Layout] public SceneObject m_kClostBtn;
    [Layout] public SceneObject m_kObjPrice;
    [Layout] public UILabel m_kLabResCount;
    [Layout] public UIPicture m_kTexResIcon;
    [Layout] public UIGridBox m_kGridStock;
    [Layout] public UICost m_kOtherStock;
    [Layout] public UILabel m_kLabRefreshTime;
    [Layout] public UT_UIScrollView m_kDragPanel;
    [Layout] public SceneObject m_kScrollItem;
    [Layout] public UIGridBox m_kGridPanel;
    [Layout] public UISMarketPanelItem m_kPanelItem;
    [Layout] public UIDrawPanel m_kTabs;
    [Layout] public SceneObject m_kObjLeftArrow;
    [Layout] public SceneObject m_kObjRightArrow;
    [Layout] public SceneObject m_kBtnNpc;
    [Layout] public UIPicture m_kTexNpc;
    [Layout] public SceneObject m_kPanel;

    private readonly List<object> mDataList = [];
    private EPanelType m_panelType;
    private CSVSMarket.Item? m_kCsvMarket;
    private int curMarketID;
    private UINPCTalk? m_kObjTalk;

    private SpringPanel m_kPanelSpring => m_kTabs.Owner.GetOrAdd<SpringPanel>();

    private static SYSSMarket Markets => SYSSMarket.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    public void RefreshUI()
    {
        m_nParam1 = Markets.GetSMarketID();
        refreshMisc();
        RefreshSmarketList();
        if (Chance.Range(0, TalksOnceIn) == 0)
        {
            OnNpcTalk(null);
        }

        if (Markets.GetSMarket()?.market is not { } market)
        {
            return;
        }

        ListGoods(market);
        m_kDragPanel.ShowData(m_kScrollItem, mDataList);
        if (curMarketID != market.iMarketCsvId)
        {
            m_kDragPanel.ResetItemsData(true);
        }

        curMarketID = market.iMarketCsvId;
        if (market.iMarketCsvId == (int)EMarket.Guild && SYSGuild.Instance().GetMemberInfo()?.member_self is { title: > 0 })
        {
            m_kLabRefreshTime.text += "  " + ConstString.Lan("UI_Guild_Privilege");
        }
    }

    /// <param name="canDuplicate">The goods on sale; else each kind of thing that the market can have, once.</param>
    public List<int> getItemList(bool canDuplicate) =>
        [.. canDuplicate ? GoodsOnSale().Select(static goods => goods.Item.iCsvId) : PossibleGoods()];

    public void OnOpenGoodsList(SceneObject? go)
    {
        m_panelType = EPT_SHOW_LIST;
        RefreshUI();
    }

    public void OnClose(SceneObject? go)
    {
        if (m_panelType == EPT_NORMAL)
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_SMarket);
            return;
        }

        m_panelType = EPT_NORMAL;
        RefreshUI();
    }

    /// <summary>Always asks a price; free refreshes are the bookshop's.</summary>
    public void OnRefresh(SceneObject? go)
    {
        var way = go == m_kListButton[1] ? 1 : 0;
        if (CSVSMarket.Instance().GetItem(m_nParam1) is not { } row)
        {
            return;
        }

        var (currency, amount) = ((ERewardType)row.attRefreshClass[way], row.attPriceCount[way]);
        if (!UICost.CanPay(new Reward(currency, 0, amount)))
        {
            return;
        }

        var question = ConstString.LanFormat("UI_Smarket_Refresh_Confirm",
            ConstString.LanFormat("ResourceNumDesc", Hub.GetResourceName(currency, -1, 0, 0), amount));
        var dialog = UIManager.Instance().ShowConfirmAskUI(
            question, () => Markets.RefreshSMarket(row.id, way), UIManager.Instance().OnCloseConfirmAskUI);
        UIManager.Instance().SetDepth(dialog, QuestionDepth);
    }

    public void OnHelp(SceneObject? go)
    {
        var help = UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, m_nParam1 + HelpOfMarkets, 0, null, null);
        UIManager.Instance().SetDepth(help, QuestionDepth);
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < m_kListButton.Length; i++)
        {
            UIEventListener.Get(m_kListButton[i]).onClick = i < RefreshButtons ? OnRefresh : OnOpenGoodsList;
        }

        UIEventListener.Get(m_kClostBtn).onClick = OnClose;
        UIEventListener.Get(m_kBtnNpc).onClick = OnNpcTalk;
        UIEventListener.Get(m_kObjLeftArrow).onClick = OnPageLeft;
        UIEventListener.Get(m_kObjRightArrow).onClick = OnPageRight;
        _seen = (PlayerData.Changes(DataTypeIndex.DTI_SMarket), SYSCardSystem.Instance().GetDirtyFlag());
    }

    protected override void OnFirstFrame()
    {
        m_fRecordTime = FrameTime.Now;

        // If no market is named, the first one opens.
        Markets.QuerySMarket(m_nParam1 != 0 ? m_nParam1 : Markets.GetSmarketList().FirstOrDefault(FirstMarket));
    }

    protected void OnReturn() => OnClose(null);

    private static IEnumerable<(int Place, MarketItem Item)> GoodsOnSale() =>
        (Markets.GetSMarket()?.market?.items ?? []).Index().Where(static goods =>
            CSVSMarketItem.Instance().GetItem(goods.Item.iCsvId) is not null);

    private static IEnumerable<int> PossibleGoods() =>
        CSVSMarket.Goods(Markets.GetSMarketID()).DistinctBy(static row => (row.nItemClass, row.Thing)).Select(static row => row.id);

    private void ListGoods(SCSMarket market)
    {
        var limits = CSVSMarket.Instance().GetItem(market.iMarketCsvId)?.nCanBuyCount ?? [];
        var goods = m_panelType == EPT_NORMAL
            ? GoodsOnSale().Select(one =>
                Entry(one.Place, one.Item.iCsvId, one.Item.iBuyCount, limits.ElementAtOrDefault(one.Place)))
            : PossibleGoods().Index().Select(one => Entry(one.Index, one.Item, 0, 0));
        mDataList.Clear();
        mDataList.AddRange(goods.Chunk(Max_Item_Count_EachLine).Select(static row => row.ToList()));

        MarketItemData Entry(int place, int id, int bought, int limit) => new()
        {
            panelType = m_panelType,
            iMarketID = m_nParam1,
            iPos = place,
            iCsvID = id,
            iBuyCount = bought,
            fDiscount = market.iDiscount / FullPrice,
            nParam2 = m_nParam2,
            nPurchaseLimit = limit,
        };
    }
}
