using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The bag: which runes it lists, and in what order.</summary>
public partial class UIRuneMain
{
    private const int SumWeight = 10_000, MatchWeight = 1_000, LevelWeight = 100;
    private const int MainMatch = 3, SecondMatch = 2;
    private const string ChosenSprite = "ButtonChoose_Tex", OtherSprite = "ButtonNot_Tex";

    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public UIRuneFilter m_kFilter;
    [Layout] public UIRuneAttrFilter m_kAttrFilter;
    [Layout] public SceneObject m_kBtnAttrFilter;
    [Layout] public UILabel m_kLabAttrFilter;
    [Layout] public SceneObject m_kPosFilterHide;
    [Layout] public SceneObject[] m_kPosFilterBtns = [];
    [Layout] public UISprite[] m_kPosFilterSprites = [];
    [Layout] public SceneObject m_kObjNoRunes;

    private List<int> m_kSetTypeFilterList = [];
    private List<int> m_kPosFilterList = [];
    private List<int> m_kQuailtyFilterList = [];
    private List<int> m_kGuidList = [];
    private bool m_bFilterDirty;
    private bool m_bTroopFilter;
    private bool m_bLockedFilter;
    private bool m_bPlanEditState;
    private RunePlanData? m_kPlanData;
    private int currentAttrFilter;
    private PosFilterType currentPosFilter;
    private List<UIRuneIcon.UIRuneIconData> mDataList = [];

    // What the grid shows: all of the list, or those of one kind of attribute.
    private List<UIRuneIcon.UIRuneIconData> _listed = [];
    private SceneObject? _iconSeed;

    public enum PosFilterType
    {
        All = 0,

        /// <summary>The main attribute and another one.</summary>
        Mutil = 1,
        Main = 2,
        Secondary = 3,
    }

    public void ClearFilterList()
    {
        (m_kPosFilterList, m_kSetTypeFilterList, m_kGuidList) = ([], [], []);
        if (!IsShown(ERuneRightViewType.Smriti))
        {
            m_kQuailtyFilterList = [];
        }
    }

    public void SetPosFilterList(List<int> list) => (m_kPosFilterList, m_bFilterDirty) = (list, true);

    public void SetSetTypeFilterList(List<int> list) => (m_kSetTypeFilterList, m_bFilterDirty) = (list, true);

    public void SetQuailtyFilterList(List<int> list) => (m_kQuailtyFilterList, m_bFilterDirty) = (list, true);

    public void SetGuidFilterList(List<int> list)
    {
        m_kUIDragPanel.ClearSelected();
        (m_kGuidList, m_bFilterDirty) = (list, true);
    }

    public void SetTroopFliterList(bool flag) => m_bTroopFilter = flag;

    public void SetLockedFliterList(bool flag) => m_bLockedFilter = flag;

    public void ClearSmritiFilterList()
    {
        (m_kQuailtyFilterList, m_kGuidList) = ([], []);
        (m_bTroopFilter, m_bLockedFilter, m_bFilterDirty) = (false, false, true);
    }

    public void SetPlanEditor(RunePlanData data)
    {
        (m_kPlanData, m_bPlanEditState) = (data, true);
        RefreshUI(true);
        HideRuneTip();
    }

    public void LeavePlanEditor() => (m_kPlanData, m_bPlanEditState) = (null, false);

    public void RefreshUI(bool bToTop)
    {
        m_kUIDragPanel.ClearSelected();
        List<RuneInfo> runes = [.. Runes.GetRuneList().Values];
        if (runes.Count == 0)
        {
            DebugEx.LogWarning("Rune Count is 0");
        }

        m_kFilter.SetRuneCount(runes.Count);
        m_kFilter.SetFilterRecycleState(IsShown(ERuneRightViewType.Recycle));
        MakeFilters().Run(runes);
        new RuneSort().Sort(runes, IsShown(ERuneRightViewType.Recycle));
        var isPlanShown = !IsShown(ERuneRightViewType.Troop);
        mDataList = runes.ConvertAll(rune => new UIRuneIcon.UIRuneIconData
        {
            rune = rune,
            style = (int)UIRuneIcon.ERuneIconStyle.Border,
            isShowPlan = isPlanShown,
        });
        List(mDataList);
        if (IsShown(ERuneRightViewType.Recycle))
        {
            ClearAllSelected();
            ShowOutputs();
        }

        if (bToTop)
        {
            m_kUIDragPanel.ResetPosition();
        }

        ApplyAttrFilter(false);
        m_kUIDragPanel.SetSelectCondition(IsShown(ERuneRightViewType.Troop) ? null : MaySelect);
    }

