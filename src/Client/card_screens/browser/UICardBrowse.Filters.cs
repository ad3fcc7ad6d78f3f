using Engine;
using Shared;

namespace Client;

/// <summary>
/// Which cards are listed, and in which order.
/// A tab and the filter dialog each replace what the other has set.
/// </summary>
public partial class UICardBrowse
{
    private const int WholeTab = -1;
    private const int OrdinaryTab = 0;

    /// <summary>The dialog sends one list after the other: they count when this many have come.</summary>
    private const int ListsOfDialog = 6;

    private static readonly (ECardType Big, int Small, string Key)[] _tabs =
    [
        (ECardType.CT_Normal, WholeTab, "WarriorCard"),
        (ECardType.CT_Normal, (int)EDiamondSubQuality.DSQ_ChaoFan, "FilterSubQualitChaoFan"),
        (ECardType.CT_Normal, (int)EDiamondSubQuality.DSQ_Disanxi, "FilterDiamondSubQualityDisanxi"),
        (ECardType.CT_Normal, (int)EDiamondSubQuality.DSQ_JueXing, "FilterDiamondSubQualityJueXin"),
        (ECardType.CT_Normal, (int)EDiamondSubQuality.DSQ_DuoTian, "FilterDiamondSubQualityDuotian"),
        (ECardType.CT_Normal, OrdinaryTab, "CardBrowse_RarityNormal"),
        (ECardType.CT_Res, WholeTab, "UI_Card_Material"),
        (ECardType.CT_Res, 2, "UI_CardSheetShop_Tip11"),
        (ECardType.CT_Res, 3, "UI_CardSheetShop_Tip12"),
    ];

    private readonly Dictionary<ECardFilterRow, List<int>> _filters = [];
    private readonly HashSet<ECardFilterRow> _delivered = [];
    private ECardType mBigType = ECardType.CT_Normal;
    private int mSmallType = WholeTab;

    public void SetDiamondSubQualityFilterList(List<int> kList) => Deliver(ECardFilterRow.Series, kList);
    public void SetQualityFilterList(List<int> kList) => Deliver(ECardFilterRow.Quality, kList);
    public void SetMiliTypeFilterList(List<int> kList) => Deliver(ECardFilterRow.Arms, kList);
    public void SetAdvLevelFilterList(List<int> kList) => Deliver(ECardFilterRow.Advance, kList);
    public void SetCommonFilterList(List<int> kList) => Deliver(ECardFilterRow.Kind, kList);
    public void SetCountryFilterList(List<int> kList) => Deliver(ECardFilterRow.Country, kList);

    public void SelectTabs(int nBigIndex, int nSmallIndex)
    {
        if (((int)mBigType, mSmallType) == (nBigIndex, nSmallIndex))
        {
            return;
        }

        ClearSelection();
        (mBigType, mSmallType) = ((ECardType)nBigIndex, nSmallIndex);
        _filters.Clear();
        m_kFilterPanel.ClearList();
        m_kResFilterPanel.ClearList();
        m_kLockDesc.SetActive(mBigType == ECardType.CT_Normal);
        Narrow(_filters, mBigType, mSmallType);
        refBrowseUI();
    }

    protected override void OnEveryFrame()
    {
        if (_delivered.Count == ListsOfDialog)
        {
            _delivered.Clear();
            ClearSelection();
            mSmallType = WholeTab;
            m_kAnchorLeftTab.OrNull()?.SelectItemType2((int)mBigType, WholeTab);
            refBrowseUI();
        }
    }

    private static void Narrow(Dictionary<ECardFilterRow, List<int>> filters, ECardType type, int tab)
    {
        switch (type, tab)
        {
            case (_, WholeTab):
                break;
            case (ECardType.CT_Res, _):
                filters[ECardFilterRow.Kind] = [tab];
                break;
            case (_, OrdinaryTab):
                filters[ECardFilterRow.Quality] = [.. Enumerable.Range(1, CardLook.Gold)];
                break;
            default:
                filters[ECardFilterRow.Quality] =
                    [tab == (int)EDiamondSubQuality.DSQ_ChaoFan ? CardLook.ShiningStar : CardLook.Diamond];
                filters[ECardFilterRow.Series] = [tab];
                break;
        }
    }

    private static CardListGenerator Generator(Dictionary<ECardFilterRow, List<int>> wanted)
    {
        var filters = new CardFilterController();
        filters.AddDiamondSubQualityFilter(wanted.GetValueOrDefault(ECardFilterRow.Series));
        filters.AddQualityFilter(wanted.GetValueOrDefault(ECardFilterRow.Quality));
        filters.AddMiliTypeFilter(wanted.GetValueOrDefault(ECardFilterRow.Arms));
        filters.AddAdvFilter(wanted.GetValueOrDefault(ECardFilterRow.Advance));
        filters.AddCommonFilter(wanted.GetValueOrDefault(ECardFilterRow.Kind));
        filters.AddCountryFilter(wanted.GetValueOrDefault(ECardFilterRow.Country));
        var generator = new CardListGenerator();
        generator.SetFitlerController(filters);
        return generator;
    }

    private static EFilterType SourceOf(ECardType type) =>
        type == ECardType.CT_Normal ? EFilterType.CFT_Normal : EFilterType.CFT_Res;

    private void Deliver(ECardFilterRow row, List<int> values)
    {
        _filters[row] = values;
        _delivered.Add(row);
    }

    private void MakeTabs()
    {
        var manager = UIManager.Instance();
        var groups = _tabs.Select(tab =>
            manager.GetNewTabData(ConstString.Lan(tab.Key), false, true, (int)tab.Big, tab.Small, null))
            .GroupBy(static tab => tab.m_nBigIndex)
            .ToDictionary(static group => group.First(), static group => group.Skip(1).ToList());
        foreach (var head in groups.Keys)
        {
            head.m_nIsBig = true;
        }

        m_kAnchorLeftTab = manager.AddAnchorLeftToPanel(m_kAnchor);
        m_kAnchorLeftTab.OrNull()?.SetLeftTabData(groups, SelectTabs, (int)mBigType, WholeTab);
    }

    private List<int> ListedCards()
    {
        var generator = Generator(_filters);
        if (IsDecomposing && mBigType == ECardType.CT_Normal)
        {
            generator.KeepSpare(changeRole: true);
        }

        generator.SetSorter(Sorter());
        generator.Gen(out var ids, SourceOf(mBigType));
        return ids;
    }

    private CardSorter Sorter()
    {
        var sorter = new CardSorter();
        if (IsDecomposing)
        {
            sorter.AddDecomposeSorter();
            return sorter;
        }

        if (mBigType == ECardType.CT_Normal)
        {
            sorter.AddComparer(new CardUsingStateComparer(CardUsingStateComparer.USING_SORT_TYPE.UST_SML_IN_FRONT));
            sorter.AddComparer(CardChoices.BestQualityFirst());
            sorter.AddComparer(CardChoices.StrongestFirst());
        }
        else
        {
            sorter.AddComparer(new CardCommonComparer(CardCommonComparer.TYPE_SORT_TYPE.TST_SML_IN_FRONT));
            sorter.AddComparer(CardChoices.StrongestFirst());
            sorter.AddComparer(CardChoices.BestQualityFirst());
        }

        sorter.AddComparer(new CardIdComparer(CardIdComparer.ID_SORT_TYPE.IST_SML_IN_FRONT));
        return sorter;
    }
}
