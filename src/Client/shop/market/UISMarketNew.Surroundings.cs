using System.Globalization;
using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>The tabs above the goods, and the keeper, the stock and the buttons beside them.</summary>
public partial class UISMarketNew
{
    private const float m_fCDTime = 5;
    private const int TabsInView = 5;
    private const float TabsMargin = 50;

    // The middle of the stock line, and of the room that it has between its neighbours when it is longer.
    private const float StockAt = -90, StocksAt = -10;

    private readonly List<UISMarketPanelItem> m_kListPanelBtn = [];
    private readonly List<UICost> _otherStocks = [];
    private (int Market, int Cards) _seen;
    private float m_fRecordTime;
    private bool m_bFirstOpen = true;

    private float m_fPanelItemWidth => m_kGridPanel.CellWidth;

    /// <summary>Name, refreshes and keeper of the market.</summary>
    public void refreshMisc()
    {
        m_kCsvMarket = CSVSMarket.Instance().GetItem(m_nParam1);
        if (m_kCsvMarket is not { } row)
        {
            return;
        }

        RefreshNpcTalk();
        m_kLabRefreshTime.text = row.strRefreshTimeDesc;
        m_kLabRefreshTime.Owner.SetActive(true);
        RenderUtility.LoadUITextureColoredORDefult(m_kTexNpc, row.strNPC, "UI/Bg/Transparent", true);
        refreshResLeft(true);
        var isNormal = m_panelType == UISMarketItemBig.EPanelType.EPT_NORMAL;
        m_kListButton[ListButton].SetActive(isNormal && row.nShowItemList != 0);
        m_kListButtonLabel[ListButton].text = ConstString.Lan("UI_GOODS_LIST");
        for (var i = 0; i < RefreshButtons; i++)
        {
            m_kListButton[i].SetActive(isNormal && row.attRefreshClass[i] != 0);
            m_kListButtonLabel[i].text = ConstString.LanFormat("UI_REFRESH", "");
            RenderUtility.LoadUITextureColored(
                m_kListButtonIcon[i],
                Hub.GetResourceTextureName((ERewardType)row.attRefreshClass[i], SYSInfoSystem.IconTexture, -1, 0), true);
        }

        m_kGridButton.Reposition();
    }

    /// <summary>How much the player has of what is paid here.</summary>
    public void refreshResLeft(bool forceRefresh)
    {
        if (CSVSMarket.Instance().GetItem(m_nParam1) is not { } row
            || (row.nShowClass == (int)ERewardType.RT_Card && !forceRefresh)
            || !FindActivity(row))
        {
            return;
        }

        var currency = (ERewardType)row.nShowClass;
        m_kObjPrice.SetActive(row.nShowClass != 0);
        var count = StringHelper.NumberSpilt(Hub.GetResourceNum(currency, row.nShowType));
        m_kLabResCount.text = Hub.GetResourceName(currency, row.nShowType, 0, 0) + ConstString.Pair("UI_Left", $"[fed655]{count}[-]");
        RenderUtility.LoadUITextureColored(m_kTexResIcon,
            Hub.GetResourceTextureName(currency, SYSInfoSystem.IconTexture, row.nShowType, 0), true);
        m_kLabResCount.UpdateWKitText();
        var x = (m_kLabResCount.Transform.LocalScale.X * m_kLabResCount.width * 0.5f) + (m_kTexResIcon.width / 2);
        m_kTexResIcon.Transform.LocalPosition = new Vector3(-x, 0, 0);
        ShowOtherStocks(x);
    }

    /// <summary>Some goods cost something other than the market's own currency, which is then counted beside it.</summary>
    private void ShowOtherStocks(float endOfTheFirst)
    {
        var others = GoodsOnSale().Select(static goods => CSVSMarketItem.Instance().GetItem(goods.Item.iCsvId)!)
            .Select(static row => new Reward((ERewardType)row.nPriceClass, row.nPriceType, 0)).Distinct()
            .Where(price => ((int)price.Kind, price.Parameter) != (m_kCsvMarket?.nShowClass, m_kCsvMarket?.nShowType)).ToList();
        UIRows.Fill(_otherStocks, m_kOtherStock, m_kGridStock.Owner, others.Count, (stock, i) => stock.ShowHeld(others[i]));
        m_kGridStock.Reposition();
        var width = others.Count * m_kGridStock.CellWidth;
        m_kGridStock.Transform.LocalPosition = new Vector3(endOfTheFirst + (m_kGridStock.CellWidth / 2), 0, 0);
        m_kObjPrice.Transform.LocalPosition = new Vector3(others.Count == 0 ? StockAt : StocksAt - (width / 2), 0, 0);
    }

