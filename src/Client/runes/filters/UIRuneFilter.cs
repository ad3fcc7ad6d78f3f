using Engine;
using Shared;
using Widgets;
using static Client.MessageName;

namespace Client;

/// <summary>Narrows the bag to a position or a set, and tells how full it is.</summary>
public partial class UIRuneFilter : Component
{
    public const int Max_Pos_Count = 6;

    private const int None = -1;
    private const string ChosenTab = "ButtonChoose_Tex", OtherTab = "ButtonNot_Tex";
    public const string ChosenGround = "Button_Weapon_S01_Tex", OtherGround = "Button_Weapon_S02_Tex";

    [Layout] public SceneObject[] m_kFilters = [];
    [Layout] public UISprite[] m_kFilterSprite = [];
    [Layout] public UISprite[] m_kFilterSpriteBg = [];
    [Layout] public SceneObject m_kObjFilter;
    [Layout] public SceneObject m_kObjPosFilter;
    [Layout] public SceneObject m_kSetTypeList;
    [Layout] public SceneObject m_kObjSetTypeFilter;
    [Layout] public SceneObject[] m_kPosFilters = [];
    [Layout] public SceneObject m_kObjSelect;
    [Layout] public UIWidget m_kTexSelectPos;
    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public UIRuneSetFilterItem m_kSetTypeItem;
    [Layout] public UILabel m_kLabSetType;
    [Layout] public UILabel m_kLabSetContent;
    [Layout] public SceneObject m_kBtnSkill;

    private List<RuneInfo> kRuneList = [];
    private UIRuneSetFilterItem.UIRuneSetData? m_kSetData;
    private int m_nFilterType = None;
    private int m_nFilterSelectIndex = None;
    private int m_nPosSelectIndex = None;
    private int m_nSetTypeSelectIndex = None;
    private bool m_bShowTip;
    private bool m_bRecycle;

    public enum ERuneFilterType
    {
        Pos = 0,
        SetType = 1,
        Count = 2,
    }

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    private bool IsOnSets => m_nFilterType == (int)ERuneFilterType.SetType;

    public void SetFilterRecycleState(bool flag)
    {
        m_bRecycle = flag;
        var filters = new RuneFilterControler();
        filters.AddFilter(new RuneTroopFilter(), false);
        if (m_bRecycle)
        {
            filters.AddFilter(new RuneLockFilter(), false);
        }

        kRuneList = [.. Runes.GetRuneList().Values];
        filters.Run(kRuneList);
        if (IsOnSets)
        {
            ShowSets();
        }
    }

    protected override void OnCreated()
    {
        this.Listen<int>(MN_RuneFilter_SelectPos, place =>
        {
            if (place >= 0)
            {
                m_bShowTip = true;
                OnPosition(place);
            }
        });
        this.Listen(MN_BagExpandRefresh, ShowExpansion);
    }

    protected override void OnFirstFrame()
    {
        foreach (var (tab, button) in m_kFilters.Index())
        {
            UIEventListener.Get(button).onClick = _ => OnTab(tab);
        }

        foreach (var (place, button) in m_kPosFilters.Index())
        {
            UIEventListener.Get(button).onClick = _ => OnPosition(place);
        }

        UIEventListener.Get(m_kBtnSkill).onClick = OnExplainSet;
        UIEventListener.Get(m_kBtnExpand).onClick = OnExpand;
        m_kUIDragPanel.mInitPerFrame = int.MaxValue;

        var (tabBefore, choiceBefore) = (Runes.GetFilterType(), Runes.GetFilterSelectIndex());
        m_nPosSelectIndex = tabBefore == (int)ERuneFilterType.Pos ? choiceBefore : 0;
        OnTab(Math.Max(tabBefore, 0));
        ShowExpansion();
    }

