using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// What the list of weapons shows: one quality, one type, or those with a passive skill.
/// It also has the size of the bag.
/// </summary>
public class UIWeaponFilter : Component
{
    [Layout] public SceneObject[] m_kFilter;
    [Layout] public UISprite[] m_kFilterSpriteBg;
    [Layout] public SceneObject m_kQuality;
    [Layout] public SceneObject[] m_kQualityFilter;
    [Layout] public SceneObject m_kTexQuality;
    [Layout] public SceneObject m_kType;
    [Layout] public SceneObject[] m_kTypeFilter;
    [Layout] public SceneObject m_kTexSelect;
    [Layout] public SceneObject m_kPassiveList;
    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public UIWeaponPassiveFilterItem m_kPassiveItem;
    [Layout] public SceneObject m_kPassiveFilter;
    [Layout] public UILabel m_kLabPassive;
    [Layout] public SceneObject m_kBtnSkill;

    /// <summary>The place of the weapons, which the skills take while one is chosen.</summary>
    [Layout] public SceneObject m_kHouseGrid;
    [Layout] public UILabel m_kLabCount;
    [Layout] public SceneObject m_kBtnExpand;
    [Layout] public UILabel m_kLabExpand;

    private readonly List<int> m_kSelectList = [];
    private List<MagicWeapon> kWeaponList = [];
    private List<int> _sent = [];
    private int _count;
    private int m_nSelectPSkillId;
    private int m_nQualitySelectIndex;
    private int m_nTypeSelectIndex;

    // The row of the passive skill that was chosen last.
    private int? _passive;

    public enum EWeaponFilterType
    {
        Quality = 0,
        Type = 1,
        Passive = 2,
    }

    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static List<int> NamedPassives =>
        [.. CSVMagicWeaponPassiveSkillClient.Instance().m_kItems.Keys.Where(static type => !Weapons.IsOtherPSkill(type))];

    private static CSVBagExpansionConfig.Item? NextSize => Hub.FindNextConfig(SYSInfoSystem.EExpandType.EET_WEAPON);

    /// <param name="bRecycle">Only those that can be decomposed count.</param>
    public void RefreshFilterByRecycle(bool bRecycle)
    {
        kWeaponList = [.. Weapons.GetMagicWeaponList().Values];
        if (bRecycle)
        {
            kWeaponList.RemoveAll(weapon => weapon.GetLockState() || Weapons.GetMagicWeaponPosition(weapon.Guid, false) != -1);
        }

        if (m_kPassiveList.Active)
        {
            ShowPassiveFilter();
        }
    }

    /// <param name="count">Those that are listed.</param>
    public void SetWeaponCount(int count)
    {
        _count = count;
        m_kLabCount.text = $"{count}/{Hub.GetBagLimit(SYSInfoSystem.EExpandType.EET_WEAPON)}";
    }

    /// <summary>Turns to the weapons of one quality.</summary>
    public void ShowQuality(int quality)
    {
        OnShowFilter(EWeaponFilterType.Quality);
        OnSelectQuality(quality - 1);
    }

    public void RefreshExpand()
    {
        m_kBtnExpand.SetActive(NextSize is not null);
        m_kLabExpand.text = NextSize is { } next ? Describe(next) : "";
        SetWeaponCount(_count);
    }

    protected override void OnFirstFrame()
    {
        foreach (var (i, tab) in m_kFilter.Index())
        {
            UIEventListener.Get(tab).onClick = _ => OnShowFilter((EWeaponFilterType)i);
        }

        foreach (var (i, button) in m_kQualityFilter.Index())
        {
            UIEventListener.Get(button).onClick = _ => OnSelectQuality(i);
        }

        foreach (var (i, button) in m_kTypeFilter.Index())
        {
            UIEventListener.Get(button).onClick = _ => OnSelectType(i);
        }

        RefreshFilterByRecycle(false);
        OnShowFilter(EWeaponFilterType.Quality);
        RefreshExpand();
        this.Listen(MessageName.MN_BagExpandRefresh, RefreshExpand);
    }

    protected void OnBack() => OnShowFilter(EWeaponFilterType.Passive);

    protected void OnShowSkillDesc() => UIManager.Instance().ShowTip(false, false)?.Get<UITip>()
        ?.SetCommonText(Hub.GetPassiveSkillDesc(m_nSelectPSkillId, null), false);

    protected void OnExpand()
    {
        if (NextSize is { } next)
        {
            var price = new Reward((ERewardType)next.arrCost[0], next.arrCost[1], next.arrCost[2]);
            UIManager.Instance().ShowConfirmAskUI(Describe(next), () =>
            {
                if (UICost.CanPay(price))
                {
                    SYSInfoSystem.RequestExpand(next.id);
                }
            }, null);
        }
    }