    public void RefreshNpcTalk()
    {
        if (m_kObjTalk == null && UIManager.Instance().ShowNpcTalk() is { } talk)
        {
            m_kObjTalk = talk;
            UIManager.Instance().AddChild(m_kPanel, talk.Owner);
            talk.Transform.LocalScale = Vector3.One;
            talk.Transform.LocalPosition = _talkAt;
            talk.SetListener(MessageName.MN_SmarketBuy);
        }

        m_kObjTalk.OrNull()?.SetData(GetContentList(EContentType.ECT_Normal), GetContentList(EContentType.ECT_SP));
    }

    public List<string> GetContentList(EContentType eType) =>
        m_kCsvMarket is not { } row
            ? []
            : [.. (eType == EContentType.ECT_Normal ? row.strNormalContent : row.strPsContent).Split('|')];

    public void RefreshSmarketList()
    {
        var open = Markets.GetSmarketList();
        UIRows.Fill(m_kListPanelBtn, m_kPanelItem, m_kGridPanel.Owner, open.Count, (tab, i) =>
        {
            if (CSVSMarket.Instance().GetItem(open[i]) is { } row)
            {
                tab.SetData(row.id, row.strName, row.strIcon, i == open.Count - 1);
            }
        });
        m_kGridPanel.Reposition();
        var held = Markets.GetSMarketID();
        m_kListPanelBtn.ForEach(tab => tab.SetSelect(tab.GetSmarketId() == held));
        var place = m_kListPanelBtn.FindLastIndex(tab => tab.GetSmarketId() == held);
        if (m_bFirstOpen && place >= TabsInView)
        {
            ScrollTo(-m_fPanelItemWidth * (place - TabsInView + 1));
        }

        m_bFirstOpen = false;
    }

    public void OnNpcTalk(SceneObject? go)
    {
        if (m_kObjTalk.OrNull() is { } talk && !talk.IsContentShow())
        {
            talk.ShowContent(EContentType.ECT_Normal);
        }
    }

    public void HideTalk() => m_kObjTalk.OrNull()?.HideContent();

    public void OnPageLeft(SceneObject? go) => ScrollTo(MathF.Min(m_kPanelSpring.target.X + m_fPanelItemWidth, 0));

    public void OnPageRight(SceneObject? go) =>
        ScrollTo(MathF.Max(m_kPanelSpring.target.X - m_fPanelItemWidth, -m_fPanelItemWidth * Markets.GetSmarketList().Count));

    protected override void OnEveryFrame()
    {
        var cards = SYSCardSystem.Instance().GetDirtyFlag();
        if (cards != _seen.Cards)
        {
            refreshResLeft(true);
            _seen.Cards = cards;
        }
        else if (FrameTime.Now - m_fRecordTime >= m_fCDTime)
        {
            refreshResLeft(false);
            m_fRecordTime = FrameTime.Now;
        }

        if (PlayerData.Changes(DataTypeIndex.DTI_SMarket) is var market && market != _seen.Market)
        {
            RefreshUI();
            _seen.Market = market;
        }

        var (x, width) = (m_kPanelSpring.Transform.LocalPosition.X, m_fPanelItemWidth);
        m_kObjLeftArrow.SetActive(x <= -width);
        m_kObjRightArrow.SetActive(x - (TabsInView * width) > TabsMargin - (m_kListPanelBtn.Count * width));
    }

    private void ScrollTo(float x)
    {
        m_kPanelSpring.target = m_kPanelSpring.target with { X = x };
        m_kPanelSpring.Enabled = true;
    }

    /// <summary>Points are those of an activity, which its row names; false when it doesn't.</summary>
    private bool FindActivity(CSVSMarket.Item row)
    {
        if (row.nShowClass != (int)ERewardType.RT_JiFen || row.activityIDTime == 0 || m_nParam2 != 0)
        {
            return true;
        }

        if (CSVActivity.Instance().GetItem(row.activityIDTime) is not { } activity)
        {
            Hub.ShowDebugInfo($"SMarket id {m_nParam1}activity {row.activityIDTime} not exist");
            return false;
        }

        if (activity.strUIIndex.Split('|') is not [_, _, var points, ..]
            || !int.TryParse(points, CultureInfo.InvariantCulture, out m_nParam2))
        {
            Hub.ShowDebugInfo($"ActivityID {row.activityIDTime} uiIndex error,need 3 params");
            return false;
        }

        return true;
    }
}
