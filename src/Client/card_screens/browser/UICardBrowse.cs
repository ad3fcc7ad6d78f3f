using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The window of all the player's generals and materials. With first parameter 1 it opens for decomposing.</summary>
public partial class UICardBrowse : UIScriptBase
{
    private const int PartOfNextLine = 84;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UT_UIScrollView m_kDragPanel;
    [Layout] public UT_UIScrollView m_kBigDragPane;
    [Layout] public SceneObject m_kItemSeed;
    [Layout] public SceneObject m_kNoCards;
    [Layout] public UILabel m_kCorrect;
    [Layout] public SceneObject m_kLockDesc;
    [Layout] public SceneObject m_kPanelDefault;
    [Layout] public SceneObject m_kBuduiBtn;
    [Layout] public SceneObject m_kDecomposeBtn;
    [Layout] public SceneObject m_kBtnCardPhoto;
    [Layout] public SceneObject m_kBtnFilter;
    [Layout] public UISprite m_kBtnShowType;
    [Layout] public UICardFilter m_kFilterPanel;
    [Layout] public UICardFilter m_kResFilterPanel;

    private List<int> m_CurCardList = [];
    private UITitle? kTitle;
    private UIAnchorLeft? m_kAnchorLeftTab;

    public EBrowseState m_eBrowseState
    {
        get => (EBrowseState)m_nParam1;
        set => m_nParam1 = (int)value;
    }

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    private static bool ShowsSmallCards => SYSCardSystem.MBrowseCardType == EBrowseCardType.BCT_Small;

    private bool IsDecomposing => m_eBrowseState == EBrowseState.BS_Decompose;

    public void OnBuduiClick(SceneObject? go) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_BUDUI, 0, 0);

    public void OnShowCardPhoto(SceneObject? go) =>
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_CardPhoto, (int)ECardPhotoType.CPT_AllCard, 0);

    public void OnShowFilter(SceneObject? go) => (mBigType == ECardType.CT_Normal ? m_kFilterPanel : m_kResFilterPanel).Open();

    public void OnShowCardType(SceneObject? go)
    {
        SYSCardSystem.MBrowseCardType = ShowsSmallCards ? EBrowseCardType.BCT_Big : EBrowseCardType.BCT_Small;
        refBrowseUI();
    }

    /// <summary>The arrows of the card's window then lead through the list as it stands.</summary>
    public void OpenCard(int index) =>
        UIManager.Instance().OpenCardOperationUI([.. m_CurCardList[index..], .. m_CurCardList[..index]], 0);

    public void OnTitleReturn()
    {
        if (IsDecomposing)
        {
            OnDecCancel(null);
        }
        else
        {
            onClose(null);
        }
    }

    public void onClose(SceneObject? go) => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CARD_BROWSE);

    public void onReturn(SceneObject? go) => onClose(go);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBuduiBtn).onClick = OnBuduiClick;
        UIEventListener.Get(m_kBtnCardPhoto).onClick = OnShowCardPhoto;
        UIEventListener.Get(m_kBtnFilter).onClick = OnShowFilter;
        UIEventListener.Get(m_kBtnShowType.Owner).onClick = OnShowCardType;
        PrepareDecomposing();
        m_kDragPanel.mExtraClipSpace = PartOfNextLine;
        CardLook.FitColumns(m_kDragPanel);
        CardLook.FitColumns(m_kBigDragPane);

        var manager = UIManager.Instance();
        kTitle = manager.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Blood, ERewardType.RT_CardSoul, false);
        kTitle.OrNull()?.SetTitleName("UI/_Word/icon_Title_KaCe_Tex");
        MakeTabs();
        manager.AddAnchorButtomToPanel(m_kAnchor, UIHelp.HelpItem.HI_None);
        ShowState();

        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_Limit), () =>
        {
            m_kBuduiBtn.SetActive(ELimitIndex.LI_Troop.IsOpen());
            m_kDecomposeBtn.SetActive(ELimitIndex.LI_CardDecompose.IsOpen());
        });
        this.Watch(Cards.GetDirtyFlag, refBrowseUI);
    }

    protected override void OnDestroyed() => ClearSelection();

    private void setBrowseState(EBrowseState state)
    {
        m_eBrowseState = state;

        // The defeat guide switches a window that hasn't had its first frame.
        if (kTitle != null)
        {
            ShowState();
            refBrowseUI();
        }
    }

    private void ShowState()
    {
        m_kPanelDefault.SetActive(!IsDecomposing);
        m_kPanelDecompose.SetActive(IsDecomposing);
        if (IsDecomposing)
        {
            UISelectCard.SetMilt(true);
        }
    }

    private void refBrowseUI()
    {
        m_CurCardList = ListedCards();
        List<CardBrowseData> rows =
            [.. m_CurCardList.Select((id, index) => new CardBrowseData(id, IsDecomposing, index, mBigType))];
        m_kDragPanel.Owner.SetActive(ShowsSmallCards);
        m_kBigDragPane.Owner.SetActive(!ShowsSmallCards);
        m_kBtnShowType.Sprite = ShowsSmallCards ? "icon_button07_tex" : "icon_button06_tex";
        CardLook.Fill(ShowsSmallCards ? m_kDragPanel : m_kBigDragPane, m_kItemSeed, rows);
        var areGenerals = mBigType == ECardType.CT_Normal;
        m_kNoCards.SetActive(rows.Count == 0);
        m_kNoCards.GetBelow<UILabel>(true)!.text =
            ConstString.Lan(IsDecomposing && areGenerals ? "CardBrowse_NoneToSpare" : "CardBrowse_None");

        // Room is taken by all of them, whatever is listed.
        m_kCorrect.text = ConstString.Lan("UI_CardBrowse_02")
            + (areGenerals ? $"{Cards.GetAllCardGuid().Count}/{SYSCardSystem.MAX_CARD_COUNT}" : rows.Count);
        UIPromptManager.BindPromptForButton(m_kDecomposeBtn, Cards.GetAllRichCardGuid().Count > 0, false);
        OnSelectChange();
    }
}