    private static string Describe(CSVBagExpansionConfig.Item next) => ConstString.LanFormat("UI_Weapon_capacity",
        next.nNewCapacity, Hub.GetResourceName((ERewardType)next.arrCost[0], next.arrCost[1], 0, 0), next.arrCost[2]);

    /// <summary>Each filter opens on what the strongest weapon is, never on everything.</summary>
    private void OnShowFilter(EWeaponFilterType type)
    {
        foreach (var (i, tab) in m_kFilterSpriteBg.Index())
        {
            tab.Sprite = i == (int)type ? "Button_Weapon_S01_Tex" : "Button_Weapon_S02_Tex";
        }

        var isPassive = type == EWeaponFilterType.Passive;
        m_kQuality.SetActive(type == EWeaponFilterType.Quality);
        m_kType.SetActive(type == EWeaponFilterType.Type);
        m_kPassiveList.SetActive(isPassive);
        m_kPassiveFilter.SetActive(false);
        m_kHouseGrid.SetActive(!isPassive);
        MagicWeaponSort.Sort(kWeaponList, false);
        if (kWeaponList is [var best, ..])
        {
            m_nQualitySelectIndex = Math.Clamp(best.GetQuality() - 1, 0, m_kQualityFilter.Length - 1);
            m_nTypeSelectIndex = (best.GetWeaponType() + m_kTypeFilter.Length - 1) % m_kTypeFilter.Length;
        }

        switch (type)
        {
            case EWeaponFilterType.Quality:
                OnSelectQuality(m_nQualitySelectIndex);
                break;
            case EWeaponFilterType.Type:
                OnSelectType(m_nTypeSelectIndex);
                break;
            default:
                ShowPassiveFilter();
                break;
        }
    }

    private void OnSelectQuality(int place)
    {
        m_nQualitySelectIndex = place;
        m_kTexQuality.Transform.LocalPosition = m_kQualityFilter[place].Transform.LocalPosition;
        SetFilterParamList([(int)EWeaponFilterType.Quality, place + 1]);
    }

    private void OnSelectType(int place)
    {
        m_nTypeSelectIndex = place;
        m_kTexSelect.Transform.LocalPosition = m_kTypeFilter[place].Transform.LocalPosition;

        // The last button is that of common weapons, whose type is 0.
        SetFilterParamList([(int)EWeaponFilterType.Type, (place + 1) % m_kTypeFilter.Length]);
    }

    private void SetFilterParamList(List<int> filter)
    {
        if (!filter.SequenceEqual(_sent))
        {
            _sent = filter;
            Owner.SendUp("SetFilterParam", filter);
        }
    }

    private void ShowPassiveFilter()
    {
        var rows = CSVMagicWeaponPassiveSkillClient.Instance().m_kItems.Values.Select(row =>
            new UIWeaponPassiveFilterItem.UIWeaponPassiveData(
                row, kWeaponList.Count(new MagicWeaponUltraAttrFilter(Values(row)).Filter)))
            .Where(static row => row.nCount > 0 || !Weapons.IsOtherPSkill(row.csvItem.id));
        MarkPassive();
        m_kUIDragPanel.SetSelectMode(1, m_kSelectList);
        m_kUIDragPanel.ShowData(m_kPassiveItem.Owner, rows.ToList(), SetSelectPassive);
    }

    // One type, or for "other" all that have a name, which then are kept out.
    private static int[] Values(CSVMagicWeaponPassiveSkillClient.Item row) =>
        Weapons.IsOtherPSkill(row.id) ? [.. NamedPassives] : [row.id];

    // A tap has changed the list's own choice, even where it chose nothing.
    private void MarkPassive()
    {
        m_kSelectList.Clear();
        if (_passive is { } chosen)
        {
            m_kSelectList.Add(chosen);
        }
    }

    private void SetSelectPassive(SceneObject clicked, int index)
    {
        if (clicked.Get<UIWeaponPassiveFilterItem>()?.Data
            is not UIWeaponPassiveFilterItem.UIWeaponPassiveData { csvItem: var row, nCount: var count })
        {
            return;
        }

        if (count < 1)
        {
            SYSInfoSystem.ToastKey("UI_Weapon_Filter_Tip01");
            MarkPassive();
            m_kUIDragPanel.UpdateAllItems();
            return;
        }

        _passive = index;

        (m_kLabPassive.text, m_nSelectPSkillId) = (row.strName, row.nPSkillID);
        m_kPassiveList.SetActive(false);
        m_kPassiveFilter.SetActive(true);
        m_kHouseGrid.SetActive(true);
        m_kBtnSkill.SetActive(!Weapons.IsOtherPSkill(row.id));
        SetFilterParamList([(int)EWeaponFilterType.Passive, .. Values(row)]);
    }
}
