using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.EStoreType;

namespace Client;

/// <summary>The store. The first parameter is the tab to begin with, the second the window's depth.</summary>
public partial class UIStore : UIScriptBase
{
    private const float ListStart = -465;

    private static readonly ShopItemIndexComparer shopItemIndexComparer = new();

    /// <summary>Channels that sell diamonds by a button of their own.</summary>
    private static readonly int[] m_arrBuyButtonSdkType = [500, 1575, 1576, 1577];

    private static readonly (int Width, int Height) _tallCell = (250, 240), _smallCell = (198, 265);

    [Layout] public SceneObject m_kPanelRedeemKey;
    [Layout] public SceneObject m_kPanelInherit;
    [Layout] public SceneObject m_kPanelMain;
    [Layout] public SceneObject m_kPanelGroupBuying;
    [Layout] public SceneObject m_kBtnShowBuyDiamond;
    [Layout] public SceneObject m_kBtnHMTLunaCard;
    [Layout] public SceneObject m_kRootPanel;
    [Layout] public SceneObject m_kSkinShop;
    [Layout] public SceneObject m_kWiseBag;
    [Layout] public UIDrawPanel m_kGoods;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIStoreItem m_kItem;
    [Layout(Optional = true)] public UITitle? m_kAnchorTitle;
    [Layout(Optional = true)] public UIAnchorLeft? m_kAnchorPanelLeft;
    [Layout(Optional = true)] public UIAnchorButtom? m_kAnchorPanelBottom;

    public readonly List<UIStoreItem> m_kListStore = [];

    private float m_fOffset;
    private ERewardType m_eRewardType2 = ERewardType.RT_Junling;

    public EStoreType m_eStoreType { get; private set; }

    /// <summary>Moves the list back to its start.</summary>
    private SpringPanel m_kSpring => m_kGoods.Owner.GetOrAdd<SpringPanel>();

    private static SYSShopSystem Shop => SYSShopSystem.Instance();

    private static int Channel => Game.Instance()?.GetSdk()?.Data.ChannelType ?? 0;

    private bool HasList => m_eStoreType is EST_Diamond or EST_CashGiftBag or EST_Resource or EST_ActBag;

    public void OnChangeType(int nKey)
    {
        foreach (var panel in new[]
        {
            m_kPanelRedeemKey, m_kPanelMain, m_kPanelGroupBuying, m_kPanelInherit, m_kSkinShop, m_kWiseBag,
        })
        {
            panel.SetActive(false);
        }

        var tab = m_kListTitleData[nKey];
        m_eStoreType = (EStoreType)tab.m_nIndex;
        m_nParam1 = tab.m_nIndex;
        tab.m_kPanel!.SetActive(true);
        UIMotion.TurnPage(tab.m_kPanel);
        if (m_eStoreType is EST_CashGiftBag or EST_ActBag)
        {
            Shop.OnReqCashGiftBagList();
        }

        RefreshUI();
        ScrollBack();
        ShowCounters();
    }

    public void RefreshUI()
    {
        ShowBuyButtons();
        if (HasList)
        {
            ShowGoods();
        }

        m_kAnchorPanelBottom.OrNull()?.SetData(m_eStoreType switch
        {
            EST_GroupGift => UIHelp.HelpItem.HI_GroupGift,
            EST_Inherit => UIHelp.HelpItem.HI_Inherit,
            EST_WiseBag => UIHelp.HelpItem.HI_WiseBag,
            _ => UIHelp.HelpItem.HI_Store,
        });
        m_kAnchorPanelBottom.OrNull()?.SetContent(GetStoreDesc());
    }

    /// <summary>A month card is on sale and not bought yet.</summary>
    public bool CanBuyLunaCard()
    {
        var activity = SYSActivitySystem.Instance().GetActivityIDByType(EActivityType.EAT_LunaCard);
        return CSVActivity.Instance().GetItem(activity) is not null
            && UIStoreItem.MonthCardOf(activity) is { bPaid: false } card
            && (long)UT_TimeSystem.Instance().GetServerTime() < card.iBuyEndTime;
    }