    private void OnTab(int tab)
    {
        MessageHelper.Broadcast(MN_Rune_HideTip);
        for (var i = 0; i < m_kFilters.Length; i++)
        {
            m_kFilterSprite[i].Sprite = i == tab ? ChosenTab : OtherTab;
            m_kFilterSpriteBg[i].Sprite = i == tab ? ChosenGround : OtherGround;
        }

        m_kObjFilter.SetActive(true);
        m_kObjSetTypeFilter.SetActive(false);
        m_kObjPosFilter.SetActive(tab == (int)ERuneFilterType.Pos);
        m_kSetTypeList.SetActive(tab == (int)ERuneFilterType.SetType);
        Owner.SendUp("ClearFilterList");
        (m_nFilterType, m_nFilterSelectIndex) = (tab, None);
        if (IsOnSets)
        {
            ShowSets();
        }
        else
        {
            OnPosition(Math.Max(m_nPosSelectIndex, 0));
        }

        MessageHelper.Broadcast(MN_RuneTypeFilter, IsOnSets);
    }

    private void OnPosition(int place)
    {
        Choose((int)ERuneFilterType.Pos, place + 1);
        m_nPosSelectIndex = place;
        MessageHelper.Broadcast(MN_RuneSuits_SelectPos, place);
        if (!m_bShowTip)
        {
            MessageHelper.Broadcast(MN_Rune_HideTip);
        }

        m_bShowTip = false;
        var isKnown = place >= 0 && place < m_kPosFilters.Length;
        m_kObjSelect.SetActive(isKnown);
        if (isKnown)
        {
            m_kObjSelect.Transform.LocalPosition = m_kPosFilters[place].Transform.LocalPosition;
            m_kTexSelectPos.Transform.LocalEuler = SYSRuneSystem.PosRotation[place];
        }
    }

    private void Choose(int tab, int value)
    {
        if ((tab, value) == (m_nFilterType, m_nFilterSelectIndex))
        {
            return;
        }

        (m_nFilterType, m_nFilterSelectIndex) = (tab, value);
        Runes.SetFilterType(tab);
        Runes.SetFilterSelectIndex(value - 1);
        Owner.SendUp(IsOnSets ? "SetSetTypeFilterList" : "SetPosFilterList", new List<int> { value });
    }

    private void ShowSets()
    {
        // While a set is chosen, new counts don't open the list again.
        if (m_kObjSetTypeFilter.Active)
        {
            return;
        }

        List<UIRuneSetFilterItem.UIRuneSetData> sets = [.. CSVRuneSet.Instance().m_kItems.Values.Select(row =>
            new UIRuneSetFilterItem.UIRuneSetData { csvItem = row, nCount = kRuneList.Count(rune => rune.Set == row.id) })];
        m_kUIDragPanel.SetSelectMode(1, []);
        m_kSetTypeItem.Owner.SetActive(false);
        m_kUIDragPanel.SetCloneItemData(m_kSetTypeItem.Owner, sets, (_, index) => OnSet(sets[index]));
        m_kUIDragPanel.ResetItemsData(true);
        MessageHelper.Broadcast(MN_RuneSuits_SelectPos, None);
    }

    private void OnSet(UIRuneSetFilterItem.UIRuneSetData data)
    {
        m_kSetData = data;
        Choose((int)ERuneFilterType.SetType, data.csvItem.id);
        m_nSetTypeSelectIndex = data.csvItem.id;
        m_kLabSetType.text = data.csvItem.name;
        var hasEffects = Runes.GetRuneSetEffectDesc(m_nSetTypeSelectIndex).Count > 0;
        m_kBtnSkill.SetActive(hasEffects);
        m_kLabSetContent.text = hasEffects ? "" : ConstString.Lan("UI_Rune_SetTip05");
        m_kObjSetTypeFilter.SetActive(true);
        m_kSetTypeList.SetActive(false);
        MessageHelper.Broadcast(MN_RuneTypeFilter, false);
    }

    private void OnExplainSet(SceneObject? go)
    {
        if (m_kSetData is { } set)
        {
            UIManager.Instance().ShowTip(false, true)?.Get<UITip>()?.SetCommonText(new TipTextData
            {
                eType = (ETipType)1,
                strTitle = set.csvItem.name,
                strContent = Runes.GetRuneSetDescForTip(set.csvItem.id),
            }, false);
        }
    }
}
