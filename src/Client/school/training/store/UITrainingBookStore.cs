using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The bookshop: five boxes that are bought together, and that a refresh changes unless they are locked.</summary>
public partial class UITrainingBookStore : UIScriptBase
{
    public const int m_iBookCount = 5;

    private const int MostLocked = m_iBookCount - 1;
    private const int HelpDepth = 9;

    // Seconds between the boxes, when they change one after the other.
    private static readonly float[] m_fTimeInterval = [0, 0.2f, 0.4f, 0.6f, 0.8f];

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kBtnRefresh;
    [Layout] public SceneObject m_kBtnBuy;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UITrainingBookStoreItem[] m_kBookStoreItem;

    private readonly StoreMusic _music = new();
    private SCSMarket? kBookStore;
    private int m_iLockCost;
    private int m_iBaseBuyMoney;
    private int m_iTotalBuyMoney;

    /// <summary>The price before the market's last answer.</summary>
    private int m_iPreBuyMoney;

    private int m_iTotalRefreshMoney;
    private bool m_bHasFreeRefresh;

    /// <summary>What the market's next answer is about.</summary>
    private EStoreOperation m_iOperationIndex;

    private static SYSSMarket Market => SYSSMarket.Instance();

    private bool IsMoving => Array.Exists(m_kBookStoreItem, static box => !box.m_bAnimFinish);

    private int Locks => kBookStore?.iLockPositionMask ?? 0;

    private int LockedCount => Enumerable.Range(0, m_iBookCount).Count(box => (Locks & (1 << box)) != 0);

    public void SetOperationIndex(int nIndex) => m_iOperationIndex = (EStoreOperation)nIndex;

    /// <summary>The lock of a box was tapped.</summary>
    public void OnLock(int box)
    {
        if (IsMoving)
        {
            return;
        }

        var isLocked = (Locks & (1 << box)) != 0;
        if (!isLocked && LockedCount >= MostLocked)
        {
            SYSInfoSystem.ToastKey("UI_TrainingBookCannotLock");
            return;
        }

        m_iOperationIndex = EStoreOperation.Lock;
        Market.LockItem(Market.GetSMarketID(), box, isLocked ? 0 : 1);
    }

    public void OnReturn() => OnClose();

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnClose();
        UIEventListener.Get(m_kBtnHelp).onClick = _ => OnHelp();
        UIEventListener.Get(m_kBtnRefresh).onClick = _ => OnRefresh();
        UIEventListener.Get(m_kBtnBuy).onClick = _ => OnBuyAll();
        UIResProduce.Guide(GUIDE_TYPE.GT_TrainingBookStore, m_kAnchor);
        _music.Begin();
    }

    protected override void OnFirstFrame()
    {
        Market.QuerySMarket(m_nParam1);
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_Base_Assets), ShowMoney);
        var told = MarketNews();
        this.Watch(MarketNews, () =>
        {
            // The answer known at first may be that of another market.
            if (told != MarketNews())
            {
                m_nParam1 = Market.GetSMarketID();
                RefreshUI();
            }
        });

        static int MarketNews() => PlayerData.Changes(DataTypeIndex.DTI_SMarket);
    }

    protected override void OnEveryFrame()
    {
        _music.Tick();
        CountRefreshPrice();
    }

    protected override void OnDestroyed() => _music.End();

    private void RefreshUI()
    {
        kBookStore = Market.GetSMarket()?.market ?? kBookStore;
        if (kBookStore is not { } market || market.iMarketCsvId != m_nParam1
            || CSVSMarket.Instance().GetItem(m_nParam1) is not { } row)
        {
            return;
        }

        if (market.iTriggerType == (int)EMarketPurchase.Failed)
        {
            SYSInfoSystem.ToastKey("UI_TrainingBookBuyFailed");
        }
        else if (market.iTriggerType == (int)EMarketPurchase.Done)
        {
            m_iOperationIndex = EStoreOperation.BuyAll;
        }

        m_kLabTitle.text = row.strName;
        (m_iLockCost, m_iBaseBuyMoney) = (row.nLockCost, row.nBuyAllCost);
        SetPrices(market, row);
        ShowMoney();
        ShowBoxes(market);
    }

    private void ShowBoxes(SCSMarket market)
    {
        if (m_iOperationIndex == EStoreOperation.Refresh)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, "Audio/UIAudio/Training/StoreRefresh", false, 1, "");
        }

        var delays = Delays();
        foreach (var (place, box) in m_kBookStoreItem.Index())
        {
            if (CSVSMarketItem.Instance().GetItem(market.items?.ElementAtOrDefault(place)?.iCsvId ?? 0)
                is { nItemClass: (int)ERewardType.RT_TrainingBook } goods)
            {
                box.SetData(place, CellNumbers.First(goods.nItemType), goods.nParam2, goods.nItemCount,
                    (market.iLockPositionMask & (1 << place)) != 0, m_iOperationIndex, delays[place]);
            }
        }
    }

    /// <summary>The boxes that change take their turns in any order.</summary>
    private float[] Delays()
    {
        var delays = new float[m_iBookCount];
        if (m_iOperationIndex is not (EStoreOperation.Refresh or EStoreOperation.BuyAll))
        {
            return delays;
        }

        List<int> order = [.. Enumerable.Range(0, m_iBookCount)];
        for (var i = 0; i < m_iBookCount; i++)
        {
            var moved = order[Chance.Range(0, m_iBookCount - 1)];
            order.Remove(moved);
            order.Insert(0, moved);
        }

        foreach (var (turn, box) in order.Where(box => !m_kBookStoreItem[box].m_bBoxLocked).Index())
        {
            delays[box] = m_fTimeInterval[turn];
        }

        return delays;
    }

    private void OnRefresh()
    {
        if (IsMoving)
        {
            if (m_iOperationIndex == EStoreOperation.Refresh)
            {
                AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, "Audio/UIAudio/Training/StoreRefresh", false, 1, "");
            }
        }
        else if (m_bHasFreeRefresh || CanPay(m_iTotalRefreshMoney))
        {
            if (m_bHasFreeRefresh || !Market.m_bTbookStoreRefreshNotice)
            {
                Refresh();
                return;
            }

            var question = ConstString.LanFormat("UI_Smarket_Refresh_Confirm", $"{m_iTotalRefreshMoney:N0} {MoneyName}");
            UIManager.Instance().ShowConfirmAskUI(question, () =>
            {
                Market.m_bTbookStoreRefreshNotice = false;
                Refresh();
            }, null);
        }

        void Refresh()
        {
            m_iOperationIndex = EStoreOperation.Refresh;
            Market.RefreshSMarket(m_nParam1, 0);
        }
    }

    private void OnBuyAll()
    {
        if (IsMoving || (Tickets == 0 && !CanPay(m_iTotalBuyMoney)))
        {
            return;
        }

        if (Tickets > 0 || (!Market.m_bTbookStoreBuyNotice && m_iTotalBuyMoney == m_iPreBuyMoney))
        {
            Market.BuyAllItems(m_nParam1);
            return;
        }

        UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_TrainingBookBuyAll", m_iTotalBuyMoney, MoneyName), () =>
        {
            Market.m_bTbookStoreBuyNotice = false;
            Market.BuyAllItems(m_nParam1);
        }, null);
    }

    private static void OnHelp() => UIManager.Instance().SetDepth(
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, null, (int)UIHelp.HelpItem.HI_TrainingBookStore, 0), HelpDepth);

    private void OnClose()
    {
        Array.ForEach(m_kBookStoreItem, static box => box.HideEffects());
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_TrainingBookStore);
    }
}