    public string GetStoreDesc() => m_eStoreType switch
    {
        EST_Diamond => ConstString.Lan("Store_DiamondDesc"),
        EST_CashGiftBag => ConstString.Lan("Store_CashGiftBagDesc"),
        EST_Resource => ConstString.Lan("Store_CardSoulDesc"),
        EST_GroupGift => ConstString.Lan("UI_Title_Store10"),
        EST_RedeemKey => ConstString.Lan("Store_TechPowerDesc"),
        EST_ActBag => ConstString.Lan("Store_ActivityDesc"),
        EST_WiseBag => ConstString.Lan("UI_WiseBag_Des"),
        EST_Skin => ConstString.Lan("Store_CardSkin"),
        _ => "",
    };

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_SHOP);

    protected override void OnFirstFrame()
    {
        var windows = UIManager.Instance();
        LoadWord(m_kBtnShowBuyDiamond, "UI/_Word/icon_Store01_Tex");
        LoadWord(m_kBtnHMTLunaCard, "UI/_Word/icon_Store03_Tex");
        Widen();
        View.Resized += Widen;
        UIEventListener.Get(m_kBtnShowBuyDiamond).onClick = _ => Payments.Begin();
        UIEventListener.Get(m_kBtnHMTLunaCard).onClick = _ => Payments.Begin();
        m_kAnchorTitle = m_kAnchorTitle.OrNull()
            ?? windows.AddTitleToPanel(m_kRootPanel, ERewardType.RT_Money, ERewardType.RT_Junling,
                ERewardType.RT_CardSoul, false);
        m_kAnchorTitle.OrNull()?.SetTitleName("UI/_Word/icon_Title_Store_Tex");
        m_kAnchorTitle.OrNull()?.SetLockedBuyRes(true);
        m_kAnchorPanelBottom = m_kAnchorPanelBottom.OrNull()
            ?? windows.AddAnchorButtomToPanel(m_kRootPanel, UIHelp.HelpItem.HI_Store);
        TakeDepth();
        Shop.m_nHasGroupGift = 0;

        InitLeftPanel();
        this.Watch(
            static () => (PlayerData.Changes(DataTypeIndex.DTI_ShopGameGoods),
                PlayerData.Changes(DataTypeIndex.DTI_CashGiftBag), PlayerData.Changes(DataTypeIndex.DTI_LunaCardAsset)),
            RefreshUI);
    }

    /// <summary>Another screen can lead to a tab while the store is open behind it.</summary>
    protected override void OnEveryFrame()
    {
        if (m_nParam1 != (int)m_eStoreType)
        {
            InitLeftPanel();
        }
    }

    protected override void OnDestroyed() => View.Resized -= Widen;

    private static void LoadWord(SceneObject button, string path) =>
        RenderUtility.LoadUITextureColored(button.Transform.FindChild("Icon_Text")?.Owner.Get<UIPicture>(), path, true);

    /// <summary>On a wide screen the list begins further left and ends further right.</summary>
    private void Widen()
    {
        var before = m_fOffset;
        m_fOffset = SYSInfoSystem.Instance().GetComOffsetX(true);
        m_kGoods.ClipArea += new Vector4(0, 0, 2 * (MathF.Abs(m_fOffset) - MathF.Abs(before)), 0);
        ScrollBack();
    }

    private void ScrollBack()
    {
        m_kSpring.target = new Vector3(m_fOffset, 0, 0);
        m_kSpring.Enabled = true;
    }

    /// <summary>
    /// The depth that the opener gave, or else the distance that the layout gives the window, but never one below the windows
    /// that stay on the screen: the store has just been raised over them.
    /// </summary>
    private void TakeDepth()
    {
        var place = Transform.LocalPosition;
        Transform.LocalPosition = place with { Z = 0 };
        if ((m_nParam2 != 0 ? m_nParam2 : (int)place.Z) is not 0 and var depth)
        {
            UIManager.Instance().SetDepth(Owner, Math.Max(depth, UIManager.Instance().GetDepth(Owner)));
        }
    }

    private void ShowBuyButtons()
    {
        if (!m_arrBuyButtonSdkType.Contains(Channel))
        {
            return;
        }

        var isDiamonds = m_eStoreType == EST_Diamond;
        m_kBtnShowBuyDiamond.SetActive(isDiamonds);
        m_kBtnHMTLunaCard.SetActive(isDiamonds && CanBuyLunaCard());
        m_kGrid.Owner.SetActive(!isDiamonds);
    }

    private void ShowGoods()
    {
        var goods = GetStoreDataList().FindAll(static entry =>
            CSVShopMoney.Instance().GetItem(entry.nGoodsCSVIndex) is not { } row
                || Power > row.powerLimit);
        UIRows.Fill(m_kListStore, m_kItem, m_kGrid.Owner, goods.Count, (item, i) =>
            item.SetData(goods[i].eType, goods[i].nGoodsCSVIndex, goods[i].nItemIndex));
        var isSmall = m_eStoreType == EST_Resource;
        (m_kGrid.arrangement, m_kGrid.PerLine) = isSmall ? (UIGridBox.Arrangement.Down, 2) : (UIGridBox.Arrangement.Right, 0);
        (m_kGrid.CellWidth, m_kGrid.cellHeight) = isSmall ? _smallCell : _tallCell;

        // The first card begins within the list, whatever its width.
        var place = m_kGrid.Transform.LocalPosition;
        m_kGrid.Transform.LocalPosition = place with { X = ListStart + m_kGrid.CellWidth / 2 };
        m_kGrid.Reposition();
    }

    /// <summary>The skins' page counts its own currency.</summary>
    private void ShowCounters()
    {
        var (isSkins, isGroup) = (m_kSkinShop.Active, m_kPanelGroupBuying.Active);
        m_eRewardType2 = isSkins ? ERewardType.RG_NORMAL : ERewardType.RT_Junling;
        m_kAnchorTitle.OrNull()?.SetTitleType(
            ERewardType.RT_Money, m_eRewardType2, ERewardType.RT_CardSoul, isGroup ? 7 : 0, true, !isGroup, 0,
            isSkins ? SkinCoin : 0, 0, false);
        m_kAnchorTitle.OrNull()?.m_kTexBg.Transform.LocalPosition = Vector3.Zero;
    }
}
