/*
 * Runs the shop window: it switches between tabs, fills the page of the current one and starts the
 * god card draws. OnFirstFrame builds the bars and tabs and sets up the watches; after that,
 * changes of data, tab or screen width lead to RefreshUI, which fills the page, the dots, the
 * notice and the title. OnChangeType is where a tab takes effect, and it keeps m_eShopType and
 * m_nParam1 equal. OnEveryFrame takes a difference between them as a request for another tab.
 * Buying goes through DrawSteps, where the kind of draw must be chosen before anything is sent.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.ECardShopType;

namespace Client;

/// <summary>Recruiting: a tab for each kind of draw. The first parameter is the tab to begin with.</summary>
public partial class UICardShop : UIScriptBase
{
    private const float RowsStart = -212;

    /// <summary>How far the boards of a tab with only two move towards the middle.</summary>
    private static readonly float[] _pairShift = [70, 180];

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kCardPanel;
    [Layout] public SceneObject m_kCardDragPanel;
    [Layout] public SceneObject m_kCardShowAnima;
    [Layout] public UICardShopListItem m_kLotteryItem;
    [Layout] public SceneObject[] m_kParents = [];
    [Layout] public SceneObject m_kBtnDecomposeChoose;
    [Layout] public UISprite m_kBtnChooseSprite;
    [Layout] public UILabel m_kBtnChooseLab;
    [Layout] public SceneObject m_kGodValuePanel;
    [Layout] public SceneObject[] m_kListGodCardObj = [];
    [Layout] public UICommonButton m_kGodValueBtnBuyOne;
    [Layout] public UICommonButton m_kGodValueBtnBuyFive;
    [Layout] public UILabel m_kLabGodOdds;
    [Layout] public SceneObject m_kCelestialPanel;
    [Layout] public SceneObject m_kWorldHeroPanel;
    [Layout] public SceneObject m_kMixerPanel;
    [Layout] public SceneObject m_kSheetPanel;
    [Layout] public SceneObject m_kLuckPreciousPanel;
    [Layout] public SceneObject m_kPanelLotteryStone;
    [Layout] public SceneObject m_kBorderPanel;
    [Layout] public SceneObject m_kDivinationPanel;
    [Layout] public SceneObject m_kCommonBox;
    [Layout] public SceneObject m_kGodValueBtnPool;
    [Layout] public SceneObject m_kMixBtnPool;
    [Layout] public SceneObject m_kSheetBtnPool;
    [Layout] public SceneObject m_kSheetSpecialBtnPool;
    [Layout] public SceneObject m_kBorderBtnPool;

    public readonly List<UICardShopListItem> m_kListCardShopItem = [];

    private UITitle? m_kTitle;
    private UIAnchorButtom? m_kAnchorButtom;
    private UILotteryStone? m_kLotteryStone;
    /// <summary>
    /// Changes only on the rune and weapon tabs; the others leave it alone, and the button that
    /// depends on it is hidden there.
    /// </summary>
    private ERewardType m_eMainRewardType;
    /// <summary>
    /// The screen offset that the layout was last made for. FollowScreen works with the difference
    /// from it.
    /// </summary>
    private float m_fOffset;
    /// <summary>
    /// Holds RefreshUI back until OnFirstFrame has made the title, the bars and the tabs.
    /// </summary>
    private bool bInitialized;

    public ECardShopType m_eShopType { get; private set; }

    private static SYSLotteryCard Draws => SYSLotteryCard.Instance();

    /// <summary>
    /// Read from SYSInfoSystem each time, so OnChoose has no copy to keep in step.
    /// </summary>
    private bool Decomposes => SYSInfoSystem.Instance().GetDecomposeFlag(m_eMainRewardType, FULLSCREENUI.UI_CARD_SHOP);

    public void OnChangeType(int nKey)
    {
        (m_eShopType, m_nParam1) = ((ECardShopType)nKey, nKey);
        var shown = m_kDicData[nKey].m_kPanel;
        // A panel shared with the new tab is left on, so going from EST_Border to EST_Recruit
        // doesn't switch it off and on.
        foreach (var tab in m_kDicData.Values.Where(tab => tab.m_kPanel != shown))
        {
            tab.m_kPanel!.SetActive(false);
        }

        // Has to come before RefreshUI, which tells from m_kCardPanel.Active whether this tab has
        // rows of boards.
        shown!.SetActive(true);
        UIMotion.TurnPage(shown);
        m_eMainRewardType =
            m_eShopType switch { EST_Rune => ERewardType.RT_Rune, EST_Weapon => ERewardType.RT_Weapon, _ => m_eMainRewardType };
        RefreshUI();
    }

    public void RefreshUI()
    {
        if (!bInitialized)
        {
            return;
        }

        FillPage();
        ShowDots();
        var look = LookOf(m_eShopType);
        m_kAnchorButtom.OrNull()?.SetContent(look.Notice);
        m_kAnchorButtom.OrNull()?.SetData(look.Help);
        var hasRows = m_kCardPanel.Active;
        m_kTitle.OrNull()?.SetTitleType(ERewardType.RT_Money, look.Second, look.Third, look.Wall, true, hasRows, 0,
            look.SubType, 0, false);
        m_kTitle.OrNull()?.m_kTexBg.Transform.LocalPosition = Vector3.Zero;
    }

    /// <summary>A draw with two sizes takes two boards.</summary>
    public void RefreshCardLotteryItems()
    {
        var types = Draws.GetCardLotteryTypes(m_eShopType);
        // A type with boxes gives two boards, one with a single or two buttons gives one, and one
        // without a board gives none. Each board needs a parent of its own, so those beyond
        // m_kParents are left out.
        var boards = types.SelectMany(static type => SizesOf(type).Select(size => (Type: type, Size: size)))
            .Take(m_kParents.Length).ToList();
        UIRows.Fill(m_kListCardShopItem, NewRow, boards.Count, (row, place) =>
        {
            row.SetInitData(boards[place].Type, boards[place].Size);
            // The test counts types, not boards. With one or two types and an offset of 100 or
            // -100, the first board moves by 50 + 70 = 120 and the second by 50 + 180 = 230;
            // further ones get only the 50. With three types or more nothing moves.
            var shift = types.Count <= _pairShift.Length ? MathF.Abs(m_fOffset) / 2 + _pairShift.ElementAtOrDefault(place) : 0;
            row.Transform.LocalPosition = new Vector3(shift, 0, 0);
        });
        if (m_kCardDragPanel.GetBelow<UIScrollArea>(true) is { } list)
        {
            // The list is stopped before the spring takes it back to X 0, so that leftover
            // movement doesn't work against it.
            list.StopMoving();
            SpringPanel.Start(list.Owner, list.Transform.LocalPosition with { X = 0 }, 10);
        }

        // The count serves as the place of the new row, which holds as long as Fill adds each row
        // to the list before it asks for another.
        UICardShopListItem? NewRow() =>
            UITree.Copy(m_kParents[m_kListCardShopItem.Count], m_kLotteryItem.Owner).Get<UICardShopListItem>();
    }

    public void RefreshGodCard()
    {
        DrawSteps.ShowGodCards(m_kListGodCardObj);
        m_kLabGodOdds.text = DrawSteps.Odds(ECardLotteryType.CLT_GOD);
        var price = new Reward(ERewardType.RT_GodValue, 0, Draws.GetLotteryCost(ECardLotteryType.CLT_GOD));
        m_kGodValueBtnBuyOne.Offer(ConstString.Lan("UI_CardShop_LotteryOnce"), price, OnGodValueBtnBuyOne);
        UIPromptManager.BindPromptForButton(m_kGodValueBtnBuyOne.Owner, Draws.HasFreeDraw(EST_GodValue), false);
        // The same price record with its count multiplied, so both buttons follow one cost.
        m_kGodValueBtnBuyFive.Offer(
            ConstString.Lan("UI_CardShop_LotteryFifth"), price with { Count = price.Count * SYSLotteryCard.CardsOfLargeDraw },
            OnGodValueBtnBuyFive);
    }

    public void OnGodValueBtnBuyOne()
    {
        // Chosen before the checks and the draw, as DrawOne is not told the kind.
        DrawSteps.Choose(ECardLotteryType.CLT_GOD);
        // The price is looked at only once CheckCard has agreed.
        if (Draws.CheckCard(true) && DrawSteps.CanPay(Draws.GetLotteryCost(ECardLotteryType.CLT_GOD), ERewardType.RT_GodValue))
        {
            DrawSteps.DrawOne();
        }
    }

    public void OnGodValueBtnBuyFive()
    {
        DrawSteps.Choose(ECardLotteryType.CLT_GOD);
        if (Draws.CheckCard(false))
        {
            // The kind chosen above stays in force; ShowFiveCardUI adds only the number of cards.
            OnConfirm();
        }
    }

    /// <summary>Draws five of the chosen kind.</summary>
    public void OnConfirm() => RunRoutine(ShowFiveCardUI());

    public bool BuyOne() => DrawSteps.Send();

    /// <summary>
    /// One handler for all the pool buttons. A button not named here shows the CLT_GOD pool, which
    /// is how m_kGodValueBtnPool gets its own.
    /// </summary>
    public void OnShowLotteryTips(SceneObject go) => DrawSteps.ShowPool(
        go == m_kMixBtnPool ? ECardLotteryType.CLT_Mixer
        : go == m_kSheetBtnPool ? ECardLotteryType.CLT_Sheet
        : go == m_kSheetSpecialBtnPool ? ECardLotteryType.CLT_SheetSpecial
        : go == m_kBorderBtnPool ? ECardLotteryType.CLT_Border
        : ECardLotteryType.CLT_GOD);

    public void OnChoose()
    {
        // Turns the flag over for the current reward type only, so runes and weapons keep separate
        // settings.
        SYSInfoSystem.Instance().SetDecomposeFlag(!Decomposes, m_eMainRewardType, FULLSCREENUI.UI_CARD_SHOP);
        RefreshAutoState();
    }

    public void RefreshAutoState()
    {
        m_kBtnDecomposeChoose.SetActive(m_eShopType is EST_Weapon or EST_Rune);
        m_kBtnChooseLab.text = ConstString.Lan(m_eShopType == EST_Rune ? "UI_Rune_Level12" : "UI_Weapon_Filter");
        m_kBtnChooseSprite.Sprite = Decomposes ? "ButtonChoose_Tex" : "ButtonNot_Tex";
    }

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CARD_SHOP);

    /// <summary>
    /// The window can be switched on before its first frame; bInitialized then makes this do
    /// nothing.
    /// </summary>
    protected override void OnSwitchedOn() => RefreshUI();

    protected override void OnFirstFrame()
    {
        var windows = UIManager.Instance();
        m_fOffset = SYSInfoSystem.Instance().GetComOffsetX(true);
        windows.AdjustUIDraggablePanel(m_kCardDragPanel, m_kCardShowAnima, RowsStart);
        foreach (var button in new[]
        {
            m_kGodValueBtnPool, m_kMixBtnPool, m_kSheetBtnPool, m_kSheetSpecialBtnPool, m_kBorderBtnPool,
        })
        {
            UIEventListener.Get(button).onClick = OnShowLotteryTips;
        }

        m_kTitle = windows.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false);
        m_kTitle.OrNull()?.SetTitleName("UI/_Word/icon_Title_CardShop_Tex");
        m_kAnchorButtom = windows.AddAnchorButtomToPanel(m_kAnchor, UIHelp.HelpItem.HI_Chouka);
        // The RefreshUI at the end of this call returns at once, because bInitialized is set only
        // afterwards.
        InitBtnTypeItems((ECardShopType)m_nParam1);
        bInitialized = true;
        this.Watch(
            static () => (PlayerData.Changes(DataTypeIndex.DTI_CardShopRefreshFlag), SYSActivitySystem.Instance().GetDirtyFlag()),
            RefreshUI);
        // A change of assets can affect the free draws, but redoes only the dots and not the whole
        // page.
        this.WhenChanged(DrawSteps.AssetsChange, ShowDots);
        this.WhenChanged(static () => SYSInfoSystem.Instance().GetComOffsetX(true), FollowScreen);
    }

    private void ShowDots()
    {
        foreach (var page in SYSLotteryCard.CallingPages)
        {
            m_kAnchorLeftTab.OrNull()?.SetDot((int)page, Draws.HasFreeDraw(page));
        }
    }

    /// <summary>The game's window has become wider or narrower.</summary>
    private void FollowScreen()
    {
        var offset = SYSInfoSystem.Instance().GetComOffsetX(true);
        if (m_kCardDragPanel.GetBelow<UIDrawPanel>(true) is { } panel)
        {
            // The clip changes by the difference of the absolute offsets: from -40 to -100 its
            // third component grows by 60. The content below moves by half the signed difference,
            // here -30.
            panel.ClipArea += new Vector4(0, 0, MathF.Abs(offset) - MathF.Abs(m_fOffset), 0);
        }

        m_kCardShowAnima.Transform.LocalPosition += new Vector3((offset - m_fOffset) / 2, 0, 0);
        // Stored only after both differences are taken, and before RefreshUI, which shifts the
        // boards by it.
        m_fOffset = offset;
        RefreshUI();
    }

    /// <summary>Another screen, or a tip over this one, can lead to a tab while the shop is open.</summary>
    protected override void OnEveryFrame()
    {
        // InitBtnTypeItems rebuilds the list first, so a tab that has opened meanwhile can be
        // reached. It ends in OnChangeType, which makes the two values equal again.
        if (m_nParam1 != (int)m_eShopType)
        {
            InitBtnTypeItems((ECardShopType)m_nParam1);
        }
    }

    private static ECardLotteryCountType[] SizesOf(ECardLotteryType type) => UICardShopListItem.BoardOf(type) switch
    {
        EDrawBoard.OneButton or EDrawBoard.TwoButtons => [ECardLotteryCountType.CLCT_None],
        EDrawBoard.Boxes => [ECardLotteryCountType.CLCT_Once, ECardLotteryCountType.CLCT_Multiple],
        _ => [],
    };

    private void FillPage()
    {
        RefreshAutoState();
        // Tabs with rows of boards are known by their panel, not by name. A tab that fits no
        // branch gets nothing filled in here.
        if (m_kCardPanel.Active)
        {
            RefreshCardLotteryItems();
        }
        else if (m_eShopType == EST_GodValue)
        {
            RefreshGodCard();
        }
        else if (m_eShopType is EST_Border or EST_Recruit)
        {
            m_kBorderPanel.Get<UICardShopBorder>()?.ShowStageByShopType(m_eShopType);
            m_kBorderBtnPool.SetActive(m_eShopType == EST_Border);
        }
        else if (m_eShopType == EST_LotteryStone && StoneFair is not null)
        {
            // Made on the first visit and used again on later ones, as long as it still exists.
            m_kLotteryStone = m_kLotteryStone.OrNull() ?? UIManager.Instance().ShowLotteryStoneUI(m_kPanelLotteryStone);
            m_kLotteryStone.OrNull()?.SetParent(Owner);
        }
    }

    private IEnumerator ShowFiveCardUI()
    {
        // Both counters are noted before sending, so that a change in either must come from what
        // happens afterwards.
        var (before, refusals) = (Draws.GetDirty(), Draws.Refusals);
        DrawSteps.ChooseTimes(SYSLotteryCard.CardsOfLargeDraw);
        if (!BuyOne())
        {
            yield break;
        }

        // Looks once per frame. A changed dirty value means that the cards are there; a changed
        // number of refusals ends the wait without opening a window. If both change in the same
        // frame, the cards win.
        while (Draws.GetDirty() == before)
        {
            if (Draws.Refusals != refusals)
            {
                yield break;
            }

            yield return null;
        }

        DrawSteps.Open(FULLSCREENUI.UI_FiveCards);
    }
}