    private void PrepareList()
    {
        m_kUIDragPanel.mInitPerFrame = int.MaxValue;
        var seed = Runes.GetUIRuneIcon();
        _iconSeed = seed.PlaceUnder(m_kLeftRoot)?.Owner;
        _iconSeed.OrNull()?.GetOrAdd<SingleClick>();
        _iconSeed.OrNull()?.SetActive(false);
        UIEventListener.Get(m_kBtnAttrFilter).onClick = _ =>
        {
            m_kAttrFilter.Owner.SetActive(true);
            HideRuneTip();
        };
        foreach (var button in m_kPosFilterBtns)
        {
            UIEventListener.Get(button).onClick = OnPosFilter;
        }

        ShowPosFilter();
    }

    private void List(List<UIRuneIcon.UIRuneIconData> entries)
    {
        _listed = entries;
        m_kUIDragPanel.ShowData(_iconSeed, entries, OnItemClick);
        m_kObjNoRunes.SetActive(entries.Count == 0);
    }

    private RuneFilterControler MakeFilters()
    {
        var (filters, isSmriti, isTroop) =
            (new RuneFilterControler(), IsShown(ERuneRightViewType.Smriti), IsShown(ERuneRightViewType.Troop));
        AddIf(!isSmriti && !m_bPlanEditState, () => new RuneTroopFilter(), false);
        AddIf(m_kSetTypeFilterList.Count > 0, () => new RuneSetTypeFilter(m_kSetTypeFilterList), true);
        AddIf(m_kPosFilterList.Count > 0, () => new RunePosFilter(m_kPosFilterList), true);
        AddIf(m_kQuailtyFilterList.Count > 0, () => new RuneQuailtyFilter(m_kQuailtyFilterList), true);
        AddIf(m_kGuidList.Count > 0, () => new RuneGuidFilter(m_kGuidList), false);
        AddIf(isTroop && m_bPlanEditState && m_kPlanData is not null,
            () => new RunePlanFilter(m_kPlanData!.runeInfo.RuneList), false);
        AddIf(m_bTroopFilter && !m_bPlanEditState, () => new RuneTroopFilter(), false);
        AddIf(m_bLockedFilter || IsShown(ERuneRightViewType.Recycle), () => new RuneLockFilter(), false);
        return filters;

        void AddIf(bool isWanted, Func<IRuneFilter> make, bool keeps)
        {
            if (isWanted)
            {
                filters.AddFilter(make(), keeps);
            }
        }
    }

    private void OnAttrFilter(int id)
    {
        currentAttrFilter = id;
        var row = CSVAttrType.Instance().GetItem(id);
        m_kLabAttrFilter.text = row?.strInfo ?? ConstString.Lan("UI_Rune_Filter_Normal");
        m_kPosFilterHide.SetActive(row is null);
        currentPosFilter = PosFilterType.All;
        ShowPosFilter();
        ApplyAttrFilter(true);
    }

    private void OnPosFilter(SceneObject? go)
    {
        var choice = (PosFilterType)Array.IndexOf(m_kPosFilterBtns, go);
        if (choice != currentPosFilter)
        {
            currentPosFilter = choice;
            ShowPosFilter();
            ApplyAttrFilter(true);
        }
    }

    private void ShowPosFilter()
    {
        foreach (var (choice, sprite) in m_kPosFilterSprites.Index())
        {
            sprite.Sprite = choice == (int)currentPosFilter ? ChosenSprite : OtherSprite;
        }
    }

    private void ApplyAttrFilter(bool forced)
    {
        var isFiltered = CSVAttrType.Instance().GetItem(currentAttrFilter) is not null;
        if (!isFiltered && !forced)
        {
            return;
        }

        List(isFiltered ? [.. mDataList.FindAll(Matches).OrderByDescending(static entry => entry.attrFilterSort)] : mDataList);
        m_kUIDragPanel.ResetItemsData(true);
        ClearAllSelected();
    }

    private bool Matches(UIRuneIcon.UIRuneIconData entry)
    {
        var (rune, type) = (entry.rune!, currentAttrFilter);
        var main = rune.MainAttr.m_arr_value_list is [var first, ..] ? TypeOf(first) : None;
        var hasSecond = rune.SecondAttr.m_arr_value_list.Take(Max_Attr_Count).Any(pair => TypeOf(pair) == type);
        var weight = currentPosFilter == PosFilterType.Mutil ? (main == type ? MainMatch : 0) + (hasSecond ? SecondMatch : 0) : 0;
        var isPassed = currentPosFilter switch
        {
            PosFilterType.All => true,
            PosFilterType.Main => main == type && !hasSecond,
            PosFilterType.Secondary => main != type && hasSecond,
            PosFilterType.Mutil => weight == MainMatch + SecondMatch,
            _ => false,
        };
        var sum = rune.GetTotalAttrSum(type);
        entry.attrFilterSort = (sum * SumWeight) + (weight * MatchWeight) + (rune.GetRuneLevel() * LevelWeight) + rune.Quality;
        return isPassed && sum != 0;

        static int TypeOf(stValuePair pair) => SYSRuneSystem.SkillOfAttribute(pair.m_key)?.attrType ?? 0;
    }
}
