using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The picker of the drill: cards by their table ids, at the strength that the drill gives them.</summary>
public class UISimpleCardSelect : Component
{
    private const float ClosingTime = 0.4f;

    [Layout] public UT_UIScrollView m_kUIScrollView;
    [Layout] public SceneObject m_kItem;
    [Layout] public SceneObject m_kBigCardPanel;
    [Layout] public SceneObject m_kSelectSortType;
    [Layout] public UILabel m_kSelectSortTypeLbl;
    [Layout] public SceneObject m_kSelectSortGroup;
    [Layout] public SceneObject[] m_kSortType;
    [Layout] public UILabel[] m_kSortLabel;
    [Layout] public SceneObject m_kBtnOk;
    [Layout] public SceneObject m_kBtnCancel;
    [Layout] public SceneObject m_kObjAnimation;
    [Layout] public UILabel m_kSelectPrompt;
    [Layout] public SceneObject m_kTexBg;

    private readonly List<SimpleCardSelectItemInfo> kItemData = [];
    private UIRemoteCard m_kUIPlayerCard = null!;
    private List<int> m_lCardGuids = [];
    private ESelectSortType m_eSortType = ESelectSortType.SST_None;
    private ESimpleCardSelectTargetType m_eTargetType;
    private string? m_defaultPrompt;
    private bool m_bContainEmpty;
    private bool m_bDirty;
    private bool _isClosing;

    public event OnListItemSelect? m_eventOnCardSelect;
    public event OnListItemSelectCancel? m_eventOnCardSelectCancel;

    private List<int> Chosen => (m_kUIScrollView.GetSelected() ?? []).ConvertAll(index => kItemData[index].GUID);

    /// <remarks>The drill has no tool cards, so the last flag changes nothing.</remarks>
    public void SetParams(
        List<int> kCardIds, ESelectMode eSelectMode, ESimpleCardSelectTargetType eTargetType,
        bool bContainEmpty, string? defaultPrompt, bool bContainToolCard)
    {
        (m_lCardGuids, m_eTargetType, m_bContainEmpty, m_defaultPrompt, m_bDirty) =
            (kCardIds, eTargetType, bContainEmpty, defaultPrompt, true);
        m_kUIScrollView.SetSelectMode(eSelectMode == ESelectMode.SM_Single ? 1 : GetMaxCount(), null);
        m_kSelectPrompt.Owner.SetActive(defaultPrompt is not null);
        UpdateUI();
    }

    /// <summary>Nobody picks several cards here yet, so no limit has been set for that.</summary>
    public int GetMaxCount() => 0;

    public string GetFullMsg() => "";

    public void UpdateUI()
    {
        RefreshData();
        UpdateInfo();
    }

    public void OnSelectSortType(SceneObject? go) => m_kSelectSortGroup.SetActive(!m_kSelectSortGroup.Active);

    public void OnComparerTypeChange(SceneObject go)
    {
        if (Array.IndexOf(m_kSortType, go) is >= 0 and var sort)
        {
            m_kSelectSortGroup.SetActive(false);
            (m_eSortType, m_bDirty) = ((ESelectSortType)sort, true);
            UpdateUI();
        }
    }

    public void OnBtnOK(SceneObject? go)
    {
        if (Chosen.Count == 0)
        {
            SYSInfoSystem.ToastKey("PleaseSelectCardFirst");
        }
        else if (CloseUI())
        {
            m_eventOnCardSelect?.Invoke(Chosen);
        }
    }

    public void OnBtnCancel(SceneObject? go)
    {
        if (CloseUI())
        {
            m_eventOnCardSelectCancel?.Invoke(Chosen);
        }
    }

    public void OnReturn() => OnClose();

    public void OnClose() => Scenes.Destroy(Owner);

    protected override void OnCreated()
    {
        m_kUIPlayerCard = UICardFactory.RemoteCardIn(m_kBigCardPanel);
        m_kUIPlayerCard.Transform.LocalPosition = new Vector3(-235, 0, 0);
        m_kUIPlayerCard.Owner.SetActive(false);
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kSelectSortType).onClick = OnSelectSortType;
        Array.ForEach(m_kSortType, button => UIEventListener.Get(button).onClick = OnComparerTypeChange);
        UIEventListener.Get(m_kBtnOk).onClick = OnBtnOK;
        UIEventListener.Get(m_kBtnCancel).onClick = OnBtnCancel;
        SYSInfoSystem.Instance().AdjustBackgroundImage(m_kTexBg);
    }

    protected override void OnDestroyed() => UIManager.Instance().OnCloseSelectCardUI();

    private void RefreshData()
    {
        if (!m_bDirty)
        {
            return;
        }

        m_bDirty = false;
        var chosen = Chosen;
        kItemData.Clear();
        var ids = m_lCardGuids.OrderBy(SortKey);
        kItemData.AddRange((m_bContainEmpty ? ids.Prepend(VelmorDef.INVALID_CARD_GUID) : ids).Select(id =>
            new SimpleCardSelectItemInfo(id, m_eTargetType)));

        // The list knows places, and another order gives these to other cards.
        m_kUIScrollView.SetSelecteIndexList(chosen.ConvertAll(id => kItemData.FindIndex(item => item.GUID == id)));
        CardLook.Fill(m_kUIScrollView, m_kItem, kItemData, ClickScrollItem);
    }

    // Among equals the caller's order stays, and all are equal until the player chooses.
    private int SortKey(int id) => CSVCard.Instance().GetItem(id) is not { } row ? 0 : m_eSortType switch
    {
        ESelectSortType.SST_Quality => -row.nQuality,
        ESelectSortType.SST_Country => row.nCountry,
        ESelectSortType.SST_Militype => row.nMiliType,
        _ => 0,
    };

    private void UpdateInfo()
    {
        m_kSelectSortTypeLbl.text = m_eSortType == ESelectSortType.SST_None
            ? ConstString.Lan("SelectSortMethod")
            : m_kSortLabel[(int)m_eSortType].text;
        m_kSelectPrompt.text = m_defaultPrompt ?? ConstString.LanFormat("FilterDescFormat2", Chosen.Count, GetMaxCount());
    }

    private void ClickScrollItem(SceneObject go, int nIndex)
    {
        OnCardChange(kItemData[nIndex].GUID);
        UpdateInfo();
    }

    private void OnCardChange(int id)
    {
        m_kUIPlayerCard.Owner.SetActive(id != SYSCardSystem.INVALID_GUID);
        if (id != SYSCardSystem.INVALID_GUID)
        {
            m_kUIPlayerCard.SetReomoteCard(SYSCardSystem.Instance().KungfuCard(id), null, null, EBigCardDisplayType.DT_Big);
        }
    }

    /// <summary>False when it is closing already: its buttons can still be tapped while it does.</summary>
    private bool CloseUI()
    {
        if (_isClosing)
        {
            return false;
        }

        _isClosing = true;
        CallLater(nameof(OnClose), ClosingTime);
        m_kUIPlayerCard.Owner.SetActive(false);
        MotorTools.ReplayAnimatioinBackwards(m_kObjAnimation, 1, false);
        return true;
    }
}
